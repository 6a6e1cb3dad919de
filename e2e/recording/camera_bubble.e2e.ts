/*
 * Drives the camera bubble of the recording studio through the control bar. The steps share one
 * app and build on each other: the bubble first moves between displays, then disappears with the
 * camera, and a second studio shows that this choice was kept.
 */
import { expect, test } from "#e2e/fixtures.ts";
import {
  button,
  choose,
  cornerOpacity,
  expectAccessible,
  expectHidden,
  expectNoStudio,
  expectShown,
  openStudio,
  TWO_DISPLAYS,
  watchTracks,
} from "#e2e/studio.ts";

const SIZE = { width: 260, height: 190 };

test("the camera bubble", async ({ app }) => {
  const { bar, bubble } = await openStudio(app);

  await test.step("follows the chosen screen, also when displays come and go", async () => {
    await expectShown(app, "bubble", { bounds: { x: 16, y: 694, ...SIZE } });
    await expect(bubble.locator("video")).toBeVisible();
    await expectAccessible(bubble);
    expect(await cornerOpacity(app, "bubble"), "the desktop shows beside the rounded corner").toBeLessThan(
      128,
    );
    // Watching starts before the displays change, so the empty list below shows that the camera
    // was not opened again by the moves.
    const reopened = await watchTracks(bubble);

    await app.setSystem({ displays: TWO_DISPLAYS });
    await choose(bar, "Select screen to share", "Display 2");
    await expectShown(app, "bubble", { bounds: { x: 1456, y: 594, ...SIZE } });

    // The chosen display is taken away, and the bubble must return to its place on the first.
    await app.setSystem({ displays: TWO_DISPLAYS.slice(0, 1) });
    await expectShown(app, "bubble", { bounds: { x: 16, y: 694, ...SIZE } });
    expect(await reopened()).toEqual([]);
  });

  await test.step('goes with "No camera", which turns the camera off and is remembered', async () => {
    // The handle keeps hold of the stream after the bubble has gone. An inactive stream proves
    // that the camera was stopped, not just hidden.
    const camera = await bubble
      .locator("video")
      .evaluateHandle(({ srcObject }: HTMLVideoElement) =>
        srcObject instanceof MediaStream ? srcObject : undefined,
      );
    await expectShown(app, "bubble");
    await choose(bar, "Available cameras", "No camera");
    await expectHidden(app, "bubble");
    expect(await camera.evaluate((stream) => stream?.active)).toBe(false);
    await button(bar, "Close").click();
    await expectNoStudio(app);

    const { bar: nextBar } = await openStudio(app);
    await nextBar.getByRole("combobox", { name: "Available cameras" }).click();
    await expect(nextBar.getByRole("option")).toHaveCount(2);
    await expect(nextBar.getByRole("option", { selected: true })).toHaveText("No camera");
    await expectHidden(app, "bubble");

    await nextBar.getByRole("option").first().click();
    await expectShown(app, "bubble");
  });
});
