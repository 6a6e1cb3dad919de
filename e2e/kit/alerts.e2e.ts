/*
 * Checks which messages of the gallery's alerts page reach a screen reader, and how error
 * boundaries contain a failure and recover. The steps share one opened page, so the announcement
 * region still holds the first message when the later one arrives.
 */
import { expect } from "@playwright/test";
import { test } from "./gallery.ts";

test("alerts and error boundaries", async ({ gallery, page }) => {
  await gallery.open("alerts");

  await test.step("only what is critical is announced, and an alert can be dismissed", async () => {
    await expect(page.locator("#pelko-a11y-fallback-assertive")).toHaveText(
      "Upload failed. Check your connection.",
    );
    await expect(gallery.example("Field messages").getByRole("alert")).toHaveText(/^The width is too small/);

    const update = page.getByRole("note").filter({ hasText: "An update is ready" });
    await update.getByRole("button", { name: "Dismiss" }).click();
    await expect(update).toBeHidden();
  });

  await test.step("a text that comes late is announced then", async () => {
    // The match is by containment, because the region may still hold the earlier announcement next
    // to this one.
    await page.getByRole("button", { name: "Find out why" }).click();
    await expect(page.locator("#pelko-a11y-fallback-assertive")).toContainText("The disk is full.");
  });

  await test.step("an error boundary keeps a failure to itself unless told to pass it on, and can start over", async () => {
    await page.getByRole("button", { name: "Break a part" }).click();
    await expect(page.getByText("This part failed.")).toBeVisible();

    await page.getByRole("button", { name: "Break it all" }).click();
    await page.getByRole("button", { name: "Start over" }).click();
    // Both buttons are back, so starting over at the outer boundary has restored the inner part as
    // well.
    await expect(gallery.example("Error boundaries").getByRole("button")).toHaveText([
      "Break a part",
      "Break it all",
    ]);
    // There were two failures and there are exactly two entries, so the first failure did not
    // reach the outer boundary too.
    await expect(gallery.events("Error boundaries")).toHaveText("inner, outer");
  });

  await test.step("the studio's apology offers to try again", async () => {
    await page.getByRole("button", { name: "Break for a while" }).click();
    await expect(gallery.example("Trying again")).toContainText("There was an issue on our end. Try again.");
    await gallery.example("Trying again").getByText("Try again.").click();
    await expect(page.getByRole("button", { name: "Break for a while" })).toBeVisible();
    await expect(gallery.events("Trying again")).toHaveText("retry");
  });
});
