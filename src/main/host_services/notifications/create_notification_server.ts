import { autorun } from "mobx";
import type { Platform } from "#main/foundation/platform.ts";
import { onUserLeft, type UserSource } from "#main/foundation/session/user_context.ts";
import type { DeeplinkEventSource } from "../../shell/events/deeplink_event_source.ts";
import { MacNotificationServer, type MacNotificationServerDeps } from "./mac_notification_server.ts";
import type { NotificationServer } from "./notification_server.ts";
import { WindowsNotificationServer } from "./windows_notification_server.ts";

export interface NotificationDeps extends MacNotificationServerDeps {
  deeplinkEventSource: Pick<DeeplinkEventSource, "on">;
  /** Observable. Whether one of the application's windows has the focus. */
  isInFront(): boolean;
  /** The page that is offered the server. */
  page: { once(event: "did-navigate", listener: () => void): unknown };
  platform: Pick<Platform, "name">;
  /** Has the system ask the user. It does so only once, however often it is told to. */
  requestPermission(): void;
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

/**
 * Otherwise macOS would ask with the first notification, which would be lost. A question that nobody sees counts as a
 * no, so it waits until someone is signed in and has a window in front.
 */
function requestPermissionInTime({
  isInFront,
  requestPermission,
  sessionController,
}: NotificationDeps): void {
  const request = () => {
    if (isInFront() && sessionController.getCurrentUserProfile()) requestPermission();
  };
  autorun(request);
  sessionController.on("active-user-cookie-changed", request);
}

function createForPlatform(deps: NotificationDeps): NotificationServer {
  const { deeplinkEventSource, errorService, platform } = deps;
  switch (platform.name) {
    case "darwin":
      requestPermissionInTime(deps);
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
