import type { AppBootstrap } from "#main/foundation/bootstrap/app_bootstrap.ts";

/** The user agent by which the service knows the application. Composing it a second time changes nothing. */
export function composeUserAgent({
  appName,
  currentUserAgent,
  userAgentBootstrap,
}: {
  appName: string;
  currentUserAgent: string;
  userAgentBootstrap: AppBootstrap["userAgent"];
}): string {
  const renamed = currentUserAgent.replace(appName, userAgentBootstrap.appName);
  const { distributionChannel, platform } = userAgentBootstrap;
  return [renamed, ...[distributionChannel, platform].filter((part) => !renamed.includes(part))].join(" ");
}
