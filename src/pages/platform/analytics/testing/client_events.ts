/*
 * Builds events for plugin tests from the shared track event, with a context that a test may
 * override in part.
 */
import type { ClientEventContext } from "#services/analytics/contexts.ts";
import type { EventProperties } from "#services/analytics/events/definition.ts";
import type { ClientTrackEvent } from "#services/analytics/plugins/analytics_plugin.ts";
import { createTrackEvent } from "#services/analytics/testing/analytics_events.ts";

/** An event as the client hands it to plugins. */
export function clientEvent(
  event: string,
  properties: EventProperties = {},
  context: Partial<ClientEventContext> = {},
): ClientTrackEvent {
  // Placed last, the given properties replace any that the shared event has.
  return { ...createTrackEvent({ event, ...context }), properties };
}
