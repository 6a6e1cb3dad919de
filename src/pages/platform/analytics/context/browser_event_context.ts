/*
 * Gathers the context of one event: the user, the page, the session, the trace and the time. The
 * campaign is read at construction and kept, while the address, viewport and user are read at each
 * call. Trace and clock are taken before the session is awaited, and the remaining parts after it.
 * Addresses pass through the sanitizers before they enter the context.
 */
import { type Campaign, Channel, type Page } from "#schemas/api/analytics/event_context.ts";
import type { AnalyticsEventProperties } from "#schemas/bootstrap/analytics_service_bootstrap.ts";
import type { AnchoredClock } from "#services/analytics/clock/anchored_clock.ts";
import type { ClientEventContext, EventContextRetriever } from "#services/analytics/contexts.ts";
import { sanitizePath, sanitizeSearch, sanitizeUrl } from "#services/analytics/events/sanitize_url.ts";
import type { SessionIdProvider } from "../session/session_id_provider.ts";
import { parseCampaign, writeCampaign } from "./campaign.ts";

interface PageWindow extends Pick<Window, "innerHeight" | "innerWidth"> {
  readonly document: Pick<Document, "referrer">;
  readonly location: Pick<Location, "href" | "search">;
}

export interface BrowserEventContextDeps {
  anchoredClock?: AnchoredClock;
  commit: string;
  experiments: ReadonlyMap<string, string>;
  generateEventId(): string;
  getActiveTraceId(): string | undefined;
  pageLoadTraceId?: string;
  sessionIdProvider?: SessionIdProvider;
  userContext: AnalyticsEventProperties;
  window: PageWindow;
}

/** Who causes a page's events, where and when. */
export class BrowserEventContext implements EventContextRetriever {
  /** Read once, since it may be stripped from the address later. */
  private readonly campaign: Campaign | undefined;

  constructor(private readonly deps: BrowserEventContextDeps) {
    this.campaign = parseCampaign(deps.window.location.search);
  }

  /**
   * With skipSession the provider is not touched, so no session is started or prolonged by the
   * call, and the session fields stay undefined.
   */
  async getEventContext({ skipSession = false } = {}): Promise<ClientEventContext> {
    const {
      anchoredClock,
      experiments,
      pageLoadTraceId,
      sessionIdProvider,
      userContext: user,
      window,
    } = this.deps;
    // These two belong to the moment of the call, and not to that of the host's answer.
    const traceId = this.deps.getActiveTraceId();
    const stamp = anchoredClock?.createStamp();
    // A missing provider gives the same undefined session as a skipped one.
    const session = skipSession ? undefined : await sessionIdProvider?.getSessionId();

    // Brand and organization are named only along with a user id. The skew is rounded to whole
    // milliseconds, and stays undefined when unknown, so that it is not mistaken for a skew of
    // zero.
    return {
      brandId: user.userId ? user.brandId : undefined,
      campaign: this.campaign,
      channel: Channel.CLIENT,
      clockSkewMs: stamp?.clockSkewMs === undefined ? undefined : Math.round(stamp.clockSkewMs),
      createdAt: new Date(stamp?.createdAtMs ?? Date.now()).toISOString(),
      eventId: this.deps.generateEventId(),
      experience: user.experience,
      experienceBrand: user.experienceBrand,
      experiments,
      isNewSession: session?.isNewlyGenerated,
      locale: user.locale,
      location: { countryCode: user.countryCode },
      organizationId: user.userId ? user.organizationId : undefined,
      page: this.describePage(),
      pageLoadTraceId,
      sessionId: session?.id,
      traceId,
      userId: user.userId,
      viewport: { layoutHeight: window.innerHeight, layoutWidth: window.innerWidth },
    };
  }

  /**
   * A shallow copy: time, session and trace stay those of the original event, and just the id
   * differs.
   */
  cloneWithNewEventId(context: ClientEventContext): ClientEventContext {
    return { ...context, eventId: this.deps.generateEventId() };
  }

  /**
   * Forgets the session but keeps the campaign, which belongs to the page. Does nothing without a
   * provider.
   */
  async reset(): Promise<void> {
    await this.deps.sessionIdProvider?.clearSessionId();
  }

  private describePage(): Page {
    const { commit, window } = this.deps;
    // A copy of the address, so the change below does not reach the browser.
    const url = new URL(window.location.href);
    // Puts back what may have been stripped since, and gives it its standard name: a page opened
    // with "?utm_name=spring" reports "?utm_campaign=spring". Both search and href below reflect
    // the change, as they share the URL with its query.
    if (this.campaign) writeCampaign(url.searchParams, this.campaign);
    return {
      path: sanitizePath(url.pathname),
      referrer: sanitizeUrl(window.document.referrer),
      search: sanitizeSearch(url.search),
      url: sanitizeUrl(url.href),
      version: commit,
    };
  }
}
