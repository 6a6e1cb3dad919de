/*
 * Finishes a sign-in: it picks the page to show, has the tab manager complete the switch of user,
 * and answers the page that asked. A failure on the way is reported to the error service and
 * returned as an ERROR answer, so the call itself does not reject.
 */
import { messageOf } from "#base/guards.ts";
import type { Logger } from "#base/logger.ts";
import type { DeeplinkRoute, RemoteRoutes } from "#main/foundation/routes/remote_routes.ts";
import type { TabHostManager } from "#main/tabs/manager/tab_host_manager.ts";
import type { TabView } from "#main/tabs/tab_view/tab_view.ts";
import type {
  AuthSuccessService,
  NotifyAuthSuccessRequest,
  NotifyAuthSuccessResponse,
} from "#schemas/host_services/auth/auth_success.ts";
import type { Server } from "#schemas/host_services/declaration.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import { getNavigationUrl } from "../navigation/navigation_url.ts";

export class AuthSuccessServiceServer implements Server<typeof AuthSuccessService> {
  constructor(
    private readonly deps: {
      crossTabHostTabManager: Pick<TabHostManager, "completeSwitchUser">;
      errorService: Pick<ErrorService, "errorException">;
      logger: Pick<Logger, "info">;
      remoteRoutes: Pick<RemoteRoutes, "baseUrl" | "getDeeplinkRoute">;
      tabView: Pick<TabView, "id">;
    },
  ) {}

  async notifyAuthSuccess({
    suggestedRedirectUrl,
  }: NotifyAuthSuccessRequest): Promise<NotifyAuthSuccessResponse> {
    const { crossTabHostTabManager, errorService, logger, tabView } = this.deps;
    try {
      // Resolved before the switch starts, so a suggestion that leads to a foreign origin throws
      // here and the open tabs stay as they are.
      const redirect = this.getRedirect(suggestedRedirectUrl);
      await crossTabHostTabManager.completeSwitchUser({ redirect, signInTabId: tabView.id });
      logger.info("[AuthSuccessService]: switch user completed.");
      return { type: "RESULT" };
    } catch (error) {
      errorService.errorException(error);
      // The fixed text is used when the caught value yields no message.
      return { type: "ERROR", message: messageOf(error) ?? "Failed to clean up user app state." };
    }
  }

  private getRedirect(path: string | undefined): DeeplinkRoute {
    const { remoteRoutes } = this.deps;
    const { baseUrl } = remoteRoutes;
    const suggested = path ? remoteRoutes.getDeeplinkRoute(getNavigationUrl({ baseUrl, path })) : undefined;
    // Home is the fallback both when nothing was suggested and when the suggested address has no
    // deeplink route.
    return suggested ?? { tab: "HOME", url: baseUrl };
  }
}
