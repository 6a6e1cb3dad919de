/*
 * Calls `processEvent` of both integrations directly, with the clock and the random draw mocked,
 * so that each limit can be hit exactly.
 */
import type { Event } from "@sentry/core";
import { expect, it, vi } from "vitest";
import { NoSuccessiveEventIntegration } from "./no_successive_event_integration.ts";
import { SamplingIntegration } from "./sampling_integration.ts";

it("measures the quiet time from the last event that passed, and never drops messages", () => {
  const { processEvent } = NoSuccessiveEventIntegration({ timeInMs: 2000 });
  const failure = (lineno: number): Event => ({
    exception: { values: [{ value: "boom", stacktrace: { frames: [{ lineno }] } }] },
  });
  // The event dropped at 1999 must not restart the quiet time. At 2000 the last one that passed is
  // 2000 ms old, which is no longer less than `timeInMs`; counted from 1999 it would be dropped.
  const steps: [number, Event, boolean][] = [
    [0, failure(1), true],
    [1, failure(2), true],
    [1999, failure(1), false],
    [2000, failure(1), true],
    [2000, { message: "note" }, true],
    [2000, { message: "note" }, true],
  ];
  for (const [now, event, passes] of steps) {
    vi.spyOn(Date, "now").mockReturnValue(now);
    expect(processEvent(event) !== null, `at ${now}`).toBe(passes);
  }
});

// An undefined rate means that the event was dropped. In the fourth row the error's 0.5 beats the
// tag's 1, and a draw of 0.5 is not below 0.5.
it.each<[Event, unknown, number | undefined]>([
  [{ level: "fatal" }, undefined, 0.6],
  [{ level: "warning" }, undefined, undefined],
  [{ level: "warning", tags: { customSampleRate: "0.7" } }, "text", 0.7],
  [{ level: "error", tags: { customSampleRate: "1" } }, { sampleRate: 0.5 }, undefined],
  [{ level: "info" }, { sampleRate: 7 }, 1],
])("with a draw of 0.5, %j with %j passes at the rate %s", (event, originalException, rate) => {
  vi.spyOn(Math, "random").mockReturnValue(0.5);
  const { processEvent } = SamplingIntegration({ defaultSampleRate: 0.6, defaultNonErrorSampleRate: 0.1 });
  expect(processEvent(event, { originalException })?.tags?.sampleRate).toBe(rate);
});
