/*
 * Checks bottom sheets on a small screen, and the dialogs, menus and popovers that take their
 * place otherwise. Most tests open the `Templates` sheet at half height, move it by mouse, wheel
 * or touch, and wait for its top edge to reach an expected position. The page's clock is fixed
 * once the sheet is open, so a gesture's speed depends on the time that a test sets and not on how
 * fast the machine runs. Helpers that press the handle or put a finger down leave it there, and
 * the test decides how the gesture ends.
 */
import { expect, type Locator, type Page } from "@playwright/test";
import { test } from "./gallery.ts";
import { rectOf } from "./geometry.ts";

/**
 * The height and the positions below belong together: a sheet is 816 - 416 = 400 pixels high at
 * half height and 816 - 16 = 800 when full. Change one and the others have to follow.
 */
const SCREEN = { width: 500, height: 816 };
/** Where the top of a sheet is at each height. */
const TOP = { half: 416, full: 16 };

const sheetOf = (page: Page) => page.getByTestId("sheet");

/**
 * Polls, because the sheet may still be on its way when this is called.
 */
async function expectTop(page: Page, top: number): Promise<void> {
  await expect.poll(async () => (await rectOf(sheetOf(page))).top).toBe(top);
}

/**
 * Returns the dialog in the sheet, which is also the box that scrolls, so callers read `scrollTop`
 * from it. It waits for half height first, since the gestures that follow start from there.
 */
async function openTemplates(page: Page): Promise<Locator> {
  await page.getByRole("button", { name: "Browse templates" }).click();
  await expectTop(page, TOP.half);
  // Gestures then take no time, and are flings, unless a test lets some pass.
  await page.clock.setFixedTime(0);
  return page.getByRole("dialog", { name: "Templates" });
}

/** Pulls the handle to a height in the window and holds it there. */
async function pullHandle(page: Page, from: number, to: number): Promise<void> {
  // Four pixels below the sheet's top edge is on the handle. The button is still down on return,
  // and the caller has to release it.
  await page.mouse.move(250, from + 4);
  await page.mouse.down();
  // The pull starts with a single pixel in its own direction: from 416 to 316 the sign is -1, and
  // the mouse goes from 420 to 419 before it jumps to 320. The frame in between keeps the two
  // moves apart, as browsers may merge moves that fall into one frame.
  await page.mouse.move(250, from + 4 + Math.sign(to - from));
  await page.evaluate(() => new Promise(requestAnimationFrame));
  await page.mouse.move(250, to + 4);
}

/**
 * Sends raw touch events through the DevTools protocol, which Playwright offers for Chromium only.
 * A swipe leaves the finger down, so that a test can look at the sheet before it calls `lift` or
 * `cancel`.
 */
async function fingerOn(page: Page) {
  const session = await page.context().newCDPSession(page);
  // Without an `x` the list of touch points is empty, as the protocol wants it for the end and the
  // cancelling of a touch.
  const send = (type: "touchStart" | "touchMove" | "touchEnd" | "touchCancel", x?: number, y = 0) =>
    session.send("Input.dispatchTouchEvent", { type, touchPoints: x === undefined ? [] : [{ x, y }] });
  return {
    async swipe(...points: [x: number, y: number][]) {
      // The first point puts the finger down and the others move it.
      for (const [index, point] of points.entries())
        await send(index === 0 ? "touchStart" : "touchMove", ...point);
    },
    lift: () => send("touchEnd"),
    cancel: () => send("touchCancel"),
  };
}

test.describe("on a small screen", () => {
  // The screen is made as small as the viewport, so that both give the page the same answer about
  // its size.
  test.use({ viewport: SCREEN, contextOptions: { screen: SCREEN }, hasTouch: true });

  test.describe("a sheet", () => {
    test.beforeEach(({ gallery }) => gallery.open("sheets"));

    test("springs back from a slow pull, goes full on a fling up and closes on a fling to the bottom", async ({
      gallery,
      page,
    }) => {
      await openTemplates(page);
      const footerButton = page.getByRole("button", { name: "See all" });
      const { top: footerTop } = await rectOf(footerButton);
      await pullHandle(page, TOP.half, 316);
      await expectTop(page, 316);
      // The sheet has grown by 100 pixels, but its footer has not moved.
      expect((await rectOf(footerButton)).top).toBe(footerTop);
      // A second now lies between the pull and the release, which makes this a slow one, and the
      // sheet returns to half height.
      await page.clock.setFixedTime(1000);
      await page.mouse.up();
      await expectTop(page, TOP.half);

      // The same 100 pixels take no time now, since the clock stands still at 1000, and the
      // release counts as a fling.
      await pullHandle(page, TOP.half, 316);
      await page.mouse.up();
      await expectTop(page, TOP.full);

      await pullHandle(page, TOP.full, SCREEN.height + 50);
      await page.mouse.up();
      await expect(sheetOf(page)).toHaveCount(0);
      // Three releases give two entries: springing back to the same height is not reported.
      await expect(gallery.events("Two heights")).toHaveText("full, close resize");
    });

    test("expands under the wheel before it scrolls", async ({ page }) => {
      const content = await openTemplates(page);
      await content.hover();
      // This turn is spent entirely on expanding the sheet. Only the next one of equal size moves
      // the content, by its full 300 pixels.
      await page.mouse.wheel(0, 300);
      await expectTop(page, TOP.full);
      await expect(content).toHaveJSProperty("scrollTop", 0);

      await page.mouse.wheel(0, 300);
      await expect(content).toHaveJSProperty("scrollTop", 300);
      await expectTop(page, TOP.full);
    });

    test("stays put under a wheel that its content claims", async ({ page }) => {
      const content = await openTemplates(page);
      await page.getByRole("region", { name: "Recent" }).hover();
      await page.mouse.wheel(0, 300);
      // Over this region the first turn already scrolls the content, and the sheet stays at half
      // height.
      await expect(content).toHaveJSProperty("scrollTop", 300);
      await expectTop(page, TOP.half);
    });

    test("follows a swipe, and comes to rest and scrolls again when the touch is cancelled", async ({
      page,
    }) => {
      const content = await openTemplates(page);
      const finger = await fingerOn(page);
      // The finger travels from 700 to 600, and the top of the sheet goes with it from 416 to 316.
      await finger.swipe([250, 700], [250, 650], [250, 600]);
      await expectTop(page, TOP.half - 100);
      await finger.cancel();
      await expectTop(page, TOP.full);

      // The sheet is full now, so the same kind of swipe has to scroll the content. It would not
      // if the cancelled touch still held on to the gesture.
      await finger.swipe([250, 600], [250, 550], [250, 400]);
      await finger.lift();
      await expect(content).not.toHaveJSProperty("scrollTop", 0);
    });

    test("leaves a swipe to the list in which it set out sideways", async ({ page }) => {
      await openTemplates(page);
      const recent = page.getByRole("region", { name: "Recent" });
      const y = (await rectOf(recent)).top + 30;
      const finger = await fingerOn(page);
      // The finger goes 100 pixels sideways before it goes 150 up. The direction at the start
      // decides, so the later upward part must not lift the sheet.
      await finger.swipe([400, y], [350, y], [300, y], [300, y - 150]);
      await finger.lift();
      await expect(recent).not.toHaveJSProperty("scrollLeft", 0);
      await expectTop(page, TOP.half);
    });

    test("says why it asks to close, and gives the focus back", async ({ gallery, page }) => {
      // Each way closes the sheet with a reason of its own in the log. The point at 250, 100 lies
      // above the sheet's top at 416 and so hits the backdrop, and the back button arrives as an
      // event on the document.
      const ways = [
        async () => {
          expect(await gallery.accessibilityViolations()).toEqual([]);
          await page.getByRole("dialog").getByRole("button", { name: "Close" }).click();
        },
        () => page.mouse.click(250, 100),
        () => page.evaluate(() => document.dispatchEvent(new Event("backbutton"))),
      ];
      for (const close of ways) {
        await openTemplates(page);
        await close();
        await expect(page.getByRole("button", { name: "Browse templates" })).toBeFocused();
      }
      await expect(gallery.events("Two heights")).toHaveText(
        "close button, close backdrop, close backButton",
      );
    });

    test("snaps where its owner tells it to", async ({ page }) => {
      await openTemplates(page);
      await page.getByRole("button", { name: "See all" }).click();
      await expectTop(page, TOP.full);
    });

    test("stands in for a dialog and for a popover, as high as their content, and can be closed", async ({
      page,
    }) => {
      await page.getByRole("button", { name: "Downloads" }).click();
      await expect(sheetOf(page).getByRole("dialog", { name: "Downloads" })).toBeVisible();
      // The handle and one padded line.
      await expectTop(page, SCREEN.height - 92);
      await page.keyboard.press("Escape");
      await expect(sheetOf(page)).toHaveCount(0);

      await page.getByRole("button", { name: "More" }).click();
      await expect(sheetOf(page).getByRole("menuitem", { name: "Rename" })).toBeVisible();
      await page.mouse.click(250, 100);
      await expect(sheetOf(page)).toHaveCount(0);
    });
  });

  // The number of options decides: on the same small screen seven go into a sheet and six do not.
  test("a select opens seven options in a sheet, and six in a popover", async ({ gallery, page }) => {
    await gallery.open("selects", { animations: "off" });
    const days = page.getByRole("combobox", { name: "Days", exact: true });
    await days.press("Enter");
    await expect(sheetOf(page).getByRole("option")).toHaveCount(7);
    expect(await gallery.accessibilityViolations()).toEqual([]);
    await sheetOf(page).getByRole("option", { name: "Sunday" }).click();
    // Choosing a day leaves this list open, as several can be selected, so Escape has to close it.
    await page.keyboard.press("Escape");
    await expect(sheetOf(page)).toHaveCount(0);
    await expect(days).toBeFocused();
    await expect(days).toContainText("Sunday");

    await page.getByRole("combobox", { name: "Working day" }).click();
    await expect(page.getByRole("option")).toHaveCount(6);
    await expect(sheetOf(page)).toHaveCount(0);
  });
});

// Runs outside the group for small screens, so the same buttons are tried with the default
// viewport.
test("a large screen gets a dialog and a popover in place of sheets", async ({ gallery, page }) => {
  await gallery.open("sheets");
  await page.getByRole("button", { name: "More" }).click();
  await expect(page.getByRole("menu")).toBeVisible();
  await expect(sheetOf(page)).toHaveCount(0);
  await page.getByRole("menuitem", { name: "Rename" }).click();
  await expect(page.getByRole("menu")).toHaveCount(0);

  await page.getByRole("button", { name: "Downloads" }).click();
  await expect(page.getByRole("dialog", { name: "Downloads" })).toBeVisible();
  await expect(sheetOf(page)).toHaveCount(0);
});

test("a centred header bar keeps its title in the middle beside a single button", async ({ gallery }) => {
  await gallery.open("sheets");
  const bar = gallery.example("Header bars").locator("> div").last();
  const [outer, title] = [await rectOf(bar), await rectOf(bar.getByRole("heading"))];
  // With a precision of 0 the two margins may differ by less than half a pixel.
  expect(title.left - outer.left).toBeCloseTo(outer.right - title.right, 0);
});
