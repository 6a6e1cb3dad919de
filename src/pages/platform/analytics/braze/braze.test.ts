/*
 * Runs messaging, client and storage together against a fake library, cookie document and local
 * storage. `start` builds one page from its circumstances and lets the first consent take effect.
 * The tests then look at what was loaded, stored, expired and reported.
 */
import { beforeEach, expect, it, vi } from "vitest";
import type { PrivacyPreferenceSelection } from "#schemas/api/privacy/privacy_preferences.ts";
import { RecordingErrorService } from "#services/errors/testing/recording_error_service.ts";
import { CookieStore } from "../cookie_store.ts";
import { createConsent } from "../testing/consent.ts";
import { CookieDocument } from "../testing/cookie_document.ts";
import { BrazeClient } from "./braze_client.ts";
import { BrazeMessaging } from "./braze_messaging.ts";
import { BrazeStorage } from "./braze_storage.ts";

/**
 * Ends in the `apiKey` that `start` hands out. `BrazeStorage` builds the same name and would not
 * look at an entry with another ending.
 */
const DEVICE_ID = "ab.storage.deviceId.key";
const OPTIONS = { baseUrl: "endpoint", manageServiceWorkerExternally: true };
/**
 * Several ids make several cookies of one name. Each holds the two fields of the mirror below,
 * percent-encoded and in the other order.
 */
const cookiesFor = (...ids: string[]) => ids.map((id) => `${DEVICE_ID}=e%3A1%7Cg%3A${id}`).join("; ");
const mirrorFor = (id: string) => JSON.stringify({ v: `g:${id}|e:1` });

// The function returned here is run by Vitest after each test. Fake timers let the five-second
// wait for a new profile pass at once.
beforeEach(() => {
  vi.useFakeTimers();
  return () => void vi.useRealTimers();
});

interface Circumstances {
  braze?: boolean;
  cookies?: string;
  directMarketing?: PrivacyPreferenceSelection;
  mirror?: string;
  /** What the service says of a profile that was still under creation. */
  refreshed?: PrivacyPreferenceSelection | Error;
  storageError?: string;
  userId?: string;
}

async function start({
  braze = true,
  cookies,
  directMarketing = 1,
  mirror,
  refreshed,
  storageError,
  userId = "U1",
}: Circumstances) {
  const items = new Map(mirror ? [[DEVICE_ID, mirror]] : []);
  const localStorage = {
    get length() {
      return items.size;
    },
    key: (index: number) => [...items.keys()][index] ?? null,
    getItem: (key: string) => items.get(key) ?? null,
    removeItem: (key: string) => void items.delete(key),
    setItem(key: string, text: string) {
      // Refuses writes only, so a mirror given at the start stays readable. That tells a storage
      // that is full from one that refuses while empty.
      if (storageError) throw new DOMException("Refused", storageError);
      items.set(key, text);
    },
  };
  const consent = createConsent({ braze });
  const document = new CookieDocument(cookies);
  const errorService = new RecordingErrorService();
  const sdk = {
    initialize: vi.fn(),
    changeUser: vi.fn(),
    openSession: vi.fn(),
    wipeData: vi.fn(),
    destroy: vi.fn(),
  };
  // A spy, so that a test can prove that the library was not even asked for.
  const loadSdk = vi.fn(async () => sdk);
  const userPrivacyPreferenceInfo = {
    preferences: { directMarketing },
    profileUnderCreation: Boolean(refreshed),
  };
  const bootstrap = { apiKey: "key", userId, userPrivacyPreferenceInfo };
  const window = { localStorage, location: { hostname: "www.pelko.example" } };
  const storage = new BrazeStorage({
    apiKey: "key",
    cookies: new CookieStore(document),
    errorService,
    window,
  });

  async function getPrivacyPreferences() {
    if (refreshed instanceof Error) throw refreshed;
    return { createdAt: 0, preferences: { directMarketing: refreshed }, updatedAt: 0, userId };
  }
  new BrazeMessaging({
    bootstrap,
    client: new BrazeClient({ bootstrap, endpoint: "endpoint", loadSdk, storage }),
    errorService,
    getPrivacyPreferenceService: async () => ({ getPrivacyPreferences }),
    trackingConsentStatusStore: consent.store,
  }).start();
  // Zero milliseconds let the pending promises settle, such as the loading of the library, without
  // reaching the delayed refresh.
  await vi.advanceTimersByTimeAsync(0);
  return { consent, document, errorService, items, loadSdk, sdk };
}

it.each<Circumstances>([
  { braze: false, mirror: mirrorFor("a") },
  { directMarketing: 2, mirror: mirrorFor("a") },
  { directMarketing: 4, mirror: mirrorFor("a") },
  { userId: "", mirror: "corrupt" },
])("fetches nothing, and removes what is stored, with %j", async (circumstances) => {
  const { items, loadSdk } = await start(circumstances);
  expect(loadSdk).not.toHaveBeenCalled();
  expect(items.size).toBe(0);
});

// In the first row there is no mirror, so the last cookie's id, "b", is handed over. In the second
// the mirror already has the id, and a quota error with one entry stored still counts as usable.
// In the last two the storage is unusable, so the library keeps its cookies.
it.each<[Circumstances, object]>([
  [{ cookies: cookiesFor("a", "b") }, { noCookies: true, deviceId: "b" }],
  [
    { cookies: cookiesFor("a"), mirror: mirrorFor("a"), storageError: "QuotaExceededError" },
    { noCookies: true },
  ],
  [{ cookies: cookiesFor("a"), storageError: "QuotaExceededError" }, {}],
  [{ cookies: cookiesFor("a"), storageError: "SecurityError" }, {}],
])(
  "with %j, starts the library with %j and expires the cookies that it does without",
  async (circumstances, options) => {
    const { document, sdk } = await start(circumstances);
    expect(sdk.initialize.mock.calls).toEqual([["key", { ...OPTIONS, ...options }]]);
    // Names the parent domain of the page's host, where a cookie may have been set as well.
    const expiry = `${DEVICE_ID}=;expires=Thu, 01 Jan 1970 00:00:00 GMT;domain=pelko.example;path=/`;
    // Cookies may go only if the library was told to do without them, hence one condition for
    // both.
    expect(document.written.includes(expiry)).toBe("noCookies" in options);
  },
);

// In the undecodable cookie, 20 characters long, the report keeps the first six and the last six.
// The mirror that does not conform is described by a placeholder, so its text stays out of the
// report.
it.each<[Circumstances, string | undefined, object?]>([
  [{ cookies: cookiesFor("a", "b"), mirror: mirrorFor("a") }, undefined],
  [{ cookies: cookiesFor("a") }, "localStorage mirror missing"],
  [{ cookies: cookiesFor("a"), mirror: mirrorFor("b") }, "cookie/localStorage device ID mismatch"],
  [
    { cookies: `${DEVICE_ID}=%0123456789abcdefgh%` },
    "identifier parse failure",
    { parseFailureStage: "decode", parseFailureAffix: "%01234…defgh%", parseFailureLength: 20 },
  ],
  [
    { mirror: '{"v":"a secret"}' },
    "identifier parse failure",
    { parseFailureSource: "localStorage", parseFailureAffix: "<non-conforming>" },
  ],
])("reports %j once, as %s", async (circumstances, problem, details = {}) => {
  const { consent, errorService, sdk } = await start(circumstances);
  // Nothing is awaited from here on: the library is already loaded, so the client stops and starts
  // within the call. The second start reads the identifiers anew, which is how a repeated report
  // would come to light.
  consent.change({});
  expect(sdk.wipeData).toHaveBeenCalledOnce();
  consent.change({ braze: true });
  expect(sdk.openSession).toHaveBeenCalledTimes(2);

  expect(errorService.messages).toEqual(problem ? [`braze_storage: ${problem}`] : []);
  const params = errorService.reports[0]?.params;
  // Tags and extra are lists of pairs, merged into one object. The match is partial, so rows
  // without details pass.
  const { tags = [], extra = [] } = typeof params === "object" ? params : {};
  expect(Object.fromEntries([...tags, ...extra])).toMatchObject(details);
});

it("asks again for the preference of a profile that was under creation", async () => {
  const optedIn = await start({ directMarketing: 2, refreshed: 3 });
  const unanswered = await start({ directMarketing: 2, refreshed: new Error("Down") });
  // Fires the refresh of both pages. The first learns of selection 3 and starts, while the second
  // gets an error and stays with 2, which does not allow messages.
  await vi.advanceTimersByTimeAsync(5000);
  expect(optedIn.sdk.changeUser).toHaveBeenCalledWith("U1");
  expect(unanswered.loadSdk).not.toHaveBeenCalled();
  expect(unanswered.errorService.messages).toEqual(["Could not fetch privacy preferences Down"]);
});
