/*
 * Runs whole interactions on an enabled SDK with fake timers and checks the contexts that reach
 * analytics, the tags on error reports, the harness global and the printed lines. A test starts
 * its interaction with `interact`, then awaits `finish`, which runs out the timers so that the
 * scope ends and its event is sent.
 */
import type { ErrorEvent } from "@sentry/core";
import { expect, it, vi } from "vitest";
import { createInteractionFixture } from "../testing/tracing_fixture.ts";
import { createTelemetrySdkLogger } from "./debug/telemetry_sdk_logger.ts";
import { createMarker } from "./markers.ts";

function setUp() {
  const fixture = createInteractionFixture();
  const { controller } = fixture;
  const interact = (work: () => void, name = "open") =>
    controller.runTracedOperation({ name }, () => {
      // A scope without a name sends no event, and `finish` would then have no context to return.
      controller.setInteractionName(name);
      work();
    });
  return { ...fixture, interact };
}

it("reports made during an interaction are recorded in it, and can fail it", async () => {
  const { errorService, installErrorHandlers, interact, finish } = setUp();
  installErrorHandlers(errorService);
  interact(() => {
    // Leaves no entry, so the single error expected below is the warning; its `failTelemetry` is
    // what makes the status "failed".
    errorService.info("not recorded");
    errorService.warning(new RangeError("slow"), { failTelemetry: true });
  });
  expect(await finish()).toMatchObject([
    { status: "failed", errors: [{ type: "RangeError", message: "slow", level: "warn", handled: true }] },
  ]);
});

it("a thrown error and its later report point to each other", async () => {
  const { errorService, installErrorHandlers, interact, finish } = setUp();
  installErrorHandlers(errorService);
  const error = new Error("broken");
  expect(() =>
    interact(() => {
      throw error;
    }),
  ).toThrow(error);
  const event: ErrorEvent = { type: undefined, event_id: "report-1", level: "error" };
  // The test service only keeps its handlers, so the test plays the sending itself. The scope
  // finds its entry by the thrown value, hence the same `error` object, and the handler writes its
  // tags into `event`.
  errorService.beforeSendHandlers[0]?.(event, { originalException: error });

  const [context] = await finish();
  expect(context?.errors).toMatchObject([
    { id: event.tags?.["telemetry_sdk.error_id"], sentryEventId: "report-1", level: "error" },
  ]);
  expect(event.tags).toMatchObject({
    "telemetry_sdk.trace_id": context?.traceId,
    "telemetry_sdk.interaction_name": "open",
  });
});

it("an interaction takes in a tracer's spans, and a last marker just before it is sent", async () => {
  const { controller, tracingApiCapture, interact, finish } = setUp();
  const harness = { interactions: [] };
  // The dispatcher reads this global when it publishes, so it must be in place before `finish`
  // sends the event.
  vi.stubGlobal("TEST_TELEMETRY_SDK", harness);
  interact(() => {
    const span = tracingApiCapture.captureTracingApiSpan({ name: "kept" });
    // `toMatchObject` also compares the length of a list, so this child would fail the test if it
    // showed up among the spans.
    span?.captureChild({ name: "discarded" })?.discard();
    span?.end("ok");
    tracingApiCapture.captureTracingApiUserOperation({ name: "export" })?.setType("pdf");
    // Naming the marker after the status shows two things at once: the callback ran before the
    // event was built, and it was given "ok".
    controller.onBeforeContextFinalized((status, mark) => mark(createMarker(status), 5));
  });
  const contexts = await finish();
  expect(contexts).toMatchObject([
    {
      spans: [{ name: "open" }, { name: "kept", status: "ok" }],
      markers: [{ name: "ok" }],
      migrationContext: { uopName: "export", uopType: "pdf", uopApp: "chrome", uopSource: "tracing_api" },
    },
  ]);
  expect(harness.interactions).toMatchObject([{ telemetryContext: contexts[0] }]);
});

it.each([
  ["off", 0],
  ["warn", 1],
  ["info", 3],
  ["debug", 6],
] as const)("the printer's level %s prints %i lines of a cancelled interaction", async (level, count) => {
  const { config, controller, interact, finish } = setUp();
  const lines: string[] = [];
  const print = (line: string) => line.startsWith("[TelemetrySdk]") && lines.push(line);
  config.logger = createTelemetrySdkLogger(level, {
    log: print,
    warn: print,
    groupCollapsed: print,
    groupEnd() {},
    table() {},
  });
  interact(() => controller.cancelInteractionEvent(), "a_name_that_is_too_long_to_fit");
  const [context] = await finish();
  expect(lines).toHaveLength(count);
  if (count === 0) return;
  // The name has 30 characters; the heading keeps the first 23 and an ellipsis, while the quoted
  // name stays whole. This line is expected at every level but "off".
  expect(lines).toContain(
    `[TelemetrySdk] %ctraceId:${context?.traceId.slice(0, 6)}%c name:a_name_that_is_too_long… cancel Execution Scope [ interaction:'a_name_that_is_too_long_to_fit' ]`,
  );
});
