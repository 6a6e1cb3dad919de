// axe cannot judge text on a gradient, so this reads the pixels that are really drawn.

import { expect, type Locator, test } from "@playwright/test";
import { checkExists } from "#base/preconditions.ts";
import { decodePng } from "#dev/shell/images/png.ts";
import { openWithScriptedHost, tabList } from "#e2e/scripted_host.ts";

const WCAG_AA = 4.5;

function luminance(channels: readonly number[]): number {
  const [red = 0, green = 0, blue = 0] = channels
    .map((channel) => channel / 255)
    .map((share) => (share <= 0.04045 ? share / 12.92 : ((share + 0.055) / 1.055) ** 2.4));
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue;
}

/** The label's colour against the lightest pixel of a line that runs across the tab, above its text. */
async function lowestContrastOf(tab: Locator): Promise<number> {
  const { x, y, width } = checkExists(await tab.boundingBox());
  const clip = { x: Math.ceil(x) + 8, y: y + 4, width: Math.floor(width) - 16, height: 1 };
  const { pixels } = decodePng(await tab.page().screenshot({ clip, animations: "disabled" }));
  const color = await tab.evaluate((element) => getComputedStyle(element).color);
  const [red = 0, green = 0, blue = 0, alpha = 1] = checkExists(color.match(/[\d.]+/g)).map(Number);
  const ratios = Array.from({ length: clip.width }, (_, at) => {
    const background = [...pixels.subarray(4 * at, 4 * at + 3)];
    const label = [red, green, blue].map(
      (channel, index) => channel * alpha + checkExists(background[index]) * (1 - alpha),
    );
    return (luminance(label) + 0.05) / (luminance(background) + 0.05);
  });
  return Math.min(...ratios);
}

for (const initialIsActive of [true, false]) {
  test(`labels stand out from the default gradient of an ${initialIsActive ? "active" : "inactive"} window`, async ({
    page,
  }) => {
    // The lightest fills, the focused tab's and a selected one's, are at the lightest end.
    const { tabs, ...list } = tabList([
      { isFocused: true },
      { isSelected: true },
      {},
      {},
      {},
      { isFocused: false },
    ]);
    await openWithScriptedHost(page, {
      bootstrap: { enableTabMultiSelect: true, initialIsActive, initialShowWindowControls: false },
      tabs: { ...list, tabs: tabs.filter((tab) => !tab.isHome) },
    });
    const designTabs = page.getByRole("tab", { name: /^Design/ });
    await expect(designTabs).toHaveCount(6);

    for (const tab of await designTabs.all())
      expect(await lowestContrastOf(tab), `${tab}`).toBeGreaterThanOrEqual(WCAG_AA);
  });
}
