/*
 * Covers the host's smaller services in two parts. The first starts the application once for each
 * release channel and compares the methods offered to a tab with a pattern. The second walks
 * through settings, links and page services in one application, where the tabs opened by one step
 * are counted by a later one.
 */
import { hostCapabilities, hostOffers } from "#dev/service/page_host.ts";
import { BASE_URL } from "#dev/service/service.ts";
import { expectFrontTab, homePage } from "#e2e/desktop.ts";
import { expectOpenedInBrowser, openFeaturesPage } from "#e2e/features_page.ts";
import { expect, test } from "#e2e/fixtures.ts";
import { tabBar } from "#e2e/workspace.ts";

const BY_BUILD = [
  "AppStoreService.maybePromptReview",
  "DemoService.notifyDemoStarted",
  "DownloadService.startBatchDownload",
  "EchoService.echo",
  "ExternalBrowserAuthService.authenticate",
  "LocalExportService.localExport2",
] as const;

// Each pattern is tried on the full method names above, and a method must be offered exactly when
// it matches. On web only the browser sign-in matches, so the other five must be missing; the echo
// and batch download match on none of the four channels.
for (const { channel, offered, hasBackgroundPage } of [
  { channel: "web", offered: /ExternalBrowserAuth/, hasBackgroundPage: true },
  { channel: "mac-app-store", offered: /AppStore|ExternalBrowserAuth/, hasBackgroundPage: true },
  { channel: "apple-retail-demo", offered: /Demo/, hasBackgroundPage: false },
  { channel: "integration-test", offered: /ExternalBrowserAuth|LocalExport/, hasBackgroundPage: false },
] as const) {
  test(`what a tab is offered on the ${channel} channel`, async ({ launch }) => {
    // With the flag off, local export is still expected on the integration-test channel and
    // nowhere else.
    const app = await launch({ channel, flags: { ENABLE_LOCAL_EXPORT: false } });
    const home = await app.page(/\.example\/(_apple-retail)?$/);
    // The method is passed along as the message, so a failure names the one that was wrong.
    for (const method of BY_BUILD) expect(await hostOffers(home, method), method).toBe(offered.test(method));
    expect(app.log().includes("Install background service.")).toBe(hasBackgroundPage);
  });
}

test("the small services", async ({ app, service }) => {
  test.slow();
  const home = await homePage(app);
  await test.step("putting inactive tabs to sleep can be turned off for good", async () => {
    const toggle = home.getByRole("switch", { name: "Put inactive tabs to sleep" });
    await home.getByRole("link", { name: "Settings" }).click();
    await expect(toggle).toBeChecked();
    await toggle.click();
    // The log line shows that the host has taken the change. Reloading earlier could bring back
    // the old setting.
    await app.waitForLog("[AppSettingsServiceServer] Proactive Tab Discarding was Disabled");
    await home.reload();
    await expect(toggle).not.toBeChecked();
    await home.goBack();
  });

  const { page, press } = await openFeaturesPage(app);
  await test.step("links open in the browser or in a tab, and a pop-up with a pass in its own window", async () => {
    await press("Another site");
    await expectOpenedInBrowser(app, "https://elsewhere.example/");

    await press("Open a pop-up");
    const popUp = await app.window("/present");
    expect((await popUp.state()).bounds).toMatchObject({ width: 640, height: 480 });
    await popUp.act("close");

    await press("A short link");
    await expectFrontTab(app, "/design/DSpringDeck/edit");
    await expectOpenedInBrowser(app, "https://elsewhere.example/");
    // The result is not used; the call only has to succeed in the design's tab before the focus
    // goes back to Home.
    await hostCapabilities(await app.page("/design/DSpringDeck/edit"));
    await (await tabBar(app)).focus("Home");
  });

  await test.step("a page learns about its host, reloads the other tabs, and leaves the home tab", async () => {
    await expect(await press("Can it print?")).toHaveText(/^Yes/);
    await expect(await press("List formats")).toHaveText("It can export JPG and PNG.");

    const loadId = await press("Load id");
    await expect(loadId).toHaveText(/[\da-f-]{36}/);
    const first = await loadId.innerText();
    await page.reload();
    await expect(await press("Load id")).toHaveText(/[\da-f-]{36}/);
    // The locator is looked up anew each time, so after the reload it reads the new page's text,
    // which must differ from the id kept before.
    await expect(loadId).not.toHaveText(first);

    // Forgets the requests made so far, so that only the reloads are counted.
    service.clearRequests();
    await expect(await press("Reload other tabs")).toHaveText("The other tabs load again.");
    await expect.poll(() => service.requests("GET /design/*").length).toBe(1);
    // Checked after the design's request has arrived, so the reload is known to be under way when
    // this absence is tested.
    expect(service.requests(`GET ${BASE_URL}/settings/desktop`)).toEqual([]);

    await press("Move this page to a tab");
    // Home and the design were open already, and the moved page makes the third tab.
    await expect.poll(async () => (await (await tabBar(app)).tabs()).length).toBe(3);
  });
});
