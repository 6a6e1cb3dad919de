export interface ShellRequest {
  readonly id: number;
  readonly command: string;
  readonly args: unknown[];
}

export type ShellReply =
  | { readonly type: "result"; readonly id: number; readonly value: unknown }
  | { readonly type: "failure"; readonly id: number; readonly message: string };

/** What the application's process tells its launcher unasked. */
export type ShellNotice =
  | { readonly type: "ready" }
  | { readonly type: "changed" }
  | { readonly type: "browser-started"; readonly pid: number }
  | { readonly type: "frame"; readonly contentsId: number; readonly png: Buffer }
  | { readonly type: "uncaught-error"; readonly stack: string }
  | { readonly type: "relaunch"; readonly args: readonly string[] };

export type Modifier = "shift" | "control" | "alt" | "meta";

/** A mouse event at a point of a window's content area. */
export interface MouseInput extends Electron.Point {
  readonly type: "move" | "down" | "up" | "wheel";
  readonly button?: "left" | "middle" | "right";
  readonly clickCount?: number;
  readonly deltaX?: number;
  readonly deltaY?: number;
  readonly modifiers?: readonly Modifier[];
}

/** A key event, with the names of the DOM's `KeyboardEvent`. */
export interface KeyInput {
  readonly type: "down" | "up";
  readonly key: string;
  readonly code: string;
  readonly modifiers: readonly Modifier[];
}

/** What a person can do to a window through its frame. */
export type WindowAction = "focus" | "blur" | "close" | "minimize" | "maximize" | "unmaximize" | "restore";
