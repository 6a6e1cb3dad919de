/*
 * Builds a table of React components, one for each listed HTML tag, that take a StyleX style list
 * instead of a class name. A factory binds a tag to its default styles. On each render the
 * component adjusts a few attributes, merges the default styles with the caller's and creates the
 * plain element. A lookup at the end serves code that holds the tag name as data.
 */
import * as stylex from "@stylexjs/stylex";
import { type ComponentProps, createElement, type ElementType, type JSX } from "react";
import { color } from "../tokens/color.stylex.ts";
import { fontWeight } from "../tokens/font.stylex.ts";
import type { StyleList } from "./style_list.ts";

/**
 * Resets that several tags share. The table joins them in arrays, such as `block` with `heading`.
 * All of `h1` to `h6` get the same 1.5rem, so the level of a heading tells its place in the
 * structure and not its size.
 */
const defaults = stylex.create({
  block: { margin: 0, padding: 0 },
  heading: { fontSize: "1.5rem", overflowWrap: "break-word" },
  list: { listStyleType: "none" },
  inline: { margin: 0, padding: 0, overflowWrap: "break-word", textAlign: "inherit", textDecoration: "none" },
  code: { fontFamily: "ui-monospace, Menlo, Consolas, monospace", fontSize: "1em", overflow: "auto" },
  strong: { fontWeight: fontWeight.heavy },
  rule: { height: 1, borderStyle: "none", backgroundColor: color.borderUi },
  control: { margin: 0, padding: 0, borderWidth: 0, color: "inherit", font: "inherit" },
  button: { backgroundColor: "transparent" },
  input: { minWidth: 0 },
  textarea: { resize: "vertical" },
  image: { maxWidth: "100%", height: "auto" },
});

type Tag = keyof JSX.IntrinsicElements;

/** The attributes of a tag, except that `style` is a style list. */
export type HtmlElementProps<T extends Tag> = Omit<ComponentProps<T>, "className" | "style"> & {
  style?: StyleList;
  /**
   * Becomes React's `htmlFor`. If a caller passes both, `htmlFor` wins, because it is spread
   * later.
   */
  for?: string;
};

/**
 * What `render` handles itself, in one shape for all tags, so that its body need not be generic
 * over `T`.
 */
type Attributes = { style?: StyleList; for?: string; role?: string; type?: string; dir?: string };

/** Makes the component of a tag: without the browser's own look, and with safer defaults. */
export function createHtmlElement<T extends Tag>(tagName: T, defaultStyles?: StyleList) {
  // The rest pattern collects the attributes in a new object, so the assignments below do not
  // touch React's props, which must not be changed.
  function render({ style, for: htmlFor, ...attributes }: Attributes): JSX.Element {
    // ARIA treats the two names as synonyms, so the meaning stays the same.
    if (attributes.role === "none") attributes.role = "presentation";
    // HTML makes a button in a form submit it unless its type says otherwise, so here a submit
    // button has to ask for `type="submit"`. In text fields, `dir="auto"` lets the direction
    // follow what is typed. `??=` keeps a value that the caller gave.
    if (tagName === "button") attributes.type ??= "button";
    else if (tagName === "input" || tagName === "textarea") attributes.dir ??= "auto";
    // The defaults go first because the last style to set a property wins: a `padding` in `style`
    // replaces the 0 from `block`.
    return createElement(tagName, { htmlFor, ...attributes, ...stylex.props(defaultStyles, style) });
  }
  // Gives callers the exact props of the tag, while `render` works with the loose type.
  const Element = (props: HtmlElementProps<T> & Attributes) => render(props);
  // React's developer tools show this name, as in `html.div`. Without it each component would
  // appear as `Element`.
  Element.displayName = `html.${tagName}`;
  return Element;
}

/** One component for each tag, as in `<htmlElements.p style={styles.note} />`. */
export const htmlElements = {
  a: createHtmlElement("a", defaults.inline),
  article: createHtmlElement("article", defaults.block),
  aside: createHtmlElement("aside", defaults.block),
  b: createHtmlElement("b", defaults.inline),
  bdi: createHtmlElement("bdi", defaults.inline),
  bdo: createHtmlElement("bdo", defaults.inline),
  blockquote: createHtmlElement("blockquote", defaults.block),
  br: createHtmlElement("br"),
  button: createHtmlElement("button", [defaults.control, defaults.button]),
  code: createHtmlElement("code", [defaults.inline, defaults.code]),
  del: createHtmlElement("del"),
  div: createHtmlElement("div", defaults.block),
  em: createHtmlElement("em", defaults.inline),
  fieldset: createHtmlElement("fieldset", defaults.block),
  footer: createHtmlElement("footer", defaults.block),
  form: createHtmlElement("form", defaults.block),
  h1: createHtmlElement("h1", [defaults.block, defaults.heading]),
  h2: createHtmlElement("h2", [defaults.block, defaults.heading]),
  h3: createHtmlElement("h3", [defaults.block, defaults.heading]),
  h4: createHtmlElement("h4", [defaults.block, defaults.heading]),
  h5: createHtmlElement("h5", [defaults.block, defaults.heading]),
  h6: createHtmlElement("h6", [defaults.block, defaults.heading]),
  header: createHtmlElement("header", defaults.block),
  hr: createHtmlElement("hr", [defaults.block, defaults.rule]),
  i: createHtmlElement("i", defaults.inline),
  img: createHtmlElement("img", defaults.image),
  input: createHtmlElement("input", [defaults.control, defaults.input]),
  ins: createHtmlElement("ins"),
  kbd: createHtmlElement("kbd"),
  label: createHtmlElement("label", defaults.inline),
  li: createHtmlElement("li", defaults.block),
  main: createHtmlElement("main", defaults.block),
  mark: createHtmlElement("mark", defaults.inline),
  nav: createHtmlElement("nav", defaults.block),
  ol: createHtmlElement("ol", [defaults.list, defaults.block]),
  optgroup: createHtmlElement("optgroup"),
  option: createHtmlElement("option"),
  p: createHtmlElement("p", defaults.block),
  pre: createHtmlElement("pre", [defaults.block, defaults.code]),
  s: createHtmlElement("s"),
  section: createHtmlElement("section", defaults.block),
  select: createHtmlElement("select", defaults.control),
  span: createHtmlElement("span", defaults.inline),
  strong: createHtmlElement("strong", [defaults.inline, defaults.strong]),
  sub: createHtmlElement("sub", defaults.inline),
  sup: createHtmlElement("sup", defaults.inline),
  textarea: createHtmlElement("textarea", [defaults.control, defaults.textarea]),
  u: createHtmlElement("u"),
  ul: createHtmlElement("ul", [defaults.list, defaults.block]),
};

/**
 * Follows the table, so a tag added there is accepted by `htmlElementOf` too.
 */
export type HtmlTagName = keyof typeof htmlElements;

/** The component of a tag that is only known while rendering. */
export function htmlElementOf(tagName: HtmlTagName = "div"): ElementType {
  // Hands out a component that already exists. Calling `createHtmlElement` while rendering would
  // make a new type each time, and React would remount everything beneath it.
  return htmlElements[tagName];
}
