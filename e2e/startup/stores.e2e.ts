/*
 * Checks what the application leaves in its user data folder and what it makes of that at the next
 * start. One long test takes a single installation through a quit and a start under a newer
 * version, and its steps depend on their order. Two shorter ones take away the store of secrets
 * and fill the stores with garbage. Where the raw content of a file matters, it is read straight
 * from the disk.
 */
import { existsSync, readFileSync } from "node:fs";
import { join } from "node:path";
import type { Application } from "#dev/driver/application.ts";
import { signedInCookies } from "#dev/service/cookies.ts";
import { expectFrontTab, homePage, openDesign } from "#e2e/desktop.ts";
import { expect, test } from "#e2e/fixtures.ts";

/**
 * Waits for the design's tab to be in front before it quits, so that there is certainly a tab to
 * save.
 */
async function quitWithDesignOpen(app: Application): Promise<void> {
  await homePage(app);
  await expect(await openDesign(app, "DSpringDeck")).toHaveTitle("Spring launch");
  await expectFrontTab(app, "/design/DSpringDeck/edit");
  await app.quit();
}

test("what one run leaves for the next", async ({ launch, service }) => {
  test.slow();
  service.state.config.tab = { faviconRegex: "icons/.*" };
  const app = await launch({
    args: ["--disable-hardware-acceleration"],
    flags: { ENABLE_TAB_MULTI_SELECT: "1.42" },
    version: "1.41.9",
  });
  await homePage(app);
  // Kept for the comparison after the restart.
  const settings = app.readFile("settings.json");

  await test.step("the installation's id and key are stored", () => {
    expect(settings).toMatchObject({
      app: { installationId: signedInCookies().find(({ name }) => name === "PDI")?.value },
      encryptionKeySettings: { "A?": "A" },
    });
  });

  await test.step("the server's configuration is fetched half a minute after the launch", async () => {
    // Moves the app's clock on by 30,000 ms, so the test need not wait out the half minute.
    await app.advanceClock(30_000);
    await expect
      .poll(() => app.readFile("settings.json"))
      .toMatchObject({ dynamicConfig: { faviconRegex: "icons/.*" } });
  });

  await test.step("the saved tabs are unreadable on disk, and yet come back", async () => {
    await quitWithDesignOpen(app);
    const file = readFileSync(join(app.folders.userData, "app-state-2.json"), "latin1");
    expect(() => JSON.parse(file)).toThrow();
    // The design's id is sought in the file as it stands and in its base64 decoding, so that mere
    // encoding does not pass for encryption.
    expect(file + Buffer.from(file, "base64").toString("latin1")).not.toContain("DSpringDeck");

    await app.start({ version: "1.42.0" });
    await app.waitForLog("Restoring tab stateV4");
    await expectFrontTab(app, "/design/DSpringDeck/edit");
  });

  await test.step("settings outlast the restart, and so does switching acceleration off", async () => {
    expect((await app.state()).hardwareAcceleration).toBe(false);
    // Asks only that the earlier values are still there; keys added since then do not matter.
    expect(app.readFile("settings.json")).toMatchObject(Object(settings));
  });

  await test.step("a flag counts from the version that the server names", () => {
    // One entry for each start: 1.41.9 lies below the flag's 1.42 and gives "false", and 1.42.0
    // reaches it and gives "true".
    expect(app.log().match(/(?<=enableTabMultiSelect: )\w+/g)).toEqual(["false", "true"]);
  });
});

test("without a store of secrets, the tabs never reach the disk", async ({ launch }) => {
  const app = await launch({ system: { safeStorage: "unavailable" } });
  await quitWithDesignOpen(app);

  // A tab was open and the app has quit in an orderly way, so the file is missing because the tabs
  // were held back, not because there was nothing to save.
  expect(existsSync(join(app.folders.userData, "app-state-2.json"))).toBe(false);
});

test("garbage in every store and in the user cookie does not stop a launch", async ({ launch }) => {
  const stores = [
    "settings",
    "flags",
    "crash-info",
    "app-state",
    "app-state-2",
    "download",
    "app-store-review-state",
    "app-updater-state",
  ];
  const app = await launch({
    // Only a build for an app store keeps the state of the review prompt.
    channel: "microsoft-store",
    platform: "win32",
    files: Object.fromEntries(stores.map((name) => [`${name}.json`, '{"cut off'])),
    cookies: [{ name: "PQU", value: "garbage!", domain: ".pelko.example" }],
  });
  await app.waitForLog("App initialized.");

  // The broken settings are set aside with their content intact, and a new `settings.json` with a
  // key of its own takes their place.
  expect(readFileSync(join(app.folders.userData, "settings.json.unreadable"), "utf8")).toBe('{"cut off');
  expect(app.readFile("settings.json")).toHaveProperty("encryptionKeySettings");
});
