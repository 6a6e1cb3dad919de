/*
 * Checks the session, user and consent on the analytics events that the main process and the tab
 * bar send to the test service. The first test is a chain: each step builds on the cookies,
 * consent and session that the steps before it left behind. The other two launch an application of
 * their own, with other cookies or another channel. Changes spread with a delay, so the helpers
 * cause a fresh event and return it, and many of the checks repeat them until the event fits.
 */
import type { Application } from "#dev/driver/application.ts";
import { FULL_CONSENT, FUNCTIONAL_CONSENT, signedInCookies } from "#dev/service/cookies.ts";
import { TEAMS, USERS } from "#dev/service/data/accounts.ts";
import { member } from "#dev/service/http/request.ts";
import { callHost, openHostChannel } from "#dev/service/page_host.ts";
import { BASE_URL, type Service } from "#dev/service/service.ts";
import { homePage } from "#e2e/desktop.ts";
import { expect, test } from "#e2e/fixtures.ts";
import { eventsFrom, eventsNamed, MAIN_LIBRARY, TAB_BAR_LIBRARY } from "#e2e/sent_events.ts";
import { TabBar } from "#e2e/tab_bar.ts";

const DEFAULT_CONSENT = "POST /_ajax/privacypreference/trackingconsent/default/add";
const MENU_PAINTED = "homepage_content_rendered";
const MENU_OPENED = "create_tab_menu_opened";

/**
 * Waits until there is exactly one more event of that name than before the action: with two
 * before, until there are three. Calls for the same name must therefore run one after another, or
 * each would count the other's event.
 */
async function eventCausedBy(service: Service, name: string, action: () => Promise<void>) {
  const before = eventsNamed(service, name).length;
  await action();
  await expect.poll(() => eventsNamed(service, name)).toHaveLength(before + 1);
  return eventsNamed(service, name).at(-1);
}

/** Has the main process track something that it tracks whoever is signed in. */
function nextMainEvent(app: Application, service: Service) {
  // Each call really opens the file. Its path starts from this directory, so the working directory
  // does not matter.
  return eventCausedBy(service, "open_file_with_pelko_triggered", () =>
    app.openDocument(`${import.meta.dirname}/../../packaging/icon.png`),
  );
}

/** Nothing tells when the tab bar has heard of a change, so whoever expects one polls this. */
function nextTabBarEvent(bar: TabBar, service: Service) {
  return eventCausedBy(service, MENU_OPENED, async () => {
    await bar.tab("Create a new tab").click();
    // Escape waits until the menu's content is there, and the helper ends only once the dialog is
    // gone, so that a repeated call starts from a closed menu.
    await expect(bar.page.getByRole("dialog").getByText("Custom size")).toBeAttached();
    await bar.page.keyboard.press("Escape");
    await expect(bar.page.getByRole("dialog")).not.toBeAttached();
  });
}

/**
 * Undefined where there is no such cookie, which is what the demo machine's test looks for.
 */
const sessionCookie = (app: Application) =>
  app.evaluate(async ({ session }) => (await session.defaultSession.cookies.get({ name: "ASI" }))[0]);

const removeCookie = (app: Application, name: string) =>
  app.evaluate(({ session }, { url, name }) => session.defaultSession.cookies.remove(url, name), {
    url: BASE_URL,
    name,
  });

test("the main process and the pages share one session, and follow the consent and the user", async ({
  app,
  service,
}) => {
  const home = await homePage(app);
  const bar = await TabBar.of(app);
  const mira = { userId: USERS.mira.id, brandId: TEAMS.fernhill.id };

  const sessionId =
    await test.step("a first start begins one session, and keeps it in the cookie", async () => {
      // Events arrive in their own time, and others may come between them, so this asks for these
      // three in any order.
      await expect
        .poll(() => eventsFrom(service, MAIN_LIBRARY).map(({ name }) => name))
        .toEqual(expect.arrayContaining(["session_started", "app_opened", "app_launched"]));

      const sessionId = (await sessionCookie(app))?.value;
      expect(sessionId).toMatch(/^[0-9A-Z]{26}$/);
      // A page asks for the session only when it has an event, so the main process is the one to start it.
      expect(eventsNamed(service, "session_started")).toMatchObject([{ library: MAIN_LIBRARY }]);
      // The poll above has seen at least three of these events, so the loop cannot pass for want
      // of any.
      for (const event of eventsFrom(service, MAIN_LIBRARY))
        expect(event).toMatchObject({ ...mira, sessionId, consent: [FULL_CONSENT] });
      expect(await callHost(home, "AnalyticsService.getSessionId")).toEqual({ A: sessionId });
      // A consent is already in place, so the default is not asked for. The next test starts
      // without one.
      expect(service.requests(DEFAULT_CONSENT)).toEqual([]);
      return sessionId;
    });

  await test.step("the tab bar joins that session, and tells nothing of its address", async () => {
    const event = await nextTabBarEvent(bar, service);
    expect(event).toMatchObject({ ...mira, consent: [FULL_CONSENT], library: TAB_BAR_LIBRARY, sessionId });
    // Goes down the raw event by the keys A and O. The pattern for the address ends after a plain
    // file name, so a query or a fragment would fail it.
    expect(["A", "O"].reduce<unknown>(member, event?.json)).toMatchObject({
      D: "",
      F: expect.stringMatching(/^file:\/\/\/dist\/renderer\/desktop_chrome_v2\/[\w.]+$/),
    });
    // Searches the whole event, in case the word turns up in some other field.
    expect(JSON.stringify(event?.json)).not.toMatch(/bootstrap/i);
  });

  await test.step("it contacts no outside service, and keeps no events", async () => {
    // Takes in all requests that the service has recorded, so it covers the main process as well
    // as the pages.
    expect(service.requests().filter(({ url }) => !url.hostname.endsWith("pelko.example"))).toEqual([]);
    expect(await bar.page.evaluate(() => "dataLayer" in window)).toBe(false);
    const databases = await bar.page.evaluate(() => indexedDB.databases());
    expect(databases.filter(({ name = "" }) => /event|leadership/.test(name))).toEqual([]);
  });

  await test.step("a change of consent reaches the pages and the next events", async () => {
    // Opened before the cookie changes, so that the change arrives as a message on it.
    const channel = await openHostChannel(home, "AnalyticsService.connectAnalyticsContext");
    // The host takes a page's messages in order, so with this answer the channel is open.
    await callHost(home, "AnalyticsService.getDeviceContext");

    // Replaces the consent cookie alone. The user stays, which is why the expected events still
    // carry Mira's ids.
    await app.setCookies(
      signedInCookies({ consent: FUNCTIONAL_CONSENT }).filter(({ name }) => name === "PTC"),
    );
    await expect.poll(channel.received).toContainEqual({ "A?": "C", a: [FUNCTIONAL_CONSENT] });
    const expected = { ...mira, consent: [FUNCTIONAL_CONSENT] };
    // An event keeps the consent it was sent with, so each attempt has to cause a new one. The
    // main process's event is read just once, because the channel has already shown that the host
    // knows of the change.
    await expect.poll(() => nextTabBarEvent(bar, service)).toMatchObject(expected);
    expect(await nextMainEvent(app, service)).toMatchObject({ ...expected, library: MAIN_LIBRARY });
  });

  await test.step("of all the tab bar's events, only the first has announced the session", async () => {
    // The tab bar sends a `session_started` of its own with its first event. That is why the first
    // step counts those events before any menu has been opened.
    await expect
      .poll(() => eventsFrom(service, TAB_BAR_LIBRARY).filter(({ name }) => name === "session_started"))
      .toMatchObject([{ properties: { initial_event_name: MENU_OPENED }, sessionId }]);
  });

  await test.step("the menu tells of its first paint only, and untraced, without measurements", async () => {
    // The menu has been opened several times by now, so a report for each opening would show here.
    await expect.poll(() => eventsNamed(service, MENU_PAINTED)).toHaveLength(1);
    expect(eventsNamed(service, MENU_PAINTED)[0]?.properties).not.toHaveProperty("performance_context");
  });

  // Signed out, the bar has no menu to open. So it is the next user who shows that the last one is forgotten.
  await test.step("the tab bar's events follow a change of user", async () => {
    // Only the user's cookie changes, so the consent from the earlier step is still expected.
    await app.setCookies(signedInCookies({ user: USERS.theo }).filter(({ name }) => name === "PQU"));
    await app.waitForLog("Broadcasted ACTIVE_USER_CHANGED");
    await expect
      .poll(() => nextTabBarEvent(bar, service))
      .toMatchObject({ userId: USERS.theo.id, brandId: TEAMS.orbit.id, consent: [FUNCTIONAL_CONSENT] });
  });

  await test.step("after a sign-out, events carry no user", async () => {
    await removeCookie(app, "PQU");
    await expect
      .poll(() => nextMainEvent(app, service))
      .toMatchObject({ userId: undefined, brandId: undefined });
  });
});

test("without a consent cookie, nothing is consented until the default has arrived", async ({
  launch,
  service,
}) => {
  // Held before the launch, since the application may ask for the default as soon as it starts.
  const release = service.hold(DEFAULT_CONSENT);
  const app = await launch({ cookies: signedInCookies().filter(({ name }) => name !== "PTC") });
  const bar = await TabBar.of(app);
  await app.waitForLog("App initialized.");
  // An empty list, not the functional consent: until the answer comes, no consent is assumed at
  // all.
  expect(await nextMainEvent(app, service)).toMatchObject({ consent: [] });

  release();
  // The log line marks the arrival, so a single event is enough to show the new consent.
  await app.waitForLog("Tracking consent token updated");
  expect(await nextMainEvent(app, service)).toMatchObject({ consent: [FULL_CONSENT] });

  await test.step("it reaches a tab bar whose bootstrap was written before, and which connects after", async () => {
    await bar.reload();
    await expect.poll(() => nextTabBarEvent(bar, service)).toMatchObject({ consent: [FULL_CONSENT] });
  });
});

test("a demo machine sends nothing", async ({ launch, service }) => {
  const app = await launch({ channel: "apple-retail-demo" });
  // That nothing was sent cannot be polled for, so the test first lets the start run its course.
  await app.waitForLog("Application home tab loaded.");
  // Any other build has tracked its launch by the end of this round trip, and has a session to show for it.
  await callHost(await app.page("/_apple-retail"), "AnalyticsService.getDeviceContext");

  expect(await sessionCookie(app)).toBeUndefined();
  expect(service.requests("/_ajax/ae/*")).toEqual([]);
});
