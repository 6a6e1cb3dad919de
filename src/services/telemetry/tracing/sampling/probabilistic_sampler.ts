import { checkArgument } from "#base/preconditions.ts";
import { generateRandomness, RANDOMNESS_DIGITS, type SamplingResult, samplingResult } from "./sampler.ts";

const RANGE = 2n ** 56n;
const DECIMALS = 15;

/** Decides by a threshold, so that a trace retained at one rate is retained at every higher rate too. */
export class ProbabilisticSampler {
  constructor(private readonly rvGenerator = generateRandomness) {}

  sample({ probability, rv = this.rvGenerator() }: { probability: number; rv?: string }): SamplingResult {
    checkArgument(
      probability >= 0 && probability <= 1,
      "ProbabilisticSampler: probability must be in [0,1], got: {}",
      probability,
    );
    checkArgument(
      /^[\da-f]{1,14}$/i.test(rv),
      "ProbabilisticSampler: rv must be a hex string with 1–14 characters, got: {}",
      rv,
    );

    const threshold = rejectionThreshold(probability);
    const randomness = BigInt(`0x${rv.padEnd(RANDOMNESS_DIGITS, "0")}`);
    const th = threshold.toString(16).padStart(RANDOMNESS_DIGITS, "0").replace(/0+$/, "") || "0";
    return samplingResult(probability > 0 && randomness >= threshold, rv, th);
  }
}

/** Goes through decimal digits, so that every system arrives at the same threshold for a rate such as 0.1. */
function rejectionThreshold(probability: number): bigint {
  const rejected = BigInt((1 - probability).toFixed(DECIMALS).replace(".", ""));
  const threshold = (rejected * RANGE) / 10n ** BigInt(DECIMALS);
  return threshold < RANGE ? threshold : RANGE - 1n;
}
