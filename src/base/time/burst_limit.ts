import type { Clock } from "./clock.ts";

/** Stops a runaway loop: of attempts that follow each other without a pause, only the first few are carried out. */
export class BurstLimit {
  private attempts = 0;
  private lastEndedAt = Number.NEGATIVE_INFINITY;

  constructor(
    private readonly clock: Clock,
    private readonly limit: { readonly attempts: number; readonly pauseMs: number },
    /** Whether an earlier action still goes on after its function has returned, as a dialog does. */
    private readonly isUnderWay = () => false,
  ) {}

  /** Gives nothing for an attempt that is dropped. Neither that, nor the time that an action takes, is a pause. */
  attempt<T>(action: () => T): T | undefined {
    const hasPaused = this.clock.now() - this.lastEndedAt >= this.limit.pauseMs;
    if (hasPaused && !this.isUnderWay()) this.attempts = 0;
    try {
      return ++this.attempts <= this.limit.attempts ? action() : undefined;
    } finally {
      this.lastEndedAt = this.clock.now();
    }
  }
}
