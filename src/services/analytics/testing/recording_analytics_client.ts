import type { AnalyticsClient } from "../analytics_client.ts";
import type { AnalyticsEventDefinition, EventProperties } from "../events/definition.ts";

/** Keeps the events that it is given, with their properties as they would travel. */
export class RecordingAnalyticsClient implements AnalyticsClient {
  readonly events: { name: string; properties: EventProperties }[] = [];

  legacyTrack(name: string, properties: EventProperties = {}): void {
    this.events.push({ name, properties });
  }

  track<Props>(definition: AnalyticsEventDefinition<Props>, props: Props): void {
    this.legacyTrack(definition.eventType, definition.serializeEventProperties(props));
  }

  async trackImmediate<Props>(definition: AnalyticsEventDefinition<Props>, props: Props): Promise<void> {
    this.track(definition, props);
  }

  readonly trackWithBuildContext = this.track;

  async reset(): Promise<void> {}

  propertiesOf(name: string): EventProperties[] {
    return this.events.filter((event) => event.name === name).map((event) => event.properties);
  }
}
