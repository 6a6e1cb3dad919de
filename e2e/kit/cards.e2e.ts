/*
 * Checks how cards in the gallery divide presses, hover and focus between themselves and the
 * controls inside them. The event lists show who received a press, and in what order. Each test
 * opens the page anew, but the steps within a test share pointer, focus and event lists, so later
 * expectations include earlier entries.
 */
import { expect } from "@playwright/test";
import { test } from "./gallery.ts";
import { rectOf } from "./geometry.ts";

test.beforeEach(({ gallery }) => gallery.open("cards"));

test("pressing cards", async ({ gallery, page }) => {
  await test.step("a click, Enter or Space selects exactly one card, and never a disabled one", async () => {
    const card = (name: string) => page.getByRole("button", { name });
    // The locator is strict, so reading its name fails when two cards are selected at once. That
    // is how each check below also proves there is exactly one.
    const selected = gallery.example("Selection").getByRole("button", { pressed: true });

    await card("Meadow").click();
    await expect(selected).toHaveAccessibleName("Meadow");
    // The click left the focus on Meadow, and Tab moves it on to Lagoon.
    await page.keyboard.press("Tab");
    await page.keyboard.press("Enter");
    await expect(selected).toHaveAccessibleName("Lagoon");
    await card("Sunrise").press("Space");
    await expect(selected).toHaveAccessibleName("Sunrise");

    // Forced, because Playwright would otherwise wait for the disabled card to become enabled. Its
    // name must then be missing from the list below.
    await card("Dusk").click({ force: true });
    await card("Dusk").press("Enter");
    await expect(gallery.events("Selection")).toHaveText("Meadow, Lagoon, Sunrise");
  });

  await test.step("a button in the content takes its own clicks, and the rest of the content is the card's", async () => {
    await page.getByRole("button", { name: "Print" }).click();
    // Forcing skips the check that the text itself receives the click, since the card may take it
    // instead. The poster entry shows that it did.
    await page.getByText("at rest").click({ force: true });
    await expect(gallery.events("Decorated")).toHaveText("print, poster");
  });

  await test.step("a link card navigates unless it is disabled", async () => {
    await page.getByRole("link", { name: "Templates" }).click();
    await page.getByRole("link", { name: "Archive" }).click({ force: true });
    expect(await gallery.hash()).toBe("#templates");
  });
});

test("what follows the pointer over a card", async ({ gallery, page }) => {
  await test.step("hover or keyboard focus reveals a decoration, which takes its own clicks", async () => {
    const card = page.getByRole("group", { name: "Spring launch" });
    const duplicate = card.getByRole("button", { name: "Duplicate" });
    // On the ancestor axis the last match is the farthest one, so this finds the outermost span
    // around the button, the element whose opacity changes.
    const decoration = duplicate.locator("xpath=ancestor::span[last()]");
    await expect(card).toHaveAccessibleDescription("Edited yesterday");
    await expect(decoration).toHaveCSS("opacity", "0");

    await card.getByRole("button", { name: "Spring launch" }).click();
    await expect(decoration).toHaveCSS("opacity", "1");
    const [outer, inner] = [await rectOf(card), await rectOf(decoration)];
    // The decoration sits 8 pixels in from the card's left and top edges.
    expect([inner.left - outer.left, inner.top - outer.top]).toEqual([8, 8]);
    await duplicate.click();
    // Pressing the decoration adds one entry only, so it did not open the card a second time.
    await expect(gallery.events("Decorated")).toHaveText("open, duplicate");

    // The focus that a click left behind does not count.
    await page.mouse.move(0, 0);
    await expect(decoration).toHaveCSS("opacity", "0");
    // Moves the focus by keyboard while the pointer is away, so only the focus can have revealed
    // the decoration.
    await page.keyboard.press("Shift+Tab");
    await expect(decoration).toHaveCSS("opacity", "1");
  });

  await test.step("the content of a card can follow hover, press and focus", async () => {
    await page.getByRole("button", { name: "Poster" }).hover();
    // The match is exact because the longer texts of the later states contain this word as well.
    await expect(page.getByText("hovered", { exact: true })).toBeVisible();
    await page.mouse.down();
    await expect(page.getByText("hovered and focused and pressed")).toBeVisible();
    await page.mouse.up();
    await expect(page.getByText("hovered and focused", { exact: true })).toBeVisible();

    // A press ends with the pointer's leaving, since its release elsewhere is never seen.
    await page.mouse.down();
    await page.mouse.move(0, 0);
    await expect(page.getByText("focused", { exact: true })).toBeVisible();
  });
});
