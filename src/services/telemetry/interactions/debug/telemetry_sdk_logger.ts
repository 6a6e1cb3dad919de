/*
 * Builds a set of callbacks that describe what happens to a scope, each writing to the console if
 * the chosen level includes it. Three printers, for debug, info and warn, share the level check
 * and the line format; a dispatched event is printed as a whole group instead. The callbacks keep
 * no state between calls: what they print comes from their arguments, and the level is fixed at
 * creation.
 */
import { roundToHundredths } from "../event/round_to_hundredths.ts";
import type { InteractionPayload } from "../interaction_payload.ts";
import { type Marker, markerName, type RecordedMarker } from "../markers.ts";
import type { ErrorEntry, ReplacedUserOperation } from "../scope/telemetry_context_store.ts";
import { formatLogLine, type LogAttributes, type ScopeIdentity } from "./log_line.ts";
import { type PrinterOutput, printInteraction } from "./print_interaction.ts";

/** Each prints what those before it print, and more. */
const LOG_LEVELS = ["off", "warn", "info", "debug"] as const;
/**
 * Derived from the list, so a new level is added in one place. Its position matters, because
 * levels are compared by index.
 */
type LogLevel = (typeof LOG_LEVELS)[number];

export function isLogLevel(value: unknown): value is LogLevel {
  // `includes` on this typed list would not accept an `unknown` argument, so the values are
  // compared one by one.
  return LOG_LEVELS.some((level) => level === value);
}

export type TelemetrySdkLogger = ReturnType<typeof createTelemetrySdkLogger>;

const SCOPE = "Execution Scope";
const NEVER_SUCCEEDS = "interaction event could never succeed";

/** Lets a developer follow interactions in the console. */
export function createTelemetrySdkLogger(level: LogLevel, output: PrinterOutput = console) {
  // The indexes run from 0 for "off" to 3 for "debug". At level "info" (2), a warn line (1) passes
  // and a debug line (3) does not; at "off", none of the three groups passes.
  const prints = (group: LogLevel) => LOG_LEVELS.indexOf(group) <= LOG_LEVELS.indexOf(level);
  const printer =
    (group: LogLevel, method: "log" | "warn") =>
    (
      scope: ScopeIdentity,
      action: string,
      subject: string,
      fields: object = {},
      more: LogAttributes = [],
    ) => {
      // The level is checked before the line is formatted, so a suppressed line costs little.
      // Fields come before the additional attributes, and those that are null or undefined are
      // left out by the formatter.
      if (prints(group))
        output[method](...formatLogLine(scope, action, subject, [...Object.entries(fields), ...more]));
    };
  const debug = printer("debug", "log");
  const info = printer("info", "log");
  const warn = printer("warn", "warn");

  return {
    onSpanCreated: (scope: ScopeIdentity, name: string, attributes: LogAttributes) =>
      debug(scope, "new", "Span", { name }, attributes),
    onSpanAttributesSet: (scope: ScopeIdentity, span: string, attributes: LogAttributes) =>
      debug(scope, "set", "SpanAttributes", { span }, attributes),
    onSpanFinalized: (scope: ScopeIdentity, name: string, status: string) =>
      debug(scope, "end", "Span", { name, status }),
    onReplacedUopSet: (scope: ScopeIdentity, { name, type }: ReplacedUserOperation) =>
      debug(scope, "set", "ReplacedUop", { name, type }),
    onTimeoutConfigured: (scope: ScopeIdentity, ms: number) =>
      debug(scope, "set", "Timeout", { duration: formatDuration(ms) }),
    onRequiredMarkersAdded: (scope: ScopeIdentity, markers: readonly Marker[]) =>
      debug(scope, "add", "Required Markers", { names: joinNames(markers) }),
    onWaitForStarted: (scope: ScopeIdentity, name: string) => debug(scope, "waitFor", "Promise", { name }),
    onErrorRecorded: (scope: ScopeIdentity, type: string, span: string) =>
      debug(scope, "record", "Error", { type, span }),
    // "unset" is written out because the formatter would otherwise drop a missing value, and the
    // line would not show what is still unknown.
    onErrorEnriched: (scope: ScopeIdentity, entry: ErrorEntry) =>
      debug(scope, "enrich", "Error", {
        type: entry.type,
        level: entry.level ?? "unset",
        handled: entry.handled ?? "unset",
        sentry_event_id: entry.sentryEventId ?? "unset",
      }),
    // Here a missing event ID is simply left out of the line.
    onReportedErrorEnriched: (scope: ScopeIdentity, { type, sentryEventId }: ErrorEntry) =>
      debug(scope, "enrich", "ReportedError", { type, sentry_event_id: sentryEventId }),
    onSendEventScheduled: (scope: ScopeIdentity) => debug(scope, "schedule", "SendEvent"),

    onContextCreated: (scope: ScopeIdentity, eventId: string, startTime: number) =>
      info(scope, "new", SCOPE, { eventId, startTime: roundToHundredths(startTime) }),
    // Tells properties added to an existing context from a context that is set for the first time.
    onDomainContextSet: (scope: ScopeIdentity, name: string, isMerged: boolean) =>
      info(scope, isMerged ? "merge" : "set", "DomainContext", { name }),
    onMarkerRecorded: (scope: ScopeIdentity, { marker, status, isRequired, kind }: RecordedMarker) =>
      info(scope, "mark", "Marker", { name: markerName(marker), status, required: isRequired, kind }),
    onEventDispatched(payload: InteractionPayload) {
      // The group bypasses the printers, so it needs its own level check.
      if (prints("info")) printInteraction(output, payload);
    },
    onEventDropped: (scope: ScopeIdentity) =>
      info(scope, "drop", "InteractionEvent", { reason: "no meaningful content" }),
    onContextSucceeded: (scope: ScopeIdentity, status: string, recorded: readonly RecordedMarker[]) =>
      info(scope, "succeed", SCOPE, {
        name: scope.interactionName ?? "unnamed",
        status,
        "recorded markers": joinNames(recorded.map(({ marker }) => marker)),
      }),

    onContextTimedOut(
      scope: ScopeIdentity,
      totalMs: number,
      pending: readonly Marker[],
      hadRequiredMarkers: boolean,
    ) {
      const after = formatDuration(totalMs);
      // Pending markers explain the timeout, so one warning names them and nothing follows.
      // Without any, the plain timeout line is printed, and a second warning follows only if the
      // scope had no required markers at all. Two pending markers thus give one warning, and a
      // scope that never required any gives two.
      if (pending.length > 0) {
        const reason = "telemetry.mark() was never called for these markers";
        warn(scope, "timeout", SCOPE, { after, markers: joinNames(pending), reason, impact: NEVER_SUCCEEDS });
        return;
      }
      warn(scope, "timeout", SCOPE, { after });
      // Required markers that are all resolved did not cause the timeout, so there is nothing to
      // add.
      if (hadRequiredMarkers) return;
      const reason = "no required markers set on the Execution Scope";
      warn(scope, "missing", "Required Markers", { reason, impact: NEVER_SUCCEEDS });
    },
    // For a scope without a name, the `interaction` field disappears from the line.
    onContextFailed: (scope: ScopeIdentity, reason: string) =>
      warn(scope, "fail", SCOPE, { reason, interaction: scope.interactionName }),
    onContextCancelled: (scope: ScopeIdentity) =>
      warn(scope, "cancel", SCOPE, { interaction: scope.interactionName }),
  };
}

function formatDuration(ms: number): string {
  return `${roundToHundredths(ms)}ms`;
}

/**
 * An empty list gives an empty string, which the line still shows, as ''.
 */
function joinNames(markers: readonly Marker[]): string {
  return markers.map(markerName).join(", ");
}
