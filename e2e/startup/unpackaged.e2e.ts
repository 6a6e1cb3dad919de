/*
 * Starts the application unpackaged and with nobody signed in, on each platform in turn, signs in
 * on the home page and then opens the menu of the tray. The window, the tabs and the tray are
 * checked in the order in which a new user would meet them.
 */
import { SHOWCASE_FLAGS } from "#dev/service/data/flags.ts";
import { describeOnEachPlatform, homePage } from "#e2e/desktop.ts";
import { expect, test } from "#e2e/fixtures.ts";
import { expectTabs } from "#e2e/workspace.ts";

describeOnEachPlatform((platform) => {
  test("a first start from the source folder reaches the home tab, and signing in brings the tray", async ({
    launch,
  }) => {
    const app = await launch({ packaged: false, signedIn: false, flags: SHOWCASE_FLAGS });
    const home = await homePage(app);
    await home.getByRole("button", { name: "Continue as Mira Holt" }).click();
    await expect(home.getByRole("heading", { name: "Welcome back, Mira" })).toBeVisible();
    await expectTabs(app, "[Home]");
    expect(app.log()).toContain("App is not packaged");
    // Windows would list it in the Start menu, as "Electron" and beside the installed application.
    expect((await app.state()).appUserModelId).toBeUndefined();

    // The tray may come later than the greeting, and a click needs it to be there.
    await app.waitFor(({ tray }) => tray);
    await app.call("clickTray", "click");
    // Entries without a role become an empty list, which `flatMap` drops, so only those with a
    // role are compared.
    const roles = (await app.menu("popup")).flatMap(({ role }) => role ?? []);
    expect(roles).toEqual(platform === "darwin" ? ["about", "hide", "quit"] : ["about", "quit"]);
  });
});
