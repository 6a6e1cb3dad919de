/*
 * Holds one span of an interaction. The id, the start time and both offsets are fixed at creation,
 * while name, attributes, status and end time can change until the span is closed by other code.
 * The scope counts the span as open for as long as `finalized` is false.
 */
import type { Disposer } from "#base/disposables.ts";
import { tracingIdGenerator } from "../../trace_ids.ts";
import type { InteractionSpanStatus } from "../interaction_payload.ts";

export type InteractionAttributes = ReadonlyMap<string, string | number | boolean | null | undefined>;

interface Parent {
  readonly spanId: string;
  readonly startTime: number;
}

/** A piece of an interaction. Unlike a tracer's span, it travels inside the interaction's event. */
export class InteractionSpanRecord {
  readonly spanId = tracingIdGenerator.generateSpanId();
  readonly startTime = performance.now();
  readonly parentSpanId: string;
  readonly rootOffsetStartMs: number;
  readonly parentOffsetStartMs: number;
  readonly attributes = new Map<string, string | number | boolean>();
  status: InteractionSpanStatus = "unset";
  finalized = false;
  endTime: number | undefined;
  cancelTimeout: Disposer | undefined;

  constructor(
    public name: string,
    readonly timeoutMs: number,
    { root, parent = root }: { root: Parent; parent?: Parent },
    readonly onFinalized: () => void,
  ) {
    this.parentSpanId = parent.spanId;
    // With the root started at 100 ms, the parent at 140 and this span at 150, the root offset is
    // 50 and the parent offset 10. Without a parent both are 50.
    this.rootOffsetStartMs = this.startTime - root.startTime;
    this.parentOffsetStartMs = this.startTime - parent.startTime;
  }

  /** An absent value removes the attribute. */
  setAttributes(attributes: InteractionAttributes): void {
    for (const [name, value] of attributes) {
      if (value == null) this.attributes.delete(name);
      else this.attributes.set(name, value);
    }
  }
}
