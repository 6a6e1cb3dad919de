import { expect } from "@playwright/test";
import { test } from "./gallery.ts";

test("only what is critical is announced, and an alert can be dismissed", async ({ gallery, page }) => {
  await gallery.open("alerts");
  await expect(page.locator("#pelko-a11y-fallback-assertive")).toHaveText(
    "Upload failed. Check your connection.",
  );
  await expect(gallery.example("Field messages").getByRole("alert")).toHaveText(/^The width is too small/);

  const update = page.getByRole("note").filter({ hasText: "An update is ready" });
  await update.getByRole("button", { name: "Dismiss" }).click();
  await expect(update).toBeHidden();
});
