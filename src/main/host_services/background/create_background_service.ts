/*
 * Builds the hidden window of the background page and wires it to the main process. The window
 * comes first, then a service wrapped around its web contents, then the host services registered
 * on the window's message bus, and last the forwarding of the page's console to the log. The
 * service also acts as the page's app window, so it must exist before the registration. The
 * notification server gets its Electron calls as small functions made here, on top of what the
 * caller passes.
 */
import { app, Notification, nativeImage, net, type WebContents } from "electron";
import { createHostRpc } from "#main/bridge/host_rpc.ts";
import type { FileLogger } from "#main/foundation/logger.ts";
import { platform } from "#main/foundation/platform.ts";
import type { RemoteRoutes } from "#main/foundation/routes/remote_routes.ts";
import type { RecordingController } from "#main/recording/recording_controller.ts";
import { BackgroundRecordingControlsServiceServer } from "#main/recording/servers/controls_servers.ts";
import type { TabHostsStore } from "#main/tabs/manager/tab_hosts_store.ts";
import type { CreatePageWindow } from "#main/tabs/window/create_windows.ts";
import { overruleObjections } from "#main/tabs/window/overrule_objections.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import { registerHostServices } from "#services/host_rpc/host_services.ts";
import { WindowAppHostServiceServer } from "../../bridge/window_app_host_servers.ts";
import {
  createNotificationServer,
  type NotificationDeps,
} from "../notifications/create_notification_server.ts";
import { BackgroundService } from "./background_service.ts";

const LOG_TAG = "[BackgroundService]:";
/**
 * Console levels on the left, logger methods on the right. Only "warning" has another name there,
 * "warn".
 */
const LOG_METHODS = { debug: "debug", error: "error", info: "info", warning: "warn" } as const;
/** Advice for developers, which the page would print at every load. */
const CONSOLE_NOISE = [
  "Download the React DevTools",
  "Electron Security Warning (Insecure Content-Security-Policy)",
];

/**
 * The members left out are supplied below by createBackgroundService, so callers need not pass
 * them. A member newly added to NotificationDeps falls to the callers unless it is listed here
 * too.
 */
type Deps = Omit<
  NotificationDeps,
  | "createImage"
  | "createNotification"
  | "fetch"
  | "isInFront"
  | "page"
  | "platform"
  | "removeAllNotifications"
  | "requestPermission"
  | "setBadgeCount"
> & {
  createPageWindow: CreatePageWindow;
  crossTabHostTabStore: Pick<TabHostsStore, "focusedTabHost">;
  errorService: ErrorService;
  logger: FileLogger;
  recordingController: RecordingController | undefined;
  remoteRoutes: RemoteRoutes;
};

/** Opens the hidden window and offers its page its services. Nothing is loaded yet. */
export function createBackgroundService(deps: Deps): BackgroundService {
  const { errorService, logger, recordingController } = deps;
  // Chromium slows the timers of pages that are not shown. This window starts hidden, so
  // throttling is turned off to keep its page working at full pace.
  const { messageBus, window } = deps.createPageWindow({
    backgroundThrottling: false,
    showOnCreation: false,
    windowSize: { width: 700, height: 500 },
  });
  window.setSkipTaskbar(true);
  const page = window.webContents;
  // A page that stayed would go on working for a user who has left.
  overruleObjections(page);
  const service = new BackgroundService({
    ...deps,
    logInfo: (text) => logger.info(`${LOG_TAG} ${text}`),
    page,
  });

  const { rpcServiceRegistry } = createHostRpc({ errorService, messageBus });
  registerHostServices(rpcServiceRegistry, {
    appHost: new WindowAppHostServiceServer({ appWindow: service }),
    // Every page of the service expects this one, but a page that nobody sees has nowhere to go.
    baseNavigation: {},
    notification: createNotificationServer({
      ...deps,
      createImage: (bytes) => nativeImage.createFromBuffer(bytes),
      createNotification: (options) => new Notification(options),
      fetch: (url, init) => net.fetch(url, init),
      // Looked up at each call, so the answer follows the focus as it moves. A focused tab host is
      // what counts as being in front.
      isInFront: () => deps.crossTabHostTabStore.focusedTabHost !== undefined,
      page,
      platform,
      removeAllNotifications: () => Notification.removeAll(),
      // On macOS the first such call makes the system ask the user.
      requestPermission: () => void Notification.isSupported(),
      setBadgeCount: (count) => app.setBadgeCount(count),
    }),
    recordingControls:
      recordingController && new BackgroundRecordingControlsServiceServer(recordingController),
  });
  forwardConsole(page, logger);
  return service;
}

function forwardConsole(page: WebContents, logger: FileLogger): void {
  page.on("console-message", ({ level, message }) => {
    // Matches by substring, so a message that holds one of these texts anywhere is dropped,
    // whatever its level.
    if (!CONSOLE_NOISE.some((noise) => message.includes(noise)))
      logger[LOG_METHODS[level]](`${LOG_TAG} ${message}`);
  });
}
