/*
 * Asks the application to quit at different stages of a recording and checks when the process
 * really ends. A running recording raises a question first, and one that is being saved or on
 * offer holds the quit up until it is stored. A second quit, an open permission prompt and the end
 * of the session do not wait. Where a recording is saved, the application is started again, and
 * the editor has to open with it.
 */
import type { Page } from "@playwright/test";
import type { Application } from "#dev/driver/application.ts";
import { chooseFromAppMenu, describeOnEachPlatform, homePage } from "#e2e/desktop.ts";
import { expect, test } from "#e2e/fixtures.ts";
import {
  button,
  expectHidden,
  expectRecordingInEditor,
  expectShown,
  NEW_RECORDING,
  obstructSaving,
  openStudio,
  recordTwoSeconds,
} from "#e2e/studio.ts";

test.slow();

const question = (overlay: Page) => overlay.getByRole("dialog", { name: "Cancel your recording?" });

/** Chooses "Quit", and waits for nothing. */
const quit = (app: Application) => app.evaluate(({ app }) => app.quit());

async function expectRecordingAfterRestart(app: Application): Promise<void> {
  // The old process must be gone before the start, so that what opens in the editor has come
  // through a restart.
  await expect.poll(() => app.isRunning).toBe(false);
  await app.start();
  await expectRecordingInEditor(app);
}

describeOnEachPlatform(() => {
  test("a quit asks about a running recording, and goes on only once that is cancelled", async ({ app }) => {
    const { bar, overlay } = await openStudio(app);
    await recordTwoSeconds(bar);
    await quit(app);
    await button(question(overlay), "Continue recording").click();
    await expectHidden(app, "overlay");
    // The bar offers "Resume", so the recording is still paused after the answer. Without this
    // click, the second quit would not meet a running one.
    await button(bar, "Resume").click();

    await quit(app);
    await button(question(overlay), "Cancel recording").click();
    await expect.poll(() => app.isRunning).toBe(false);
  });

  test("a quit waits for a recording that is being saved", async ({ app }) => {
    const { bar } = await openStudio(app);
    await recordTwoSeconds(bar);
    // Has to be in place before "Finish", because it replaces the fetch of the page that saves.
    const save = await holdUpSaving(bar);
    await button(bar, "Finish").click();
    // From here until `letGo` the save hangs halfway, which is when the quit has to arrive.
    await save.begun;
    await quit(app);
    // Seen while the save is still held, this shows that the quit was under way before the
    // recording was stored.
    await app.waitForLog("Emitted will-exit");
    await save.letGo();
    await expectRecordingAfterRestart(app);
  });

  test("a quit brings a recording on offer to the front, and goes on once it is saved", async ({ app }) => {
    const { bar, overlay } = await openStudio(app);
    await recordTwoSeconds(bar);
    const makeRoom = await obstructSaving(app);
    await button(bar, "Finish").click();
    await expect(button(overlay, "Save and upload")).toBeVisible();
    await quit(app);
    await expectShown(app, "overlay", { bounds: { x: 0, y: 0, width: 1440, height: 900 }, focused: true });
    // Room has to be made before the click, or this save would fail like the first.
    await makeRoom();
    await button(overlay, "Save and upload").click();
    await expectRecordingAfterRestart(app);
  });

  test("a second quit does not wait for the answer to the first", async ({ app }) => {
    const { bar, overlay } = await openStudio(app);
    await recordTwoSeconds(bar);
    await quit(app);
    await expect(question(overlay)).toBeVisible();
    // Before that, it might be a key that is held down.
    await app.advanceClock(1000);
    await app.quit();
    expect(app.isRunning).toBe(false);
  });
});

test("a quit ends the application while it asks for a permission on macOS", async ({ launch }) => {
  const mediaAccess = { camera: "granted", microphone: "granted", screen: "denied" } as const;
  const app = await launch({ platform: "darwin", system: { mediaAccess } });
  await homePage(app);
  await chooseFromAppMenu(app, "File", NEW_RECORDING);
  await expectShown(app, "prompt");
  await app.call("quit");
  await expect.poll(() => app.isRunning).toBe(false);
});

test("the end of the session does not wait for a running recording", async ({ app }) => {
  await recordTwoSeconds((await openStudio(app)).bar);
  // The question is neither awaited nor answered here, unlike after a quit.
  await app.endSession();
  expect(app.isRunning).toBe(false);
});

/** As on a slow disk. */
async function holdUpSaving(bar: Page): Promise<{ begun: Promise<unknown>; letGo(): Promise<void> }> {
  // The promises live in the page; the handle keeps them within reach of later calls.
  const gate = await bar.evaluateHandle(() => {
    const [begun, released] = [Promise.withResolvers<void>(), Promise.withResolvers<void>()];
    const send = window.fetch;
    // The first request resolves `begun` and waits. After the release, it goes out with its
    // arguments unchanged, and later ones pass without a wait, since both promises stay resolved.
    window.fetch = async (...request) => {
      begun.resolve();
      await released.promise;
      return send(...request);
    };
    return { begun: begun.promise, letGo: () => released.resolve() };
  });
  // Evaluating a function that returns a promise waits for it, so this settles when the page makes
  // its first request.
  return {
    begun: gate.evaluate(({ begun }) => begun),
    letGo: () => gate.evaluate(({ letGo }) => letGo()),
  };
}
