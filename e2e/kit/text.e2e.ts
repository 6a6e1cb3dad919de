/*
 * Checks how the kit sets, cuts off and announces text, along with its icons and messages. The
 * tests open a gallery page, often with a narrow window or in right-to-left direction, and read
 * computed styles, visible text or the event log. Announcements depend on timers, so the test of
 * their timing takes control of the page's clock and moves it forward by exact amounts.
 */
import { expect } from "@playwright/test";
import { test } from "./gallery.ts";

test("typography", async ({ gallery, page }) => {
  await gallery.open("typography");

  await test.step("text is set in the kit's font and scale, and clamped to its lines", async () => {
    await expect(page.getByRole("heading", { level: 1, name: "Title xlarge" })).toHaveCSS(
      "font-size",
      "32px",
    );
    await expect(page.getByText("Text medium")).toHaveCSS("font", /^14px \/ 20px "Inter Variable"/);
    // The computed style names the font even if its file never arrived, so this asks whether some
    // font face has really loaded.
    expect(await page.evaluate(() => [...document.fonts].some(({ status }) => status === "loaded"))).toBe(
      true,
    );
    // Zero is falsy in JavaScript, and a plain truthiness check on the content would drop it.
    await expect(gallery.example("Text").locator("p").last()).toHaveText("0");

    const clamped = gallery.example("Clamping").locator("p");
    // A line is 20 pixels high, so the two texts are held to one line and to two.
    await expect(clamped.nth(0)).toHaveCSS("height", "20px");
    await expect(clamped.nth(1)).toHaveCSS("height", "40px");
    await expect(clamped.nth(1)).toHaveCSS("background-image", /^linear-gradient/);
  });

  await test.step("truncated text takes focus and shows a tooltip only while it is cut off", async () => {
    const text = gallery.example("Truncation").locator("p");
    await expect(text).not.toHaveAttribute("tabindex");

    // The text fits at the default width and is no tab stop there. Narrowing the window cuts it
    // off, and the page has to notice without a reload.
    await page.setViewportSize({ width: 400, height: 900 });
    await expect(text).toHaveAttribute("tabindex", "0");
    await text.hover();
    await expect(page.locator("[data-is-layer-marker]")).toHaveText(/^A poster .* all the stalls$/);
  });
});

test("icons take their size, and those that point are mirrored for right-to-left", async ({
  gallery,
  page,
}) => {
  await gallery.open("icons", { dir: "rtl" });
  for (const [size, side] of Object.entries({ tiny: 12, small: 16, medium: 24, large: 32 })) {
    expect(await page.getByTestId(size).locator("svg").boundingBox()).toMatchObject({
      width: side,
      height: side,
    });
  }
  // The -1 flips the icon horizontally and leaves its height and position alone.
  await expect(page.getByTestId("ChevronLeftIcon")).toHaveCSS("transform", "matrix(-1, 0, 0, 1, 0, 0)");
  await expect(page.getByTestId("SearchIcon")).toHaveCSS("transform", "none");
});

test("messages with markup, and truncated lists", async ({ gallery, page }) => {
  await gallery.open("messages");

  await test.step("a truncated list shows what fits, but always its first item", async () => {
    // The number counts the items left out of four: two shown give `+2`, and one shown gives `+3`.
    await expect(page.getByTestId("list")).toHaveText([
      "Posters, Flyers, Presentations, Videos",
      "Posters, Flyers, +2",
      "Posters, +3",
    ]);
  });

  await test.step("an anchor in a message acts once for a click, for Enter and, as a button, for Space", async () => {
    const support = page.getByRole("link", { name: "contact support" });
    // Space does nothing on a link, so three actions on it give only two pairs of `support,
    // navigate`. The anchor that is a button does react to Space.
    await support.click();
    await support.press("Enter");
    await support.press("Space");
    await page.getByRole("button", { name: "let us fix it" }).press("Space");
    await expect(gallery.events("Anchors")).toHaveText("support, navigate, support, navigate, fix-it");
    expect(await gallery.hash()).toBe("");

    const help = page.getByRole("link", { name: "help" });
    await expect(help).toHaveAttribute("href", '#help?a="1"&b=2');
    await help.click();
    await expect(gallery.events("Anchors")).toHaveText(/fix-it, help$/);
    await expect(page).toHaveURL(/#help/);
  });
});

test("changes are announced, each in the live region of its priority", async ({ gallery, page }) => {
  // The clock has to be installed before the page opens, so that the page's timers run on it. It
  // is paused only afterwards, which lets the page start up with time running.
  await page.clock.install({ time: 0 });
  await gallery.open("messages");
  await page.clock.pauseAt(600_000);
  const assertive = page.locator('[aria-live="assertive"]');
  const polite = page.locator('[aria-live="polite"]');
  await expect(assertive).toBeEmpty();

  // Each press toggles the checkbox, and the third announcement repeats the text of the first.
  for (const text of ["Busy", "Done", "Busy"]) {
    await page.getByLabel("Working").press("Space");
    await page.clock.runFor(70);
    await expect(assertive).toHaveText(text);
  }

  // The paused clock makes the three letters arrive without time between them. The polite region
  // is still empty after 269 ms and filled at 270, with one announcement for all three.
  await page.getByLabel("Counted").pressSequentially("abc");
  await page.clock.runFor(269);
  await expect(polite).toBeEmpty();
  await page.clock.runFor(1);
  await expect(polite).toHaveText("3 typed");
});

test("a page's own announcer takes over, and hands back when it goes", async ({ gallery, page }) => {
  await gallery.open("messages");
  await page.getByLabel("Print instead").check();
  await page.getByLabel("Working").check();
  await expect(page.getByLabel("Transcript")).toHaveText("Busy");

  // The page's own announcer goes first, so that `Done` already lands in the live region again.
  await page.getByLabel("Print instead").uncheck();
  await page.getByLabel("Working").uncheck();
  await expect(page.locator('[aria-live="assertive"]')).toHaveText("Done");
});

test("a Latin text that is cut off in a right-to-left page keeps its beginning", async ({
  gallery,
  page,
}) => {
  await page.setViewportSize({ width: 400, height: 800 });
  await gallery.open("typography", { dir: "rtl" });
  const text = gallery.example("Truncation").locator("p > span").first();
  const [beginning, edge] = await text.evaluate((element) => {
    // The range measures the text including what is cut off, and the element measures its visible
    // box. If the text were anchored at the right, its beginning would stick out beyond the left
    // edge, and the two numbers would differ.
    const range = new Range();
    range.selectNodeContents(element);
    return [range.getBoundingClientRect().left, element.getBoundingClientRect().left];
  });
  expect(beginning).toBe(edge);
});
