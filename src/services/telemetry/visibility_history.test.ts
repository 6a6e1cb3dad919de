/*
 * Drives the history by hand: the test captures the listener that the history subscribes, moves
 * the clock itself and then compares answers about time ranges.
 */
import { expect, it, vi } from "vitest";
import { stopClocks } from "./testing/tracing_fixture.ts";
import { VisibilityHistory } from "./visibility_history.ts";
import type { Visibility } from "./visibility_source.ts";

it("knows whether a range was visible throughout, as far back as it remembers", () => {
  stopClocks();
  let notify = (_visibility: Visibility) => {};
  const subscribe = (listener: typeof notify) => {
    notify = listener;
    return () => {};
  };
  const history = new VisibilityHistory({ visibility: "visible", subscribe });
  function hideAndShow() {
    for (const visibility of ["hidden", "visible"] as const) {
      vi.advanceTimersByTime(10);
      notify(visibility);
    }
  }

  hideAndShow();
  const answer = (start: number, end: number) => history.wasVisibleBetweenTimes(start, end);
  // With creation at 0, the source hides at 10 and shows at 20. So -5 falls back on the entry made
  // at creation, an end of 10 already counts as hidden, and 12 to 15 takes its state from the
  // change at 10.
  expect([answer(-5, 9), answer(5, 10), answer(12, 15), answer(20, 25)]).toEqual([true, false, false, true]);
  // Forty more changes on top of three entries exceed the limit of 40 by three, so the entry made
  // at creation is gone and nothing covers time 1.
  for (let times = 0; times < 20; times++) hideAndShow();
  expect(answer(1, 9)).toBeUndefined();
});
