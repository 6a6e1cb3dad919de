/*
 * Installs the reactions on a fixture of real tabs and reads the menu config after each change.
 * MobX runs them synchronously, so the config is up to date as soon as a selection has been made,
 * with no waiting in between.
 */
import { expect, it } from "vitest";
import { checkExists } from "#base/preconditions.ts";
import { createAppActionManager } from "#main/tabs/actions/app_action_manager.ts";
import { startTabs } from "#main/tabs/testing/tabs_fixture.ts";
import { TrayConfig } from "../tray/tray_config.ts";
import { AppMenuConfig } from "./app_menu_config.ts";
import { installMenuReactions } from "./menu_reactions.ts";

it("follows the selection, and moves the selected tabs to a new window", async () => {
  const tabs = await startTabs(["A", "B", "C"]);
  const menu = new AppMenuConfig();
  const appActionManager = createAppActionManager({ isAppMenuEnabled: true });
  installMenuReactions({ ...tabs, appActionManager, appMenuConfig: menu, trayConfig: new TrayConfig() });

  // With all three tabs selected, no other is left to close.
  tabs.main.focus.selectTabViews({ tabViewIds: tabs.ids("A", "B", "C") });
  expect(menu.closeOtherTabsActionHandler).toBeUndefined();
  // Now A is left to close, but C is the last tab, so nothing comes after the selection.
  tabs.main.focus.selectTabViews({ tabViewIds: tabs.ids("B", "C") });
  expect(menu).toMatchObject({
    closeOtherTabsActionHandler: expect.any(Function),
    closeTabMenuItemConfig: { tabsToClose: 2 },
    closeTabsAfterActionHandler: undefined,
    moveTabToWindowMenuItemConfig: { tabsToMove: 2, targetWindow: "new" },
  });

  // The handler's type demands the arguments of a menu click; `Reflect.apply` calls it without
  // them.
  Reflect.apply(checkExists(menu.moveTabToWindowMenuItemConfig).actionHandler, undefined, []);
  expect(tabs.layout()).toBe("home [A] | B [C]");
  expect(menu.moveTabToWindowMenuItemConfig?.targetWindow).toBe("main");
});
