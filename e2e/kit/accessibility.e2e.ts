/*
 * Opens the entire gallery in three combinations of theme and text direction, and expects no
 * accessibility violations in any, with animations off and the page unscrolled.
 */
import { expect } from "@playwright/test";
import { test } from "./gallery.ts";

const LOOKS = [
  { theme: "light", dir: "ltr" },
  { theme: "dark", dir: "ltr" },
  { theme: "light", dir: "rtl" },
] as const;

for (const look of LOOKS) {
  test(`the whole gallery meets WCAG AA, ${look.theme} and ${look.dir}`, async ({ gallery, page }) => {
    test.slow();
    await gallery.openAll({ ...look, animations: "off" });
    expect(await page.evaluate(() => scrollY)).toBe(0);
    expect(await gallery.accessibilityViolations()).toEqual([]);
  });
}
