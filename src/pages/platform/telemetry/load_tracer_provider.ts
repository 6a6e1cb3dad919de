import { isServer } from "#base/global_scope.ts";
import type { TelemetryServiceBootstrap } from "#schemas/bootstrap/telemetry_service_bootstrap.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import { NoopTracerProvider } from "#services/telemetry/tracing/noop.ts";
import type { TracerProvider } from "#services/telemetry/tracing/tracer.ts";

/** Only a page whose bootstrap asks for tracing loads the library. Where that fails, the page runs untraced. */
export async function loadTracerProvider(
  bootstrap: TelemetryServiceBootstrap | undefined,
  errorService: ErrorService,
): Promise<TracerProvider> {
  if (!bootstrap || bootstrap.impl === "NOOP" || isServer()) return new NoopTracerProvider();
  try {
    const { createTracerProvider } = await import("./tracing/create_tracer_provider.ts");
    return createTracerProvider(bootstrap, errorService);
  } catch (error) {
    errorService.errorException(error);
    return new NoopTracerProvider();
  }
}
