import { RecordingLogger } from "#base/testing/recording_logger.ts";
import { ConsoleErrorClient } from "../console_error_client.ts";
import type { ReportLevel, ReportParams } from "../error_service.ts";

/** Keeps what it and its children are told, and prints nothing. */
export class RecordingErrorService extends ConsoleErrorClient {
  readonly reports: { level: ReportLevel; error: unknown; params?: ReportParams }[] = [];

  constructor() {
    const logger = new RecordingLogger();
    super("test", { ...logger, debug: logger.log });
    this.addBeforeReportHandler((level, error, params) => void this.reports.push({ level, error, params }));
  }

  /** Each report as it would read: its prefix, then its message. */
  get messages(): string[] {
    return this.reports.map(({ error, params }) => {
      const prefix = typeof params === "string" ? params : params?.errorMessagePrefix;
      const message = error instanceof Error ? error.message : String(error);
      return prefix ? `${prefix} ${message}` : message;
    });
  }
}
