/*
 * Starts the application as on Windows, shrinks its window to 700 by 500 and checks what is drawn
 * in that space. One window serves three steps in turn: the create menu, the contrast colours,
 * then the offline page. The last step raises the interface scale and does not set it back, so the
 * others have to run before it.
 */
import { redirect } from "#dev/service/http/reply.ts";
import { decodePng } from "#dev/shell/images/png.ts";
import { expect, test } from "#e2e/fixtures.ts";
import { TabBar } from "#e2e/tab_bar.ts";

test("the smallest window on Windows", async ({ launch, service }) => {
  test.slow();
  const app = await launch({ platform: "win32" });
  const bar = await TabBar.of(app);
  await bar.window.setBounds({ width: 700, height: 500 });

  await test.step("the create menu fits, so that only its list scrolls", async () => {
    // The key does nothing before the host lets tabs be made.
    await expect(bar.tab("Create a new tab")).toBeVisible();
    await bar.window.press("Control+T");
    const menu = bar.page.getByRole("dialog");
    await expect(menu.getByRole("link", { name: "Poster" })).toBeVisible();
    await expect(menu.getByRole("button", { name: "Open design" })).toBeInViewport({ ratio: 1 });
    await expect.poll(() => menu.evaluate((panel) => panel.scrollHeight - panel.clientHeight)).toBe(0);
    await bar.window.press("Escape");
    await expect(menu).toBeHidden();
  });

  await test.step("the bar and the window's buttons take a contrast theme's colours, whatever the application's theme", async () => {
    // Each contrast theme is paired with the opposite dark mode, so a bar that followed darkMode
    // would fail: dark contrast with darkMode false must still give a black corner and white
    // symbols.
    for (const [contrastTheme, darkMode, background, symbolColor] of [
      ["dark", false, [0, 0, 0], "#FFFFFFFF"],
      ["light", true, [255, 255, 255], "#000000FF"],
    ] as const) {
      await app.setSystem({ contrastTheme, darkMode });
      const cornerPixel = async () => [...decodePng(await bar.window.screenshot()).pixels.subarray(0, 3)];
      await expect.poll(cornerPixel).toEqual(background);
      await expect
        .poll(async () => (await bar.window.state()).titleBarOverlay)
        .toMatchObject({ symbolColor });
    }
  });

  await test.step("at the largest interface scale, the offline page begins with its words and is no wider than its tab", async () => {
    for (let step = 0; step < 12; step++) await bar.window.press("Control+Shift+numadd");
    const path = "/design/DSpringDeck/edit";
    // The path redirects to itself, so the load cannot end in a design and the tab falls back to
    // the offline page.
    service.route(`GET ${path}`, () => redirect(path));
    await app.openLink(`pelko://url${path}`);
    const page = await app.page("desktop_offline_fallback");
    // The window was made 700 wide, so an inner width of 140 means that the key presses have
    // reached a scale of 5.
    await expect.poll(() => page.evaluate(() => innerWidth)).toBe(700 / 5);
    await expect(page.getByRole("heading")).toBeInViewport();
    expect(await page.locator("html").evaluate((root) => root.scrollWidth - root.clientWidth)).toBe(0);
  });
});
