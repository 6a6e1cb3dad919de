/*
 * Drives user operations through the tracer and checks what the fixture's exporter receives. The
 * cases cover the time, status and name an operation ends with, the attributes it passes on,
 * abortion and nesting. Times are passed to end or produced by advancing fake timers, so the
 * expected values are exact.
 */
import { describe, expect, it, vi } from "vitest";
import { createTracingFixture } from "../../testing/tracing_fixture.ts";
import { TraceBasedRateSampler } from "../sampling/trace_based_rate_sampler.ts";
import { SpanStatus } from "../span.ts";

describe("a user operation", () => {
  it("ends at the time of its latest descendant, and hands its type down", () => {
    const { provider, tracer, spanNamed, attrsOf } = createTracingFixture();
    provider.setUserOperationContextProvider({ deriveContext: () => new Map([["page", "home"]]) });
    const click = tracer.startRootSpan("click", {
      startUserOperation: { name: "export", performance: { trackDescendantTiming: true } },
    });
    const operation = click.userOperation();
    const onEnd = vi.fn();
    // The metric is present only if upload's timing was recorded before this callback ran.
    operation.addOnEnd((utils) => onEnd(utils.createPerformanceContext().metrics?.get("upload_end")));
    tracer.startSpan("upload", click).end(SpanStatus.OK, 80);
    // Added before the type is set, so the type expected on it below comes from the spreading at
    // the end.
    operation.addEvent("chosen");
    operation.setType("pdf");
    // The last running descendant, so the operation ends here, yet at 80, the later of 80 and 30.
    click.end(SpanStatus.OK, 30);

    expect(spanNamed("export")).toMatchObject({
      endTime: 80,
      status: "ok",
      instrumentationScope: "telemetry.user_operation",
    });
    expect(attrsOf("export")).toMatchObject({ is_uop: true, uop_persist: true, page: "home" });
    // Compared in full, which shows that the page from the context and the operation's marks stay
    // off an ordinary descendant.
    expect(attrsOf("upload")).toEqual({ span_type: "span", user_operation: "export", uop_attr_type: "pdf" });
    expect(attrsOf("chosen")).toMatchObject({ page: "home", user_operation: "export", uop_attr_type: "pdf" });
    expect(onEnd.mock.calls).toEqual([[80]]);
  });

  // An error ends the operation at 10 unless the callback returns true; a callback that throws
  // ignores nothing. A timeout at 50 changes the name, or the status under errorOnTimeout.
  it.each([
    ["fails", {}, { name: "export", status: "error", endTime: 10 }],
    ["fails", { ignoreDescendantError: () => true }, { name: "export", status: "ok", endTime: 100 }],
    [
      "fails",
      { ignoreDescendantError: () => JSON.parse("{") },
      { name: "export", status: "error", endTime: 10 },
    ],
    ["hangs", {}, { name: "export.timed_out", status: "ok", endTime: 50 }],
    ["hangs", { errorOnTimeout: true }, { name: "export", status: "error", endTime: 50 }],
  ])("whose descendant %s, with %o, ends as %o", (fate, options, outcome) => {
    const { tracer, exported } = createTracingFixture();
    const click = tracer.startRootSpan("click", { startUserOperation: { name: "export", ...options } });
    const upload = tracer.startSpan("upload", click, { timeout: 50 });
    if (fate === "fails") upload.end(SpanStatus.ERROR, 10);
    vi.advanceTimersByTime(100);
    // Happens at 100, when a failed or timed-out operation has already ended, so it decides the
    // outcome only where the error was ignored.
    click.end();
    expect(exported[0]).toMatchObject(outcome);
  });

  it("is aborted with the last of its descendants", () => {
    const { tracer, exported } = createTracingFixture();
    const click = tracer.startRootSpan("click", { startUserOperation: { name: "export" } });
    const [onEnd, onAbort] = [vi.fn(), vi.fn()];
    click.userOperation().addOnEnd(onEnd);
    click.userOperation().addOnAbort(onAbort);
    // Click is the sole descendant, so no end time is left and the operation aborts.
    click.abort();
    expect(onAbort).toHaveBeenCalledOnce();
    expect(onEnd).not.toHaveBeenCalled();
    expect(exported).toEqual([]);
    expect(vi.getTimerCount()).toBe(0);
  });

  it("is exported at any rate, below the operation that encloses and waits for it", () => {
    const { tracer, names, spanNamed } = createTracingFixture({
      sampler: new TraceBasedRateSampler(0, console),
    });
    const outer = tracer.startRootSpan("outer_step", { startUserOperation: { name: "outer" } });
    // At rate 0 outer_step is dropped, so inner hangs from the span of outer, which its rate
    // override keeps.
    const inner = tracer.startSpan("inner_step", outer, { startUserOperation: { name: "inner" } });
    // Leaves outer open, since the span of inner is still running; both end at 70.
    outer.end();
    inner.end(SpanStatus.OK, 70);
    expect(names()).toEqual(["outer", "inner"]);
    expect(spanNamed("inner")?.parentSpanId).toBe(spanNamed("outer")?.spanContext().spanId);
    expect(spanNamed("outer")?.endTime).toBe(70);
  });
});
