import type { Application } from "#dev/driver/application.ts";
import { callHost } from "#dev/service/page_host.ts";
import { BASE_URL } from "#dev/service/service.ts";
import {
  DESIGNS,
  describeOnEachPlatform,
  expectFrontTab,
  homePage,
  openDesign,
} from "#e2e/app_shell/desktop.ts";
import { TabBar } from "#e2e/chrome/tab_bar.ts";
import { expect, test } from "#e2e/fixtures.ts";
import { expectTabs } from "./workspace.ts";

const [FIRST, SECOND] = DESIGNS;

const waitUntilGone = (app: Application, design: string) =>
  app.waitFor(
    ({ contents }) => !contents.some(({ url }) => url.includes(design)),
    `${design} to lose its page`,
  );

/** Gives the page of the second, which is in front. */
async function openTwoDesigns(app: Application) {
  await homePage(app);
  await (await openDesign(app, FIRST)).waitForLoadState();
  const page = await openDesign(app, SECOND);
  await expectTabs(app, "Home, Spring launch, [Stargazing night]");
  return page;
}

describeOnEachPlatform(() => {
  test("a tab out of focus loses its page, keeps its title and comes back with its services", async ({
    launch,
  }) => {
    const app = await launch({
      flags: { TAB_MAX_INACTIVE_MINUTES_ON_2048_MB_OR_LESS: 10 },
      totalMemoryBytes: 2 ** 31,
    });
    const focused = await openTwoDesigns(app);

    await app.advanceClock(11 * 60_000);
    await waitUntilGone(app, FIRST);
    expect(focused.isClosed()).toBe(false);
    await expectTabs(app, "Home, Spring launch, [Stargazing night]");

    const bar = await TabBar.of(app);
    await bar.click(bar.tab("Spring launch"));
    await expectFrontTab(app, `/design/${FIRST}/edit`);
    await callHost(await app.page(FIRST), "ThemeService.setTheme", { A: "D" });
    expect((await app.state()).darkMode).toBe(true);
  });

  test("a tab whose process is killed takes no other with it", async ({ app }) => {
    const focused = await openTwoDesigns(app);

    await app.crashPage(FIRST);
    await waitUntilGone(app, FIRST);
    for (const page of [focused, await homePage(app)])
      expect(await callHost(page, "AppHostService.getEnableEditorInHome")).toEqual({ A: true });

    await app.press("CommandOrControl+2");
    await expect(await app.page(FIRST)).toHaveTitle("Spring launch");
  });

  test("with the service down a tab shows the offline page, and reloads the address that failed", async ({
    app,
    service,
  }) => {
    await homePage(app);
    await expect(await openDesign(app, FIRST)).toHaveTitle("Spring launch");
    service.setOutage(true);
    await app.press("CommandOrControl+R");
    await expect(await app.page("desktop_offline_fallback")).toHaveURL(
      /^file:.*pageBootstrap=[^&]*ERR_CONNECTION_RESET/,
    );

    service.setOutage(false);
    await app.press("CommandOrControl+R");
    await expect(await app.page(`${BASE_URL}/design/${FIRST}/edit`)).toHaveTitle("Spring launch");
  });
});
