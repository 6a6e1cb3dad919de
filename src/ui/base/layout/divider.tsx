import * as stylex from "@stylexjs/stylex";
import type { AriaRole } from "react";
import { type SpacingToken, unitsToPixels } from "../styles/spacing.ts";
import { color } from "../tokens/color.stylex.ts";

const styles = stylex.create({
  rule: { flexShrink: 0, borderStyle: "solid", borderWidth: 0, borderColor: color.borderUi },
  horizontal: (line: number, inset: number, spacing: number) => ({
    height: line,
    borderBottomWidth: line,
    marginInline: inset,
    marginBlock: spacing,
  }),
  vertical: (line: number, inset: number, spacing: number) => ({
    display: "inline-block",
    width: line,
    height: `calc(100% - ${2 * inset}px)`,
    borderInlineEndWidth: line,
    marginBlock: inset,
    marginInline: spacing,
  }),
});

export interface DividerProps {
  /** "none" for a line that only decorates. */
  role?: AriaRole;
  /** A vertical divider takes its height from its parent. */
  direction?: "horizontal" | "vertical";
  /** Doubles the line. */
  borderWidth?: "200";
  /** Room at both ends of the line. */
  inset?: SpacingToken | "none";
  /** Room on both sides of the line. */
  spacing?: SpacingToken | "none";
  testId?: string;
}

const pixelsOf = (token: SpacingToken | "none" = "none") => (token === "none" ? 0 : unitsToPixels(token));

export function Divider({
  role,
  direction = "horizontal",
  borderWidth,
  inset,
  spacing,
  testId,
}: DividerProps) {
  const line = borderWidth === "200" ? 2 : 1;
  return (
    <hr
      role={role}
      aria-orientation={direction === "vertical" && role !== "none" ? "vertical" : undefined}
      data-testid={testId}
      {...stylex.props(styles.rule, styles[direction](line, pixelsOf(inset), pixelsOf(spacing)))}
    />
  );
}
