/*
 * Drives the action manager with fake windows and pages, with no Electron running. A fake page
 * emits the key event that the manager listens for, and the collected actions show which window it
 * reached. The cases cover matching by platform and keyboard layout, keys left to the menu bar,
 * pages that move between windows, and cleanup after closing.
 */
import { EventEmitter } from "node:events";
import { expect, test } from "vitest";
import type { KeyInput } from "./accelerators.ts";
import { AppAction } from "./app_action.ts";
import { type AppActionManager, createAppActionManager } from "./app_action_manager.ts";

/**
 * Enables the menu bar on macOS alone, so there the primary shortcuts are left to the menu, while
 * elsewhere they are matched from key presses.
 */
const managerOn = (platformName: NodeJS.Platform) =>
  createAppActionManager({ platformName, isAppMenuEnabled: platformName === "darwin" });

class FakePage extends EventEmitter {
  readonly id = 1;

  /** Answers whether the page still gets the key. */
  press(input: Partial<KeyInput>): boolean {
    // The event must be cancelable, or preventDefault would have no effect and every key would
    // seem to reach the page.
    const event = new Event("key", { cancelable: true });
    this.emit("before-input-event", event, { type: "keyDown", ...input });
    return !event.defaultPrevented;
  }
}

/**
 * Listens for every action, so an unexpected one shows up in the list too.
 */
function openWindow(manager: AppActionManager, webContents?: FakePage) {
  const window = Object.assign(new EventEmitter(), { webContents });
  const actions: AppAction[] = [];
  const emitter = manager.registerWindow(window);
  for (const action of Object.values(AppAction)) emitter.on(action, () => actions.push(action));
  return { window, actions };
}

// Command+W on macOS yields nothing because it is a primary shortcut and this window has no page
// of its own. The Turkish "ı" is Latin, so its place on the keyboard is ignored and "Control+ı"
// matches no shortcut.
test.each<[NodeJS.Platform, Partial<KeyInput>, AppAction[]]>([
  ["darwin", { meta: true, key: "w" }, []],
  ["darwin", { meta: true, key: "1" }, [AppAction.FOCUS_FIRST_TAB]],
  ["darwin", { meta: true, shift: true, key: "]" }, [AppAction.FOCUS_NEXT_TAB]],
  ["darwin", { meta: true, shift: true, key: "}" }, [AppAction.FOCUS_NEXT_TAB]],
  ["win32", { control: true, key: "9" }, [AppAction.FOCUS_LAST_TAB]],
  ["win32", { control: true, key: "PageUp" }, [AppAction.FOCUS_PREVIOUS_TAB]],
  ["win32", { control: true, shift: true, key: "T" }, [AppAction.REOPEN_LAST_CLOSED_TABS]],
  ["win32", { control: true, shift: true, key: "_" }, [AppAction.SCALE_INTERFACE_DOWN]],
  ["win32", { control: true, key: "w", type: "keyUp" }, []],
  // Russian, Persian, and Turkish F, whose letters are Latin but stand elsewhere.
  ["win32", { control: true, shift: true, key: "Е", code: "KeyT" }, [AppAction.REOPEN_LAST_CLOSED_TABS]],
  ["win32", { control: true, key: "۱", code: "Digit1" }, [AppAction.FOCUS_FIRST_TAB]],
  ["win32", { control: true, key: "ı", code: "KeyR" }, []],
])("on %s, %o triggers %o", (platformName, input, expected) => {
  const page = new FakePage();
  const manager = managerOn(platformName);
  const { actions, window } = openWindow(manager);
  manager.registerWebContents(window, page);

  // A key that triggers an action must be kept from the page, and any other must pass through.
  expect(page.press(input)).toBe(expected.length === 0);
  expect(actions).toEqual(expected);
});

test("on macOS, a window without tabs takes those of the menu's keys that it listens for", () => {
  const page = new FakePage();
  const emitter = managerOn("darwin").registerWindow(
    Object.assign(new EventEmitter(), { webContents: page }),
  );
  emitter.on(AppAction.CLOSE_TAB, () => {});

  // Both are primary shortcuts, but only CLOSE_TAB has a listener, so "w" is taken and "t" is
  // left.
  expect(["w", "t"].map((key) => page.press({ meta: true, key }))).toEqual([false, true]);
});

test("a page acts on the window that it was last registered with, while both last", () => {
  const manager = managerOn("win32");
  const page = new FakePage();
  const [first, second] = [openWindow(manager, page), openWindow(manager)];
  expect(() => manager.registerWindow(first.window)).toThrow("already registered");

  manager.registerWebContents(second.window, page);
  page.press({ control: true, key: "r" });
  second.window.emit("closed");
  // The page still points to the closed window, whose emitter is gone, so this key adds no action.
  page.press({ control: true, key: "w" });
  page.emit("destroyed");

  expect([first.actions, second.actions]).toEqual([[], [AppAction.RELOAD_TAB]]);
  // Both the key listener and the one-time "destroyed" listener must be gone.
  expect(page.eventNames()).toEqual([]);
  expect(() => manager.registerWebContents(second.window, page)).toThrow("unregistered window");
});

test("menus are given the primary shortcut of the platform, where it has one", () => {
  expect(managerOn("darwin").getActionKey(AppAction.TOGGLE_TITLE_BAR_DEVELOPER_TOOLS)).toBe(
    "Command+Alt+Shift+i",
  );
  expect(managerOn("win32").getActionKey(AppAction.OPEN_SETTINGS)).toBeUndefined();
});
