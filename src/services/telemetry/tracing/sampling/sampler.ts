import { randomHex } from "../../trace_ids.ts";
import type { Attributes, Span } from "../span.ts";

/** Randomness values and thresholds are the leading digits of 56-bit numbers. */
export const RANDOMNESS_DIGITS = 14;

/** A span is retained when its randomness `rv` is at least the rejection threshold `th`. */
export interface SamplingResult {
  readonly decision: "retained" | "dropped";
  readonly sampled: boolean;
  readonly rv?: string;
  readonly th?: string;
}

export interface SamplingInput {
  readonly spanName: string;
  readonly attributes: Attributes;
  readonly parentSpan?: Span;
}

export interface Sampler {
  shouldSample(input: SamplingInput): SamplingResult;
}

export function samplingResult(sampled: boolean, rv?: string, th?: string): SamplingResult {
  return { decision: sampled ? "retained" : "dropped", sampled, rv, th };
}

export function generateRandomness(): string {
  return randomHex(RANDOMNESS_DIGITS);
}

export class AlwaysRetainSampler implements Sampler {
  shouldSample(): SamplingResult {
    return samplingResult(true, generateRandomness(), "0");
  }
}
