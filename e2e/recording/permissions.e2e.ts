/*
 * Opens the studio with one media permission denied and checks that a prompt appears, that its row
 * leads to the matching system settings, and that the bar comes up once the permission is granted
 * and the studio is opened anew. The first call to open it is kept as a promise and awaited only
 * after the prompt has been closed.
 */
import { callHost } from "#dev/service/page_host.ts";
import { homePage } from "#e2e/desktop.ts";
import { expect, test } from "#e2e/fixtures.ts";
import {
  button,
  expectAccessible,
  expectNoStudio,
  expectShown,
  studioPage,
  studioWindows,
} from "#e2e/studio.ts";

const OPEN = "RecordingService.openRecordingStudio";

for (const [platform, missing, row, settings] of [
  [
    "darwin",
    "screen",
    "Screen recording",
    "x-apple.systempreferences:com.apple.preference.security?Privacy_ScreenCapture",
  ],
  ["win32", "camera", "Camera access", "ms-settings:privacy-webcam"],
] as const) {
  test(`on ${platform} without the ${missing} permission, the prompt leads to the settings`, async ({
    launch,
  }) => {
    const granted = { camera: "granted", microphone: "granted", screen: "granted" } as const;
    // The computed key comes after the spread and so overrides it: for "screen" this gives camera
    // and microphone granted, screen denied.
    const app = await launch({ platform, system: { mediaAccess: { ...granted, [missing]: "denied" } } });
    const home = await homePage(app);
    const opening = callHost(home, OPEN, {});

    const prompt = await studioPage(app, "prompt");
    await expectShown(app, "prompt");
    await expect(prompt.getByRole("button", { name: /^Allowed/, disabled: true })).toHaveCount(2);
    await expectAccessible(prompt);
    // The microphone row is the middle one, so Tab goes on to the screen row and Shift+Tab goes
    // back to the camera row.
    await prompt
      .getByRole("button", { name: "Microphone access" })
      .press(missing === "screen" ? "Tab" : "Shift+Tab");
    await expect(button(prompt, `Allow ${row}`)).toBeFocused();
    await prompt.keyboard.press("Enter");
    await expect.poll(async () => (await app.state()).openedExternally).toEqual([settings]);

    await app.setSystem({ mediaAccess: granted });
    // The grant alone does not replace the prompt with the bar; that takes closing it and asking
    // for the studio again.
    expect(Object.keys(await studioWindows(app))).toEqual(["prompt"]);
    await (await app.window("desktop_recording")).act("close");
    await opening;
    await expectNoStudio(app);

    await callHost(home, OPEN, {});
    await expectShown(app, "bar");
    await callHost(home, "RecordingService.closeRecordingStudio", {});
    await expectNoStudio(app);
  });
}
