// The one place where a page's tracer is made from its bootstrap.
import type { BaseBootstrap } from "#schemas/bootstrap/base_bootstrap.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import { NoopTracerProvider } from "#services/telemetry/tracing/noop.ts";
import type { TracerProvider } from "#services/telemetry/tracing/tracer.ts";

export function createPageTracerProvider(_settings: {
  config: BaseBootstrap["telemetryService"];
  errorService: ErrorService;
}): TracerProvider {
  return new NoopTracerProvider();
}
