import type { Application } from "#dev/driver/application.ts";
import { redirect } from "#dev/service/http/reply.ts";
import { BASE_URL } from "#dev/service/service.ts";
import { expect, test } from "#e2e/fixtures.ts";
import { SPRING, TabBar } from "./tab_bar.ts";

const DESIGN_PATH = "/design/DSpringDeck/edit";
const OFFLINE_PAGE = "desktop_offline_fallback";

async function startedTabBar(app: Application): Promise<TabBar> {
  await app.waitForLog("Application home tab loaded.");
  return TabBar.of(app);
}

test("a tab that cannot reach the service says so, and loads by itself once the service is back", async ({
  app,
  service,
}) => {
  const bar = await startedTabBar(app);
  service.setOutage(true);
  await app.openLink(`pelko://url${DESIGN_PATH}`);

  const page = await app.page(OFFLINE_PAGE);
  await expect(page.getByRole("heading", { name: "You are currently offline" })).toBeVisible();
  await expect(page.getByText("Error code: ERR_CONNECTION_RESET")).toBeVisible();

  // The application still took itself for online, and so would the page for another 15 seconds or more.
  const checkFailed = page.waitForEvent("requestfailed", (request) => request.url().includes("/_online"));
  await page.evaluate(() => dispatchEvent(new Event("offline")));
  await checkFailed;

  service.setOutage(false);
  await expect(bar.focusedTab).toHaveAccessibleName(SPRING, { timeout: 20_000 });
  expect(await bar.topUrl()).toBe(BASE_URL + DESIGN_PATH);
});

test("any other failure offers support, and a reload of the tab's own address", async ({ app, service }) => {
  const bar = await startedTabBar(app);
  let isBroken = true;
  service.route(`GET ${DESIGN_PATH}`, () => (isBroken ? redirect(DESIGN_PATH) : undefined));
  await app.openLink(`pelko://url${DESIGN_PATH}`);

  const page = await app.page(OFFLINE_PAGE);
  await expect(page.getByRole("heading", { name: "This page couldn’t be loaded" })).toBeVisible();
  await expect(page.getByText("Error code: ERR_TOO_MANY_REDIRECTS")).toBeVisible();
  const address = page.url();

  await page.getByRole("link", { name: "contact our support team" }).click();
  await expect.poll(bar.topUrl).toBe(`${BASE_URL}/help/get-in-touch/contact-support/`);
  expect(page.url()).toBe(address);

  isBroken = false;
  await bar.click(bar.designTabs.first());
  await page.getByRole("button", { name: "Reload" }).press("Enter");
  await expect(bar.focusedTab).toHaveAccessibleName(SPRING);
});
