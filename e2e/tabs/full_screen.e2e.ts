/*
 * Puts a design's stage into full screen, ends that in a different way in each step, and polls the
 * window until its state is as expected. The steps share one window and run in order: each relies
 * on the last one having restored it, and the final step opens another design because the first
 * one's tab has been closed.
 */
import type { Page } from "@playwright/test";
import type { Application } from "#dev/driver/application.ts";
import { DESIGNS, describeOnEachPlatform, homePage } from "#e2e/desktop.ts";
import { expect, test } from "#e2e/fixtures.ts";
import { expectTabs, openEditor } from "#e2e/workspace.ts";

const [DESIGN] = DESIGNS;

/**
 * Reads the focused window and the topmost visible view in it. A view that starts below y = 0
 * leaves room for the tab bar. With no such window or view the values are undefined, and the poll
 * goes on.
 */
async function expectWindow(app: Application, expected: { fullScreen: boolean; showsTabBar: boolean }) {
  const read = async () => {
    const window = (await app.state()).windows.find(({ focused }) => focused);
    const front = window?.views.findLast(({ visible }) => visible);
    return { fullScreen: window?.fullScreen, showsTabBar: front && front.bounds.y > 0 };
  };
  await expect.poll(read).toEqual(expected);
}

const expectAsBefore = (app: Application) => expectWindow(app, { fullScreen: false, showsTabBar: true });

const requestFullScreen = (page: Page) =>
  page.locator(".stage").evaluate((stage) => stage.requestFullscreen());

async function present(app: Application, page: Page): Promise<void> {
  await requestFullScreen(page);
  await expectWindow(app, { fullScreen: true, showsTabBar: false });
}

describeOnEachPlatform(() => {
  test("a design is presented on the whole screen, and however that ends, the window is as it was", async ({
    app,
  }) => {
    await homePage(app);
    const page = await openEditor(app, DESIGN);
    const window = await app.window(DESIGN);

    await test.step("the page ends it", async () => {
      await present(app, page);
      const { bounds, views } = await window.state();
      // A view's position counts from the window's corner, so the window's own x and y are
      // replaced by 0.
      expect(views.at(-1)?.bounds).toEqual({ ...bounds, x: 0, y: 0 });
      await page.evaluate(() => document.exitFullscreen());
      await expectAsBefore(app);
    });

    await test.step("the window leaves full screen", async () => {
      await present(app, page);
      await window.setFullScreen(false);
      await expectAsBefore(app);
      // The page has to hear of it as well, though it was the window that ended it.
      expect(await page.evaluate(() => document.fullscreenElement)).toBeNull();
    });

    await test.step("another tab comes forward", async () => {
      await present(app, page);
      await app.press("Control+Tab");
      await expectTabs(app, "[Home], Spring launch");
      await expectAsBefore(app);
      await requestFullScreen(page);
      await expect
        .poll(() => page.evaluate(() => document.fullscreenElement), "asked for behind it")
        .toBeNull();
      await expectAsBefore(app);
      // Coming back to the tab must not bring on the full screen that it asked for from behind.
      await app.press("Control+Tab");
      await expectTabs(app, "Home, [Spring launch]");
      await expectAsBefore(app);
    });

    await test.step("the tab is reloaded", async () => {
      await present(app, page);
      // The wait is set up before the key is pressed, so a quick load is not missed.
      await Promise.all([page.waitForEvent("load"), app.press("CommandOrControl+R")]);
      await expectAsBefore(app);
    });

    await test.step("the tab is closed", async () => {
      await present(app, page);
      await app.press("CommandOrControl+W");
      await expectTabs(app, "[Home]");
      await expectAsBefore(app);
    });

    await test.step("a window that the user had put into full screen stays so", async () => {
      await window.setFullScreen(true);
      await present(app, await openEditor(app, DESIGNS[1]));
      await app.press("CommandOrControl+W");
      await expectTabs(app, "[Home]");
      await expectWindow(app, { fullScreen: true, showsTabBar: true });
    });
  });
});
