/*
 * Checks how the pages in a window look and where they lie, on each platform. One test sets theme
 * and zoom and runs the same checks before and after a restart. The other holds back the home
 * page's response, reads the window's stack of views while the placeholder still covers the tab,
 * and then releases it. Its steps share one window and one set of bounds, so they depend on their
 * order.
 */
import type { Application } from "#dev/driver/application.ts";
import { content } from "#dev/service/http/reply.ts";
import { callHost } from "#dev/service/page_host.ts";
import { BASE_URL } from "#dev/service/service.ts";
import { describeOnEachPlatform, homePage, openDesign } from "#e2e/desktop.ts";
import { expect, test } from "#e2e/fixtures.ts";
import { expectTabs, tabBar } from "#e2e/workspace.ts";

const TAB_BAR_HEIGHTS = { darwin: 40, win32: 44 };

/**
 * The distinct factors of the pages whose address contains the text. A list of one means that all
 * of them agree, and no match gives an empty list, which cannot pass for [1.25].
 */
async function zoomFactorsOf(app: Application, address: string): Promise<number[]> {
  const { contents } = await app.state();
  const pages = contents.filter(({ url }) => url.includes(address) && !url.includes("background-service"));
  return [...new Set(pages.map(({ zoomFactor }) => zoomFactor))];
}

describeOnEachPlatform((platform) => {
  test("theme and zoom reach every tab, and survive a restart", async ({ app }) => {
    await homePage(app);
    await callHost(await openDesign(app, "DSpringDeck"), "ThemeService.setTheme", { A: "D" });
    await app.press("CommandOrControl+Shift+numadd");
    await app.press("CommandOrControl+Shift+numadd");

    // Page and window are looked up on each call, since those from before the restart belong to a
    // process that has ended.
    async function expectChosenLook() {
      const home = await homePage(app);
      await expect
        .poll(() => home.evaluate(() => matchMedia("(prefers-color-scheme: dark)").matches))
        .toBe(true);
      const window = await app.window();
      await expect.poll(async () => (await window.state()).backgroundColor).toBe("rgba(13, 18, 22, 1)");
      await expect.poll(() => zoomFactorsOf(app, `${BASE_URL}/`)).toEqual([1.25]);
      await expect.poll(() => zoomFactorsOf(app, "desktop_chrome_v2")).toEqual([1]);
    }
    await expectChosenLook();
    await app.restart();
    await expectChosenLook();
  });

  test("a placeholder lies over the home tab until it has rendered, and the views follow the window's size", async ({
    launch,
    service,
  }) => {
    // Home draws itself only when the browser does.
    service.route("GET /static/web/main.js", ({ url }) =>
      url.search
        ? undefined
        : content("text/javascript", `requestAnimationFrame(() => import("./main.js?drawn"))`),
    );
    // Held before the launch, or home could render before the placeholder is looked at.
    const release = service.hold("GET /");
    const app = await launch();
    const window = await app.window("home.ltr.html");
    await app.window("desktop_chrome_v2");
    const { height } = (await window.state()).bounds;
    await expect
      .poll(async () => (await window.views()).map(({ bounds }) => bounds.y + bounds.height))
      .toEqual([height, height, height]);
    await window.setBounds({ width: 900, height: 600 });

    const y = TAB_BAR_HEIGHTS[platform];
    const chrome = {
      url: expect.stringContaining("desktop_chrome_v2"),
      bounds: { x: 0, y: 0, width: 900, height: 600 },
    };
    const bounds = { x: 0, y, width: 900, height: 600 - y };
    // Views are listed from bottom to top. On darwin the tab starts at 40 and is 560 high, while
    // the placeholder starts at 41 and is 559 high, so both end at 600.
    expect(await window.views()).toMatchObject([
      chrome,
      { bounds },
      { bounds: { ...bounds, y: y + 1, height: 600 - y - 1 }, url: expect.stringContaining("home.ltr") },
    ]);

    release();
    await expect
      .poll(() => window.views())
      .toMatchObject([chrome, { bounds, focused: true, url: `${BASE_URL}/` }]);
    await app.waitFor(({ contents }) => !contents.some(({ url }) => url.includes("home.ltr")));

    await test.step("also one that was shown while the window was minimised", async () => {
      await openDesign(app, "DSpringDeck");
      await expectTabs(app, "Home, [Spring launch]");
      const bar = await tabBar(app);
      await window.act("minimize");
      expect(await window.views(), "the pages keep their size").toMatchObject([chrome, { bounds }]);
      await bar.focus("Home");
      await window.act("restore");
      expect(await window.views()).toMatchObject([chrome, { bounds, url: `${BASE_URL}/` }]);
    });

    await test.step("Windows has been asked how much room its window controls leave", async () => {
      // Object() turns a missing value into an empty object, so the next line fails on its
      // expectation and not on the access.
      const { appWindow } = Object(app.readFile("settings.json"));
      expect(appWindow?.titleBarAreaWidth?.B).toBe(platform === "win32" ? 1000 - 138 : undefined);
    });
  });
});
