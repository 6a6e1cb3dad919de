/*
 * Assembles the processors and the exporter for finished spans from the bootstrap settings, and
 * hands both back as a pair. The processors for the timeline and the window are imported on
 * demand, when the settings ask for them. One builder collects the processors first and is built
 * last, around a no-op, console or HTTP exporter. In the HTTP case one visibility observer serves
 * two ends: it steers how a payload is sent and triggers a flush when the page is hidden.
 */
import { readFeatureFlag } from "#base/flags/read_feature_flag.ts";
import type {
  ConsoleTracingConfig,
  HttpTracingConfig,
} from "#schemas/bootstrap/telemetry_service_bootstrap.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import { BatchSpanProcessor } from "#services/telemetry/tracing/export/batch_span_processor.ts";
import { ConsoleSpanExporter } from "#services/telemetry/tracing/export/console_span_exporter.ts";
import { OTLPExporter } from "#services/telemetry/tracing/export/otlp_exporter.ts";
import {
  NoopSpanExporter,
  type SpanExporter,
  type SpanProcessor,
  SpanProcessorBuilder,
} from "#services/telemetry/tracing/export/span_processor.ts";
import { TraceCompletionProcessor } from "#services/telemetry/tracing/export/trace_completion_processor.ts";
import { ApplicationVisibilityObserver } from "../../page_visibility.ts";
import { createPageExportSend } from "./page_senders.ts";

const DISABLE_EXPORT_FLAG = "fa137b00";

interface Pipeline {
  readonly exporter: SpanExporter;
  readonly processor: SpanProcessor;
}

/** Builds the chain through which a page's finished traces leave. */
export async function installLazyPipeline(
  bootstrap: ConsoleTracingConfig | HttpTracingConfig,
  errorService: ErrorService,
): Promise<Pipeline> {
  const chain = SpanProcessorBuilder.create();
  if (bootstrap.exposeToWindow || bootstrap.impl === "CONSOLE") {
    // Both modules load in parallel. Without exposeToWindow the second slot holds the falsy flag
    // itself, which Promise.all passes through and the check below skips.
    const [{ PerformanceProfileLoggingProcessor }, exposing] = await Promise.all([
      import("./performance_profile_logging_processor.ts"),
      bootstrap.exposeToWindow && import("./expose_to_window_processor.ts"),
    ]);
    chain.withProcessor((next) => new PerformanceProfileLoggingProcessor(errorService, next));
    if (exposing) chain.withProcessor((next) => new exposing.ExposeToWindowProcessor(errorService, next));
  }
  chain.withProcessor((next) => new TraceCompletionProcessor(next));

  // Builds at the moment of the call, so it must run after the last withProcessor.
  const endingIn = (exporter: SpanExporter) => ({ exporter, processor: chain.build(exporter) });
  // The flag wins over the configured kind of export, and the processors added above stay in the
  // chain.
  if (readFeatureFlag(DISABLE_EXPORT_FLAG, false)) return endingIn(new NoopSpanExporter());
  if (bootstrap.impl === "CONSOLE") return endingIn(new ConsoleSpanExporter());
  return buildHttpPipeline(chain, bootstrap, errorService);
}

function buildHttpPipeline(
  chain: SpanProcessorBuilder,
  bootstrap: HttpTracingConfig,
  errorService: ErrorService,
): Pipeline {
  const {
    maxBatchSize = 60,
    maxBatchingTimeMs = 3000,
    exportConcurrencyLimit: concurrencyLimit = 20,
  } = bootstrap;
  // With the defaults the tag reads "20_60_3000".
  const exportErrorTags = new Map([
    ["exportBatchConfig", `${concurrencyLimit}_${maxBatchSize}_${maxBatchingTimeMs}`],
  ]);
  // A relative endpoint resolves against the page address. Calling set replaces an s or t already
  // in the query and keeps other parameters.
  const url = new URL(bootstrap.endpoint, location.href);
  url.searchParams.set("s", String(maxBatchSize));
  url.searchParams.set("t", String(maxBatchingTimeMs));

  const page = new ApplicationVisibilityObserver();
  const send = createPageExportSend({ url: url.href, exportErrorTags, errorService, page });
  const exporter = new OTLPExporter({ errorService, send, concurrencyLimit, exportErrorTags });
  const processor = chain
    .withProcessor((next) => new BatchSpanProcessor(next, { maxBatchSize, maxBatchingTimeMs }, errorService))
    .build(exporter);

  // A hidden page may be closed without another word. The exporter reports the sends that fail.
  page.subscribe((visibility) => {
    // allSettled absorbs a rejected flush, which would otherwise surface as an unhandled
    // rejection.
    if (visibility === "hidden") void Promise.allSettled([processor.flush()]);
  });
  return { exporter, processor };
}
