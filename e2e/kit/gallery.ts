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

export class Gallery {
  constructor(private readonly page: Page) {}

  async open(section: string, options: GalleryOptions = {}): Promise<void> {
    await this.page.goto(GALLERY + toGalleryQuery({ section, theme: "light", ...options }));
    await this.page.locator("main > section").waitFor();
    await this.page.evaluate(() => document.fonts.ready);
  }

  /** The content of the `Example` with this title. */
  example(title: string): Locator {
    return this.page.getByRole("group", { name: title, exact: true });
  }

  /** What `useEventLog` has printed within an example. */
  events(title: string): Locator {
    return this.page.locator(`[role="group"][aria-label="${title}"] output[aria-label="Events"]`);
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
