/*
 * Checks the events that the tab bar's page sends, using the opening of its menu as the trigger.
 * nextMenuEvent produces one event and returns it as the service received it, and the tests
 * compare its session, user and consent with the application's. Changes are made through cookies,
 * and a log line tells when the host has passed them on, so the next event must be made after that
 * line.
 */
import { FULL_CONSENT, FUNCTIONAL_CONSENT, signedInCookies } from "#dev/service/cookies.ts";
import { TEAMS, USERS } from "#dev/service/data/accounts.ts";
import { member } from "#dev/service/http/request.ts";
import type { Service } from "#dev/service/service.ts";
import { TabBar } from "#e2e/chrome/tab_bar.ts";
import { expect, test } from "#e2e/fixtures.ts";
import { eventsNamed, MAIN_LIBRARY, TAB_BAR_LIBRARY } from "./sent_events.ts";

const MENU_OPENED = "create_tab_menu_opened";

async function openMenu(bar: TabBar): Promise<void> {
  // Waiting for the dialog to appear before Escape, and to go afterwards, leaves the menu closed,
  // so that the next call's click opens it again.
  await bar.tab("Create a new tab").click();
  await expect(bar.page.getByRole("dialog")).toBeAttached();
  await bar.page.keyboard.press("Escape");
  await expect(bar.page.getByRole("dialog")).not.toBeAttached();
}

async function nextMenuEvent(bar: TabBar, service: Service) {
  // Taken before the click. With 1 event already there, the poll waits for 2 and the newest is
  // returned.
  const before = eventsNamed(service, MENU_OPENED).length;
  await openMenu(bar);
  await expect.poll(() => eventsNamed(service, MENU_OPENED)).toHaveLength(before + 1);
  return eventsNamed(service, MENU_OPENED).at(-1);
}

test("the tab bar joins the application's session, and tells nothing of its address", async ({
  app,
  service,
}) => {
  const bar = await TabBar.of(app);
  // The page asks for the session only when it has an event, so the main process is the one to start it.
  await expect.poll(() => eventsNamed(service, "session_started")).toMatchObject([{ library: MAIN_LIBRARY }]);
  // Read while the main process's start is the only one, so it is the application's own session
  // that the bar's events are compared with.
  const sessionId = eventsNamed(service, "session_started")[0]?.sessionId;

  await nextMenuEvent(bar, service);
  const event = await nextMenuEvent(bar, service);
  expect(event).toMatchObject({
    brandId: TEAMS.fernhill.id,
    consent: [FULL_CONSENT],
    library: TAB_BAR_LIBRARY,
    sessionId,
    userId: USERS.mira.id,
  });
  // The first start is the main process's. After two menu events there must be exactly one more,
  // with the same session id.
  expect(eventsNamed(service, "session_started").slice(1)).toMatchObject([
    { library: TAB_BAR_LIBRARY, properties: { initial_event_name: MENU_OPENED }, sessionId },
  ]);
  // Steps into the raw event through A and then O. The pattern for F ends in a plain file name, so
  // an address with a query or a fragment would not match.
  expect(["A", "O"].reduce<unknown>(member, event?.json)).toMatchObject({
    D: "",
    F: expect.stringMatching(/^file:\/\/\/dist\/renderer\/desktop_chrome_v2\/[\w.]+$/),
  });
  expect(JSON.stringify(event?.json)).not.toMatch(/bootstrap/i);

  expect(service.requests().filter(({ url }) => !url.hostname.endsWith("pelko.example"))).toEqual([]);
  expect(await bar.page.evaluate(() => "dataLayer" in window)).toBe(false);
  const databases = await bar.page.evaluate(() => indexedDB.databases());
  // A database's name may be undefined, hence the default, which matches neither word.
  expect(databases.filter(({ name = "" }) => /event|leadership/.test(name))).toEqual([]);
});

test("the tab bar's events follow a change of consent and of user", async ({ app, service }) => {
  const bar = await TabBar.of(app);
  // The stream must be connected first, as the consent and user changes below are to reach a page
  // that is already listening.
  await app.waitForLog("Context Stream — Connected.");

  await app.setCookies(signedInCookies({ consent: FUNCTIONAL_CONSENT }).filter(({ name }) => name === "PTC"));
  await app.waitForLog("Broadcasted TRACKING_CONSENT_CHANGED");
  expect(await nextMenuEvent(bar, service)).toMatchObject({
    consent: [FUNCTIONAL_CONSENT],
    userId: USERS.mira.id,
  });

  // Signed out, the bar has no menu to open. So it is the next user who shows that the last one is forgotten.
  await app.setCookies(signedInCookies({ user: USERS.theo }).filter(({ name }) => name === "PQU"));
  await app.waitForLog("Broadcasted ACTIVE_USER_CHANGED");
  expect(await nextMenuEvent(bar, service)).toMatchObject({
    brandId: TEAMS.orbit.id,
    consent: [FUNCTIONAL_CONSENT],
    userId: USERS.theo.id,
  });
});

test("the default consent reaches the tab bar, though it arrives while the page is still loading", async ({
  launch,
  service,
}) => {
  const app = await launch({ cookies: signedInCookies().filter(({ name }) => name !== "PTC") });
  // The menu is opened after the default has arrived, so the event shows whether the page took it
  // over.
  await app.waitForLog("Tracking consent token updated");
  expect(await nextMenuEvent(await TabBar.of(app), service)).toMatchObject({ consent: [FULL_CONSENT] });
});
