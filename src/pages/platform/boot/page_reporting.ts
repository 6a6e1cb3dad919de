// The one place where a page's error client and tracer are made from its bootstrap.
import type { Integration } from "@sentry/core";
import type { BaseBootstrap } from "#schemas/bootstrap/base_bootstrap.ts";
import { ConsoleErrorClient } from "#services/errors/console_error_client.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import { NoopTracerProvider } from "#services/telemetry/tracing/noop.ts";
import type { TracerProvider } from "#services/telemetry/tracing/tracer.ts";

export function createPageErrorService(settings: {
  config: BaseBootstrap["errorService"];
  appName: string;
  /** Those of the chunk runtime, for a client that sends stack traces. */
  integrations: readonly Integration[];
}): ErrorService {
  return new ConsoleErrorClient(settings.appName);
}

export function createPageTracerProvider(_settings: {
  config: BaseBootstrap["telemetryService"];
  errorService: ErrorService;
}): TracerProvider {
  return new NoopTracerProvider();
}
