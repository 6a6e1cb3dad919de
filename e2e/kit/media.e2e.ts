/*
 * Checks pictures, videos and scroll areas by what is on screen, by the status the page prints and
 * by computed styles. Loading is the common difficulty: a late result must not replace a newer
 * one, and a video must let go of its data. The test of the slow picture stops the clock, so it
 * comes last among the steps that share a page.
 */
import { expect, type Locator } from "@playwright/test";
import { test } from "./gallery.ts";
import { rectOf } from "./geometry.ts";

test("pictures", async ({ gallery, page }) => {
  await gallery.open("media");

  await test.step("a broken picture shows its fallback", async () => {
    const pictures = gallery.example("Pictures");
    // Several pictures report into one log, so the pattern fixes just its start and end.
    await expect(gallery.events("Pictures")).toHaveText(/^loading, .*error$/);
    await expect(pictures.getByRole("img", { name: "Hills" })).toBeVisible();
    await expect(pictures.getByAltText("Broken")).toBeHidden();
    // The drawing is looked for in the same box as the broken picture, so an icon elsewhere in the
    // example does not count.
    await expect(
      pictures.locator("> div", { has: pictures.page().getByAltText("Broken") }).locator("svg"),
    ).toBeVisible();
  });

  await test.step("a frame fits itself into a box, and extreme ratios are cropped", async () => {
    // The box is 160 by 120 pixels, with 16 of padding.
    for (const [ratio, size] of [
      [2, [128, 64]],
      [1, [88, 88]],
      [20, [128, 19]],
      [0.5, [120, 240]],
    ]) {
      // The padding leaves 128 by 88 pixels. Ratio 2 is bound by the width and becomes 128 by 64,
      // while ratio 1 is bound by the height and becomes 88 by 88.
      const picture = page.getByRole("img", { name: `Ratio ${ratio}`, exact: true });
      const { width, height } = await rectOf(picture);
      expect([width, height].map(Math.round), `ratio ${ratio}`).toEqual(size);
    }
  });

  await test.step("pictures and drawings cannot be dragged out, but what is draggable can", async () => {
    const startsDrag = (target: Locator) =>
      target.evaluate((element) => element.dispatchEvent(new DragEvent("dragstart", { cancelable: true })));
    const picture = page.getByRole("img", { name: "Hills" });
    expect(await startsDrag(picture)).toBe(false);
    expect(await startsDrag(page.locator("svg").first())).toBe(false);
    await picture.evaluate((element) => element.setAttribute("draggable", "true"));
    expect(await startsDrag(picture)).toBe(true);
  });

  await test.step("a slow earlier load does not overwrite the status of the current picture", async () => {
    await gallery.stopTime();
    const status = gallery.example("Own loader").getByRole("status");
    const choose = (name: string) => page.getByRole("button", { name }).click();

    await choose("Slow and broken");
    await expect(status).toHaveText("loading");
    // The first load is still pending here. The next two seconds let it fail as well, and its late
    // error must not replace "loaded".
    await choose("Quick");
    await page.clock.runFor(2000);
    await expect(status).toHaveText("loaded");
    await expect(page.getByRole("img", { name: "Chosen" })).toBeVisible();

    // Alone, the same picture reaches its error within two seconds. The wait above was therefore
    // long enough for the late result to arrive.
    await choose("Slow and broken");
    await page.clock.runFor(2000);
    await expect(status).toHaveText("error");
  });
});

test("a video is drawn only once it has loaded, and is released when it stops", async ({ gallery, page }) => {
  await gallery.open("media");
  const video = page.locator("video");
  await expect(gallery.example("Video").getByRole("status")).toHaveText("error");
  await expect(page.getByRole("img", { name: "Poster" })).toBeVisible();
  await expect(video).toHaveCount(0);

  await page.getByRole("button", { name: "Record a clip" }).click();
  await expect(video).toHaveJSProperty("paused", false);
  await expect(video).toHaveJSProperty("muted", true);

  // A locator finds nothing once the video has left the page, but this handle still points at the
  // element.
  const element = await video.evaluateHandle((node: HTMLVideoElement) => node);
  await page.getByText("Play", { exact: true }).click();
  await expect(video).toHaveCount(0);
  // A ready state of 0 means that the element holds no media data any more.
  await expect.poll(() => element.evaluate((node) => node.readyState)).toBe(0);
});

test("a scroll area shades the edges beyond which its content goes on", async ({ gallery, page }) => {
  await gallery.open("media", { dir: "rtl", animations: "off" });
  // Reads the two edges that follow the area as a pair: "0,1" means nothing is hidden before the
  // visible part, but something is after it.
  const shadesOf = (area: Locator) =>
    area
      .locator("+ div > div")
      .evaluateAll((edges) => edges.map((edge) => getComputedStyle(edge).opacity).join());

  // The page runs from right to left, where horizontal scrolling starts at 0 and goes negative,
  // hence the sign for the row.
  for (const [name, axis, sign] of [
    ["Column", "top", 1],
    ["Row", "left", -1],
  ] as const) {
    const area = page.getByRole("region", { name });
    // 9999 is cut to the end of the content. Going back to 1 shows that a single pixel still
    // counts as the start, while 3 does not.
    for (const [position, shades] of [
      [0, "0,1"],
      [3, "1,1"],
      [9999, "1,0"],
      [1, "0,1"],
    ] as const) {
      await area.evaluate((element, to) => element.scrollTo(to), { [axis]: sign * position });
      await expect.poll(() => shadesOf(area), `${name} at ${position}`).toBe(shades);
    }
  }
});
