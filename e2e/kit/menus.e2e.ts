/*
 * Checks menus by the roles and names they expose and by where the keys move the focus. One test
 * uses the mouse on a regular menu, the other walks through a keyboard menu in a single chain,
 * where each key starts from the row that the previous one reached.
 */
import { expect } from "@playwright/test";
import { test } from "./gallery.ts";

test("a menu's rows take their role from the menu, and a cut label gets a tooltip", async ({
  gallery,
  page,
}) => {
  await gallery.open("menus");
  const menu = page.getByRole("menu", { name: "regular", exact: true });
  const poster = menu.getByRole("menuitem", { name: "Poster", exact: true });
  await expect(poster).toHaveAccessibleDescription("42 × 59.4 cm");
  await poster.click();
  await expect(gallery.events("Menus")).toHaveText("poster");

  await menu.getByRole("menuitem", { name: "Make a copy" }).hover();
  // The tooltip carries the full text of the label that is cut short in its row. Hidden ones are
  // included, so it need not be exposed to assistive technology.
  await expect(page.getByRole("tooltip", { includeHidden: true })).toHaveText(
    "Make a copy of this design in another folder",
  );
  await expect(gallery.example("Navigation").getByRole("navigation").getByRole("link")).toHaveCount(3);
});

test("a keyboard menu's keys skip dividers and disabled rows, and go in and out of a row's controls", async ({
  gallery,
  page,
}) => {
  await gallery.open("menus");
  const menu = page.getByRole("list", { name: "Edit" });
  // Starts on a link outside the menu, so that the first Tab enters it.
  await gallery.example("Navigation").getByRole("link", { name: "Help" }).focus();

  // The arrows move between rows. Enter goes into the controls of Zoom, where Tab circles from Fit
  // to Fill and back, and Escape returns to the row. At the end, the arrows wrap from Help to Copy
  // and back.
  for (const [key, role, name] of [
    ["Tab", "button", /^Copy/],
    ["ArrowDown", "button", "Show rulers"],
    ["ArrowDown", "button", "Zoom"],
    ["Enter", "button", /^Fit/],
    ["Tab", "button", /^Fill/],
    ["Tab", "button", /^Fit/],
    ["Escape", "button", "Zoom"],
    ["End", "link", "Help"],
    ["ArrowDown", "button", /^Copy/],
    ["ArrowUp", "link", "Help"],
  ] as const) {
    await page.keyboard.press(key);
    await expect(menu.getByRole(role, { name }), key).toBeFocused();
  }
  // Exactly one element may be in the Tab order, the row that had the focus last. A second match
  // would make this assertion fail.
  await expect(menu.locator('[tabindex="0"]')).toHaveText("Help");
});
