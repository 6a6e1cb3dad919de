import { type Clock, systemClock } from "#base/time/clock.ts";

export class CircuitOpenError extends Error {
  override readonly name = "CircuitOpenError";

  constructor() {
    super("Circuit is in open state right now. Please try again later.");
  }
}

/** Stops calling an action for a while once it has failed several times in a row. */
export class CircuitBreaker<Args extends unknown[], Result> {
  private state: "closed" | "open" = "closed";
  private failureCount = 0;
  private lastFailureTimestamp = 0;

  constructor(
    private readonly action: (...args: Args) => Promise<Result>,
    private readonly limits: { failureThreshold: number; resetAfterMs: number },
    private readonly clock: Clock = systemClock,
  ) {}

  /** Time alone does not close an open breaker: a call has to succeed. */
  isClosed(): boolean {
    return this.state === "closed";
  }

  async call(...args: Args): Promise<Result> {
    const isResting = this.clock.now() < this.lastFailureTimestamp + this.limits.resetAfterMs;
    if (!this.isClosed() && isResting) throw new CircuitOpenError();
    try {
      const result = await this.action(...args);
      this.reset();
      return result;
    } catch (error) {
      this.handleFailure();
      throw error;
    }
  }

  /** Opens the breaker whatever the count. Its rest is still measured from the last failure. */
  trip(): void {
    this.state = "open";
  }

  reset(): void {
    this.state = "closed";
    this.failureCount = 0;
  }

  private handleFailure(): void {
    this.failureCount++;
    this.lastFailureTimestamp = this.clock.now();
    if (this.failureCount >= this.limits.failureThreshold) this.trip();
  }
}
