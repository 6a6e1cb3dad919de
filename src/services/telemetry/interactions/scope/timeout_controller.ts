import { startTimeout } from "#base/async/timers.ts";
import type { Disposer } from "#base/disposables.ts";

export type TimeoutKind = "idle" | "total";

const DEFAULT_TOTAL_MS = 30_000;

/** The two limits of a scope: how long nothing may happen, and how long it may take in all. */
export class TimeoutController {
  private totalMs = DEFAULT_TOTAL_MS;
  private idleDeadline = 0;
  private cancelIdleTimer: Disposer | undefined;
  private cancelTotalTimer: Disposer | undefined;
  private onTimeout: ((kind: TimeoutKind) => void) | undefined;

  constructor(
    private readonly startTime: number,
    private readonly idleMs: number,
  ) {}

  get totalTimeoutMs(): number {
    return this.totalMs;
  }

  start(onTimeout: (kind: TimeoutKind) => void): void {
    this.onTimeout = onTimeout;
    this.armTotalTimer(this.totalMs);
  }

  /** The limit counts from the scope's start. Answers whether it changed. */
  setTotalTimeout(ms: number): boolean {
    if (!this.onTimeout || (this.cancelTotalTimer && ms === this.totalMs)) return false;
    this.totalMs = ms;
    this.armTotalTimer(Math.max(ms - (performance.now() - this.startTime), 0));
    return true;
  }

  /** Activity is frequent, so it only moves the deadline; the running timer catches up when it fires. */
  recordActivity(idleAllowed: boolean): void {
    if (idleAllowed && this.onTimeout) {
      this.idleDeadline = Date.now() + this.idleMs;
      if (!this.cancelIdleTimer) this.armIdleTimer(this.idleMs);
    } else {
      this.cancelIdleTimer?.();
      this.cancelIdleTimer = undefined;
    }
  }

  stop(): void {
    this.onTimeout = undefined;
    this.cancelIdleTimer?.();
    this.cancelTotalTimer?.();
  }

  private armTotalTimer(ms: number): void {
    this.cancelTotalTimer?.();
    this.cancelTotalTimer = startTimeout(() => {
      this.cancelTotalTimer = undefined;
      this.onTimeout?.("total");
    }, ms);
  }

  private armIdleTimer(ms: number): void {
    this.cancelIdleTimer = startTimeout(() => {
      this.cancelIdleTimer = undefined;
      const remainingMs = this.idleDeadline - Date.now();
      if (remainingMs > 0) this.armIdleTimer(remainingMs);
      else this.onTimeout?.("idle");
    }, ms);
  }
}
