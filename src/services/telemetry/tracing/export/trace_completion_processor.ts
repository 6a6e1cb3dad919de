import type { RecordedSpan } from "../recorded_span.ts";
import { ForwardingSpanProcessor } from "./span_processor.ts";

interface OpenTrace {
  openSpans: number;
  readonly spans: Set<RecordedSpan>;
  /** Several where spans start late, under parents that have been handed on already. */
  readonly roots: RecordedSpan[];
}

/** Holds a trace until its last span has ended: up to then, an abort can still take back any part of it. */
export class TraceCompletionProcessor extends ForwardingSpanProcessor {
  private readonly traces = new Map<string, OpenTrace>();

  override onSpanStart(span: RecordedSpan): void {
    const { traceId } = span.spanContext();
    const trace: OpenTrace = this.traces.get(traceId) ?? { openSpans: 0, spans: new Set(), roots: [] };
    this.traces.set(traceId, trace);
    trace.openSpans++;
    trace.spans.add(span);
    if (!span.parentSpan || !trace.spans.has(span.parentSpan)) trace.roots.push(span);
    super.onSpanStart(span);
  }

  override process(spans: readonly RecordedSpan[]): void {
    for (const span of spans) {
      const { traceId } = span.spanContext();
      const trace = this.traces.get(traceId);
      if (!trace || --trace.openSpans > 0) continue;
      this.traces.delete(traceId);
      super.process(trace.roots.flatMap((root) => pruneAndUnlink(root, root.parentSpan?.aborted ?? false)));
    }
  }
}

/** The spans of a tree that are to be exported, depth first, each followed by its events. */
function pruneAndUnlink(span: RecordedSpan, hasAbortedAncestor: boolean): RecordedSpan[] {
  const isAborted = hasAbortedAncestor || span.aborted;
  const own = !isAborted && span.isSampled() ? [span, ...span.childEvents] : [];
  const descendants = span.childSpans.flatMap((child) => pruneAndUnlink(child, isAborted));
  span.parentSpan = undefined;
  span.childSpans = [];
  return [...own, ...descendants];
}
