import type { Cookie, Cookies, Session } from "electron";
import { EventEmitterBase } from "#base/event_emitter.ts";
import type { Logger } from "#base/logger.ts";
import { type Clock, systemClock } from "#base/time/clock.ts";
import type { EncodedTrackingConsent } from "#services/analytics/consent/tracking_consent.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import type { RemoteRoutes } from "../routes/remote_routes.ts";
import { type ActiveUserProfile, parseActiveUserToken, parseTrackingConsentToken } from "./cookie_values.ts";

export const TrackedCookieNames = {
  activeUser: "PQU",
  deviceId: "PDI",
  locale: "QL",
  trackingConsent: "PTC",
  sessionId: "ASI",
} as const;

const TRACKED_NAMES: ReadonlySet<string> = new Set(Object.values(TrackedCookieNames));
const SESSION_ID_LIFETIME_SECONDS = 30 * 60;

export interface SessionEvents {
  "active-user-cookie-changed": [
    profile: ActiveUserProfile | undefined,
    previous: ActiveUserProfile | undefined,
  ];
  /** Comes before the user event of the same change. */
  "brand-id-cookie-changed": [brandId: string | undefined];
  "locale-cookie-changed": [locale: string | undefined];
  "tracking-consent-cookie-changed": [consent: EncodedTrackingConsent | undefined];
}

export type CookieListener = (event: unknown, cookie: Cookie, cause: string, removed: boolean) => void;

export interface BrowsingSession extends Pick<Session, "clearStorageData" | "getUserAgent"> {
  readonly cookies: Pick<Cookies, "flushStore" | "get" | "set" | "remove"> & {
    on(event: "changed", listener: CookieListener): unknown;
  };
}

interface Collaborators {
  defaultSession: BrowsingSession;
  errorService: Pick<ErrorService, "errorException">;
  remoteRoutes: Pick<RemoteRoutes, "baseUrl" | "domainName">;
}

/** Follows the cookies in which the service's pages record user, team, device, language and consent. */
export class SessionController extends EventEmitterBase<SessionEvents> {
  private readonly values = new Map<string, string | undefined>();
  private profile: ActiveUserProfile | undefined;
  /** It outlasts a sign-out, so that signing in to the same team again is no change of team. */
  private lastBrandId: string | undefined;
  private trackingConsent: EncodedTrackingConsent | undefined;

  constructor(private readonly deps: Collaborators & { clock: Clock }) {
    super();
  }

  async init(): Promise<void> {
    const { defaultSession, errorService } = this.deps;
    defaultSession.cookies.on("changed", (_event, cookie, cause, removed) => {
      // A cookie that is replaced is first reported as removed. Its new value follows as a change of its own.
      if (cause !== "overwrite") this.apply(cookie, removed ? undefined : cookie.value);
    });
    await this.loadCookies();
    // The shell writes cookies every 30 seconds. A shutdown before then would bring the last user back.
    this.on("active-user-cookie-changed", () => {
      defaultSession.cookies.flushStore().catch((error) => errorService.errorException(error));
    });
  }

  async loadCookies(): Promise<void> {
    try {
      for (const cookie of await this.deps.defaultSession.cookies.get({})) this.apply(cookie, cookie.value);
    } catch (error) {
      this.deps.errorService.errorException(error);
    }
  }

  clearStorageData(): Promise<void> {
    return this.deps.defaultSession.clearStorageData();
  }

  hasAuthCredentials(): boolean {
    return this.profile !== undefined;
  }

  getCurrentUserProfile(): ActiveUserProfile | undefined {
    return this.profile;
  }

  getCurrentBrandId(): string | undefined {
    return this.profile?.brandId;
  }

  getDeviceId(): string | undefined {
    return this.values.get(TrackedCookieNames.deviceId);
  }

  getLocale(): string | undefined {
    return this.values.get(TrackedCookieNames.locale);
  }

  getSessionId(): string | undefined {
    return this.values.get(TrackedCookieNames.sessionId);
  }

  /** Nothing when there is no consent cookie. */
  getTrackingConsent(): EncodedTrackingConsent | undefined {
    return this.trackingConsent;
  }

  getUserAgent(): string {
    return this.deps.defaultSession.getUserAgent();
  }

  getDebugInfo() {
    return {
      userProfile: this.profile,
      sessionId: this.getSessionId(),
      trackingConsent: this.trackingConsent,
      locale: this.getLocale(),
      deviceId: this.getDeviceId(),
      cookieNames: [...this.values],
    };
  }

  /**
   * The analytics session lapses unless this is called again within half an hour. The id counts at once, so
   * that events which are tracked while the cookie is being written do not each start a session.
   */
  async setSessionId(id: string): Promise<void> {
    const { clock, defaultSession, remoteRoutes } = this.deps;
    const name = TrackedCookieNames.sessionId;
    const previousId = this.getSessionId();
    this.values.set(name, id);
    try {
      await defaultSession.cookies.set({
        url: remoteRoutes.baseUrl,
        name,
        value: id,
        expirationDate: clock.now() / 1000 + SESSION_ID_LIFETIME_SECONDS,
      });
    } catch (error) {
      if (this.getSessionId() === id) this.values.set(name, previousId);
      throw error;
    }
  }

  clearSessionId(): Promise<void> {
    this.values.set(TrackedCookieNames.sessionId, undefined);
    return this.deps.defaultSession.cookies.remove(
      this.deps.remoteRoutes.baseUrl,
      TrackedCookieNames.sessionId,
    );
  }

  private apply({ domain = "", name }: Cookie, token: string | undefined): void {
    const { errorService, remoteRoutes } = this.deps;
    const isOurs = TRACKED_NAMES.has(name) && `.${domain}`.endsWith(`.${remoteRoutes.domainName}`);
    if (!isOurs || token === this.values.get(name)) return;

    this.values.set(name, token);
    switch (name) {
      case TrackedCookieNames.activeUser:
        this.changeProfile(parseActiveUserToken({ token, errorService }));
        break;
      case TrackedCookieNames.locale:
        this.emit("locale-cookie-changed", token);
        break;
      case TrackedCookieNames.trackingConsent:
        this.trackingConsent =
          token === undefined ? undefined : parseTrackingConsentToken({ token, errorService });
        this.emit("tracking-consent-cookie-changed", this.trackingConsent);
        break;
    }
  }

  private changeProfile(profile: ActiveUserProfile | undefined): void {
    const previous = this.profile;
    this.profile = profile;
    this.lastBrandId = previous?.brandId ?? this.lastBrandId;
    if (this.lastBrandId !== profile?.brandId) this.emit("brand-id-cookie-changed", profile?.brandId);
    this.emit("active-user-cookie-changed", profile, previous);
  }
}

/** Resolves once the getters reflect the cookies that are already there. */
export async function installSessionController({
  logger,
  ...collaborators
}: Collaborators & { logger: Pick<Logger, "info"> }): Promise<SessionController> {
  logger.info("[SessionController]: Installed.");
  const controller = new SessionController({ ...collaborators, clock: systemClock });
  await controller.init();
  return controller;
}
