/*
 * Checks what becomes of windows and tabs across quits, crashes, user and team changes and failing
 * stores. Most tests fill one fixture, end it in some way and start another on the same disk, then
 * compare layouts. The first group covers whole restarts, the second when the disk is written and
 * cleared, and the third requests that arrive while the main window is reopening. In a layout,
 * bars part the windows, brackets mark the tab in front of each, and a tilde marks a tab that is
 * not loaded.
 */
import { observable, runInAction } from "mobx";
import { afterEach, describe, expect, test, vi } from "vitest";
import { InMemoryStore } from "#main/foundation/stores/store.ts";
import {
  BAKERY,
  BASE_URL,
  createTabsFixture,
  documentIdOf,
  MIRA,
  settle,
  startTabs,
  type TabsFixture,
  type TabsFixtureOptions,
  THEO,
  urlOf,
} from "../testing/tabs_fixture.ts";
import { WindowMode } from "../window/window_state.ts";
import { installTabReactions } from "./tab_reactions.ts";

const MINUTE = 60_000;

afterEach(() => vi.useRealTimers());

/** Quits as the shell does: the save comes first, then the windows close. */
function restart(f: TabsFixture, options?: TabsFixtureOptions) {
  f.manager.saveAppState();
  f.store.mainTabHost.window.close();
  // Starts with no designs of its own, so every tab that appears has come from the disk.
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
      // The new window's tabs are C and D, with D in front, while the main window keeps A and B.
      before.moveOut("C", "D");
      before.manager.focusTabView({ tabViewId: before.tab("A").id });

      const f = await restart(before, { enableRobustTabRestoration });

      expect(f.layout()).toBe("home [A] B | C [D]");
      // The window that was moved out lies 25 further right and down than the main one: 10 + 25 =
      // 35 and 20 + 25 = 45.
      expect(f.store.tabHosts.map(({ window }) => window.getState())).toEqual([
        state,
        { ...state, bounds: { ...state.bounds, x: 35, y: 45 } },
      ]);
      // Restored tabs are off the disk at first; a later test shows them written again after a
      // minute.
      expect(f.disk.store).toEqual({});
      // E was closed before the restart, so the closed tabs must have been saved too, along with
      // the window they belong to.
      f.manager.reopenLastClosedTabs();
      expect(f.layout()).toBe("home A B [E] | C [D]");
    },
  );

  test("the tabs return after the system has shut down without a quit", async () => {
    const before = await startTabs(["A"]);
    // Nothing calls saveAppState() here, so the window's event alone has to bring about the save.
    before.main.window.emit("session-end");

    const f = await startTabs([], { disk: before.disk });

    expect(f.layout()).toBe("home [A]");
  });

  test("a main window that is closed before home has rendered ends its launch, and loses no saved tab", async () => {
    const before = await startTabs(["A"]);
    before.manager.saveAppState();
    // This fixture is not started, so home has not rendered when the requests below come in.
    const f = await createTabsFixture({ disk: before.disk });

    const waiting = [
      f.manager.openDeeplink({ route: { tab: "HOME", url: BASE_URL } }),
      f.manager.openFile([]),
    ];
    f.store.mainTabHost.window.close();
    // Both requests wait for the main window and must end when it closes, without a report,
    // instead of hanging.
    await Promise.all(waiting);
    expect([f.layout(), f.errorService.reports]).toEqual(["", []]);

    // The launch that was cut short gave up before restoring, so A is still there for the next
    // one.
    await f.start();
    expect(f.layout()).toBe("home [A]");
  });

  test("the saved tabs return after a home page that closed itself before it rendered", async () => {
    const before = await startTabs(["A"]);
    before.manager.saveAppState();
    const f = await createTabsFixture({ disk: before.disk });

    const launched = f.manager.createMainTabHostOrRestore();
    // Only the page goes and the window stays, so the launch has to wait on until the tab reports
    // a render.
    f.pageOf(f.tab("home")).close();
    await settle();
    f.tab("home").notifyRenderComplete();
    await launched;

    expect(f.layout()).toBe("home [A]");
  });

  test("the saved tabs return, and a link opens, although the service answers with an error page", async () => {
    const before = await startTabs(["A"]);
    before.manager.saveAppState();
    const f = await createTabsFixture({ disk: before.disk });
    const opened = f.manager.openDeeplink({ route: { tab: "EDITOR", url: urlOf("B") } });
    // An error page has to end the wait for home as well, or neither the saved tab nor the link
    // would ever open.
    f.pageOf(f.tab("home")).finishLoad(503);
    await opened.then(settle);
    expect(f.layout()).toBe("home A [B]");
  });

  test.each<[string, (f: TabsFixture) => unknown]>([
    ["a quit", (f) => f.manager.saveAppState()],
    ["closing the main window", (f) => f.main.window.close()],
  ])("after a change of team that no page announced, %s saves the tabs for the new team", async (_, end) => {
    const before = await startTabs(["A"], { user: BAKERY });
    before.browsingSession.signIn(MIRA);
    await before.manager.completeSwitchBrand(MIRA);
    await before.open("B");
    // B is open when the team changes unannounced, so it must be saved for BAKERY, next to the A
    // that was put away for that team earlier.
    before.browsingSession.signIn(BAKERY);
    end(before);
    const { disk } = before;
    expect((await startTabs([], { disk, user: BAKERY })).layout()).toBe("home [A] B");
  });

  test("a run that starts signed out keeps its own tabs and those of earlier runs", async () => {
    const signedOut = await restart(await startTabs(["A"]), { user: null });
    expect(signedOut.layout()).toBe("[home]");
    signedOut.browsingSession.signIn(BAKERY);
    await signedOut.open("B");

    const bakery = await restart(signedOut, { user: BAKERY });
    // A belongs to the earlier run's user, so it stays on the disk during this start and appears
    // only in the next one.
    expect(bakery.layout()).toBe("home [B]");
    expect((await restart(bakery)).layout()).toBe("home [A]");
  });

  test("quitting before the saved tabs are back loses none of them", async () => {
    const { disk, manager } = await startTabs(["A"]);
    manager.saveAppState();
    const hasty = await createTabsFixture({ disk });
    const started = hasty.start();
    // The save falls into the middle of the launch, when A is not back in a window yet, and still
    // has to keep it.
    hasty.manager.saveAppState();
    await started;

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
    // The first window keeps one tab: one address is foreign, one is no URL, and the last is
    // design A again under another path. The second keeps none and closes, and the third keeps B.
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
    // Entries that are left out are no error, so nothing is reported.
    expect(f.errorService.messages).toEqual([]);
  });

  test("a tab that would soon be discarded is not loaded, nor any background tab while memory is short", async () => {
    vi.useFakeTimers();
    const before = await startTabs([..."AB"]);
    await vi.advanceTimersByTimeAsync(MINUTE);
    await before.open("C");
    // A has been in the background for 1 min + 29 min - 20 s, which is 20 seconds short of the
    // 30-minute limit, so it comes back unloaded. B was in front for the first minute, has 80
    // seconds left and is loaded.
    await vi.advanceTimersByTimeAsync(29 * MINUTE - 20_000);

    const f = await restart(before, { inactiveTabDiscardingTimeoutMs: 30 * MINUTE });
    expect(f.layout()).toBe("home ~A B [C]");
    expect(f.analyticsService.propertiesOf("tab_discarded")).toMatchObject([
      { type: "proactive", discard_count: 1 },
    ]);

    // Under critical memory pressure only the tab in front is loaded, whatever time the others
    // have left.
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
    // The other windows go with the main one on both platforms; only the quit differs.
    expect([f.layout(), f.pages.size, f.outside.hasQuit]).toEqual(["", 0, hasQuit]);

    await f.start();
    // The same process starts again here, and all three windows return although nobody called
    // saveAppState().
    expect([f.layout(), f.store.tabsToReopenNext]).toEqual(["home [A] | [B] | [C]", 0]);
    const lifecycle = f.analyticsService.events
      .map(({ name }) => name)
      .filter((name) => name.startsWith("app_"));
    // The second opening has no app_launched, since that is tracked once per process.
    expect(lifecycle).toEqual(["app_opened", "app_launched", "app_closed", "app_opened"]);
  });

  test("on Windows, the studio or a download that goes on when the last window closes is waited for", async () => {
    vi.useFakeTimers();
    const f = await startTabs([], { platform: "win32" });
    const isBusy = observable.box(false);
    const setBusy = (value: boolean) => runInAction(() => isBusy.set(value));
    const quitApp = vi.fn();
    installTabReactions({ ...f, quitApp, isBusyWithoutTabs: () => isBusy.get() });
    f.main.window.close();
    // The work begins after the last window has closed but before the quit is due, so it must
    // still be able to hold the quit back.
    setBusy(true);
    await vi.advanceTimersByTimeAsync(MINUTE);
    expect(quitApp).not.toHaveBeenCalled();
    setBusy(false);
    // The end of the work has to bring the quit about by itself, as no window is left to close.
    await vi.advanceTimersByTimeAsync(100);
    expect(quitApp).toHaveBeenCalled();
  });
});

// afterPowerCut() starts from a new store with the same contents, so looking does not take tabs
// off the disk under test.
describe("on the disk", () => {
  /** What a start would find if the power failed now. */
  const afterPowerCut = async ({ disk }: TabsFixture, user = MIRA) =>
    (await startTabs([], { user, disk: Object.assign(new InMemoryStore(), { store: disk.store }) })).layout();

  test("all tabs are back a minute after the restore, and then follow every change and nothing else", async () => {
    vi.useFakeTimers();
    const before = await startTabs(["A"]);
    before.browsingSession.signIn(THEO);
    await before.manager.completeSwitchUser(THEO);
    await before.open("B");
    const f = await restart(before, { user: THEO });
    await f.open("C");

    await vi.advanceTimersByTimeAsync(MINUTE - 1);
    // One millisecond before the minute is up nothing is written; at the full minute the tabs of
    // both users are.
    expect(f.disk.store).toEqual({});
    await vi.advanceTimersByTimeAsync(1);
    expect([await afterPowerCut(f), await afterPowerCut(f, THEO)]).toEqual(["home [A]", "home B [C]"]);

    const changes = [
      () => f.open("D"),
      () => f.manager.focusTabView({ tabViewId: f.tab("B").id }),
      () => f.pageOf(f.tab("B")).navigateInPage(`${urlOf("B")}#2`),
      () => f.moveOut("C"),
      () => f.windowOf("C").emit("bounds-changed"),
      () => f.windowOf("C").close(),
    ];
    for (const change of changes) {
      // A write replaces the store object, so comparing identity shows whether one took place. Ten
      // quiet minutes must leave the same object, and each change must bring a new one within
      // three seconds.
      const written = f.disk.store;
      await vi.advanceTimersByTimeAsync(10 * MINUTE);
      expect(f.disk.store).toBe(written);
      await change();
      await vi.advanceTimersByTimeAsync(3000);
      expect(f.disk.store, String(change)).not.toBe(written);
    }
    // C went with its own window, the last change, and B is in front since the second.
    expect(await afterPowerCut(f, THEO)).toBe("home [B] D");
  });

  test("a sign-in takes the tabs that it brings back off for a minute, but not once a quit has begun", async () => {
    vi.useFakeTimers();
    const f = await startTabs(["A"]);
    const signIn = async (profile: typeof MIRA) => {
      f.browsingSession.signIn(profile);
      await f.manager.completeSwitchUser({});
      // Read straight after the switch, before any timer has written again.
      return f.disk.store;
    };
    await signIn(THEO);
    await f.open("B");
    await vi.advanceTimersByTimeAsync(MINUTE);
    expect(await afterPowerCut(f)).toBe("home [A]");
    // The disk is emptied even of THEO's tabs, until the next minute has passed.
    expect(await signIn(MIRA)).toEqual({});
    await vi.advanceTimersByTimeAsync(MINUTE);
    // After this save a sign-in must no longer clear the disk, so the tabs of both users can still
    // be read below.
    f.manager.saveAppState();
    await signIn(THEO);
    expect([await afterPowerCut(f), await afterPowerCut(f, THEO)]).toEqual(["[home] A", "home [B]"]);
  });

  test("a sign-out takes all the user's teams off at once, and nobody else's, then or at the quit", async () => {
    vi.useFakeTimers();
    const f = await startTabs(["A"], { user: THEO });
    // BAKERY and MIRA are two teams of one user, and THEO is somebody else, which is why only A
    // outlives the sign-out.
    for (const [profile, name] of [
      [BAKERY, "B"],
      [MIRA, "C"],
    ] as const) {
      f.browsingSession.signIn(profile);
      await f.manager.completeSwitchUser(profile);
      await f.open(name);
    }
    await vi.advanceTimersByTimeAsync(MINUTE);
    const readAll = () => Promise.all([THEO, BAKERY, MIRA].map((user) => afterPowerCut(f, user)));
    expect(await readAll()).toEqual(["home [A]", "home [B]", "home [C]"]);

    f.manager.signOut(`${BASE_URL}/logout`);
    expect(await readAll()).toEqual(["home [A]", "[home]", "[home]"]);
    f.browsingSession.signOut();
    // B and C must not be written back by the save at the quit, when the session is already gone.
    f.manager.saveAppState();
    expect(await readAll()).toEqual(["home [A]", "[home]", "[home]"]);
  });

  test("what a quit has saved stays, however long its windows take to close and even if it is called off", async () => {
    vi.useFakeTimers();
    const f = await startTabs([..."AB"]);
    await vi.advanceTimersByTimeAsync(MINUTE);
    f.moveOut("B");
    f.manager.saveAppState();
    // The windows close one by one after the save. Were the disk to follow them, B would be
    // missing from it, then A as well.
    f.windowOf("B").close();
    await vi.advanceTimersByTimeAsync(2 * MINUTE);
    f.main.window.close();
    expect(await afterPowerCut(f)).toBe("home [A] | [B]");
    // The same run goes on as if the quit had been called off, and must bring back both windows.
    await f.start();
    expect(f.layout()).toBe("home [A] | [B]");
  });

  test("tabs that could not be read at the start join those of that run", async () => {
    vi.useFakeTimers();
    const switchTo = (f: TabsFixture, profile: typeof MIRA) => {
      f.browsingSession.signIn(profile);
      return f.manager.completeSwitchUser(profile);
    };
    const before = await startTabs(["A"]);
    await switchTo(before, BAKERY);
    await before.open("B");
    before.manager.saveAppState();

    const f = await startTabs(["C"]);
    await switchTo(f, BAKERY);
    await f.open("D");
    // The run began with an empty disk, and only now do the earlier tabs become readable. The next
    // write must add them to C and D, not replace them or be replaced.
    f.disk.store = before.disk.store;
    await vi.advanceTimersByTimeAsync(MINUTE);
    const readBoth = () => Promise.all([afterPowerCut(f), afterPowerCut(f, BAKERY)]);
    expect(await readBoth()).toEqual(["home [A] C", "home [B] D"]);

    // A second save must not join the same tabs in twice.
    f.manager.saveAppState();
    expect(await readBoth()).toEqual(["home [A] C", "home [B] D"]);
  });

  test("a store that cannot be written is reported, and costs no tab", async () => {
    vi.useFakeTimers();
    const before = await startTabs(["A"]);
    before.manager.saveAppState();
    // Assigning to a property of a frozen object throws in a module, so every write fails while
    // reads still work.
    const f = await startTabs([], { disk: Object.freeze(before.disk) });
    expect(f.layout()).toBe("home [A]");

    await f.open("B");
    await vi.advanceTimersByTimeAsync(MINUTE);
    f.main.window.close();
    await f.start();
    f.manager.saveAppState();
    // B cannot have come from the disk, which still holds A alone, so the run has to remember its
    // tabs itself.
    expect(f.layout()).toBe("home A [B]");
    expect(f.errorService.messages).toEqual(Array(5).fill(expect.stringContaining("read only")));
  });
});

describe("while the main window reopens", () => {
  // Not awaited, so that several requests can be under way together before home has rendered.
  const linkTo = (f: TabsFixture, name: string) =>
    void f.manager.openDeeplink({
      route: { tab: "EDITOR", url: urlOf(name), documentId: documentIdOf(name) },
    });
  const openInMain = (f: TabsFixture, name: string) =>
    f.manager.focusTabView({ tabViewId: f.store.mainTabHost.createTabView({ url: urlOf(name) }) });

  // Before the close, A is in the main window, and B and C are in a second one with C in front. In
  // the last case C is already in the main window when the saved tabs come, so the second window
  // returns with B only.
  test.each<[string, (f: TabsFixture) => unknown, string, string]>([
    ["two links to a saved design", (f) => [linkTo(f, "B"), linkTo(f, "B")], "home [A] | [B] C", "B"],
    [
      "Reopen",
      (f) => [f.manager.createMainTabHostOrRestore(), f.manager.reopenLastClosedTabs()],
      "home [A] | B [C]",
      "C",
    ],
    ["Settings", (f) => f.manager.openSettings(), "[home] A | B [C]", "home"],
    ["a document", (f) => f.manager.openFile([]), "[home] A | B [C]", "home"],
    ["a link, then Settings", (f) => [linkTo(f, "A"), f.manager.openSettings()], "[home] A | B [C]", "home"],
    ["Settings, then a link", (f) => [f.manager.openSettings(), linkTo(f, "A")], "home [A] | B [C]", "A"],
    [
      "a design from a page",
      (f) => [f.manager.createMainTabHostOrRestore(), openInMain(f, "C")],
      "home [C] A | [B]",
      "C",
    ],
  ])("%s: each design is open once, and the last request is in front", async (_, ask, layout, inFront) => {
    const f = await startTabs([..."ABC"]);
    f.moveOut("B", "C");
    // The second window is still closing when the requests come in, so its designs are neither
    // plainly open nor plainly gone.
    f.windowOf("B").isSlowToClose = true;
    f.main.window.close();

    // Asked before start(), so each request meets a main window that is not ready yet.
    ask(f);
    f.tab("home").setDropFileHandler(() => {});
    await f.start();
    await settle();

    expect([f.layout(), f.errorService.messages]).toEqual([layout, []]);
    // The window in front is the one that holds what was asked for last, which for Settings or a
    // document is the one with home.
    expect(f.store.focusedTabHost).toBe(f.hostOf(inFront));
  });
});
