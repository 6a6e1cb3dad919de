import type { DeeplinkRoute, RemoteRoutes } from "#main/foundation/routes/remote_routes.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import type { DeeplinkEventSource } from "./deeplink_event_source.ts";

/** Opens "pelko://url/some/path" as that path of the service, if it is one that a link may open. */
export function installDeeplinkUrlRequestHandler({
  deeplinkEventSource,
  errorService,
  remoteRoutes,
  tabHostManager,
}: {
  deeplinkEventSource: Pick<DeeplinkEventSource, "on">;
  errorService: Pick<ErrorService, "errorException">;
  remoteRoutes: Pick<RemoteRoutes, "baseUrl" | "getDeeplinkRoute">;
  tabHostManager: { openDeeplink(request: { route: DeeplinkRoute }): Promise<void> };
}): void {
  deeplinkEventSource.on("url-request", (markHandled, { pathname, search, hash }) => {
    const route = remoteRoutes.getDeeplinkRoute(`${remoteRoutes.baseUrl}${pathname}${search}${hash}`);
    if (!route) return;
    // The link raises its own window, and activating would put the main one over it.
    markHandled();
    tabHostManager.openDeeplink({ route }).catch((error) => errorService.errorException(error));
  });
}
