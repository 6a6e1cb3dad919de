/*
 * Makes a design's address fail in two ways, by an endless redirect and by a service that cannot
 * be reached, and follows the fallback page that takes the tab's place. Both steps open a link
 * through openAndFail, check what the page says, and then mend the cause. The first step reloads
 * by hand and the second waits for the page to do so.
 */
import type { Page } from "@playwright/test";
import { redirect } from "#dev/service/http/reply.ts";
import { BASE_URL } from "#dev/service/service.ts";
import { expect, test } from "#e2e/fixtures.ts";
import { NIGHT, SPRING, TabBar } from "#e2e/tab_bar.ts";

test("a tab that fails to load", async ({ app, service }) => {
  test.slow();
  await app.waitForLog("Application home tab loaded.");
  const bar = await TabBar.of(app);

  // Returns the page on top once it shows the fallback. Taken any sooner, it could still be the
  // tab that was on top before.
  async function openAndFail(path: string): Promise<Page> {
    await app.openLink(`pelko://url${path}`);
    await expect.poll(bar.topUrl).toContain("desktop_offline_fallback");
    return bar.window.page();
  }

  await test.step("offers support, and a reload of its own address", async () => {
    const path = "/design/DSpringDeck/edit";
    let isBroken = true;
    // While broken, the address redirects to itself until the browser gives up. Once isBroken is
    // false the route returns undefined and the design loads.
    service.route(`GET ${path}`, () => (isBroken ? redirect(path) : undefined));
    const page = await openAndFail(path);
    await expect(page.getByRole("heading", { name: "This page couldn’t be loaded" })).toBeVisible();
    await expect(page.getByText("Error code: ERR_TOO_MANY_REDIRECTS")).toBeVisible();
    const address = page.url();

    await page.getByRole("link", { name: "contact our support team" }).click();
    await expect.poll(bar.topUrl).toBe(`${BASE_URL}/help/get-in-touch/contact-support/`);
    // The support page has opened on top, and the failed page has kept its own address, which the
    // click on its tab below brings back.
    expect(page.url()).toBe(address);

    isBroken = false;
    await bar.click(bar.designTabs.first());
    await expect.poll(bar.topUrl).toBe(address);
    await page.getByRole("button", { name: "Reload" }).press("Enter");
    await expect(bar.focusedTab).toHaveAccessibleName(SPRING);
    await expect.poll(bar.topUrl).toBe(BASE_URL + path);
  });

  await test.step("says so if it cannot reach the service, and loads by itself once that is back", async () => {
    const path = "/design/DNightSky01/edit";
    service.setOutage(true);
    const page = await openAndFail(path);
    await expect(page.getByRole("heading", { name: "You are currently offline" })).toBeVisible();
    await expect(page.getByText("Error code: ERR_CONNECTION_RESET")).toBeVisible();

    // The application still takes itself for online, so the page has to find out, and not only after 15 seconds.
    const countChecks = () =>
      page.evaluate(
        () => performance.getEntriesByType("resource").filter(({ name }) => name.includes("/_online")).length,
      );
    // The limit of 10 s lies below the 15 s named above, so a page that waited that long for its
    // first check would fail here.
    await expect.poll(countChecks, { timeout: 10_000 }).toBeGreaterThan(0);

    service.setOutage(false);
    // Nothing is pressed in this step: the fallback page has to notice the service and load the
    // design on its own.
    await expect(bar.focusedTab).toHaveAccessibleName(NIGHT);
    await expect.poll(bar.topUrl).toBe(BASE_URL + path);
  });
});
