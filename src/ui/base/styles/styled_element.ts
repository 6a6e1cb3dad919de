import { createElement, type HTMLAttributes, type Ref } from "react";
import { mergeStyleProps, type StyleProps } from "./style_list.ts";

export interface StyledElementProps extends StyleProps, HTMLAttributes<HTMLElement> {
  tagName?: keyof HTMLElementTagNameMap;
  ref?: Ref<HTMLElement>;
}

/** A plain element of any tag, with a style list and no default styles. */
export function StyledElement({
  tagName = "div",
  className,
  style,
  styles,
  ...attributes
}: StyledElementProps) {
  return createElement(tagName, { ...attributes, ...mergeStyleProps({ className, style }, styles) });
}
