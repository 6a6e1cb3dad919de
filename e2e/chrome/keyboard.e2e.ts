/*
 * Presses keys and clicks in the application's real window, then checks which web page lies on top
 * and which one has the keyboard. The bar's page and the designs are separate views of one window,
 * so a card, menu or dialog can take the clicks, the keys or both from the design below. The check
 * for this is expectViews, and the tests call it around their key presses. Steps within a test
 * build on each other: tabs, the text in a field and the remembered search carry over from one to
 * the next.
 */
import { openDesign } from "#e2e/desktop.ts";
import { expect, test } from "#e2e/fixtures.ts";
import { CHROME_PAGE, NIGHT, pointIn, SPRING, TabBar } from "#e2e/tab_bar.ts";
import { expectTabs } from "#e2e/workspace.ts";

/**
 * Both are matchers, not strings, so that toEqual in expectViews accepts an address that merely
 * contains the given part.
 */
const BAR = expect.stringContaining(CHROME_PAGE);
const DESIGN = expect.stringContaining("DNightSky01");

/** Waits for the page that takes the clicks, and the one that takes the keys. */
async function expectViews({ window }: TabBar, expected: { top: unknown; keyboard: unknown }): Promise<void> {
  // Views change places some time after a key or click, so this polls. Both answers are taken from
  // one call of window.views(), so they describe the same moment.
  await expect
    .poll(async () => {
      // The last view in the list is the topmost one. If no view has the focus, keyboard is
      // undefined, which matches neither BAR nor DESIGN, and the poll goes on.
      const views = await window.views();
      return { top: views.at(-1)?.url, keyboard: views.find(({ focused }) => focused)?.url };
    })
    .toEqual(expected);
}

test("a preview and the create menu", async ({ app, service }) => {
  test.slow();
  const bar = await TabBar.of(app);
  await bar.openDesigns(SPRING, NIGHT);
  const card = bar.page.getByRole("tooltip");
  const menu = bar.page.getByRole("dialog", { name: "Create a new tab" });
  const search = menu.getByRole("searchbox");

  // The pointer goes to the other tab first, so that each try enters the target anew; resting on
  // it already would bring no new hover. The wait for the card is cut to 2 s to leave time for
  // further tries.
  async function showPreview(target = bar.tab(SPRING)): Promise<void> {
    // Any news of a tab takes the card away, and the designs may still be loading.
    await expect(async () => {
      await bar.hover(bar.tab(NIGHT));
      await bar.hover(target);
      await expect(card).toBeVisible({ timeout: 2000 });
    }).toPass();
  }

  // Escape goes to whichever view has the keyboard, so the bar must have it before the key is
  // pressed. Afterwards the night design must have both clicks and keys back, which means that
  // callers need it to be the focused tab.
  async function escapeFromMenu(): Promise<void> {
    await expectViews(bar, { top: BAR, keyboard: BAR });
    await bar.window.press("Escape");
    await expect(menu).toBeHidden();
    await expectViews(bar, { top: DESIGN, keyboard: DESIGN });
  }

  await test.step("typing goes on while the pointer rests on another tab", async () => {
    await bar.click(bar.tab(NIGHT));
    const headline = (await app.page("DNightSky01")).getByLabel("Headline");
    // Filling also focuses the field, and leaves it empty for the keys that follow.
    await headline.fill("");
    await showPreview();
    // The card needs the bar's page on top to be seen, yet the keys must still go to the design
    // below it.
    await expectViews(bar, { top: BAR, keyboard: DESIGN });
    // Delete comes first because it closes a tab when the bar has the keyboard. In the empty field
    // it changes nothing, so "4" and "2" leave "42" and both designs stay open.
    for (const key of ["Delete", "4", "2"]) await bar.window.press(key);
    await expect(headline).toHaveValue("42");
    await expect(bar.designTabs).toHaveCount(2);
    await bar.window.click({ x: 600, y: 500 });
    await expectViews(bar, { top: DESIGN, keyboard: DESIGN });
  });

  await test.step("the menu hears Escape after its list has failed to load", async () => {
    const mend = service.failWith("GET /_ajax/designspec/spec/search", 400);
    await bar.window.press("Command+T");
    await expect(menu.getByRole("button", { name: "Try loading again?" })).toBeVisible();
    // With its list failed, the menu itself holds the focus and not the search field, as it does
    // in the later steps. Without any focus in the menu, Escape would have nothing to reach.
    await expect(menu).toBeFocused();
    // The failure ends before the menu is opened again by the later steps.
    mend();
    await escapeFromMenu();
  });

  await test.step("the card goes when the pointer jumps from its tab's close button into the menu", async () => {
    await bar.window.press("Command+T");
    await expect(search).toBeFocused();
    // The first close button belongs to the spring tab, the first design in the strip, hence the
    // card with that name.
    await showPreview(bar.page.getByRole("button", { name: "Close tab" }).first());
    await expect(card).toContainText(SPRING);
    // The pointer lands in the menu without crossing the rest of the tab, so the card has to go
    // without a slow way out over the strip.
    await bar.hover(menu.getByRole("textbox", { name: "Open a design link:" }));
    await expect(card).toBeHidden();
    await escapeFromMenu();
  });

  await test.step("a press on the empty title bar closes the menu", async () => {
    await bar.window.press("Command+T");
    await expect(search).toBeFocused();
    await bar.clickEmptyPart();
    await expect(menu).toBeHidden();
    await expectViews(bar, { top: DESIGN, keyboard: DESIGN });
  });

  await test.step("the search goes on after a visit to another application, and in the next menu", async () => {
    await bar.window.press("Command+T");
    await expect(search).toBeFocused();
    await search.fill("poster");
    // Here every page believes that it has the focus, so it is told by hand.
    await bar.page.evaluate(() => ["blur", "focus"].map((type) => dispatchEvent(new Event(type))));
    await expect(search).toBeFocused();
    await escapeFromMenu();
    // The text outlives the menu: it was closed by Escape and opened anew, and still shows
    // "poster".
    await bar.window.press("Command+T");
    await expect(search).toHaveValue("poster");
    await escapeFromMenu();
  });

  await test.step("a menu that is asked for while offline does not open when the network is back", async () => {
    await app.setSystem({ online: false });
    await expect(bar.tab("Create a new tab")).toBeDisabled();
    // The shortcut is pressed while the button is disabled. Waiting below for the button to be
    // enabled makes sure that the absence of the menu is judged after the network's return, not
    // before it.
    await bar.window.press("Command+T");
    await app.setSystem({ online: true });
    await expect(bar.tab("Create a new tab")).toBeEnabled();
    await expect(menu).toHaveCount(0);
    await expectViews(bar, { top: DESIGN, keyboard: DESIGN });
  });

  // The two ways to lose the page are kept as functions, so that neither happens before its own
  // step has opened the menu.
  for (const [name, losePage] of [
    ["reloads", () => bar.window.press("Command+R")],
    ["crashes", () => app.crashPage(CHROME_PAGE)],
  ] as const) {
    await test.step(`the tab is back on top when the bar's page ${name} with its menu open`, async () => {
      await bar.click(bar.tab("Create a new tab"));
      await expectViews(bar, { top: BAR, keyboard: BAR });
      await losePage();
      // The brackets mark the focused tab. The tabs and the focus must survive the loss of the
      // bar's page, and the menu must not leave that page on top.
      await expectTabs(app, `Home, ${SPRING}, [${NIGHT}]`);
      await expectViews(bar, { top: DESIGN, keyboard: DESIGN });
    });
  }
});

test("a dialog keeps the window and the keyboard until it closes", async ({ launch }) => {
  test.slow();
  const app = await launch({ flags: { ENABLE_RECENT_DOWNLOADS_MANAGER: true } });
  const bar = await TabBar.of(app);
  await bar.openDesigns(NIGHT);
  const design = await app.page("DNightSky01");
  const dialog = bar.page.getByRole("dialog", { name: "Downloads" });
  // Looks the design's view up by its present address on every call, and gives the top edge of its
  // bounds, or undefined if there is no such view.
  const tabTop = async () => (await bar.window.views()).find(({ url }) => url === design.url())?.bounds.y;

  // In full screen the design starts at the window's top, 0, and the dialog is opened in that
  // state. Leaving it moves the design down to 40, below the bar, and this move must not bring the
  // design back on top.
  await design.evaluate(() => document.body.requestFullscreen());
  await expect.poll(tabTop).toBe(0);
  await bar.window.press("Command+Shift+J");
  await expect(dialog).toBeFocused();

  await test.step("when the page leaves full screen", async () => {
    await design.evaluate(() => document.exitFullscreen());
    await expect.poll(tabTop).toBe(40);
    await expectViews(bar, { top: BAR, keyboard: BAR });
  });

  await test.step("when the focused tab is asked for, or the menu", async () => {
    // Either shortcut would normally hand the keyboard on, the first to a tab and the second to
    // the menu's field, so both are pressed before the views are checked.
    await bar.window.press("Command+9");
    await bar.window.press("Command+T");
    await expectViews(bar, { top: BAR, keyboard: BAR });
  });

  await test.step("when another tab opens and loads", async () => {
    await openDesign(app, "DSpringDeck");
    await expectTabs(app, `Home, ${NIGHT}, [${SPRING}]`);
    await expectViews(bar, { top: BAR, keyboard: BAR });
    // Goes back to the night design beneath the dialog. DESIGN matches that tab alone, so the
    // checks after Escape depend on this.
    await bar.window.press("Control+Shift+Tab");
    await expectTabs(app, `Home, [${NIGHT}], ${SPRING}`);
  });

  await bar.window.press("Escape");
  // Counts dialogs of any name, so a menu that had been waiting behind the downloads would be
  // noticed here.
  await expect(bar.page.getByRole("dialog")).toHaveCount(0);
  await expectViews(bar, { top: DESIGN, keyboard: DESIGN });

  await test.step("or until a press on the empty title bar", async () => {
    await bar.window.press("Command+Shift+J");
    await expect(dialog).toBeFocused();
    await bar.clickEmptyPart();
    await expect(bar.page.getByRole("dialog")).toHaveCount(0);
    await expectViews(bar, { top: DESIGN, keyboard: DESIGN });
  });
});

test("a double click on a narrow tab does not close it, but quick clicks on close buttons do", async ({
  app,
}) => {
  test.slow();
  const bar = await TabBar.of(app);
  await bar.window.setBounds({ width: 700 });
  await bar.openDesigns(NIGHT);
  for (let index = 0; index < 7; index++) await bar.openDesign(`DUntitled0${index}`);
  const closeButton = bar.page.getByRole("button", { name: "Close tab" });
  // Measured once, while the tab is still unfocused. The later clicks reuse the same spot even
  // though the tab looks different by then.
  const point = await pointIn(bar.tab(NIGHT), 0.75);

  await bar.window.click(point);
  await expect(bar.focusedTab).toHaveAccessibleName(NIGHT);
  // Among these narrow tabs just the focused one has a close button, so the first click may bring
  // a button up under the pointer. The double click at the same spot must not press it.
  await expect(closeButton).toHaveCount(1);
  await bar.window.click(point, { clickCount: 2 });
  await expectViews(bar, { top: DESIGN, keyboard: DESIGN });
  await expect(bar.designTabs).toHaveCount(8);

  // Each click of a series closes one tab, and the rounds add up: 8 tabs become 7, then 6, then 5,
  // as the expected 8 - clickCount says. In the second round the click that counts as a double one
  // must therefore close a tab as well.
  for (const clickCount of [1, 2, 3]) {
    await bar.click(closeButton.first(), { clickCount });
    await expect(bar.designTabs).toHaveCount(8 - clickCount);
  }
});

test("the bar keeps no keyboard that a click has given it", async ({ launch }) => {
  test.slow();
  const app = await launch({ platform: "win32" });
  const bar = await TabBar.of(app);
  await bar.openDesigns(SPRING, NIGHT);
  const headline = (await app.page("DNightSky01")).getByLabel("Headline");

  await test.step("the application's menu edits the page", async () => {
    await headline.selectText();
    await bar.click(bar.page.getByRole("button", { name: "App menu" }));
    await app.chooseMenuItem("popup", "Edit", "Delete");
    await expect(headline).toHaveValue("");
  });

  await test.step("after a tab's menu, Delete does not close the design", async () => {
    await bar.click(bar.tab(NIGHT), { button: "right" });
    // Waits until the popup menu is there, since closing it earlier would close nothing.
    await app.menu("popup");
    await app.call("closePopupMenu");
    // The step before has emptied the field, so Delete does nothing in it and "4" is all that
    // remains. The later steps add to this text: "42", then "420".
    for (const key of ["Delete", "4"]) await bar.window.press(key);
    await expect(headline).toHaveValue("4");
  });

  await test.step("typing goes on while a hidden tab loads", async () => {
    // Runs in Electron's main process and resolves with whichever event comes first. The listeners
    // are attached before the reload, or an early event would be missed. A hidden tab that takes
    // the focus while it loads would give "focus".
    const firstEvent = await app.evaluate(({ webContents }) => {
      const hidden = webContents.getAllWebContents().find((page) => page.getURL().includes("DSpringDeck"));
      return new Promise((resolve) => {
        hidden?.once("focus", () => resolve("focus"));
        hidden?.once("did-finish-load", () => resolve("did-finish-load"));
        hidden?.reload();
      });
    });
    expect(firstEvent, "a field would notice even a short loss").toBe("did-finish-load");
    await bar.window.press("2");
    await expect(headline).toHaveValue("42");
  });

  await test.step("and after another tab is closed", async () => {
    // Closes the spring tab, which is not the focused one, so the night design stays open and must
    // go on taking the keys.
    await bar.click(bar.page.getByRole("button", { name: "Close tab" }).first());
    await expectTabs(app, `Home, [${NIGHT}]`);
    await bar.window.press("0");
    await expect(headline).toHaveValue("420");
  });

  await test.step("nor does Delete close a design that has crashed, while the bar takes its shortcuts", async () => {
    await bar.click(bar.tab(NIGHT));
    await expectViews(bar, { top: DESIGN, keyboard: DESIGN });
    await app.crashPage("DNightSky01");
    // A crashed page can take no keys, so the bar has them although the design's view stays on
    // top.
    await expectViews(bar, { top: DESIGN, keyboard: BAR });
    await bar.window.press("Delete");
    // The wait for the load starts before the key is pressed, so that a quick reload is not
    // missed. It is the bar's page that loads here, because the bar has the keyboard.
    await Promise.all([bar.page.waitForEvent("load"), bar.window.press("Control+R")]);
    await expectViews(bar, { top: DESIGN, keyboard: DESIGN });
    // A bar that is still starting would miss that the network goes.
    await expect(bar.focusedTab).toBeVisible();
  });

  await test.step("and after a click on the disabled new-tab button", async () => {
    await app.setSystem({ online: false });
    await expect(bar.tab("Create a new tab")).toBeDisabled();
    await bar.click(bar.tab("Create a new tab"));
    await expectViews(bar, { top: DESIGN, keyboard: DESIGN });
  });
});
