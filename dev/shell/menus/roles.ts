/*
 * Supplies what a menu item gets from its role: a label, and where there is one, an accelerator, a
 * submenu and an action. An item looks its role up when it is built, to fill in what its options
 * leave out, and again when clicked, to run the action on the focused window or its contents.
 * Labels and shortcuts are chosen for the platform once, when the module loads.
 */
import { appName, appVersion } from "../app/identity.ts";
import { quit } from "../app/life_cycle.ts";
import { dialog } from "../desktop/dialog.ts";
import { isMac } from "../settings.ts";
import {
  type EditCommand,
  type FocusedContents,
  type StackedWindow,
  windowStack,
} from "../windows/window_stack.ts";

export interface Role {
  readonly label: string;
  readonly accelerator?: string;
  /** Whether it acts on the text that is being edited. */
  readonly edits?: boolean;
  /**
   * A template and not a finished menu, so each item with the role builds its own submenu.
   */
  readonly submenu?: readonly Electron.MenuItemConstructorOptions[];
  /**
   * Left out where the role has no action here. Either argument is undefined when nothing has the
   * focus.
   */
  run?(window: StackedWindow | undefined, contents: FocusedContents | undefined): void;
}

/**
 * The command is the name of the method called on the contents, so it keeps its capitals, unlike
 * the role's key in the table.
 */
function editRole(command: EditCommand, label: string, accelerator?: string): Role {
  // Without focused contents the click does nothing.
  return { label, accelerator, edits: true, run: (_window, contents) => contents?.[command]() };
}

/** By the role's name in lower case, as a menu item reports it. */
export const ROLES: Record<string, Role> = {
  undo: editRole("undo", "Undo", "CommandOrControl+Z"),
  redo: editRole("redo", "Redo", isMac ? "Shift+Command+Z" : "Control+Y"),
  cut: editRole("cut", "Cut", "CommandOrControl+X"),
  copy: editRole("copy", "Copy", "CommandOrControl+C"),
  paste: editRole("paste", "Paste", "CommandOrControl+V"),
  pasteandmatchstyle: editRole(
    "pasteAndMatchStyle",
    "Paste and Match Style",
    isMac ? "Command+Option+Shift+V" : "Shift+Control+V",
  ),
  delete: editRole("delete", "Delete"),
  selectall: editRole("selectAll", "Select All", "CommandOrControl+A"),
  togglefullscreen: {
    label: "Toggle Full Screen",
    accelerator: isMac ? "Control+Command+F" : "F11",
    run: (window) => window?.setFullScreen(!window.isFullScreen()),
  },
  minimize: { label: "Minimize", accelerator: "CommandOrControl+M", run: (window) => window?.minimize() },
  zoom: {
    label: "Zoom",
    run: isMac ? (window) => (window?.isMaximized() ? window.unmaximize() : window?.maximize()) : undefined,
  },
  close: {
    label: isMac ? "Close Window" : "Close",
    accelerator: "CommandOrControl+W",
    run: (window) => window?.close(),
  },
  quit: {
    label: isMac ? `Quit ${appName}` : "Exit",
    accelerator: isMac ? "Command+Q" : undefined,
    // Closing the windows is passed as a function, so it happens when `quit` calls it.
    run: () => void quit(() => windowStack.closeAll()),
  },
  about: {
    label: `About ${appName}`,
    // The click does not wait for the message box to be answered.
    run: () => void dialog.showMessageBox({ message: appName, detail: `Version ${appVersion}` }),
  },
  hide: {
    label: `Hide ${appName}`,
    accelerator: "Command+H",
    run: isMac ? () => windowStack.hideAll() : undefined,
  },
  hideothers: { label: "Hide Others", accelerator: "Command+Alt+H" },
  unhide: { label: "Show All" },
  front: { label: "Bring All to Front" },
  services: { label: "Services" },
  help: { label: "Help" },
  window: { label: "Window" },
  editmenu: {
    label: "Edit",
    submenu: [
      { role: "undo" },
      { role: "redo" },
      { type: "separator" },
      { role: "cut" },
      { role: "copy" },
      { role: "paste" },
      { role: "selectAll" },
    ],
  },
  windowmenu: {
    label: "Window",
    submenu: [{ role: "minimize" }, { role: "zoom" }, { role: isMac ? "front" : "close" }],
  },
};
