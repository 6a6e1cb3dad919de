/*
 * Sizes a popover through CSS variables: one function writes the measurements to an element, and
 * the other builds styles that read them from an ancestor.
 */
import type { CSSProperties } from "react";
import { remRelativeUnits } from "#ui/base/styles/spacing.ts";
import type { AvailableSizeReport } from "../pin/position.ts";

export type PopoverWidth = "auto" | "trigger" | "16u" | "32u" | "40u" | "45u" | "52u";

export interface PopoverSizeProps {
  width?: PopoverWidth;
  minWidth?: PopoverWidth;
  maxWidth?: PopoverWidth;
}

/** Writes the measurements where `popoverSizing` reads them, so that a new size needs no render. */
export function applyAvailableSize(
  { style }: HTMLElement,
  { reference, available }: AvailableSizeReport,
): void {
  style.setProperty("--triggerWidth", `${Math.floor(reference.width)}px`);
  style.setProperty("--availableWidth", `${available.width}px`);
  style.setProperty("--availableHeight", `${available.height}px`);
}

/**
 * "32u" parses to 32 units, and "trigger" reads the measured width. "auto" gives undefined, which
 * leaves the property unset.
 */
function toCssWidth(width: PopoverWidth = "auto"): string | undefined {
  if (width === "auto") return undefined;
  const wanted =
    width === "trigger" ? "var(--triggerWidth, 0px)" : remRelativeUnits(Number.parseInt(width, 10));
  // The cap applies to `minWidth` too, because in CSS a minimum beats a maximum and could
  // otherwise push the panel past the window.
  return `min(${wanted}, var(--availableWidth, 100vw))`;
}

export function popoverSizing({ width, minWidth, maxWidth }: PopoverSizeProps): CSSProperties {
  return {
    width: toCssWidth(width),
    minWidth: toCssWidth(minWidth),
    maxWidth: toCssWidth(maxWidth),
    maxHeight: "var(--availableHeight, 100vh)",
  };
}
