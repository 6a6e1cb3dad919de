import { clampRate } from "./sample_rate.ts";

/** An error that says itself how often it is worth reporting. No report overrides that. */
export class SampledError extends Error {
  readonly sampleRate: number;

  constructor(readonly opts: { message: string; cause?: unknown; sampleRate: number }) {
    super(opts.message, { cause: opts.cause });
    this.sampleRate = opts.sampleRate;
  }
}

/** An error with a sample rate of its own, which a report's options may replace. */
export class RateSampledError extends Error {
  sampleRate: number;

  constructor(message: string, sampleRate: number, options?: ErrorOptions) {
    super(message, options);
    this.sampleRate = clampRate(sampleRate);
  }
}
