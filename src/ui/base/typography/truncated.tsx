/*
 * Cuts text off and offers the whole of it in a tooltip once it really overflows. `Truncated`
 * renders a frame with the semantic tag and, inside it, the clamped text as a `span`, which is the
 * element measured. The result of the measurement switches the tooltip, its event handlers and the
 * tab stop on together, so text that fits adds no stop to keyboard navigation.
 */
import * as stylex from "@stylexjs/stylex";
import type { ReactNode } from "react";
import type { ElementHandle } from "../hooks/handles.ts";
import { mergeRefs } from "../hooks/merge_refs.ts";
import { Tooltip, type TooltipProps } from "../overlay/tooltip/tooltip.tsx";
import { kitTestId } from "../provider/test_ids.ts";
import { focusRing } from "../styles/focus_ring.ts";
import { StyledElement } from "../styles/styled_element.ts";
import { Text, type TextProps } from "./text.tsx";
import { headingTagForSize, Title, type TitleProps } from "./title.tsx";
import type { TypographyProps } from "./typography.tsx";
import { type OverflowMode, useOverflowDetection } from "./use_overflow_detection.ts";

/**
 * `minWidth: 0` lets the frame shrink below its text's width inside a flex row; without it the
 * text would push the row wider and not be cut. The margin reset removes the browser's own for `p`
 * and headings.
 */
const styles = stylex.create({
  frame: { minWidth: 0, maxWidth: "100%", margin: 0 },
});

interface TruncationProps {
  /**
   * Has to be a plain string, as it is also the tooltip's label and the value whose change
   * triggers a new measurement.
   */
  children: string;
  tooltipPlacement?: TooltipProps["placement"];
  tooltipAlignment?: TooltipProps["align"];
  measure?: OverflowMode;
}

/** Text that is cut off after one line, or after `lineClamp`, and then tells all of itself in a tooltip. */
export function TruncatedText({
  size,
  weight,
  tagName = "p",
  testId = kitTestId("3vgbtnm"),
  ...props
}: TextProps & TruncationProps) {
  // `size` and `weight` reach `Text` through the closure, because `Truncated` handles only what
  // both kinds of text share.
  return (
    <Truncated
      {...props}
      {...{ tagName, testId }}
      render={(text) => <Text {...text} size={size} weight={weight} />}
    />
  );
}

/**
 * The heading tag goes to the frame and the inner `Title` gets `span`, so the page holds one
 * heading and not two nested ones.
 */
export function TruncatedTitle({
  size,
  tagName = headingTagForSize(size),
  testId = kitTestId("1hku02q"),
  ...props
}: TitleProps & TruncationProps) {
  return <Truncated {...props} {...{ tagName, testId }} render={(text) => <Title {...text} size={size} />} />;
}

function Truncated({
  render,
  tagName,
  tooltipPlacement,
  tooltipAlignment,
  measure = "onResize",
  lineClamp = 1,
  ...text
}: TypographyProps & TruncationProps & { render: (text: TypographyProps) => ReactNode }) {
  // `text` still holds the caller's `ref`, which is merged with this one below so that both
  // receive the inner element.
  const { ref, isOverflowing } = useOverflowDetection(text.children, measure);
  return (
    <Tooltip
      label={text.children}
      placement={tooltipPlacement}
      align={tooltipAlignment}
      disabled={!isOverflowing}
    >
      {({ onMouseEnter, onMouseLeave, onMouseDown, onFocus, onBlur }) => (
        <StyledElement
          tagName={tagName}
          styles={[styles.frame, focusRing.outside]}
          {...(isOverflowing && { onMouseEnter, onMouseLeave, onMouseDown, onFocus, onBlur, tabIndex: 0 })}
        >
          {render({ ...text, tagName: "span", lineClamp, ref: mergeRefs<ElementHandle>(ref, text.ref) })}
        </StyledElement>
      )}
    </Tooltip>
  );
}
