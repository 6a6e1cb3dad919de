import * as stylex from "@stylexjs/stylex";
import { classNamesOf } from "#ui/base/styles/style_list.ts";
import { radius } from "#ui/base/tokens/shape.stylex.ts";

const styles = stylex.create({
  placeholder: {
    position: "fixed",
    top: -3000,
    width: 195,
    height: 195,
    borderRadius: radius.elementStandard,
    backgroundColor: "#E8EAF0",
  },
});

/** The drag image of a tab without a thumbnail. Only an element that is in the document can be one. */
export function appendDragPlaceholder(): HTMLElement {
  const placeholder = document.createElement("div");
  placeholder.classList.add(...classNamesOf(styles.placeholder));
  return document.body.appendChild(placeholder);
}
