import type { DeeplinkRoute, RemoteRoutes } from "#main/foundation/routes/remote_routes.ts";
import type { DeeplinkEventSource } from "./deeplink_event_source.ts";

/** Opens "pelko://url/some/path" as that path of the service, if it is one that a link may open. */
export function installDeeplinkUrlRequestHandler({
  deeplinkEventSource,
  remoteRoutes,
  tabHostManager,
}: {
  deeplinkEventSource: Pick<DeeplinkEventSource, "on">;
  remoteRoutes: Pick<RemoteRoutes, "baseUrl" | "getDeeplinkRoute">;
  tabHostManager: { openDeeplink(request: { route: DeeplinkRoute }): unknown };
}): void {
  deeplinkEventSource.on("url-request", ({ pathname, search, hash }) => {
    const route = remoteRoutes.getDeeplinkRoute(`${remoteRoutes.baseUrl}${pathname}${search}${hash}`);
    if (route) tabHostManager.openDeeplink({ route });
  });
}
