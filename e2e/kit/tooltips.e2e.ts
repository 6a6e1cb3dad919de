/*
 * Checks when tooltips open and close, where they are placed, and how keyboard shortcuts are shown
 * and fired. Tests about timing stop the page's clock after opening the gallery and then advance
 * it by hand, so a delay can be checked to the millisecond. A closing tooltip first turns
 * transparent and leaves the document later, which is why opacity and count are checked
 * separately.
 */
import { expect } from "@playwright/test";
import { test } from "./gallery.ts";
import { placeOf } from "./geometry.ts";

test("a tooltip opens after 150 ms of hovering, and goes 150 ms after the pointer", async ({
  gallery,
  page,
}) => {
  await gallery.open("tooltips");
  await gallery.stopTime();
  const tooltip = page.getByRole("tooltip");
  const target = page.getByRole("button", { name: "Duplicate: Adds a copy" });

  // Neither of two short visits is enough.
  for (let visit = 0; visit < 2; visit++) {
    // Leaving the button starts the delay afresh. If the visits were added up, the second would
    // reach 298 ms and open the tooltip.
    await page.mouse.move(0, 0);
    await target.hover();
    await page.clock.runFor(149);
    expect(await tooltip.count()).toBe(0);
  }
  // This completes the 150 ms of the second visit, as the pointer is still on the button.
  await page.clock.runFor(1);
  await expect(tooltip).toContainText("Adds a copy");
  await expect.poll(() => placeOf(tooltip, target)).toBe("8 below");
  // It is clear before it fades in, too.
  await expect(tooltip.locator("..")).toHaveCSS("opacity", "1");

  await page.mouse.move(0, 0);
  await expect(tooltip.locator("..")).toHaveCSS("opacity", "0");
  await page.clock.runFor(150);
  await expect(tooltip).toHaveCount(0);
});

test("Tab opens a tooltip at once, and Escape closes it and nothing else", async ({ gallery, page }) => {
  await gallery.open("tooltips");
  // Puts the focus into the field after the button, so that Shift+Tab reaches the button from
  // there. The clock stands still by then, so the tooltip has to open without any delay.
  await page.getByLabel("Field in scope").click();
  await gallery.stopTime();
  await page.keyboard.press("Shift+Tab");
  await expect(page.getByRole("tooltip")).toHaveText("Press Escape");
  await expect(page.getByRole("button", { name: "In scope" })).toHaveAccessibleDescription("Press Escape");

  await page.clock.resume();
  await page.keyboard.press("Escape");
  await expect(page.getByRole("tooltip")).toHaveCount(0);
  // The first Escape is used up by the tooltip and does not reach the shortcut. Only the second is
  // logged.
  await expect(gallery.events("Shortcuts")).toBeEmpty();
  await page.keyboard.press("Escape");
  await expect(gallery.events("Shortcuts")).toHaveText("escape");
});

test("a tooltip flips at the edge, mirrors with the page, and closes on a press", async ({
  gallery,
  page,
}) => {
  await gallery.open("tooltips", { dir: "rtl" });
  const tooltip = page.getByRole("tooltip");
  for (const [name, place] of [
    ["At the edge", "8 above"],
    ["Export", "8 right"],
  ] as const) {
    const target = page.getByRole("button", { name });
    // The pointer stays on the button during the press, so the tooltip has to close although it is
    // still hovered.
    await target.hover();
    await expect.poll(() => placeOf(tooltip, target)).toBe(place);
    await page.mouse.down();
    await page.mouse.up();
    await expect(tooltip).toHaveCount(0);
  }
});

test("plain content gets its tooltip on hover, and a toggletip is read out on a click", async ({
  gallery,
  page,
}) => {
  await gallery.open("tooltips");
  await page.getByText("Plain text").hover();
  await expect.poll(() => placeOf(page.getByRole("tooltip"), page.getByText("Plain text"))).toBe("8 below");

  await page.getByRole("button", { name: "Privacy" }).click();
  await expect(page.locator('[aria-live="polite"]').first()).toHaveText("Only you can see this");
  // One copy is the visible tip and the other is in the live region. A press elsewhere removes the
  // tip and leaves the announced text.
  await expect(page.getByText("Only you can see this")).toHaveCount(2);
  await page.mouse.click(600, 500);
  await expect(page.getByText("Only you can see this")).toHaveCount(1);
});

test("a tooltip that code opened closes itself, and one at a point keeps its text while it fades", async ({
  gallery,
  page,
}) => {
  await gallery.open("tooltips");
  await gallery.stopTime();
  const tooltip = page.getByRole("tooltip");
  await page.getByRole("button", { name: "Copy link" }).click();
  await expect(tooltip).toHaveText("Link copied");
  await expect(tooltip.locator("..")).toHaveCSS("opacity", "1");
  // No pointer or key closes this one: it begins to fade after 2000 ms and is gone 150 ms later.
  await page.clock.runFor(2000);
  await expect(tooltip.locator("..")).toHaveCSS("opacity", "0");
  await page.clock.runFor(150);
  await expect(tooltip).toHaveCount(0);
  await page.getByRole("button", { name: "Follow the pointer" }).hover();
  await expect(tooltip.locator("..")).toHaveCSS("opacity", "1");
  await page.mouse.move(0, 0);
  await expect(tooltip.locator("..")).toHaveCSS("opacity", "0");
  // The clock is not advanced after the pointer has left, so the transparent tooltip is still
  // there and has to hold its last coordinates.
  await expect(tooltip).toHaveText(/^[\d.]+ × [\d.]+$/);
});

test("Command+Shift+K reads as each platform writes it, and does not fire in a text field", async ({
  gallery,
  page,
}) => {
  await gallery.open("tooltips");
  // The two spellings differ in order as well as in signs: the second puts Shift before Command.
  await expect(gallery.example("Shortcuts").locator("kbd > kbd")).toHaveText([
    "Ctrl",
    "Shift",
    "K",
    "⇧",
    "⌘",
    "K",
  ]);

  // `ControlOrMeta` is Meta on macOS and Control elsewhere. Of the two presses only the one on the
  // button is logged.
  await page.getByLabel("Field in scope").press("ControlOrMeta+Shift+K");
  await page.getByRole("button", { name: "In scope" }).press("ControlOrMeta+Shift+K");
  await expect(gallery.events("Shortcuts")).toHaveText("search");
});
