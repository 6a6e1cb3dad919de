import type { ReportLevel, ReportParams } from "./error_service.ts";

/** The reporting methods of an `ErrorService`, all of which come down to one. */
export abstract class LevelReporter {
  protected abstract report(level: ReportLevel, error: unknown, params?: ReportParams): void;

  critical(error: unknown, params?: ReportParams): void {
    this.report("fatal", error, params);
  }

  criticalException(error: unknown, params?: ReportParams): void {
    this.report("fatal", error, params);
  }

  error(error: unknown, params?: ReportParams): void {
    this.report("error", error, params);
  }

  errorException(error: unknown, params?: ReportParams): void {
    this.report("error", error, params);
  }

  warning(error: unknown, params?: ReportParams): void {
    this.report("warning", error, params);
  }

  warningException(error: unknown, params?: ReportParams): void {
    this.report("warning", error, params);
  }

  info(error: unknown, params?: ReportParams): void {
    this.report("info", error, params);
  }

  debug(error: unknown, params?: ReportParams): void {
    this.report("debug", error, params);
  }
}
