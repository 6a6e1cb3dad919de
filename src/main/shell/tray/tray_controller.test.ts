/*
 * Drives the tray's menu through an event emitter that stands in for the Electron tray, and
 * follows its "New Tab..." item from disabled, through a click with a focused window, to a click
 * without one.
 */
import { EventEmitter } from "node:events";
import { expect, it, vi } from "vitest";
import { checkExists } from "#base/preconditions.ts";
import { RecordingAnalyticsClient } from "#services/analytics/testing/recording_analytics_client.ts";
import type { MenuItemTemplate } from "../menus/menu_items.ts";
import { TrayConfig } from "./tray_config.ts";
import { TrayController } from "./tray_controller.ts";

it("opens a new tab in the focused window, or else brings the main window forward for it", () => {
  const analyticsService = new RecordingAnalyticsClient();
  const tray = Object.assign(new EventEmitter(), { popUpContextMenu: vi.fn(), setToolTip() {} });
  const mainWindow = { id: 1, focus: vi.fn() };
  const config = new TrayConfig();
  new TrayController({
    analyticsService,
    app: { focus() {} },
    buildMenuFromTemplate: vi.fn().mockImplementation((template) => template),
    config,
    createTray: vi.fn().mockReturnValue(tray),
    enableDemoMode: false,
    getWindowById: vi.fn().mockReturnValue("main window"),
    platform: { name: "darwin" },
    tabHostManager: { getMainTabHost: () => ({ window: mainWindow }) },
  }).show();

  // The fake builder returns the template unchanged, so the popped-up menu can be searched for its
  // item. The last call is the one that this click caused.
  function openMenu(click: "click" | "right-click"): MenuItemTemplate {
    tray.emit(click);
    const menu: MenuItemTemplate[] = tray.popUpContextMenu.mock.lastCall?.[0];
    return checkExists(menu.find(({ label }) => label === "New Tab..."));
  }
  // No handler is set yet, so the item is there but disabled.
  expect(openMenu("click").enabled).toBe(false);

  const newTab = vi.fn();
  config.newTabActionHandler = (_item, window) => newTab(window);
  const click = checkExists(openMenu("right-click").click);
  Reflect.apply(click, undefined, [{}, "focused window"]);
  expect(mainWindow.focus).not.toHaveBeenCalled();
  // The window has lost the focus since the menu opened.
  config.newTabActionHandler = undefined;
  // This is the item from the menu opened earlier. It still reaches `newTab` although the
  // configuration has lost its handler, so it must keep the one it was built with.
  Reflect.apply(click, undefined, [{}, undefined]);
  expect(mainWindow.focus).toHaveBeenCalledOnce();

  // The second value is what `getWindowById` returns, not the `mainWindow` object, which is only
  // brought to the front.
  expect(newTab.mock.calls).toEqual([["focused window"], ["main window"]]);
  // Both openings of the menu are tracked, but just one of the two clicks on the item.
  expect(analyticsService.events.map(({ properties }) => properties.action)).toEqual([
    "open",
    "open",
    "new_design",
  ]);
});
