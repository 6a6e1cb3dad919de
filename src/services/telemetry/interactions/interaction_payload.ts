// What a measured interaction becomes. `raw…` times are wall-clock milliseconds.

export type InteractionStatus = "unset" | "ok" | "failed" | "cancelled";
/**
 * Why the interaction ended. `isEmptyInteraction` in the dispatcher names the two timeouts it may
 * drop, so a new kind of timeout added here is sent even when empty until it is named there too.
 */
export type StatusDescription =
  | "completed"
  | "idle_timeout"
  | "marker_not_reached_timeout"
  | "limit_timeout"
  | "explicit"
  | "explicit_after_success"
  | "explicit_after_cancel";
/**
 * Has no "cancelled": only an interaction as a whole can be that.
 */
export type InteractionSpanStatus = "unset" | "ok" | "failed";
export type MarkerStatus = "completed" | "skipped";
export type MarkerKind = "default" | "render";
/**
 * A report made with `warning` is recorded as `warn`.
 */
export type InteractionErrorLevel = "fatal" | "error" | "warn";
export type UserOperationSource = "manual" | "tracing_api";

/**
 * The sampling decision of a trace. `startHttpRequestSpan` passes `rv` and `th` on unchanged and
 * sets the sampled flag only for "retained".
 */
export interface SampleContext {
  readonly sampleResult: "retained" | "dropped";
  readonly rv?: string;
  readonly th?: string;
}

export interface ErrorPayload {
  readonly id: string;
  readonly type: string;
  readonly message?: string;
  readonly spanId: string;
  readonly rawTimestamp: number;
  readonly handled?: boolean;
  readonly level?: InteractionErrorLevel;
  readonly sentrySampleContext?: SampleContext;
  /**
   * Links the entry to its report, which in turn carries the entry's `id` in the tag
   * `telemetry_sdk.error_id`.
   */
  readonly sentryEventId?: string;
}

export interface MarkerPayload {
  readonly name: string;
  readonly isRequired: boolean;
  readonly status: MarkerStatus;
  readonly rawTime: number;
  readonly parentOffsetStartMs: number;
  readonly rootOffsetStartMs: number;
  readonly kind: MarkerKind;
}

export interface SpanPayload {
  readonly name: string;
  readonly spanId: string;
  /**
   * A span that was given no parent has the root's id here, so the field is never absent.
   */
  readonly parentSpanId: string;
  readonly rawStartTime: number;
  readonly rawEndTime: number;
  readonly durationMs: number;
  /**
   * Counts from the start of the parent, the next field from the start of the root. The two are
   * equal for a span directly below the root.
   */
  readonly parentOffsetStartMs: number;
  readonly rootOffsetStartMs: number;
  readonly status: InteractionSpanStatus;
  /**
   * Text only, while the span record also holds numbers and booleans, so values must be converted
   * on the way here.
   */
  readonly attributes: ReadonlyMap<string, string>;
}

export interface TrackEventPayload {
  readonly eventId: string;
  readonly event: string;
  /** JSON text. */
  readonly properties: string;
  /** ISO 8601. */
  readonly timestamp: string;
}

/** Names the user operation that used to measure what this interaction measures. */
export interface MigrationContext {
  readonly uopName: string;
  readonly uopType?: string;
  readonly uopApp?: string;
  readonly uopSource: UserOperationSource;
}

export interface TelemetryContextPayload {
  readonly interactionName: string | undefined;
  readonly status: InteractionStatus;
  readonly statusDescription?: StatusDescription;
  readonly traceId: string;
  readonly spanId: string;
  readonly traceSampleContext: SampleContext;
  readonly rawStartTime: number;
  readonly rawEndTime: number;
  readonly durationMs: number;
  readonly durationWithIdleMs: number;
  readonly perceivedFrameDurationMs?: number;
  readonly interactionLatencyMs?: number;
  readonly wasAlwaysVisible?: boolean;
  readonly errors: readonly ErrorPayload[];
  readonly migrationContext?: MigrationContext;
  readonly markers: readonly MarkerPayload[];
  /**
   * Plain names, not marker symbols: two pending markers that share a name cannot be told apart
   * here.
   */
  readonly pendingMarkers: readonly string[];
  readonly spans: readonly SpanPayload[];
  readonly trackEvents: readonly TrackEventPayload[];
  /**
   * The scope gathers these as running sums: `addToMetric` starts a name at 0 and adds each amount
   * to it.
   */
  readonly metrics: ReadonlyMap<string, number>;
}

export interface InteractionPayload {
  readonly event: string;
  readonly eventId: string;
  readonly telemetryContext: TelemetryContextPayload;
  readonly buildContext: {
    readonly variant: string;
    readonly version: string;
    readonly releaseName: string;
    readonly deploymentGroup: string;
    readonly stack?: string;
  };
  /** This and the next two are JSON texts. */
  readonly domainContexts: string;
  readonly schemalessProperties: string;
  readonly properties: string;
}

/** The analytics client, as far as interactions need it. */
export interface InteractionReceiver {
  /**
   * Returns nothing, so the dispatcher learns nothing about delivery. An error thrown during the
   * call is reported by `guard`.
   */
  unstable_trackInteraction(payload: InteractionPayload): void;
}
