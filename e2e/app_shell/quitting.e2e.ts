/*
 * Quits the app at awkward moments and checks by restarting that the process ends and that the
 * saved windows and tabs return. A restart is both the action and the proof, since what it
 * restores is what the quit had stored.
 */
import { html } from "#dev/service/http/reply.ts";
import { openFeaturesPage } from "#e2e/features_page.ts";
import { test } from "#e2e/fixtures.ts";
import { expectTabs, openEditor, tabBar } from "#e2e/workspace.ts";

test.use({ appOptions: { platform: "win32" } });

test("a quit ends the process, whatever objects or opens meanwhile", async ({ app, service }) => {
  test.slow();
  await test.step("a hidden page objects to its closing", async () => {
    const objecting = `<script>addEventListener("beforeunload", (event) => event.preventDefault())</script>`;
    service.route("GET /local-renderer", () => html(objecting));
    await (await openFeaturesPage(app)).press("Export as PNG");
    // The page must have loaded, so that its objection is registered before the quit begins.
    await (await app.page("/local-renderer")).waitForLoadState();
    await app.restart();
  });

  await test.step("a second launch opens a window after the others were told to close", async () => {
    await openEditor(app, "DSpringDeck");
    await expectTabs(app, "Home, [Spring launch]");
    await app.evaluate(({ app, BaseWindow }) => {
      const main = BaseWindow.getAllWindows().find((window) => window.isVisible());
      // Emitting from the closed event places the second launch in the middle of the quit, after
      // the main window has gone.
      main?.once("closed", () => app.emit("second-instance", {}, ["Pelko"], "."));
    });
    await app.restart();
    await expectTabs(app, "Home, [Spring launch]");
  });
});

test("after an update that macOS could not install, the next quit still saves every window", async ({
  launch,
}) => {
  const app = await launch({ platform: "darwin" });
  await openEditor(app, "DSpringDeck");
  await expectTabs(app, "Home, [Spring launch]");
  // The system's updater closes the windows first, and only then finds that it may not replace the application.
  await app.evaluate(({ autoUpdater }) => autoUpdater.emit("before-quit-for-update"));
  // The windows are gone but the process still runs, as after a failed installation.
  await app.waitFor(({ windows }) => windows.length === 0);
  await app.advanceClock(1000);

  await app.evaluate(({ app }) => app.emit("activate"));
  await expectTabs(app, "Home, [Spring launch]");
  await openEditor(app, "DNightSky01");
  await (await tabBar(app)).chooseFromContextMenu("Stargazing night", "Move Tab to New Window");
  await expectTabs(app, "Home, [Spring launch]", "[Stargazing night]");
  // Two windows are now open, so a quit that stored nothing, or just one of them, would show here.
  await app.restart();
  await expectTabs(app, "Home, [Spring launch]", "[Stargazing night]");
});
