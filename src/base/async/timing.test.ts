/*
 * Exercises debouncing, retries, timeouts and long waits on a fake clock, which each test moves by
 * hand so that a wait can be checked to the millisecond. The clock is installed before each test
 * and the function returned from that hook puts the real one back. Tests that depend on promise
 * callbacks between timers use the async way of advancing, since the synchronous one would not let
 * those callbacks run.
 */
import { beforeEach, describe, expect, it, vi } from "vitest";
import { debounce } from "./debounce.ts";
import { retryWithBackoff } from "./retry.ts";
import { delay, startInterval, startTimeout, withTimeout } from "./timers.ts";

beforeEach(() => {
  vi.useFakeTimers();
  return () => void vi.useRealTimers();
});

describe("debounce", () => {
  it("runs once after a pause, and gives every caller the last call's result", async () => {
    const double = vi.fn((value: number) => value * 2);
    const debounced = debounce(double);
    const first = debounced(1);
    // The default wait is 50 ms, so the first run is 1 ms away when the second call restarts the
    // wait. The run then falls due at 99 ms: 49 + 49 = 98 is still too early, and one more
    // millisecond triggers it.
    vi.advanceTimersByTime(49);
    const second = debounced(2);
    vi.advanceTimersByTime(49);
    expect(double).not.toHaveBeenCalled();
    vi.advanceTimersByTime(1);
    expect(await Promise.all([first, second])).toEqual([4, 4]);
  });

  it("when leading, runs at once after a pause and defers the calls that follow", () => {
    const seen: number[] = [];
    const debounced = debounce((value: number) => seen.push(value), { leading: true });
    // Only the first call finds no timer and runs; the other two each restart the wait, and 3, the
    // last, runs when it ends. That also clears the timer, so 4 leads again.
    for (const value of [1, 2, 3]) void debounced(value);
    expect(seen).toEqual([1]);
    vi.advanceTimersByTime(50);
    void debounced(4);
    vi.runAllTimers();
    expect(seen).toEqual([1, 3, 4]);
  });
});

it.each([
  [true, 3],
  [false, 1],
])("retries while its test says %s and then rethrows the last error", async (shouldRetry, attempts) => {
  let count = 0;
  const result = retryWithBackoff(
    () => Promise.reject(new Error(`attempt ${++count}`)),
    () => shouldRetry,
  );
  // The two waits last at most 80 and 160 ms, so 240 ms covers both whatever the jitter. The
  // expectation is attached before time moves, so the rejection never goes unhandled.
  await Promise.all([
    expect(result).rejects.toThrow(`attempt ${attempts}`),
    vi.advanceTimersByTimeAsync(240),
  ]);
});

it("gives up on a silent promise, and leaves no timer behind a settled one", async () => {
  expect(await withTimeout(Promise.resolve("answer"), 100, () => "late")).toBe("answer");
  expect(vi.getTimerCount()).toBe(0);

  const silent = withTimeout(new Promise(() => {}), 100, () => "late");
  vi.advanceTimersByTime(100);
  expect(await silent).toBe("late");
});

it("waits longer than the platform's timers can count, and can be stopped on the way", async () => {
  // Equals four of the longest platform waits plus 4 ms, so `cancel` below must stop the fifth
  // timer of its chain, not the first.
  const waitMs = 2 ** 33;
  const fired: string[] = [];
  void delay(waitMs).then(() => fired.push("delay"));
  const cancel = startTimeout(() => fired.push("cancelled"), waitMs);
  const stop = startInterval(() => fired.push("tick"), waitMs + 1);

  await vi.advanceTimersByTimeAsync(waitMs - 1);
  cancel();
  expect(fired).toEqual([]);
  // Brings the total to 2 * (waitMs + 1), the exact moment of the second tick.
  await vi.advanceTimersByTimeAsync(waitMs + 3);
  expect(fired).toEqual(["delay", "tick", "tick"]);
  stop();
  expect(vi.getTimerCount()).toBe(0);
});
