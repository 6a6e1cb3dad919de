/*
 * Small building blocks for the views, nearly all of them functions that turn values into elements
 * or style text through `h`. Only `toast` touches the document itself, and the page's one toast is
 * its only state.
 */
import { type Design, PALETTES, type Scene } from "../design.ts";
import { type Child, h } from "../dom.ts";
import type { IconName } from "../icon_names.ts";

/**
 * The id goes into the markup as it is, so it must be a plain symbol name and never text from
 * data.
 */
function symbol(id: string, className: string): HTMLElement {
  return h("span", { className, ariaHidden: "true", innerHTML: `<svg><use href="#${id}"/></svg>` });
}

export const icon = (name: IconName) => symbol(name, "icon");
export const scene = (name: Scene) => symbol(name, "scene");
export const brand = () => h("div.brand", {}, symbol("logo", "logo"), "Pelko");

export function avatar({ name, color }: { name: string; color: string }): HTMLElement {
  // Takes the first character of the first two words: "Mary Ann Lee" gives "MA". A name without
  // word characters gives undefined.
  const initials = name.match(/\b\w/g)?.slice(0, 2).join("");
  return h("span.avatar", { style: `background: ${color}`, ariaHidden: "true" }, initials);
}

export function twoLines(first: string, second: string): HTMLElement {
  return h("span.two-lines", {}, h("strong", {}, first), " ", h("small", {}, second));
}

export function button(label: string, onclick: () => unknown, ...before: Child[]): HTMLButtonElement {
  return h("button.button", { type: "button", onclick }, ...before, label);
}

/**
 * An entry `ink: "#111"` becomes `--ink: #111;`. Set inline, the properties hold for one element
 * and its descendants, so designs with different palettes can share a page.
 */
export function paletteStyle(palette: Design["palette"]): string {
  return Object.entries(PALETTES[palette])
    .map(([name, color]) => `--${name}: ${color};`)
    .join("");
}

/** Draws a design as large as fits its parent, which must be a size container. */
export function artboard({ width, height, palette, headline, tagline, scene: name }: Design): HTMLElement {
  return h(
    "div.artboard",
    { style: `--ratio: ${width / height}; ${paletteStyle(palette)}` },
    scene(name),
    h("div.words", {}, h("div.headline", {}, headline), h("div.tagline", {}, tagline)),
  );
}

export function toast(text: string): void {
  const element = h("div.toast", { role: "status" }, text);
  // Removed before the new one is added, so that two never show together. The old timer then finds
  // its element already detached and does nothing.
  document.querySelector(".toast")?.remove();
  document.body.append(element);
  setTimeout(() => element.remove(), 6000);
}

export const messageOf = (error: unknown) => (error instanceof Error ? error.message : String(error));
