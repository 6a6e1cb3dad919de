/*
 * Works the tab strip with the pointer in the real application, in its macOS and Windows forms,
 * and compares what the bar draws with what the host has. The bar's own lists come from its page,
 * while expectTabs asks the application, with brackets round a window's focused tab. Both matter
 * after a drag or a close, since the bar could show an order that the host never took over. Steps
 * share one application, so the tabs left by one are the start of the next.
 */
import { expect, test } from "#e2e/fixtures.ts";
import { FLOWER, NIGHT, pointIn, SPRING, TabBar } from "#e2e/tab_bar.ts";
import { expectTabs } from "#e2e/workspace.ts";

test("the tab bar on macOS", async ({ launch }) => {
  test.slow();
  const app = await launch({ flags: { ENABLE_RECENT_DOWNLOADS_MANAGER: true } });
  const bar = await TabBar.of(app);
  await bar.openDesigns(SPRING, NIGHT);

  await test.step("it is 40 px high and has no menu button", async () => {
    await expect(bar.page.getByTestId("title-bar")).toHaveCSS("height", "40px");
    await expect(bar.page.getByRole("button", { name: "App menu" })).toHaveCount(0);
  });

  await test.step("a hover shows the card with the tab's picture", async () => {
    const card = bar.page.getByRole("tooltip");

    // The host gives a capture little time, so a busy machine may need another hover.
    await expect(async () => {
      // Hovering over the other tab first makes each try a fresh entry into the spring tab, and so
      // a fresh request for its picture.
      await bar.hover(bar.tab(NIGHT));
      await bar.hover(bar.tab(SPRING));
      // The natural width is 0 until an image has loaded, so this waits for a real picture of 224
      // px and not just for the element.
      await expect(card.locator("img")).toHaveJSProperty("naturalWidth", 224, { timeout: 2000 });
    }).toPass();
    await expect(card).toHaveText(SPRING);
    await expect.poll(bar.isRaised).toBe(true);
    await bar.window.mouse({ x: 600, y: 500, type: "move" });
    await expect(card).toBeHidden();
    // Hovering over the spring tab has shown its card but not switched to it.
    await expect.poll(bar.topUrl).toContain("DNightSky01");
  });

  await test.step("the tab takes clicks again after the card and after the menu", async () => {
    await bar.click(bar.tab("Create a new tab"));
    await expect(bar.page.getByRole("searchbox")).toBeVisible();
    await expect.poll(bar.isRaised).toBe(true);
    // A click beside the menu, in the area of the page, closes it and gives the place on top back
    // to the design.
    await bar.window.click({ x: 20, y: 500 });
    await expect.poll(bar.topUrl).toContain("DNightSky01");
    const headline = (await bar.window.page()).getByLabel("Headline");
    const { x, y } = await pointIn(headline);
    // The point is measured within the design's page, which begins below the 40 px bar, while the
    // click is given in the window's coordinates. A field at y 100 in the page is thus hit at 140.
    await bar.window.click({ x, y: y + 40 });
    await expect(headline).toBeFocused();
  });

  await test.step("a dialog stays above the tabs when the focused tab changes, until it is closed", async () => {
    await bar.window.press("Command+Shift+J");
    const dialog = bar.page.getByRole("dialog", { name: "Downloads" });
    await expect(dialog).toBeVisible();

    // The new tab takes the focus while the dialog is open. The bar must stay raised, and the new
    // design comes on top when a click beside the dialog closes it.
    await bar.openDesign("DFlowerFair");
    await expect(bar.focusedTab).toHaveText(FLOWER);
    await expect.poll(bar.isRaised).toBe(true);
    await bar.window.click({ x: 20, y: 500 });
    await expect(dialog).toBeHidden();
    await expect.poll(bar.topUrl).toContain("DFlowerFair");
  });

  await test.step("a click focuses a tab; its button, the middle button, Delete and its menu close one", async () => {
    await bar.click(bar.tab(SPRING));
    await expect(bar.focusedTab).toHaveAccessibleName(SPRING);
    await expect.poll(bar.topUrl).toContain("DSpringDeck");

    // The middle button closes the night tab without focusing it: the spring tab stays in
    // brackets.
    await bar.click(bar.tab(NIGHT), { button: "middle" });
    await expectTabs(app, `Home, [${SPRING}], ${FLOWER}`);
    await expect(bar.designTabs).toHaveText([SPRING, FLOWER]);
    await bar.click(bar.page.getByRole("button", { name: "Close tab" }).first());
    await expect(bar.designTabs).toHaveText([FLOWER]);
    // This press is sent to the tab's element, which gets the focus first, unlike
    // bar.window.press, whose key goes to the view that has the keyboard. With the last design
    // gone, Home becomes the focused tab.
    await bar.tab(FLOWER).press("Delete");
    await expectTabs(app, "[Home]");
    await expect(bar.designTabs).toHaveCount(0);

    await bar.openDesigns(NIGHT);
    await bar.click(bar.tab(NIGHT), { button: "right" });
    await app.chooseMenuItem("popup", "Close Tab");
    await expectTabs(app, "[Home]");
    await expect(bar.designTabs).toHaveCount(0);
  });

  await test.step("8 tabs share a 1000 px strip at 111 px each, which takes the buttons' room in full screen", async () => {
    // The window is 1122 px wide, so that 1000 are left for the strip once 70 and 52 have gone to
    // what lies beside it. The 8 tabs take 888 of these, which leaves 112 for the strip's other
    // contents.
    await bar.window.setBounds({ width: 70 + 1000 + 52 });
    for (let index = 0; index < 8; index++) await bar.openDesign(`DUntitled0${index}`);
    await expect(bar.page.getByTestId("tab-strip")).toHaveCSS("width", "1000px");
    // All widths are read in one call, so they belong to the same layout.
    const widths = await bar.designTabs.evaluateAll((tabs) =>
      tabs.map((tab) => tab.getBoundingClientRect().width),
    );
    expect(widths).toEqual(Array(8).fill(111));

    await bar.window.setFullScreen(true);
    // Polled, because the switch to full screen and the new layout take a while.
    await expect.poll(async () => (await bar.tab("Home tab").boundingBox())?.x).toBe(8);
  });
});

test("the tab bar on Windows", async ({ launch }) => {
  test.slow();
  const app = await launch({ platform: "win32", flags: { ENABLE_TAB_GROUPING: true } });
  const bar = await TabBar.of(app);

  await test.step("it is 44 px high, and its button opens the application's menu", async () => {
    await expect(bar.page.getByTestId("title-bar")).toHaveCSS("height", "44px");
    const button = bar.page.getByRole("button", { name: "App menu" });
    await bar.click(button);
    await expect(button).toHaveAttribute("aria-expanded", "true");
    // The button must also hear that the menu has closed by other means than a click on it, or it
    // would stay marked as expanded.
    await app.call("closePopupMenu");
    await expect(button).toHaveAttribute("aria-expanded", "false");
  });

  await test.step("selected tabs move together, along the strip and into a new window", async () => {
    await bar.openDesigns(SPRING, NIGHT, FLOWER);

    // The flower tab was opened last and so is focused. A click with Control adds the night tab to
    // it, and the selection is listed in the strip's order, not in the order of the clicks.
    await bar.click(bar.tab(NIGHT), { modifiers: ["control"] });
    await expect(bar.page.getByRole("tab", { selected: true })).toHaveText([NIGHT, FLOWER]);
    // Dragging one selected tab takes the other along: both pass the spring tab and keep their own
    // order.
    await bar.window.drag(await pointIn(bar.tab(NIGHT)), await pointIn(bar.tab(SPRING)));
    await expect(bar.designTabs).toHaveText([NIGHT, FLOWER, SPRING]);

    // The host answers a new tab with its own order.
    await bar.openDesign("DUntitled00");
    await expect(bar.designTabs).toHaveText([NIGHT, FLOWER, SPRING, "Untitled design"]);
    // A plain click sets the start of the range, and the click with Shift extends it to the flower
    // tab.
    await bar.click(bar.tab(NIGHT));
    await expect(bar.focusedTab).toHaveAccessibleName(NIGHT);
    await bar.click(bar.tab(FLOWER), { modifiers: ["shift"] });
    await expect(bar.page.getByRole("tab", { selected: true })).toHaveText([NIGHT, FLOWER]);
    // The drop lies far below the strip, which makes a new window out of both selected tabs.
    await bar.window.drag(await pointIn(bar.tab(FLOWER)), { x: 500, y: 400 });
    const other = await bar.ofOtherWindow();
    await expect(other.designTabs).toHaveText([NIGHT, FLOWER]);
    await expect(bar.designTabs).toHaveText([SPRING, "Untitled design"]);
  });
});

// The same drags are run with the flag off and on, since both kinds of strip have to give the same
// result.
for (const [kind, flags] of Object.entries({
  plain: { ENABLE_TAB_MULTI_SELECT: false },
  "multi-select": { ENABLE_TAB_MULTI_SELECT: true },
})) {
  test(`a drag in the ${kind} strip reorders tabs, makes a new window and moves a tab into it`, async ({
    launch,
  }) => {
    const app = await launch({ flags });
    const bar = await TabBar.of(app);
    await bar.openDesigns(SPRING, NIGHT, FLOWER);

    await bar.window.drag(await pointIn(bar.tab(SPRING)), await pointIn(bar.tab(FLOWER)));
    await expect(bar.designTabs).toHaveText([NIGHT, FLOWER, SPRING]);

    await bar.window.drag(await pointIn(bar.tab(NIGHT)), { x: 500, y: 400 });
    const other = await bar.ofOtherWindow();
    // These lists come from the host, which therefore has the new order too.
    await expectTabs(app, `Home, [${FLOWER}], ${SPRING}`, `[${NIGHT}]`);

    // The drop is at a fifth of the night tab's width, near its leading edge, so the spring tab
    // lands before it. The last argument names the window in which the end point was measured.
    await bar.window.drag(await pointIn(bar.tab(SPRING)), await pointIn(other.tab(NIGHT), 0.2), other.window);
    await expectTabs(app, `Home, [${FLOWER}]`, `[${SPRING}], ${NIGHT}`);
  });
}
