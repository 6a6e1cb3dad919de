/*
 * Checks the threshold arithmetic on fixed randomness, then how a span chooses between its
 * parent's decision and a rate of its own.
 */
import { expect, it } from "vitest";
import { RecordingErrorService } from "#services/errors/testing/recording_error_service.ts";
import { createTracingFixture } from "../../testing/tracing_fixture.ts";
import { ProbabilisticSampler } from "./probabilistic_sampler.ts";
import { TraceBasedRateSampler } from "./trace_based_rate_sampler.ts";

// The threshold is the rejected share in hex: a rate of 0.5 gives 8, and randomness equal to it is
// retained. At rate 0 the threshold is capped at fourteen f digits, which the randomness here
// reaches, so only the test for a positive rate drops it.
it.each([
  [1, "0", true, "0"],
  [0, "ffffffffffffff", false, "ffffffffffffff"],
  [1e-17, "FFFFFFFFFFFFFF", true, "ffffffffffffff"],
  [0.5, "8", true, "8"],
  [0.5, "7fffffffffffff", false, "8"],
  [0.1, "e7", true, "e6666666666666"],
  [0.05, "e7", false, "f3333333333333"],
  [0.99, "03", true, "028f5c28f5c28f"],
])(
  "at the rate %d, the randomness %s is retained: %s, by the threshold %s",
  (probability, rv, sampled, th) => {
    expect(new ProbabilisticSampler().sample({ probability, rv })).toMatchObject({ sampled, rv, th });
  },
);

it.each([{ probability: 1.1 }, { probability: 1, rv: "" }, { probability: 1, rv: "0".repeat(15) }])(
  "%o is refused",
  (input) => {
    expect(() => new ProbabilisticSampler().sample(input)).toThrow("ProbabilisticSampler:");
  },
);

it("a span follows its parent, unless it names a valid rate of its own", () => {
  const errors = new RecordingErrorService();
  // A rate of 0.25 rejects 0.75, hence the threshold c, and the fixed randomness 9 falls below it:
  // the root is dropped.
  const sampler = new TraceBasedRateSampler(0.25, errors, new ProbabilisticSampler(() => "9"));
  const { tracer } = createTracingFixture({ sampler });
  const root = tracer.startRootSpan("root");
  const child = (rate?: number) =>
    tracer.startSpan("child", root, new Map([["sample_rate_override", rate]])).spanContext();

  expect(child()).toMatchObject({ traceFlags: 0, rv: "9", th: "c" });
  expect(child(0.5)).toMatchObject({ traceFlags: 1, rv: "9", th: "8" });
  // The invalid rate gives way to the sampler's 0.25, hence c again.
  expect(child(2)).toMatchObject({ traceFlags: 0, th: "c" });
  expect(errors.messages).toEqual(["Invalid sample rate (2) for child"]);
});
