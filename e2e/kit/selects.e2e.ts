/*
 * Works the kit's selects by keyboard and mouse: single and multiple choice, an autocomplete and a
 * list with a search box, also in a short window. The tests find a trigger by its label, open its
 * list, and then read the options, the focus and the event log. While the keys move through a
 * plain list the focus stays on the trigger, so the active option is read from the trigger's ARIA
 * relation and not from the focus. Steps that share a page close their list before the next one
 * starts.
 */
import { expect, type Page } from "@playwright/test";
import { test } from "./gallery.ts";

/**
 * Without `exact`, Playwright takes a name as a case-insensitive substring, and a label contained
 * in another one would match both.
 */
const select = (page: Page, name: string) => page.getByRole("combobox", { name, exact: true });

/** The option that the focused element points assistive technology to. */
function activeOptionText(page: Page): Promise<string | undefined> {
  // Gives undefined when the focused element points to no option, which is how a closed list shows
  // in the keyboard test.
  return page.evaluate(() => document.activeElement?.ariaActiveDescendantElement?.textContent.trim());
}

async function closeList(page: Page): Promise<void> {
  // Waiting until the list is hidden keeps the next step from acting on one that is still closing.
  await page.keyboard.press("Escape");
  await expect(page.getByRole("listbox")).toBeHidden();
}

test("a select works by keyboard alone", async ({ gallery, page }) => {
  await gallery.open("selects");
  const units = select(page, "Units");
  await units.focus();

  // Each row holds a key, the option that is active after it and the text that the trigger then
  // shows. ArrowUp opens the list at `cm`, and ArrowDown at `px` even though `mm` is selected.
  // Space chooses `in` and leaves the list open, whereas Enter on `mm` chooses and closes. Enter
  // on `pt` changes nothing, so that option cannot be chosen. Rows build on each other and cannot
  // be reordered.
  for (const [key, active, value] of [
    ["ArrowUp", "cm", /Select an option/],
    ["Home", "px", /Select an option/],
    ["ArrowDown", "in", /Select an option/],
    ["Space", "in", "in"],
    ["ArrowDown", "pt", "in"],
    ["Enter", "pt", "in"],
    ["ArrowDown", "mm", "in"],
    ["Enter", undefined, "mm"],
    ["Enter", "mm", "mm"],
    ["Enter", undefined, "mm"],
    ["ArrowDown", "px", "mm"],
  ] as const) {
    await page.keyboard.press(key);
    // The key is passed as the message, so that a failure tells which row it belongs to.
    await expect.poll(() => activeOptionText(page), key).toBe(active);
    await expect(units.getByText(value)).toBeVisible();
  }
  // Active and selected are separate: `px` is active here, while `mm` remains the selected option.
  await expect(page.getByRole("option", { selected: true })).toHaveText("mm");

  await page.keyboard.press("Tab");
  await expect(select(page, "Font size")).toBeFocused();
  // Enter on the option that is already selected logs a `close` but no second `mm`. The last
  // `close` comes from Tab, which also moves on to the next select.
  await expect(gallery.events("Single choice")).toHaveText("open, in, mm, close, open, close, open, close");
});

test("a click chooses, closes and leaves the focus on the trigger", async ({ gallery, page }) => {
  await gallery.open("selects");
  await select(page, "Units").click();
  await page.getByRole("option", { name: "cm" }).click();
  await expect(page.getByRole("listbox")).toBeHidden();
  await expect(select(page, "Units")).toBeFocused();
  // A click logs `close` before the value, the reverse of Enter in the test above.
  await expect(gallery.events("Single choice")).toHaveText("open, close, cm");

  await select(page, "Disabled").press("ArrowDown");
  await expect(select(page, "Disabled")).toHaveAttribute("aria-expanded", "false");
});

test("long lists, several choices and suggestions", async ({ gallery, page }) => {
  await gallery.open("selects");

  await test.step("a long list keeps the active option in view", async () => {
    await select(page, "Font size").press("Enter");
    await expect(page.getByRole("option", { name: "40 pt" })).toBeInViewport({ ratio: 0.95 });
    await gallery.expectAccessibleWith(page.getByRole("listbox"));
    await page.keyboard.press("Home");
    // `exact` is needed because `1 pt` is also the end of a name such as `11 pt`.
    await expect(page.getByRole("option", { name: "1 pt", exact: true })).toBeInViewport({ ratio: 0.95 });
    await closeList(page);
  });

  await test.step("several options can be selected", async () => {
    await select(page, "Days").click();
    await expect(page.getByRole("listbox", { name: "Days" })).toHaveAttribute("aria-multiselectable", "true");
    await page.getByRole("option", { name: "Tuesday" }).click();
    await page.getByRole("option", { name: "Monday" }).click();
    // The list stays open between the clicks. `Friday` was selected from the start, and `Monday`
    // is not selected after its click. `Tuesday` was added later than `Friday` but comes first, so
    // the order is that of the list and not that of the choices.
    await expect(page.getByRole("option", { selected: true })).toHaveText(["Tuesday", "Friday"]);
    await expect(select(page, "Days")).toContainText("Tuesday, Friday");
    await closeList(page);
  });

  await test.step("an autocomplete suggests while typing, and closes on a choice or Escape", async () => {
    const city = select(page, "City");
    await page.getByRole("button", { name: "Go to the field" }).click();
    await expect(city).toBeFocused();
    await city.pressSequentially("new ");
    await expect(page.getByRole("option")).toHaveText(["New Delhi", "New York"]);
    await page.getByRole("option", { name: "New York" }).click();
    await expect(city).toHaveValue("New York");
    await expect(page.getByRole("listbox")).toBeHidden();

    // This leaves `New Yor`, which brings the suggestions back, now with a single match.
    await city.press("Backspace");
    await expect(page.getByRole("option")).toHaveText(["New York"]);
    await city.press("Escape");
    await expect(page.getByRole("listbox")).toBeHidden();
  });
});

test("a search narrows the groups, says when nothing is left, and returns the focus", async ({
  gallery,
  page,
}) => {
  await gallery.open("selects");
  await select(page, "Format").click();
  const search = page.getByRole("searchbox", { name: "Search options" });
  await expect(search).toBeFocused();
  await expect(page.getByRole("option", { name: "Poster 42 × 59.4 cm" })).toBeVisible();
  await gallery.expectAccessibleWith(search);

  await page.keyboard.type("zzz");
  await expect(page.getByText("No results for ‘zzz’", { exact: true })).toBeVisible();
  // The message goes to a polite live region as well, since the focus remains in the search box
  // and would not lead a screen reader to it.
  await expect(page.locator("#pelko-a11y-fallback-polite")).toContainText("No results for ‘zzz’");

  await search.fill("res");
  // Matching ignores case and accents and looks inside words: `res` is found in `Résumé` and in
  // `Presentation`.
  await expect(page.getByRole("option")).toHaveText(["Résumé", "Presentation"]);
  await expect(page.getByRole("group", { name: "Screen" }).getByRole("option")).toHaveCount(1);
  await page.keyboard.press("ArrowDown");
  await expect(select(page, "Format")).toHaveCSS("outline-style", "solid");
  await page.keyboard.press("Enter");
  await expect(select(page, "Format")).toContainText("Presentation");
  await expect(select(page, "Format")).toBeFocused();

  // Each round relies on the one before having put the focus back on the trigger, where Enter
  // opens the list again. Unlike in the list without a search box, Tab returns to the trigger here
  // and does not move on.
  for (const key of ["Escape", "Tab"]) {
    await page.keyboard.press("Enter");
    await expect(search).toBeFocused();
    await page.keyboard.press(key);
    await expect(select(page, "Format")).toBeFocused();
    await expect(search).toBeHidden();
  }
});

test("a trigger's tooltip makes way for its list, which gets the first Escape", async ({ gallery, page }) => {
  await gallery.open("selects");
  await select(page, "Available cameras").focus();
  // Leaving and coming back makes the focus arrive by a real Tab press and not by a call to
  // `focus()`.
  await page.keyboard.press("Shift+Tab");
  await page.keyboard.press("Tab");
  await expect(page.getByRole("tooltip")).toHaveText("Camera");
  await page.keyboard.press("Enter");
  await expect(page.getByRole("listbox")).toBeVisible();
  await expect(page.getByRole("tooltip")).toBeHidden();
  await closeList(page);
});

test("a list fits a short window below its title", async ({ gallery, page }) => {
  await page.setViewportSize({ width: 800, height: 320 });
  await gallery.open("selects", { animations: "off" });
  await select(page, "Days").click();

  for (const [key, day] of [
    ["End", "Sunday"],
    ["Home", "Monday"],
  ] as const) {
    await page.keyboard.press(key);
    // A ratio of 1 asks for the whole option, so the list has to scroll fully to both of its ends.
    await expect(page.getByRole("option", { name: day })).toBeInViewport({ ratio: 1 });
  }
});

test("labels that fit a list as wide as its trigger get no tooltip", async ({ gallery, page }) => {
  await gallery.open("selects", { animations: "off" });
  await select(page, "As wide as its list").click();
  await page.getByRole("option", { name: "mm" }).hover();
  await gallery.stopTime();
  await page.getByRole("option", { name: "cm" }).hover();
  // Two seconds are far more than the 150 ms after which hovering opens a tooltip elsewhere in the
  // kit, so its absence is not just a matter of looking too early.
  await page.clock.runFor(2000);
  await expect(page.getByRole("tooltip")).toHaveCount(0);
});
