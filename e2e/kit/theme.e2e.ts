/*
 * Checks which colours a theme gives to surfaces and text when the system's colour scheme, its
 * contrast or forced colours change. The tests emulate a system setting or open the gallery with a
 * theme option, and then compare computed styles, which browsers return as `rgb()` strings. The
 * last test checks that the web font covers several scripts.
 */
import { expect } from "@playwright/test";
import { test } from "./gallery.ts";

const LIGHT_SURFACE = "rgb(255, 255, 255)";
const DARK_SURFACE = "rgb(22, 23, 29)";

test("an adaptive theme follows the system, and a fixed one does not", async ({ gallery, page }) => {
  const main = page.getByRole("main");
  await page.emulateMedia({ colorScheme: "dark" });
  await gallery.open("colors", { theme: "adaptive" });
  await expect(main).toHaveCSS("background-color", DARK_SURFACE);
  await expect(page.locator("html")).toHaveCSS("color-scheme", "dark");

  // The page is not opened again, so the theme has to follow the change while it is running.
  await page.emulateMedia({ colorScheme: "light" });
  await expect(main).toHaveCSS("background-color", LIGHT_SURFACE);
  await expect(page.locator("html")).toHaveCSS("color-scheme", "light");

  // The system is still set to light here, which makes the dark surface the theme's own doing.
  await gallery.open("colors", { theme: "dark" });
  await expect(main).toHaveCSS("background-color", DARK_SURFACE);
});

test("a nested theme maps the appearances that it names, and takes the rest from around it", async ({
  gallery,
  page,
}) => {
  const inner = page.getByText("Light in a light page");
  await gallery.open("colors");
  await expect(page.getByText("Always dark")).toHaveCSS("color-scheme", "dark");
  await expect(inner).toHaveCSS("background-color", LIGHT_SURFACE);

  // High contrast makes the appearance "light", of which the inner theme says nothing.
  await gallery.open("colors", { contrast: "high" });
  await expect(inner).toHaveCSS("background-color", DARK_SURFACE);
});

test("forced colours tell disabled and selected buttons apart, and give surfaces an edge", async ({
  gallery,
  page,
}) => {
  await page.emulateMedia({ forcedColors: "active" });
  await gallery.open("buttons", { animations: "off" });
  const looks = await Promise.all(
    [":not([aria-disabled=true], [aria-pressed=true])", "[aria-disabled=true]", "[aria-pressed=true]"].map(
      (state) =>
        page
          .locator(`button${state}`)
          .first()
          .evaluate((button) => getComputedStyle(button).color),
    ),
  );
  expect(new Set(looks).size).toBe(3);

  await gallery.open("cards", { animations: "off" });
  const cardCover = gallery.example("Selection").getByRole("button", { pressed: true });
  // The pattern asks for an alpha of 0, as in `rgba(0, 0, 0, 0)`: an opaque cover would hide the
  // selected card.
  await expect(cardCover).toHaveCSS("background-color", /, 0\)$/);

  await gallery.open("dialogs", { animations: "off" });
  await page.getByRole("button", { name: "Close tabs" }).click();
  await expect(page.getByRole("dialog").locator("> div > div").last()).toHaveCSS("border-top-width", "1px");
});

test("Inter has the letters of Vietnamese, Cyrillic and Greek", async ({ gallery, page }) => {
  await gallery.open("colors");
  // Loading resolves with the font faces that cover the given text. Each letter is asked for alone
  // and has to find exactly one, while a script without a face would give 0.
  for (const letter of "ệЖλ")
    expect(
      await page.evaluate(
        async (text) => (await document.fonts.load('1em "Inter Variable"', text)).length,
        letter,
      ),
    ).toBe(1);
});
