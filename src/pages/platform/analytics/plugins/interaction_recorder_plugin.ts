import { isObject, notNull } from "#base/guards.ts";
import type { TrackingConsent } from "#services/analytics/consent/tracking_consent.ts";
import type { EventProperties } from "#services/analytics/events/definition.ts";
import type { AnalyticsPlugin, ClientTrackEvent } from "#services/analytics/plugins/analytics_plugin.ts";

/** Too large, and of no use in a recording. */
const OMITTED_KEYS = ["performance_context", "selection_by_id"];
const SCALAR_TYPES = ["string", "number", "boolean"];

/** An outside service that records sessions. It takes no objects inside lists. */
export interface SessionRecorder {
  recordEvent(name: string, properties: EventProperties): void;
  stop(): void;
}

/** Copies events into the recording of the session. */
export class InteractionRecorderPlugin implements AnalyticsPlugin {
  constructor(private readonly recorder: SessionRecorder) {}

  track({ event, properties }: ClientTrackEvent): void {
    if (!event.includes("performance")) this.recorder.recordEvent(event, flattenRecord(properties));
  }

  /** A recording that was stopped stays stopped. */
  updateConsent({ fullstory }: TrackingConsent): void {
    if (!fullstory) this.recorder.stop();
  }
}

function flattenRecord(record: EventProperties): EventProperties {
  const entries = Object.entries(record)
    .filter(([key]) => !OMITTED_KEYS.includes(key))
    .map(([key, value]) => [key, flatten(value)]);
  return Object.fromEntries(entries.filter(([, value]) => value !== undefined));
}

/** Answers nothing for what is to be left out. */
function flatten(value: unknown): unknown {
  if (Array.isArray(value)) {
    const elements = value.map(flatten).filter(notNull);
    return elements.length > 0
      ? elements.map((element) => (isObject(element) ? JSON.stringify(element) : element))
      : undefined;
  }
  if (isObject(value)) return flattenRecord(value);
  return SCALAR_TYPES.includes(typeof value) ? value : undefined;
}
