import { afterEach, describe, expect, test, vi } from "vitest";
import { InMemoryStore } from "#main/foundation/stores/store.ts";
import {
  BASE_URL,
  createTabsFixture,
  MIRA,
  settle,
  startTabs,
  type TabsFixture,
  type TabsFixtureOptions,
  urlOf,
} from "../testing/tabs_fixture.ts";
import { WindowMode } from "../window/window_state.ts";

const MINUTE = 60_000;
const BAKERY = { ...MIRA, brandId: "bakery" };
/** A colleague in the same team. */
const THEO = { ...MIRA, userId: "theo" };

afterEach(() => vi.useRealTimers());

/** Quits as the shell does: the save comes first, then the windows close. */
function restart(f: TabsFixture, options?: TabsFixtureOptions) {
  f.manager.saveAppState();
  f.store.mainTabHost.window.close();
  return startTabs([], { ...options, disk: f.disk });
}

describe("between runs", () => {
  test.each([false, true])(
    "windows, tabs, focus and closed tabs return (robust: %s)",
    async (enableRobustTabRestoration) => {
      const before = await startTabs([..."ABCDE"]);
      const state = {
        mode: WindowMode.NORMAL,
        bounds: { x: 10, y: 20, width: 900, height: 700 },
        menuBarVisible: false,
      };
      before.main.window.setStateAndShow(state);
      await before.main.closeTabView({ tabViewId: before.tab("E").id });
      before.moveOut("C", "D");
      before.manager.focusTabView({ tabViewId: before.tab("A").id });

      const f = await restart(before, { enableRobustTabRestoration });

      expect(f.layout()).toBe("home [A] B | C [D]");
      expect(f.store.tabHosts.map(({ window }) => window.getState())).toEqual([
        state,
        { ...state, bounds: { ...state.bounds, x: 35, y: 45 } },
      ]);
      expect(f.disk.store).toEqual({});
      f.manager.reopenLastClosedTabs();
      expect(f.layout()).toBe("home A B [E] | C [D]");
    },
  );

  test("the tabs return after the system has shut down without a quit", async () => {
    const before = await startTabs(["A"]);
    before.main.window.emit("session-end");

    const f = await startTabs([], { disk: before.disk });

    expect(f.layout()).toBe("home [A]");
  });

  test("a main window that is closed before home has rendered ends its launch, and loses no saved tab", async () => {
    const before = await startTabs(["A"]);
    before.manager.saveAppState();
    const f = await createTabsFixture({ disk: before.disk });

    const waiting = [
      f.manager.openDeeplink({ route: { tab: "HOME", url: BASE_URL } }),
      f.manager.openFile([]),
    ];
    f.store.mainTabHost.window.close();
    await Promise.all(waiting);
    expect([f.layout(), f.errorService.reports]).toEqual(["", []]);

    await f.start();
    expect(f.layout()).toBe("home [A]");
  });

  test("the saved tabs return after a home page that closed itself before it rendered", async () => {
    const before = await startTabs(["A"]);
    before.manager.saveAppState();
    const f = await createTabsFixture({ disk: before.disk });

    const launched = f.manager.createMainTabHostOrRestore();
    f.pageOf(f.tab("home")).close();
    await settle();
    f.tab("home").notifyRenderComplete();
    await launched;

    expect(f.layout()).toBe("home [A]");
  });

  test("a run that starts signed out keeps its own tabs and those of earlier runs", async () => {
    const signedOut = await restart(await startTabs(["A"]), { user: null });
    expect(signedOut.layout()).toBe("[home]");
    signedOut.browsingSession.signIn(BAKERY);
    await signedOut.open("B");

    const bakery = await restart(signedOut, { user: BAKERY });
    expect(bakery.layout()).toBe("home [B]");
    expect((await restart(bakery)).layout()).toBe("home [A]");
  });

  test("quitting before the saved tabs are back loses none of them", async () => {
    const { disk, manager } = await startTabs(["A"]);
    manager.saveAppState();
    const hasty = await createTabsFixture({ disk });
    void hasty.manager.createMainTabHostOrRestore();
    hasty.manager.saveAppState();

    expect((await startTabs([], { disk })).layout()).toBe("home [A]");
  });

  test("tabs of another origin and repeated designs are left out, and a window without tabs closes", async () => {
    const windowState = { A: "B", B: { A: 600, B: 900 } };
    const window = (id: string, ...urls: string[]) => ({
      A: id,
      B: urls.map((url) => ({ B: url, C: "" })),
      D: windowState,
    });
    const foreign = "https://elsewhere.example/";
    const windows = [
      window("a", foreign, urlOf("A"), "nonsense", urlOf("A", "view")),
      window("b", foreign),
      window("c", foreign, urlOf("B")),
    ];
    const disk = Object.assign(new InMemoryStore(), {
      store: { D: { A: { mira: { A: { studio: { A: windows } } } } } },
    });

    const f = await startTabs([], { disk });

    expect(f.layout()).toBe("[home] A | [B]");
    expect(f.errorService.messages).toEqual([]);
  });

  test("a tab that would soon be discarded is not loaded, nor any background tab while memory is short", async () => {
    vi.useFakeTimers();
    const before = await startTabs([..."AB"]);
    await vi.advanceTimersByTimeAsync(MINUTE);
    await before.open("C");
    await vi.advanceTimersByTimeAsync(29 * MINUTE - 20_000);

    const f = await restart(before, { inactiveTabDiscardingTimeoutMs: 30 * MINUTE });
    expect(f.layout()).toBe("home ~A B [C]");
    expect(f.analyticsService.propertiesOf("tab_discarded")).toMatchObject([
      { type: "proactive", discard_count: 1 },
    ]);

    const short = await restart(f, { memoryPressure: { getMemoryPressure: () => "critical" } });
    expect(short.layout()).toBe("home ~A ~B [C]");
  });

  test.each([
    ["darwin", false],
    ["win32", true],
  ] as const)("on %s, closing the main window closes all and quits: %s", async (platform, hasQuit) => {
    vi.useFakeTimers();
    const f = await startTabs([..."ABC"], { platform });
    f.moveOut("B");
    f.moveOut("C");
    f.main.window.close();
    await vi.advanceTimersByTimeAsync(100);
    expect([f.layout(), f.pages.size, f.outside.hasQuit]).toEqual(["", 0, hasQuit]);

    await f.start();
    expect([f.layout(), f.store.tabsToReopenNext]).toEqual(["home [A] | [B] | [C]", 0]);
    const lifecycle = f.analyticsService.events
      .map(({ name }) => name)
      .filter((name) => name.startsWith("app_"));
    expect(lifecycle).toEqual(["app_opened", "app_launched", "app_closed", "app_opened"]);
  });
});

describe("between teams and users", () => {
  test("each team has its own tabs and its own closed tabs, even with a window that is slow to close", async () => {
    const f = await startTabs([..."ABC"]);
    await f.main.closeTabView({ tabViewId: f.tab("C").id });
    f.moveOut("B");
    const slow = Object.assign(f.windowOf("B"), { isSlowToClose: true });

    f.browsingSession.signIn(BAKERY);
    f.manager.completeSwitchBrand(BAKERY);
    Object.assign(slow, { isSlowToClose: false }).close();
    expect([f.layout(), f.store.tabsToReopenNext]).toEqual(["[home]", 0]);

    // The cookie is set by the very page that the switch waits for.
    const switched = f.manager.switchBrand({ brandId: MIRA.brandId, switchBrandUrl: `${BASE_URL}/switch` });
    f.browsingSession.signIn(MIRA);
    await switched;
    f.manager.reopenLastClosedTabs();
    expect(f.layout()).toBe("home A [C] | [B]");
  });

  test("a switch waits three seconds for the team's cookie, and then restores nothing", async () => {
    vi.useFakeTimers();
    const f = await startTabs(["A"]);
    const switchTo = (brandId: string) =>
      f.manager.switchBrand({ brandId, switchBrandUrl: `${BASE_URL}/switch` });
    const late = switchTo(BAKERY.brandId);
    await vi.advanceTimersByTimeAsync(2999);
    f.browsingSession.signIn(BAKERY);
    await late;

    await Promise.all([switchTo(MIRA.brandId), vi.advanceTimersByTimeAsync(3000)]);

    expect(f.layout()).toBe("[home]");
    expect(f.errorService.messages).toEqual([
      "Timeout reached (3000 ms) without detecting expected brand id update.",
    ]);
    expect(f.store.brandAppStates.get(MIRA.brandId)?.tabHosts[0]?.tabs).toHaveLength(1);
    expect(f.sessionController.listenerCount("brand-id-cookie-changed")).toBe(0);
  });

  test("two users of one team never get each other's tabs", async () => {
    const f = await startTabs(["A"]);
    f.browsingSession.signIn(THEO);
    await f.manager.completeSwitchUser({ redirect: { tab: "EDITOR", url: urlOf("B") } });
    await settle();
    expect([f.layout(), f.store.tabsToReopenNext]).toEqual(["home [B]", 0]);
    expect(f.store.brandAppStates.size).toBe(0);

    f.browsingSession.signIn(MIRA);
    await f.manager.completeSwitchUser({ userId: MIRA.userId });
    expect(f.layout()).toBe("home [A]");
    expect((await restart(f, { user: THEO })).layout()).toBe("home [B]");
  });
});
