/*
 * Checks what links tell assistive technology, when their callbacks run, and which element they
 * become. All steps share one page, and the callbacks are read from the event logs, where order
 * and number both count. The last step rewrites the address, so it has to come after the check
 * that the fragment is still empty.
 */
import { expect } from "@playwright/test";
import { test } from "./gallery.ts";

test("links of every kind", async ({ gallery, page }) => {
  await gallery.open("links");

  await test.step("a link to a new tab says so and cuts its tie to the opener, unless it reloads", async () => {
    // The pattern takes the whole accessible name, so the hint about the new tab has to be its
    // end.
    const newTab = page.getByRole("link", { name: /^New tab.*\(opens in a new tab or window\)$/ });
    await expect(newTab).toHaveAttribute("rel", "noopener");
    await expect(page.getByRole("link", { name: "Reloading", exact: true })).not.toHaveAttribute("target");
  });

  await test.step("a callback link navigates once by click or key, unless its handler objects", async () => {
    await page.getByRole("button", { name: "Cancelled" }).click();
    await page.getByRole("button", { name: "Callback" }).press("Enter");
    await page.getByRole("button", { name: "Callback" }).press("Space");
    await page.getByRole("button", { name: "Link button" }).click();
    await page.getByRole("link", { name: "Routed" }).click();
    // Enter and Space each give "click, navigate". The cancelled link adds nothing, and the last
    // two presses add one entry each.
    await expect(gallery.events("Targets")).toHaveText("click, navigate, click, navigate, button, routed");
    expect(await gallery.hash()).toBe("");
  });

  await test.step("a link that looks like a button is an anchor for an address, and a button for a callback", async () => {
    await expect(page.getByRole("link", { name: "Get help" })).toHaveAttribute("href", /\/help$/);
    await page.getByRole("button", { name: "New design" }).press("Space");
    await expect(gallery.events("As buttons")).toHaveText("navigate");
  });

  await test.step("a shortcut toggles the page's address as a QR code, without its bootstraps", async () => {
    const shortcut = "ControlOrMeta+Alt+Shift+M";

    // Changes the query without loading the page again. Of the three parameters, only `kept` may
    // appear in the address that the code is named by.
    await page.evaluate(() =>
      history.replaceState(null, "", "?baseBootstrap=secret&kept=1&pageBootstrap=secret"),
    );
    await page.keyboard.press(shortcut);
    const code = page.getByRole("img", { name: /^file:\/\/gallery\.pelko\.example\/.*\.html\?kept=1$/ });
    await expect(code).toHaveAttribute("src", /^data:image\/png/);
    // The same keys take the code away again, so they must still work while it is shown.
    await page.keyboard.press(shortcut);
    await expect(code).toBeHidden();
  });
});
