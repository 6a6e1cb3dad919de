import { readdirSync } from "node:fs";
import { basename, join } from "node:path";
import { expect } from "@playwright/test";
import { test } from "./gallery.ts";

const sections = readdirSync(join(import.meta.dirname, "../../dev/kit_gallery/sections"))
  .filter((file) => file.endsWith(".tsx"))
  .map((file) => basename(file, ".tsx"));

const LOOKS = [
  { theme: "light", dir: "ltr" },
  { theme: "dark", dir: "ltr" },
  { theme: "light", dir: "rtl" },
] as const;

for (const section of sections) {
  test(`the ${section} section meets WCAG AA in every look`, async ({ gallery, page }) => {
    for (const look of LOOKS) {
      const name = `${section}_${look.theme}_${look.dir}`;
      await gallery.open(section, look);
      await page.screenshot({ path: `out/kit_screenshots/${name}.png`, fullPage: true });
      expect.soft(await gallery.accessibilityViolations(), name).toEqual([]);
    }
  });
}
