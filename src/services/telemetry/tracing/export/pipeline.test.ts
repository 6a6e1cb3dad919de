/*
 * Checks the path of spans from a tracer to their export, with a fixture that supplies the tracer,
 * the names handed on and the exported spans. The first group covers when a trace leaves and how
 * it is printed. The second passes recorded spans by hand to an `OTLPExporter` with a fake `send`,
 * and looks at the payload or the reported errors.
 */
import { describe, expect, it, vi } from "vitest";
import { createTracingFixture } from "../../testing/tracing_fixture.ts";
import { TracerProviderImpl } from "../recording/tracer_provider_impl.ts";
import { type AttributeValue, SpanStatus } from "../span.ts";
import { ConsoleSpanExporter } from "./console_span_exporter.ts";
import { LazySpanProcessor } from "./lazy_pipeline.ts";
import { OTLPExporter, type SendSpans } from "./otlp_exporter.ts";
import type { SpanProcessor } from "./span_processor.ts";

describe("a trace", () => {
  it("is handed on after its last span, without what was aborted", () => {
    const { tracer, names } = createTracingFixture();
    const root = tracer.startRootSpan("root");
    const [slow, givenUp] = [tracer.startSpan("slow", root), tracer.startSpan("given_up", root)];
    // One child has ended and one is still open when their parent is aborted, so the test covers
    // both.
    tracer.startSpan("ended_below", givenUp).end();
    tracer.startSpan("open_below", givenUp);
    slow.addEvent("halfway");
    givenUp.abort();
    root.end();
    expect(names()).toEqual([]);
    // For this to release the trace, the abort must also have closed `open_below`; otherwise one
    // span would still be open.
    slow.end();
    // A span that starts under an aborted parent after the trace has left must not appear either.
    tracer.startSpan("late_below", givenUp).end();
    expect(names()).toEqual(["root", "slow", "halfway"]);
  });

  it("loses none of the children that start after it has left", () => {
    const { tracer, names } = createTracingFixture();
    const root = tracer.startRootSpan("root");
    root.end();
    // The array is built before the loop runs, so both late children are open at the same time,
    // and the end of the first must not lose the second.
    for (const late of [tracer.startSpan("first", root), tracer.startSpan("second", root)]) late.end();
    expect(names()).toEqual(["root", "first", "second"]);
  });

  it("waits for a pipeline that is loading, and leaves once however often it is flushed", async () => {
    const { processor, errorService, names } = createTracingFixture();
    const loading = Promise.withResolvers<SpanProcessor>();
    const lazy = new LazySpanProcessor(loading.promise, errorService);
    const tracer = new TracerProviderImpl({ processor: lazy }, { errorService }).getTracer("test");
    const root = tracer.startRootSpan("root");
    tracer.startSpan("child", root).end();
    // Both flushes start while the pipeline is loading, so they wait for it and then run after the
    // queued spans have been replayed.
    const flushes = [tracer.flush(), tracer.flush()];
    loading.resolve(processor);
    await Promise.all(flushes);
    expect(names()).toEqual([]);
    root.end();
    expect(names()).toEqual(["root", "child"]);
  });

  it("is printed as nested groups", () => {
    const { tracer, exported } = createTracingFixture();
    const root = tracer.startRootSpan("root");
    root.addEvent("seen", { startTime: 4 });
    root.end(SpanStatus.OK, 9.6);
    const lines: string[] = [];
    const open = (label: string) => lines.push(`<${label}`);
    new ConsoleSpanExporter({
      group: open,
      groupCollapsed: open,
      groupEnd: () => lines.push(">"),
      table() {},
    }).export(exported);
    // 9.6 ms is rounded to 10, and the event shows its start relative to the root, 4 ms, instead
    // of a duration. Each attribute group closes before the children begin.
    expect(lines.join("")).toBe(
      "<[OpenTelemetryClient]: root - 10ms<Attributes><[ChildEvent]: seen - 4ms<Attributes>>>",
    );
  });
});

describe("the OTLP exporter", () => {
  function setUp(send: SendSpans, concurrencyLimit?: number) {
    const fixture = createTracingFixture({ globalAttrs: new Map([["service.name", "app"]]) });
    return {
      ...fixture,
      exporter: new OTLPExporter({ errorService: fixture.errorService, send, concurrencyLimit }),
    };
  }

  it("writes one resource for each scope, in a collector's JSON", () => {
    const send = vi.fn<SendSpans>();
    const { provider, tracer, exporter, exported } = setUp(send);
    // These values take different branches of the conversion: `absent` must vanish, while
    // `endless` and the `undefined` in the list become `{}`.
    const values: Record<string, AttributeValue> = {
      whole: 3,
      part: 2.5,
      endless: 1 / 0,
      absent: undefined,
      list: [true, undefined],
      record: { a: "b" },
    };
    const root = tracer.startRootSpan("root", new Map(Object.entries(values)));
    // A second tracer gives the child another scope but the same trace, which yields two
    // resources.
    provider
      .getTracer("other")
      .startSpan("child", root, { links: [{ traceContext: root.spanContext() }] })
      .end();
    root.end(SpanStatus.ERROR, 1500);
    exporter.export(exported);

    const { traceId, spanId } = root.spanContext();
    // The round trip through JSON leaves what a collector would receive, without fields that are
    // `undefined`, such as the root's parent id.
    const [first, second] = JSON.parse(JSON.stringify(send.mock.lastCall?.[0])).resourceSpans;
    expect(first.scopeSpans[0].spans).toEqual([
      {
        traceId: expect.stringMatching(/^[\da-f]{32}$/),
        spanId: expect.stringMatching(/^[\da-f]{16}$/),
        name: "root",
        kind: 3,
        startTimeUnixNano: 1_700_000_000e9,
        endTimeUnixNano: 1_700_000_001.5e9,
        attributes: [
          { key: "whole", value: { intValue: 3 } },
          { key: "part", value: { doubleValue: 2.5 } },
          { key: "endless", value: {} },
          { key: "list", value: { arrayValue: { values: [{ boolValue: true }, {}] } } },
          { key: "record", value: { kvlistValue: { values: [{ key: "a", value: { stringValue: "b" } }] } } },
          { key: "span_type", value: { stringValue: "span" } },
        ],
        droppedAttributesCount: 0,
        events: [],
        droppedEventsCount: 0,
        status: { code: 2 },
        links: [],
        droppedLinksCount: 0,
      },
    ]);
    expect(second).toMatchObject({
      resource: { attributes: [{ key: "service.name", value: { stringValue: "app | other" } }] },
      scopeSpans: [
        {
          scope: { name: "other" },
          spans: [{ traceId, parentSpanId: spanId, links: [{ traceId, spanId }] }],
        },
      ],
    });
  });

  // The two rows lie on either side of a tolerance: the 9 s jump leaves the start time as it was,
  // and the 11 s jump shifts it in full.
  it.each([
    [9, 0],
    [11, 11],
  ])("follows a jump of the wall clock of %i s by %i s", (jump, followed) => {
    const send = vi.fn<SendSpans>();
    const { tracer, exporter, exported } = setUp(send);
    tracer.addEvent("tick");
    vi.setSystemTime(Date.now() + jump * 1000);
    exporter.export(exported);
    expect(send.mock.lastCall?.[0].resourceSpans[0]?.scopeSpans[0]?.spans[0]?.startTimeUnixNano).toBe(
      (1_700_000_000 + followed) * 1e9,
    );
  });

  it("drops what exceeds its limit, and buffers what it fails to send", async () => {
    const sending = Promise.withResolvers<void>();
    const { tracer, exporter, exported, errorService } = setUp(() => sending.promise, 1);
    const buffer = { add: vi.fn() };
    exporter.setBuffer(buffer);
    tracer.addEvent("tick");
    exporter.export(exported);
    // The first send is still pending and the limit is 1, so this batch is refused at once. That
    // is why the limit message comes first below.
    exporter.export(exported);
    sending.reject(new Error("refused"));
    // Lets the rejection pass through the chained promises before the checks.
    await vi.advanceTimersByTimeAsync(0);

    expect(errorService.messages).toEqual([
      "OTLPExporter: Concurrency Limit Reached",
      "OTLPExporter: Unable to send spans refused",
    ]);
    // The payload that failed to send is buffered; the refused batch isn't.
    expect(buffer.add).toHaveBeenCalledOnce();
    // A failed send must free its place too.
    expect(exporter.hasExportCapacity()).toBe(true);
  });
});
