import { defineEvent } from "#services/analytics/events/definition.ts";

export interface FrameRateSummary {
  frameCount: number;
  frameDurationMean?: number;
  frameDurationStandardDeviation?: number;
}

export interface DataUsageSummary {
  totalTransferSizeBytes: number;
  totalRequests: number;
  totalCachedRequests: number;
  totalOpaqueRequests: number;
}

/** How the page performed during a span, for analytics events. */
export interface PerformanceContext extends Partial<FrameRateSummary>, Partial<DataUsageSummary> {
  /** Named moments, in whole milliseconds after `metricsOffsetTime`, the span's start. */
  metrics?: ReadonlyMap<string, number>;
  metricsOffsetTime?: number;
  longTasksCount?: number;
  longTasksDuration?: number;
  wasAlwaysVisible?: boolean;
  /** Stands alone when the context could not be made. */
  failureReason?: string;
}

/** The form in which events carry it. An event from `defineEvent` takes the context as it is. */
export const serializePerformanceContext =
  defineEvent<PerformanceContext>("performance_context").serializeEventProperties;
