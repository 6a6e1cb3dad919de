import { uuidV4 } from "#base/ids.ts";
import { memoize } from "#base/memoize.ts";
import type { NavigationCorrelator } from "#services/analytics/product_analytics_client.ts";
import type { InteractionPayload } from "#services/telemetry/interactions/interaction_payload.ts";

/** Knows the id of the navigation that opened the page, if whoever started it gave it one. */
export type NavigationIdSource = () => Promise<{ id?: string } | undefined>;

/** Ties the record of a page's load to the navigation that caused it. */
export class NavigationCorrelationIdProvider implements NavigationCorrelator {
  readonly get = memoize(async () => (await this.idSource?.())?.id || uuidV4());

  constructor(private readonly idSource?: NavigationIdSource) {}

  async addToInteractionEventProperties({
    event,
    properties,
  }: Pick<InteractionPayload, "event" | "properties">): Promise<string> {
    if (event !== "page_loaded") return properties;
    try {
      return JSON.stringify({ ...JSON.parse(properties), navigation_correlation_id: await this.get() });
    } catch {
      // The event is worth having without the id.
      return properties;
    }
  }
}
