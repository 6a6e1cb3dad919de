/*
 * Opens the built page files in a browser and checks that they render in the right language and
 * direction. Sample files are run one after another for each page, from disk or, for integration
 * files, through the service. Further tests ask for a locale in the address and compare it with
 * the one shown, and the last switches the colour scheme under a preloaded skeleton.
 */
import { join } from "node:path";
import { pathToFileURL } from "node:url";
import { expect, type Page } from "@playwright/test";
import { BASE_URL } from "#dev/service/service.ts";
import { watchProblems } from "#e2e/page_problems.ts";
import { DIST } from "../../scripts/build/common.ts";
import { REAL_BASE } from "../../scripts/build/pages/default_bootstraps.ts";
import { PAGES } from "../../scripts/build/pages/page_files.ts";
import { test } from "./served_page.ts";

const fileUrl = (path: string) => pathToFileURL(join(DIST, "renderer", path)).href;

/** Opens a page file and waits until its page has rendered. */
async function start(page: Page, url: string): Promise<void> {
  await page.goto(url);
  await expect(page.locator("#root > [class]").first()).toBeAttached();
}

for (const { name, files } of PAGES) {
  test(`every sample file of ${name} starts by itself`, async ({ context }) => {
    // Files that carry the real base bootstrap are left out; the comparison is by identity with
    // that one object.
    for (const file of files.filter(({ bootstrap }) => bootstrap.base !== REAL_BASE)) {
      await test.step(file.name, async () => {
        // A page for each, since leaving the control bar's would have to wait for its before-unload listener.
        const page = await context.newPage();
        // The watcher is attached before the navigation, so that errors from the very start of the
        // page count too.
        const problems = watchProblems(page);
        const path = `${name}/${file.name}`;
        await start(page, file.isIntegration ? `${BASE_URL}/local/${path}` : fileUrl(path));
        await expect(page.locator("html")).toHaveAttribute("lang", file.defaultLocale);
        await expect(page.locator("html")).toHaveCSS("direction", file.direction);
        // The global must exist in integration files and be absent from the others.
        expect(await page.evaluate(() => "__batch_chunks_metrics__" in globalThis)).toBe(file.isIntegration);
        expect(problems).toEqual([]);
        await page.close();
      });
    }
  });
}

// An unknown locale falls back to en, and index.html stays with en even for de-DE, which the
// dynamic file does show.
for (const [file, asked, locale, direction] of [
  ["index.dynamic_locale.rtl.html", "ar-EG", "ar-EG", "rtl"],
  ["index.dynamic_locale.html", "de-DE", "de-DE", "ltr"],
  ["index.dynamic_locale.html", "xx-XX", "en", "ltr"],
  ["index.html", "de-DE", "en", "ltr"],
] as const) {
  test(`${file}?locale=${asked} shows ${locale}`, async ({ page }) => {
    await start(page, `${fileUrl(`desktop_chrome_v2/${file}`)}?locale=${asked}`);
    await expect(page.locator("html")).toHaveAttribute("lang", locale);
    await expect(page.locator("#root > [class]").first()).toHaveCSS("direction", direction);
    await expect(page.locator("link[rel=stylesheet]").first()).toHaveAttribute(
      "href",
      new RegExp(`^[0-9a-f]{16}\\.${direction}\\.css$`),
    );
    const registry = await page.evaluate(() => globalThis.cmsg);
    expect(registry?.locale).toBe(locale);
    // The strings must be registered under the locale that is shown, not under the one asked for.
    expect(Object.values(registry?.strings?.[locale] ?? {})).toContain("We’re having some problems");
  });
}

test("the home skeleton follows the system's colour scheme", async ({ page }) => {
  await page.goto(pathToFileURL(join(DIST, "../build_assets/page_preload/home.rtl.html")).href);
  await expect(page.locator("main > .banner")).toBeVisible();
  await expect(page.locator("body")).toHaveClass("theme light");
  await page.emulateMedia({ colorScheme: "dark" });
  await expect(page.locator("body")).toHaveClass("theme dark");
});
