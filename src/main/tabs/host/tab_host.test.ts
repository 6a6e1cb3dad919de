import { runInAction } from "mobx";
import { NEVER } from "rxjs";
import { afterEach, describe, expect, test, vi } from "vitest";
import { createTabHostSettingsProp } from "#main/foundation/stores/tab_host_settings.ts";
import { AppAction } from "../actions/app_action.ts";
import { createTabHost } from "../factory/create_tab_host.ts";
import { BASE_URL, documentIdOf, MIRA, settle, startTabs, urlOf } from "../testing/tabs_fixture.ts";

const MINUTE = 60_000;
// Some tests install a fake clock, which would otherwise carry over into the next test.
afterEach(() => vi.useRealTimers());

// The whole table runs with grouping on and off, and as long as no group exists the results must
// be equal.
describe.each([false, true])("with grouping %s and no groups", (enableTabGrouping) => {
  // Each row gives the action, the focused tab, the selected letters and the expected layout. With
  // five tabs the eighth does not exist, so the focus stays on C. Closing A while A and B are
  // selected takes both. Closing the others with D focused but A and C selected keeps the
  // selection and closes D.
  test.each<[AppAction, focused: string, selected: string, after: string]>([
    [AppAction.FOCUS_NEXT_TAB, "D", "", "[home] A B C D"],
    [AppAction.FOCUS_PREVIOUS_TAB, "home", "", "home A B C [D]"],
    [AppAction.FOCUS_SECOND_TAB, "C", "", "home [A] B C D"],
    [AppAction.FOCUS_EIGHT_TAB, "C", "", "home A B [C] D"],
    [AppAction.FOCUS_LAST_TAB, "A", "", "home A B C [D]"],
    [AppAction.FOCUS_HOME_TAB, "A", "", "[home] A B C D"],
    [AppAction.CLOSE_TAB, "B", "", "home A [C] D"],
    [AppAction.CLOSE_TAB, "D", "", "home A B [C]"],
    [AppAction.CLOSE_TAB, "home", "", "[home] A B C D"],
    [AppAction.CLOSE_TAB, "A", "AB", "home [C] D"],
    [AppAction.CLOSE_OTHER_TABS, "B", "", "home [B]"],
    [AppAction.CLOSE_OTHER_TABS, "home", "", "[home]"],
    [AppAction.CLOSE_OTHER_TABS, "D", "AC", "home [A] C"],
    [AppAction.CLOSE_TABS_AFTER, "home", "", "[home]"],
    [AppAction.CLOSE_TABS_AFTER, "D", "AB", "home A [B]"],
  ])("%s with %s focused and '%s' selected gives %s", async (action, focused, selected, after) => {
    const f = await startTabs([..."ABCD"], { enableTabGrouping });
    f.main.focusTabView({ tabViewId: f.tab(focused).id });
    // Selected after focusing, because focusing an unselected tab would clear the selection. This
    // order also allows the rows in which the focused tab is not part of it.
    f.main.focus.selectTabViews({ tabViewIds: f.ids(...selected) });

    f.windowOf("home").actions.emit(action);
    // Closings are started without being awaited, so the layout is final only after this.
    await settle();

    expect(f.layout()).toBe(after);
    expect(f.windowOf("home").tabBar?.tabs).toMatchObject(
      f.main.store.allSingleTabs.map((tab) => ({ id: tab.id, isFocused: f.main.isTabViewFocused(tab) })),
    );
    // A closed tab must not leave its page behind.
    expect(f.pages.size).toBe(f.store.tabCount);
    // Failures in the background go to the error service instead of being thrown, so they have to
    // be looked for here.
    expect(f.errorService.messages).toEqual([]);
  });
});

test("the home tab cannot be selected, moved, displaced or removed", async () => {
  const f = await startTabs([..."ABC"]);
  const { store } = f.main;
  // Selecting home is quietly skipped, while removing or displacing it throws.
  f.main.focus.selectTabViews({ tabViewIds: f.ids("home", "A") });
  expect(store.selectedTabs).toEqual([f.tab("A")]);
  expect(() => f.main.remove({ tabViewIds: f.ids("home") })).toThrow("Could not remove home tab");
  expect(() => store.moveTabView({ from: 2, to: 0 })).toThrow("not to be the home tab");
  // With four tabs a valid permutation holds 0 to 3 once each and starts with 0. These are too
  // short, repeat 1, exceed the range, go below it, and move the home tab.
  for (const indexPermutation of [
    [0, 1, 2],
    [0, 1, 1, 2],
    [0, 1, 2, 4],
    [0, 1, 2, -1],
    [1, 0, 2, 3],
  ]) {
    expect(() => store.rearrangeTabPositions({ indexPermutation })).toThrow();
  }

  // Each entry names the old position of the tab that goes there, so home A B C becomes home C A
  // B. The move from 2 to 3 then gives home C B A.
  store.rearrangeTabPositions({ indexPermutation: [0, 3, 1, 2] });
  store.moveTabView({ from: 2, to: 3 });
  // Position 0 still lands behind the home tab, and the focus stays on C.
  f.main.createTabView({ url: `${BASE_URL}/first`, insertPosition: 0 });
  expect(f.layout()).toBe("home /first [C] B A");
});

test("a page that closes itself takes its tab along, and its window with the last; home is replaced", async () => {
  const f = await startTabs([..."ABC"]);
  // C gets a window of its own, so that closing its page leaves that window without tabs.
  f.moveOut("C");
  for (const name of ["B", "C", "home"]) f.pageOf(f.tab(name)).close();
  await settle();

  expect(f.layout()).toBe("home [A]");
  // The closed home page has been replaced by a fresh one at the base address.
  expect(f.pageOf(f.tab("home")).getURL()).toBe(BASE_URL);
  expect(f.errorService.messages).toEqual([]);
});

test("a home tab that becomes an editor goes to the end, and a new one returns to where it had been", async () => {
  const f = await startTabs(["A"]);
  f.manager.focusHomeTabView();
  await f.manager.navigateHomeTabTo(`${BASE_URL}/`);
  const turned = f.tab("home");
  // The home tab now shows a design but counts as home until the navigation events below.
  f.pageOf(turned).navigateInPage(urlOf("B"));

  // The navigation opens and then closes. The repeated false must not turn or add a tab a second
  // time.
  for (const isOpen of [true, false, false]) turned.emit("content-global-navigation-state-changed", isOpen);

  expect(f.layout()).toBe("home A [B]");
  expect(f.tab("home").getUrl()).toBe(`${BASE_URL}/`);
});

test("opening, switching and actions are reported", async () => {
  const f = await startTabs(["A"]);
  const { actions } = f.windowOf("A");
  actions.emit(AppAction.RELOAD_TAB);
  actions.emit(AppAction.SCALE_INTERFACE_UP);
  const reported = (name: string) => f.analyticsService.propertiesOf(name);

  // The count of 2 includes the home tab, whose own creation is not reported as an opening.
  expect(reported("tab_opened")).toMatchObject([
    { tab_info: { document_id: documentIdOf("A"), app_tab_count: 2, window_count: 1 } },
  ]);
  expect(reported("tab_focus_switched")).toMatchObject([
    { tab_info_from: { tab_id: f.tab("A").id }, tab_info_to: { tab_id: f.tab("home").id } },
  ]);
  // Each action carries its own details: the reload names the tabs concerned, the scaling its
  // values before and after.
  expect(reported("desktop_app_action_interacted")).toMatchObject([
    { action: "reload_tabs", tab_ids: f.ids("A"), triggered_by: "app_menu_item_clicked" },
    { action: "scale_interface_up", interface_scale_info: { scale_from: 1, scale_to: 1.1 } },
  ]);
  expect(reported("tab_reloaded")).toHaveLength(1);
  expect(f.windowOf("A").chromeLoads).toBe(2);
});

test("the discarding setting reaches every window, and never the home tab or a focused one", async () => {
  vi.useFakeTimers();
  const f = await startTabs([..."ABCD"], { inactiveTabDiscardingTimeoutMs: 30 * MINUTE });
  // C and D leave for a second window, to show that the setting is not limited to the main one.
  f.moveOut("C", "D");
  const settings = createTabHostSettingsProp(f.persistedSettingsStore);

  settings.set({ disableProactiveTabDiscarding: true });
  // Twice the timeout passes, and with discarding disabled no tab is affected.
  await vi.advanceTimersByTimeAsync(60 * MINUTE);
  expect(f.layout()).toBe("home A [B] | C [D]");

  settings.set({ disableProactiveTabDiscarding: false });
  // A and C have been idle for longer than 30 minutes, so they go as soon as the setting allows
  // it. B and D are the focused tabs of their windows and stay.
  await vi.advanceTimersByTimeAsync(1);
  expect(f.layout()).toBe("home ~A [B] | ~C [D]");
});

test("a selection ends when a page or the tab bar opens another tab", async () => {
  const f = await startTabs([..."AB"]);
  f.main.focus.selectTabViews({ tabViewIds: f.ids("A", "B") });
  await f.open("C");
  expect(f.main.store.selectedTabs).toEqual([]);
});

test("a tab that moves is discarded by the rule of its new window, which may have none", async () => {
  vi.useFakeTimers();
  const f = await startTabs([..."AB"]);
  // Only windows created after the factory is replaced get the timeout of one minute; the main
  // window was created without one.
  const flagged = { ...f, inactiveTabDiscardingTimeoutMs: MINUTE };
  f.manager.setCreateTabHost((args) => createTabHost(flagged, args));
  f.moveOut("A", "B");
  await f.manager.openDeeplink({ route: { tab: "EDITOR", url: urlOf("C") } });
  await settle();
  f.moveOut("C");
  f.manager.focusHomeTabView();

  // Two minutes are twice the timeout. A is discarded in the new window, whereas C, equally
  // unfocused, stays loaded in the main one.
  await vi.advanceTimersByTimeAsync(2 * MINUTE);
  expect([f.layout(), f.errorService.messages]).toEqual(["[home] C | ~A [B]", []]);
});

describe("deep links", () => {
  const routeTo = (name: string, mode?: string) =>
    ({ tab: "EDITOR", url: urlOf(name, mode), documentId: documentIdOf(name) }) as const;

  test("wait for the user to sign in, then open in order", async () => {
    const f = await startTabs([], { user: null });
    const raise = vi.spyOn(f.windowOf("home"), "restoreFocus");
    // Without a user the links are held back and no tab opens, yet the window is already raised.
    for (const name of "AB") await f.manager.openDeeplink({ route: routeTo(name) });
    expect(f.layout()).toBe("[home]");
    expect(raise).toHaveBeenCalled();

    f.browsingSession.signIn(MIRA);
    // Completing the switch releases the held links in the order they came, so B is last and
    // focused.
    await f.manager.completeSwitchUser({});
    expect(f.layout()).toBe("home A [B]");
    expect(f.windowOf("A").tabBar?.enableTabCreation).toBe(true);
  });

  test("go to the window that has the design, or else to the focused one", async () => {
    const f = await startTabs([..."AB"]);
    f.moveOut("B");
    // Two links to the same design arrive together. The second must find the tab made for the
    // first, so that C appears once.
    await Promise.all(["C", "C"].map((name) => f.manager.openDeeplink({ route: routeTo(name) })));
    await f.manager.openDeeplink({ route: { tab: "HOME", url: `${BASE_URL}/projects` } });
    await settle();
    expect([f.layout(), f.tab("home").getUrl()]).toEqual(["[home] A | B [C]", `${BASE_URL}/projects`]);

    await f.manager.openDeeplink({ route: routeTo("B") });
    // B was open in the second window, so that tab is focused there and no copy appears in the
    // main one.
    expect(f.layout()).toBe("[home] A | [B] C");
    expect(f.store.focusedTabHost).toBe(f.hostOf("B"));
  });

  test("do not find a design whose window is slow to close", async () => {
    const f = await startTabs(["A"]);
    f.moveOut("A");
    // The window lingers after closing, but its host has given up its tabs at once. The link
    // therefore opens A anew in the main window.
    f.windowOf("A").isSlowToClose = true;
    await f.hostOf("A").closing.closeFocusedAndSelectedTabs();

    await f.manager.openDeeplink({ route: routeTo("A") });
    expect(f.layout()).toBe("home [A]");
  });

  test("find content that is no design in another window too", async () => {
    const f = await startTabs();
    const [lesson, url] = ["/learning/lessons/colour/view", `${BASE_URL}/learning/lessons/colour/view`];
    // The route has no `documentId`, so the tab can only be recognised by its address.
    await f.manager.openDeeplink({ route: { tab: "EDITOR", url } });
    f.moveOut(lesson);
    f.manager.focusHomeTabView();

    await f.manager.openDeeplink({ route: { tab: "EDITOR", url } });
    expect(f.layout()).toBe(`[home] | [${lesson}]`);
  });

  test.each([
    ["A", "home B [C]"],
    ["Z", "home A B [C]"],
  ])("to %s end a selection, so that closing takes that tab alone", async (name, afterClosing) => {
    const f = await startTabs([..."ABC"]);
    // A is part of the selection, so merely focusing it would keep C selected and the closing
    // below would take both. Z is new and closes alone, leaving A, B and C.
    f.main.focus.selectTabViews({ tabViewIds: f.ids("A", "C") });
    await f.manager.openDeeplink({ route: routeTo(name) });
    await settle();

    await f.main.closing.closeFocusedAndSelectedTabs();
    await settle();
    // Puts the focus on a known tab, so that the expected layout does not depend on which one
    // closing chose.
    f.main.focus.focusLastTabView();
    expect(f.layout()).toBe(afterClosing);
  });

  test.each([
    { isClosed: false, loaded: [[urlOf("A", "view")]], layout: "home A [B]" },
    { isClosed: true, loaded: [], layout: "home [B]" },
  ])(
    "show a hung design at once, and stop waiting for it (closed meanwhile: $isClosed)",
    async (expected) => {
      vi.useFakeTimers();
      const f = await startTabs([..."AB"]);
      // The page never answers the event, as if it had hung.
      f.appHostOf(f.tab("A")).connectEvents({}, NEVER);
      const loadUrl = vi.spyOn(f.pageOf(f.tab("A")), "loadURL");

      const opened = f.manager.openDeeplink({ route: routeTo("A", "view") });
      await settle();
      // A is on screen although its page has not answered and the first link is still pending.
      expect(f.layout()).toBe("home [A] B");
      await f.manager.openDeeplink({ route: routeTo("B") });
      if (expected.isClosed) await f.main.closeTabView({ tabViewId: f.tab("A").id });
      // By now the wait for the page has ended. An open tab then loads the link itself, while a
      // closed one must not load anything.
      await vi.advanceTimersByTimeAsync(5000);
      await opened;
      expect([loadUrl.mock.calls, f.layout()]).toEqual([expected.loaded, expected.layout]);
    },
  );

  // A link to edit matches what is open, so nothing loads. A link to view leaves the editor alone
  // and opens outside when that is requested, and otherwise loads in the tab.
  test.each([
    { mode: "edit", externally: true, loaded: [], outside: [] },
    { mode: "view", externally: true, loaded: [], outside: [urlOf("A", "view")] },
    { mode: "view", externally: false, loaded: [[urlOf("A", "view")]], outside: [] },
  ])(
    "to $mode a design that is being edited, externally: $externally",
    async ({ mode, externally, loaded, outside }) => {
      const f = await startTabs(["A"]);
      const loadUrl = vi.spyOn(f.pageOf(f.tab("A")), "loadURL");

      await f.manager.openDeeplink({
        route: routeTo("A", mode),
        openEditToViewDocumentExternally: externally,
      });

      expect([loadUrl.mock.calls, f.outside.openedUrls]).toEqual([loaded, outside]);
    },
  );
});

describe("groups", () => {
  async function startGrouped() {
    const f = await startTabs([..."ABC"], { enableTabGrouping: true });
    f.main.addTabsToGroup({ originTabHost: "self", singleTabIds: f.ids("A") });
    // The new group is the last entry of the tab bar, and its id is needed to let B join instead
    // of starting another group.
    const groupTabId = f.main.store.tabs.at(-1)?.id;
    f.main.addTabsToGroup({ originTabHost: "self", singleTabIds: f.ids("B"), groupTabId });
    return f;
  }

  test("form at the end of the tab bar, and dissolve when one of their tabs closes", async () => {
    const f = await startGrouped();
    expect(f.layout()).toBe("home C A [B]");
    expect(f.windowOf("A").tabBar?.tabs.at(-1)).toMatchObject({
      type: "GROUP",
      color: "#000000",
      tabs: f.ids("A", "B").map((id) => ({ id })),
    });

    await f.main.closeTabView({ tabViewId: f.tab("A").id });
    // B is left as a single tab beside home and C, and no group of one remains.
    expect(f.main.store.tabs.map(({ type }) => type)).toEqual(["single", "single", "single"]);
    f.manager.reopenLastClosedTabs();
    // The reopened tab returns on its own at the end, not into a group.
    expect(f.layout()).toBe("home C B [A]");
  });

  test("are reached by the keyboard unless collapsed", async () => {
    const f = await startGrouped();
    const { focus, store } = f.main;
    focus.focusNthTabView(1);
    focus.focusLastTabView();
    expect(f.layout()).toBe("home C A [B]");

    // Collapses the group directly in the store, inside an action because the store is observable.
    runInAction(() => {
      store.tabs = store.tabs.map((entry) =>
        entry.type === "group" ? { ...entry, isCollapsed: true } : entry,
      );
    });
    // The collapsed group is skipped, so the last reachable tab is C, and the next one wraps
    // around to home.
    focus.focusLastTabView();
    focus.focusNextTabView();
    expect(f.layout()).toBe("[home] C A B");
  });

  test("refuse a tab of another window, which stays where it is", async () => {
    const f = await startTabs([..."AB"], { enableTabGrouping: true });
    f.moveOut("B");
    const request = {
      originTabHostId: f.hostOf("B").id,
      designatedTabHostId: f.main.id,
      singleTabIds: f.ids("B"),
    };

    // The request must fail before B is taken from its window, or the tab would belong to none.
    expect(() => f.manager.mover.addTabsToGroup(request)).toThrow(
      "Adding detached tabs to group is not implemented.",
    );
    expect(f.layout()).toBe("home [A] | [B]");
  });
});
