/*
 * Follows links and documents handed over by the system, from the launch through a running
 * application to one without a window. The steps share a single application and build on each
 * other: tabs and windows left by one are what the next starts from, so their order matters. Links
 * are judged by the tab in front, documents by the list of uploads on the home page. Windows gets
 * them on the command line and macOS through events, and the last step differs between the two.
 */
import { mkdirSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import type { Application } from "#dev/driver/application.ts";
import { callHost } from "#dev/service/page_host.ts";
import { describeOnEachPlatform, expectFrontTab, homePage } from "#e2e/desktop.ts";
import { expect, test } from "#e2e/fixtures.ts";
import { expectTabs, tabBar } from "#e2e/workspace.ts";

function writeDocuments(...names: string[]): string[] {
  const folder = test.info().outputPath();
  mkdirSync(folder, { recursive: true });
  // A file's content is its own name, so its size is the name's length: "a.png" gives 5 bytes and
  // "cc.jpg" gives 6, as the uploads are expected to show.
  for (const name of names) writeFileSync(join(folder, name), name);
  return names.map((name) => join(folder, name));
}

async function expectUploads(app: Application, texts: RegExp[]): Promise<void> {
  const home = await homePage(app);
  // The list must have as many items as there are patterns, in the same order, so an extra upload
  // or one delivered twice fails.
  await expect(home.getByRole("region", { name: "Uploads" }).getByRole("listitem")).toHaveText(texts);
}

describeOnEachPlatform((platform) => {
  test("links and documents from the system", async ({ launch, service }) => {
    const link = "pelko://url/design/DNightSky01/edit";
    const documents = writeDocuments("a.png", "b.pdf", "cc.jpg");
    // Holding the home page before the launch keeps it from rendering until the test has seen that
    // the link waits.
    const releaseHome = service.hold("GET /");
    const switches = ["--SERVER=prod", "--"];
    const app = await launch({ args: platform === "win32" ? [...switches, link, ...documents] : [] });
    if (platform === "darwin") {
      await app.openLink(link);
      for (const path of documents) await app.openDocument(path);
    }

    await test.step("a link and documents of the launch arrive once the home tab has rendered", async () => {
      await app.waitForLog("App initialized.");
      await app.advanceClock(1000);
      // The application is initialised and its clock has moved on, yet the design has not been
      // requested: the link waits for home.
      expect(service.requests("GET /design/*")).toEqual([]);
      releaseHome();

      await app.page("/design/DNightSky01/edit");
      await expectUploads(app, [/a\.png.*image\/png, 5 bytes/, /b\.pdf.*5 bytes/, /cc\.jpg.*6 bytes/]);
    });

    await test.step("a second launch with a link opens its tab in the running application", async () => {
      // Waiting for each instance to end keeps the two links in order, so the bad one has been
      // handed in before the good one.
      await app.startSecondInstance(["--", "pelko://url/not/a/route"]).ended;
      await app.startSecondInstance(["--", "pelko://url/design/DSpringDeck/edit?from=mail"]).ended;

      await expectFrontTab(app, "/design/DSpringDeck/edit");
      const { contents, protocolClients, windows } = await app.state();
      // The pattern would match a tab for either link. One address with "from=mail" means that the
      // unknown route opened nothing and that the query was kept.
      expect(contents.map(({ url }) => url).filter((url) => /route|DSpringDeck/.test(url))).toEqual([
        expect.stringContaining("from=mail"),
      ]);
      // The second launches brought no window of their own to the running application.
      expect(windows.filter(({ visible }) => visible)).toHaveLength(1);
      expect(protocolClients).toEqual(["pelko"]);
    });

    await test.step("a link to a design in another window leaves that window in front", async () => {
      await (await tabBar(app)).chooseFromContextMenu("Spring launch", "Move Tab to New Window");
      await expectTabs(app, "Home, [Stargazing night]", "[Spring launch]");
      await app.openLink(link);
      await expectFrontTab(app, "/design/DNightSky01/edit");

      // The design is now in the other window, so this has to change the focused window and not
      // just the tab.
      await app.openLink("pelko://url/design/DSpringDeck/edit?from=mail");
      await expectFrontTab(app, "/design/DSpringDeck/edit");
    });

    await test.step("a tab that moves back brings the minimised main window up", async () => {
      // Minimised beforehand, so that the main window can come to the front only if the move
      // restores it.
      await app.call("actOnWindow", (await tabBar(app)).windowId, "minimize");
      await (await tabBar(app, 1)).chooseFromContextMenu("Spring launch", "Move Tab to Main Window");
      await expectTabs(app, "Home, Stargazing night, [Spring launch]");
      await expectFrontTab(app, "/design/DSpringDeck/edit");
    });

    await test.step("a document opened while home shows the offline page arrives once home is back", async () => {
      await app.press("CommandOrControl+1");
      // Home is in front and the outage is on before the reload, so it is the home tab that falls
      // back to the offline page.
      service.setOutage(true);
      await app.press("CommandOrControl+R");
      await app.page("desktop_offline_fallback");
      // Leaves home for another tab, so that the expectation below shows the document bringing
      // Home to the front.
      await app.press("CommandOrControl+2");
      await expectTabs(app, "Home, [Stargazing night], Spring launch");
      for (const path of writeDocuments("offline.png")) await app.openDocument(path);
      await expectTabs(app, "[Home], Stargazing night, Spring launch");

      service.setOutage(false);
      await app.press("CommandOrControl+R");
      // The reload gave home a fresh list, in which the document opened during the outage is the
      // single entry.
      await expectUploads(app, [/offline\.png/]);
    });

    if (platform === "win32") {
      await test.step("a relaunch keeps the switches, but opens neither again", async () => {
        const home = await homePage(app);
        // The relaunch can end the page before its call is answered, so a rejection is let pass.
        await app.relaunchBy(() => Promise.allSettled([callHost(home, "AppHostService.relaunch")]));
        // The first argument is the executable. What remains equals the switches, without the link
        // and the three documents that followed them.
        expect(await app.evaluate(() => process.argv.slice(1))).toEqual(switches);
      });
      return;
    }
    await test.step("a document opened while there is no window reaches the new home tab", async () => {
      await (await app.window()).act("close");
      // Waits until the old home page is gone, or the document could still be delivered to it.
      await app.waitFor(({ contents }) => !contents.some(({ url }) => url.endsWith(".example/")));

      for (const path of writeDocuments("late.png")) await app.openDocument(path);
      await expectUploads(app, [/late\.png/]);
    });
  });
});
