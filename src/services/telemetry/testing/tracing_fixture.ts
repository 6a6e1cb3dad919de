import { onTestFinished, vi } from "vitest";
import type { BeforeSendHandler } from "#services/errors/error_service.ts";
import { RecordingErrorService } from "#services/errors/testing/recording_error_service.ts";
import type { InteractionPayload } from "../interactions/interaction_payload.ts";
import type { TelemetryOptions } from "../interactions/telemetry_config.ts";
import { createTelemetrySdk } from "../interactions/telemetry_sdk.ts";
import { SpanProcessorBuilder } from "../tracing/export/span_processor.ts";
import { TraceCompletionProcessor } from "../tracing/export/trace_completion_processor.ts";
import type { RecordedSpan } from "../tracing/recorded_span.ts";
import type { TracerProviderConfig, TracingEnvironment } from "../tracing/recording/provider_config.ts";
import { TracerProviderImpl } from "../tracing/recording/tracer_provider_impl.ts";

/** Also keeps the before-send handlers, so that a test can play the sending of a report. */
export class SendingErrorService extends RecordingErrorService {
  readonly beforeSendHandlers: BeforeSendHandler[] = [];

  override addBeforeSendHandler(handler?: BeforeSendHandler): void {
    if (handler) this.beforeSendHandlers.push(handler);
  }
}

/** For the rest of the test. The monotonic clock starts at 0. */
export function stopClocks(): void {
  vi.useFakeTimers({ now: 1_700_000_000_000 });
  onTestFinished(() => void vi.useRealTimers());
}

/** A provider on stopped clocks, whose completed traces arrive in `exported`. */
export function createTracingFixture(
  config: Partial<TracerProviderConfig> = {},
  createObserver?: TracingEnvironment["createObserver"],
) {
  stopClocks();
  const errorService = new SendingErrorService();
  const exported: RecordedSpan[] = [];
  const processor = SpanProcessorBuilder.create()
    .withProcessor((next) => new TraceCompletionProcessor(next))
    .build({ export: (spans) => void exported.push(...spans), flush: async () => {} });
  const provider = new TracerProviderImpl({ processor, ...config }, { errorService, createObserver });
  const spanNamed = (name: string) => exported.find((span) => span.name === name);
  return {
    errorService,
    provider,
    processor,
    tracer: provider.getTracer("test"),
    exported,
    spanNamed,
    names: () => exported.map(({ name }) => name),
    attrsOf: (name: string) => Object.fromEntries(spanNamed(name)?.attrs ?? []),
  };
}

/** Enabled interaction telemetry on stopped clocks, whose events arrive in `events`. */
export function createInteractionFixture(options: TelemetryOptions = {}) {
  stopClocks();
  const errorService = new SendingErrorService();
  const events: InteractionPayload[] = [];
  const sdk = createTelemetrySdk();
  const analyticsService = {
    unstable_trackInteraction: (event: InteractionPayload) => void events.push(event),
  };
  sdk.config.configure({ isEnabled: true, errorService, analyticsService, stack: "chrome", ...options });
  /** Lets every scope run its course, and answers with the contexts that were sent. */
  async function finish() {
    await vi.runAllTimersAsync();
    return events.map(({ telemetryContext }) => telemetryContext);
  }
  return { ...sdk, sdk, errorService, events, finish };
}
