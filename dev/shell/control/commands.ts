import { runInThisContext } from "node:vm";
import { checkExists, checkState } from "#base/preconditions.ts";
import { appEvents } from "../app/life_cycle.ts";
import { browser } from "../chromium/browser.ts";
import { allPages } from "../contents/page.ts";
import { handlePageMessage } from "../contents/page_messages.ts";
import { answerDialog, scriptDialogAnswer } from "../desktop/dialog.ts";
import { announceTheme } from "../desktop/native_theme.ts";
import { answerNotification } from "../desktop/notification.ts";
import { powerMonitor } from "../desktop/power_monitor.ts";
import { announceDisplays } from "../desktop/screen.ts";
import * as electron from "../electron.ts";
import { callApplication, fire, fireWith, runApplication } from "../emitter.ts";
import { parseAccelerator } from "../menus/accelerator.ts";
import { itemsOf, menus } from "../menus/menu.ts";
import { clickTray } from "../menus/tray.ts";
import { advanceClock } from "../process/clock.ts";
import { announceMemoryPressure } from "../process/memory_pressure.ts";
import { isMac, settings } from "../settings.ts";
import { releaseClosingWindows } from "../windows/close_delay.ts";
import { reportChange } from "./channel.ts";
import { describeShell } from "./describe.ts";
import { sendKey } from "./keyboard.ts";
import type { SystemSettings } from "./launch_settings.ts";
import type { KeyInput, MouseInput, WindowAction } from "./messages.ts";
import { mouse } from "./mouse.ts";
import { setScreencast } from "./screencast.ts";

const { BaseWindow, app, session, webContents } = electron;

const windowById = (id: number) => checkExists(BaseWindow.fromId(id), "There is no window {}.", id);
const pageById = (id: number) => checkExists(allPages.get(id), "There is no page {}.", id);

/** Keys go to the given window, which gets the focus for it, or else to the focused one. */
async function keyboardWindow(id: number | undefined) {
  if (id === undefined) return BaseWindow.getFocusedWindow() ?? undefined;
  windowById(id).focus();
  // Nobody types before the application has heard of the focus.
  await new Promise(setImmediate);
  return windowById(id);
}

/** macOS brings the running application forward, as for a click on its icon. */
function activate(): void {
  const hasVisibleWindows = BaseWindow.getAllWindows().some((window) => window.isVisible());
  fire(appEvents, "activate", hasVisibleWindows);
}

/** What a launcher can do with the running application: all that a person or the operating system could. */
export const commands = {
  state: describeShell,
  browserEndpoint: () => browser.endpoint,
  capture: (contentsId: number) => pageById(contentsId).capture(),
  setScreencast,

  mouse: (windowId: number, input: MouseInput) => mouse.send(windowById(windowId), input),
  describePointer: () => mouse.describe(),
  key: async (windowId: number | undefined, input: KeyInput) =>
    sendKey(await keyboardWindow(windowId), input),
  async press(windowId: number | undefined, accelerator: string) {
    const keystroke = parseAccelerator(accelerator);
    await sendKey(await keyboardWindow(windowId), { ...keystroke, type: "down" });
    await sendKey(await keyboardWindow(undefined), { ...keystroke, type: "up" });
  },
  async insertText(windowId: number | undefined, text: string) {
    (await keyboardWindow(windowId))?.focusedContents()?.page.post("Input.insertText", { text });
  },

  actOnWindow: (windowId: number, action: WindowAction) =>
    windowById(windowId).byHand((window) => window[action]()),
  setWindowBounds: (windowId: number, change: Partial<Electron.Rectangle>) =>
    windowById(windowId).byHand((window) => window.setBounds({ ...window.getBounds(), ...change })),
  setFullScreen: (windowId: number, isOn: boolean) => windowById(windowId).setFullScreen(isOn),
  /** Runs the text of an expression in a page, with no debugger attached. A page that is gone answers nothing. */
  evaluateInPage: (contentsId: number, expression: string) => allPages.get(contentsId)?.evaluate(expression),
  /** Takes a page's picture away, as the system does when it has long been hidden, or gives it back. */
  setHasSurface(contentsId: number, hasSurface: boolean) {
    pageById(contentsId).hasSurface = hasSurface;
  },
  crashPage: (contentsId: number) => pageById(contentsId).crash(),

  /** For the permissions that no page here can ask for, such as "fileSystem" after a file picker. */
  requestPermission(contentsId: number, permission: string, details: object = {}) {
    const { page, mainFrame } = checkExists(
      webContents.fromId(contentsId),
      "There is no page {}.",
      contentsId,
    );
    return handlePageMessage(page, mainFrame, {
      kind: "permission",
      permission,
      url: mainFrame.url,
      details,
    });
  },

  /** False when the item is gone, as it is once the application has built its menu anew. */
  chooseMenuItem(commandId: number): boolean {
    const { popup, application, tray } = menus;
    const item = [popup?.menu, application, tray]
      .flatMap(itemsOf)
      .find((item) => item.commandId === commandId);
    if (!item) return false;
    checkState(item.enabled, "The menu item {} is disabled.", item.label);
    callApplication(() => item.click({}, popup?.window));
    if (menus.popup === popup) menus.closePopup();
    return true;
  },
  closePopupMenu: () => menus.closePopup(),
  clickTray,
  answerDialog,
  scriptDialogAnswer,
  answerNotification(id: number, action: "click" | "close"): string | undefined {
    const launchUrl = answerNotification(id, action);
    if (isMac && action === "click") activate();
    return launchUrl;
  },

  /** The events that macOS sends to a running application. */
  activate,
  openUrl: (url: string) => fire(appEvents, "open-url", url),
  openFile: (path: string) => fire(appEvents, "open-file", path),
  quit: () => app.quit(),
  /** The user logs off. macOS says so and quits the application. Windows tells its windows, and ends the process. */
  endSession() {
    if (isMac) {
      fire(powerMonitor, "shutdown");
      return app.quit();
    }
    for (const window of BaseWindow.getAllWindows()) fireWith(window, "session-end", { reasons: ["logoff"] });
    return process.exit(0);
  },

  setSystem(change: Partial<SystemSettings>) {
    const before = { ...settings.system };
    const now = Object.assign(settings.system, change);
    if (now.darkMode !== before.darkMode || now.contrastTheme !== before.contrastTheme) announceTheme();
    if (now.displays !== before.displays) announceDisplays(before.displays);
    if (now.memoryPressure !== before.memoryPressure) announceMemoryPressure(before.memoryPressure);
    if (now.windowCloseMs < before.windowCloseMs) releaseClosingWindows();
    if (now.online !== before.online) for (const page of allPages.values()) page.sendConnectivity();
    reportChange();
  },
  async setCookies(cookies: readonly Electron.CookiesSetDetails[]) {
    for (const cookie of cookies) await session.defaultSession.cookies.set(cookie);
  },
  advanceClock(ms: number) {
    checkState(settings.movableClock, "The application was started without a movable clock.");
    return advanceClock(ms);
  },
  /** Runs the text of a function as the application's code. It gets the module "electron" and the argument. */
  evaluate: (source: string, argument: unknown) =>
    runApplication(() => runInThisContext(`(${source})`)(electron, argument)),
};

export type Commands = typeof commands;
