/*
 * Checks that a scroll view logs `at 0` on opening, and `at 1` last once the wheel has turned over
 * it.
 */
import { expect } from "@playwright/test";
import { test } from "./gallery.ts";

test("a scroll view reports where it starts and where it is scrolled to", async ({ gallery, page }) => {
  await gallery.open("scrolling");
  await expect(gallery.events("Scroll views")).toHaveText("at 0");
  await page.getByRole("button", { name: "Page 1" }).first().hover();
  await page.mouse.wheel(0, 1000);
  await expect(gallery.events("Scroll views")).toHaveText(/at 1$/);
});
