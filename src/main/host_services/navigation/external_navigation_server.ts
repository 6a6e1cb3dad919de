/*
 * Resolves a link in case it is a short one, then opens it in a tab if the service has a route for
 * it and through the system if not. All three entry points share both steps and differ only in
 * what a failed resolution leads to: two open the link as given, the third answers with an error
 * and opens nothing.
 */
import { messageOf } from "#base/guards.ts";
import type { ShortlinkController } from "#main/foundation/network/shortlink_controller.ts";
import type { RemoteRoutes } from "#main/foundation/routes/remote_routes.ts";
import type { TabHostManager } from "#main/tabs/manager/tab_host_manager.ts";
import type { Server } from "#schemas/host_services/declaration.ts";
import {
  ExternalNavigationErrorCode,
  type ExternalNavigationService,
  type NavigateToExternalUriV2Response,
} from "#schemas/host_services/navigation/external_navigation.ts";
import type { ErrorService } from "#services/errors/error_service.ts";

/** Opens links of the service in a tab and leaves all others to the system, whatever target the page names. */
export class ExternalNavigationServiceServer implements Server<typeof ExternalNavigationService> {
  constructor(
    private readonly deps: {
      crossTabHostTabManager: Pick<TabHostManager, "openDeeplink">;
      errorService: Pick<ErrorService, "errorException">;
      openExternal(url: string): Promise<void>;
      remoteRoutes: Pick<RemoteRoutes, "getDeeplinkRoute">;
      shortlinkController: Pick<ShortlinkController, "maybeResolveShortlink">;
    },
  ) {}

  /** A short link that cannot be resolved is opened as it is. */
  async navigateToExternalUri({ uri }: { uri: string }): Promise<void> {
    // url is missing only after a failure, so the default brings back the original link.
    const { url = uri } = await this.resolve(uri);
    await this.openExternal(url);
  }

  navigateToPopupExternalUri(request: { uri: string }): Promise<void> {
    return this.navigateToExternalUri(request);
  }

  async navigateToExternalUriV2({ uri }: { uri: string }): Promise<NavigateToExternalUriV2Response> {
    const { url, error } = await this.resolve(uri);
    // The url is tested and not the error, because a rejection may carry undefined as its reason.
    if (url === undefined) {
      const message = messageOf(error) ?? "unknown error";
      return { type: "ERROR", code: ExternalNavigationErrorCode.UNABLE_TO_RESOLVE_SHORTLINK_URL, message };
    }
    // A failure to open is not turned into an ERROR answer; it rejects the call.
    await this.openExternal(url);
    return { type: "RESULT" };
  }

  /**
   * Reports the failure itself and does not reject, so callers only choose what to do without a
   * url.
   */
  private async resolve(uri: string): Promise<{ url?: string; error?: unknown }> {
    try {
      return { url: await this.deps.shortlinkController.maybeResolveShortlink(uri) };
    } catch (error) {
      this.deps.errorService.errorException(error);
      return { error };
    }
  }

  private openExternal(url: string): Promise<void> {
    // This openExternal is the dependency, which hands the url to the system, and not the method
    // of the same name.
    const { crossTabHostTabManager, openExternal, remoteRoutes } = this.deps;
    const route = remoteRoutes.getDeeplinkRoute(url);
    return route
      ? crossTabHostTabManager.openDeeplink({ route, openEditToViewDocumentExternally: true })
      : openExternal(url);
  }
}
