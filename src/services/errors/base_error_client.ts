/*
 * Brings the level methods, the plural setters and the offline tag down to the abstract methods
 * that a subclass supplies. Methods named `...Exception` call `report` directly, while the others
 * go through `reportOwn`, where a subclass can still change the error. The class holds no state,
 * so queueing, storage and output are up to the subclass.
 */
import type {
  ErrorExtraEntry,
  ErrorExtraValue,
  ErrorServiceTag,
} from "#schemas/bootstrap/error_service_bootstrap.ts";
import { OfflineStatus } from "#schemas/bootstrap/offline_status.ts";
import type { OfflineStatusSource } from "../offline_status/offline_status_store.ts";
import type { BeforeReportHandler, ReportLevel, ReportParams } from "./error_service.ts";

/** The methods of an `ErrorService` that come down to others. */
export abstract class BaseErrorClient {
  abstract setTag(name: string, value: string): void;
  abstract setExtra(name: string, value: ErrorExtraValue): void;
  abstract addBeforeReportHandler(handler: BeforeReportHandler): void;
  protected abstract report(level: ReportLevel, error: unknown, params?: ReportParams): void;

  /** For what the caller made itself, as opposed to what it caught. */
  protected reportOwn(level: ReportLevel, error: unknown, params?: ReportParams): void {
    // Without an override both paths end alike. `SentryErrorClient` overrides this to turn texts
    // into errors at some levels.
    this.report(level, error, params);
  }

  setTags(tags: readonly ErrorServiceTag[]): void {
    // Goes in list order and passes no scope, so a subclass whose `setTag` takes one applies its
    // default.
    for (const { name, value } of tags) this.setTag(name, value);
  }

  setExtras(extras: readonly ErrorExtraEntry[]): void {
    for (const { name, value } of extras) this.setExtra(name, value);
  }

  withOfflineStatus(store: OfflineStatusSource): void {
    // The status is read when the handler runs, not here, so one registration follows later
    // changes. An undefined status gives "UNKNOWN", a set one the name of its enum member, such as
    // "OFFLINE".
    this.addBeforeReportHandler(
      () => new Map([["offlineStatus", store.status ? OfflineStatus[store.status] : "UNKNOWN"]]),
    );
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
