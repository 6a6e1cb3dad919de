/*
 * Tests `observableNow` on a fake clock, through a reaction that is started and stopped twice.
 */
import { autorun } from "mobx";
import { afterEach, beforeEach, expect, it, vi } from "vitest";
import { observableNow } from "./observable_now.ts";

beforeEach(() => vi.useFakeTimers({ now: 0 }));
afterEach(() => vi.useRealTimers());

it("ticks only while it is observed, and is up to date when observed again", () => {
  const seen: number[] = [];
  for (let round = 0; round < 2; round++) {
    const stop = autorun(() => seen.push(observableNow(100)));
    vi.advanceTimersByTime(250);
    stop();
    expect(observableNow(100)).toBe(Date.now());
    expect(vi.getTimerCount()).toBe(0);
  }
  // Each round lasts 250 ms: reads at 0, 100 and 200, then a fresh start at 250 with ticks at 350
  // and 450.
  expect(seen).toEqual([0, 100, 200, 250, 350, 450]);
});
