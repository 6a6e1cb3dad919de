/*
 * Follows tabs through restarts, closed windows and moves between windows, and compares the result
 * with a short text per window. Both long tests start from three designs in one window and split
 * them over two. The first then ends the application and starts it under several accounts, the
 * second closes and reopens tabs and windows. The steps build on each other, since each leaves the
 * tabs that the next expects.
 */
import { readFileSync } from "node:fs";
import { join } from "node:path";
import type { Application } from "#dev/driver/application.ts";
import { signedInCookies } from "#dev/service/cookies.ts";
import { TEAMS, USERS } from "#dev/service/data/accounts.ts";
import { BASE_URL } from "#dev/service/service.ts";
import { DESIGNS, describeOnEachPlatform, expectFrontTab, homePage, openDesign } from "#e2e/desktop.ts";
import { expect, test } from "#e2e/fixtures.ts";
import { expectTabs, tabBar } from "#e2e/workspace.ts";

/**
 * One string for each window, the main window first, with the front tab in brackets.
 */
const ARRANGEMENT = ["Home, [Spring launch], Flower market", "[Stargazing night]"];

async function openThreeDesigns(app: Application): Promise<void> {
  await homePage(app);
  for (const id of DESIGNS) await openDesign(app, id);
  await expectTabs(app, "Home, Spring launch, Stargazing night, [Flower market]");
}

/**
 * Needs the three designs in one window. The front tab of the main window ends up in the middle,
 * so a restart that merely chose the first or last tab would be noticed.
 */
async function arrangeInTwoWindows(app: Application): Promise<void> {
  const main = await tabBar(app);
  await main.chooseFromContextMenu("Stargazing night", "Move Tab to New Window");
  await expectTabs(app, "Home, Spring launch, [Flower market]", "[Stargazing night]");
  await main.focus("Spring launch");
  await expectTabs(app, ...ARRANGEMENT);
}

describeOnEachPlatform((platform) => {
  test("windows and tabs return after a restart, for the same user and team only", async ({ app }) => {
    test.slow();
    await openThreeDesigns(app);
    await arrangeInTwoWindows(app);
    const bounds = { x: 120, y: 80, width: 900, height: 640 };
    const mainBounds = { x: 40, y: 20, width: 1100, height: 700 };
    const second = await app.window("DNightSky01");
    await second.act("unmaximize");
    await second.setBounds(bounds);
    const main = await app.window();
    await main.act("unmaximize");
    await main.setBounds(mainBounds);
    await app.advanceClock(1000);
    // Maximised only after it was placed, so the state has to keep both the fact and the bounds to
    // return to.
    await main.act("maximize");
    // Windows gives no notice of quitting then. The quits further down are the usual kind.
    await app.endSession();
    // Latin-1 gives a character for each byte, so the search for the title works whatever else the
    // file holds.
    expect(readFileSync(join(app.folders.userData, "app-state-2.json"), "latin1")).not.toContain("Spring");

    // The first overrides only the user of the default account, the second only its team. Neither
    // may spoil the stored arrangement, which the default account has to get back further down.
    const strangers = [{ user: USERS.theo }, { team: TEAMS.bakery }];
    for (const [index, account] of strangers.entries()) {
      await app.start({ cookies: signedInCookies(account) });
      await app.waitForLog("Restoring tab stateV4", index + 1);
      await expectTabs(app, "[Home]");
      // A bar may lag behind, but a second window would have been made with that line of the log.
      expect((await app.state()).windows.filter(({ visible }) => visible)).toHaveLength(1);
      await app.quit();
    }

    await app.start({ cookies: signedInCookies() });
    const restored = await app.window("DNightSky01");
    await expectTabs(app, ...ARRANGEMENT);
    expect((await restored.state()).bounds).toEqual(bounds);
    const sizeOf = async (id: string) => (await app.page(id)).evaluate(() => [innerWidth, innerHeight]);
    expect(await sizeOf("DFlowerFair"), "a tab in the background").toEqual(await sizeOf("DSpringDeck"));
    const restoredMain = await app.window();
    expect((await restoredMain.state()).maximized).toBe(true);
    await restoredMain.act("unmaximize");
    expect((await restoredMain.state()).bounds).toEqual(mainBounds);
    await expect(await restored.page()).toHaveTitle("Stargazing night");
    await expect(await (await app.window()).page()).toHaveTitle("Spring launch");
  });

  test("tabs keep their places and their pages", async ({ app }) => {
    test.slow();
    await openThreeDesigns(app);

    await test.step("a closed tab reopens in its place", async () => {
      await app.press("CommandOrControl+3");
      await expectFrontTab(app, "/design/DNightSky01/edit");
      await app.press("CommandOrControl+W");
      await expectTabs(app, "Home, Spring launch, [Flower market]");
      await app.waitFor(({ contents }) => !contents.some(({ url }) => url.includes("DNightSky01")));

      await app.press("CommandOrControl+Shift+T");
      await expectTabs(app, "Home, Spring launch, [Stargazing night], Flower market");
      await expectFrontTab(app, "/design/DNightSky01/edit");
    });

    // Stargazing night is in front this time, so Flower market has to come forward when it leaves.
    await arrangeInTwoWindows(app);

    await test.step("closing the main window closes all, and they return with it", async () => {
      await (await app.window()).act("close");
      // On darwin the process outlives its windows, so the test waits for the pages to go and then
      // activates it. Elsewhere the process has to end, with code 0, before a new start.
      if (platform === "darwin") {
        await app.waitFor(
          ({ contents }) => !contents.some(({ url }) => url.includes("/design/") || url === `${BASE_URL}/`),
        );
        await app.call("activate");
      } else {
        expect((await app.process.ended).code).toBe(0);
        await app.start();
      }
      await expectTabs(app, ...ARRANGEMENT);
    });

    await test.step("a design that is open comes forward in its window, and keeps its page when it moves", async () => {
      // Text typed into the page would be lost by a reload, so finding it after the move shows
      // that the page is the same one.
      await (await app.page("DNightSky01")).getByLabel("Headline").fill("Bring a blanket");
      await (await tabBar(app)).focus("Home");
      await (await app.window()).act("focus");

      await (await homePage(app)).getByRole("link", { name: "Stargazing night" }).first().click();
      await expectFrontTab(app, "/design/DNightSky01/edit");
      await expectTabs(app, "[Home], Spring launch, Flower market", "[Stargazing night]");

      await (await tabBar(app, 1)).chooseFromContextMenu("Stargazing night", "Move Tab to Main Window");
      await expectTabs(app, "Home, Spring launch, Flower market, [Stargazing night]");
      await expect((await (await app.window()).page()).getByLabel("Headline")).toHaveValue("Bring a blanket");
    });
  });
});

test("on macOS a link still opens after the first window was closed before home had rendered", async ({
  launch,
  service,
}) => {
  // Home stays unanswered until the window is closed; only then may it render.
  const release = service.hold("GET /");
  const app = await launch({ platform: "darwin" });
  await (await app.window("home.ltr.html")).act("close");
  release();

  await openDesign(app, "DSpringDeck");

  await expectTabs(app, "Home, [Spring launch]");
});
