/*
 * Builds a page from an entry of its own and checks lists in it that already have content:
 * downloads, and recently used sizes. The build runs once before the tests, and the part of the
 * address after `#` chooses what the page shows. Each test loads the page afresh, so entries
 * removed by one are back for the next.
 */
import { join } from "node:path";
import { pathToFileURL } from "node:url";
import { expect, test } from "@playwright/test";
import { accessibilityViolations } from "#e2e/accessibility.ts";
import { ACCEPTED_VIOLATIONS } from "#e2e/scripted_host.ts";
import { OUT } from "../../scripts/build/common.ts";
import { inBothDirections } from "../../scripts/build/pages/page_files.ts";
import { pagesConfig } from "../../scripts/build/pages/pages_config.ts";
import { runBuild } from "../../scripts/build/run_build.ts";

// One worker runs them all, so that the page is built once.
test.describe.configure({ mode: "default" });

const folder = join(OUT, "filled_lists");
/**
 * The folder `lists` comes from the page name given to the build below, so the two must change
 * together.
 */
const PAGE = pathToFileURL(join(folder, "lists", "index.page.html")).href;

test.beforeAll(async () => {
  const entry = join(import.meta.dirname, "filled_lists", "entry.tsx");
  const files = inBothDirections({ kind: "page", page: {}, isIntegration: false });
  await runBuild([pagesConfig({ pages: [{ name: "lists", entry, files }], folder })]);
});

test("the downloads list shows each entry's state, and lets go of one or of all", async ({ page }) => {
  await page.goto(`${PAGE}#downloads`);
  const dialog = page.getByRole("dialog", { name: "Downloads" });
  const entries = dialog.getByRole("listitem");
  await expect(entries).toHaveText([
    /MP4 Video - A talk .*Downloading/,
    "PNG - Posterjust nowShow in Finder",
    "PDF Standardjust nowShow in Finder",
  ]);
  await expect(entries.first().getByRole("progressbar")).toHaveAttribute("aria-valuenow", "40");
  // Polls, because a single check could come before the page has settled.
  await expect.poll(() => accessibilityViolations(page, ACCEPTED_VIOLATIONS)).toEqual([]);

  await entries.nth(1).getByRole("button", { name: "Show in Finder" }).click();
  // The button finds out that the file is gone, and only then is the entry's removal used.
  await expect(entries.nth(1)).toContainText("File moved or missing");
  await entries.nth(1).getByRole("button", { name: "Remove download" }).click();
  // Locators are resolved anew on each use, so after the removal the PDF has moved up to second
  // place. It must still offer its own file, untouched by what happened to its neighbour.
  await expect(entries).toHaveText([/MP4/, /PDF.*Show in Finder$/]);

  const clearAll = dialog.getByRole("button", { name: "Clear all" });
  await clearAll.click();
  await expect(dialog.getByRole("heading", { name: "No downloads found" })).toBeVisible();
  await expect(clearAll).toBeDisabled();
});

test("the custom-size form offers three recent sizes, until it has suggestions", async ({ page }) => {
  await page.goto(`${PAGE}#recent`);
  const offers = page.getByRole("listitem");
  await expect(offers).toHaveText(["100 × 100 px", "1000 × 500 px", "1200 × 300 mm"]);
  // The last offer is the one in millimetres, and choosing it passes on its numbers together with
  // where they came from.
  await offers.last().getByRole("button").click();
  await expect(page.locator("output")).toHaveText("1200 by 300, suggested_custom_size");

  // A size of 1080 by 1080 has suggestions, and these take the place of the recent sizes.
  for (const name of ["Width", "Height"]) await page.getByRole("spinbutton", { name }).fill("1080");
  await expect(offers).toHaveText([/Instagram Post/, /Facebook Video/]);
});

for (const [convertsUnits, hint] of [
  [false, ""],
  [true, /automatically convert the width and height/],
] as const) {
  // The flag sits behind a getter with an empty setter, so a later assignment to `window.flags`
  // has no effect. The init script must be added before `goto`, as it runs ahead of the page's own
  // scripts only in pages loaded afterwards.
  test(`the units field ${convertsUnits ? "says" : "does not say"} that it converts`, async ({ page }) => {
    // The page's boot script would put its own flags in their place.
    await page.addInitScript(
      (e1b5965) => void Object.defineProperty(window, "flags", { get: () => ({ e1b5965 }), set() {} }),
      convertsUnits,
    );
    await page.goto(`${PAGE}#recent`);
    await expect(page.getByRole("combobox", { name: "Units: px" })).toHaveAccessibleDescription(hint);
  });
}
