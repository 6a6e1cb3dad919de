/*
 * Draws an element hidden from assistive technology that takes up room by a spacing token, in
 * width, height or both. The two wrappers only fix the layout model, which decides between a span
 * and a div.
 */
import * as stylex from "@stylexjs/stylex";
import { kitTestId } from "../provider/test_ids.ts";
import type { ResponsiveValue } from "../responsive/responsive_value.ts";
import { responsiveStyle } from "../styles/responsive_style.ts";
import { type SpacingToken, spacingToPixels } from "../styles/spacing.ts";
import type { LayoutModel } from "./layout_props.ts";

/**
 * A spacer for one direction leaves its other axis unsized, so a minimum of 1 keeps it from
 * collapsing there. Without `flexShrink: 0`, a crowded flex container would squeeze the gap.
 */
const styles = stylex.create({
  spacer: { display: "block", flexShrink: 0 },
  horizontal: { minHeight: 1 },
  vertical: { minWidth: 1 },
  inText: { display: "inline-block" },
});

export interface SpacerProps {
  size: ResponsiveValue<SpacingToken>;
  direction?: "both" | "horizontal" | "vertical";
  layoutModel?: LayoutModel;
  testId?: string;
}

/** Empty room of a fixed size. */
export function Spacer({ size, direction = "both", layoutModel = "flexbox", testId }: SpacerProps) {
  // A span may stand inside a paragraph, where a div is not valid HTML.
  const Element = layoutModel === "legacy" ? "span" : "div";
  // A legacy horizontal spacer must end up as `inline-block`: it then stays within its line, and
  // its width still applies, as it would not on an inline span.
  return (
    <Element
      aria-hidden
      data-testid={testId ?? kitTestId("spacer")}
      {...stylex.props(
        styles.spacer,
        direction !== "both" && styles[direction],
        direction === "horizontal" && layoutModel === "legacy" && styles.inText,
        direction !== "vertical" && responsiveStyle("width", size, spacingToPixels),
        direction !== "horizontal" && responsiveStyle("height", size, spacingToPixels),
      )}
    />
  );
}

export function LegacySpacer(props: Omit<SpacerProps, "layoutModel">) {
  return <Spacer {...props} layoutModel="legacy" />;
}

export function FlexSpacer(props: Omit<SpacerProps, "layoutModel">) {
  return <Spacer {...props} layoutModel="flexbox" />;
}
