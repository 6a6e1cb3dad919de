import type { Application } from "#dev/driver/application.ts";
import { homePage } from "#e2e/desktop.ts";
import { expect } from "#e2e/fixtures.ts";

/** Takes the home tab to the service's page that has a button for each host service. */
export async function openFeaturesPage(app: Application) {
  const page = await homePage(app);
  await page.getByRole("link", { name: "Desktop features" }).click();
  await expect(page.getByRole("heading", { name: "Desktop features" })).toBeVisible();

  return {
    page,
    /** Gives the line in which the button's outcome will appear. */
    async press(name: string) {
      const button = page.getByRole("button", { name, exact: true });
      await button.click();
      return page.getByRole("region").filter({ has: button }).getByRole("status");
    },
  };
}

export type FeaturesPage = Awaited<ReturnType<typeof openFeaturesPage>>;

export async function expectOpenedInBrowser(app: Application, ...urls: string[]): Promise<void> {
  await expect.poll(async () => (await app.state()).openedExternally).toEqual(urls);
}
