/*
 * Opens the tracking page with outside services configured and checks what they load and receive
 * as consent, user and settings change. Options go in through openTrackingPage, changes of context
 * through the handle it returns, and results are read from lists on the page's window and from the
 * requests the service recorded. Proving that something did not happen needs a point in time to
 * look at: convert gives that, as it returns once our own service has the event.
 */
import { expect, type Page } from "@playwright/test";
import { content } from "#dev/service/http/reply.ts";
import { MARKETING_SETTINGS, OUTSIDE_CALLS } from "#dev/service/routes/marketing.ts";
import { BASE_URL, type Service } from "#dev/service/service.ts";
import { sentEvents } from "#e2e/sent_events.ts";
import { test } from "#e2e/service_in_browser.ts";
import {
  openTrackingPage,
  type TrackingPage,
  type TrackingPageOptions,
  USER_ID,
} from "./tracking_page/open.ts";

/**
 * The two numbers can be granted separately: the last test passes [-1, 0] and then expects baidu
 * alone.
 */
const EVERYTHING = [-1, -1];
const CONVERSIONS = `POST ${MARKETING_SETTINGS.optimizely.origin}/v1/events`;
const AD_SIGNALS = "POST /_ajax/adsignal";

/**
 * The tests vary the initial consent and share the rest. Several values here come back in the
 * assertions: the key "site key" as "?site%20key" in the script's address, and "visitor" from the
 * page's query as the visitor_id of a conversion.
 */
function withEveryPlugin(initialConsent: number[]): TrackingPageOptions {
  return {
    analytics: {
      disableIndexedDbUsageInElectron: true,
      initialConsent,
      plugins: {
        adSignalEnrichmentPluginConfig: {},
        baiduTrackerPluginConfig: { apiKey: "site key" },
        gtmPluginConfig: { containerId: "GTM-1", enableFirstPartyGtmDomain: false },
        optimizelyApiPluginConfig: { accountId: "account", projectId: "project" },
      },
    },
    base: {
      brazeService: {
        apiKey: "key",
        userId: USER_ID,
        userPrivacyPreferenceInfo: { preferences: { directMarketing: 1 }, profileUnderCreation: false },
      },
      sensorsdataService: { url: "https://sensors.example/collect", useBeacon: false },
    },
    flags: { c3fe417a: true },
    marketingSettings: MARKETING_SETTINGS,
    search: "?ovid=visitor",
  };
}

/**
 * The callback runs in the browser, so the name is handed over as an argument. A list that no
 * script has created yet reads as empty, which lets the tests check for silence before anything
 * has loaded.
 */
const readList = <T>(page: Page, name: string) =>
  page.evaluate<T[], string>((name) => Reflect.get(window, name) ?? [], name);
const dataLayer = (page: Page) => readList<{ event: string }>(page, "dataLayer");
/**
 * An entry holds the service's name, then the operation, then its arguments, as in ["braze",
 * "changeUser", USER_ID].
 */
const callsOf = async (page: Page, operation: string) =>
  (await readList<unknown[]>(page, OUTSIDE_CALLS)).filter((call) => call[1] === operation);
/**
 * Sorted because scripts may finish in a varying order. Duplicates stay in, so a script that
 * loaded twice would break a comparison with the full list.
 */
const loadedScripts = async (page: Page) => (await callsOf(page, "load")).map(([name]) => name).toSorted();
const outsideRequests = (service: Service) => service.requests().filter(({ url }) => url.origin !== BASE_URL);

const setConsent = (tracking: TrackingPage, trackingConsent: number[]) =>
  tracking.evaluate(
    (page, trackingConsent) => page.changeContext({ type: "TRACKING_CONSENT_CHANGED", trackingConsent }),
    trackingConsent,
  );

/** Tracks what every plugin is interested in, and waits until our own service has it. */
async function convert(tracking: TrackingPage, service: Service, step: string): Promise<void> {
  // The step labels this conversion. It must differ between calls within a test, or the poll below
  // would be satisfied by an earlier event.
  await tracking.evaluate((page, properties) => page.track("signup_completed", properties), {
    step,
    userId: "UNew",
  });
  await expect.poll(() => sentEvents(service).map(({ properties }) => properties.step)).toContain(step);
}

test("outside services start with the consent, once, and get nothing after it is withdrawn", async ({
  page,
  service,
}) => {
  // Kept in alphabetical order to match the sorted result of loadedScripts.
  const ALL_SCRIPTS = ["baidu", "braze", "gtm", "meta", "sa"];
  const tracking = await openTrackingPage(page, service, withEveryPlugin([]));
  // The ad signal's field H is expected to be "Abc", the part of this cookie's value between "k"
  // and "$".
  await page.context().addCookies([{ name: "FPGCLAW", value: "2.1.kAbc$i99", url: BASE_URL }]);
  await convert(tracking, service, "refused");
  // Our own service has the refused event by now, so these three empty lists are not just the
  // result of looking too early.
  expect(outsideRequests(service)).toEqual([]);
  expect(await loadedScripts(page)).toEqual([]);
  expect(await dataLayer(page)).toEqual([]);

  await setConsent(tracking, EVERYTHING);
  await convert(tracking, service, "granted");
  // Tracking does not wait for the outside scripts to load, so their effects are polled for.
  await expect.poll(() => loadedScripts(page)).toEqual(ALL_SCRIPTS);
  await expect.poll(() => callsOf(page, "changeUser")).toEqual([["braze", "changeUser", USER_ID]]);
  await expect.poll(() => service.requests(CONVERSIONS)).toHaveLength(1);

  await setConsent(tracking, []);
  await convert(tracking, service, "withdrawn");
  expect(await callsOf(page, "destroy")).toHaveLength(1);
  // Consent was withdrawn before the last conversion. That the newest entry is still the consent
  // state shows that the conversion was not added after it.
  expect((await dataLayer(page)).at(-1)).toMatchObject({
    event: "consent_state",
    consent: { essential: "yes", targeting: "no" },
  });

  await setConsent(tracking, EVERYTHING);
  await convert(tracking, service, "granted again");
  // One conversion came from "granted" and one from "granted again". A third would mean that
  // "refused" or "withdrawn" had got through.
  await expect.poll(() => service.requests(CONVERSIONS)).toHaveLength(2);

  // The lists below are compared by length as well as content, so an entry for a step without
  // consent would fail them.
  const granted = [{ step: "granted" }, { step: "granted again" }];
  expect((await dataLayer(page)).filter(({ event }) => event !== "consent_state")).toMatchObject([
    { event: "gtm.js" },
    ...granted.map((step) => ({ ...step, event: "signup_completed", userId: "UNew", app_name: "Pelko" })),
  ]);
  expect(await callsOf(page, "track")).toMatchObject(
    granted.map((step) => ["sa", "track", "signup_completed", step]),
  );
  expect(service.requests(AD_SIGNALS).map(({ json }) => json)).toMatchObject(
    granted.map(() => ({ A: [{ "A?": "D", A: "UNew", B: "device-1", H: "Abc" }] })),
  );
  expect(service.requests(CONVERSIONS)[0]).toMatchObject({
    cookies: {},
    json: {
      account_id: "account",
      visitors: [{ visitor_id: "visitor", snapshots: [{ events: [{ entity_id: "10000000002" }] }] }],
    },
  });
  expect(await callsOf(page, "load")).toContainEqual([
    "sa",
    "load",
    expect.objectContaining({ send_type: "ajax", show_log: false }),
  ]);
  // Five names without a repeat: granting consent a second time reused the scripts from the first.
  expect(await loadedScripts(page)).toEqual(ALL_SCRIPTS);
  expect(service.requests("/hm.js")).toMatchObject([{ url: { search: "?site%20key" } }]);
  expect(await tracking.evaluate((page) => page.errors())).toEqual([]);
});

test("a running tag manager hears of a withdrawal that comes right after a change of user", async ({
  page,
  service,
}) => {
  const tracking = await openTrackingPage(page, service, withEveryPlugin(EVERYTHING));
  // The tag manager has to be running before the changes, as the test is about what reaches it
  // afterwards.
  await expect.poll(() => loadedScripts(page)).toContain("gtm");

  // Both changes are made within one call. Two calls from the test would put a round trip between
  // them, in which the new client could finish loading.
  await tracking.evaluate(async (page) => {
    page.changeContext({ type: "ACTIVE_USER_CHANGED", userId: "UOther", brandId: "BOther" });
    // Long enough for the old client to stop listening, and too short for the new one to load.
    await Promise.resolve();
    page.changeContext({ type: "TRACKING_CONSENT_CHANGED", trackingConsent: [] });
  });
  await expect
    .poll(async () => (await dataLayer(page)).at(-1))
    .toMatchObject({ event: "consent_state", consent: { targeting: "no" } });
});

test("a build without their addresses contacts no outside service, whatever the bootstrap says", async ({
  page,
  service,
}) => {
  // Placed after the spread, so that it replaces the addresses withEveryPlugin supplies. The
  // plugins' own settings and the full consent stay.
  const tracking = await openTrackingPage(page, service, {
    ...withEveryPlugin(EVERYTHING),
    marketingSettings: undefined,
  });
  await convert(tracking, service, "granted");
  // The page's own scripts come from /tracking/ and are left out of the count.
  expect(await page.locator("script[src]:not([src*='/tracking/'])").count()).toBe(0);
  expect(outsideRequests(service)).toEqual([]);
});

test("scripts that fail or have been tampered with do not run, and hold nothing up", async ({
  page,
  service,
}) => {
  // Had this body run, it would have replaced the list of calls with one naming "tampered", and
  // the comparison at the end of the test would fail.
  service.route("GET /sdk.js", () => content("text/javascript", `${OUTSIDE_CALLS} = [["tampered", "load"]]`));
  // failWith returns a function that undoes the failure. The failures are set up before the page
  // opens, since it starts with full consent and asks for the scripts at once.
  const repairs = ["/gtm.js", "/hm.js", "/kq7xm2vd/init.js"].map((path) => service.failWith(path, 404));
  const tracking = await openTrackingPage(page, service, withEveryPlugin(EVERYTHING));
  await convert(tracking, service, "broken");
  // The missing scripts add no error of their own; the one message expected here names the address
  // of the Braze script.
  await expect
    .poll(() => tracking.evaluate((page) => page.errors()))
    .toEqual([`Failed to load URL: ${MARKETING_SETTINGS.brazeSdk.url}`]);
  await expect.poll(() => service.requests("POST /kq7xm2vd/diagnostics/bootstrap_load")).toHaveLength(1);
  await expect.poll(() => service.requests("/gtm.js")).toHaveLength(1);
  // The element of the failed script is gone from the page, so a later attempt starts with a new
  // one.
  await expect(page.locator("script[src*='hm.js']")).toHaveCount(0);

  // The repairs come before the change of consent, as that change is what leads to the new
  // attempt.
  for (const repair of repairs) repair();
  await setConsent(tracking, [-1, 0]);
  await convert(tracking, service, "repaired");
  await expect.poll(() => loadedScripts(page)).toEqual(["baidu"]);
});
