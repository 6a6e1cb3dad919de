/*
 * Pins a note to a button inside a scrolling box and checks that it moves and disappears along
 * with that button.
 */
import { expect } from "@playwright/test";
import { test } from "./gallery.ts";
import { placeOf } from "./geometry.ts";

test("content at a handle knows a press on it, follows it as it scrolls, and hides with it", async ({
  gallery,
  page,
}) => {
  const button = page.getByRole("button", { name: "Pin a note" });
  const note = page.getByRole("note");
  const scrollTo = (top: number) =>
    page.getByTestId("scroller").evaluate((box, to) => box.scrollTo(0, to), top);
  await gallery.open("anchoring");

  await button.click();
  await expect(note).toBeVisible();
  // The second press lands on the handle, so it must be reported as the reference and not as a
  // press elsewhere.
  await button.click();
  await expect(gallery.events("At a handle, in a scrolling box")).toHaveText("reference");

  await scrollTo(40);
  await expect.poll(() => placeOf(note, button)).toBe("4 below");
  await scrollTo(400);
  await expect(note).toBeHidden();
});
