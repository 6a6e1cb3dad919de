/*
 * Checks spans, tracers and plugins together through a fixture that collects exported spans and
 * reported errors. Timers are driven by hand, so timeouts and deferred ends run only when a test
 * advances them. Most expectations look at what was exported or reported rather than at internal
 * state, which also covers the path through plugins and processor.
 */
import { describe, expect, it, vi } from "vitest";
import { createTracingFixture } from "../../testing/tracing_fixture.ts";
import { FrameRateTracker } from "../frames/frame_rate_tracker.ts";
import { TracingPluginName } from "../plugins/plugin.ts";
import { TrackUserOperationStarted } from "../plugins/track_user_operation_started.ts";
import { SpanStatus } from "../span.ts";

describe("a span", () => {
  it("ends once, and takes nothing afterwards", () => {
    const { tracer, exported, attrsOf } = createTracingFixture();
    const span = tracer.startRootSpan("save", new Map([["a", 1]]));
    const onEnd = vi.fn();
    span.addOnEnd(onEnd);
    const utils = span.end(SpanStatus.ERROR, new Map([["b", 2]]), 25);

    // The lock drops the attribute and the status, and the second `end` returns the first one's
    // utils, so the end time of 99 has no effect.
    expect(span.setAttribute("late", true).setStatus(SpanStatus.OK).end(SpanStatus.OK, 99)).toBe(utils);
    span.addOnEnd(onEnd);
    // The callback runs once at the end and once more when it is added late, both times with the
    // same utils.
    expect(onEnd.mock.calls).toEqual([[utils], [utils]]);
    expect(exported).toMatchObject([{ status: "error", duration: 25 }]);
    expect(attrsOf("save")).toEqual({ a: 1, b: 2, span_type: "span" });
    // A timer left over here would mean that ending no longer cancels the timeout.
    expect(vi.getTimerCount()).toBe(0);
  });

  // The first row shows that 0 selects the default timeout instead of ending the span at once.
  it.each([
    [0, 120_000],
    [50, 50],
  ])("with the timeout %i ends by itself after %i ms", (timeout, duration) => {
    const { tracer, exported } = createTracingFixture();
    tracer.startRootSpan("load", { timeout });
    vi.runAllTimers();
    expect(exported).toMatchObject([{ name: "load.timed_out", status: "ok", duration }]);
  });

  it("is frozen by a deferred end, which an abort can still overtake", () => {
    const { tracer, names, attrsOf } = createTracingFixture();
    const [kept, aborted] = [tracer.startRootSpan("kept"), tracer.startRootSpan("aborted")];
    const onEnd = vi.fn();
    kept.endOnNextCycle({ attrs: new Map([["given", 1]]), onEnd });
    // Dropped, because the deferred end has already locked the span, while `given` is written when
    // the timer lifts the lock.
    kept.setAttribute("late", 1);
    aborted.endOnNextCycle({ onEnd });
    // The pending timer finds the span aborted and returns, so `onEnd` is called for `kept` alone.
    aborted.abort();
    vi.advanceTimersByTime(0);
    expect(names()).toEqual(["kept"]);
    expect(attrsOf("kept")).toEqual({ given: 1, span_type: "span" });
    expect(onEnd).toHaveBeenCalledOnce();
  });

  it("places its events relative to itself, also in its performance context", () => {
    const { tracer, attrsOf, errorService } = createTracingFixture();
    const span = tracer.startRootSpan("open", { startTime: 100 });
    span.addEvent("fetched", { startTime: 130.4, eventType: "network" });
    // The constructor of the event throws, but the span reports that and carries on, so no metric
    // appears for it below.
    span.addEvent("");
    const { createPerformanceContext } = span.end(SpanStatus.OK, 200);

    expect(attrsOf("fetched")).toEqual({
      span_type: "event",
      parent_relative_start_ms: 30,
      parent_start: 100,
      event_type: "network",
    });
    expect(errorService.messages).toEqual(["Event name cannot be empty"]);
    const { metrics = [] } = createPerformanceContext({ customMetrics: new Map([["drawn", 150]]) });
    // Metrics stand in the order of their sources, not sorted by time: start, events, custom
    // metrics, finish. The offset of 30.4 is rounded to 30.
    expect([...metrics].join(" ")).toBe("start,0 fetched,30 drawn,50 finish,100");
    // One millisecond before the start at 100 is enough to replace the whole context with a
    // failure reason.
    expect(createPerformanceContext({ customMetrics: new Map([["early", 99]]) })).toEqual({
      failureReason: "Invalid metric: adjusted time must not be negative",
    });
    expect(errorService.reports.at(-1)).toMatchObject({ level: "warning", params: { sampleRate: 0.0002 } });
  });

  it("measures the frames of the time in which the document is visible", () => {
    // Holds the callback of the pending animation frame, so the test can play the browser and
    // choose the timestamps itself.
    let nextFrame: ((timestamp: number) => void) | undefined;
    const document = Object.assign(new EventTarget(), { visibilityState: "visible" });
    const frames = {
      requestAnimationFrame(callback: (timestamp: number) => void) {
        nextFrame = callback;
        return 1;
      },
      cancelAnimationFrame: () => (nextFrame = undefined),
    };
    const { tracer, attrsOf } = createTracingFixture(
      {},
      { frameRate: () => new FrameRateTracker(frames, document) },
    );
    const span = tracer.startRootSpan("scroll", { performance: { observeFrameRate: true } });
    for (const time of [0, 10]) nextFrame?.(time);
    // Hiding the document breaks the run of frames, so the gap from 10 to 900 must not count as
    // one long frame.
    for (const visibilityState of ["hidden", "visible"]) {
      Object.assign(document, { visibilityState }).dispatchEvent(new Event("visibilitychange"));
    }
    for (const time of [900, 930]) nextFrame?.(time);
    span.end();

    // The frames last 10 and 30 ms, so the mean is 20 and the population deviation 10. The sample
    // deviation would be about 14.1.
    expect(attrsOf("scroll")).toMatchObject({
      frame_count: 2,
      frame_duration_mean: 20,
      frame_duration_standard_deviation: 10,
      long_frame_duration: 40,
    });
    // Ending the span must also cancel the frame request, or the tracker would go on running.
    expect(nextFrame).toBeUndefined();
  });
});

describe("a tracer", () => {
  it("fails the span of a body that fails, and passes the error on", async () => {
    const { tracer, exported } = createTracingFixture();
    const error = new Error("broken");
    expect(tracer.wrapRootSync("add", (a: number, b: number) => a + b)([1, 2])).toBe(3);
    expect(() => tracer.runRootSync("sync", () => JSON.parse("{"))).toThrow(SyntaxError);
    await expect(tracer.runRootAsync("async", () => Promise.reject(error))).rejects.toBe(error);
    expect(exported.map(({ status }) => status)).toEqual(["ok", "error", "error"]);
  });

  it("reports a span that it cannot start, and gives one that does nothing", () => {
    const { provider, tracer, errorService, spanNamed } = createTracingFixture();
    const inheriting = provider.getInheritingTracer();
    // An inheriting tracer has no scope of its own and a root span has no parent to take one from.
    // The caller still gets a usable span, only one that records nothing.
    expect(inheriting.startRootSpan("orphan").isRecording()).toBe(false);
    expect(errorService.messages).toEqual([
      expect.stringContaining("No instrumentation scope found for 'orphan'"),
    ]);

    // With a parent, the child takes over the parent's scope.
    tracer.runRootSync("parent", (span) => inheriting.startSpan("child", span).end());
    expect(spanNamed("child")?.instrumentationScope).toBe("test");
  });
});

describe("a provider's plugins", () => {
  it("are unique by name, and one that throws stops nothing", () => {
    const { provider, tracer, errorService, names } = createTracingFixture();
    const onSpanEnd = vi.fn(() => JSON.parse("{"));
    // The second NoOp plugin is refused, while both DevTool plugins are accepted. That leaves
    // three plugins, hence three reports when the span ends.
    for (const name of [TracingPluginName.NO_OP, TracingPluginName.DEV_TOOL]) {
      provider.addPlugin({ name, onSpanEnd });
      provider.addPlugin({ name, onSpanEnd });
    }
    tracer.startRootSpan("work").end();
    expect(names()).toEqual(["work"]);
    expect(errorService.messages).toEqual([
      "Plugin already exists: NoOp",
      ...Array(3).fill(expect.stringMatching(/^Plugin.onSpanEnd error/)),
    ]);
  });

  it("tell a host that connects late of the latest twenty user operations", async () => {
    const { provider, tracer, errorService } = createTracingFixture();
    provider.addPlugin(new TrackUserOperationStarted(errorService));
    // Two more than the queue holds, so operations 1 and 2 are pushed out before the host
    // connects.
    for (let index = 1; index <= 22; index++)
      tracer.startRootSpan("step", { startUserOperation: { name: `${index}` } });
    const told: number[] = [];
    provider.setHostRpcTelemetryClient({
      trackUserOperationStarted: async ({ userOperationName }) => told.push(Number(userOperationName)),
    });
    // Each queued send waits for the one before it, so the promises need a chance to run before
    // the list is complete.
    await vi.advanceTimersByTimeAsync(0);
    // Newest first, from 22 down to 3.
    expect(told).toEqual(Array.from({ length: 20 }, (_, index) => 22 - index));
  });
});
