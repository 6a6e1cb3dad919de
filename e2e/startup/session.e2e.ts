/*
 * Follows the signed-in user, kept in the `PQU` cookie, through the running application: which
 * events a change causes, what is fetched again, and what remains after a sign-out or on a demo
 * machine. Two tests change the cookie from within a page, as a website would, and one signs out
 * by the button on the home page. The outcome is read from the probe's events, the stored flags or
 * the cookies of the default session.
 */
import type { Application } from "#dev/driver/application.ts";
import { activeUserValue } from "#dev/service/cookies.ts";
import { TEAMS, USERS } from "#dev/service/data/accounts.ts";
import { BASE_URL } from "#dev/service/service.ts";
import { homePage } from "#e2e/desktop.ts";
import { expect, test } from "#e2e/fixtures.ts";

const THEO = { user: USERS.theo, team: TEAMS.orbit };

/**
 * Loads a page of the service in a view that belongs to no window, and finds it again by the id of
 * its `webContents`. The page must come from the service, since a browser lets a script set
 * cookies only for its own domain.
 */
async function signInFromPage(app: Application): Promise<void> {
  const id = await app.evaluate(async ({ WebContentsView }, url) => {
    const { webContents } = new WebContentsView();
    await webContents.loadURL(url);
    return webContents.id;
  }, `${BASE_URL}/settings`);
  const page = await app.page(id);
  await page.evaluate(
    `document.cookie = "PQU=${activeUserValue(THEO)}; Domain=pelko.example; Path=/; Secure; SameSite=None"`,
  );
}

function readUserCookies(app: Application) {
  return app.evaluate(({ session }) => session.defaultSession.cookies.get({ name: "PQU" }));
}

test("a page that sets the user cookie causes the brand event, then the user event", async ({ launch }) => {
  const app = await launch({ program: "http_probe" });
  // Listening has to start before the sign-in, or its events would be missed.
  await app.evaluate(() => mainProbe.followSession());
  await signInFromPage(app);

  await expect
    .poll(() => app.evaluate(() => mainProbe.sessionEvents))
    .toEqual([`brand ${THEO.team.id}`, `user ${THEO.user.id}`]);
});

test("the flags are fetched anew for the user whom a page signs in", async ({ launch, service }) => {
  service.state.experiments = { onboarding: "for-mira" };
  const app = await launch({ files: { "flags.json": {} } });
  // Waits until the first user's flags are on disk, so that the later ones can come only from a
  // new fetch.
  await expect.poll(() => app.readFile("flags.json")).toMatchObject({ B: { onboarding: "for-mira" } });
  service.state.experiments = { onboarding: "for-theo" };
  await signInFromPage(app);

  await expect.poll(() => app.readFile("flags.json")).toMatchObject({ B: { onboarding: "for-theo" } });
  expect(service.requests("/_ajax/env/v3/flags").at(-1)?.cookies.PQU).toBe(activeUserValue(THEO));
});

test("who signs out and shuts Windows down is still signed out at the next start", async ({ launch }) => {
  const app = await launch({ platform: "win32" });
  // An orderly end has written the cookies of whoever was signed in.
  await app.restart();
  await (await homePage(app)).getByRole("button", { name: "Sign out" }).click();
  // The app handles the changed cookie after the click, so the cookies are read only once it has
  // reported the reload.
  await app.waitForLog("Reloading after active user cookie changed.");
  expect(await readUserCookies(app)).toEqual([]);

  await app.endSession();
  await app.start();
  // The check before the shutdown saw the running session. This one sees what was kept on disk,
  // where a cookie not yet deleted would come back.
  expect(await readUserCookies(app)).toEqual([]);
});

test("a demo machine forgets its last visitor", async ({ launch }) => {
  const app = await launch({ channel: "apple-retail-demo" });
  await app.waitForLog("App initialized.");

  expect(await readUserCookies(app)).toEqual([]);
});
