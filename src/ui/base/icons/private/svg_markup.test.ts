/*
 * Checks the string edits that prepare SVG markup for an icon, mostly by exact output, including
 * the inputs that must come back unchanged.
 */
import { expect, it } from "vitest";
import { addBrandGradient, addSvgClasses, disableSvgAnimations, uniquifySvgIds } from "./svg_markup.ts";

it("paints the text colour with a gradient that is scaled to the drawing", () => {
  const painted = addBrandGradient(
    '<svg viewBox="0 0 32 32" stroke="currentColor"><path fill="currentColor"/></svg>',
  );
  expect(painted).toMatch(/^<svg [^>]*stroke="url\(#gradient-brand\)"><defs>/);
  // The gradient line is laid out on a grid of 24, so a view box of 32 scales it by 32 / 24: -7.5
  // becomes -10, 11.5 becomes 15.33, 12.5 becomes 16.67 and 31.5 becomes 42.
  expect(painted).toContain('x1="-10" y1="15.33" x2="16.67" y2="42"');
  expect(painted).not.toContain("currentColor");
  expect(addBrandGradient('<svg fill="red"/>')).toBe('<svg fill="red"/>');
});

it("renames ids with their references, by a suffix that is safe in markup", () => {
  // The dot in `a.b` has to match literally, or `#axb` would be renamed too. In the suffix each
  // character other than a letter, digit, underscore or hyphen turns into `_`, so `:$1"` ends up
  // as `__1_`.
  const markup = '<g id="a.b"/><g id="c"/><use href="#a.b" fill="url(#c)" stroke="url(#axb)"/>';
  expect(uniquifySvgIds(markup, ':$1"')).toBe(
    '<g id="a.b__1_"/><g id="c__1_"/><use href="#a.b__1_" fill="url(#c__1_)" stroke="url(#axb)"/>',
  );
});

// The renaming does not cover single quotes or a `begin` that names an id. Changing the definition
// alone would break the link, so even the unrelated `two` keeps its id.
it.each(["<use href='#one'/>", '<animate begin="one.end"/>'])("renames nothing beside %s", (reference) => {
  const markup = `<g id="one"/><g id="two"/>${reference}`;
  expect(uniquifySvgIds(markup, "1")).toBe(markup);
});

it("stills both kinds of animation and leaves the markup balanced", () => {
  expect(disableSvgAnimations("<style>@keyframes a{}</style><animateMotion></animateMotion>")).toBe(
    "<style>@disabled--keyframes a{}</style><disabled--animateMotion></disabled--animateMotion>",
  );
});

it("adds classes to the svg element alone", () => {
  expect(addSvgClasses('<svg\n class="old"/>', ["a", "b"])).toBe('<svg\n class="a b old"/>');
  expect(addSvgClasses('<svg><g class="old"/></svg>', ["a"])).toBe('<svg class="a"><g class="old"/></svg>');
});
