/*
 * Assembles a tracer provider from the page's bootstrap. The provider is built synchronously with
 * a lazy processor and exporter, both waiting for one dynamically imported pipeline. Sampling and
 * the attributes common to the provider are settled from the bootstrap before it is returned.
 * Plugins are added afterwards, because they need the finished provider, and a failure among them
 * is reported without keeping the provider from the caller.
 */
import { uuidV4 } from "#base/ids.ts";
import type {
  ConsoleTracingConfig,
  HttpTracingConfig,
} from "#schemas/bootstrap/telemetry_service_bootstrap.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import { reportFailure } from "#services/errors/report_failure.ts";
import { LazySpanExporter, LazySpanProcessor } from "#services/telemetry/tracing/export/lazy_pipeline.ts";
import { NoopSpanExporter, NoopSpanProcessor } from "#services/telemetry/tracing/export/span_processor.ts";
import { FrameRateTracker } from "#services/telemetry/tracing/frames/frame_rate_tracker.ts";
import { TrackUserOperationStarted } from "#services/telemetry/tracing/plugins/track_user_operation_started.ts";
import { TracerProviderImpl } from "#services/telemetry/tracing/recording/tracer_provider_impl.ts";
import { AlwaysRetainSampler } from "#services/telemetry/tracing/sampling/sampler.ts";
import { TraceBasedRateSampler } from "#services/telemetry/tracing/sampling/trace_based_rate_sampler.ts";
import { createPageVisibilityHistory } from "../page_visibility.ts";
import { DataUsagePlugin } from "./plugins/data_usage_plugin.ts";
import { InteractionLatencyPlugin } from "./plugins/interaction_latency_plugin.ts";
import { LongTaskService } from "./plugins/long_task_service.ts";
import { UnhandledExceptionsPlugin } from "./plugins/unhandled_exceptions_plugin.ts";
import { VisibilityService } from "./plugins/visibility_service.ts";

type TracingBootstrap = ConsoleTracingConfig | HttpTracingConfig;

/** A provider that is usable at once, while its export pipeline loads in the background. */
export function createTracerProvider(
  bootstrap: TracingBootstrap,
  errorService: ErrorService,
): TracerProviderImpl {
  const provider = new TracerProviderImpl(buildTracerProviderConfig(bootstrap, errorService), {
    errorService,
    createObserver: { frameRate: () => new FrameRateTracker(window, document) },
  });
  // `enablePlugins` is the master switch: without it the performance plugins are left out too,
  // whatever their own flag says.
  if (bootstrap.enablePlugins)
    reportFailure(errorService, () => installPlugins(provider, bootstrap, errorService));
  return provider;
}

function buildTracerProviderConfig(bootstrap: TracingBootstrap, errorService: ErrorService) {
  // The import starts here and is not awaited, so building the config does not wait for it. Both
  // lazy parts below derive from this one promise, and the pipeline is therefore installed once.
  const pipeline = import("./export/install_lazy_pipeline.ts")
    .then(({ installLazyPipeline }) => installLazyPipeline(bootstrap, errorService))
    .catch((error) => {
      // Handles a failed import as well as a failed installation. The promise then resolves to
      // parts that do nothing, so neither lazy part has to deal with a rejection.
      errorService.errorException(error, "Failed to load the span export pipeline:");
      return { processor: new NoopSpanProcessor(), exporter: new NoopSpanExporter() };
    });
  // HTTP tracing samples by the configured rate, and a missing rate counts as 0. For instance, a
  // `traceSamplingRate` of 0.1 is passed on as it is. The other kind of bootstrap retains
  // everything.
  return {
    globalAttrs: createGlobalAttrs(bootstrap),
    sampler:
      bootstrap.impl === "HTTP"
        ? new TraceBasedRateSampler(bootstrap.traceSamplingRate ?? 0, errorService)
        : new AlwaysRetainSampler(),
    processor: new LazySpanProcessor(
      pipeline.then(({ processor }) => processor),
      errorService,
    ),
    exporter: new LazySpanExporter(
      pipeline.then(({ exporter }) => exporter),
      errorService,
    ),
  };
}

/**
 * Attributes in the last group exist only for HTTP; otherwise the spread of `false` adds nothing.
 * The session id is made anew on each call, so it lasts as long as this provider and not longer.
 */
function createGlobalAttrs(bootstrap: TracingBootstrap): Map<string, string | undefined> {
  const attrs = {
    "app.component": bootstrap.app,
    "service.name": bootstrap.app,
    "app.source": bootstrap.source ?? "web",
    "ctx.user": bootstrap.userId,
    "ctx.brand": bootstrap.brandId,
    "ctx.organization": bootstrap.organizationId,
    "device.id": bootstrap.deviceId,
    "x-pelko-tenant": "pelko-app",
    session_id: uuidV4(),
    ...(bootstrap.impl === "HTTP" && {
      "device.platform": bootstrap.platform,
      "app.flavor": bootstrap.flavor ?? "",
      "app.build.variant": bootstrap.variant ?? "baseline",
      "app.release": bootstrap.release ?? "",
      "deployment.group": bootstrap.deploymentGroup ?? "",
    }),
  };
  // An optional value that is absent, such as a brand id, stays in the map as a key with
  // undefined, which the value type allows for.
  return new Map(Object.entries(attrs));
}

/**
 * Plugins are added one after another, so a throw skips the ones that follow it. The caller wraps
 * the whole run in `reportFailure`.
 */
function installPlugins(
  provider: TracerProviderImpl,
  bootstrap: TracingBootstrap,
  errorService: ErrorService,
): void {
  if (bootstrap.enablePerformanceMonitoringPlugins) installPerformancePlugins(provider, errorService);
  // The plugin gets a visibility history of its own, separate from the one that interaction
  // telemetry creates.
  provider.addPlugin(new VisibilityService(errorService, createPageVisibilityHistory()));
  provider.addPlugin(new UnhandledExceptionsPlugin(errorService));
  if (bootstrap.source === "kivo") provider.addPlugin(new TrackUserOperationStarted(errorService));
}

function installPerformancePlugins(provider: TracerProviderImpl, errorService: ErrorService): void {
  provider.addPlugin(new LongTaskService(errorService));
  provider.addPlugin(new DataUsagePlugin(errorService));
  // Kept in a variable because one instance has two roles: it is added as a plugin and also serves
  // as the provider's source of INP attribution. A second instance would not share the state of
  // the first.
  const interactionLatency = new InteractionLatencyPlugin(errorService, provider);
  provider.addPlugin(interactionLatency);
  provider.config.inpAttributionProvider = interactionLatency;
}
