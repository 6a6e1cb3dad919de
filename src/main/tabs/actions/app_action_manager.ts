import { EventEmitterBase } from "#base/event_emitter.ts";
import { checkExists, checkState } from "#base/preconditions.ts";
import { platform } from "#main/foundation/platform.ts";
import { inputEventToAccelerator, type KeyInput, toAcceleratorString } from "./accelerators.ts";
import { AppAction } from "./app_action.ts";
import {
  APP_ACTION_SHORTCUTS_DEFAULT,
  APP_ACTION_SHORTCUTS_MAC,
  type AppActionShortcut,
} from "./shortcuts.ts";

type KeyListener = (event: { preventDefault(): void }, input: KeyInput) => void;

interface Page {
  readonly id: number;
  on(event: "before-input-event", listener: KeyListener): unknown;
  off(event: "before-input-event", listener: KeyListener): unknown;
  once(event: "destroyed", listener: () => void): unknown;
}

interface Window {
  /** Only a window that shows a page of its own has one. */
  readonly webContents?: Page;
  once(event: "closed", listener: () => void): unknown;
}

/** The actions that arrive for one window. */
export class AppActionEmitter extends EventEmitterBase<Record<AppAction, []>> {
  /** For a window without tabs, in which either shortcut means the window. */
  onClose(close: () => void): void {
    this.on(AppAction.CLOSE_TAB, close);
    this.on(AppAction.CLOSE_WINDOW, close);
  }

  unregisterHandlers(): void {
    this.removeAllListeners();
  }
}

/** Turns key presses into actions, and delivers every action to the window that it belongs to. */
export class AppActionManager {
  private readonly emitterMap = new WeakMap<Window, AppActionEmitter>();
  private readonly windowForWebContents = new Map<number, Window>();
  private readonly primaryShortcutForAction = new Map<AppAction, string>();
  private readonly actionForShortcut = new Map<string, AppAction>();
  private readonly actionForMenuShortcut = new Map<string, AppAction>();

  constructor({
    shortcuts,
    enableMenuBar,
  }: { shortcuts: readonly AppActionShortcut[]; enableMenuBar: boolean }) {
    for (const { action, primaryShortcut, secondaryShortcuts } of shortcuts) {
      this.primaryShortcutForAction.set(action, toAcceleratorString(primaryShortcut));
      // A menu bar's own accelerators serve the primary shortcuts.
      const served = enableMenuBar ? secondaryShortcuts : [primaryShortcut, ...secondaryShortcuts];
      if (enableMenuBar) this.actionForMenuShortcut.set(toAcceleratorString(primaryShortcut), action);
      for (const shortcut of served) this.actionForShortcut.set(toAcceleratorString(shortcut), action);
    }
  }

  registerWindow(window: Window): AppActionEmitter {
    checkState(!this.emitterMap.has(window), "Window is already registered in AppActionManager.");
    const emitter = new AppActionEmitter();
    this.emitterMap.set(window, emitter);
    window.once("closed", () => {
      emitter.unregisterHandlers();
      this.emitterMap.delete(window);
    });
    if (window.webContents) this.registerWebContents(window, window.webContents);
    return emitter;
  }

  /** Shortcuts typed in the page act on this window. Registering a page again moves it. */
  registerWebContents(window: Window, page: Page): void {
    checkState(this.emitterMap.has(window), "Cannot register a page with an unregistered window.");
    if (this.actionForShortcut.size === 0) return;

    const { id } = page;
    const isKnown = this.windowForWebContents.has(id);
    this.windowForWebContents.set(id, window);
    if (isKnown) return;

    const onInput: KeyListener = (event, input) => {
      if (input.type !== "keyDown") return;
      const target = checkExists(this.windowForWebContents.get(id), "Page {} has no window.", id);
      const action = this.findAction(target, inputEventToAccelerator(input));
      if (!action) return;
      event.preventDefault();
      this.triggerAction(target, action);
    };
    page.on("before-input-event", onInput);
    page.once("destroyed", () => {
      this.windowForWebContents.delete(id);
      page.off("before-input-event", onInput);
    });
  }

  triggerAction(window: Window | undefined, action: AppAction): void {
    if (window) this.emitterMap.get(window)?.emit(action);
  }

  /** The accelerator that a menu item for the action shows. */
  getActionKey(action: AppAction): string | undefined {
    return this.primaryShortcutForAction.get(action);
  }

  private findAction(window: Window, accelerator: string): AppAction | undefined {
    // The menu's items are off while a window without tabs has the focus, so such a window takes the keys it wants.
    const menuAction = window.webContents && this.actionForMenuShortcut.get(accelerator);
    if (menuAction && this.emitterMap.get(window)?.listenerCount(menuAction)) return menuAction;
    return this.actionForShortcut.get(accelerator);
  }
}

export function createAppActionManager({
  isAppMenuEnabled,
  platformName = platform.name,
}: {
  isAppMenuEnabled: boolean;
  platformName?: NodeJS.Platform;
}): AppActionManager {
  return new AppActionManager({
    shortcuts: platformName === "darwin" ? APP_ACTION_SHORTCUTS_MAC : APP_ACTION_SHORTCUTS_DEFAULT,
    enableMenuBar: isAppMenuEnabled,
  });
}
