import type { Locator, Page } from "@playwright/test";
import { checkExists } from "#base/preconditions.ts";
import type { Application } from "#dev/driver/application.ts";
import type { WindowDriver } from "#dev/driver/window_driver.ts";
import { contains } from "#dev/shell/windows/geometry.ts";
import { expect } from "#e2e/fixtures.ts";

export const CHROME_PAGE = "desktop_chrome_v2";

/** Designs that the service knows, by title. */
const DESIGN_IDS = {
  "Spring launch": "DSpringDeck",
  "Stargazing night": "DNightSky01",
  "Flower market": "DFlowerFair",
};
export const [SPRING, NIGHT, FLOWER] = ["Spring launch", "Stargazing night", "Flower market"] as const;

/** A window's tab bar. It finds elements in the page, but points at them through the window's stack of views. */
export class TabBar {
  private constructor(
    readonly app: Application,
    readonly window: WindowDriver,
    readonly page: Page,
  ) {}

  static async of(app: Application, window?: WindowDriver): Promise<TabBar> {
    const owner = window ?? (await app.window());
    const findView = async () => (await owner.views()).find((view) => view.url.includes(CHROME_PAGE));
    await expect.poll(findView).toBeDefined();
    const bar = new TabBar(app, owner, await app.page(checkExists(await findView()).id));
    await expect(bar.page.getByRole("tab").first()).toBeVisible();
    return bar;
  }

  /** Waits for a second window with tabs. The application has others, without. */
  async ofOtherWindow(): Promise<TabBar> {
    const window = await this.app.window(
      ({ id, views }) => id !== this.window.id && views.some(({ url }) => url.includes(CHROME_PAGE)),
    );
    return TabBar.of(this.app, window);
  }

  tab(name: string): Locator {
    return this.page.getByRole("tab", { name });
  }

  /** The tabs between the home tab and the new-tab button. */
  get designTabs(): Locator {
    return this.page.locator("[role=tab][draggable]");
  }

  get focusedTab(): Locator {
    return this.page.locator("[role=tab][aria-current]");
  }

  async openDesigns(...titles: (keyof typeof DESIGN_IDS)[]): Promise<void> {
    for (const title of titles) {
      await this.openDesign(DESIGN_IDS[title]);
      await expect(this.focusedTab).toHaveAccessibleName(title);
    }
  }

  async openDesign(id: string): Promise<void> {
    const count = await this.designTabs.count();
    await this.app.openLink(`pelko://url/design/${id}/edit`);
    await expect(this.designTabs).toHaveCount(count + 1);
  }

  /** Has the host load the page anew, and waits for that. */
  async reload(): Promise<void> {
    await Promise.all([
      this.page.waitForEvent("load"),
      this.app.evaluate(
        ({ webContents }, url) =>
          webContents
            .getAllWebContents()
            .find((page) => page.getURL() === url)
            ?.reload(),
        this.page.url(),
      ),
    ]);
    await expect(this.focusedTab).toBeVisible();
  }

  async click(element: Locator, options?: Parameters<WindowDriver["click"]>[1]): Promise<void> {
    await this.window.click(await this.uncoveredPointIn(element), options);
  }

  async clickEmptyPart(): Promise<void> {
    await this.window.click(await pointIn(this.page.getByTestId("title-bar"), 0.98));
  }

  async hover(element: Locator): Promise<void> {
    await this.window.mouse({ ...(await pointIn(element)), type: "move" });
  }

  /** What opens over the tabs is drawn a moment before the window has raised the page. */
  private async uncoveredPointIn(element: Locator): Promise<Electron.Point> {
    const point = await pointIn(element);
    const urlOnTop = async () =>
      (await this.window.views()).findLast(({ bounds }) => contains(bounds, point))?.url;
    await expect.poll(urlOnTop).toContain(CHROME_PAGE);
    return point;
  }

  /** Whether the page lies above the tabs, and so takes every click. */
  readonly isRaised = async (): Promise<boolean> =>
    (await this.window.views()).at(-1)?.url.includes(CHROME_PAGE) === true;

  /** The address of the page that the window shows. */
  readonly topUrl = async (): Promise<string | undefined> => (await this.window.views()).at(-1)?.url;
}

/** A point at that share of the element's width, once the element has come to rest. */
export async function pointIn(element: Locator, share = 0.4): Promise<{ x: number; y: number }> {
  await (await element.elementHandle())?.waitForElementState("stable");
  // The box around a link that wraps is mostly other text.
  const { x, y, width, height } = await element.evaluate((node) => node.getClientRects()[0]?.toJSON());
  return { x: Math.round(x + width * share), y: Math.round(y + height / 2) };
}
