import * as stylex from "@stylexjs/stylex";
import type { CSSProperties } from "react";

/** Style records, nested at will, of which the last to name a property wins. Empty entries are skipped. */
export type StyleList = stylex.StyleXArray<
  stylex.CompiledStyles | readonly [stylex.CompiledStyles, stylex.InlineStyles] | boolean | null | undefined
>;

/** How a caller restyles a component: `styles` go after the component's own. */
export interface StyleProps {
  className?: string;
  style?: CSSProperties;
  styles?: StyleList;
}

export function joinClassNames(...names: (string | false | undefined)[]): string | undefined {
  return names.filter(Boolean).join(" ") || undefined;
}

/** The attributes that draw the style lists, with an explicit class name and inline style on top. */
export function mergeStyleProps(
  { className, style }: Omit<StyleProps, "styles">,
  ...lists: StyleList[]
): Omit<StyleProps, "styles"> {
  const merged = stylex.props(lists);
  return {
    className: joinClassNames(merged.className, className),
    style: style ? { ...merged.style, ...style } : merged.style,
  };
}

/** The class names of static styles, for elements that React does not render. */
export function classNamesOf(styles: StyleList): string[] {
  return stylex.props(styles).className?.split(" ") ?? [];
}
