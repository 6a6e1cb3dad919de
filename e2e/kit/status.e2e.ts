/*
 * Checks what progress bars report, expose to assistive technology and animate, with the gallery's
 * event log as the record of values that have arrived.
 */
import { expect } from "@playwright/test";
import { test } from "./gallery.ts";

for (const animations of ["on", "off"] as const) {
  test(`a progress bar reports each value once it has arrived, with animations ${animations}`, async ({
    gallery,
    page,
  }) => {
    await gallery.open("status", animations === "off" ? { animations } : {});
    await expect(gallery.events("Progress")).toHaveText("40");
    // Each text is the whole log, so a value reported twice, or one from halfway, would fail.
    for (const reported of ["40, 60", "40, 60, 80"]) {
      await page.getByRole("button", { name: "Advance" }).click();
      await expect(gallery.events("Progress")).toHaveText(reported);
    }
    await expect(page.getByRole("progressbar", { name: "Uploading" })).toHaveAttribute("aria-valuenow", "80");
    // Without a current value, ARIA treats a progress bar as indeterminate.
    await expect(page.getByRole("progressbar", { name: "Waiting" })).not.toHaveAttribute("aria-valuenow");
  });
}

test("a progress bar stands still for those who prefer less motion", async ({ gallery, page }) => {
  await gallery.open("status");
  const bar = page.getByRole("progressbar", { name: "Uploading" });
  // `subtree` also counts animations on descendants and pseudo-elements.
  const motions = () => bar.evaluate((element) => element.getAnimations({ subtree: true }).length);
  await expect.poll(motions).toBeGreaterThan(1);
  await page.emulateMedia({ reducedMotion: "reduce" });
  await expect.poll(motions).toBe(0);
});
