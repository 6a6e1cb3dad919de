import { uuidV7 } from "#base/ids.ts";
import type { AnalyticsEventDefinition } from "#services/analytics/events/definition.ts";
import { tracingIdGenerator } from "../../trace_ids.ts";
import type { DomainContext } from "../domain_contexts.ts";
import type {
  InteractionErrorLevel,
  InteractionStatus,
  SampleContext,
  StatusDescription,
  TelemetryContextPayload,
  UserOperationSource,
} from "../interaction_payload.ts";
import type { Marker, RecordedMarker } from "../markers.ts";
import type { InteractionSpanRecord } from "./interaction_span_record.ts";
import { TimeoutController } from "./timeout_controller.ts";

/** An analytics event that was tracked during an interaction. */
export interface TrackEventRecord {
  readonly eventId: string;
  readonly event: string;
  readonly properties: unknown;
  readonly timestamp: string;
}

export interface ErrorEntry {
  readonly id: string;
  readonly type: string;
  readonly message: string | undefined;
  readonly spanId: string;
  readonly timeMs: number;
  level?: InteractionErrorLevel;
  handled?: boolean;
  sentryEventId?: string;
}

export interface ReplacedUserOperation {
  readonly name: string;
  type?: string;
}

/** The last chance to add markers to a scope, just before it is sent or dropped. */
export type BeforeFinalizedCallback = (
  status: InteractionStatus,
  markWithTime: (marker: Marker, time: number) => void,
) => void;

/** An execution scope: all that is gathered about one interaction. Times are on the monotonic clock. */
export class TelemetryContextStore {
  readonly eventId = uuidV7();
  readonly traceId = tracingIdGenerator.generateTraceId();
  readonly spanId = tracingIdGenerator.generateSpanId();
  readonly timeoutController: TimeoutController;

  status: InteractionStatus = "unset";
  statusDescription: StatusDescription | undefined;
  endTime: number | undefined;
  lastActivityTime: number | undefined;
  /** After a success by markers, the scope waits one idle period for trailing spans and events. */
  pendingFinalIdleTimeout = false;
  /** From then on it takes nothing new. */
  sendEventScheduled = false;
  released = false;

  /** A scope that nothing names sends no event. */
  interactionName: string | undefined;
  interactionEvent: { definition: AnalyticsEventDefinition<object>; properties: object } | undefined;
  replacedUserOperation: (ReplacedUserOperation & { readonly source: UserOperationSource }) | undefined;
  builtTelemetryContext: TelemetryContextPayload | undefined;
  captureTrackEvents = true;

  readonly beforeContextFinalizedCallbacks: BeforeFinalizedCallback[] = [];
  readonly pendingMarkers = new Set<Marker>();
  readonly recordedMarkers: RecordedMarker[] = [];
  readonly markerRecordingCounts = new Map<Marker, number>();
  readonly spans = new Set<InteractionSpanRecord>();
  readonly domainContexts = new Map<string, { context: DomainContext; properties: object }>();
  readonly capturedTrackEvents: TrackEventRecord[] = [];
  /** By the thrown or reported value. */
  readonly errors = new Map<unknown, ErrorEntry>();
  readonly metrics = new Map<string, number>();

  constructor(
    readonly traceSampleContext: SampleContext,
    idleTimeoutMs: number,
    readonly startTime = performance.now(),
  ) {
    this.timeoutController = new TimeoutController(startTime, idleTimeoutMs);
  }

  get hasEnded(): boolean {
    return this.endTime !== undefined;
  }

  get hasOpenSpans(): boolean {
    return this.spans.values().some((span) => !span.finalized);
  }

  /** A scope cannot fall idle while it waits for a required marker. */
  recordActivity(): void {
    this.lastActivityTime = performance.now();
    this.timeoutController.recordActivity(this.pendingMarkers.size === 0);
  }

  addToMetric(name: string, amount: number): void {
    if (!this.released) this.metrics.set(name, (this.metrics.get(name) ?? 0) + amount);
  }

  /** Lets go of what was gathered: callbacks that ran inside the scope may hold it for much longer. */
  release(): void {
    this.released = true;
    this.builtTelemetryContext = undefined;
    this.interactionEvent = undefined;
    for (const list of [this.beforeContextFinalizedCallbacks, this.recordedMarkers, this.capturedTrackEvents])
      list.length = 0;
    const { pendingMarkers, markerRecordingCounts, spans, domainContexts, errors, metrics } = this;
    for (const collection of [pendingMarkers, markerRecordingCounts, spans, domainContexts, errors, metrics])
      collection.clear();
  }
}
