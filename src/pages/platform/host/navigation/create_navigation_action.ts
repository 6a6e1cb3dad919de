import { NAVIGATION_ACTION, type NavigationAction } from "#base/url/navigation_action.ts";
import type { CallOptions } from "#services/host_rpc/client.ts";

export type NavigationActionFactory<Request> = (request: Request, options?: CallOptions) => NavigationAction;

/** Turns a navigation call into one that makes a link's target, and navigates only when the link is followed. */
export function createNavigationAction<Request extends object>(
  navigate: (request: Request, options?: CallOptions) => Promise<unknown>,
): NavigationActionFactory<Request> {
  return (request, options) => ({
    [NAVIGATION_ACTION]: true,
    type: "callback",
    navigate: () => navigate(request, options),
    url: urlOf(request),
  });
}

function urlOf(request: object): string | undefined {
  // There is no location while a page's markup is rendered ahead of time.
  if (!("path" in request) || typeof location === "undefined") return undefined;
  return `${location.origin === "null" ? "" : location.origin}${request.path}`;
}
