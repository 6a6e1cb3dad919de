/*
 * Checks in a browser how popovers close, take their size and handle focus, and how suggestions
 * and the search bar share the keyboard with their field. Each test starts on the gallery's
 * `popovers` page, acts through the mouse and the keyboard, and then compares the page with the
 * event log that the gallery shows for an example. That log holds a whole test's events in order,
 * so an extra report fails a test just as a missing one does.
 */
import { expect } from "@playwright/test";
import { test } from "./gallery.ts";
import { placeOf, rectOf } from "./geometry.ts";

test.beforeEach(({ gallery }) => gallery.open("popovers"));

test("a popover reports an outside press and Escape, but leaves its trigger's press alone", async ({
  gallery,
  page,
}) => {
  const trigger = page.getByRole("button", { name: "Design types" });
  const popover = page.getByRole("dialog");
  // Three rounds leave only two entries in the log: the press on the trigger closes the popover
  // without a report, while the press elsewhere and Escape are logged as `outside` and `escape`.
  for (const close of [
    () => trigger.click(),
    () => page.mouse.click(900, 600),
    () => page.keyboard.press("Escape"),
  ]) {
    await trigger.click();
    await expect(trigger).toHaveAttribute("aria-expanded", "true");
    await expect(popover.getByRole("button", { name: "Poster" })).toBeFocused();
    await close();
    await expect(popover).toHaveCount(0);
  }
  await expect(gallery.events("Popovers")).toHaveText("outside, escape");
  await expect(trigger).toBeFocused();
});

test("a popover is as wide as its trigger, and scrolls in the room that a short window leaves", async ({
  gallery,
  page,
}) => {
  const trigger = page.getByRole("button", { name: "Design types" });
  const popover = page.getByRole("dialog");
  await trigger.click();
  // The window shrinks while the popover is open, so it has to adapt in place. Its bottom ends at
  // 392, which is 400 less a gap of 8.
  await page.setViewportSize({ width: 800, height: 400 });
  await expect.poll(() => rectOf(popover)).toMatchObject({ width: 200, bottom: 392 });
  expect(await placeOf(popover, trigger)).toBe("8 below");
  await gallery.expectAccessibleWith(popover);

  // Focusing a button further down scrolls the popover's own box, yet its title has to remain in
  // view.
  await popover.getByRole("button", { name: "Flyer" }).focus();
  await expect.poll(() => popover.evaluate(({ scrollTop }) => scrollTop)).toBeGreaterThan(0);
  await expect(popover.getByText("Create a design")).toBeInViewport();

  // Forced colours drop the shadow that is otherwise its edge.
  await page.emulateMedia({ forcedColors: "active" });
  await expect(popover).toHaveCSS("border-top-width", "1px");
});

test("a backdrop takes the outside press for itself", async ({ gallery, page }) => {
  await page.getByRole("button", { name: "With an arrow" }).click();
  await expect(page.getByRole("dialog")).toBeVisible();
  // `force` skips Playwright's check that the button itself would receive the press, which the
  // backdrop prevents. That no dialog is left shows that the press did not open the button's own
  // popover either.
  await page.getByRole("button", { name: "Design types" }).click({ force: true });
  await expect(gallery.events("Popovers")).toHaveText("outside");
  await expect(page.getByRole("dialog")).toHaveCount(0);
});

test("suggestions under a search box", async ({ page }) => {
  await test.step("suggestions stay while Tab moves through them, and go when it leaves", async () => {
    const suggestion = page.getByRole("button", { name: "Flyer" });
    await page.getByLabel("Attached").fill("f");
    await page.keyboard.press("Tab");
    await page.keyboard.press("Tab");
    await expect(suggestion).toBeFocused();
    await page.keyboard.press("Tab");
    await expect(suggestion).toHaveCount(0);
  });

  await test.step("suggestions in a popover leave the focus in the field, and go when the window loses it", async () => {
    const field = page.getByLabel("In a popover");
    // Typing key by key matters: if the popover took the focus after the first letter, the rest of
    // `post` would miss the field.
    await field.pressSequentially("post");
    await expect(field).toHaveValue("post");
    await page.getByRole("button", { name: "Postcard" }).click();
    await expect(field).toHaveValue("post");
    await page.evaluate(() => window.dispatchEvent(new Event("blur")));
    await expect(page.getByRole("button", { name: "Postcard" })).toHaveCount(0);
  });
});

test("the search bar hands its keys on, but moves only through results", async ({ gallery, page }) => {
  const field = gallery
    .example("Search bar")
    .getByRole("searchbox", { name: "What would you like to create?" });
  await expect(field).toHaveValue("Custom size");
  await page.keyboard.press("Escape");
  await expect(field).toHaveValue("");

  // ArrowDown is pressed once for each query, but the log gets a single `down`. The Enter that
  // works the Clear button empties the field without a second `submit` or `cancel`.
  for (const query of ["nothing", "Post"]) {
    await field.fill(query);
    await page.keyboard.press("ArrowDown");
  }
  await page.keyboard.press("Enter");
  await gallery.example("Search bar").getByRole("button", { name: "Clear" }).press("Enter");
  await expect(field).toHaveValue("");
  await expect(gallery.events("Search bar")).toHaveText("cancel, down, submit");
});
