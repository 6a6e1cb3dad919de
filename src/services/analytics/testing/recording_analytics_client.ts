/*
 * Stands in for an analytics client in tests by storing calls in two public arrays. Events funnel
 * through legacyTrack, so typed, untyped and page events share one list in call order.
 */
import type { InteractionPayload } from "#services/telemetry/interactions/interaction_payload.ts";
import type { AnalyticsClient } from "../analytics_client.ts";
import type { AnalyticsEventDefinition, EventProperties } from "../events/definition.ts";
import { PageVisitedEvent } from "../events/session_events.ts";

/** Keeps the events that it is given, with their properties as they would travel. */
export class RecordingAnalyticsClient implements AnalyticsClient {
  readonly events: { name: string; properties: EventProperties }[] = [];
  readonly interactions: InteractionPayload[] = [];

  legacyTrack(name: string, properties: EventProperties = {}): void {
    this.events.push({ name, properties });
  }

  track<Props>(definition: AnalyticsEventDefinition<Props>, props: Props): void {
    this.legacyTrack(definition.eventType, definition.serializeEventProperties(props));
  }

  async trackImmediate<Props>(definition: AnalyticsEventDefinition<Props>, props: Props): Promise<void> {
    // Being async, it turns an error from the serializer into a rejection, while track throws it.
    this.track(definition, props);
  }

  /**
   * The same function as track, so a build context passed as third argument is dropped.
   */
  readonly trackWithBuildContext = this.track;

  initialize(): void {}

  page(pageName: string): void {
    // Visit details are not recorded, only the name.
    this.track(PageVisitedEvent, { pageName });
  }

  unstable_trackInteraction(record: InteractionPayload): void {
    this.interactions.push(record);
  }

  async reset(): Promise<void> {}

  propertiesOf(name: string): EventProperties[] {
    return this.events.filter((event) => event.name === name).map((event) => event.properties);
  }
}
