import type { TabStripGradientStop } from "#schemas/bootstrap/desktop_chrome_v2_bootstrap.ts";

const BRAND_GRADIENT = "linear-gradient(90deg, #1fb58f, #3d5bd9)";
// The brand's green is too light for white labels, so a shade lies over it and fades towards the blue.
// The bar's is the deeper one, or the focused tab would hardly stand out.
const DEFAULT_BAR_GRADIENT = `linear-gradient(90deg, #0000008c, #00000033), ${BRAND_GRADIENT}`;
export const DEFAULT_TAB_GRADIENT = `linear-gradient(90deg, #0000004d, transparent), ${BRAND_GRADIENT}`;

/** The gradient lies under a shade, by which the window that is in use is told from the others. */
export function titleBarBackground(isActive: boolean, gradient = DEFAULT_BAR_GRADIENT): string {
  return `linear-gradient(${isActive ? "#2b354a4d" : "#242c3d66"} 0 0), ${gradient}`;
}

/** The stops come from the server. Unless there are two or more and all are sound, there is no gradient. */
export function titleBarGradientCss(stops: readonly TabStripGradientStop[]): string | undefined {
  if (stops.length < 2 || !stops.every(isValidStop)) return undefined;
  const parts = stops.map(({ color, positionPercent }) =>
    positionPercent === undefined ? color : `${color} ${positionPercent}%`,
  );
  return `linear-gradient(90deg, ${parts.join(", ")})`;
}

function isValidStop({ color, positionPercent = 0 }: TabStripGradientStop): boolean {
  return isCssColor(color) && positionPercent >= 0 && positionPercent <= 100;
}

function isCssColor(text: string): boolean {
  return globalThis.CSS?.supports("color", text) ?? false;
}
