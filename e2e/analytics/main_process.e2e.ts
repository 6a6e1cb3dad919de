/*
 * Runs the application against the test service and checks the events its main process sends, with
 * the session, user and consent they carry. The tests compare three views of the same state: the
 * events that reached the service, the cookies in Electron's default session, and what pages get
 * from the host. Events arrive some time after the act that causes them, so the tests wait for a
 * log line or poll before they compare.
 */
import type { Application } from "#dev/driver/application.ts";
import { FULL_CONSENT, FUNCTIONAL_CONSENT, signedInCookies } from "#dev/service/cookies.ts";
import { TEAMS, USERS } from "#dev/service/data/accounts.ts";
import { callHost, openHostChannel } from "#dev/service/page_host.ts";
import { BASE_URL, type Service } from "#dev/service/service.ts";
import { homePage } from "#e2e/app_shell/desktop.ts";
import { expect, test } from "#e2e/fixtures.ts";
import { MAIN_LIBRARY, sentEvents } from "./sent_events.ts";

const DEFAULT_CONSENT = "POST /_ajax/privacypreference/trackingconsent/default/add";
const HOME_LOADED = "Application home tab loaded.";
const DOCUMENT_OPENED = "open_file_with_pelko_triggered";

/**
 * Without a name, this gives the main process's events of whatever name.
 */
const mainEvents = (service: Service, name?: string) =>
  sentEvents(service).filter((event) => event.library === MAIN_LIBRARY && (!name || event.name === name));

/** Has the main process track something that it tracks whoever is signed in. */
async function nextMainEvent(app: Application, service: Service) {
  // Counted before the document opens, so that an event sent earlier is not taken for the new one.
  // With 2 such events already there, the poll waits for 3 and the last of them is returned.
  const before = mainEvents(service, DOCUMENT_OPENED).length;
  await app.openDocument(`${import.meta.dirname}/../../packaging/icon.png`);
  await expect.poll(() => mainEvents(service, DOCUMENT_OPENED)).toHaveLength(before + 1);
  return mainEvents(service, DOCUMENT_OPENED).at(-1);
}

const sessionCookie = (app: Application) =>
  app.evaluate(async ({ session }) => (await session.defaultSession.cookies.get({ name: "ASI" }))[0]);

/**
 * The callback runs in the main process, so the address and the name go along as an argument.
 */
const removeCookie = (app: Application, name: string) =>
  app.evaluate(({ session }, { url, name }) => session.defaultSession.cookies.remove(url, name), {
    url: BASE_URL,
    name,
  });

test("a first start begins one session, which the events, the cookie and the pages share", async ({
  app,
  service,
}) => {
  await app.waitForLog(HOME_LOADED);
  await expect
    .poll(() => mainEvents(service).map(({ name }) => name))
    .toEqual(expect.arrayContaining(["session_started", "app_opened", "app_launched"]));

  const cookie = await sessionCookie(app);
  expect(cookie?.value).toMatch(/^[0-9A-Z]{26}$/);
  expect(mainEvents(service, "session_started")).toHaveLength(1);
  for (const event of mainEvents(service)) {
    expect(event).toMatchObject({
      sessionId: cookie?.value,
      userId: USERS.mira.id,
      brandId: TEAMS.fernhill.id,
      consent: [FULL_CONSENT],
    });
  }
  expect(await callHost(await homePage(app), "AnalyticsService.getSessionId")).toEqual({
    A: cookie?.value,
  });
  expect(service.requests(DEFAULT_CONSENT)).toEqual([]);
});

test("a demo machine sends nothing", async ({ launch, service }) => {
  const app = await launch({ channel: "apple-retail-demo" });
  await app.waitForLog(HOME_LOADED);
  // Any other build has tracked its launch by the end of this round trip, and has a session to show for it.
  await callHost(await app.page("/_apple-retail"), "AnalyticsService.getDeviceContext");

  // Starting a session leaves a cookie, so its absence shows that none was begun.
  expect(await sessionCookie(app)).toBeUndefined();
  expect(service.requests("/_ajax/ae/*")).toEqual([]);
});

test("without a consent cookie, nothing is consented until the default has arrived", async ({
  launch,
  service,
}) => {
  // The hold must be in place before the launch, because the request goes out while the
  // application starts.
  const release = service.hold(DEFAULT_CONSENT);
  const app = await launch({ cookies: signedInCookies().filter(({ name }) => name !== "PTC") });
  await app.waitForLog("App initialized.");
  // The event is sent with an empty consent list; it does not wait for the default to arrive.
  expect(await nextMainEvent(app, service)).toMatchObject({ consent: [] });

  release();
  // Without this wait, the next event could still be tracked with the empty consent.
  await app.waitForLog("Tracking consent token updated");
  expect(await nextMainEvent(app, service)).toMatchObject({ consent: [FULL_CONSENT] });
});

test("a change of consent and a sign-out reach the pages and the next events", async ({ app, service }) => {
  // Opened before the cookie changes, so that the change comes in as a message on this channel.
  const channel = await openHostChannel(await homePage(app), "AnalyticsService.connectAnalyticsContext");
  await callHost(await homePage(app), "AnalyticsService.getDeviceContext");

  // Setting the consent cookie alone leaves the user signed in, which the user id below confirms.
  await app.setCookies(signedInCookies({ consent: FUNCTIONAL_CONSENT }).filter(({ name }) => name === "PTC"));
  await expect.poll(channel.received).toContainEqual({ "A?": "C", a: [FUNCTIONAL_CONSENT] });
  expect(await nextMainEvent(app, service)).toMatchObject({
    consent: [FUNCTIONAL_CONSENT],
    userId: USERS.mira.id,
  });

  await removeCookie(app, "PQU");
  // The next event must come after the broadcast, or it could still carry the old user.
  await app.waitForLog("Broadcasted ACTIVE_USER_CHANGED");
  expect(await nextMainEvent(app, service)).toMatchObject({ userId: undefined, brandId: undefined });
});
