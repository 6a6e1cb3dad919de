/*
 * Tests the tab strip's layout, host calls, clicks, hover preview and overlay through one fixture.
 * Tabs are written as a short text in which H is the home tab, `*` marks the focused tab, `+` a
 * selected one, and a comma joins tabs into a group. Most tests drive the presenter or the
 * handler, then compare the calls, events or overlay states that the fixture recorded. Timers are
 * fake, so a delay passes only when a test advances it.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from "vitest";
import { OfflineStatus } from "#schemas/bootstrap/offline_status.ts";
import { ExecErrorType2 } from "#schemas/bridge/envelopes.ts";
import { TabList } from "#schemas/host_services/tabs/tab_info.ts";
import { ExecError } from "#services/host_rpc/errors.ts";
import { getPreviewModel } from "./preview/preview_model.ts";
import { createTabStripFixture, NO_MODIFIERS } from "./testing/tab_strip_fixture.ts";

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/**
 * `withTabs(3)` gives "H T0* T1 T2". `withTabs(0)` gives the home tab alone, with no other tab
 * focused.
 */
const withTabs = (count: number) =>
  ["H", ...Array.from({ length: count }, (_, index) => (index ? `T${index}` : "T0*"))].join(" ");

// In 1000 px, the insets, home tab and new-tab button leave 1000 - 16 - 48 - 48 = 888. Two tabs
// would get 444 each and are capped at 195, and eight get 111. For 25 the share of 35.52 is below
// 48, so the focused tab keeps 48 and the other 24 share 840, 35 each. The last two rows have too
// little room or none: the focused tab still gets 48, and the others' share stops at 0 instead of
// going negative.
test.each([
  [0, 1000, 0, 0],
  [2, 1000, 195, 195],
  [8, 1000, 111, 111],
  [25, 1000, 48, 35],
  [1, 130, 48, 0],
  [3, 0, 48, 0],
])(
  "%i tabs in %i px: the focused one is %i px wide and the others %i",
  (count, width, focusedWidth, unfocusedWidth) => {
    expect(createTabStripFixture(withTabs(count), { width }).store.layout).toMatchObject({
      focusedWidth,
      unfocusedWidth,
    });
  },
);

describe("talking to the host", () => {
  test("a refresh keeps the tabs that did not change", () => {
    const { refresh, tab } = createTabStripFixture("H A* B C");
    const [b, c] = [tab("B"), tab("C")];
    refresh("H A B* C");
    // Compared by identity: B gained the focus and is a new object, while the unchanged C must be
    // the very same one.
    expect([tab("B") === b, tab("C") === c]).toEqual([false, true]);
  });

  test.each([
    [ExecErrorType2.BRIDGE_UNRESPONSIVE, 2],
    [ExecErrorType2.METHOD_EXECUTION_ERROR, 1],
  ])("after failure %i the tabs are asked for %i times in all", async (type2, times) => {
    const getTabs = vi
      .fn()
      .mockRejectedValue(new ExecError({ requestId: "1", type2, methodName: "getTabs", message: "no" }));
    // Only an unresponsive bridge is asked a second time. In both cases the failure still reaches
    // the caller.
    await expect(
      createTabStripFixture("H*", { client: { getTabs } }).presenter.loadInitialTabs(),
    ).rejects.toThrow("no");
    expect(getTabs).toHaveBeenCalledTimes(times);
  });

  test("each kind of strip refuses the other's list, and names a tab for a context menu in its own way", () => {
    const [plain, grouped] = [
      createTabStripFixture("H A*"),
      createTabStripFixture("H A*,B", { kind: "grouped" }),
    ];
    expect(() => plain.handler.refreshTabs2({ tabs: [], enableTabCreation: true })).toThrow(
      "setTabs2 has to be defined",
    );
    expect(() => grouped.handler.refreshTabs(TabList.create())).toThrow("Use 'setTabs2' instead");

    for (const [strip, field] of [
      [plain, "tab"],
      [grouped, "singleTab"],
    ] as const) {
      // The host gets whole pixels, so 10.6 becomes 11.
      strip.presenter.openContextMenu({ clientX: 10.6, clientY: 20 }, strip.tab("A"));
      expect(strip.takeCalls()).toEqual([
        ["openContextMenu", { cursorPoint: { x: 11, y: 20 }, [field]: strip.tab("A") }],
      ]);
    }
  });
});

describe("clicks", () => {
  const META = { ...NO_MODIFIERS, metaKey: true };
  const SHIFT = { ...NO_MODIFIERS, shiftKey: true };
  // Shortens each call to the ids in its request: selecting A and C, then focusing C, becomes
  // "AC", "C". An empty string is a request to select nothing.
  const summarize = (calls: [string, unknown][]) =>
    calls.map(([, request]) =>
      Object.values(request ?? {})
        .flat()
        .join(""),
    );

  // The selection that is asked for, then the tab that is focused.
  test.each([
    ["H A* B+ C", "C", NO_MODIFIERS, ["", "C"]],
    ["H A* B C", "C", { ...NO_MODIFIERS, ctrlKey: true }, ["", "C"]],
    ["H A* B C", "C", META, ["AC", "C"]],
    ["H* A B C", "C", META, ["C", "C"]],
    ["H A+ B*+ C", "C", META, ["ABC", "C"]],
    ["H A+ B*+ C", "B", META, ["A", "A"]],
    ["H A+ B*+ C", "A", META, ["B"]],
    ["H A*+ B", "A", META, [""]],
    ["H A* B", "A", META, []],
    ["H A* B", "H", SHIFT, []],
    ["H* A B C", "C", SHIFT, ["ABC", "C"]],
    ["H A B,C* D", "A", SHIFT, ["ABC", "A"]],
    ["H A+ B C*+ D", "D", { ...META, shiftKey: true }, ["ACCD", "D"]],
  ])("in %s, on %s with %j", (tabs, id, modifiers, expected) => {
    // The row with Ctrl acts as a plain click because the fixture's default is a Mac. Deselecting
    // the focused B moves the focus to A, while deselecting A leaves it alone and makes a single
    // call. The range from C back to A crosses a group, since indexes count tabs and not entries.
    // In the last row C is both selected before and part of the new range, so its id is sent
    // twice.
    const { presenter, tab, takeCalls } = createTabStripFixture(tabs, { kind: "grouped" });
    presenter.tabClicked(tab(id), modifiers);
    expect(summarize(takeCalls())).toEqual(expected);
  });

  test("a range keeps its anchor for as long as something is selected", () => {
    const { presenter, refresh, tab, takeCalls } = createTabStripFixture("H A* B C D");
    presenter.tabClicked(tab("C"), META);
    // The click on C set the anchor there. The first refresh still has a selection, so the range
    // to A starts at C. The second has none, which drops the anchor, and the range starts at the
    // focused B instead.
    for (const [tabs, range] of [
      ["H A+ B C*+ D", "ABC"],
      ["H A B* C D", "AB"],
    ] as const) {
      refresh(tabs);
      takeCalls();
      presenter.tabClicked(tab("A"), SHIFT);
      expect(summarize(takeCalls())).toEqual([range, "A"]);
    }
  });

  test("a strip without a selection ignores modifiers", () => {
    const { presenter, tab, takeCalls } = createTabStripFixture("H A* B", { kind: "single" });
    presenter.tabClicked(tab("B"), META);
    expect(takeCalls()).toEqual([["focusTab", { tabId: "B" }]]);
  });
});

describe("the hover preview", () => {
  test("opens where the pointer rests, then follows it, and reports one opening and closing", () => {
    const { analyticsClient, overlayStates, presenter, preview, tab } = createTabStripFixture("H A* B C");
    presenter.tabHovered(tab("B"));
    vi.advanceTimersByTime(150);
    // Moving to C after 150 ms starts the 200 ms over, so the card is still closed 199 ms later
    // and opens one step after that.
    presenter.tabHovered(tab("C"));
    vi.advanceTimersByTime(199);
    expect(preview.tabId).toBeUndefined();
    vi.advanceTimersByTime(1);
    presenter.tabHovered(tab("B"));
    expect(preview.tabId).toBe("B");
    // A is the focused tab, and hovering it closes the card.
    presenter.tabHovered(tab("A"));

    const [opened] = analyticsClient.propertiesOf("tab_thumbnail_opened");
    expect(opened).toEqual({ tab_id: "C", analytics_correlation_id: expect.any(String) });
    // The closing names B, the last tab shown, but carries the correlation id from the opening on
    // C.
    expect(analyticsClient.propertiesOf("tab_thumbnail_closed")).toEqual([{ ...opened, tab_id: "B" }]);
    expect(overlayStates).toEqual(["passive", false]);
  });

  test("does not open in an inactive window", () => {
    const { presenter, preview, tab, window } = createTabStripFixture("H A* B");
    window.isActive = false;
    presenter.tabHovered(tab("B"));
    // Runs whatever is pending, so a card that was merely delayed would show up here.
    vi.runAllTimers();
    expect(preview.tabId).toBeUndefined();
  });

  test.each([
    ["first", false, { offset: 48 }],
    ["third", false, { offset: 48 + 2 * 111 }],
    ["last", false, { offset: 1000 - 8 - 240 }],
    ["last", true, { offset: -(1000 - 8 - 240) }],
  ])("the place of the card of %s (right to left: %s)", (id, isRtl, expected) => {
    // Eight tabs are 111 px wide each, so the third begins at 48 + 222 = 270. The last would begin
    // at 825, but a card of 240 px has to stop at 752 to stay inside the window. Right to left
    // gives the same distance, negated.
    const { store } = createTabStripFixture("H first B* third D E F G last", { isRtl });
    expect(getPreviewModel(store, id, 1000)).toMatchObject(expected);
  });

  test.each([
    ["Plan - B - Poster", "Plan - B ", " Poster"],
    ["Report 2026-01-05", "", "Report 2026-01-05"],
    ["Report - A4 fold-out", "Report ", " A4 fold-out"],
  ])("the card's caption for %j", (label, title, subtitle) => {
    // The label splits at its last hyphen with spaces on both sides, and those spaces stay in the
    // parts. Without such a hyphen the whole label is the subtitle and the title is empty.
    const { store, tab } = createTabStripFixture("H A*");
    store.update({ entries: [{ id: "A", tabs: [{ ...tab("A"), label }] }] });
    expect(getPreviewModel(store, "A", 1000)).toMatchObject({ title, subtitle });
  });
});

describe("the overlay", () => {
  test("a menu that has lost its button does not come back with it", () => {
    const { offlineStatusStore, overlayStates, presenter, store } = createTabStripFixture("H*");
    presenter.newTabClicked(NO_MODIFIERS);
    // Going offline closes the menu, and coming back online must not open it again.
    offlineStatusStore.setOfflineStatus(OfflineStatus.OFFLINE);
    offlineStatusStore.setOfflineStatus(OfflineStatus.ONLINE);
    expect([store.isCreateTabMenuOpen, overlayStates]).toEqual([false, [true, false]]);
  });

  test("the host's request for the menu is ignored while offline, and under a dialog", () => {
    const { analyticsClient, handler, offlineStatusStore, overlay, store } = createTabStripFixture("H*");
    offlineStatusStore.setOfflineStatus(OfflineStatus.OFFLINE);
    handler.openCreateTabMenu();
    offlineStatusStore.setOfflineStatus(OfflineStatus.ONLINE);
    // The blocking hold stands in for an open dialog. The ignored requests must not be reported to
    // analytics either.
    void overlay.hold("a dialog", "blocking");
    handler.openCreateTabMenu();
    expect([store.isCreateTabMenuOpen, analyticsClient.events]).toEqual([false, []]);
  });

  test("has the keyboard for as long as anything but a preview holds it", async () => {
    const { overlay, overlayStates, presenter, tab } = createTabStripFixture("H A* B");
    presenter.tabHovered(tab("B"));
    vi.runAllTimers();
    presenter.openCreateTabMenu();
    presenter.closeCreateTabMenu();
    // The preview is still open when the menu closes, so the state falls back to "passive" before
    // the dialog takes the keyboard. Hiding the preview under the dialog then adds no further
    // state.
    await overlay.hold("dialog", "blocking");
    presenter.hidePreview();
    expect(overlayStates).toEqual(["passive", true, "passive", true]);
  });
});
