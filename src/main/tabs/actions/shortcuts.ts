/*
 * Holds the shortcut tables for macOS and for the other platforms, from which the action manager
 * builds its lookups. Each entry gives an action one primary shortcut and any number of secondary
 * ones. The manager turns them into accelerator strings and compares these with the string made
 * from a key press, so single letters must be written in lower case here.
 */
import { type Shortcut, withAlt, withCommand, withControl, withShift } from "./accelerators.ts";
import { AppAction, FOCUS_NTH_TAB_ACTIONS } from "./app_action.ts";

export interface AppActionShortcut {
  action: AppAction;
  /** The one that menus show. */
  primaryShortcut: Shortcut;
  /**
   * With a menu bar, these are matched from key presses in any registered page, whereas the
   * primary one is left to the menu unless a window with its own page listens for the action.
   */
  secondaryShortcuts: readonly Shortcut[];
}

function bind(
  action: AppAction,
  primaryShortcut: Shortcut,
  ...secondaryShortcuts: Shortcut[]
): AppActionShortcut {
  return { action, primaryShortcut, secondaryShortcuts };
}

/**
 * Digits follow list order, starting at "1". The last tab comes after the numbered ones and so
 * gets "9", whatever the number of open tabs.
 */
const DIGIT_ACTIONS = [...FOCUS_NTH_TAB_ACTIONS, AppAction.FOCUS_LAST_TAB].map((action, index) => ({
  action,
  digit: String(index + 1),
}));

/**
 * The nesting order of the modifiers doesn't matter, as the string has a fixed order:
 * withCommand(withAlt("i")) becomes "Command+Alt+i".
 */
export const APP_ACTION_SHORTCUTS_MAC: readonly AppActionShortcut[] = [
  bind(AppAction.CLOSE_TAB, withCommand("w")),
  bind(AppAction.CLOSE_WINDOW, withCommand(withShift("w"))),
  bind(AppAction.FOCUS_HOME_TAB, withCommand(withShift("h"))),
  bind(
    AppAction.FOCUS_NEXT_TAB,
    withCommand(withAlt("Right")),
    withControl("Tab"),
    // With Shift, most keyboards type a brace for a bracket.
    withCommand(withShift("]")),
    withCommand(withShift("}")),
  ),
  bind(
    AppAction.FOCUS_PREVIOUS_TAB,
    withCommand(withAlt("Left")),
    withControl(withShift("Tab")),
    withCommand(withShift("[")),
    withCommand(withShift("{")),
  ),
  // No menu item serves the digits, so each is a secondary shortcut too.
  ...DIGIT_ACTIONS.map(({ action, digit }) => bind(action, withCommand(digit), withCommand(digit))),
  bind(AppAction.OPEN_CREATE_TAB_MENU, withCommand("t"), withCommand("n")),
  bind(AppAction.OPEN_SETTINGS, withCommand(",")),
  bind(AppAction.RELOAD_TAB, withCommand("r")),
  bind(AppAction.REOPEN_LAST_CLOSED_TABS, withCommand(withShift("t"))),
  bind(AppAction.RESET_INTERFACE_SCALE, withCommand(withShift("0"))),
  bind(AppAction.SCALE_INTERFACE_DOWN, withCommand(withShift("numsub"))),
  bind(AppAction.SCALE_INTERFACE_UP, withCommand(withShift("numadd"))),
  bind(AppAction.SHOW_DOWNLOADS, withCommand(withShift("j"))),
  bind(AppAction.TOGGLE_CONTENT_DEVELOPER_TOOLS, withCommand(withAlt("i"))),
  bind(AppAction.TOGGLE_TITLE_BAR_DEVELOPER_TOOLS, withCommand(withAlt(withShift("i")))),
];

/**
 * Each digit is bound once, which is enough without a menu bar, since primary shortcuts are then
 * matched from key presses. Actions with no entry, such as OPEN_SETTINGS, have no shortcut to show
 * in menus.
 */
export const APP_ACTION_SHORTCUTS_DEFAULT: readonly AppActionShortcut[] = [
  bind(AppAction.CLOSE_TAB, withControl("w"), withControl("F4")),
  bind(AppAction.CLOSE_WINDOW, withAlt("F4")),
  bind(AppAction.FOCUS_HOME_TAB, withAlt("Home")),
  bind(AppAction.FOCUS_NEXT_TAB, withControl("PageDown"), withControl("Tab")),
  bind(AppAction.FOCUS_PREVIOUS_TAB, withControl("PageUp"), withControl(withShift("Tab"))),
  ...DIGIT_ACTIONS.map(({ action, digit }) => bind(action, withControl(digit))),
  bind(AppAction.OPEN_CREATE_TAB_MENU, withControl("t"), withControl("n")),
  bind(AppAction.RELOAD_TAB, withControl("r")),
  bind(AppAction.REOPEN_LAST_CLOSED_TABS, withControl(withShift("t"))),
  bind(
    AppAction.SCALE_INTERFACE_DOWN,
    withControl(withShift("numsub")),
    withControl(withShift("-")),
    withControl(withShift("_")),
  ),
  bind(AppAction.SCALE_INTERFACE_UP, withControl(withShift("numadd")), withControl(withShift("+"))),
  bind(AppAction.SHOW_DOWNLOADS, withControl(withShift("j"))),
  bind(AppAction.TOGGLE_CONTENT_DEVELOPER_TOOLS, withControl(withAlt("i"))),
  bind(AppAction.TOGGLE_TITLE_BAR_DEVELOPER_TOOLS, withControl(withAlt(withShift("i")))),
];
