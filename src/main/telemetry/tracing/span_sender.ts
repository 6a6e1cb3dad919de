/*
 * Posts span payloads as JSON and turns whatever goes wrong into an error that carries the right
 * reporting rate. Success is silent, and a failure reaches the exporter as a rejection.
 */
import {
  SampledTracingExportError,
  TelemetryExportError,
} from "#services/telemetry/tracing/export/export_errors.ts";
import type { SendSpans } from "#services/telemetry/tracing/export/otlp_exporter.ts";
import { postSpans, type SpanDestination } from "#services/telemetry/tracing/export/post_spans.ts";

export function createSpanSender(destination: SpanDestination): SendSpans {
  return async (payload) => {
    try {
      const { ok, status } = await postSpans(destination, { body: JSON.stringify(payload) });
      // The catch below receives this error too, so its message ends up with the error's name in
      // front.
      if (!ok) throw new TelemetryExportError(`Failed to export (status: ${status})`);
    } catch (error) {
      throw toExportError(error);
    }
  };
}

/** Being offline is never worth a report, and a slow network only now and then. */
function toExportError(error: unknown): Error {
  // Anything can be thrown, and a value that is no Error has no name or message to pass on.
  if (!(error instanceof Error)) return new TelemetryExportError("Failed to export");
  const message = `${error.name}: ${error.message}`;
  if (error.message.startsWith("net::ERR_")) return new SampledTracingExportError(message, 0);
  // A rate of 0.05 lets about one timeout in twenty be reported.
  if (error.name === "TimeoutError") return new SampledTracingExportError(message, 0.05);
  return new TelemetryExportError(message);
}
