/*
 * Runs the servers for the tab bar and for pages against the tabs fixture, and judges them mostly
 * by the resulting layout. In a layout string, " | " divides windows and brackets mark the focused
 * tab. `tabBarOf` serves one window's bar and collects its menus instead of showing them;
 * `rightClick` and `choose` build on it to open a menu and click an item. Work that outlasts a
 * call is awaited with `settle` before the outcome is checked.
 */
import type { MenuItemConstructorOptions } from "electron";
import { describe, expect, test } from "vitest";
import {
  BASE_URL,
  documentIdOf,
  settle,
  startTabs,
  type TabsFixture,
} from "#main/tabs/testing/tabs_fixture.ts";
import { TabManagementService } from "#schemas/host_services/tabs/tab_management.ts";
import { serve } from "#services/host_rpc/testing/connected_peers.ts";
import { GlobalBaseNavigationServiceServer } from "../navigation/base_navigation_servers.ts";
import { TabManagementServiceServer } from "./tab_management_server.ts";
import { TabViewTabManagementServiceServer } from "./tab_view_tab_management_server.ts";

/**
 * Serves both as the pointer of the fake screen and as the point where menus open, so a window's
 * position can be compared with it.
 */
const CURSOR = { x: 300, y: 400 };

/** The tab bar of the window that holds the tab of that name. */
function tabBarOf(f: TabsFixture, name: string) {
  // The host is looked up once, so a bar stays with this window even if the named tab moves on.
  const tabHost = f.hostOf(name);
  const menus: MenuItemConstructorOptions[][] = [];
  // The entries after the spread win over the fixture's own, which ties the server and its
  // navigation to this one window.
  const server = new TabManagementServiceServer({
    ...f,
    baseNavigationServer: new GlobalBaseNavigationServiceServer({
      ...f,
      createTabView: (request) => tabHost.createTabView(request),
    }),
    // A menu is recorded only when it pops up, so `menus` stays empty if the server declines to
    // open one.
    buildMenuFromTemplate: (template) => ({ popup: () => menus.push(template) }),
    screen: { getCursorScreenPoint: () => CURSOR },
    tabHost,
  });
  return { ...serve(TabManagementService, server), menus };
}

async function rightClick(f: TabsFixture, name: string) {
  const { menus, openContextMenu } = tabBarOf(f, name);
  const tab = f.main.store.toTabInfo(f.tab(name));
  // With grouping on, the server refuses a request that has `tab`, so the same tab is sent as
  // `singleTab`.
  await openContextMenu({
    cursorPoint: CURSOR,
    ...(f.enableTabGrouping ? { singleTab: { ...tab, type: "SINGLE" } } : { tab }),
  });
  return menus[0];
}

/**
 * Disabled items come out in parentheses and separators, which have no label, as "-". A menu that
 * never opened gives undefined.
 */
const labelsOf = (menu: MenuItemConstructorOptions[] | undefined) =>
  menu?.map(({ label = "-", enabled }) => (enabled === false ? `(${label})` : label)).join(", ");

async function choose(menu: unknown, label: string) {
  // A missing menu or label leaves nothing to click, and the next line throws, so a test cannot
  // pass by choosing nothing.
  const item = Array.isArray(menu) && menu.find((candidate) => candidate.label === label);
  await item.click();
  await settle();
}

test("a new tab is the service's own; any other address opens outside", async () => {
  const f = await startTabs();
  const bar = tabBarOf(f, "home");
  // With no address given, the base URL is opened, which is the "/" in the layout below.
  await bar.createTab({});
  // This address begins with the text of the base URL but names another host, so a mere comparison
  // of prefixes would take it for the service's own.
  await bar.createTab({ contentUrl: `${BASE_URL}.evil.example/` });
  await bar.createTab2({ path: `/design/${documentIdOf("A")}/edit` });
  await expect(bar.createTab({ contentUrl: "nonsense" })).rejects.toThrow();

  expect([f.layout(), f.outside.openedUrls]).toEqual(["home / [A]", [`${BASE_URL}.evil.example/`]]);
  expect((await bar.getTabs()).tabs.map(({ isFocused }) => isFocused)).toEqual([false, false, true]);
  // Grouping is off in this fixture, so the server has no `getTabs2` to answer with.
  await expect(bar.getTabs2()).rejects.toThrow();
});

test("tabs are dragged out to the pointer and into other windows, singly or together", async () => {
  const f = await startTabs([..."ABCD"]);
  const main = tabBarOf(f, "home");
  // A and B leave together with B in focus, then C leaves alone, which makes three windows.
  await main.moveTabsToNewWindow({ tabsIds: f.ids("A", "B"), focusedTabId: f.tab("B").id });
  await main.moveTabToNewWindow({ tabId: f.tab("C").id });
  expect(f.layout()).toBe("home [D] | A [B] | [C]");
  expect(f.hostOf("C").window.getState().bounds).toMatchObject(CURSOR);
  // C is found although it sits in a window of its own; no tab holds Z.
  const pages = new TabViewTabManagementServiceServer(f);
  expect([..."CZ"].map((name) => pages.hasOpenDesignTab({ documentId: documentIdOf(name) }).state)).toEqual([
    true,
    false,
  ]);

  // Position 1 lies between A and B. The window that C leaves has no tabs left and drops out of
  // the layout.
  await tabBarOf(f, "A").moveTabToCurrentWindow({ tabId: f.tab("C").id, insertPosition: 1 });
  expect(f.layout()).toBe("home [D] | A [C] B");
  // The tabs land right after home in the order they had in their window, A C B, and not in the
  // order of the request, A B C.
  await main.moveTabsToCurrentWindow({
    tabsIds: f.ids("A", "B", "C"),
    focusedTabId: f.tab("A").id,
    originTabHostId: f.hostOf("A").id,
    insertPosition: 1,
  });
  expect(f.layout()).toBe("home [A] C B D");
});

test("the bar is sent the order that counts after a reordering, also a refused one", async () => {
  const f = await startTabs([..."AB"]);
  const bar = tabBarOf(f, "home");
  const expectSent = async (...names: string[]) => {
    await settle();
    expect(f.windowOf("home").tabBar).toMatchObject({ tabs: f.ids(...names).map((id) => ({ id })) });
    // Cleared so that the next check needs a newly sent list and cannot pass on the old one.
    f.windowOf("home").tabBar = undefined;
  };

  // Home has index 0, so moving 1 to 2 swaps A and B.
  await bar.moveTab({ fromIndex: 1, toIndex: 2 });
  await expectSent("home", "B", "A");
  await bar.rearrangeTabPositions({ indexPermutation: [0, 2, 1] });
  await expectSent("home", "A", "B");
  // Two indexes for three tabs are refused, yet the bar must still be sent the unchanged order.
  await expect(bar.rearrangeTabPositions({ indexPermutation: [0, 1] })).rejects.toThrow("same length");
  await expectSent("home", "A", "B");
});

test("a drag that makes no sense moves nothing", async () => {
  const f = await startTabs([..."AB"]);
  f.moveOut("B");
  const [main, other] = [tabBarOf(f, "A"), tabBarOf(f, "B")];
  const [home, a, b] = [f.tab("home").id, f.tab("A").id, f.tab("B").id];

  // These four calls succeed without effect: home does not leave its window, B is already alone in
  // its own, and A is already where it is dropped. The two after them are rejected.
  await main.moveTabToNewWindow({ tabId: home });
  await other.moveTabToNewWindow({ tabId: b });
  await other.moveTabToCurrentWindow({ tabId: home, insertPosition: 0 });
  await main.moveTabToCurrentWindow({ tabId: a, insertPosition: 0 });
  await expect(main.moveTabsToNewWindow({ tabsIds: [a], focusedTabId: b })).rejects.toThrow(
    "focusedTabId is missing",
  );
  // B is in the other window, so the whole request fails and A stays too.
  await expect(main.moveTabsToNewWindow({ tabsIds: [a, b], focusedTabId: a })).rejects.toThrow(
    "Not all requested tabs",
  );

  expect(f.layout()).toBe("home [A] | [B]");
});

describe("the context menu", () => {
  // Home has the same menu with grouping on or off. With A as the sole editor tab, there is
  // nothing to close beside or after it.
  test.each([
    ["home", false, "en", "Reload Tab, (Reopen Last Closed Tabs), -, Close Other Tabs"],
    ["home", true, "en", "Reload Tab, (Reopen Last Closed Tabs), -, Close Other Tabs"],
    [
      "A",
      false,
      "he-IL",
      "Reload Tab, (Reopen Last Closed Tabs), -, Close Tab, (Close Other Tabs), Close All Tabs, (Close Tabs to the Left), Move Tab to New Window",
    ],
  ])("of %s, with grouping %s, in %s", async (name, enableTabGrouping, locale, expected) => {
    const f = await startTabs(["A"], { enableTabGrouping });
    // The direction in the label follows this locale, while the wording stays English.
    f.browsingSession.setCookie("QL", locale);
    expect(labelsOf(await rightClick(f, name))).toBe(expected);
  });

  // An undefined action means that analytics must hear nothing. Home and B are outside the
  // selection, so a click there spares or closes just that tab, whereas A and C stand for both.
  test.each([
    ["A", "Close Tabs", "home [B] D", "close_tabs"],
    ["B", "Close Tab", "home [A] C D", "close_tabs"],
    ["A", "Close Other Tabs", "home [A] C", undefined],
    ["home", "Close Other Tabs", "[home]", undefined],
    ["B", "Close All Tabs", "[home]", "close_all_tabs"],
    ["A", "Close Tabs to the Right", "home [A] B C", "close_tabs_after"],
    ["C", "Move Tabs to New Window", "home B [D] | [A] C", "move_tabs_to_new_window"],
  ])("on %s, with A and C selected, %s gives %s", async (name, label, expected, action) => {
    const f = await startTabs([..."ABCD"]);
    f.main.focusTabView({ tabViewId: f.tab("A").id });
    f.main.focus.selectTabViews({ tabViewIds: f.ids("A", "C") });
    const tabIds = name === "B" ? f.ids("B") : f.ids("A", "C");

    await choose(await rightClick(f, name), label);

    expect(f.layout()).toBe(expected);
    expect(f.analyticsService.propertiesOf("tab_context_menu_interacted")).toEqual(
      action ? [{ action, tab_ids: tabIds }] : [],
    );
  });

  test("reports what a group refuses, and opens only in the focused window", async () => {
    const f = await startTabs([..."AB"], { enableTabGrouping: true });
    f.moveOut("B");
    // Moving B out has left its window in focus, so the bar that holds A opens no menu.
    expect(await rightClick(f, "A")).toBeUndefined();

    const submenu = (await rightClick(f, "B"))?.find(({ label }) => label === "Add Tab to Group")?.submenu;
    await choose(submenu, "New Group");
    expect(f.hostOf("B").store.tabs).toMatchObject([{ type: "group" }]);
    // The old menu is used again after B has joined a group. The refusal must reach the error
    // service, not the caller of the click.
    await choose(submenu, "New Group");
    expect(f.errorService.messages).toEqual(["Ungrouped single-tab not found, grouped is not implemented."]);
  });
});
