/*
 * Renders a small inline pill or circle holding an optional icon and text on a toned background.
 * Without children the mark is returned bare. With children it is wrapped in an anchoring span and
 * drawn after the content, on an underlay in the surface colour. Size, circle, ring and the
 * caller's styles are listed in that order, because in StyleX the later style wins.
 */
import * as stylex from "@stylexjs/stylex";
import type { ReactNode } from "react";
import { WebBox, type WebBoxProps } from "#ui/base/layout/box/box.tsx";
import type { BoxBackground } from "#ui/base/layout/box/box_styles.ts";
import { renderSlot, type Slot } from "#ui/base/layout/slot.ts";
import { kitTestId } from "#ui/base/provider/test_ids.ts";
import { color } from "#ui/base/tokens/color.stylex.ts";
import { fontSize, fontWeight, lineHeight } from "#ui/base/tokens/font.stylex.ts";
import { radius, space, unit } from "#ui/base/tokens/shape.stylex.ts";
import { type AnchorOffset, anchoredMarkStyle, anchorStyles } from "./anchor_offset.ts";

const styles = stylex.create({
  badge: {
    display: "inline-flex",
    flexShrink: 0,
    alignItems: "center",
    justifyContent: "center",
    borderRadius: radius.elementRound,
    fontWeight: fontWeight.bold,
    verticalAlign: "middle",
    whiteSpace: "nowrap",
  },
  ring: { boxShadow: `0 0 0 1px ${color.surface}` },
  // Sets the badge off from the content, which would otherwise show through a translucent tone.
  underlay: {
    display: "flex",
    borderRadius: radius.elementRound,
    backgroundColor: color.surface,
    boxShadow: `0 0 0 2px ${color.surface}`,
  },
});

const pills = stylex.create({
  tiny: {
    gap: space.u0_25,
    height: `calc(${unit.u} * 2)`,
    paddingInline: space.u0_75,
    fontSize: fontSize.xsmall,
    lineHeight: lineHeight.xsmall,
    letterSpacing: "0.01em",
  },
  small: {
    gap: space.u0_5,
    height: `calc(${unit.u} * 3)`,
    paddingInline: space.u1,
    fontSize: fontSize.small,
    lineHeight: lineHeight.medium,
  },
});

/**
 * Laid over the pill of the same size, so just the differences stand here: tiny raises the height
 * from 2 units to 2.5, while small keeps the pill's 3. The width is a minimum, so longer text
 * stretches the circle instead of spilling out.
 */
const circles = stylex.create({
  tiny: { height: `calc(${unit.u} * 2.5)`, minWidth: `calc(${unit.u} * 2.5)`, paddingInline: 3 },
  small: { minWidth: `calc(${unit.u} * 3)`, paddingInline: space.u0_5 },
});

export interface BadgeProps
  extends Pick<WebBoxProps, "width" | "ariaLabel" | "ariaHidden" | "className" | "styles" | "testId"> {
  text?: ReactNode;
  icon?: Slot;
  tone: BoxBackground;
  shape?: "regular" | "circle";
  size?: keyof typeof pills;
  border?: "none" | "solid";
  /** Content on whose corner the badge stands. */
  children?: ReactNode;
  anchorOffset?: AnchorOffset;
}

export function Badge({
  text,
  icon,
  tone,
  shape,
  size = "tiny",
  border,
  children,
  anchorOffset,
  ...props
}: BadgeProps) {
  // The spread comes first so that the tag, role, background and merged styles below win over it.
  // The image role is given only together with a label, which then stands for the content.
  const badge = (
    <WebBox
      {...props}
      tagName="span"
      role={props.ariaLabel ? "img" : undefined}
      background={tone}
      testId={props.testId ?? kitTestId("badge")}
      styles={[
        styles.badge,
        pills[size],
        shape === "circle" && circles[size],
        border === "solid" && styles.ring,
        props.styles,
      ]}
    >
      {renderSlot(icon)}
      {text}
    </WebBox>
  );
  // Null and undefined both mean a badge that stands alone; other empty values, such as `false`,
  // still get the anchoring wrapper.
  if (children == null) return badge;
  return (
    <span {...stylex.props(anchorStyles(anchorOffset))}>
      {children}
      <span {...stylex.props(anchoredMarkStyle, styles.underlay)}>{badge}</span>
    </span>
  );
}
