/*
 * Opens a long device menu from the control bar, near the top and near the bottom of the screen.
 * The window must grow to hold the menu, keep the bar where it was, and shrink again once the menu
 * closes.
 */
import { expect, test } from "#e2e/fixtures.ts";
import { button, expectShown, openStudio, studioWindow } from "#e2e/studio.ts";

const LONG_NAME =
  "Default - Microphone Array (Digital Microphones of the Conference Room’s Second Display) (0bda:58fd)";

test("the bar's menus stay on the screen and in their window", async ({ app }) => {
  const { bar } = await openStudio(app);
  await expectShown(app, "bubble");
  const window = await studioWindow(app, "bar");
  // Seven long names replace the real list, and the event makes the page read it again.
  await bar.evaluate((label) => {
    const { mediaDevices } = navigator;
    const devices = [1, 2, 3, 4, 5, 6, 7].map((n) => ({
      kind: "audioinput",
      deviceId: `${n}`,
      label: `${n} ${label}`,
    }));
    Object.assign(mediaDevices, { enumerateDevices: async () => devices });
    mediaDevices.dispatchEvent(new Event("devicechange"));
  }, LONG_NAME);

  for (const y of [100, 830]) {
    await window.setBounds({ y });
    await bar.getByRole("combobox", { name: "Available microphones" }).press("Enter");
    // From y = 830 the window grows upwards: 590 + 298 = 830 + 58 = 888, so its lower edge stays.
    // From y = 100 it grows downwards.
    await expect
      .poll(async () => (await window.state()).bounds)
      .toMatchObject({ y: y === 830 ? 590 : y, height: 298 });
    await expect(bar.getByRole("option", { selected: true })).toBeInViewport({ ratio: 0.99 });
    await bar.keyboard.press("Home");
    await expect(bar.getByRole("option").first()).toBeInViewport({ ratio: 0.99 });

    const record = await button(bar, "Record").boundingBox();
    // The button's box is relative to the window. Without a box the sum is NaN, which fails the
    // check below.
    const top = (await window.state()).bounds.y + (record?.y ?? Number.NaN);
    expect(top - y, "the bar has not moved").toBe(9);
    await bar.keyboard.press("Escape");
    await expect.poll(async () => (await window.state()).bounds).toMatchObject({ y, height: 58 });
  }

  await bar.getByRole("combobox", { name: "Available microphones" }).press("Enter");
  await bar.getByRole("option").last().click();
  // Over the menu, which still fades.
  await bar.mouse.move(60, 150);
  await expect.poll(async () => (await window.state()).bounds.height).toBe(58);
});
