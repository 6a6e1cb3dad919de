/*
 * Reports conversions to our ad-signal service. The latest consent, the event's name and the two
 * ids are checked in turn, and only then are the cookies read, so an event that fails a check
 * causes no request. The cookies are read at the time of the event and not kept.
 */
import { EnrichmentEventRequest, EnrichmentEventResponse } from "#schemas/api/analytics/ad_signal.ts";
import type { TrackingConsent } from "#services/analytics/consent/tracking_consent.ts";
import type { AnalyticsPlugin, ClientTrackEvent } from "#services/analytics/plugins/analytics_plugin.ts";
import { defineWebService, type HttpClient } from "#services/http/web_service.ts";
import type { CookieStore } from "../../cookie_store.ts";
import { userIdOf } from "../event_facts.ts";

const CONVERSIONS = [
  "design_opened",
  "subscription_upgrade_confirmed",
  "login_success",
  "signup_completed",
  "cart_processed",
  "publish_completed",
];

const createAdSignalService = defineWebService(
  { base: "adsignal", serviceName: "ad-signal" },
  { enrichmentEvent: { method: "POST", request: EnrichmentEventRequest, response: EnrichmentEventResponse } },
);

/** Sends the advertisers' cookies along with a conversion, so that our service can credit it to an ad. */
export class AdSignalEnrichmentPlugin implements AnalyticsPlugin {
  private readonly adSignalService: ReturnType<typeof createAdSignalService>;

  constructor(
    private readonly deps: { cookies: CookieStore; httpService: HttpClient },
    private consent: TrackingConsent,
  ) {
    this.adSignalService = createAdSignalService(deps.httpService);
  }

  /**
   * Replaces the consent given at construction; a withdrawal holds from the next event on.
   */
  updateConsent(consent: TrackingConsent): void {
    this.consent = consent;
  }

  async track(event: ClientTrackEvent): Promise<void> {
    if (!this.consent.gtm || !this.consent.targeting || !CONVERSIONS.includes(event.event)) return;
    const userId = userIdOf(event);
    const deviceId = event.deviceContext.device?.id;
    // The service gets both ids or no request, and an empty string counts as missing.
    if (typeof userId !== "string" || !userId || !deviceId) return;

    const { eventId } = event.eventContext;
    await this.adSignalService.enrichmentEvent({
      payloads: [{ type: "AD_PAYLOAD", userId, deviceId, eventId, ...readAdCookies(this.deps.cookies) }],
    });
  }
}

function readAdCookies(cookies: CookieStore) {
  return {
    fbc: cookies.get("_fbc"),
    fbp: cookies.get("_fbp"),
    ttclid: cookies.get("ttclid"),
    fpgclaw: clickIdOf(cookies.get("FPGCLAW")),
    fpgcldc: clickIdOf(cookies.get("FPGCLDC")),
    fpgclag: clickIdOf(cookies.get("FPGCLAG")),
    fpgclgb: clickIdOf(cookies.get("FPGCLGB")),
  };
}

/** "2.1.kAbc$i99" holds the click id "Abc". */
function clickIdOf(cookie: string | undefined): string | undefined {
  // The third field is cut at each $, and the first part that starts with k wins, wherever it
  // stands: "2.1.i9$kAbc" gives "Abc". Fewer than three fields, no such part or a bare "k" all
  // give undefined.
  const fields = cookie?.split(".")[2]?.split("$");
  return fields?.find((field) => field.startsWith("k"))?.slice(1) || undefined;
}
