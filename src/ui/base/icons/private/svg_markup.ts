const OPENING_TAG = /<svg\b[^>]*>/;
const GRADIENT_GRID = 24;
const GRADIENT_LINE = { x1: -7.5, y1: 11.5, x2: 12.5, y2: 31.5 };

/** Paints with the brand gradient whatever a drawing paints in the text colour. */
export function addBrandGradient(markup: string): string {
  const painted = markup.replaceAll(/(fill|stroke)="currentColor"/g, '$1="url(#gradient-brand)"');
  if (painted === markup) return markup;

  const scale = Number(/viewBox="0 0 ([\d.]+)/.exec(markup)?.[1] ?? GRADIENT_GRID) / GRADIENT_GRID;
  const line = Object.entries(GRADIENT_LINE).map(
    ([name, at]) => `${name}="${Number((at * scale).toFixed(2))}"`,
  );
  return painted.replace(
    OPENING_TAG,
    `$&<defs><linearGradient id="gradient-brand" gradientUnits="userSpaceOnUse" ${line.join(" ")}>` +
      '<stop offset="0" stop-color="#14967a"/><stop offset="1" stop-color="#3d5bd9"/></linearGradient></defs>',
  );
}

/** Keeps two copies of a drawing from referring to each other's parts. It renames all ids, or none. */
export function uniquifySvgIds(markup: string, suffix: string): string {
  const ids = Array.from(markup.matchAll(/\sid="([^"]+)"/g), ([, id = ""]) =>
    id.replaceAll(/[^\w-]/g, "\\$&"),
  );
  if (ids.length === 0) return markup;

  const anyId = `(?:${ids.join("|")})`;
  const safeSuffix = suffix.replaceAll(/[^\w-]/g, "_");
  const renamed = markup.replaceAll(new RegExp(`(?:\\sid="|#)${anyId}(?=[")])`, "g"), `$&${safeSuffix}`);
  const hasOtherReference = new RegExp(`["#]${anyId}(?![\\w-])`).test(renamed);
  return hasOtherReference ? markup : renamed;
}

export function disableSvgAnimations(markup: string): string {
  return markup
    .replaceAll("@keyframes", "@disabled--keyframes")
    .replaceAll(/<(\/?)animate/g, "<$1disabled--animate");
}

/** Puts classes in front of any that the `svg` element has. */
export function addSvgClasses(markup: string, classNames: readonly string[]): string {
  const classes = classNames.join(" ");
  return markup.replace(OPENING_TAG, (tag) =>
    /\sclass="/.test(tag)
      ? tag.replace(/\sclass="/, `$&${classes} `)
      : tag.replace("<svg", `$& class="${classes}"`),
  );
}
