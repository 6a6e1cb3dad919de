/** Turns readings of the monotonic clock into Unix time, both in milliseconds. */
export class UnixTimeAnchor {
  constructor(
    private unixTimeAtCreation = Date.now(),
    private performanceTimeAtCreation = performance.now(),
    private readonly threshold = 10_000,
  ) {}

  applyOffset(clockTime: number): number {
    return this.unixTimeAtCreation + (clockTime - this.performanceTimeAtCreation);
  }

  /** Calibrates now, and answers with the conversion for the times of one batch. */
  calibrated(): (clockTime: number) => number {
    this.calibrate();
    return (clockTime) => this.applyOffset(clockTime);
  }

  /** Follows the wall clock only once it has moved far, as after sleep, so that the spans of a trace stay aligned. */
  calibrate(unixNow = Date.now(), clockNow = performance.now()): void {
    if (Math.abs(this.applyOffset(clockNow) - unixNow) < this.threshold) return;
    this.unixTimeAtCreation = unixNow;
    this.performanceTimeAtCreation = clockNow;
  }
}
