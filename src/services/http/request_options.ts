import type { Span } from "../telemetry/tracing/span.ts";

/** Tells the service which requests to shed first under load. */
export enum RequestCriticality {
  UNSET = 1,
  CRITICAL,
  HIGH,
  MEDIUM,
  LOW,
  BEST_EFFORT,
}

export interface HttpRequestOptions {
  /** Names the request to the service, and its span. */
  readonly requestName?: string;
  readonly requestCaseName?: string;
  readonly requestCriticality?: RequestCriticality;
  readonly serviceName?: string;
  readonly serviceMethodName?: string;
  readonly scopedAuthToken?: string;
  /** Asks for a span from the client's tracer. */
  readonly tracing?: { readonly spanName?: string; readonly parentSpan?: Span };
}

export function criticalityHeaderValue(criticality = RequestCriticality.UNSET): string | undefined {
  return criticality === RequestCriticality.UNSET ? undefined : RequestCriticality[criticality].toLowerCase();
}

/** The name of the span that the options ask for, if they do. */
export function tracedName({ tracing, requestName }: HttpRequestOptions): string | undefined {
  return (tracing && (requestName ?? tracing.spanName)) || undefined;
}
