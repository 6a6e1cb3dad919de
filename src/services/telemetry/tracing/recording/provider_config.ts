import type { ErrorService } from "#services/errors/error_service.ts";
import type { SpanExporter, SpanProcessor } from "../export/span_processor.ts";
import type { FrameRateTracker } from "../frames/frame_rate_tracker.ts";
import type { TracingPlugin } from "../plugins/plugin.ts";
import type { Sampler } from "../sampling/sampler.ts";
import type { AttributeValue } from "../span.ts";
import type {
  HostRpcTelemetryClient,
  InpAttributionProvider,
  UserOperationContextProvider,
} from "../tracer.ts";

/** What a provider shares with its tracers and all their spans. */
export interface TracerProviderConfig {
  readonly sampler: Sampler;
  readonly processor: SpanProcessor;
  /** The end of the processor's chain, for whoever wants to keep what it fails to send. */
  readonly exporter?: SpanExporter;
  readonly plugins: TracingPlugin[];
  readonly globalAttrs: Map<string, AttributeValue>;
  userOperationContextProvider?: UserOperationContextProvider;
  hostRpcTelemetryClient?: HostRpcTelemetryClient;
  inpAttributionProvider?: InpAttributionProvider;
}

export interface TracingEnvironment {
  readonly config: TracerProviderConfig;
  readonly errorService: ErrorService;
  /** Monotonic milliseconds. */
  getCurrentTime(): number;
  /** Absent in a process without animation frames. */
  readonly createObserver?: { frameRate(): FrameRateTracker };
}
