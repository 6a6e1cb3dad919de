import type { ReportLevel, ReportParams } from "./error_service.ts";

/** The reporting methods of an `ErrorService`, all of which come down to one. */
export abstract class LevelReporter {
  protected abstract report(level: ReportLevel, error: unknown, params?: ReportParams): void;

  /** For what the caller made itself, as opposed to what it caught. */
  protected reportOwn(level: ReportLevel, error: unknown, params?: ReportParams): void {
    this.report(level, error, params);
  }

  critical(error: unknown, params?: ReportParams): void {
    this.reportOwn("fatal", error, params);
  }

  criticalException(error: unknown, params?: ReportParams): void {
    this.report("fatal", error, params);
  }

  error(error: unknown, params?: ReportParams): void {
    this.reportOwn("error", error, params);
  }

  errorException(error: unknown, params?: ReportParams): void {
    this.report("error", error, params);
  }

  warning(error: unknown, params?: ReportParams): void {
    this.reportOwn("warning", error, params);
  }

  warningException(error: unknown, params?: ReportParams): void {
    this.report("warning", error, params);
  }

  info(error: unknown, params?: ReportParams): void {
    this.reportOwn("info", error, params);
  }

  debug(error: unknown, params?: ReportParams): void {
    this.reportOwn("debug", error, params);
  }
}
