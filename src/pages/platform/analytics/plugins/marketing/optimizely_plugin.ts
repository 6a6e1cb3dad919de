/*
 * Turns a tracked event into one POST of a conversion, provided that the consent allows it, the
 * page's address carries a visitor id in `ovid`, and the settings map the event's name to an
 * entity id. These conditions are looked at again on each call of track, and updateConsent
 * replaces the consent that it reads. Nothing is queued, so an event refused for want of consent
 * is not sent once it is given.
 */
import { uuidV4 } from "#base/ids.ts";
import type { OptimizelyApiPluginConfig } from "#schemas/bootstrap/analytics_service_bootstrap.ts";
import type { TrackingConsent } from "#services/analytics/consent/tracking_consent.ts";
import type { AnalyticsPlugin, ClientTrackEvent } from "#services/analytics/plugins/analytics_plugin.ts";
import type { HttpEngine } from "#services/http/engine.ts";

interface Deps {
  config: OptimizelyApiPluginConfig;
  engine: Pick<HttpEngine, "requestText">;
  location: Pick<Location, "search">;
  settings: { origin: string; entityIds: Readonly<Record<string, string>> };
}

/** Reports the conversions of a visitor whom an experiment has sent here. */
export class OptimizelyPlugin implements AnalyticsPlugin {
  private readonly entityIds: ReadonlyMap<string, string>;

  constructor(
    private readonly deps: Deps,
    private consent: TrackingConsent,
  ) {
    // A Map finds just the configured names, whereas a plain record asked for "constructor" would
    // answer with an inherited member.
    this.entityIds = new Map(Object.entries(deps.settings.entityIds));
  }

  updateConsent(consent: TrackingConsent): void {
    this.consent = consent;
  }

  track({ event: key }: ClientTrackEvent): void {
    const { config, engine, location, settings } = this.deps;
    const visitorId = new URLSearchParams(location.search).get("ovid");
    const entityId = this.entityIds.get(key);
    // An empty `ovid=` counts as no visitor.
    if (!this.consent.optimizely || !visitorId || !entityId) return;

    const event = { timestamp: Date.now(), uuid: uuidV4(), key, entity_id: entityId, tags: [] };
    const body = JSON.stringify({
      account_id: config.accountId,
      project_id: config.projectId,
      client_name: "pelko/optimizely-analytics-plugin",
      client_version: "0.0.1",
      anonymize_ip: true,
      enrich_decisions: true,
      visitors: [{ visitor_id: visitorId, snapshots: [{ decisions: [], events: [event] }] }],
    });
    const headers = { "Content-Type": "application/json" };
    // An outside service that is blocked or down is no fault of ours.
    engine
      .requestText({ method: "POST", url: `${settings.origin}/v1/events`, headers, body })
      .catch(() => {});
  }
}
