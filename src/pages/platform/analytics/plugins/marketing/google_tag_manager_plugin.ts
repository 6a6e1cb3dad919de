import type { GtmPluginConfig } from "#schemas/bootstrap/analytics_service_bootstrap.ts";
import type {
  TrackingConsent,
  TrackingConsentCategory,
} from "#services/analytics/consent/tracking_consent.ts";
import type { AnalyticsPlugin, ClientTrackEvent } from "#services/analytics/plugins/analytics_plugin.ts";
import { loadScript } from "../../outside_script.ts";
import { contextPropertiesOf, userIdOf } from "../event_facts.ts";
import { allowsTagManager } from "./deployment_rules.ts";

const SCRIPT_ID = "gtm-plugin-script-tag";
const DATA_LAYER = "dataLayer";

/** The categories that the container's tags ask for, by the names that they use. */
const CONSENT_KEYS: Record<string, TrackingConsentCategory> = {
  functionality: "functionality",
  performance: "performance",
  targeting: "targeting",
  social_media: "socialMedia",
  gtm_yandex: "gtmYandex",
  gtm_amazon: "gtmAmazon",
  gtm_outbrain: "gtmOutbrain",
  gtm_spotify: "gtmSpotify",
  gtm_qs: "gtmQs",
  gtm_tiktok_session: "gtmTiktokSession",
  gtm_fpc_engagement_event: "gtmFpcEngagementEvent",
  gtm_innovid: "gtmInnovid",
  gtm_ben_605: "gtmBen605",
  gtm_dicbo: "gtmDicbo",
  gtm_fpc_rtid: "gtmFpcRtid",
  gtm_metadata: "gtmMetadata",
};

/** The container listens to one list for as long as the page lives, so the plugins of later clients write on in it. */
const dataLayer: object[] = [];

/** Feeds the tag manager's container through the page's data layer. */
export class GoogleTagManagerPlugin implements AnalyticsPlugin {
  private isActive = false;

  private constructor(private readonly src: string) {}

  static create(
    { config, origin }: { config: GtmPluginConfig; origin: string },
    consent: TrackingConsent,
  ): GoogleTagManagerPlugin {
    if ((Reflect.get(window, DATA_LAYER) ?? dataLayer) !== dataLayer) {
      throw new Error(
        "dataLayer is already initialized. You might be creating more than 1 instance of GoogleTagManagerPlugin.",
      );
    }
    Reflect.set(window, DATA_LAYER, dataLayer);

    const folder = config.enableFirstPartyGtmDomain ? `${location.origin}/gtg` : origin;
    const plugin = new GoogleTagManagerPlugin(`${folder}/gtm.js?id=${config.containerId}&l=${DATA_LAYER}`);
    // The consent may have been withdrawn between two clients, when no plugin was there to tell the container.
    if (consent.gtm || document.getElementById(SCRIPT_ID)) plugin.updateConsent(consent);
    return plugin;
  }

  /** A container that is already running is told of a withdrawal too, and stays. */
  updateConsent(consent: TrackingConsent): void {
    if (consent.gtm) this.start();
    else this.stop();
    const states = Object.entries(CONSENT_KEYS).map(([key, category]) => [
      key,
      consent[category] ? "yes" : "no",
    ]);
    dataLayer.push({ event: "consent_state", consent: { essential: "yes", ...Object.fromEntries(states) } });
  }

  track(event: ClientTrackEvent): void {
    if (!this.isActive) return;
    dataLayer.push(
      toEntry(event.event === "page_visited" ? { ...event, event: "Loaded a Page", properties: {} } : event),
    );
  }

  private start(): void {
    if (!allowsTagManager(new URL(location.href))) return;
    this.isActive = true;
    if (document.getElementById(SCRIPT_ID)) return;
    dataLayer.push({ event: "gtm.js", "gtm.start": Date.now() });
    loadScript(document.head, { id: SCRIPT_ID, src: this.src }).catch(() => this.stop());
  }

  private stop(): void {
    this.isActive = false;
  }
}

function toEntry(event: ClientTrackEvent): object {
  const entry = {
    ...contextPropertiesOf(event),
    ...event.properties,
    userId: userIdOf(event),
    eventId: event.eventContext.eventId,
    event: event.event,
  };
  return Object.fromEntries(Object.entries(entry).filter(([, value]) => value !== undefined));
}
