// The items that the application menu shares with the tray and the context menus.
import type { MenuItemConstructorOptions } from "electron";
import { MenuItemMessages as Messages } from "#main/i18n/messages/menus.ts";

export type MenuItemTemplate = MenuItemConstructorOptions;
/** Receives the item, the window that had the focus, if any, and the event. */
export type ClickHandler = NonNullable<MenuItemTemplate["click"]>;
export type TargetWindow = "new" | "main";

interface Command {
  accelerator?: string;
  click?: ClickHandler;
}

/**
 * One shared object that may stand in a template several times. Its `id` is what marks it: a
 * separator written by hand without that id would count as a command in `isMenuEmpty`.
 */
export const MenuItemSeparator: MenuItemTemplate = { id: "MenuItemSeparator", type: "separator" };

/**
 * Also true for an empty array, since `every` holds where there is nothing to test.
 */
export function isMenuEmpty(template: readonly MenuItemTemplate[]): boolean {
  return template.every(({ id }) => id === MenuItemSeparator.id);
}

/** An item that is disabled for as long as it has no handler. */
export function buildCommandMenuItem(label: string, { accelerator, click }: Command): MenuItemTemplate {
  // Without a handler the item stays visible but greyed out, so the menu keeps its shape.
  return { label, accelerator, click, enabled: click !== undefined };
}

export function buildNewTabMenuItem(command: Command): MenuItemTemplate {
  return buildCommandMenuItem(Messages.newTabMenuItemLabel(), command);
}

/**
 * Here the handler is required and the caller decides separately whether the item is enabled.
 */
export function buildNewRecordingMenuItem({
  click,
  enabled,
}: {
  click: ClickHandler;
  enabled: boolean;
}): MenuItemTemplate {
  return { label: Messages.newScreenRecordingMenuItemLabel(), click, enabled };
}

export function buildReopenClosedTabsMenuItem({
  tabsToReopen,
  ...command
}: Command & { tabsToReopen: number }): MenuItemTemplate {
  // `enabled` depends on the count alone: 0 disables the item even though it has a handler. Any
  // higher count therefore has to come with one.
  return {
    label: Messages.reopenLastClosedTabsMenuItemLabel(tabsToReopen),
    ...command,
    enabled: tabsToReopen > 0,
  };
}

export function buildReloadTabsMenuItem({
  tabsToReload,
  ...command
}: Command & { tabsToReload: number }): MenuItemTemplate {
  // The count chooses between two wordings and nothing else: 1 gives `false`, 2 gives `true`.
  // Whether the item is enabled still depends on the handler.
  return buildCommandMenuItem(Messages.reloadTabMenuItemLabel(tabsToReload > 1), command);
}

export function buildCloseOtherTabsMenuItem(command: Command): MenuItemTemplate {
  return buildCommandMenuItem(Messages.closeOtherTabsMenuItemLabel(), command);
}

export function buildCloseTabsAfterMenuItem({
  isRtl,
  ...command
}: Command & { isRtl: boolean }): MenuItemTemplate {
  // Tabs that come later lie to the left in a right-to-left layout. Just the label differs; the
  // handler is the same for both.
  const label = isRtl
    ? Messages.closeTabsToTheLeftMenuItemLabel()
    : Messages.closeTabsToTheRightMenuItemLabel();
  return buildCommandMenuItem(label, command);
}

export function buildMoveTabsToWindowMenuItem({
  click,
  tabsToMove,
  targetWindow,
}: {
  click?: ClickHandler;
  tabsToMove: number;
  targetWindow: TargetWindow;
}): MenuItemTemplate {
  const labelFor =
    targetWindow === "new" ? Messages.moveToNewWindowMenuItemLabel : Messages.moveToMainWindowMenuItemLabel;
  // A disabled item needs a label too, so a count of 0 is worded like 1.
  return buildCommandMenuItem(labelFor(Math.max(tabsToMove, 1)), { click });
}

/**
 * The role supplies the action, so no handler is needed, and the label replaces Electron's default
 * text.
 */
export function buildAboutMenuItem(): MenuItemTemplate {
  return { label: Messages.aboutMenuItemLabel(), role: "about" };
}

export function buildHideMenuItem(): MenuItemTemplate {
  return { label: Messages.hideMenuItemLabel(), role: "hide" };
}

export function buildQuitMenuItem(): MenuItemTemplate {
  return { label: Messages.quitMenuItemLabel(), role: "quit" };
}
