/*
 * Sorts spans into those that can be printed now and those whose parent hasn't been printed yet,
 * then prints each printable one together with its waiting descendants. `export` fills the map of
 * waiting children, and `logTrace` empties it while walking down the tree. The ids of printed
 * spans are kept, so that a child arriving in a later call is printed at once, in a group of its
 * own.
 */
import { isObject } from "#base/guards.ts";
import { isUserOperationSpan, type RecordedSpan, SpanAttributeKeys, SpanType } from "../recorded_span.ts";
import type { SpanExporter } from "./span_processor.ts";

type Output = Pick<Console, "group" | "groupCollapsed" | "groupEnd" | "table">;

/** Prints each trace as nested groups. */
export class ConsoleSpanExporter implements SpanExporter {
  /** Spans that wait for their parent to be printed. */
  private readonly childrenSpanIdsByParent = new Map<string, RecordedSpan[]>();
  private readonly loggedSpanIds = new Set<string>();

  constructor(private readonly output: Output = console) {}

  export(spans: readonly RecordedSpan[]): void {
    const roots: RecordedSpan[] = [];
    for (const span of spans) {
      const { parentSpanId } = span;
      if (!parentSpanId || this.loggedSpanIds.has(parentSpanId)) {
        roots.push(span);
      } else {
        const siblings = this.childrenSpanIdsByParent.get(parentSpanId) ?? [];
        this.childrenSpanIdsByParent.set(parentSpanId, [...siblings, span]);
      }
    }
    // Printing starts after the whole batch is sorted, so a child is nested under its parent
    // whichever of the two comes first.
    for (const root of roots) this.logTrace(root, "groupCollapsed");
  }

  async flush(): Promise<void> {}

  async shutdown(): Promise<void> {}

  private logTrace(span: RecordedSpan, openGroup: "group" | "groupCollapsed"): void {
    const { output } = this;
    const { spanId } = span.spanContext();
    output[openGroup](labelOf(span));
    output.groupCollapsed("Attributes");
    // Objects become JSON text, so that each attribute fills one table cell.
    const attrs = Array.from(span.attrs, ([key, value]) => [
      key,
      isObject(value) ? JSON.stringify(value) : value,
    ]);
    // Attributes come last, so one called `name` replaces the span's name in the table.
    output.table({ name: span.name, spanDuration: `${span.duration}ms`, ...Object.fromEntries(attrs) });
    output.groupEnd();
    for (const child of this.childrenSpanIdsByParent.get(spanId) ?? []) this.logTrace(child, "group");
    output.groupEnd();
    this.childrenSpanIdsByParent.delete(spanId);
    this.loggedSpanIds.add(spanId);
  }
}

function labelOf(span: RecordedSpan): string {
  const childTag = span.spanType === SpanType.EVENT ? "[ChildEvent]: " : "[ChildSpan]: ";
  const tag = span.parentSpanId ? childTag : "[OpenTelemetryClient]: ";
  const operation = isUserOperationSpan(span) ? "User Operation - " : "";
  // A start relative to the parent takes precedence over the duration. A value of 9.6 reads as
  // `10ms`, and one that isn't a number is left out.
  const time = span.attrs.get(SpanAttributeKeys.PARENT_RELATIVE_START_MS) ?? span.duration;
  return `${tag}${operation}${span.name}${typeof time === "number" ? ` - ${Math.round(time)}ms` : ""}`;
}
