import type { ReactNode } from "react";
import { mergeStyleProps, type StyleProps } from "../styles/style_list.ts";
import type { ButtonLayout } from "./button_layout.ts";
import { buttonBackingStyles } from "./button_styles.ts";

interface ButtonElevationProps extends Omit<StyleProps, "style"> {
  layout: ButtonLayout;
  children: ReactNode;
}

/** Puts an elevated button on a backing, if its own fill lets the page show through. */
export function ButtonElevation({ layout, className, styles, children }: ButtonElevationProps) {
  const backing = buttonBackingStyles(layout);
  return backing ? <span {...mergeStyleProps({ className }, backing, styles)}>{children}</span> : children;
}
