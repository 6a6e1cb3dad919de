/*
 * Turns a page's requests about the window around it into calls on the tab host's window. The
 * factory picks one reader of the double click setting by platform name and hands it to the
 * server, which calls it anew at each double click, so a changed setting counts without a restart.
 * The window, too, is looked up on the tab host at each request and not kept.
 */
import type { SystemPreferences } from "electron";
import { checkExists } from "#base/preconditions.ts";
import type { Platform } from "#main/foundation/platform.ts";
import type { AppWindow } from "#main/tabs/window/app_window.ts";
import { WindowChromeDisplayMode } from "#main/tabs/window/view_stack.ts";
import type { AppChromeService, SetDisplayAsOverlayRequest } from "#schemas/host_services/app/app_chrome.ts";
import type { Server } from "#schemas/host_services/declaration.ts";

/** The empty text means that the user has never chosen. "Fill" came with macOS 15, and is close to "Maximize". */
const DOUBLE_CLICK_ACTIONS = ["", "Fill", "Maximize", "Minimize", "None"] as const;
type DoubleClickAction = (typeof DOUBLE_CLICK_ACTIONS)[number];

interface WindowOwner {
  readonly window: Pick<
    AppWindow,
    "hide" | "isMaximized" | "maximize" | "minimize" | "setWindowChromeDisplayMode" | "show" | "unmaximize"
  >;
}

class AppChromeServiceServer implements Server<typeof AppChromeService> {
  constructor(
    private readonly deps: { getUserDefaultActionOnDoubleClick(): DoubleClickAction; tabHost: WindowOwner },
  ) {}

  setDisplayAsOverlay({ state, isPassive }: SetDisplayAsOverlayRequest): void {
    // `isPassive` counts only while `state` is true: `{ state: false, isPassive: true }` still
    // gives `NORMAL`.
    const { NORMAL, OVERLAY, PASSIVE_OVERLAY } = WindowChromeDisplayMode;
    const raised = isPassive ? PASSIVE_OVERLAY : OVERLAY;
    this.deps.tabHost.window.setWindowChromeDisplayMode(state ? raised : NORMAL);
  }

  notifyTitleBarDoubleClicked(): void {
    const { window } = this.deps.tabHost;
    const action = this.deps.getUserDefaultActionOnDoubleClick();
    // What is neither "None" nor "Minimize" falls through to the maximise toggle, and so would a
    // new entry in the list of actions.
    if (action === "None") return;
    if (action === "Minimize") window.minimize();
    else if (window.isMaximized()) window.unmaximize();
    else window.maximize();
  }

  hideWindow(): void {
    this.deps.tabHost.window.hide();
  }

  showWindow(): void {
    this.deps.tabHost.window.show();
  }
}

export function createAppChromeServer({
  platform,
  systemPreferences,
  tabHost,
}: {
  platform: Pick<Platform, "name">;
  systemPreferences: Pick<SystemPreferences, "getUserDefault">;
  tabHost: WindowOwner;
}): Server<typeof AppChromeService> {
  // Partial, so that a platform without a reader fails when the server is made and not at the
  // first double click.
  const readers: Partial<Record<Platform["name"], () => DoubleClickAction>> = {
    darwin: () => {
      const value = systemPreferences.getUserDefault("AppleActionOnDoubleClick", "string");
      // The match is exact, and "" is a valid find, so the check after it must refuse only a
      // missing value.
      const action = DOUBLE_CLICK_ACTIONS.find((known) => known === value);
      return checkExists(action, "Unrecognised `AppleActionOnDoubleClick`: {}", value);
    },
    // Windows sees to the double click itself.
    win32: () => "None",
  };
  const getUserDefaultActionOnDoubleClick = checkExists(
    readers[platform.name],
    "Invalid OS [{}]",
    platform.name,
  );
  return new AppChromeServiceServer({ getUserDefaultActionOnDoubleClick, tabHost });
}
