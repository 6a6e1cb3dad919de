import { delay } from "#base/async/timers.ts";

/** What a fake waits for before it acts, so that callers cannot come to rely on an answer at once. */
export type Latency = () => Promise<void>;

export function fakeLatency(syntheticDelayMs: number): Latency {
  return () => delay(syntheticDelayMs);
}
