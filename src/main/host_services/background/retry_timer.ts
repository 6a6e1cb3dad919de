import { startTimeout } from "#base/async/timers.ts";
import type { Disposer } from "#base/disposables.ts";
import type { Clock } from "#base/time/clock.ts";

const FIRST_DELAY_MS = 5000;
const MAX_DELAY_MS = 5 * 60_000;

/** Waits twice as long before each retry, and starts short again once a retry has held for the longest delay. */
export class RetryTimer {
  private delayMs = FIRST_DELAY_MS;
  private retriedAt = Number.NEGATIVE_INFINITY;
  private stopTimer: Disposer | undefined;

  constructor(private readonly deps: { clock: Clock }) {}

  /** Does nothing while a retry is waiting, since one failure may be told in several ways. */
  schedule(retry: () => void): void {
    if (this.stopTimer) return;
    const { clock } = this.deps;
    const hasHeld = clock.now() - this.retriedAt > MAX_DELAY_MS;
    this.delayMs = hasHeld ? FIRST_DELAY_MS : Math.min(this.delayMs * 2, MAX_DELAY_MS);
    this.stopTimer = startTimeout(() => {
      this.stopTimer = undefined;
      this.retriedAt = clock.now();
      retry();
    }, this.delayMs);
  }

  cancel(): void {
    this.stopTimer?.();
    this.stopTimer = undefined;
  }
}
