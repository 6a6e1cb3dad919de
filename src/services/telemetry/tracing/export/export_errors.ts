import type { ErrorReportOptions } from "#services/errors/error_service.ts";
import { RateSampledError } from "#services/errors/sampled_error.ts";

export class TelemetryExportError extends Error {
  override readonly name = "TelemetryExportError";

  constructor(
    message: string,
    readonly opts?: ErrorReportOptions,
  ) {
    super(message);
  }
}

/** A failure that is to be expected on real networks, and only worth reporting now and then. */
export class SampledTracingExportError extends RateSampledError {
  override readonly name = "SampledTracingExportError";

  constructor(
    message: string,
    sampleRate: number,
    readonly opts?: ErrorReportOptions,
  ) {
    super(message, sampleRate);
  }
}
