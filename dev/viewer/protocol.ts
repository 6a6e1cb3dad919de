// What the viewer's page and its server say to each other. A picture travels as a binary message instead:
// the id of its web contents in four bytes, then the PNG.
import type { DialogAnswer } from "../shell/control/launch_settings.ts";
import type { KeyInput, MouseInput, WindowAction } from "../shell/control/messages.ts";
import type { ShellState } from "../shell/control/state.ts";

/** A page that the application opened in the system browser, with the links on it that lead back. */
export interface BrowserPage {
  readonly url: string;
  readonly links: readonly { readonly label: string; readonly url: string }[];
}

export interface Scene {
  /** Absent while the application isn't running. */
  readonly shell: ShellState | undefined;
  /** From the process's start until its first window is open. */
  readonly isStarting: boolean;
  readonly isDark: boolean;
  readonly isServiceDown: boolean;
  readonly downloadsFolder: string;
}

export type Update =
  | { readonly type: "scene"; readonly scene: Scene }
  | { readonly type: "browser-page"; readonly page: BrowserPage }
  | { readonly type: "cursor"; readonly cursor: string }
  /** The button went down on a place by which the page lets its window be dragged. */
  | { readonly type: "window-grabbed" }
  | { readonly type: "message"; readonly text: string };

/** What a person can do. */
export interface Actions {
  mouse(windowId: number, input: MouseInput): unknown;
  key(windowId: number, input: KeyInput): unknown;
  actOnWindow(windowId: number, action: WindowAction): unknown;
  setWindowBounds(windowId: number, bounds: Electron.Rectangle): unknown;
  chooseMenuItem(commandId: number): unknown;
  closePopupMenu(): unknown;
  clickTray(): unknown;
  answerDialog(id: number, answer: DialogAnswer): unknown;
  answerNotification(id: number, action: "click" | "close"): unknown;
  /** A click on the application's icon, which starts it if need be. */
  activate(): unknown;
  /** Hands over a link, or the path of a document. */
  open(target: string): unknown;
  setDarkMode(isDark: boolean): unknown;
  setServiceDown(isDown: boolean): unknown;
}

export type Act = <Name extends keyof Actions>(name: Name, ...args: Parameters<Actions[Name]>) => void;
