/*
 * Supplies a device context and ready-made track events for tests.
 */
import { uuidV4 } from "#base/ids.ts";
import { TrackEvent } from "#schemas/api/analytics/analytics_event.ts";
import { Channel, EventContext } from "#schemas/api/analytics/event_context.ts";

export const TEST_DEVICE_CONTEXT = { library: { name: "test", version: "1" } };

/** A finished event, made just now. */
export function createTrackEvent({
  event = "thing_done",
  properties = "{}",
  ...context
}: Partial<EventContext & Pick<TrackEvent, "event" | "properties">> = {}): TrackEvent {
  // Read once, so that createdAt and sentAt are equal unless a test overrides one. The overrides
  // are spread last and win, eventId among them.
  const now = new Date().toISOString();
  return TrackEvent.create({
    event,
    properties,
    deviceContext: TEST_DEVICE_CONTEXT,
    eventContext: EventContext.create({
      eventId: uuidV4(),
      channel: Channel.CLIENT,
      createdAt: now,
      sentAt: now,
      ...context,
    }),
  });
}
