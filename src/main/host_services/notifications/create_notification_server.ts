import type { Platform } from "#main/foundation/platform.ts";
import type { SessionController } from "#main/foundation/session/session_controller.ts";
import type { DeeplinkEventSource } from "../../shell/events/deeplink_event_source.ts";
import { MacNotificationServer, type MacNotificationServerDeps } from "./mac_notification_server.ts";
import type { NotificationServer } from "./notification_server.ts";
import { WindowsNotificationServer } from "./windows_notification_server.ts";

export interface NotificationDeps extends MacNotificationServerDeps {
  deeplinkEventSource: Pick<DeeplinkEventSource, "on">;
  platform: Pick<Platform, "name">;
  sessionController: Pick<SessionController, "on">;
}

export function createNotificationServer(deps: NotificationDeps): NotificationServer {
  const server = createForPlatform(deps);
  deps.sessionController.on("active-user-cookie-changed", () =>
    server.setUnreadNotificationCount({ count: 0 }),
  );
  return server;
}

function createForPlatform(deps: NotificationDeps): NotificationServer {
  const { deeplinkEventSource, errorService, platform } = deps;
  switch (platform.name) {
    case "darwin":
      return new MacNotificationServer(deps);
    case "win32": {
      const server = new WindowsNotificationServer(deps);
      deeplinkEventSource.on("notification-request", (link) => {
        server.handleClick(link).catch((error) => errorService.errorException(error));
      });
      return server;
    }
    default:
      throw new Error(`Invalid OS [${platform.name}]`);
  }
}
