/*
 * Decides whether a span is sampled, from three sources in order: a numeric rate among its
 * attributes, the decision that holds below its parent, and a draw at the configured rate. The
 * parent's randomness is reused for a rate override, which keeps decisions within a trace
 * comparable.
 */
import type { ErrorService } from "#services/errors/error_service.ts";
import { clampRate } from "#services/errors/sample_rate.ts";
import { asRecordedSpan, SpanAttributeKeys } from "../recorded_span.ts";
import type { Span } from "../span.ts";
import { ProbabilisticSampler } from "./probabilistic_sampler.ts";
import { type Sampler, type SamplingInput, type SamplingResult, samplingResult } from "./sampler.ts";

/** Draws for the root of a trace. The other spans follow their parent, unless they name a rate of their own. */
export class TraceBasedRateSampler implements Sampler {
  private readonly sampleRate: number;

  constructor(
    sampleRate: number,
    private readonly errorService: Pick<ErrorService, "error">,
    private readonly probabilisticSampler = new ProbabilisticSampler(),
  ) {
    this.sampleRate = clampRate(sampleRate);
  }

  shouldSample({ spanName, attributes, parentSpan }: SamplingInput): SamplingResult {
    const { rv, th } = parentSpan?.spanContext() ?? {};
    const override = attributes.get(SpanAttributeKeys.SAMPLE_RATE_OVERRIDE);
    if (typeof override === "number") {
      return this.probabilisticSampler.sample({ probability: this.validRate(override, spanName), rv });
    }
    const inherited = maybeParentSamplingDecision(parentSpan);
    // Undefined for a root, and for the first span of an operation that has not settled its
    // sampling; both draw fresh randomness.
    return inherited === undefined
      ? this.probabilisticSampler.sample({ probability: this.sampleRate })
      : samplingResult(inherited, rv, th);
  }

  private validRate(rate: number, spanName: string): number {
    // NaN fails both comparisons, so it is reported and replaced as well.
    if (rate >= 0 && rate <= 1) return rate;
    this.errorService.error(`Invalid sample rate (${rate}) for ${spanName}`);
    return this.sampleRate;
  }
}

/** The span of a user operation is always sampled, so below it the operation decides. */
function maybeParentSamplingDecision(parentSpan: Span | undefined): boolean | undefined {
  const userOperation = asRecordedSpan(parentSpan)?.readWriteUserOperation;
  // An undefined answer from the operation must stand: falling back to the parent's own sampling
  // would retain everything below an operation.
  return userOperation ? userOperation.shouldSampleDescendants() : parentSpan?.isSampled();
}
