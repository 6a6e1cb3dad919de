import type { Platform } from "#main/foundation/platform.ts";
import { onUserLeft, type UserSource } from "#main/foundation/session/user_context.ts";
import type { DeeplinkEventSource } from "../../shell/events/deeplink_event_source.ts";
import { MacNotificationServer, type MacNotificationServerDeps } from "./mac_notification_server.ts";
import type { NotificationServer } from "./notification_server.ts";
import { WindowsNotificationServer } from "./windows_notification_server.ts";

export interface NotificationDeps extends MacNotificationServerDeps {
  deeplinkEventSource: Pick<DeeplinkEventSource, "on">;
  /** The page that is offered the server. */
  page: { once(event: "did-navigate", listener: () => void): unknown };
  platform: Pick<Platform, "name">;
  sessionController: UserSource;
}

export function createNotificationServer(deps: NotificationDeps): NotificationServer {
  const server = createForPlatform(deps);
  deps.sessionController.on("active-user-cookie-changed", () => deps.setBadgeCount(0));
  onUserLeft(deps.sessionController, () => {
    server.withdrawAll();
    // That user's page goes on notifying until the next one has replaced it.
    server.isMuted = true;
    deps.page.once("did-navigate", () => {
      server.isMuted = false;
    });
  });
  return server;
}

function createForPlatform(deps: NotificationDeps): NotificationServer {
  const { deeplinkEventSource, errorService, platform } = deps;
  switch (platform.name) {
    case "darwin":
      return new MacNotificationServer(deps);
    case "win32": {
      const server = new WindowsNotificationServer(deps);
      deeplinkEventSource.on("notification-request", (markHandled, link) => {
        markHandled();
        server.handleClick(link).catch((error) => errorService.errorException(error));
      });
      return server;
    }
    default:
      throw new Error(`Invalid OS [${platform.name}]`);
  }
}
