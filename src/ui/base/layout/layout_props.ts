import type { ReactNode, Ref } from "react";
import { type Breakpoint, breakpoints } from "../responsive/breakpoints.ts";
import type { HtmlTagName } from "../styles/html_elements.ts";
import type { CommonProps } from "./box/common_props.ts";

/** What the layout primitives share. `Target` is what their `ref` receives. */
export interface LayoutProps<Target = HTMLElement> extends CommonProps {
  children?: ReactNode;
  tagName?: HtmlTagName;
  ref?: Ref<Target>;
}

/** "legacy" sizes by percentages, for a parent that is no flex container. */
export type LayoutModel = "flexbox" | "legacy";

const FLEX_ALIGNMENTS = {
  start: "flex-start",
  center: "center",
  end: "flex-end",
  stretch: "stretch",
  baseline: "baseline",
  spaceBetween: "space-between",
  spaceAround: "space-around",
};

/** Across the direction in which items flow. */
export type ItemAlignment = "start" | "center" | "end" | "stretch" | "baseline";
/** Along the direction in which items flow. */
export type ContentAlignment = "start" | "center" | "end" | "spaceBetween" | "spaceAround";

export function toFlexAlignment(alignment: ItemAlignment | ContentAlignment): string {
  return FLEX_ALIGNMENTS[alignment];
}

const COLLAPSE_THRESHOLDS = ["small", "medium", "large", "xLarge"] as const;

export interface CollapseProps {
  /** Stacks the items in viewports narrower than this breakpoint. */
  collapseBelow?: (typeof COLLAPSE_THRESHOLDS)[number];
  /** Stacks the items at any width. */
  collapsed?: boolean;
}

export type IsCollapsed = (breakpoint: Breakpoint) => boolean;

export function collapseTest({ collapsed, collapseBelow }: CollapseProps): IsCollapsed {
  const lastCollapsed = collapseBelow ? COLLAPSE_THRESHOLDS.indexOf(collapseBelow) : -1;
  return (breakpoint) => collapsed || breakpoints.indexOf(breakpoint) <= lastCollapsed;
}

/** A responsive value that is one thing where the layout is collapsed and another elsewhere. */
export function whereCollapsed<T>(isCollapsed: IsCollapsed, collapsed: T, otherwise: T): Record<string, T> {
  return Object.fromEntries(breakpoints.map((name) => [name, isCollapsed(name) ? collapsed : otherwise]));
}
