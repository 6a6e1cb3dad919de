import { readFileSync } from "node:fs";
import { join } from "node:path";
import type { Application } from "#dev/driver/application.ts";
import { signedInCookies } from "#dev/service/cookies.ts";
import { TEAMS, USERS } from "#dev/service/data/accounts.ts";
import {
  DESIGNS,
  describeOnEachPlatform,
  expectFrontTab,
  homePage,
  openDesign,
} from "#e2e/app_shell/desktop.ts";
import { TabBar } from "#e2e/chrome/tab_bar.ts";
import { expect, test } from "#e2e/fixtures.ts";
import { expectTabs } from "./workspace.ts";

const ARRANGEMENT = ["Home, [Spring launch], Flower market", "[Stargazing night]"];

async function openThreeDesigns(app: Application): Promise<void> {
  await homePage(app);
  for (const id of DESIGNS) await openDesign(app, id);
  await expectTabs(app, "Home, Spring launch, Stargazing night, [Flower market]");
}

async function chooseFromTabMenu(bar: TabBar, title: string, label: string): Promise<void> {
  await bar.window.act("focus");
  await bar.click(bar.tab(title), { button: "right" });
  await bar.app.chooseMenuItem("popup", label);
}

async function arrangeInTwoWindows(app: Application): Promise<void> {
  await openThreeDesigns(app);
  const main = await TabBar.of(app);
  await chooseFromTabMenu(main, "Stargazing night", "Move Tab to New Window");
  await expect(main.designTabs).toHaveCount(2);
  await main.click(main.tab("Spring launch"));
  await expectTabs(app, ...ARRANGEMENT);
}

describeOnEachPlatform((platform) => {
  test("windows and tabs return after a restart, for the same user and team only", async ({ app }) => {
    test.slow();
    await arrangeInTwoWindows(app);
    const bounds = { x: 120, y: 80, width: 900, height: 640 };
    const second = await app.window("DNightSky01");
    await second.act("unmaximize");
    await second.setBounds(bounds);
    await app.quit();
    expect(readFileSync(join(app.folders.userData, "app-state-2.json"), "latin1")).not.toContain("Spring");

    const strangers = [{ user: USERS.theo }, { team: TEAMS.bakery }];
    for (const [index, account] of strangers.entries()) {
      await app.start({ cookies: signedInCookies(account) });
      await app.waitForLog("Restoring tab stateV4", index + 1);
      await expectTabs(app, "[Home]");
      await app.quit();
    }

    await app.start({ cookies: signedInCookies() });
    const restored = await app.window("DNightSky01");
    await expectTabs(app, ...ARRANGEMENT);
    expect((await restored.state()).bounds).toEqual(bounds);
    await expect(await restored.page()).toHaveTitle("Stargazing night");
    await expect(await (await app.window()).page()).toHaveTitle("Spring launch");
    const [mainBar, secondBar] = [await TabBar.of(app), await TabBar.of(app, restored)];
    await expect(mainBar.designTabs).toHaveText(["Spring launch", "Flower market"]);
    await expect(mainBar.focusedTab).toHaveAccessibleName("Spring launch");
    await expect(secondBar.focusedTab).toHaveAccessibleName("Stargazing night");
  });

  test("a closed tab reopens in its place", async ({ app }) => {
    const modifier = platform === "darwin" ? "Command" : "Control";
    await openThreeDesigns(app);
    await app.press(`${modifier}+3`);
    await expectFrontTab(app, "/design/DNightSky01/edit");
    await app.press(`${modifier}+W`);
    await expectTabs(app, "Home, Spring launch, [Flower market]");

    await app.press(`${modifier}+Shift+T`);

    await expectTabs(app, "Home, Spring launch, [Stargazing night], Flower market");
    await expectFrontTab(app, "/design/DNightSky01/edit");
  });

  test("a design that is open comes forward in its window, and keeps its page when it moves", async ({
    app,
  }) => {
    await arrangeInTwoWindows(app);
    const editor = await app.page("DNightSky01");
    await editor.getByLabel("Headline").fill("Bring a blanket");
    const main = await TabBar.of(app);
    await main.click(main.tab("Home tab"));
    await (await app.window()).act("focus");

    await (await homePage(app)).getByRole("link", { name: "Stargazing night" }).first().click();

    await expectFrontTab(app, "/design/DNightSky01/edit");
    await expectTabs(app, "[Home], Spring launch, Flower market", "[Stargazing night]");

    await chooseFromTabMenu(
      await TabBar.of(app, await app.window("DNightSky01")),
      "Stargazing night",
      "Move Tab to Main Window",
    );

    await expectTabs(app, "Home, Spring launch, Flower market, [Stargazing night]");
    await expect((await (await app.window()).page()).getByLabel("Headline")).toHaveValue("Bring a blanket");
  });

  test("closing the main window closes all, and they return with it", async ({ app }) => {
    test.slow();
    await arrangeInTwoWindows(app);

    await (await app.window()).act("close");

    if (platform === "darwin") {
      await app.waitFor(({ contents }) => !contents.some(({ url }) => url.includes("/design/")));
      await app.call("activate");
    } else {
      expect((await app.process.ended).code).toBe(0);
      await app.start();
    }
    await app.page("DNightSky01");
    await expectTabs(app, ...ARRANGEMENT);
  });
});

test("on macOS a link still opens after the first window was closed before home had rendered", async ({
  launch,
  service,
}) => {
  const release = service.hold("GET /");
  const app = await launch({ platform: "darwin" });
  await (await app.window("home.ltr.html")).act("close");
  release();

  await openDesign(app, "DSpringDeck");

  await expectTabs(app, "Home, [Spring launch]");
});
