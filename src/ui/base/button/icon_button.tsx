/*
 * Renders a round icon button and, if it has children, a caption below it. The two are tied
 * together by ids in both directions: the caption names the button, and as its label passes
 * presses on to it. A caption of plain text that is cut off after two lines also becomes the
 * tooltip, unless the caller gave one.
 */
import * as stylex from "@stylexjs/stylex";
import { useId } from "react";
import { space, unit } from "../tokens/shape.stylex.ts";
import { Text } from "../typography/text.tsx";
import { useOverflowDetection } from "../typography/use_overflow_detection.ts";
import { type ButtonProps, RoundIconButton } from "./button.tsx";
import { resolveButtonLayout } from "./button_layout.ts";

const styles = stylex.create({
  column: { display: "inline-flex", flexDirection: "column", alignItems: "center" },
  caption: { maxWidth: "100%", marginTop: space.u1_5, cursor: "pointer" },
});

/** The circle, and 8 pixels on each side. */
const widths = stylex.create({
  tiny: {},
  xsmall: { width: `calc(${unit.u} * 6)` },
  small: { width: `calc(${unit.u} * 7)` },
  medium: { width: `calc(${unit.u} * 8)` },
  large: { width: `calc(${unit.u} * 9)` },
  xlarge: {},
});

export type IconButtonProps = Omit<ButtonProps, "shape">;

/** A round button with its children as a caption underneath. */
export function LabelledIconButton({
  children: caption,
  tooltipPlacement = "top",
  ...props
}: IconButtonProps) {
  const ownId = useId();
  const captionId = useId();
  const { id = ownId } = props;
  // The caption has been taken out of props, so the size is settled as for a lone icon: iconSize
  // "large" without a size gives "xlarge".
  const { size } = resolveButtonLayout(props);
  // Only a plain string can be repeated in the tooltip; other captions are not measured by text.
  const text = typeof caption === "string" ? caption : undefined;
  const { ref, isOverflowing } = useOverflowDetection(text);

  return (
    <div {...stylex.props(styles.column, size && widths[size])}>
      <RoundIconButton
        {...props}
        id={id}
        ariaLabelledBy={captionId}
        tooltipPlacement={tooltipPlacement}
        tooltipLabel={props.tooltipLabel ?? (isOverflowing ? text : undefined)}
      />
      <label id={captionId} htmlFor={id} {...stylex.props(styles.caption)}>
        <Text ref={ref} tagName="span" size="small" tone="subtle" alignment="center" lineClamp={2}>
          {caption}
        </Text>
      </label>
    </div>
  );
}

/** A round button, with a caption if it has children. */
export function IconButton(props: IconButtonProps) {
  return props.children ? <LabelledIconButton {...props} /> : <RoundIconButton {...props} />;
}
