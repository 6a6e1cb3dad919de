import type { Clock } from "./clock.ts";

/** Stops a runaway loop: of attempts that follow each other without a pause, only the first few are carried out. */
export class BurstLimit {
  private attempts = 0;
  private lastEndedAt = Number.NEGATIVE_INFINITY;

  constructor(
    private readonly clock: Clock,
    private readonly limit: { readonly attempts: number; readonly pauseMs: number },
  ) {}

  /** Gives nothing for an attempt that is dropped. Neither that, nor the time that an action takes, is a pause. */
  attempt<T>(action: () => T): T | undefined {
    if (this.clock.now() - this.lastEndedAt >= this.limit.pauseMs) this.attempts = 0;
    try {
      return ++this.attempts <= this.limit.attempts ? action() : undefined;
    } finally {
      this.lastEndedAt = this.clock.now();
    }
  }
}
