/*
 * Runs whole drags through the presenters of one or two strips and checks the shifts, the calls to
 * the host and the resulting order. `pickUp` starts a drag, and fake timers stand in for the time
 * a drop takes to settle or a window waits for a notice. In the strings, a plus marks a selected
 * tab and a comma joins tabs into a group. `takeCalls` also empties the list, so each check sees
 * only what came since the last.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from "vitest";
import { createTabStripFixture } from "../testing/tab_strip_fixture.ts";
import type { TabDragEvent } from "./tab_drag_presenter.ts";

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

type Strip = ReturnType<typeof createTabStripFixture>;

/**
 * Far enough from 0 that even a move of -900 px stays above it.
 */
const START_X = 2000;
/** Wide enough for every tab of these tests to be 195 px. */
const width = 1600;

/** Makes the events of one drag, which share their data. */
function createGesture(data = new Map<string, string>()) {
  return (clientX: number): TabDragEvent => ({
    clientX,
    preventDefault() {},
    dataTransfer: {
      types: [...data.keys()],
      getData: (type) => data.get(type) ?? "",
      setData: (type, text) => void data.set(type, text),
      setDragImage() {},
    },
  });
}

function pickUp({ dragPresenter, takeCalls }: Strip, tabId: string, dx = 0) {
  const at = createGesture();
  dragPresenter.dragStart(at(START_X), tabId);
  dragPresenter.drag(at(START_X + dx));
  // Browsers can end a drag with an event at 0. The block must stay where `dx` put it.
  dragPresenter.drag(at(0));
  expect(takeCalls()).toEqual([["focusTab", { tabId }]]);
  return at;
}

describe("along the strip", () => {
  test("neighbours make room, and the move is sent once the tab has settled", () => {
    const strip = createTabStripFixture("H A B* C D E", { kind: "single", width });
    const shifts = () => strip.store.stripTabs.map((tab) => strip.drag.placementOf(tab.id).shift);
    const at = pickUp(strip, "B", 300);
    // B starts at 195 and is held at 495. That is past the middle of D, which lies at 487.5 once B
    // is taken out, so B's place is 585, a shift of 390. It is drawn 90 short of that, under the
    // pointer, until the drop.
    expect(shifts()).toEqual([0, 300, -195, -195, 0]);

    strip.dragPresenter.drop(at(0));
    void strip.dragPresenter.dragEnd();
    expect([shifts(), strip.takeCalls()]).toEqual([[0, 390, -195, -195, 0], []]);
    vi.runAllTimers();
    expect(strip.takeCalls()).toEqual([["moveTab", { fromIndex: 2, toIndex: 4 }]]);
    expect([strip.order(), shifts()]).toEqual(["H A C D B E", [0, 0, 0, 0, 0]]);
  });

  test("a single tab that is dragged past the end stops there, and is moved at once", () => {
    const strip = createTabStripFixture("H A B*", { kind: "single", width });
    const at = pickUp(strip, "B", -900);
    // B would be at -705 but is held at 0, which is exactly its new place. With nothing left to
    // animate, the call needs no timer.
    expect(strip.drag.placementOf("B").shift).toBe(-195);
    strip.dragPresenter.drop(at(0));
    expect(strip.takeCalls()).toEqual([["moveTab", { fromIndex: 2, toIndex: 1 }]]);
  });

  // A block passes a neighbour at its middle. C moved by -98 starts at 292, just short of B's
  // middle at 292.5, so it lands before B. The group B,C is 390 wide, so A passes it at 200 but
  // not at 190. The permutation counts a group as one entry, and is sent even if nothing changed.
  test.each([
    ["H A B+ C*+ D E", "C", 390, "H A D E B C", [0, 1, 4, 5, 2, 3]],
    ["H A+ B C* D E+", "C", 0, "H B A C E D", [0, 2, 1, 3, 5, 4]],
    ["A B C*", "C", -98, "A C B", [0, 2, 1]],
    ["H A* B,C D", "A", 190, "H A B C D", [0, 1, 2, 3]],
    ["H A* B,C D", "A", 200, "H B C A D", [0, 2, 1, 3]],
    ["H A B,C* D", "C", 100, "H A D B C", [0, 1, 3, 2]],
  ])("in %s, %s moved by %i px gives %s", (tabs, id, dx, order, indexPermutation) => {
    const strip = createTabStripFixture(tabs, { kind: "grouped", width });
    strip.dragPresenter.drop(pickUp(strip, id, dx)(0));
    vi.runAllTimers();
    expect([strip.order(), strip.takeCalls()]).toEqual([
      order,
      [["rearrangeTabPositions", { indexPermutation }]],
    ]);
  });

  test("a refresh during the drag does not change which tab moves", () => {
    const strip = createTabStripFixture("H A B* C D", { kind: "single", width });
    const at = pickUp(strip, "B", 195);
    // B's index falls from 2 to 1 when A goes, so the move has to be worked out from the new
    // strip.
    strip.refresh("H B* C D");
    strip.dragPresenter.drop(at(0));
    expect([strip.order(), strip.takeCalls()]).toEqual([
      "H C B D",
      [["moveTab", { fromIndex: 1, toIndex: 2 }]],
    ]);
  });

  test.each(["H A* B", "H A* B C D", "H A* B D", "H B* C"])(
    "the host's order holds when it sends %s before the drop has settled",
    (tabs) => {
      const strip = createTabStripFixture("H A* B C", { width });
      strip.dragPresenter.drop(pickUp(strip, "A", 200)(0));
      // The refreshes take a tab away, add one, exchange one, or remove the dragged tab itself.
      // After each, the waiting move is dropped without a call.
      strip.refresh(tabs);
      vi.runAllTimers();
      expect([strip.order(), strip.takeCalls()]).toEqual([tabs.replace("*", ""), []]);
    },
  );
});

describe("between windows", () => {
  // The tabs start at 56 px.
  test.each([
    ["H X* Y", 0, 1],
    ["H X* Y", 160, 2],
    ["X* Y", 1500, 2],
    ["H X*,Y Z", 240, 1],
    ["H X*,Y Z", 260, 2],
  ])("dropped on %s at %i px, tabs land at position %i", async (tabs, x, insertPosition) => {
    // The position counts entries, H included. X spans 56 to 251 with its middle at 153.5, so 160
    // lands behind it, at 2. The group X,Y has its middle at 251: 240 lands before it and 260
    // behind it, at 2 and not 3.
    const source = createTabStripFixture("H A+ B* C", { tabHostId: "there" });
    const target = createTabStripFixture(tabs, { kind: "grouped", width });
    const at = pickUp(source, "B");
    target.dragPresenter.dragEnter(at(700));
    target.dragPresenter.dragOver(at(x));
    target.dragPresenter.drop(at(x));

    expect(target.takeCalls()).toEqual([
      [
        "moveTabsToCurrentWindow",
        { tabsIds: ["A", "B"], focusedTabId: "B", originTabHostId: "there", insertPosition },
      ],
    ]);
    expect(target.analyticsClient.propertiesOf("tab_drag_and_drop_completed")).toEqual([
      { moved_tab_ids: ["A", "B"], target: "existing_window", from_window_id: "there", to_window_id: "here" },
    ]);
  });

  test.each([
    [-5000, false],
    [90, false],
    [110, true],
  ])(
    "with the other window's notice %i ms after the drag's end, a new window is made: %s",
    async (noticeAtMs, isMade) => {
      const [source, target] = [
        createTabStripFixture("H A*", { kind: "single" }),
        createTabStripFixture("H*", { kind: "single" }),
      ];
      const at = pickUp(source, "A");
      target.dragPresenter.dragEnter(at(0));
      target.dragPresenter.drop(at(0));
      expect(target.takeCalls()).toEqual([["moveTabToCurrentWindow", { tabId: "A", insertPosition: 1 }]]);

      // A notice 5000 ms early is kept until the drag ends, and one at 90 ms falls within the wait
      // of 100. At 110 the source has already given up and made a window.
      setTimeout(() => target.notices.forEach(source.receiveNotice), 5000 + noticeAtMs);
      setTimeout(() => void source.dragPresenter.dragEnd(), 5000);
      await vi.runAllTimersAsync();
      expect(source.takeCalls()).toEqual(isMade ? [["moveTabToNewWindow", { tabId: "A" }]] : []);
    },
  );

  test("the drop point shows from the first entering to the last leaving, and never for files", () => {
    const { drag, dragPresenter } = createTabStripFixture("H A*");
    const tabs = createGesture(new Map([["application/pelko-tab-info", ""]]))(0);
    const steps = [
      () => dragPresenter.dragEnter(createGesture(new Map([["Files", ""]]))(0)),
      () => dragPresenter.dragEnter(tabs),
      () => dragPresenter.dragEnter(tabs),
      () => dragPresenter.dragLeave(tabs),
      () => dragPresenter.dragLeave(tabs),
    ];
    // Moving onto a child element enters it before the parent is left, so one leave of two must
    // not hide the drop point.
    const shown = steps.map((step) => {
      step();
      return drag.dropPoint !== undefined;
    });
    expect(shown).toEqual([false, true, true, true, false]);
  });

  test("a strip whose dragged tab has left takes foreign tabs again", () => {
    const strip = createTabStripFixture("H A B*");
    const at = pickUp(strip, "B");
    strip.refresh("H A*");
    // No `dragEnd` was sent, so the refresh alone has to end the strip's own drag.
    strip.dragPresenter.dragEnter(at(0));
    expect(strip.drag.dropPoint).toBeDefined();
  });
});
