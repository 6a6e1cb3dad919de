import { join } from "node:path";
import { pathToFileURL } from "node:url";
import { test as base, expect, type Locator, type Page } from "@playwright/test";
import { type GalleryOptions, toGalleryQuery } from "#dev/kit_gallery/gallery_options.ts";
import { accessibilityViolations } from "#e2e/accessibility.ts";

const GALLERY = pathToFileURL(join(import.meta.dirname, "../../out/kit_gallery/index.html"));

/** A button that one enters to reach its controls. */
const FOCUS_TRAP_ITEM = '[role="button"]:has(> [data-focus-guard])';
/** It is named by its label alone, and described by its second line. */
const MENU_ITEM_WITH_DESCRIPTION = '[role="menuitem"][aria-labelledby][aria-describedby]';

/** Markup that breaks a rule on purpose, as selectors by the rule's id. */
const ACCEPTED: Record<string, string> = {
  "nested-interactive": FOCUS_TRAP_ITEM,
  "label-content-name-mismatch": MENU_ITEM_WITH_DESCRIPTION,
  // Several field messages are one alert.
  listitem: 'ul[role="alert"] > li',
};

function isOpaque(element: Element): boolean {
  for (let each: Element | null = element; each; each = each.parentElement) {
    if (getComputedStyle(each).opacity !== "1") return false;
  }
  return true;
}

export class Gallery {
  constructor(private readonly page: Page) {}

  open(section: string, options: GalleryOptions = {}): Promise<void> {
    return this.openAll({ section, ...options });
  }

  async openAll(options: GalleryOptions): Promise<void> {
    await this.page.goto(GALLERY + toGalleryQuery({ theme: "light", ...options }));
    await this.page.locator("body[data-ready]").waitFor({ state: "attached" });
  }

  /** The fragment as the page knows it. Playwright hears of a new one later, too late to prove that there is none. */
  hash(): Promise<string> {
    return this.page.evaluate(() => location.hash);
  }

  /** From here on time passes only when the test says so. Timers that run already are not held. */
  async stopTime(): Promise<void> {
    await this.page.clock.install({ time: 0 });
    await this.page.clock.pauseAt(600_000);
  }

  /** The content of the `Example` with this title. */
  example(title: string): Locator {
    return this.page.getByRole("group", { name: title, exact: true });
  }

  /** What `useEventLog` has printed within an example. */
  events(title: string): Locator {
    return this.page.locator(`[role="group"][aria-label="${title}"] output[aria-label="Events"]`);
  }

  /** Audits the page once this surface has faded in: on its way, its text has too little contrast. */
  async expectAccessibleWith(surface: Locator): Promise<void> {
    await expect.poll(() => surface.evaluate(isOpaque)).toBe(true);
    expect(await this.accessibilityViolations()).toEqual([]);
  }

  /** What breaks WCAG A or AA in the page as it is now, one line for each element. */
  accessibilityViolations(): Promise<string[]> {
    return accessibilityViolations(this.page, ACCEPTED);
  }
}

/** Tests on the built gallery. One fails if the page throws, or if React complains of anything. */
export const test = base.extend<{ gallery: Gallery }>({
  gallery: async ({ page }, use) => {
    const errors: string[] = [];
    page.on("pageerror", (error) => errors.push(error.stack ?? error.message));
    page.on("console", (message) => {
      const isFailedLoad = message.text().startsWith("Failed to load resource");
      if (message.type() === "error" && !isFailedLoad) errors.push(message.text());
    });
    await use(new Gallery(page));
    expect(errors).toEqual([]);
  },
});
