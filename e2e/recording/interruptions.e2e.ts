/*
 * Takes recordings through events that cut across them: a logout, a service outage with a restart
 * and, on Windows, the closing of windows. Each test that records does so for two seconds, lets
 * the interruption take effect, and only then clicks "Finish" on the bar, so that saving meets the
 * changed state; the recording must still reach the editor. The last test records nothing and
 * expects the application to quit instead.
 */
import type { Page } from "@playwright/test";
import type { Application } from "#dev/driver/application.ts";
import { signedInCookies } from "#dev/service/cookies.ts";
import { USERS } from "#dev/service/data/accounts.ts";
import { BASE_URL } from "#dev/service/service.ts";
import { homePage } from "#e2e/desktop.ts";
import { expect, test } from "#e2e/fixtures.ts";
import {
  button,
  cornerOpacity,
  expectHidden,
  expectNoStudio,
  expectRecordingInEditor,
  expectShown,
  openStudio,
  recordTwoSeconds,
  studioWindow,
} from "#e2e/studio.ts";
import { CHROME_PAGE } from "#e2e/tab_bar.ts";

test.slow();

const saveOffer = (overlay: Page) => button(overlay, "Save and upload");

async function closeMainWindow(app: Application): Promise<void> {
  await (await app.window(CHROME_PAGE)).act("close");
  // The clock may move only after the page has gone from the contents, or the second would run out
  // before the close took effect.
  await app.waitFor(({ contents }) => !contents.some(({ url }) => url.includes(CHROME_PAGE)));
  // Past the moment at which the application would quit.
  await app.advanceClock(1000);
}

test("a recording waits for the user who made it, who can reach the main window meanwhile", async ({
  app,
}) => {
  const { bar, overlay } = await openStudio(app);
  const home = await homePage(app);
  await recordTwoSeconds(bar);

  await home.goto(`${BASE_URL}/logout`);
  // The missing tray is the sign that the logout has reached the application, so "Finish" is
  // clicked with nobody signed in.
  await app.waitFor(({ tray }) => !tray);
  await button(bar, "Finish").click();
  await expect(button(overlay, "Discard recording")).toBeInViewport({ ratio: 1 });
  await expect(overlay.getByRole("heading")).toBeInViewport({ ratio: 1 });
  // The notice ends at x 1024 + 400 = 1424 and y 544 + 340 = 884, which is 16 short of a 1440 by
  // 900 display on both sides.
  await expectShown(app, "overlay", { bounds: { x: 1024, y: 544, width: 400, height: 340 } });
  expect(await cornerOpacity(app, "overlay"), "the desktop shows around the notice").toBe(0);

  await app.setCookies(signedInCookies({ user: USERS.theo }));
  await app.waitFor(({ tray }) => tray);
  await saveOffer(overlay).click();
  await app.waitForLog("[OverlayImpl]: Window shown", 3);
  // Another user's click has to bring the offer back instead of opening the recording: the empty
  // list means that no page has a videoKey in its address.
  expect((await app.state()).contents.filter(({ url }) => url.includes("videoKey"))).toEqual([]);

  await app.setCookies(signedInCookies());
  await home.goto(BASE_URL);
  // No page announces these changes, so the windows change hands only after a while.
  await app.advanceClock(10_000);
  await saveOffer(overlay).click();
  await expectRecordingInEditor(app);
});

test("a recording that is finished in an outage opens after a restart", async ({ app, service }) => {
  const { bar } = await openStudio(app);
  await recordTwoSeconds(bar);
  service.setOutage(true);
  await button(bar, "Finish").click();
  // The studio has to go away even though the service is out. The recording must then outlast the
  // quit, since the service answers again only after it.
  await expectNoStudio(app);
  await app.quit();

  service.setOutage(false);
  await app.start();
  await expectRecordingInEditor(app);
});

test.describe("on Windows", () => {
  test.use({ appOptions: { platform: "win32" } });

  test("a recording outlasts the close command and the main window", async ({ app }) => {
    const { bar, overlay } = await openStudio(app);
    await recordTwoSeconds(bar);

    await (await studioWindow(app, "bar")).act("close");
    await button(
      overlay.getByRole("dialog", { name: "Cancel your recording?" }),
      "Continue recording",
    ).click();
    await expectHidden(app, "overlay");

    await closeMainWindow(app);
    await button(bar, "Finish").click();
    await expectRecordingInEditor(app);
    // A quit that was still pending would have this second to happen before the process is
    // checked.
    await app.advanceClock(1000);
    expect(app.isRunning).toBe(true);
  });

  test("the application quits with a studio that has outlasted the main window", async ({ app }) => {
    await openStudio(app);
    await closeMainWindow(app);
    // With nothing recorded there is no question to answer, so closing the bar has to be enough to
    // end the process.
    await (await studioWindow(app, "bar")).act("close");
    await expect.poll(() => app.isRunning).toBe(false);
  });
});
