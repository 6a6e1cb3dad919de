import type { EventProperties } from "../events/definition.ts";
import type { AnalyticsPlugin, ClientTrackEvent } from "./analytics_plugin.ts";

interface TrackEventCapture {
  captureTrackEvent(event: {
    eventId: string;
    event: string;
    properties: EventProperties;
    timestamp: string;
  }): void;
}

/** Lets the interaction that is being measured list the events that were tracked during it. */
export class TelemetryContextPlugin implements AnalyticsPlugin {
  constructor(private readonly telemetry: TrackEventCapture) {}

  track({ event, eventContext: { eventId, createdAt }, properties }: ClientTrackEvent): void {
    this.telemetry.captureTrackEvent({ eventId, event, properties, timestamp: createdAt });
  }
}
