import { BASE_URL } from "#dev/service/service.ts";
import { expect, test } from "#e2e/fixtures.ts";
import {
  callAsTabBar,
  chooseFromAppMenu,
  DESIGNS,
  describeOnEachPlatform,
  expectFrontTab,
  homePage,
  openDesign,
  readAppMenu,
} from "./desktop.ts";

const [FIRST, SECOND, THIRD] = DESIGNS;
const pathOf = (id: string) => `/design/${id}/edit`;

describeOnEachPlatform((platform) => {
  const isMac = platform === "darwin";

  test("the menus have the platform's layout, and without recording there is no tray", async ({ launch }) => {
    const app = await launch({ flags: { ENABLE_RECORDING: false } });
    await homePage(app);

    expect(await readAppMenu(app)).toEqual([
      ...(isMac ? ["Pelko"] : []),
      "File",
      "Edit",
      "View",
      "Tab",
      "Window",
      "Help",
    ]);
    expect(await readAppMenu(app, "File")).toEqual([
      "Home",
      "New Tab...",
      "(Reopen Last Closed Tabs)",
      "Close Window",
      "Close Tab",
      ...(isMac ? [] : ["Quit Pelko"]),
    ]);
    expect(await readAppMenu(app, "View")).toEqual([
      "Interface Scale",
      ...(isMac ? ["Toggle Full Screen"] : []),
    ]);
    const { applicationMenu, popupMenu, tray } = await app.state();
    expect(popupMenu?.position).toEqual(isMac ? undefined : { x: 99, y: 45 });
    expect(applicationMenu !== undefined).toBe(isMac);
    expect(tray).toBeUndefined();
  });

  test("the commands for tabs act on the focused window", async ({ app }) => {
    async function openDesigns() {
      const { contents } = await app.state();
      return DESIGNS.filter((id) => contents.some(({ url }) => url.includes(id)));
    }
    await homePage(app);
    for (const id of DESIGNS) await openDesign(app, id);

    await chooseFromAppMenu(app, "Tab", "Select Previous Tab");
    await expectFrontTab(app, pathOf(SECOND));
    await chooseFromAppMenu(app, "Tab", "Close Tabs to the Right");
    await expect.poll(openDesigns).toEqual([FIRST, SECOND]);
    await chooseFromAppMenu(app, "File", "Reopen Last Closed Tab");
    await expectFrontTab(app, pathOf(THIRD));
    await chooseFromAppMenu(app, "File", "Home");
    await expectFrontTab(app, "/");
    await chooseFromAppMenu(app, "Tab", "Select Next Tab");
    await expectFrontTab(app, pathOf(FIRST));
    await chooseFromAppMenu(app, "Tab", "Close Other Tabs");
    await expect.poll(openDesigns).toEqual([FIRST]);

    const reloaded = (await app.page(pathOf(FIRST))).waitForEvent("load");
    await chooseFromAppMenu(app, "Tab", "Reload Tab");
    await reloaded;

    await chooseFromAppMenu(app, "Tab", "Move Tab to New Window");
    await app.window(({ focused, views }) => focused && !views.some(({ url }) => url === `${BASE_URL}/`));
    await expect
      .poll(() => readAppMenu(app, "Tab"))
      .toEqual([
        "Select Next Tab",
        "Select Previous Tab",
        "(Close Other Tabs)",
        "(Close Tabs to the Right)",
        "Move Tab to Main Window",
        "Reload Tab",
      ]);
    await chooseFromAppMenu(app, "File", "Close Tab");
    await expect.poll(openDesigns).toEqual([]);
  });

  test("the other commands act", async ({ app }) => {
    await homePage(app);

    await chooseFromAppMenu(app, "View", "Interface Scale", "Make Larger");
    await expect.poll(() => readAppMenu(app, "View", "Interface Scale")).toContain("(110%)");
    await chooseFromAppMenu(app, "View", "Interface Scale", "Reset to Default");
    await chooseFromAppMenu(app, "View", "Interface Scale", "Make Smaller");
    await expect.poll(() => readAppMenu(app, "View", "Interface Scale")).toContain("(90%)");

    await chooseFromAppMenu(app, "Edit", ...(isMac ? [] : ["Spell check"]), "Check spelling");
    expect(await app.evaluate(({ session }) => session.defaultSession.isSpellCheckerEnabled())).toBe(false);

    const labels = Object.fromEntries([..."ABCDFGHIJK"].map((key) => [key, "Unused"]));
    await callAsTabBar(app, "MenuBarService.setMenuContents", {
      ...labels,
      E: "https://elsewhere.example/help/?a=1#b",
    });
    await chooseFromAppMenu(app, "Help", "Pelko Help");
    expect(await app.waitFor(({ openedExternally }) => openedExternally[0])).toBe(`${BASE_URL}/help/?a=1#b`);

    if (isMac) {
      await chooseFromAppMenu(app, "Pelko", "Preferences");
      await expectFrontTab(app, "/settings");
    } else {
      await chooseFromAppMenu(app, "Edit", "Spell check", "Français (France)");
      expect(await app.evaluate(({ session }) => session.defaultSession.getSpellCheckerLanguages())).toEqual([
        "en-US",
        "fr",
      ]);
    }

    await chooseFromAppMenu(app, "File", "Close Window");
    await (isMac ? expect.poll(() => readAppMenu(app, "File")).toContain("(Close Tab)") : app.process.ended);
  });
});

test("another account region takes a confirmation and a relaunch", async ({ launch }) => {
  const app = await launch({
    channel: "mac-app-store",
    files: { "settings.json": { routes: { region: "GLOBAL" } } },
  });
  const checkedRegions = async () =>
    (await app.menu("application", "Pelko", "Account region"))
      .filter(({ checked }) => checked)
      .map(({ label }) => label);

  await app.scriptDialogAnswer({ button: "Cancel" });
  await chooseFromAppMenu(app, "Pelko", "Account region", "China");
  await chooseFromAppMenu(app, "Pelko", "Account region", "Global");
  expect(await checkedRegions()).toEqual(["Global"]);
  expect((await app.state()).dialogs).toHaveLength(1);

  await app.scriptDialogAnswer({ button: "Continue" });
  await Promise.allSettled([chooseFromAppMenu(app, "Pelko", "Account region", "China")]);
  await app.process.ended;
  await app.start();
  expect(await checkedRegions()).toEqual(["China"]);
});
