import { join } from "node:path";
import { pathToFileURL } from "node:url";
import { test as base, expect, type Locator, type Page } from "@playwright/test";
import axe from "axe-core";
import { type GalleryOptions, toGalleryQuery } from "#dev/kit_gallery/gallery_options.ts";

const GALLERY = pathToFileURL(join(import.meta.dirname, "../../out/kit_gallery/index.html"));
const WCAG_A_AND_AA = ["wcag2a", "wcag2aa", "wcag21a", "wcag21aa", "wcag22aa"];

/** A button that one enters to reach its controls. */
const FOCUS_TRAP_ITEM = '[role="button"]:has(> [data-focus-guard])';
/** It is named by its label alone, and described by its second line. */
const ROW_WITH_DESCRIPTION = ':is([role="menuitem"], [role="option"])[aria-describedby]';

/** Markup that breaks a rule on purpose, as selectors by the rule's id. */
const ACCEPTED: Record<string, string> = {
  "nested-interactive": FOCUS_TRAP_ITEM,
  "label-content-name-mismatch": `${ROW_WITH_DESCRIPTION}, ${FOCUS_TRAP_ITEM}`,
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
  async accessibilityViolations(): Promise<string[]> {
    await this.page.evaluate(axe.source);
    return this.page.evaluate(
      async ({ tags, accepted }) => {
        // Colours are only final once what fades in has arrived.
        const endless = (animation: Animation) => animation.effect?.getComputedTiming().endTime === Infinity;
        await Promise.allSettled(document.getAnimations().map((each) => endless(each) || each.finished));

        const audit: typeof axe = Reflect.get(window, "axe");
        const { violations } = await audit.run(document, { runOnly: tags, elementRef: true, preload: false });
        return violations.flatMap(({ id, nodes }) =>
          nodes
            .filter(({ element }) => !(accepted[id] && element?.matches(accepted[id])))
            .map(({ html, failureSummary }) => `${id}: ${html}\n${failureSummary}`),
        );
      },
      { tags: WCAG_A_AND_AA, accepted: ACCEPTED },
    );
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
