import { writeFileSync } from "node:fs";
import { join } from "node:path";
import { describeOnEachPlatform, homePage, openDesign } from "#e2e/app_shell/desktop.ts";
import { expect, test } from "#e2e/fixtures.ts";
import { tabBar } from "./workspace.ts";

describeOnEachPlatform(() => {
  test("the address of an opened file serves its bytes once", async ({ app }) => {
    const home = await homePage(app);
    // The page fetches what it is given, so each of its fetches is repeated behind it.
    const fetches = await home.evaluateHandle(() => {
      const log: { body: string; secondStatus: number }[] = [];
      const realFetch = window.fetch;
      window.fetch = async (address, options) => {
        if (!String(address).startsWith("pelko-file:")) return realFetch(address, options);
        const response = await realFetch(address);
        const { status } = await realFetch(address);
        log.push({ body: await response.clone().text(), secondStatus: status });
        return response;
      };
      return log;
    });

    const path = join(app.folders.temp, "photo.png");
    writeFileSync(path, "the file's bytes");
    await app.openDocument(path);

    await expect.poll(() => fetches.jsonValue()).toEqual([{ body: "the file's bytes", secondStatus: 404 }]);
  });
});

test("the tab bar can fetch a picture of a tab in the background, at the width that it asks for", async ({
  app,
}) => {
  const homeUrl = (await homePage(app)).url();
  await openDesign(app, "DSpringDeck");
  const [home] = await (await tabBar(app)).tabs();
  const page = await app.page("desktop_chrome_v2");

  // A thumbnail waits only a moment for its capture, which a busy machine can miss. So that is taken beforehand.
  await app.evaluate(async ({ webContents }, url) => {
    const contents = webContents.getAllWebContents().find((each) => each.getURL() === url);
    const image = await contents?.capturePage();
    if (contents && image) contents.capturePage = async () => image;
  }, homeUrl);

  const width = await page.evaluate(async (address) => {
    const image = Object.assign(new Image(), { src: await (await fetch(address)).text() });
    await image.decode();
    return image.naturalWidth;
  }, `${home?.thumbnailUrl}?width=240`);
  expect(width).toBe(240);
});
