/*
 * Checks when the user is asked about unsaved changes as tabs close, navigate or are discarded,
 * and what each answer leads to. A test starts windows through the fixture, marks pages as edited,
 * triggers an action and answers the dialogs by hand. Results are compared as layout strings:
 * brackets mark a window's focused tab, a tilde a discarded one, and a bar separates windows, so
 * "[home] | A [B]" means two windows.
 */
import { afterEach, describe, expect, test, vi } from "vitest";
import { AppAction } from "../actions/app_action.ts";
import { documentIdOf, settle, startTabs, type TabsFixture, urlOf } from "../testing/tabs_fixture.ts";

const MINUTE = 60_000;
// The discarding tests install fake timers, which would otherwise leak into later tests.
afterEach(() => vi.useRealTimers());

function edit(f: TabsFixture, ...names: string[]): void {
  for (const name of names) f.pageOf(f.tab(name)).hasUnsavedChanges = true;
}

/** Keeps each dialog open until it is answered. */
function watchDialogs(f: TabsFixture, ...namesInWindows: string[]) {
  // Holds the dialogs not yet answered. Since `answer` takes its dialog out, an empty list at the
  // end of a test means that no question is left over.
  const open: PromiseWithResolvers<boolean>[] = [];
  for (const name of namesInWindows)
    f.windowOf(name).answerDialog = () => {
      const dialog = Promise.withResolvers<boolean>();
      open.push(dialog);
      return dialog.promise;
    };
  return {
    open,
    /** Expects one dialog, with the tab of that name in front. */
    async answer(name: string, leaves: boolean) {
      // The first `settle` lets the dialog appear, the second lets the consequences of the answer
      // play out. Two dialogs open at once would fail the length check.
      await settle();
      expect(open).toHaveLength(1);
      expect(f.store.focusedTabHost?.store.focusedTab?.documentId).toBe(documentIdOf(name));
      open.pop()?.resolve(leaves);
      await settle();
    },
  };
}

/**
 * The name picks the window that receives the action, not the tab to be closed; that follows from
 * the focus and selection there.
 */
const pressClose = (f: TabsFixture, name: string) => f.windowOf(name).actions.emit(AppAction.CLOSE_TAB);

describe("closing", () => {
  test("a background tab brings it forward, asks once for two requests, and needs the user's yes", async () => {
    const f = await startTabs([..."AB"]);
    const dialogs = watchDialogs(f, "A");
    edit(f, "A");
    // Both rounds run on the same window. The refusal in the first must leave A able to ask again
    // in the second.
    for (const [leaves, expected] of [
      [false, "home [A] B"],
      [true, "home [B]"],
    ] as const) {
      f.tab("A").requestClose();
      f.tab("A").requestClose();
      await dialogs.answer("A", leaves);
      expect([f.layout(), dialogs.open]).toEqual([expected, []]);
    }
    // The match covers the array's length, so the refused round and the doubled requests may not
    // add events of their own.
    expect(f.analyticsService.propertiesOf("tab_closed")).toMatchObject([
      { tab_info: { document_id: documentIdOf("A"), window_tab_count: 2, is_primary_window: true } },
    ]);
  });

  // C has no changes and closes without a question. The refusal for B keeps B alone, and D is
  // still asked about after it.
  test("several tabs asks about one at a time, each in front", async () => {
    const f = await startTabs([..."ABCD"]);
    const dialogs = watchDialogs(f, "A");
    edit(f, "A", "B", "D");
    f.main.focus.selectTabViews({ tabViewIds: f.ids(..."ABCD") });

    pressClose(f, "A");
    await dialogs.answer("A", true);
    await dialogs.answer("B", false);
    await dialogs.answer("D", true);
    expect(f.layout()).toBe("home [B]");
  });

  // Unlike closing several tabs among others, these cases are all or nothing. With "ABC" moved, A
  // and C are edited: in the first round A agrees and C refuses, and all four tabs, home included,
  // remain. The second round asks about both again, as A's earlier yes no longer counts.
  test.each([
    { what: "a window's only tab", moved: "A", from: "A", after: "home B [C]" },
    { what: "all tabs of a window", moved: "ABC", from: "A", after: "[home]" },
    { what: "the home tab when it is alone", moved: "ABC", from: "home", after: "" },
  ])("$what asks first, and Cancel keeps every tab", async ({ moved, from, after }) => {
    const f = await startTabs([..."ABC"]);
    f.moveOut("A", ...moved.slice(1));
    f.hostOf("A").focus.selectTabViews({ tabViewIds: f.ids(...moved.slice(1), "A") });
    const dialogs = watchDialogs(f, "A");
    // B stays unedited, so the dialogs must pass it over.
    const edited = [...moved.replace("B", "")];
    edit(f, ...edited);

    pressClose(f, from);
    for (const name of edited) await dialogs.answer(name, name !== edited.at(-1));
    expect(f.store.tabCount).toBe(4);

    pressClose(f, from);
    for (const name of edited) await dialogs.answer(name, true);
    expect([f.layout(), f.errorService.messages]).toEqual([after, []]);
  });

  // B is edited while the dialog for A is open, so its state has to be read after that answer. C
  // opens after the closing began and is therefore not part of it.
  test("all tabs also asks about one that is edited meanwhile, and spares one that opens", async () => {
    const f = await startTabs([..."AB"]);
    const dialogs = watchDialogs(f, "A");
    edit(f, "A");

    const closed = f.main.closing.closeAllEditorTabs();
    await settle();
    edit(f, "B");
    f.main.createTabView({ url: urlOf("C") });
    await dialogs.answer("A", true);
    await dialogs.answer("B", true);
    await closed;
    expect(f.layout()).toBe("home [C]");
  });

  test("the main window also asks about a tab that opens in another while the pages answer", async () => {
    const f = await startTabs(["A"]);
    f.moveOut("A");
    const dialogs = watchDialogs(f, "A");

    // Nothing is awaited between this and the creation of B, so B arrives while the closing is
    // already under way. Refusing for B keeps both windows.
    pressClose(f, "home");
    f.hostOf("A").createTabView({ url: urlOf("B"), documentId: documentIdOf("B") });
    f.tab("B").notifyRenderComplete();
    edit(f, "B");
    await dialogs.answer("B", false);
    expect(f.layout()).toBe("[home] | A [B]");
  });

  test("a window loads a tab again whose loading the question cut short, if it stays", async () => {
    const f = await startTabs([..."ABC"]);
    const dialogs = watchDialogs(f, "A");
    edit(f, "A");
    for (const name of "AB") f.pageOf(f.tab(name)).hasSlowImage = true;
    // The spies are set after the first loads, so they record repeated ones alone. B was still
    // loading and must load again; C had nothing to interrupt, and A, which objected, is not
    // loaded anew.
    const loads = [..."ABC"].map((name) => vi.spyOn(f.pageOf(f.tab(name)), "loadURL"));

    void f.main.closing.closeAllEditorTabs();
    await dialogs.answer("A", false);
    expect(loads.map(({ mock }) => mock.calls)).toEqual([[], [[urlOf("B")]], []]);
  });
});

// The dialog for B is left unanswered for good. When A navigates a second time it finds that
// question open, so no third layout is recorded and B keeps the focus.
test("a page that leaves by itself is asked about in front, and stays while another question is open", async () => {
  const f = await startTabs([..."ABC"]);
  edit(f, "A", "B");
  const seen: string[] = [];
  f.windowOf("A").answerDialog = () => {
    seen.push(f.layout());
    return new Promise(() => {});
  };

  f.pageOf(f.tab("A")).navigate(urlOf("Z"));
  f.tab("B").requestClose();
  await settle();
  f.pageOf(f.tab("A")).navigate(urlOf("Z"));
  expect([...seen, f.layout()]).toEqual(["home [A] B C", "home A [B] C", "home A [B] C"]);
});

describe("discarding", () => {
  // The fake timers come before `startTabs`, so that timers set while the windows start are under
  // the test's control too.
  async function startWithEdited(options?: Parameters<typeof startTabs>[1]) {
    vi.useFakeTimers();
    const f = await startTabs([..."ABC"], options);
    edit(f, "A");
    return { f, dialogs: watchDialogs(f, "A") };
  }

  // After 45 minutes with a limit of 30, B is discarded while A is kept without a dialog. Once A
  // has no changes, a further minute is enough for the next attempt to succeed.
  test("by time passes over a page that objects, and tries again", async () => {
    const { f, dialogs } = await startWithEdited({ inactiveTabDiscardingTimeoutMs: 30 * MINUTE });
    await vi.advanceTimersByTimeAsync(45 * MINUTE);
    expect([f.layout(), dialogs.open]).toEqual(["home A ~B [C]", []]);

    f.pageOf(f.tab("A")).hasUnsavedChanges = false;
    await vi.advanceTimersByTimeAsync(MINUTE);
    // The change is saved a few seconds later.
    await vi.advanceTimersByTimeAsync(3000);
    // No timer may remain: A and B are discarded, and C has the focus.
    expect([f.layout(), vi.getTimerCount()]).toEqual(["home ~A ~B [C]", 0]);
  });

  // A single call must get as far as B: the objection of A neither ends the search nor opens a
  // dialog.
  test("under memory pressure takes the next tab instead", async () => {
    const { f, dialogs } = await startWithEdited();
    await vi.advanceTimersByTimeAsync(11 * MINUTE);
    f.manager.discardOldestInactiveTab("episode");
    await settle();
    expect([f.layout(), dialogs.open]).toEqual(["home A ~B [C]", []]);
  });

  // The limit runs out while A's page hangs, and the user focuses A before the page has answered.
  // The objection that arrives afterwards belongs to an abandoned attempt, so it must neither
  // destroy the page nor open a dialog.
  test("spares a slow page that the user returns to, and takes its late objection for no question", async () => {
    const { f, dialogs } = await startWithEdited({ inactiveTabDiscardingTimeoutMs: MINUTE });
    const page = f.pageOf(f.tab("A"));
    page.isHung = true;
    await vi.advanceTimersByTimeAsync(MINUTE + 1000);
    f.main.focusTabView({ tabViewId: f.tab("A").id });
    await vi.advanceTimersByTimeAsync(5000);
    page.emit("will-prevent-unload", {});
    expect([page.isDestroyed(), dialogs.open]).toEqual([false, []]);
  });
});
