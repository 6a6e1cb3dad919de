import type { InteractionEvent, TrackEvent } from "#schemas/api/analytics/analytics_event.ts";
import type { TrackingConsent } from "../consent/tracking_consent.ts";
import type { ClientEventContext } from "../contexts.ts";
import type { Urgency } from "../dispatch/dispatcher.ts";
import type { EventProperties } from "../events/definition.ts";

/** A tracked event as plugins get it: without a send time, and with its properties still a record. */
export interface ClientTrackEvent extends Omit<TrackEvent, "eventContext" | "properties"> {
  readonly eventContext: ClientEventContext;
  readonly properties: EventProperties;
}

/** One destination of a client's events. It has the hooks that it needs. */
export interface AnalyticsPlugin {
  track?(event: ClientTrackEvent, urgency?: Urgency): void | Promise<void>;
  trackInteraction?(event: InteractionEvent): void | Promise<void>;
  /** The analytics session has ended. */
  reset?(): void | Promise<void>;
  /** Called at each change, not at registration. */
  updateConsent?(consent: TrackingConsent): void | Promise<void>;
  /** Stops what runs by itself. Events that were already on their way may still arrive. */
  dispose?(): void | Promise<void>;
}
