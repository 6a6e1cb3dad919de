import type { Disposer } from "../disposables.ts";
import { systemClock } from "../time/clock.ts";
import { startTimeout } from "./timers.ts";

const FIRST_DELAY_MS = 500;
const MAX_DELAY_MS = 60_000;

/**
 * Brings back a page that was lost, for as long as it takes. Each wait is twice as long as the last, and they start
 * short again once a retry has held for the longest of them.
 */
export class RetryTimer {
  private delayMs = 0;
  private retriedAt = Number.NEGATIVE_INFINITY;
  private stopTimer: Disposer | undefined;

  /** Does nothing while a retry is waiting, since one loss may be told in several ways. */
  schedule(retry: () => void): void {
    if (this.stopTimer) return;
    const hasHeld = systemClock.now() - this.retriedAt > MAX_DELAY_MS;
    this.delayMs = hasHeld ? FIRST_DELAY_MS : Math.min(this.delayMs * 2, MAX_DELAY_MS);
    this.stopTimer = startTimeout(() => {
      this.stopTimer = undefined;
      this.retriedAt = systemClock.now();
      retry();
    }, this.delayMs);
  }

  cancel(): void {
    this.stopTimer?.();
    this.stopTimer = undefined;
  }
}
