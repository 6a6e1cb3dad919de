import * as stylex from "@stylexjs/stylex";
import type { ReactNode } from "react";
import { duration } from "#ui/base/tokens/motion.stylex.ts";
import { titleBar } from "../../skeleton/title_bar.stylex.ts";
import { SETTLE_MS } from "../drag/tab_drag_presenter.ts";
import type { TabMotion } from "../drag/tab_drag_store.ts";
import { MAX_TAB_WIDTH, SLOT_WIDTH } from "../strip_layout.ts";

/** Of every tab's corners, and so of the focused tab's feet, which reach out as far on each side. */
const CORNER = 8;
/** As much as the strip has above the tabs. Kept free below, it puts their content on the bar's centre line. */
const BASE = 6;
const FORCED_COLORS = "@media (forced-colors: active)";

const styles = stylex.create({
  // `StripLayout` is the closed form of these widths: change both or neither.
  container: {
    "--separatorOpacity": {
      default: 1,
      ":is(:first-child, [data-filled], [data-filled] + *, [data-hoverable]:hover, [data-hoverable]:hover + *)": 0,
    },
    position: "relative",
    display: "flex",
    minWidth: 0,
    borderStartStartRadius: CORNER,
    borderStartEndRadius: CORNER,
    color: titleBar.contentSubtle,
    isolation: "isolate",
    "::before": {
      content: "''",
      position: "absolute",
      top: "calc(50% - 11px)",
      insetInlineStart: -1,
      width: 2,
      height: 16,
      borderRadius: 1,
      backgroundColor: { default: titleBar.separator, [FORCED_COLORS]: "CanvasText" },
      opacity: "var(--separatorOpacity)",
      transitionProperty: "opacity",
      transitionDuration: duration.fast,
    },
  },
  sized: (width: number, minWidth: number) => ({ width, minWidth }),
  withoutSeparator: { "--separatorOpacity": 0 },
  // A pill, so that it is never mistaken for the focused tab.
  hoverable: {
    "--highlightOpacity": { default: 0, ":hover": 1 },
    "::after": {
      content: "''",
      position: "absolute",
      zIndex: -1,
      top: 0,
      bottom: BASE,
      insetInline: 2,
      borderRadius: CORNER,
      backgroundColor: titleBar.hover,
      opacity: "var(--highlightOpacity)",
      transitionProperty: "opacity",
      transitionDuration: duration.fast,
    },
    color: { default: titleBar.contentSubtle, ":hover": titleBar.content },
  },
  selected: {
    backgroundColor: titleBar.hover,
    boxShadow: `inset 1px 0 ${titleBar.separator}, inset -1px 0 ${titleBar.separator}, inset 0 1px ${titleBar.separator}`,
    outline: { default: null, [FORCED_COLORS]: "2px solid Highlight" },
    outlineOffset: -2,
    color: titleBar.content,
  },
  active: {
    zIndex: 2,
    color: { default: titleBar.content, [FORCED_COLORS]: "HighlightText" },
    // Or the system would put a plate of the page's colour behind the label.
    forcedColorAdjust: "none",
  },
  shifted: (shift: number) => ({ transform: `translateX(${shift}px)` }),
  // A rounded top, and feet that curve outwards into the page below.
  fill: {
    position: "absolute",
    zIndex: -1,
    insetBlock: 0,
    insetInline: -CORNER,
    backgroundColor: { default: titleBar.tabColor, [FORCED_COLORS]: "Highlight" },
    backgroundImage: { default: titleBar.tabGradient, [FORCED_COLORS]: "none" },
    backgroundSize: "100vw 100%",
    clipPath: `shape(from 0 100%, arc by ${CORNER}px -${CORNER}px of ${CORNER}px ccw, vline to ${CORNER}px, arc by ${CORNER}px -${CORNER}px of ${CORNER}px cw, hline to calc(100% - ${2 * CORNER}px), arc by ${CORNER}px ${CORNER}px of ${CORNER}px cw, vline to calc(100% - ${CORNER}px), arc to 100% 100% of ${CORNER}px ccw, close)`,
    pointerEvents: "none",
  },
  gradientAt: (x: number) => ({ backgroundPositionX: `${x}px` }),
});

const motions = stylex.create({
  lifted: { zIndex: 1 },
  sliding: {
    transitionProperty: {
      default: "transform, background-position-x",
      "@media (prefers-reduced-motion: reduce)": "none",
    },
  },
  yielding: { transitionDuration: "0.2s", transitionTimingFunction: "cubic-bezier(0.2, 0, 0, 1)" },
  settling: (durationMs: number) => ({
    transitionDuration: `${durationMs}ms`,
    transitionTimingFunction: "cubic-bezier(0.2, 1, 0.1, 1)",
  }),
});

const TRANSITIONS = {
  held: undefined,
  settling: [motions.sliding, motions.settling(SETTLE_MS)],
  yielding: [motions.sliding, motions.yielding],
};

/** For the button that fills a container. */
export const tabButtonStyles = stylex.create({
  button: {
    display: "flex",
    flexGrow: 1,
    alignItems: "center",
    justifyContent: "center",
    minWidth: 0,
    height: "100%",
    paddingBottom: BASE,
    overflow: "clip",
    color: "inherit",
    cursor: "default",
    // The button reaches down to the page, but its focus ring has the shape of the hover's pill.
    outlineStyle: "none",
    "--ringStyle": { default: "none", ":focus-visible": "solid" },
    "::before": {
      content: "''",
      position: "absolute",
      top: 0,
      bottom: BASE,
      insetInline: 2,
      borderWidth: 2,
      borderStyle: "var(--ringStyle)",
      borderColor: { default: titleBar.focusRing, [FORCED_COLORS]: "currentColor" },
      borderRadius: CORNER,
      pointerEvents: "none",
    },
  },
  iconOnly: { "--iconInset": "3px" },
});

export interface TabContainerProps {
  isActive: boolean;
  /** The window coordinate of its left edge, by which an active container lines its gradient up with the bar's. */
  left: number | undefined;
  isFixed?: boolean;
  isHoverable: boolean;
  isSelected?: boolean;
  hidesSeparator?: boolean;
  motion?: TabMotion;
  shift?: number;
  onMouseEnter?(): void;
  children: ReactNode;
}

export function TabContainer({
  isActive,
  left = 0,
  isFixed,
  isHoverable,
  isSelected,
  hidesSeparator,
  motion,
  shift = 0,
  onMouseEnter,
  children,
}: TabContainerProps) {
  const transition = motion && TRANSITIONS[motion];
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: it only watches for the pointer
    <div
      onMouseEnter={onMouseEnter}
      data-filled={isActive || isSelected || undefined}
      data-hoverable={isHoverable || undefined}
      {...stylex.props(
        styles.container,
        styles.sized(isFixed ? SLOT_WIDTH : MAX_TAB_WIDTH, isFixed || isActive ? SLOT_WIDTH : 0),
        motion && motion !== "yielding" && motions.lifted,
        isActive ? styles.active : isSelected ? styles.selected : isHoverable && styles.hoverable,
        hidesSeparator && styles.withoutSeparator,
        motion && styles.shifted(shift),
        transition,
      )}
    >
      {isActive && (
        <div {...stylex.props(styles.fill, styles.gradientAt(CORNER - left - shift), transition)} />
      )}
      {children}
    </div>
  );
}
