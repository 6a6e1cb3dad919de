/*
 * Builds the tracer provider for the main process from two sources, the server's telemetry
 * settings and the build's bootstrap. Either of them can lead to a provider that does nothing.
 * Otherwise spans pass through a chain of processors that ends in the console or in an HTTP
 * exporter, and the HTTP path adds batching, sampling and attributes that describe the app. The
 * settings are read once per call, so the provider keeps the values it was created with.
 */
import { uuidV4 } from "#base/ids.ts";
import { UnhandledCaseError } from "#base/preconditions.ts";
import type { TelemetryBootstrap } from "#main/foundation/bootstrap/app_bootstrap.ts";
import type { DynamicConfig } from "#main/foundation/dynamic_config/dynamic_config.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import { BatchSpanProcessor } from "#services/telemetry/tracing/export/batch_span_processor.ts";
import { ConsoleSpanExporter } from "#services/telemetry/tracing/export/console_span_exporter.ts";
import { OTLPExporter } from "#services/telemetry/tracing/export/otlp_exporter.ts";
import type { SpanFetch } from "#services/telemetry/tracing/export/post_spans.ts";
import { SpanProcessorBuilder } from "#services/telemetry/tracing/export/span_processor.ts";
import { TraceCompletionProcessor } from "#services/telemetry/tracing/export/trace_completion_processor.ts";
import { NoopTracerProvider } from "#services/telemetry/tracing/noop.ts";
import { TracerProviderImpl } from "#services/telemetry/tracing/recording/tracer_provider_impl.ts";
import { TraceBasedRateSampler } from "#services/telemetry/tracing/sampling/trace_based_rate_sampler.ts";
import type { TracerProvider } from "#services/telemetry/tracing/tracer.ts";
import { createSpanSender } from "./span_sender.ts";

/**
 * A batch leaves when it has 20 spans or after a second, whichever comes first, so 45 spans at
 * once make 20, 20 and a late 5.
 */
const BATCHING = { maxBatchSize: 20, maxBatchingTimeMs: 1000 };
const EXPORT_CONCURRENCY_LIMIT = 20;
const EXPORT_TIMEOUT_MS = 10_000;

/** The server's settings switch tracing on, and the build says where traces go. Changes count from the next start. */
export function createMainTracerProvider({
  bootstrap,
  dynamicConfig,
  errorService,
  fetch,
  flavor,
}: {
  bootstrap: TelemetryBootstrap;
  dynamicConfig: Pick<DynamicConfig, "getTelemetrySettings">;
  errorService: ErrorService;
  fetch: SpanFetch;
  /** The name of the server that this run talks to. */
  flavor: string;
}): TracerProvider {
  const settings = dynamicConfig.getTelemetrySettings();
  // Missing settings count as switched off. This comes before the switch, so the build's choice
  // does not matter while tracing is off.
  if (!settings?.isEnabled) return new NoopTracerProvider();
  // Both exporting cases build on this beginning. The console case puts its exporter right behind
  // it, while the HTTP case first adds the batching.
  const chain = SpanProcessorBuilder.create().withProcessor((next) => new TraceCompletionProcessor(next));

  switch (bootstrap.impl) {
    case "NOOP":
      return new NoopTracerProvider();
    case "CONSOLE":
      // No sampler and no global attributes are passed here, so the sampling rate from the
      // settings has no part in console output.
      return new TracerProviderImpl({ processor: chain.build(new ConsoleSpanExporter()) }, { errorService });
    case "HTTP": {
      // The build chooses HTTP, but the address comes from the server's settings.
      const send = createSpanSender({ url: settings.endpoint, timeoutMillis: EXPORT_TIMEOUT_MS, fetch });
      const processor = chain
        .withProcessor((next) => new BatchSpanProcessor(next, BATCHING, errorService))
        .build(new OTLPExporter({ errorService, send, concurrencyLimit: EXPORT_CONCURRENCY_LIMIT }));
      // These describe the run and not a single span. The session id is made anew with each
      // provider, so it tells one start of the app from another.
      const globalAttrs = new Map([
        ["telemetry_version", "v2"],
        ["app.component", bootstrap.app],
        ["service.name", bootstrap.app],
        ["app.release", bootstrap.release],
        ["app.flavor", flavor],
        ["app.source", bootstrap.source],
        ["session_id", uuidV4()],
        ["device.platform", bootstrap.platform],
        ["x-pelko-tenant", "pelko-app"],
      ]);
      const sampler = new TraceBasedRateSampler(settings.traceSamplingRate, errorService);
      return new TracerProviderImpl({ globalAttrs, processor, sampler }, { errorService });
    }
    default:
      // The cases above cover the whole type, so a new kind of bootstrap without a case fails to
      // compile here. A value that the type does not know throws at run time.
      throw new UnhandledCaseError(bootstrap);
  }
}
