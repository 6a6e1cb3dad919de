/*
 * Drives the tab host manager through a fixture and compares the outcome with layout strings such
 * as "home A [B] C D | [E]". In these a bar parts the windows, brackets mark the focused tab of
 * each window, and a tilde marks a discarded tab. The tests cover reopening what was closed,
 * moving tabs between windows, and choosing which tab to discard under memory pressure.
 */
import { afterEach, describe, expect, test, vi } from "vitest";
import { BASE_URL, settle, startTabs } from "../testing/tabs_fixture.ts";

// Runs after a failed test too, so the faked clock of the memory test cannot leak into another
// one.
afterEach(() => vi.useRealTimers());

describe("reopening", () => {
  test("brings back tabs in their places, batches together and windows as windows, newest first", async () => {
    const f = await startTabs([..."ABCDE"]);
    f.moveOut("E");
    for (const name of "EB") await f.hostOf(name).closeTabView({ tabViewId: f.tab(name).id });
    f.main.closing.closeEditorTabs({ exclude: f.ids("A") });
    expect([f.layout(), f.store.tabsToReopenNext]).toEqual(["home [A]", 2]);

    // History holds three closures: E with its window, then B, then C and D as one batch. The
    // fourth call finds nothing left and must change nothing.
    for (const expected of [
      "home A C [D]",
      "home A [B] C D",
      "home A [B] C D | [E]",
      "home A [B] C D | [E]",
    ]) {
      f.manager.reopenLastClosedTabs();
      await settle();
      expect(f.layout()).toBe(expected);
    }
  });

  test("puts tabs that were closed together back in their order", async () => {
    const f = await startTabs([..."ABCDE"]);
    f.main.focusTabView({ tabViewId: f.tab("B").id });
    f.main.focus.selectTabViews({ tabViewIds: f.ids("B", "C", "D") });
    await f.main.closing.closeFocusedAndSelectedTabs();
    await settle();
    expect(f.layout()).toBe("home A [E]");

    // One call for each closed tab. Only the final order and focus are checked, not how many tabs
    // each call brings back.
    for (let reopened = 0; reopened < 3; reopened++) f.manager.reopenLastClosedTabs();
    expect(f.layout()).toBe("home A [B] C D E");
  });

  test("passes over what has been opened again meanwhile", async () => {
    const f = await startTabs([..."ABCD"]);
    await f.main.closeTabView({ tabViewId: f.tab("A").id });
    f.main.closing.closeEditorTabs();
    await f.open("B");
    // The batch was B, C and D. With B open again two remain, and index 1 now means D.
    expect(f.store.closedTabHostHistory.at(-1)).toMatchObject({ tabs: { length: 2 }, focusedTabIndex: 1 });

    // Opening C and D uses up the rest of the batch, so a single call reaches back to A.
    await f.open("C", "D");
    f.manager.reopenLastClosedTabs();
    expect(f.layout()).toBe("home [A] B C D");
  });

  test("reaches back 100 closures", async () => {
    const f = await startTabs();
    const urls = Array.from({ length: 101 }, (_, index) => `${BASE_URL}/help/${index}`);
    for (const url of urls) {
      const tabViewId = f.main.createTabView({ url, initialIsDiscarded: true });
      await f.main.closeTabView({ tabViewId });
    }
    // Of 101 closures the oldest, /help/0, has dropped out, which leaves /help/1 to /help/100 with
    // the newest last.
    expect(f.store.closedTabHostHistory.map(({ tabs }) => tabs[0]?.url)).toEqual(urls.slice(1));
  });

  test("knows a tab that shows no design by its address", async () => {
    const f = await startTabs();
    const openHelp = () => f.main.createTabView({ url: `${BASE_URL}/help` });
    await f.main.closeTabView({ tabViewId: openHelp() });
    expect(f.store.tabsToReopenNext).toBe(1);
    openHelp();
    f.manager.reopenLastClosedTabs();
    expect(f.layout()).toBe("[home] /help");
  });
});

describe("moving", () => {
  test("takes pages along, passes the focus on, and closes a window that is left empty", async () => {
    const f = await startTabs([..."ABCD"]);
    const pages = [...f.pages];
    f.main.focusTabView({ tabViewId: f.tab("A").id });
    f.moveOut("A", "C");
    expect(f.layout()).toBe("home B [D] | [A] C");
    expect(f.windowOf("home").views).not.toContain(f.pageOf(f.tab("C")).view);

    f.moveOut("C");
    f.moveOut("A");
    expect(f.layout()).toBe("home B D C [A]");
    expect([...f.pages]).toEqual(pages);
    // A window that closes because its tabs moved away is not a closure to reopen.
    expect(f.store.tabsToReopenNext).toBe(0);
    const moves = f.analyticsService.propertiesOf("tab_parent_window_changed");
    // One event for each tab: A and C leave together for a new window, then return one by one to
    // an existing one.
    expect(moves.map((move) => move.is_new_window)).toEqual([true, true, false, false]);
  });

  test("a closed window leaves no listener behind, and does not take a tab that has left it", async () => {
    const f = await startTabs([..."AB"]);
    const countListeners = () => [
      f.theme.listenerCount("updated"),
      f.sessionController.listenerCount("active-user-cookie-changed"),
      f.persistedSettingsStore.listenerCount("sub-settings-updated"),
      f.tab("B").listenerCount("destroy"),
    ];
    // B goes to a window of its own and back, so that window has opened and closed between the two
    // counts.
    const before = countListeners();
    f.moveOut("B");
    f.moveOut("B");
    expect(countListeners()).toEqual(before);
  });
});

test("under memory pressure the tab left longest ago goes first, and none used in the last ten minutes", async () => {
  vi.useFakeTimers();
  const f = await startTabs();
  for (const name of "ABCD") {
    await vi.advanceTimersByTimeAsync(6 * 60_000);
    await f.open(name);
  }
  // A and B trade places, so that position in the bar cannot pass for age.
  f.main.store.moveTabView({ from: 1, to: 2 });
  await vi.advanceTimersByTimeAsync(5 * 60_000);

  // D opened at 24 minutes and it is now 29. A was left at 12 and B at 18, so both are over ten
  // minutes old. C was left at 24, only five minutes ago, and stays.
  for (const expected of ["home B ~A C [D]", "home ~B ~A C [D]", "home ~B ~A C [D]"]) {
    f.manager.discardOldestInactiveTab("episode");
    await settle();
    expect(f.layout()).toBe(expected);
  }
});
