/*
 * Exports a design to disk through the features page and checks what lands there, both as an
 * archive of pages and as a single image. A button press starts each ordinary export, the save
 * dialog is answered with a fresh path, and the finished file is reduced to a few comparable
 * facts. The steps run in one application in a fixed order, so a step waits for the previous
 * render page to go wherever a leftover one could be mistaken for its own. The last two steps
 * spoil the render page and expect the export to fail.
 */
import { randomUUID } from "node:crypto";
import { existsSync, readFileSync } from "node:fs";
import { join } from "node:path";
import exifr from "exifr";
import sharp from "sharp";
import { checkExists } from "#base/preconditions.ts";
import type { Application } from "#dev/driver/application.ts";
import { sampleDesigns } from "#dev/service/data/designs.ts";
import { html } from "#dev/service/http/reply.ts";
import { callHost } from "#dev/service/page_host.ts";
import { exportRequest } from "#dev/service/web/actions.ts";
import { PALETTES } from "#dev/service/web/design.ts";
import { type FeaturesPage, openFeaturesPage } from "#e2e/features_page.ts";
import { expect, test } from "#e2e/fixtures.ts";
import { unzip } from "#e2e/unzip.ts";

/**
 * Compared with the end of a content's address, and also used as the route that the last two steps
 * replace, so both uses have to stay in step.
 */
const RENDER_PAGE = "/local-renderer";

test.use({
  appOptions: {
    flags: { ENABLE_METADATA_IN_LOCALLY_EXPORTED_IMAGES: true },
    // The tabs share their site with the render page, whose pictures must not grow with them.
    files: { "settings.json": { interfaceScale: { zoomFactor: 1.25 } } },
  },
});

/** Answers the save dialog. */
async function saveSomewhere(app: Application) {
  // A random name means that no earlier export can satisfy the wait below. It has no extension
  // either, so the format found later comes from the bytes alone.
  const path = join(app.folders.home, randomUUID());
  const { defaultPath: name } = await app.answerDialog({ path });
  // A file gets its name once it is complete.
  await expect.poll(() => existsSync(path)).toBe(true);
  // The name is only what the dialog suggested; the bytes are at the path, which has nothing to do
  // with that name.
  return { name, path };
}

/**
 * The dialog is answered only after the press, since the press is what brings it up.
 */
async function saveExport(app: Application, features: FeaturesPage, button: string) {
  await features.press(button);
  return saveSomewhere(app);
}

/**
 * Boils a picture down to plain values that can be compared in one go. The paper colour is the top
 * left pixel, so this relies on designs whose background reaches that corner.
 */
async function describeImage(file: Buffer) {
  const image = sharp(file);
  const { format, height, width } = await image.metadata();
  // The creator tool is an XMP property, and exifr reads that segment only when asked to. A
  // picture without metadata makes the destructuring throw, which fails the test too.
  const { CreatorTool: creatorTool } = await exifr.parse(file, { xmp: true });
  // Dropping alpha leaves three bytes for the one pixel, so the hex string has six digits: bytes
  // 255, 128 and 0 become #ff8000.
  const corner = await image.extract({ left: 0, top: 0, width: 1, height: 1 }).removeAlpha().raw().toBuffer();
  return { format, height, width, paper: `#${corner.toString("hex")}`, creatorTool };
}

/**
 * Waits on the list of all contents rather than on windows, so it also notices a render page that
 * is not shown.
 */
const whenRenderPageIsGone = (app: Application) =>
  app.waitFor(({ contents }) => !contents.some(({ url }) => url.endsWith(RENDER_PAGE)));

test("local export", async ({ app, service }) => {
  test.slow();
  const features = await openFeaturesPage(app);

  for (const offscreen of ["gpu", "software"] as const) {
    await test.step(`three pages are saved as an archive, each with its own name, pixels and metadata (${offscreen})`, async () => {
      // Set before the export starts, so that the render page opened by the press is drawn in this
      // mode.
      await app.setSystem({ offscreen });
      const { name, path } = await saveExport(app, features, "Export three pages");
      expect(name).toBe("Spring launch.zip");

      const entries = await unzip(path);
      // The order counts here as much as the names, and a second page called Cover gets a number
      // instead of overwriting the first.
      expect(Object.keys(entries)).toEqual(["Cover.png", "Cover (2).png", "3.png"]);
      // Promise.all keeps the order of the entries, so the first picture is held against apricot,
      // the second against midnight and the third against meadow. Swapped pages would show up as
      // wrong paper.
      expect(await Promise.all(Object.values(entries).map(describeImage))).toEqual(
        [PALETTES.apricot, PALETTES.midnight, PALETTES.meadow].map(({ paper }) => ({
          format: "png",
          width: 1920,
          height: 1080,
          paper,
          creatorTool: "Pelko (Desktop App)",
        })),
      );
      // Without this wait the next round could begin while this round's render page is still open.
      await whenRenderPageIsGone(app);
    });
  }

  await test.step("one page is saved as an image that names the application, and is whole on a scaled display", async () => {
    const bounds = { x: 0, y: 0, width: 1440, height: 900 };
    const thumbnails: Buffer[] = [];
    for (const [button, fileName, format, scaleFactor] of [
      ["Export as PNG", "Spring launch.png", "png", 1],
      ["Export as JPG", "Spring launch.jpg", "jpeg", 1.5],
    ] as const) {
      // The display changes between the two exports while the expected size stays 1920 by 1080, so
      // a scale of 1.5 must not leak into the picture as 2880 by 1620.
      await app.setSystem({ displays: [{ bounds, scaleFactor }] });
      const { name, path } = await saveExport(app, features, button);
      expect(name).toBe(fileName);
      // The paper is left out because JPG is lossy and its corner pixel may be slightly off.
      // Colours are compared with some tolerance below.
      expect(await describeImage(readFileSync(path))).toMatchObject({
        format,
        width: 1920,
        height: 1080,
        creatorTool: "Pelko (Desktop App)",
      });
      // Shrinking to 8 by 6 evens out compression noise and leaves 48 pixels of three channels,
      // 144 numbers. Both pictures go through the same crop and scaling, so they stay comparable.
      thumbnails.push(await sharp(path).resize(8, 6).removeAlpha().raw().toBuffer());
    }
    const [plain, scaled] = thumbnails.map((thumbnail) => [...thumbnail]);
    // Compares channel by channel: 200 against 195 gives 5, which passes, while a difference of 8
    // fails. A picture that was cut off or shifted by the display scale would differ far more in
    // some cell.
    const differences = plain?.map((value, index) => Math.abs(value - (scaled?.[index] ?? 0))) ?? [];
    expect(Math.max(...differences)).toBeLessThan(8);
  });

  await test.step("a page saves an export by opening its address", async () => {
    const request = exportRequest(checkExists(sampleDesigns().get("DSpringDeck")), "PNG");
    // Goes past the buttons and calls the host directly: the export yields a token, the token is
    // turned into an address, and only opening that address starts the save.
    const { fileToken } = await callHost(features.page, "LocalExportService.localExport2", request);
    const { A: url } = await callHost(features.page, "DownloadService.generateDownloadUrl", { A: fileToken });
    const { id: windowId } = await (await app.window()).state();
    // The void keeps evaluate from trying to send the opened window back as its result.
    await features.page.evaluate((address) => void window.open(address), String(url));

    // Looks at the dialog while it is still unanswered, to learn which window it belongs to. The
    // answer follows in the next line.
    expect(await app.dialog()).toMatchObject({ defaultPath: "Spring launch.png", windowId });
    const { path } = await saveSomewhere(app);
    expect(await describeImage(readFileSync(path))).toMatchObject({ paper: PALETTES.apricot.paper });
    // Opening the address must neither reach the browser nor leave an extra window behind, so the
    // main window is the only visible one.
    const { openedExternally, windows } = await app.state();
    expect([openedExternally, windows.filter(({ visible }) => visible).length]).toEqual([[], 1]);
  });

  await test.step("a render page that answers with an error status fails the export at once", async () => {
    // The failure is limited to one request, and it has to be in place before the press that
    // causes that request.
    service.failWith(`GET ${RENDER_PAGE}`, 503, 1);
    await expect(await features.press("Export as JPG")).toHaveText(
      "Failed: Failed to export a design locally",
    );
  });

  await test.step("a render page that crashes fails the export", async () => {
    // The page of the failed export must be gone first, or the crash below could hit that one
    // instead of the new one.
    await whenRenderPageIsGone(app);
    // This page has no script that could deliver a picture, so the export is still waiting when
    // the crash comes.
    service.route(`GET ${RENDER_PAGE}`, () => html("<p>Drawing"));
    const status = await features.press("Export as PNG");
    await app.crashPage(RENDER_PAGE);
    await expect(status).toHaveText("Failed: Failed to export a design locally");
    await whenRenderPageIsGone(app);
  });
});
