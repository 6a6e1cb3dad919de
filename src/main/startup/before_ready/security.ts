/*
 * Hooks Electron's creation events, so that new pages and sessions get their handlers as they come
 * into being. `installSecurity` builds the dialog, the downloads tracker and the security
 * controller, and passes them to both hooks as one object. `hookWebContents` sends navigations and
 * new windows to the controller. `hookSession` sends it permission, screen capture and file access
 * requests, and installs the request filters. It has to run before the first session or page
 * exists, because the events are not repeated for older ones.
 */
import { pathToFileURL } from "node:url";
import {
  BaseWindow,
  BrowserWindow,
  Menu,
  dialog as nativeDialog,
  type Session,
  screen,
  type WebContents,
} from "electron";
import type { BurstLimit } from "#base/time/burst_limit.ts";
import { systemClock } from "#base/time/clock.ts";
import { getCustomSchemes } from "#main/foundation/bootstrap/app_bootstrap.ts";
import { Dialog } from "#main/foundation/dialog.ts";
import { createFailedSaveNotice } from "#main/foundation/failed_saves.ts";
import { DownloadsUnderWay } from "#main/host_services/downloads/downloads_under_way.ts";
import { buildContextMenuTemplate } from "#main/shell/menus/context_menu.ts";
import { isMenuEmpty } from "#main/shell/menus/menu_items.ts";
import { AppSecurityController } from "#main/shell/security/app_security_controller.ts";
import { installCspInjection } from "#main/shell/security/csp_injection.ts";
import { createFileSystemPrompts } from "#main/shell/security/file_system_dialogs.ts";
import { installRequestSchemeFilter } from "#main/shell/security/request_scheme_filter.ts";
import { safeOpenExternal } from "#main/shell/security/safe_open_external.ts";
import { composeUserAgent } from "#main/shell/security/user_agent.ts";
import { WindowManager } from "#main/shell/security/window_manager.ts";
import type { AppWindow } from "#main/tabs/window/app_window.ts";
import { getCenteredWindowBounds } from "#main/tabs/window/window_bounds.ts";
import type { WithRouting } from "./routing.ts";

export type Bootstrapped = ReturnType<typeof installSecurity>;

/** Puts every page and every session that will ever be created under the security policy. */
export function installSecurity(context: WithRouting) {
  const { appBootstrap, crossTabHostTabStore: store } = context;
  const dialog = new Dialog({ defaultDialogTitle: appBootstrap.endUserAppName, dialog: nativeDialog });
  const findWindowOf = (page: WebContents) => findWindowOfPage(context, page);
  // The focused tab host's window is preferred, then the main one. With neither the result is
  // undefined, which users of this function must handle. It is a function because focus moves and
  // no window is open yet.
  const getWindow = () => store.focusedTabHost?.window ?? store.mainTabHostWindow;
  const tellOfFailedSave = createFailedSaveNotice({ ...context, dialog, getWindow });
  const downloadsUnderWay = new DownloadsUnderWay({
    ...context,
    clock: systemClock,
    findWindowOf,
    tellOfFailedSave,
  });
  // The limit belongs to the downloads tracker and is handed on to the security controller, so
  // both hold the same one. That is why the tracker is made first.
  const { outsideLimit } = downloadsUnderWay;
  const secured = {
    ...context,
    appSecurityController: createSecurityController({ ...context, getWindow, outsideLimit }),
    dialog,
    downloadsUnderWay,
    findWindowOf,
    tellOfFailedSave,
  };
  context.app.on("web-contents-created", (_event, webContents) => hookWebContents(secured, webContents));
  context.app.on("session-created", (session) => hookSession(secured, session));
  return secured;
}

/** For the page's dialogs. A tab may have been moved, and is in no window while it is behind others. */
function findWindowOfPage({ crossTabHostTabStore }: WithRouting, page: WebContents): BaseWindow | undefined {
  // A page that the store knows belongs to a tab host, whose window is found by its id. Any other
  // page, such as a popup, is looked up as the content of its own `BrowserWindow`.
  const tabHost = crossTabHostTabStore.findHostOfPage(page);
  const window = tabHost ? BaseWindow.fromId(tabHost.window.id) : BrowserWindow.fromWebContents(page);
  // Electron's lookups answer null when there is no window, while callers here are promised
  // undefined.
  return window ?? undefined;
}

/**
 * Turns the bootstrap and the flags into the controller's rules: insecure protocols go with
 * development mode, and the file system API with its flag, read once here. The prompts are given
 * `getWindow` itself, so they can find the window that is current when they appear.
 */
function createSecurityController(
  context: WithRouting & { getWindow(): AppWindow | undefined; outsideLimit: BurstLimit },
): AppSecurityController {
  const { appActionManager, appBootstrap, crossTabHostTabStore: store, flags } = context;
  return new AppSecurityController({
    ...context,
    allowInsecureProtocols: appBootstrap.isDevelopmentMode,
    customProtocolName: appBootstrap.customProtocolName,
    enableWebFileSystemAccessApi: flags.get("ENABLE_WEB_FILESYSTEM_API_ACCESS"),
    fileSystemAccess: createFileSystemPrompts(context.getWindow),
    safeOpenExternal,
    windowManager: new WindowManager({
      appActionManager,
      // Worked out when a window is wanted, relative to the main window of that time. It must not
      // run while the controller is being built, since Electron's `screen` cannot be used before
      // the app is ready.
      getWindowBounds: (preferences) => getCenteredWindowBounds(preferences, store.mainTabHostWindow, screen),
    }),
  });
}

function hookWebContents(context: Bootstrapped, webContents: WebContents): void {
  const { app, appSecurityController: security, logger, networkEmulationController } = context;

  webContents.on("context-menu", (_event, click) => {
    const template = buildContextMenuTemplate(app, webContents, click);
    // A click with nothing to offer opens no menu. Without arguments, `popup` opens at the mouse
    // pointer in the focused window.
    if (!isMenuEmpty(template)) Menu.buildFromTemplate(template).popup();
  });
  // The event itself is handed over, because calling `preventDefault` on it is how a navigation is
  // stopped. Loads that the main process starts with `loadURL` do not raise it.
  webContents.on("will-navigate", (event) =>
    security.handleWillNavigate({ event, navigationUrl: event.url, webContents }),
  );
  webContents.setWindowOpenHandler(({ disposition, frameName, referrer, url }) => {
    const navigationUrl = URL.parse(url);
    const answer = navigationUrl
      ? security.handleNewWindow({ disposition, frameName, navigationUrl, referrer, webContents })
      : ({ action: "deny" } as const);
    // Logged for each request, whether it is allowed or denied.
    logger.warn(`Intercepted window creation, alt action: ${answer.action}`);
    return answer;
  });
  // No page has a use for these. Left alone, the shell gives the page the first device that it finds, and asks nobody.
  webContents.on("select-bluetooth-device", (event, _devices, choose) => {
    // Preventing the default choice would by itself leave the request waiting, so it is also
    // answered at once.
    event.preventDefault();
    choose("");
  });
  webContents.on("did-create-window", (window, details) => security.handleDidCreateWindow(window, details));
  networkEmulationController?.registerPage(webContents);
}

/**
 * Filters and handlers belong to a single session in Electron, so a further partition would start
 * with none of these if it were not hooked here.
 */
function hookSession(context: Bootstrapped, session: Session): void {
  const { app, appBootstrap, appSecurityController: security, errorService, remoteRoutes } = context;
  const allowInsecureProtocols = appBootstrap.isDevelopmentMode;
  context.downloadsUnderWay.watch(session);

  const userAgent = composeUserAgent({
    appName: app.getName(),
    currentUserAgent: session.getUserAgent(),
    userAgentBootstrap: appBootstrap.userAgent,
  });
  session.setUserAgent(userAgent);
  // The fallback is one value for the whole app, used where no agent was set on a session or page.
  // It is set again with each new session.
  app.userAgentFallback = userAgent;

  const customSchemes = getCustomSchemes(appBootstrap).map(({ scheme }) => scheme);
  const rootDirectoryUrl = pathToFileURL(app.getAppPath());
  // Electron keeps only the last listener for a given `webRequest` event. A further handler on an
  // event that one of these two installs uses would replace it.
  installRequestSchemeFilter({ allowInsecureProtocols, customSchemes, rootDirectoryUrl }, session.webRequest);
  installCspInjection({ allowInsecureProtocols, remoteRoutes }, session.webRequest);

  // Electron does not wait for the handler's promise and takes the answer through the callback. A
  // rejection has to be caught here to reach the error service.
  session.setDisplayMediaRequestHandler((request, callback) => {
    security
      .handleDisplayMediaRequest(request, callback)
      .catch((error) => errorService.errorException(error));
  });
  // Wrapped in a function so that the method keeps its `this`.
  session.setPermissionRequestHandler((...request) => security.handlePermissionRequest(...request));
  session.on("file-system-access-restricted", (_event, details, callback) =>
    security.handleFileSystemAccessRestricted(details, callback),
  );
}
