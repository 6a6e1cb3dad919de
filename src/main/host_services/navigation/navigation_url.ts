import { checkArgument } from "#base/preconditions.ts";

/** The address that a page means by `path`: a path on the service, or a whole address of it. Nothing else passes. */
export function getNavigationUrl({ baseUrl, path }: { baseUrl: string; path: string }): string {
  const url = new URL(path.startsWith(new URL(baseUrl).protocol) ? path : `${baseUrl}${path}`);
  checkArgument(
    url.origin === baseUrl,
    "Expected navigation to only happen to '{}' origin, but receive a request to '{}' origin instead",
    baseUrl,
    url.origin,
  );
  return url.href;
}
