/*
 * Measures elements in viewport coordinates, so that tests can compare sizes and positions.
 */
import type { Locator } from "@playwright/test";

export function rectOf(locator: Locator): Promise<Omit<DOMRect, "toJSON">> {
  // Serialized inside the page, because a DOMRect keeps its values in prototype getters, which a
  // plain copy of own properties would miss.
  return locator.evaluate((element) => element.getBoundingClientRect().toJSON());
}

/** Where an element stands as seen from another, and how far off: "8 below". */
export async function placeOf(element: Locator, reference: Locator): Promise<string> {
  const [own, other] = await Promise.all([rectOf(element), rectOf(reference)]);
  const gaps = {
    above: other.top - own.bottom,
    below: own.top - other.bottom,
    left: other.left - own.right,
    right: own.left - other.right,
  };
  // The largest gap names the side: a top at 108 under a bottom at 100 gives "8 below".
  // Overlapping sides count as negative, and on a tie the earlier entry wins.
  const [side, gap] = Object.entries(gaps).reduce((widest, next) => (next[1] > widest[1] ? next : widest));
  return `${Math.round(gap)} ${side}`;
}
