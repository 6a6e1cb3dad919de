/*
 * Checks two things that the application hands to its pages: the bytes of an opened file, and the
 * picture of a tab in its hover card. Both tests replace functions while the application runs,
 * fetch in the home page and capturePage on a tab's contents, and have to do so before the action
 * that they watch.
 */
import { writeFileSync } from "node:fs";
import { join } from "node:path";
import { callHost } from "#dev/service/page_host.ts";
import { describeOnEachPlatform, homePage, openDesign } from "#e2e/desktop.ts";
import { errorReports } from "#e2e/error_reports.ts";
import { expect, test } from "#e2e/fixtures.ts";
import { TabBar } from "#e2e/tab_bar.ts";
import { expectTabs, openEditor, tabBar } from "#e2e/workspace.ts";

describeOnEachPlatform(() => {
  test("the address of an opened file serves its bytes once, and that of a tab its picture", async ({
    app,
  }) => {
    const home = await homePage(app);
    const design = await openDesign(app, "DSpringDeck");
    await callHost(design, "AppHostService.broadcastRenderComplete");
    // The page fetches what it is given, so each of its fetches is repeated behind it.
    const fetches = await home.evaluateHandle(() => {
      // The handle to this array stays live, so later reads see what has been pushed since.
      const log: { body: string; isSpent: boolean }[] = [];
      const realFetch = window.fetch;
      window.fetch = async (address, options) => {
        if (!String(address).startsWith("pelko-file:")) return realFetch(address, options);
        const response = await realFetch(address);
        // The second fetch follows the first response; its failure means that the address is used
        // up.
        const isSpent = await realFetch(address).then(
          () => false,
          () => true,
        );
        // A body can be read only once, so the log reads a copy and the page keeps the original.
        log.push({ body: await response.clone().text(), isSpent });
        return response;
      };
      return log;
    });

    const path = join(app.folders.temp, "photo.png");
    writeFileSync(path, "the file's bytes");
    await app.openDocument(path);

    // A single entry also means that the page itself fetched the address just once.
    await expect.poll(() => fetches.jsonValue()).toEqual([{ body: "the file's bytes", isSpent: true }]);

    await test.step("the design is in the background now, and comes at the width of the hover card", async () => {
      // A thumbnail waits only a moment for its capture, which a busy machine can miss. So that is taken beforehand.
      await app.evaluate(async ({ webContents }, url) => {
        const contents = webContents.getAllWebContents().find((each) => each.getURL() === url);
        const image = await contents?.capturePage();
        // From here on each capture of this tab returns the picture already taken.
        if (contents && image) contents.capturePage = async () => image;
      }, design.url());

      await expectTabs(app, "[Home], Spring launch");
      const bar = await TabBar.of(app);
      await bar.hover(bar.tab("Spring launch"));
      await expect(bar.page.getByRole("tooltip").locator("img")).toHaveJSProperty("naturalWidth", 224);
    });
  });
});

test("a long-hidden tab gets a hover card without a picture, and that is reported only by sample", async ({
  app,
  service,
}) => {
  await homePage(app);
  await openEditor(app, "DSpringDeck");
  const { id } = await app.waitFor(({ contents }) => contents.find(({ url }) => url.includes("DSpringDeck")));
  await (await tabBar(app)).focus("Home");
  await app.call("setHasSurface", id, false);
  // No sample is drawn, and an error that follows the capture shows when its report would have arrived.
  await app.evaluate(({ webContents }, id) => {
    Math.random = () => 0.5;
    const contents = webContents.getAllWebContents().find((each) => each.id === id);
    if (!contents) return;
    const capturePage = contents.capturePage.bind(contents);
    // Works for one capture: it puts the real function back, then leaves a rejection unhandled.
    // setImmediate runs after the pending promise callbacks, so whoever awaits the capture sees
    // its failure first.
    contents.capturePage = () =>
      capturePage().finally(() => {
        contents.capturePage = capturePage;
        setImmediate(() => Promise.reject(new Error("After the capture")));
      });
  }, id);

  const bar = await TabBar.of(app);
  await bar.hover(bar.tab("Spring launch"));
  await expect(bar.page.getByRole("tooltip")).toContainText("Spring launch");
  const reports = () => JSON.stringify(errorReports(service));
  await expect.poll(reports).toContain("After the capture");
  // Only once the later error has arrived does the absence of the capture's own say anything.
  expect(reports()).not.toContain("Current display surface");
  // The rejection was deliberate, so it is taken off the list.
  app.uncaughtErrors.splice(0);
});
