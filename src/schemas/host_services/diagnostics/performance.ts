/*
 * Hands a page the host's identifiers for loads and traces. Screen creation and focus have both a
 * one-time getter and a `watch` channel that can deliver further ids, while app launch and page
 * load have just a getter.
 */
import * as Proto from "#base/proto/proto.ts";
import {
  declareHostService,
  Empty,
  optionalChannel,
  optionalMethod,
  requiredMethod,
} from "../declaration.ts";

/**
 * The method is required but the `id` is not: a host must answer, yet may have no id to give.
 */
export const GetLoadIdResponse = Proto.createMessage(() => ({ id: Proto.optionalString(1) }));
export type GetLoadIdResponse = Proto.Infer<typeof GetLoadIdResponse>;

/**
 * Shared by getters and channels, so both must cope with a missing `traceId`.
 */
export const TraceIdResponse = Proto.createMessage(() => ({ traceId: Proto.optionalString(1) }));
export type TraceIdResponse = Proto.Infer<typeof TraceIdResponse>;

/** Identifiers that tie a page's traces to the host's. */
export const PerformanceService = declareHostService(
  "PerformanceService",
  { key: "performance", tag: 60 },
  {
    getLoadId: requiredMethod(2, Empty, GetLoadIdResponse),
    getAppLaunchTraceId: optionalMethod(3, Empty, TraceIdResponse),
    getScreenCreateTraceId: optionalMethod(4, Empty, TraceIdResponse),
    watchScreenCreateTraceId: optionalChannel(5, {
      request: Empty,
      toClient: TraceIdResponse,
      toServer: Empty,
    }),
    getScreenFocusTraceId: optionalMethod(6, Empty, TraceIdResponse),
    watchScreenFocusTraceId: optionalChannel(7, {
      request: Empty,
      toClient: TraceIdResponse,
      toServer: Empty,
    }),
    getPageLoadTraceId: optionalMethod(8, Empty, TraceIdResponse),
  },
);
