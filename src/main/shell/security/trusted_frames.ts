import type { FrameRule } from "#main/bridge/message_buses.ts";
import { LocalRoutes } from "#main/foundation/local_routes/local_routes.ts";
import type { RemoteRoutes } from "#main/foundation/routes/remote_routes.ts";

/**
 * Whether a page is the service's or one of our own, which its main frame tells. Any page can end up elsewhere by a
 * redirect, which sign-in needs, so whoever is about to serve it asks anew.
 */
export function createFrameRule(
  remoteRoutes: Pick<RemoteRoutes, "isServiceUrl" | "kivoServicesPageUrl">,
): FrameRule {
  const testPageOrigin = URL.parse(remoteRoutes.kivoServicesPageUrl ?? "")?.origin;

  return (frame) => {
    // A frame that is gone throws when it is asked anything else.
    if (!frame || frame.isDestroyed() || frame.parent) return false;
    // The origin, unlike the address, is not the service's in a document that the service has sandboxed. And a blank
    // document, which has no address to speak of, has the origin of whoever made it.
    const { origin } = frame;
    return remoteRoutes.isServiceUrl(origin) || origin === testPageOrigin || isLocalPage(frame.url);
  };
}

/** All files share one origin, so only the address tells our pages from the others. */
export function isLocalPage(address: string): boolean {
  const url = URL.parse(address);
  return url !== null && LocalRoutes.isValidRoute(url);
}
