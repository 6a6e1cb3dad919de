import { isServer } from "#base/global_scope.ts";
import { isObject } from "#base/guards.ts";
import { memoize } from "#base/memoize.ts";
import type { AnalyticsEndpoint } from "#schemas/bootstrap/tracking_bootstrap.ts";
import type { TrackingConsentStatusStore } from "#services/analytics/consent/tracking_consent_status_store.ts";
import type { EventProperties } from "#services/analytics/events/definition.ts";
import { isPinned, loadPinnedScript, type PinnedScript } from "../../outside_script.ts";
import { getAnalyticsStorage } from "../../page_storage.ts";

const SDK_GLOBAL = "sa";

/** As much of the outside library as we call. Its builds differ in what they offer. */
export interface SensorsDataSdk {
  use?(plugin: string): void;
  identify?(anonymousId: string, persist: boolean): void;
  login?(userId: string): void;
  logout?(changeAnonymousId: boolean): void;
  registerPage?(properties: EventProperties): void;
  track?(eventName: string, properties: EventProperties): void;
}

type ConsentSource = Pick<TrackingConsentStatusStore, "trackingConsent">;

/** Holds the page's one copy of the library for all of its clients, and hands it out only with consent. */
export class SensorsDataLoader {
  private readonly fetchOnce = memoize(() => this.deps.fetchSdk());
  private isSetUp = false;
  /** True from the moment that a user is named, since the library may still be loading when they sign out. */
  private needsLogout = false;

  constructor(
    private readonly deps: {
      anonymousId: string | undefined;
      consentSource: ConsentSource;
      fetchSdk(): Promise<SensorsDataSdk | undefined>;
    },
  ) {}

  static create(
    endpoint: AnalyticsEndpoint,
    script: PinnedScript,
    consentSource: ConsentSource,
  ): SensorsDataLoader {
    const { anonymousId } = endpoint;
    return new SensorsDataLoader({ anonymousId, consentSource, fetchSdk: () => fetchSdk(endpoint, script) });
  }

  async load(): Promise<SensorsDataSdk | undefined> {
    if (!this.isConsented()) return undefined;
    const sdk = await this.fetchOnce();
    if (!sdk || !this.isConsented()) return undefined;
    if (!this.isSetUp) this.setUp(sdk);
    return sdk;
  }

  /** The library remembers its user, so it must also be told when there no longer is one. */
  async setUser(userId: string | undefined): Promise<void> {
    if (userId) this.needsLogout = true;
    if (!this.needsLogout) return;
    const sdk = await this.load();
    if (!sdk) return;
    if (userId) sdk.login?.(userId);
    else sdk.logout?.(true);
    this.needsLogout = Boolean(userId);
  }

  private isConsented(): boolean {
    return this.deps.consentSource.trackingConsent.sensorsData;
  }

  private setUp(sdk: SensorsDataSdk): void {
    const { anonymousId } = this.deps;
    this.isSetUp = true;
    sdk.use?.("SensorsChannel");
    if (anonymousId) sdk.identify?.(anonymousId, true);
  }
}

/** The library reads its settings from the window, and then puts itself in their place. */
async function fetchSdk(
  endpoint: AnalyticsEndpoint,
  script: PinnedScript,
): Promise<SensorsDataSdk | undefined> {
  if (isServer() || !isPinned(script)) return undefined;
  const para = {
    name: SDK_GLOBAL,
    server_url: endpoint.url,
    web_url: endpoint.webUrl,
    cross_domain: true,
    show_log: Boolean(getAnalyticsStorage().getItem("sensorsDataLoggingEnabled")),
    send_type: endpoint.useBeacon ? "beacon" : "ajax",
    preset_properties: { latest_referrer_host: true, url: false },
  };
  Object.assign(window, { sensorsDataAnalytic201505: SDK_GLOBAL, [SDK_GLOBAL]: { para } });

  const [outcome] = await Promise.allSettled([loadPinnedScript(script)]);
  const sdk: unknown = Reflect.get(window, SDK_GLOBAL);
  return outcome.status === "fulfilled" && isObject(sdk) ? sdk : undefined;
}
