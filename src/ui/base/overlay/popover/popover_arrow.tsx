/*
 * Draws the triangle that links a popover to its trigger. It sets no position itself: whoever
 * holds the ref places and turns it.
 */
import * as stylex from "@stylexjs/stylex";
import type { Ref } from "react";
import { color } from "#ui/base/tokens/color.stylex.ts";

/**
 * The filled shape runs to 21 in a box of 20, hence the visible overflow. Presses count on that
 * shape, not on the empty corners.
 */
const styles = stylex.create({
  // Square, so that it fits any side when turned.
  arrow: { position: "absolute", width: 20, height: 20, pointerEvents: "none" },
  drawing: { display: "block", overflow: "visible" },
  body: { fill: color.surfaceFloating, pointerEvents: "auto" },
  edge: { fill: "none", stroke: color.borderUi },
});

export function PopoverArrow({ ref }: { ref: Ref<HTMLDivElement> }) {
  return (
    <div ref={ref} {...stylex.props(styles.arrow)}>
      <svg aria-hidden="true" viewBox="0 0 20 20" {...stylex.props(styles.drawing)}>
        <path d="M2.5 21v-1l6.4-6.4a1.5 1.5 0 0 1 2.2 0l6.4 6.4v1z" {...stylex.props(styles.body)} />
        <path d="m2.5 19.5 6.2-6.2a1.8 1.8 0 0 1 2.6 0l6.2 6.2" {...stylex.props(styles.edge)} />
      </svg>
    </div>
  );
}
