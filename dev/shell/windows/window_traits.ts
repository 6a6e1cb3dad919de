/*
 * Keeps the settings of a window as plain data. The constructor fills one record from the options,
 * and the setters then pass their change to one private method that merges it into that record and
 * reports it. The getters read the same record, so a value that was set is seen by the next read.
 * Making a window visible on all workspaces is the one setting that reaches further, as it can
 * also show or hide the dock icon.
 */
import { EventEmitter } from "node:events";
import { checkState } from "#base/preconditions.ts";
import { dock } from "../app/dock.ts";
import { reportChange } from "../control/channel.ts";
import type { WindowTraits } from "../control/state.ts";
import { isMac } from "../settings.ts";

/** The settings of a window that are only kept, for tests and the viewer to read. */
export abstract class WindowWithTraits extends EventEmitter {
  /**
   * The record is changed in place and not replaced, so whoever holds it sees later changes and
   * must copy it to keep a snapshot.
   */
  readonly traits: WindowTraits;
  /** Only on Windows. */
  readonly setTitleBarOverlay = isMac
    ? undefined
    : (overlay: Electron.TitleBarOverlay) => {
        // Only undefined counts as no overlay: a window made with `titleBarOverlay: true` holds an
        // empty record and passes, one made with false does not.
        checkState(this.traits.titleBarOverlay !== undefined, "Titlebar overlay is not enabled");
        // Merged over the earlier overlay, so after { height: 30 } a call with { color: "red" }
        // keeps the height.
        this.#set({ titleBarOverlay: { ...this.traits.titleBarOverlay, ...overlay } });
      };

  constructor(options: Electron.BaseWindowConstructorOptions) {
    super();
    const { titleBarOverlay } = options;
    // The `??` defaults keep an explicit false. `autoHideMenuBar` is turned round, so leaving it
    // out gives a visible menu bar.
    this.traits = {
      frame: options.frame ?? true,
      transparent: options.transparent ?? false,
      titleBarStyle: options.titleBarStyle ?? "default",
      titleBarOverlay: titleBarOverlay === true ? {} : titleBarOverlay || undefined,
      alwaysOnTop: options.alwaysOnTop ?? false,
      contentProtection: false,
      focusable: options.focusable ?? true,
      fullScreenable: options.fullscreenable ?? true,
      hasShadow: options.hasShadow ?? true,
      ignoreMouseEvents: false,
      maximizable: options.maximizable ?? true,
      menuBarVisible: !options.autoHideMenuBar,
      minimizable: options.minimizable ?? true,
      movable: options.movable ?? true,
      progress: -1,
      resizable: options.resizable ?? true,
      skipTaskbar: options.skipTaskbar ?? false,
      visibleOnAllWorkspaces: false,
    };
  }

  /**
   * Reports even when the new value equals the old one.
   */
  #set(change: Partial<WindowTraits>): void {
    Object.assign(this.traits, change);
    reportChange();
  }

  isAlwaysOnTop(): boolean {
    return this.traits.alwaysOnTop;
  }
  isFocusable(): boolean {
    return this.traits.focusable;
  }
  isMenuBarVisible(): boolean {
    return this.traits.menuBarVisible;
  }
  isResizable(): boolean {
    return this.traits.resizable;
  }
  removeMenu(): void {
    this.#set({ menuBarVisible: false });
  }
  setAlwaysOnTop(alwaysOnTop: boolean): void {
    this.#set({ alwaysOnTop });
  }
  setContentProtection(contentProtection: boolean): void {
    this.#set({ contentProtection });
  }
  setFocusable(focusable: boolean): void {
    this.#set({ focusable });
  }
  setFullScreenable(fullScreenable: boolean): void {
    this.#set({ fullScreenable });
  }
  setHasShadow(hasShadow: boolean): void {
    this.#set({ hasShadow });
  }
  setIgnoreMouseEvents(ignoreMouseEvents: boolean): void {
    this.#set({ ignoreMouseEvents });
  }
  setMaximizable(maximizable: boolean): void {
    this.#set({ maximizable });
  }
  /**
   * Only whether there is a menu is kept, so null hides the bar and an empty menu still shows it.
   */
  setMenu(menu: object | null): void {
    this.#set({ menuBarVisible: menu !== null });
  }
  setMenuBarVisibility(menuBarVisible: boolean): void {
    this.#set({ menuBarVisible });
  }
  setMinimizable(minimizable: boolean): void {
    this.#set({ minimizable });
  }
  setMovable(movable: boolean): void {
    this.#set({ movable });
  }
  setProgressBar(progress: number): void {
    this.#set({ progress });
  }
  setResizable(resizable: boolean): void {
    this.#set({ resizable });
  }
  setSkipTaskbar(skipTaskbar: boolean): void {
    this.#set({ skipTaskbar });
  }
  /** On macOS only an application without a dock icon floats over full screens, so Electron takes it away. */
  setVisibleOnAllWorkspaces(
    visibleOnAllWorkspaces: boolean,
    options: Electron.VisibleOnAllWorkspacesOptions = {},
  ): void {
    // The dock follows `visibleOnFullScreen` and not the first argument, so a call with false and
    // no options shows it.
    if (!options.skipTransformProcessType) void (options.visibleOnFullScreen ? dock.hide() : dock.show());
    this.#set({ visibleOnAllWorkspaces });
  }
}
