/*
 * Checks how stacked layers cover the page, and which of them a press closes. One test follows a
 * modal layer and a nested one from opening to removal, and then tries a layer that is open from
 * its first render.
 */
import { expect } from "@playwright/test";
import { test } from "./gallery.ts";

test("a modal layer makes the page inert until a press outside it and its nested layers", async ({
  gallery,
  page,
}) => {
  const inertPage = page.locator("[inert] main");
  const modal = page.getByRole("region", { name: "modal" });
  const nested = page.getByRole("region", { name: "nested" });
  await gallery.open("layers");

  await page.getByRole("button", { name: "Open modal" }).click();
  await expect(inertPage).toHaveCount(1);
  await page.getByRole("button", { name: "Open nested" }).click();
  await expect(nested).toHaveCSS("color-scheme", "dark");
  await expect(modal).toHaveCSS("color-scheme", "light");

  // A press inside the nested layer closes nothing. The next one, on the modal layer, is outside
  // the nested layer alone and closes just that.
  await nested.click();
  await modal.getByText("The modal layer").click({ position: { x: 20, y: 20 } });
  await expect(nested).toBeHidden();
  await expect(modal).toBeVisible();

  await page.mouse.click(5, 5);
  await expect(modal).toBeHidden();
  await expect(inertPage).toHaveCount(0);
  // Closing must also remove the helper elements that the layers put into the page.
  await expect(page.locator("[data-is-layer-marker]")).toHaveCount(0);

  await test.step("one that is open from the first render covers its page as well", async () => {
    await page.getByRole("button", { name: "Toggle a covered page" }).click();
    await expect(page.locator("[inert]")).toHaveText("The covered page");
  });
});
