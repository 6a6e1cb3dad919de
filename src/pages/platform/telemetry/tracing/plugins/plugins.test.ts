/*
 * Runs the tracing plugins against a stubbed performance timeline and a tracing fixture, and
 * checks the spans and attributes that come out. The timeline is stubbed first, since the plugins
 * register their observers while being constructed; then entries are delivered by hand and spans
 * are ended to make the plugins look at them. The exceptions test needs no timeline and calls the
 * registered error handler directly.
 */
import { expect, it, vi } from "vitest";
import { createTracingFixture } from "#services/telemetry/testing/tracing_fixture.ts";
import { serializePerformanceContext } from "#services/telemetry/tracing/performance_context.ts";
import { SpanStatus } from "#services/telemetry/tracing/span.ts";
import { DataUsagePlugin } from "./data_usage_plugin.ts";
import { InteractionLatencyPlugin } from "./interaction_latency_plugin.ts";
import { LongTaskService } from "./long_task_service.ts";
import { UnhandledExceptionsPlugin } from "./unhandled_exceptions_plugin.ts";

/** Plays the browser's performance timeline, and answers with the function that delivers entries. */
function stubTimeline() {
  type Callback = (list: { getEntries(): object[] }) => void;
  const callbacks = new Map<string, Callback>();
  class Observer {
    static supportedEntryTypes = ["event", "longtask", "resource"];
    constructor(private readonly callback: Callback) {}
    /**
     * Keyed by type, so a second observer of the same type would replace the first.
     */
    observe = ({ type }: { type: string }) => callbacks.set(type, this.callback);
  }
  vi.stubGlobal("PerformanceObserver", Observer);
  // The latency plugin counts as supported just when interactionId is found on this prototype.
  vi.stubGlobal("PerformanceEventTiming", { prototype: { interactionId: 0 } });
  vi.stubGlobal("window", new EventTarget());
  return (type: string, ...entries: object[]) => callbacks.get(type)?.({ getEntries: () => entries });
}

it("a span counts the requests within it, and the long tasks that end in it", () => {
  const deliver = stubTimeline();
  const { provider, tracer, errorService, attrsOf } = createTracingFixture();
  provider.addPlugin(new LongTaskService(errorService));
  provider.addPlugin(new DataUsagePlugin(errorService));
  const resource = (responseEnd: number, transferSize: number, bodySize: number) => ({
    startTime: 100,
    responseEnd,
    transferSize,
    encodedBodySize: bodySize,
    decodedBodySize: bodySize,
  });
  // In order: a transferred request, a cached one, an opaque one, and one that ends at 201, after
  // the span, and is not counted.
  deliver(
    "resource",
    resource(150, 700, 500),
    resource(150, 0, 500),
    resource(150, 0, 0),
    resource(201, 9, 9),
  );
  // The first task ends at 130, inside the span from 100 to 200; the second ends at 250 and is
  // left out.
  deliver("longtask", { startTime: 60, duration: 70 }, { startTime: 190, duration: 60 });
  const context = tracer
    .startRootSpan("load", { startTime: 100 })
    .end(SpanStatus.OK, 200)
    .createPerformanceContext();

  expect(attrsOf("load")).toMatchObject({ long_task_count: 1, "data_usage.requests": 3 });
  // The finish of 200 appears as 100, since the metrics count from the offset of 100.
  expect(serializePerformanceContext(context)).toEqual({
    metrics: { start: 0, finish: 100 },
    metrics_offset_time: 100,
    long_tasks_count: 1,
    long_tasks_duration: 70,
    total_transfer_size_bytes: 700,
    total_requests: 3,
    total_cached_requests: 1,
    total_opaque_requests: 1,
  });
});

it("a user operation gets the slowest event of the interaction that covers its start", () => {
  const deliver = stubTimeline();
  const { provider, tracer, errorService, exported } = createTracingFixture();
  const plugin = new InteractionLatencyPlugin(errorService, provider);
  provider.addPlugin(plugin);
  const operate = (name: string, startTime: number) =>
    tracer.startRootSpan("step", { startTime, startUserOperation: { name } }).end();

  // One interaction with four events, whose latency must become 300 and not the first or last
  // duration.
  deliver("event", ...[40, 300, 300, 16].map((duration) => ({ interactionId: 7, startTime: 10, duration })));
  // Id 0 is no interaction, however long it lasts. Id 8 runs from 20 to 110 and also covers the
  // start at 30, but 300 beats 90.
  deliver(
    "event",
    { interactionId: 0, startTime: 0, duration: 900 },
    { interactionId: 8, startTime: 20, duration: 90 },
  );
  operate("covered", 30);
  operate("uncovered", 400);
  // The observer's report has to run first, since no pass is scheduled while the queue of
  // interactions is empty.
  vi.runAllTimers();

  const latencies = exported.filter(({ name }) => name === "interaction_latency");
  expect(latencies).toMatchObject([
    { startTime: 10, duration: 300, links: [{ traceContext: exported[0]?.spanContext() }] },
  ]);
  expect(plugin.slowestInteractions).toMatchObject([{ interactionId: 7, userOperationName: "covered" }]);
});

it("an unhandled exception fails the open spans, a handled one does not", () => {
  const { provider, tracer, errorService, exported, attrsOf } = createTracingFixture();
  provider.addPlugin(new UnhandledExceptionsPlugin(errorService));
  const report = (handled: boolean) =>
    errorService.beforeSendHandlers[0]?.(
      {
        type: undefined,
        event_id: "report-1",
        exception: { values: [{ mechanism: { type: "onerror", handled } }] },
      },
      {},
    );
  // The child ends at once while its root stays open, and nothing is exported yet.
  tracer.startSpan("done", tracer.startRootSpan("open")).end();

  report(true);
  expect(exported).toEqual([]);
  // The handler hands the event back, so failing the spans does not swallow the report.
  expect(report(false)).toHaveProperty("event_id");
  // The child had ended before the exception, so it keeps its name and status.
  expect(exported).toMatchObject([
    { name: "open.unhandled_exception", status: "error" },
    { name: "done", status: "ok" },
  ]);
  expect(attrsOf("open.unhandled_exception")).toMatchObject({
    unhandled_exception: true,
    sentry_event_id: "report-1",
  });
});
