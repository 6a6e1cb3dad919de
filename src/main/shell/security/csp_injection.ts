/*
 * Hooks into response headers and adds a script policy to pages from outside the service. Each
 * response is either passed on unchanged, if its address is exempt, or given one more policy.
 * Nothing is hooked when insecure protocols are allowed.
 */
import type { HeadersReceivedResponse, OnHeadersReceivedListenerDetails } from "electron";
import { buildSettings } from "#base/build_settings.ts";
import type { RemoteRoutes } from "#main/foundation/routes/remote_routes.ts";
import { PDF_VIEWER_PREFIX } from "./request_scheme_filter.ts";

interface ResponseHooks {
  onHeadersReceived(
    listener: (
      details: Pick<OnHeadersReceivedListenerDetails, "responseHeaders" | "url">,
      callback: (response: HeadersReceivedResponse) => void,
    ) => void,
  ): void;
}

const POLICY_HEADER = "content-security-policy";
/** Lets scripts come from anywhere, but not be evaluated from text. */
const OUTSIDE_POLICY = "script-src * 'unsafe-inline'";

/** Adds a policy to every outside response, beside any that it has. Some partners' pages break under it. */
export function installCspInjection(
  {
    allowInsecureProtocols,
    remoteRoutes,
  }: { allowInsecureProtocols: boolean; remoteRoutes: Pick<RemoteRoutes, "isServiceUrl"> },
  webRequest: ResponseHooks,
  untouched: { origins: readonly string[]; domains: readonly string[] } = buildSettings.untouchedResponses,
): void {
  if (allowInsecureProtocols) return;

  function isUntouched({ href, hostname, origin }: URL): boolean {
    // The dot before the domain matters: "a.example" covers "x.a.example" but not "xa.example".
    return (
      remoteRoutes.isServiceUrl(origin) ||
      untouched.origins.includes(origin) ||
      untouched.domains.some((domain) => hostname === domain || hostname.endsWith(`.${domain}`)) ||
      href.startsWith(PDF_VIEWER_PREFIX)
    );
  }

  webRequest.onHeadersReceived(({ url, responseHeaders = {} }, callback) => {
    const parsed = URL.parse(url);
    // An address that cannot be parsed matches no exemption and gets the policy.
    if (parsed && isUntouched(parsed)) return callback({});
    // Browsers enforce every policy they receive, so one more can tighten the page's own rules but
    // not loosen them.
    const policies = [...(responseHeaders[POLICY_HEADER] ?? []), OUTSIDE_POLICY];
    callback({ responseHeaders: { ...responseHeaders, [POLICY_HEADER]: policies } });
  });
}
