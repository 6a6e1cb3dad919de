import type { ErrorService } from "#services/errors/error_service.ts";
import { reportFailure } from "#services/errors/report_failure.ts";
import { clampRate } from "#services/errors/sample_rate.ts";
import type { TracerProvider } from "../tracing/tracer.ts";
import {
  createTelemetrySdkLogger,
  isLogLevel,
  type TelemetrySdkLogger,
} from "./debug/telemetry_sdk_logger.ts";
import type { InteractionReceiver } from "./interaction_payload.ts";

export interface TelemetryDependencies {
  traceSampleRate?: number;
  errorSampleRate?: number;
  /** "off", "warn", "info" or "debug". Anything else is ignored. */
  consoleLogLevel?: string;
  analyticsService?: InteractionReceiver;
  errorService?: ErrorService;
  stack?: string;
}

export interface TelemetryOptions extends TelemetryDependencies {
  isEnabled?: boolean;
  idleTimeoutMs?: number;
  spanTimeoutMs?: number;
  tracerProvider?: TracerProvider;
  /** Also writes every marker to the performance timeline. */
  exportUserTiming?: boolean;
  renderMode?: string;
}

const MISUSE_PREFIX = "Unexpected SDK usage:";

/** The settings and collaborators that all parts of interaction telemetry share. */
export class TelemetryConfig {
  traceSampleRate = 0.05;
  errorSampleRate = 0.1;
  idleTimeoutMs = 2000;
  spanTimeoutMs = 30_000;
  analyticsService: InteractionReceiver | undefined;
  tracerProvider: TracerProvider | undefined;
  errorService: ErrorService | undefined;
  logger: TelemetrySdkLogger | undefined;
  userTimingExporter: { onMarkerRecorded(name: string, time: number): void } | undefined;
  stack: string | undefined;
  renderMode: string | undefined;
  private enabled: boolean | undefined;

  get isEnabled(): boolean {
    return this.enabled === true;
  }

  /** The first call decides for good whether interactions are measured. Later ones replace no collaborator. */
  configure(options: TelemetryOptions): void {
    this.enabled ??= options.isEnabled ?? false;
    if (!this.enabled) return;
    this.idleTimeoutMs = options.idleTimeoutMs ?? this.idleTimeoutMs;
    this.spanTimeoutMs = options.spanTimeoutMs ?? this.spanTimeoutMs;
    this.tracerProvider ??= options.tracerProvider;
    this.renderMode ??= options.renderMode;
    if (options.exportUserTiming) this.userTimingExporter ??= { onMarkerRecorded: writeUserTimingMark };
    this.setDependencies({
      ...options,
      analyticsService: this.analyticsService ?? options.analyticsService,
      errorService: this.errorService ? undefined : options.errorService,
      stack: this.stack ?? options.stack,
    });
  }

  /** Takes whatever is given, enabled or not. */
  setDependencies({ consoleLogLevel, ...given }: TelemetryDependencies): void {
    this.traceSampleRate = clampRate(given.traceSampleRate ?? this.traceSampleRate);
    this.errorSampleRate = clampRate(given.errorSampleRate ?? this.errorSampleRate);
    this.analyticsService = given.analyticsService ?? this.analyticsService;
    this.stack = given.stack ?? this.stack;
    if (isLogLevel(consoleLogLevel)) this.logger = createTelemetrySdkLogger(consoleLogLevel);
    this.errorService = given.errorService?.createChild("telemetry_sdk") ?? this.errorService;
    for (const [name, value] of this.errorTags) this.errorService?.setTag(name, value, "SELF");
  }

  get errorTags(): ReadonlyMap<string, string> {
    return new Map([
      ["team", "telemetry"],
      ["customSampleRate", String(this.errorSampleRate)],
    ]);
  }

  /** Runs `work`, and reports instead of throwing. */
  guard<R>(errorMessagePrefix: string, work: () => R): R | undefined {
    return reportFailure(this.errorService, work, { errorMessagePrefix });
  }

  reportMisuse(level: "error" | "warning", message: string): void {
    this.errorService?.[level](new Error(message), { errorMessagePrefix: MISUSE_PREFIX });
  }
}

function writeUserTimingMark(name: string, time: number): void {
  try {
    performance.mark(name, { startTime: Math.max(time, 0) });
  } catch {
    // The timeline reserves a few names. A mark missing from a profile is not worth a report.
  }
}
