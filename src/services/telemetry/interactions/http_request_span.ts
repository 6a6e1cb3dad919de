/*
 * Opens a span for an HTTP request in the current interaction and returns a handle through which
 * the request sets status and attributes, reads its trace identifiers and ends the span. The
 * status stays in the closure and reaches the controller only at `end`.
 */
import type { RequestSpan } from "#services/http/request_spans.ts";
import { SpanStatus, TraceFlags } from "../tracing/span.ts";
import type { InteractionSpanStatus } from "./interaction_payload.ts";
import type { TelemetrySdk } from "./telemetry_sdk.ts";

const STATUSES = {
  [SpanStatus.OK]: "ok",
  [SpanStatus.ERROR]: "failed",
  [SpanStatus.UNSET]: "unset",
} as const;

/** Makes a request part of the interaction that causes it. Outside of one, it gives nothing. */
export function startHttpRequestSpan(
  sdk: Pick<TelemetrySdk, "config" | "controller" | "currentScope"> | undefined,
  options: { name: string; timeoutMs: number | undefined },
): RequestSpan | undefined {
  if (!sdk?.config.isEnabled) return undefined;
  const { config, controller, currentScope } = sdk;

  return config.guard("Error calling startHttpRequestSpan:", (): RequestSpan | undefined => {
    // Reads the variable itself, not `getContextStore`, so a request outside any scope is not
    // added to the page load that stands in as fallback.
    const scope = currentScope.variable.get();
    const span = scope && controller.startSpan(options);
    if (!scope || !span) return undefined;

    const { sampleResult, rv, th } = scope.traceSampleContext;
    const isSampled = sampleResult === "retained";
    const traceFlags = isSampled ? TraceFlags.SAMPLED : TraceFlags.NONE;
    // A request that ends without a call to `setStatus` counts as ok, not as unset.
    let status: InteractionSpanStatus = "ok";
    return {
      setStatus(newStatus) {
        status = STATUSES[newStatus];
      },
      setAttribute: (key, value) => span.setAttributes(new Map([[key, value]])),
      isSampled: () => isSampled,
      spanContext: () => ({ traceId: scope.traceId, spanId: span.spanId, traceFlags, rv, th }),
      end: () => controller.endSpan(span, status),
    };
  });
}
