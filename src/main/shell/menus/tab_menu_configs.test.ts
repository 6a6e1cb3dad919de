/*
 * Tests the path from a summary of the focused window, through the shared menu config, to the
 * items of the File and Tab menus. One test compares the enabled labels for several kinds of
 * focus, the other counts how often MobX rebuilds the menus. Both use the real config and
 * submenus, so they also cover how these fit together.
 */
import { autorun } from "mobx";
import { expect, it, vi } from "vitest";
import { createAppActionManager } from "#main/tabs/actions/app_action_manager.ts";
import { TrayConfig } from "../tray/tray_config.ts";
import { AppMenuConfig } from "./app_menu_config.ts";
import { FileSubMenu } from "./submenus/file_submenu.ts";
import { TabSubMenu } from "./submenus/tab_submenu.ts";
import { type FocusedTabHostSummary, TabMenuConfigs } from "./tab_menu_configs.ts";

/**
 * Without a `focusedEditorTabViewId`, the home tab has the focus. Each case overrides only the
 * fields in which it differs.
 */
const ON_HOME_TAB: FocusedTabHostSummary = {
  type: "main",
  id: "host",
  selectedTabsIds: [],
  hasOtherEditorTabsToClose: false,
  isLastTabFocusedOrSelected: true,
  tabHostCount: 2,
  zoomFactor: 1,
};

function setUp() {
  const appActionManager = createAppActionManager({ isAppMenuEnabled: true });
  const appMenuConfig = new AppMenuConfig();
  const { updateTabMenuConfigs } = new TabMenuConfigs({
    appActionManager,
    appMenuConfig,
    moveTabs() {},
    trayConfig: new TrayConfig(),
  });
  const subMenus = [
    new FileSubMenu({
      appActionManager,
      enableDemoMode: false,
      enableDownloadsMenuItem: false,
      enableQuitMenu: false,
    }),
    new TabSubMenu({ appActionManager, isRtl: true }),
  ];
  // A mock, so that its runs can be counted. Separators have no `enabled` and drop out, and the
  // "Select" items are skipped because any focused window enables them.
  const getEnabledLabels = vi.fn(() =>
    subMenus
      .map((subMenu) => subMenu.buildTemplateWith(appMenuConfig).submenu)
      .flatMap((items) => (Array.isArray(items) ? items : []))
      .flatMap((item) => (item.enabled ? [item.label] : []))
      .filter((label) => !label?.startsWith("Select")),
  );
  return { getEnabledLabels, updateTabMenuConfigs };
}

it.each<[string, Partial<FocusedTabHostSummary> | undefined, string[]]>([
  ["no window", undefined, []],
  ["the home tab", {}, ["New Tab...", "Close All Windows", "Close Tab", "Reload Tab"]],
  [
    "an editor tab before others",
    {
      focusedEditorTabViewId: "a",
      hasOtherEditorTabsToClose: true,
      isLastTabFocusedOrSelected: false,
      tabHostCount: 1,
    },
    [
      "New Tab...",
      "Close Window",
      "Close Tab",
      "Close Other Tabs",
      "Close Tabs to the Left",
      "Move Tab to New Window",
      "Reload Tab",
    ],
  ],
  [
    "a selection in a secondary window",
    { type: "secondary", selectedTabsIds: ["a", "b"] },
    ["New Tab...", "Close Window", "Close Tabs", "Move Tabs to Main Window", "Reload Tabs"],
  ],
])("enables what fits %s", (_, summary, expected) => {
  const { getEnabledLabels, updateTabMenuConfigs } = setUp();
  // Fills entries such as closing other tabs and moving a selection first, so that a case fails if
  // the second update leaves one of them behind.
  updateTabMenuConfigs({ ...ON_HOME_TAB, selectedTabsIds: ["earlier"], hasOtherEditorTabsToClose: true });
  updateTabMenuConfigs(summary && { ...ON_HOME_TAB, ...summary });
  expect(getEnabledLabels()).toEqual(expected);
});

it("rebuilds the menu once for a change that it shows, and not for one that it does not", () => {
  const { getEnabledLabels, updateTabMenuConfigs } = setUp();
  // Runs at once, which is the first of the two expected calls.
  const stop = autorun(getEnabledLabels);
  // Sets many entries in one action, so the autorun follows with a single second call.
  updateTabMenuConfigs({ ...ON_HOME_TAB, focusedEditorTabViewId: "a" });
  // Moving "b" instead of "a" still means one tab and the same handlers, so the new entries equal
  // the old ones in content and no third call follows.
  updateTabMenuConfigs({ ...ON_HOME_TAB, focusedEditorTabViewId: "b" });
  stop();
  expect(getEnabledLabels).toHaveBeenCalledTimes(2);
});
