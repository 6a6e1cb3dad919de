/*
 * Keeps an entry for each error seen during an interaction and ties it to the report that the
 * error service sends. A report first passes onReport, which records the value and returns tags
 * with the entry's id; before the event is sent, the second handler finds the entry again, by the
 * thrown object or by that tag, and stores the event id in it. Once a scope's own event is
 * scheduled, these links no longer change its entries.
 */
import type { ErrorEvent, EventHint } from "@sentry/core";
import { isObject, textOf } from "#base/guards.ts";
import { uuidV7 } from "#base/ids.ts";
import type { ErrorService, ReportLevel, ReportParams } from "#services/errors/error_service.ts";
import { reportFailure } from "#services/errors/report_failure.ts";
import type { InteractionErrorLevel } from "../interaction_payload.ts";
import type { InteractionSpanRecord } from "../scope/interaction_span_record.ts";
import type { ErrorEntry, TelemetryContextStore } from "../scope/telemetry_context_store.ts";
import type { TelemetryConfig } from "../telemetry_config.ts";

const MAX_MESSAGE_LENGTH = 1024;
const ERROR_ID_TAG = "telemetry_sdk.error_id";
/**
 * A report whose level is not listed here is not recorded.
 */
const LEVELS: Partial<Record<string, InteractionErrorLevel>> = {
  fatal: "fatal",
  error: "error",
  warning: "warn",
};

interface ScopedError {
  readonly scope: TelemetryContextStore;
  readonly entry: ErrorEntry;
}

/** The interaction in which a report is made. */
interface ReportSite {
  /**
   * Asked at the time of each report, so one installation serves whichever interaction is current
   * then.
   */
  getScope(): TelemetryContextStore | undefined;
  getSpan(): InteractionSpanRecord | undefined;
  failInteractionEvent(): void;
}

/** Records errors in their scopes, and links those records and the error reports both ways. */
export class ErrorController {
  private readonly installedOn = new WeakSet<ErrorService>();
  /**
   * Keys have to be objects, so a thrown string gets an entry in its scope but cannot be found
   * again from here.
   */
  private readonly thrownErrors = new WeakMap<object, ScopedError>();
  /** By the id of the entry, until the report's event id is known. */
  private readonly reportedErrors = new Map<string, ScopedError>();

  constructor(private readonly config: TelemetryConfig) {}

  install(errorService: ErrorService, site: ReportSite): void {
    // A second install on the same service would add the handlers twice.
    if (this.installedOn.has(errorService)) return;
    this.installedOn.add(errorService);
    const beforeReport = this.createHandlerGuard(
      errorService,
      "Error in Telemetry SDK beforeReport handler:",
    );
    const beforeSend = this.createHandlerGuard(errorService, "Error in Telemetry SDK beforeSend handler:");
    errorService.addBeforeReportHandler((...report) => beforeReport(() => this.onReport(site, ...report)));
    errorService.addBeforeSendHandler((event, hint) => {
      beforeSend(() => {
        // Goes first because it may add the id tag that linkReportedError reads.
        this.linkThrownError(event, hint);
        this.linkReportedError(event);
      });
      // Returned outside the guard, so the event goes on even if linking failed.
      return event;
    });
  }

  recordThrownError(scope: TelemetryContextStore, value: unknown, span: InteractionSpanRecord): void {
    // An error passing through several spans is recorded once, with the span that recorded it
    // first.
    if (scope.released || scope.errors.has(value)) return;
    const entry = this.addEntry(scope, value, span);
    if (isObject(value)) this.thrownErrors.set(value, { scope, entry });
  }

  private recordReportedError(
    scope: TelemetryContextStore,
    value: unknown,
    span: InteractionSpanRecord | undefined,
    level: InteractionErrorLevel,
  ): ScopedError {
    // A value that was thrown before and is now reported keeps its entry and id; just its level
    // and handled flag change.
    const entry = scope.errors.get(value) ?? this.addEntry(scope, value, span);
    entry.level = level;
    entry.handled = true;
    // Entries whose scope has its event scheduled can no longer be linked. Dropping them here
    // keeps the map from holding on to scopes whose reports never got an event id.
    for (const [id, reported] of this.reportedErrors) {
      if (reported.scope.sendEventScheduled) this.reportedErrors.delete(id);
    }
    this.reportedErrors.set(entry.id, { scope, entry });
    return { scope, entry };
  }

  private addEntry(
    scope: TelemetryContextStore,
    value: unknown,
    span: InteractionSpanRecord | undefined,
  ): ErrorEntry {
    // Values other than errors are described by their typeof, so a thrown string has the type
    // "string". Without a span the entry belongs to the scope's own spanId.
    const entry = {
      id: uuidV7(),
      type: value instanceof Error ? value.name : typeof value,
      message: textOf(value instanceof Error ? value.message : value).slice(0, MAX_MESSAGE_LENGTH),
      spanId: (span ?? scope).spanId,
      timeMs: performance.now(),
    };
    scope.errors.set(value, entry);
    this.config.logger?.onErrorRecorded(scope, entry.type, span?.name ?? "root");
    return entry;
  }

  private onReport(site: ReportSite, reportLevel: ReportLevel, value: unknown, params?: ReportParams) {
    const level = LEVELS[reportLevel];
    const scope = site.getScope();
    const recorded =
      level && scope && !scope.released
        ? this.recordReportedError(scope, value, site.getSpan(), level)
        : undefined;
    // Applies even when nothing was recorded, for instance because the level is not in LEVELS.
    if (typeof params === "object" && params.failTelemetry) site.failInteractionEvent();
    // The returned tags are what lets linkReportedError match the event to its entry later.
    return recorded && new Map(Object.entries(tagsOf(recorded)));
  }

  private linkThrownError(event: ErrorEvent, { originalException }: EventHint): void {
    const thrown = isObject(originalException) ? this.thrownErrors.get(originalException) : undefined;
    if (!thrown) return;
    const { scope, entry } = thrown;
    // A scheduled scope keeps its entry as it is, but the event still gets its tags below.
    if (!scope.sendEventScheduled) {
      entry.level = event.level && LEVELS[event.level];
      entry.handled = event.exception?.values?.[0]?.mechanism?.handled;
      // If one error is sent several times, the first event id stays.
      entry.sentryEventId ??= event.event_id;
      this.config.logger?.onErrorEnriched(scope, entry);
    }
    // An event that has an error id already keeps it, so the tags of the report win over those of
    // the thrown object.
    if (event.tags?.[ERROR_ID_TAG] === undefined) event.tags = { ...event.tags, ...tagsOf(thrown) };
  }

  private linkReportedError({ tags, event_id: eventId }: ErrorEvent): void {
    const errorId = tags?.[ERROR_ID_TAG];
    const reported = typeof errorId === "string" ? this.reportedErrors.get(errorId) : undefined;
    if (!eventId || !reported || reported.scope.sendEventScheduled) return;
    const { scope, entry } = reported;
    // Removed even if linkThrownError has set the event id already, as the entry needs no further
    // lookup.
    this.reportedErrors.delete(entry.id);
    if (entry.sentryEventId) return;
    entry.sentryEventId = eventId;
    this.config.logger?.onReportedErrorEnriched(scope, entry);
  }

  /** A handler's own failure is reported to the service that called it, which must not call it again for that. */
  private createHandlerGuard(errorService: ErrorService, errorMessagePrefix: string) {
    let isRunning = false;
    return <R>(handler: () => R): R | undefined => {
      if (isRunning) return undefined;
      isRunning = true;
      try {
        return reportFailure(errorService, handler, () => ({
          errorMessagePrefix,
          tags: this.config.errorTags,
        }));
      } finally {
        // Also cleared when the handler throws; otherwise the guard would skip each later call.
        isRunning = false;
      }
    };
  }
}

function tagsOf({ scope, entry }: ScopedError): Record<string, string> {
  return {
    [ERROR_ID_TAG]: entry.id,
    "telemetry_sdk.interaction_event_id": scope.eventId,
    "telemetry_sdk.trace_id": scope.traceId,
    "telemetry_sdk.span_id": entry.spanId,
    "telemetry_sdk.interaction_name": scope.interactionName ?? "unknown",
  };
}
