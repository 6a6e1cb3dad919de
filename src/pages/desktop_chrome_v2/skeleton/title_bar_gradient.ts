import type { TabStripGradientStop } from "#schemas/bootstrap/desktop_chrome_v2_bootstrap.ts";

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
