import type { Frame, Page } from "@playwright/test";
import axe from "axe-core";

const WCAG_A_AND_AA = ["wcag2a", "wcag2aa", "wcag21a", "wcag21aa", "wcag22aa"];

/** What axe finds in the page. `accepted` names the markup that breaks a rule on purpose: selectors by rule id. */
export async function accessibilityViolations(
  page: Page | Frame,
  accepted: Record<string, string> = {},
): Promise<string[]> {
  await page.evaluate(axe.source);
  return page.evaluate(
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
    { tags: WCAG_A_AND_AA, accepted },
  );
}
