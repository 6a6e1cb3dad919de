/*
 * Follows recordings from the opening of the studio to the editor, and through cancelling, the
 * time limit, a failed save and crashes of the bubble and the overlay. The bar takes the controls,
 * while the overlay shows the countdown and the questions, so a test often acts in one window and
 * checks the other. The tray test makes no recording: it follows whether one is offered, as
 * permission and login change.
 */
import { callHost } from "#dev/service/page_host.ts";
import { BASE_URL } from "#dev/service/service.ts";
import { describeOnEachPlatform, homePage, readAppMenu } from "#e2e/desktop.ts";
import { expect, test } from "#e2e/fixtures.ts";
import {
  button,
  crashAndAwaitSuccessor,
  expectHidden,
  expectNoStudio,
  expectRecordingInEditor,
  expectShown,
  NEW_RECORDING,
  obstructSaving,
  openStudio,
  recordTwoSeconds,
  studioPage,
  studioWindow,
  studioWindows,
  watchTracks,
} from "#e2e/studio.ts";

// Each starts seven pages, sits through a countdown and encodes real video.
test.slow();

describeOnEachPlatform(() => {
  test("a recording goes from the menu to a new design", async ({ app }) => {
    const { bar, overlay } = await openStudio(app);
    await expectShown(app, "bubble", { alwaysOnTop: true, contentProtection: false, focusable: false });
    // Content protection keeps a window out of screen captures. The bar and the overlay have it,
    // while the bubble, checked above, does not and can appear in the video.
    expect(await studioWindows(app)).toMatchObject({
      bar: { alwaysOnTop: true, contentProtection: true },
      overlay: { alwaysOnTop: true, contentProtection: true, visible: false },
    });
    // Only macOS has a dock. Elsewhere the value is undefined, which passes just as true does;
    // only a hidden dock fails.
    expect(await app.evaluate(({ app }) => app.dock?.isVisible())).not.toBe(false);

    // The countdown is looked for while the recording gets going, because it would be over once
    // the two seconds are recorded.
    await Promise.all([
      recordTwoSeconds(bar),
      expect(overlay.getByRole("alert", { name: "Starts in 3" })).toBeVisible(),
      studioWindow(app, "overlay"),
    ]);
    await expectShown(app, "overlay", { visible: false, bounds: { x: 0, y: 0, width: 1440, height: 900 } });
    await button(bar, "Pause").click();
    await button(bar, "Resume").click();
    await button(bar, "Finish").click();

    const editor = await expectRecordingInEditor(app);
    // The character before AM or PM is matched as any white space, since date formatting can put a
    // narrow no-break space there.
    await expect(editor).toHaveTitle(/^Screen Recording - \w{3} \d+, \d{4}, \d+:\d\d:\d\d\s[AP]M$/);
    expect(app.log().match(/save recording/g), "the stream needed no second attempt").toHaveLength(1);
  });
});

test("the tray and the menu item exist only while recording is offered", async ({ app }) => {
  const home = await homePage(app);
  await app.waitFor(({ tray }) => tray);
  await app.call("clickTray", "click");
  await app.chooseMenuItem("popup", NEW_RECORDING);
  await app.waitForLog("Opened recording studio.");

  const background = await app.page("/_desktop-background-service");
  // The tray exists at this point, so false comes first to take it away and true then has to bring
  // it back. That also leaves something for the logout below to remove.
  for (const isAllowed of [false, true]) {
    await callHost(background, "RecordingControlsService.setAdminPermission", { A: isAllowed });
    // The menu is read just once, without a retry, so the tray has to show first that the change
    // has arrived.
    await app.waitFor(({ tray }) => Boolean(tray) === isAllowed);
    expect((await readAppMenu(app, "File")).includes(NEW_RECORDING)).toBe(isAllowed);
  }

  await home.goto(`${BASE_URL}/logout`);
  await app.waitFor(({ tray }) => !tray);
  expect(await readAppMenu(app, "File")).not.toContain(NEW_RECORDING);
});

test("cancelling asks first, and then ends every track", async ({ app }) => {
  const { bar, overlay } = await openStudio(app);
  // The devices have been listed and chosen by then.
  await expectShown(app, "bubble");
  const tracks = await watchTracks(bar);
  await recordTwoSeconds(bar);

  await button(bar, "Cancel recording").click();
  const dialog = overlay.getByRole("dialog", { name: "Cancel your recording?" });
  await expect(dialog).toBeVisible();
  await expectShown(app, "overlay", { focused: true });
  // Asking alone must end nothing: the user can still choose to continue.
  expect(await tracks()).toEqual(["video live", "audio live"]);

  await button(dialog, "Cancel recording").click();
  // Polled, because the tracks may end a moment after the click.
  await expect.poll(tracks).toEqual(["video ended", "audio ended"]);
  await expectHidden(app, "overlay");
  // Cancelling ends the recording but not the studio, which has to be closed by itself.
  await button(bar, "Close").click();
  await expectNoStudio(app);
});

test("the time limit stops the recording and says so", async ({ launch }) => {
  // The dialog below still speaks of a 1-minute limit, so its text does not give the 2 seconds set
  // here.
  const dynamicConfig = { recording: { maxRecordingTimeInSeconds: 2 } };
  const app = await launch({ files: { "settings.json": { dynamicConfig } } });
  const { bar, overlay } = await openStudio(app);
  // Nobody clicks "Finish" in this test; the limit alone has to bring up the dialog.
  await button(bar, "Record").click();

  await button(
    overlay.getByRole("dialog", { name: "You’ve reached the 1-minute limit" }),
    "Save and review",
  ).click();
  await expectRecordingInEditor(app);
});

test("a save that fails can be tried again with nothing lost", async ({ app }) => {
  const { bar, overlay } = await openStudio(app);
  await recordTwoSeconds(bar);
  // Placed between recording and "Finish", so that the recording itself goes undisturbed and the
  // save meets the obstacle.
  const makeRoom = await obstructSaving(app);
  await button(bar, "Finish").click();

  const dialog = overlay.getByRole("dialog", { name: "We’ve encountered an error while recording" });
  // The failure has to be on show before room is made, or the first save might still succeed.
  await expect(button(dialog, "Discard recording")).toBeVisible();
  await makeRoom();
  await button(dialog, "Save and upload").click();
  await expectRecordingInEditor(app);
});

test("a recording outlives the camera bubble and the overlay", async ({ app }) => {
  const { bar } = await openStudio(app);
  await recordTwoSeconds(bar);
  await crashAndAwaitSuccessor(app, "bubble");
  await expectShown(app, "bubble");

  // Clicked only to have the overlay crash while its question is open.
  await button(bar, "Cancel recording").click();
  await expectShown(app, "overlay");
  await crashAndAwaitSuccessor(app, "overlay");
  // The successor is a new page, so it is looked up again instead of reusing an earlier one, and
  // it has to ask the same question.
  await button(await studioPage(app, "overlay"), "Continue recording").click();
  await expectHidden(app, "overlay");

  await button(bar, "Finish").click();
  await expectRecordingInEditor(app);
});
