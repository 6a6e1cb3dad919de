/*
 * Declares the HTTP endpoints that take analytics events, singly or in batches, and the one that
 * tells the service's time. `defineWebService` turns the table into a factory, in which each entry
 * ties a method to its verb, path and schemas. The V2 entries have their own request schemas but
 * answer with the same response schemas as the older ones.
 */
import {
  GetTimeRequest,
  GetTimeResponse,
  RecordAnalyticsEventBatchRequest,
  RecordAnalyticsEventBatchResponse,
  RecordAnalyticsEventBatchV2Request,
  RecordAnalyticsEventRequest,
  RecordAnalyticsEventResponse,
  RecordAnalyticsEventV2Request,
} from "#schemas/api/analytics/analytics_requests.ts";
import { defineWebService } from "../http/web_service.ts";

/**
 * Where an entry has `body: "body"`, that field of the request is sent as the whole payload,
 * without the object around it.
 */
export const createAnalyticsEventService = defineWebService(
  { base: "ae", serviceName: "analytics-event" },
  {
    recordAnalyticsEvent: {
      method: "POST",
      path: ["create"],
      request: RecordAnalyticsEventRequest,
      response: RecordAnalyticsEventResponse,
    },
    recordAnalyticsEventBatch: {
      method: "POST",
      path: ["createBatch"],
      request: RecordAnalyticsEventBatchRequest,
      response: RecordAnalyticsEventBatchResponse,
    },
    recordAnalyticsEventV2: {
      method: "POST",
      path: ["v2", "create"],
      request: RecordAnalyticsEventV2Request,
      body: "body",
      response: RecordAnalyticsEventResponse,
    },
    recordAnalyticsEventBatchV2: {
      method: "POST",
      path: ["v2", "createBatch"],
      request: RecordAnalyticsEventBatchV2Request,
      body: "body",
      response: RecordAnalyticsEventBatchResponse,
    },
    getTime: { method: "GET", path: ["time"], request: GetTimeRequest, response: GetTimeResponse },
  },
);
/**
 * Derived from the table, so an endpoint that is added or renamed there changes this type too.
 */
export type AnalyticsEventService = ReturnType<typeof createAnalyticsEventService>;
