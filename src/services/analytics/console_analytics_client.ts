/*
 * Prints analytics calls to a console in place of delivering them. Event, page, interaction and
 * consent calls hand a title and properties to one private method, which writes a collapsed group
 * with a table and the full object. Typed events pass through their own definition first, so what
 * appears is the serialized form and not the props that the caller gave.
 */
import { isObject } from "#base/guards.ts";
import type { InteractionPayload } from "../telemetry/interactions/interaction_payload.ts";
import type { AnalyticsClient } from "./analytics_client.ts";
import type { TrackingConsent } from "./consent/tracking_consent.ts";
import type { AnalyticsEventDefinition, EventProperties } from "./events/definition.ts";

const TAG = "[ConsoleAnalyticsClient]: ";

type Output = Pick<Console, "groupCollapsed" | "groupEnd" | "table" | "log" | "dir" | "info">;

/** Shows developers what would be sent, and sends nothing. */
export class ConsoleAnalyticsClient implements AnalyticsClient {
  constructor(private readonly output: Output = console) {}

  initialize(): void {}

  track<Props>(definition: AnalyticsEventDefinition<Props>, props: Props): void {
    this.legacyTrack(definition.eventType, definition.serializeEventProperties(props));
  }

  /**
   * Prints directly and not through `track`, so that the title tells the two ways of sending
   * apart.
   */
  async trackImmediate<Props>(definition: AnalyticsEventDefinition<Props>, props: Props): Promise<void> {
    this.print(
      `triggered event ${definition.eventType} (via trackImmediate)`,
      definition.serializeEventProperties(props),
    );
  }

  trackWithBuildContext<Props>(definition: AnalyticsEventDefinition<Props>, props: Props): void {
    this.track(definition, props);
  }

  legacyTrack(name: string, properties?: EventProperties): void {
    this.print(`triggered event ${name}`, properties);
  }

  page(pageName: string): void {
    this.print(`${pageName} page view tracked`);
  }

  unstable_trackInteraction({
    event,
    domainContexts,
    schemalessProperties,
    properties,
  }: InteractionPayload): void {
    this.print(`triggered interaction event ${event}`, { domainContexts, schemalessProperties, properties });
  }

  updateConsent({ functionality, performance, targeting, socialMedia }: TrackingConsent): void {
    this.print("updateConsent", { functionality, performance, targeting, socialMedia });
  }

  async reset(): Promise<void> {
    this.output.info(`${TAG}anonymous ID reset`);
  }

  private print(title: string, properties: EventProperties = {}): void {
    const { output } = this;
    // Objects become JSON text to fit in one table cell: { a: 1, b: { c: 2 } } gives the rows a: 1
    // and b: {"c":2}. The rows are built before the group opens, so a cyclic value, on which
    // JSON.stringify throws, leaves no group open.
    const rows = Object.entries(properties).map(([name, value]) => [
      name,
      isObject(value) ? JSON.stringify(value) : value,
    ]);
    output.groupCollapsed(TAG + title);
    output.table(Object.fromEntries(rows));
    output.log("View non-truncated properties:");
    output.dir(properties);
    output.groupEnd();
  }
}
