/*
 * Keeps events in a map by event id, as a buffer for tests that leaves nothing behind.
 */
import type { AnalyticsEvent } from "#schemas/api/analytics/analytics_event.ts";
import type { AnalyticsEventBuffer } from "../dispatch/dispatcher.ts";

export class InMemoryEventBuffer implements AnalyticsEventBuffer {
  /**
   * Putting an id again replaces its event, so the count stays the same.
   */
  readonly events = new Map<string, AnalyticsEvent>();

  async put(event: AnalyticsEvent): Promise<void> {
    this.events.set(event.eventContext.eventId, event);
  }

  async getAllByUserId(userId: string | undefined): Promise<AnalyticsEvent[]> {
    // Events without a user match whichever user is asked for; asking for undefined gives only
    // those.
    return [...this.events.values()].filter(({ eventContext }) =>
      [userId, undefined].includes(eventContext.userId),
    );
  }

  async getStorageUsage() {
    return { totalEventCount: this.events.size };
  }

  async bulkDelete(events: readonly AnalyticsEvent[]): Promise<void> {
    for (const { eventContext } of events) this.events.delete(eventContext.eventId);
  }
}
