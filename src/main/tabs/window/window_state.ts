import type { Point, Size } from "electron";

export enum WindowMode {
  MAXIMIZE = 1,
  NORMAL,
}

/** What is saved of a window. */
export interface WindowState {
  readonly mode: WindowMode;
  /** The outer bounds that the window has while it is not maximised. */
  readonly bounds: Size & Partial<Point>;
  readonly menuBarVisible: boolean;
}
