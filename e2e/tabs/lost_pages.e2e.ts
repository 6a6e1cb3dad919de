import type { Application } from "#dev/driver/application.ts";
import { callHost } from "#dev/service/page_host.ts";
import { BASE_URL } from "#dev/service/service.ts";
import { DESIGNS, describeOnEachPlatform, expectFrontTab, homePage, openDesign } from "#e2e/desktop.ts";
import { expect, test } from "#e2e/fixtures.ts";
import { expectTabs, tabBar } from "#e2e/workspace.ts";

const [FIRST, SECOND] = DESIGNS;

const waitUntilGone = (app: Application, design: string) =>
  app.waitFor(
    ({ contents }) => !contents.some(({ url }) => url.includes(design)),
    `${design} to lose its page`,
  );

const waitUntilLoaded = (app: Application) =>
  app.waitFor(({ contents }) => !contents.some(({ isLoading }) => isLoading), "all pages to load");

describeOnEachPlatform(() => {
  test("tabs outlast their pages", async ({ launch, service }) => {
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
      expect(second.isClosed()).toBe(false);
      await expectTabs(app, "Home, Spring launch, [Stargazing night]");

      await (await tabBar(app)).focus("Spring launch");
      await expectFrontTab(app, `/design/${FIRST}/edit`);
      await callHost(await app.page(FIRST), "ThemeService.setTheme", { A: "D" });
      expect((await app.state()).darkMode).toBe(true);
    });

    await test.step("one whose process is killed takes no other with it", async () => {
      await app.crashPage(SECOND);
      await waitUntilGone(app, SECOND);
      for (const page of [await app.page(FIRST), home])
        expect(await callHost(page, "AppHostService.getEnableEditorInHome")).toEqual({ A: true });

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
      await app.press("CommandOrControl+R");
      await expect(await app.page(`${BASE_URL}/design/${SECOND}/edit`)).toHaveTitle("Stargazing night");
    });

    await test.step("a link finds the one that crashed in front, although its page cannot be asked", async () => {
      await callHost(await app.page(SECOND), "AppHostService.getEnableEditorInHome");
      await app.crashPage(SECOND);
      await app.waitFor(({ contents }) => contents.some(({ isCrashed }) => isCrashed));
      await app.press("CommandOrControl+1");
      await expectTabs(app, "[Home], Spring launch, Stargazing night");

      await app.openLink(`pelko://url/design/${SECOND}/edit`);
      await expectTabs(app, "Home, Spring launch, [Stargazing night]");
    });

    await test.step("a tab bar whose process is killed is loaded again", async () => {
      await waitUntilLoaded(app);
      const bar = await tabBar(app);
      await app.evaluateInPage(bar.contentsId, (text) => document.body.replaceChildren(text), "The old page");
      await app.crashPage(bar.contentsId);

      await expectTabs(app, "Home, Spring launch, [Stargazing night]");
      await bar.focus("Spring launch");
      await expectFrontTab(app, `/design/${FIRST}/edit`);
    });
  });
});
