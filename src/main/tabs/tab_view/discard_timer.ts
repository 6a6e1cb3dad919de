import { startTimeout } from "#base/async/timers.ts";
import type { Disposer } from "#base/disposables.ts";
import type { Clock } from "#base/time/clock.ts";
import type { ErrorService } from "#services/errors/error_service.ts";

const RETRY_DELAY_MS = 60_000;

export interface InactiveTabDiscardingConfig {
  thresholdMs: number;
}

/** Tells when a tab has been out of focus for too long. Having fired, it rests until it is set again. */
export class DiscardTimer {
  private config: InactiveTabDiscardingConfig | undefined;
  private cancelTimeout: Disposer | undefined;

  constructor(
    private readonly deps: {
      clock: Clock;
      errorService: Pick<ErrorService, "addBreadCrumb">;
      onDue(): void;
      tabId: string;
    },
    public lastUnfocusedAt: number | undefined,
  ) {}

  notifyUnfocused(): void {
    this.lastUnfocusedAt = this.deps.clock.now();
    this.scheduleInactiveTabDiscarding();
  }

  setConfig(config: InactiveTabDiscardingConfig | undefined): void {
    this.config = config;
    this.scheduleInactiveTabDiscarding();
  }

  /** For a tab that was due, but could not be discarded yet. */
  retryLater(): void {
    this.cancel();
    this.waitUntil(this.deps.clock.now() + RETRY_DELAY_MS);
  }

  cancel(): void {
    this.cancelTimeout?.();
    this.cancelTimeout = undefined;
  }

  private scheduleInactiveTabDiscarding(): void {
    this.cancel();
    if (!this.config) return;
    const { clock, errorService, tabId } = this.deps;
    const now = clock.now();
    const dueAt = (this.lastUnfocusedAt ?? now) + this.config.thresholdMs;
    errorService.addBreadCrumb({
      level: "info",
      message: `Proactive tab (${tabId}) discarding is scheduled for ${dueAt - now}ms.`,
    });
    this.waitUntil(dueAt);
  }

  /** A timer may fire a millisecond before the clock says so, and the host would then refuse the discard. */
  private waitUntil(dueAt: number): void {
    const { clock, onDue } = this.deps;
    this.cancelTimeout = startTimeout(
      () => (clock.now() < dueAt ? this.waitUntil(dueAt) : onDue()),
      Math.max(dueAt - clock.now(), 0),
    );
  }
}
