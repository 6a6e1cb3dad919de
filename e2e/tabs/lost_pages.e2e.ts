/*
 * Takes pages away from their tabs through inactivity, a killed process or an outage, and checks
 * that the tabs stay and their pages load again. It is one long test whose steps share the
 * application, so each depends on the tab that the last one left in front. The helpers wait for
 * pages to go, to finish loading or to hold the keyboard, so that no step acts on a page still in
 * between.
 */
import type { Application } from "#dev/driver/application.ts";
import { callHost } from "#dev/service/page_host.ts";
import { BASE_URL } from "#dev/service/service.ts";
import { DESIGNS, describeOnEachPlatform, expectFrontTab, homePage, openDesign } from "#e2e/desktop.ts";
import { expect, test } from "#e2e/fixtures.ts";
import { CHROME_PAGE } from "#e2e/tab_bar.ts";
import { expectTabs, HOME, tabBar } from "#e2e/workspace.ts";

const [FIRST, SECOND] = DESIGNS;

const waitUntilGone = (app: Application, design: string) =>
  app.waitFor(
    ({ contents }) => !contents.some(({ url }) => url.includes(design)),
    `${design} to lose its page`,
  );

/** A page that has crashed gets no keys. */
async function expectKeyboardIn(app: Application, url: string): Promise<void> {
  const read = async () =>
    (await app.state()).windows
      .find(({ focused }) => focused)
      ?.views.find(({ focused, isCrashed }) => focused && !isCrashed)?.url;
  await expect.poll(read).toContain(url);
}

const waitUntilLoaded = (app: Application) =>
  app.waitFor(({ contents }) => !contents.some(({ isLoading }) => isLoading), "all pages to load");

describeOnEachPlatform(() => {
  test("tabs outlast their pages", async ({ launch, service }) => {
    // 2 ** 31 bytes are exactly 2048 MB, so the limit of 10 minutes applies; the clock later moves
    // by 11.
    const app = await launch({
      flags: { TAB_MAX_INACTIVE_MINUTES_ON_2048_MB_OR_LESS: 10 },
      totalMemoryBytes: 2 ** 31,
    });
    const home = await homePage(app);
    await openDesign(app, FIRST);
    const second = await openDesign(app, SECOND);
    await expectTabs(app, "Home, Spring launch, [Stargazing night]");
    await waitUntilLoaded(app);

    await test.step("one out of focus loses its page, keeps its title and comes back with its services", async () => {
      await app.advanceClock(11 * 60_000);
      await waitUntilGone(app, FIRST);
      // The tab in front has been spared: its page is still the one from before.
      expect(second.isClosed()).toBe(false);
      await expectTabs(app, "Home, Spring launch, [Stargazing night]");

      await (await tabBar(app)).focus("Spring launch");
      await expectFrontTab(app, `/design/${FIRST}/edit`);
      await callHost(await app.page(FIRST), "ThemeService.setTheme", { A: "D" });
      expect((await app.state()).darkMode).toBe(true);
    });

    await test.step("one whose process is killed takes no other with it", async () => {
      // Spring launch is in front here, so this page dies in the background.
      await app.crashPage(SECOND);
      await waitUntilGone(app, SECOND);
      for (const page of [await app.page(FIRST), home])
        expect(await callHost(page, "AppHostService.getEnableEditorInHome")).toEqual({ A: true });

      // The keys count home as the first tab, so 3 is Stargazing night.
      await app.press("CommandOrControl+3");
      await expect(await app.page(SECOND)).toHaveTitle("Stargazing night");
    });

    await test.step("with the service down one shows the offline page, and reloads the address that failed", async () => {
      await waitUntilLoaded(app);
      service.setOutage(true);
      await app.press("CommandOrControl+R");
      await expect(await app.page("desktop_offline_fallback")).toHaveURL(
        /^file:.*pageBootstrap=[^&]*ERR_CONNECTION_RESET/,
      );

      service.setOutage(false);
      // The offline page is in front now, and the reload has to lead to the design's address, not
      // to the fallback's own.
      await app.press("CommandOrControl+R");
      await expect(await app.page(`${BASE_URL}/design/${SECOND}/edit`)).toHaveTitle("Stargazing night");
    });

    await test.step("one that crashed in front leaves the keys to the tab bar, and loads for whoever comes back", async () => {
      const bar = await tabBar(app);
      // Takes the address of the page in front. By expecting the keyboard there first, it also
      // checks that the last way back has worked.
      const crashFrontPage = async (url: string) => {
        await expectKeyboardIn(app, url);
        await waitUntilLoaded(app);
        // The whole address is compared, because home's is also the beginning of each design's.
        await app.crashPage((page) => page.url === url);
        await expectKeyboardIn(app, CHROME_PAGE);
      };
      const design = `${BASE_URL}/design/${SECOND}/edit`;
      const tabAndBack = async () => {
        await app.press("Control+Shift+Tab");
        await expectFrontTab(app, `/design/${FIRST}/edit`);
        await app.press("Control+Tab");
      };
      const openItsLink = () => app.openLink(`pelko://url/design/${SECOND}/edit`);
      for (const comeBack of [openItsLink, tabAndBack, () => bar.click("Stargazing night")]) {
        await crashFrontPage(design);
        await comeBack();
      }
      await expectKeyboardIn(app, design);

      await bar.focus(HOME);
      await crashFrontPage(`${BASE_URL}/`);
      await bar.click(HOME);
      await expectKeyboardIn(app, `${BASE_URL}/`);
      // The next step expects this tab in front.
      await bar.focus("Stargazing night");
    });

    await test.step("a tab bar whose process is killed is loaded again", async () => {
      await waitUntilLoaded(app);
      const bar = await tabBar(app);
      // The old content is wiped first, so that only a page loaded anew can show the tabs.
      await app.evaluateInPage(bar.contentsId, (text) => document.body.replaceChildren(text), "The old page");
      await app.crashPage(bar.contentsId);

      await expectTabs(app, "Home, Spring launch, [Stargazing night]");
      await bar.focus("Spring launch");
      await expectFrontTab(app, `/design/${FIRST}/edit`);
    });
  });
});
