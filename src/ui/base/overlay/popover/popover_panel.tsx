/*
 * Dresses a scrolling panel as a popover, with a shadow, rounded corners and a size bound to the
 * room that the wrapper's CSS variables describe.
 */
import * as stylex from "@stylexjs/stylex";
import { forcedColors } from "#ui/base/styles/forced_colors.ts";
import { radius, shadow } from "#ui/base/tokens/shape.stylex.ts";
import { ScrollingPanel, type ScrollingPanelProps } from "../scrolling_panel.tsx";
import { type PopoverSizeProps, popoverSizing } from "./popover_sizing.ts";

const styles = stylex.create({
  panel: {
    overscrollBehavior: "none",
    boxShadow: shadow.surfaceFloating,
  },
});

const corners = stylex.create({
  container: { borderRadius: radius.containerStandard },
  containerSharp: { borderRadius: radius.elementStandard },
});

/**
 * `style` is withheld because the computed sizes occupy it.
 */
export interface PopoverPanelProps
  extends PopoverSizeProps,
    Omit<ScrollingPanelProps, "style" | "ref" | "footerRef" | "contentStyles"> {
  borderRadius?: keyof typeof corners;
}

/**
 * The caller's `styles` come last, since in StyleX the later style wins.
 */
export function PopoverPanel({ borderRadius = "container", ...props }: PopoverPanelProps) {
  return (
    <ScrollingPanel
      {...props}
      style={popoverSizing(props)}
      styles={[styles.panel, forcedColors.edge, corners[borderRadius], props.styles]}
    />
  );
}
