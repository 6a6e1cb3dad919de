/*
 * Builds the messaging of a page from its bootstrap and services: storage first, then the client
 * that uses it, then the messaging that directs the client. Nothing is fetched yet. The caller has
 * to call `start` on the result, and the script loads once the client asks for it.
 */
import { isObject } from "#base/guards.ts";
import { checkState } from "#base/preconditions.ts";
import type { AnalyticsBootstrap } from "#schemas/bootstrap/tracking_bootstrap.ts";
import type { AnalyticsClientOptions } from "../analytics_client_options.ts";
import { CookieStore } from "../cookie_store.ts";
import { isPinned, loadPinnedScript, type PinnedScript } from "../outside_script.ts";
import { BrazeClient, type BrazeSdk } from "./braze_client.ts";
import { BrazeMessaging } from "./braze_messaging.ts";
import { BrazeStorage } from "./braze_storage.ts";

const SDK_GLOBAL = "braze";
/**
 * The type rejects a misspelt name but not a forgotten one, so a method added to `BrazeSdk` must
 * be added here to be checked.
 */
const SDK_OPERATIONS: readonly (keyof BrazeSdk)[] = [
  "initialize",
  "changeUser",
  "openSession",
  "wipeData",
  "destroy",
];

type Services = Required<
  Pick<
    AnalyticsClientOptions,
    "errorService" | "httpService" | "marketingSettings" | "trackingConsentStatusStore"
  >
>;

/** Answers nothing in a build that does not say where the service is. */
export function createBrazeMessaging(
  bootstrap: AnalyticsBootstrap,
  services: Services,
): BrazeMessaging | undefined {
  const { errorService, httpService, marketingSettings, trackingConsentStatusStore } = services;
  const { brazeEndpoint: endpoint, brazeSdk: script } = marketingSettings;
  if (!endpoint || !isPinned(script)) return undefined;

  // The storage's key must be the bootstrap's, as the names of the library's entries end in it.
  const storage = new BrazeStorage({
    apiKey: bootstrap.apiKey,
    cookies: new CookieStore(document),
    errorService,
    window,
  });
  // A failed load is reported and becomes undefined, on which the client gives up quietly.
  const loadSdk = () => fetchSdk(script).catch((error) => void errorService.errorException(error));
  return new BrazeMessaging({
    bootstrap,
    client: new BrazeClient({ bootstrap, endpoint, loadSdk, storage }),
    errorService,
    // Imported on request, because only a profile under creation needs it.
    getPrivacyPreferenceService: async () => {
      const { createPrivacyPreferenceService } = await import(
        "#services/analytics/consent/privacy_preference_service.ts"
      );
      return createPrivacyPreferenceService(httpService);
    },
    trackingConsentStatusStore,
  });
}

async function fetchSdk(script: PinnedScript): Promise<BrazeSdk> {
  await loadPinnedScript(script);
  // The script leaves its interface in a global, which can be read only after loading.
  const sdk: unknown = Reflect.get(window, SDK_GLOBAL);
  checkState(isBrazeSdk(sdk), "{} is not the messaging library", script.url);
  return sdk;
}

function isBrazeSdk(value: unknown): value is BrazeSdk {
  return isObject(value) && SDK_OPERATIONS.every((name) => typeof value[name] === "function");
}
