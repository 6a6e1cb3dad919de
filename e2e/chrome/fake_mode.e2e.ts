/*
 * Loads the tab bar and the offline page from their files in a plain browser, where fakes inside
 * the page take the place of the host and report its calls through `alert`. The tests gather these
 * alerts from before the page loads, run the accessibility check and then use only the keyboard,
 * so the number of Tab presses depends on the order of the focusable elements.
 */
import { expect, test } from "@playwright/test";
import { accessibilityViolations } from "#e2e/accessibility.ts";
import { ACCEPTED_VIOLATIONS, chromeFileUrl } from "#e2e/scripted_host.ts";
import { collectAlerts } from "./alerts.ts";

test("the tab bar runs in a plain browser, by keyboard, and passes axe", async ({ page }) => {
  const alerts = await collectAlerts(page);
  await page.goto(chromeFileUrl("index.html").href);
  const newTab = page.getByRole("tab", { name: "Create a new tab" });
  await expect(page.getByRole("tab", { name: "Home tab" })).toHaveAttribute("aria-current", "true");
  expect(await accessibilityViolations(page, ACCEPTED_VIOLATIONS)).toEqual([]);

  for (const key of ["Tab", "Tab", "Enter"]) await page.keyboard.press(key);
  await expect(page.getByRole("dialog")).toBeAttached();
  // Opening the menu must raise the overlay, and closing it must lower it again. The whole list is
  // compared here, so no other alert may have come before.
  await expect.poll(() => alerts).toEqual(["FakeAppChromeService:setDisplayAsOverlay - true"]);
  await page.keyboard.press("Escape");
  await expect(newTab).toBeFocused();
  await expect.poll(() => alerts.at(-1)).toBe("FakeAppChromeService:setDisplayAsOverlay - false");

  await page.evaluate(() => postMessage("FakeOfflineStatusStore:setOffline"));
  await expect(newTab).toBeDisabled();
});

// `isTransient` goes into the page's bootstrap and decides which of the two titles appears.
for (const [colorScheme, isTransient, title] of [
  ["light", true, "You are currently offline"],
  ["dark", false, "This page couldn’t be loaded"],
] as const) {
  test(`"${title}" runs in a plain browser, by keyboard, and passes axe`, async ({ page }) => {
    const alerts = await collectAlerts(page);
    const url = chromeFileUrl("../desktop_offline_fallback/index.html");
    // The page reads its data from the address. The error code contains markup on purpose: the
    // check below finds the tags as visible text, so they were not turned into an element.
    url.searchParams.set(
      "pageBootstrap",
      JSON.stringify({ A: "about:invalid", B: "<b>ERR</b>", C: isTransient }),
    );
    // Only a host can make it the login form.
    url.searchParams.set("domainName", "www.pelko.example");
    await page.emulateMedia({ colorScheme });
    await page.goto(url.href);
    await expect(page.getByRole("heading")).toHaveText(title);
    await expect(page.getByText("Error code: <b>ERR</b>")).toBeVisible();
    expect(await accessibilityViolations(page, ACCEPTED_VIOLATIONS)).toEqual([]);

    // Only this variant has a support link ahead of the reload button, so it takes one more Tab to
    // get there.
    if (!isTransient) {
      await page.keyboard.press("Tab");
      await expect(page.locator(":focus")).toHaveAttribute(
        "href",
        "file:///help/get-in-touch/contact-support/",
      );
    }
    for (const key of ["Tab", "Enter"]) await page.keyboard.press(key);
    await expect.poll(() => alerts).toEqual(["FakeAppHost:Reload"]);
  });
}
