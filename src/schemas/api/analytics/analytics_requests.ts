/*
 * Wraps analytics events for sending, singly or in batches, and gives the replies, which are empty
 * except for the server's time. The V2 requests hold the plain request unchanged as their body and
 * put optional edge metadata beside it, so a field added to a plain request reaches both versions.
 */
import * as Proto from "#base/proto/proto.ts";
import { AnalyticsEvent } from "./analytics_event.ts";

export const RecordAnalyticsEventRequest = Proto.createMessage(() => ({
  event: Proto.requiredObject(1, AnalyticsEvent),
  isIdCookieHttpOnly: Proto.optionalBoolean(2),
}));

/**
 * To get the full experiments of one event, a reader has to combine this map with the event's own,
 * because neither is complete alone.
 */
export const RecordAnalyticsEventBatchRequest = Proto.createMessage(() => ({
  events: Proto.repeatedObject(1, AnalyticsEvent),
  /** What every event of the batch shares, and leaves out of its own experiments. */
  commonExperiments: Proto.stringStringMap(2),
}));
export type RecordAnalyticsEventBatchRequest = Proto.Infer<typeof RecordAnalyticsEventBatchRequest>;

export const RecordAnalyticsEventV2Request = Proto.createMessage(() => ({
  body: Proto.requiredObject(2, RecordAnalyticsEventRequest),
  edgeRequestMetadata: Proto.optionalString(3),
}));

export const RecordAnalyticsEventBatchV2Request = Proto.createMessage(() => ({
  body: Proto.requiredObject(2, RecordAnalyticsEventBatchRequest),
  edgeRequestMetadata: Proto.optionalString(3),
}));

export const RecordAnalyticsEventResponse = Proto.createMessage(() => ({}));

export const RecordAnalyticsEventBatchResponse = Proto.createMessage(() => ({}));

export const GetTimeRequest = Proto.createMessage(() => ({}));

export const GetTimeResponse = Proto.createMessage(() => ({ serverTimeMs: Proto.requiredInt64(1) }));
