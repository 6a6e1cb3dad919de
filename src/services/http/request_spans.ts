import { formatTraceparent, type SpanContext, type SpanStatus } from "../telemetry/tracing/span.ts";
import type { Tracer } from "../telemetry/tracing/tracer.ts";
import { RequestHeader } from "./header_names.ts";
import type { HttpRequestOptions } from "./request_options.ts";

/** As much of a span as a request needs. A tracer's spans fit. */
export interface RequestSpan {
  setAttribute(key: string, value: string | number): void;
  setStatus(status: SpanStatus): void;
  isSampled(): boolean;
  spanContext(): SpanContext;
  end(): void;
}

export interface RequestSpanSources {
  /** Starts a span inside the interaction that is being traced, if there is one. */
  startHttpRequestSpan?(options: { name: string; timeoutMs: number | undefined }): RequestSpan | undefined;
  tracer?: Pick<Tracer, "startSpan">;
}

export function parseSpanName(
  method: string,
  { requestName, tracing, serviceMethodName }: HttpRequestOptions,
): string {
  return `${method}.${(requestName ?? tracing?.spanName ?? serviceMethodName) || "unnamed_request"}`;
}

/** Lets the service continue the span's trace. */
export function traceHeaders(span: RequestSpan | undefined) {
  const { rv, th } = span?.spanContext() ?? {};
  return {
    [RequestHeader.TRACEPARENT]: span && formatTraceparent(span),
    [RequestHeader.TRACESTATE]: rv === undefined || th === undefined ? undefined : `ot=rv:${rv};th:${th}`,
  };
}
