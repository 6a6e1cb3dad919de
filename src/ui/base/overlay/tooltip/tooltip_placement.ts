/*
 * Translates left and right tooltip placements into the start and end placements used for
 * positioning, with or without a fixed text direction.
 */
import { UnhandledCaseError } from "#base/preconditions.ts";
import type { TextDirection } from "#ui/base/provider/kit_settings.ts";
import type { FloatingPlacement } from "../pin/placement.ts";
import type { FloatingPositionOptions } from "../pin/use_floating_position.ts";

/**
 * Only the horizontal side swaps between directions: "left-start" is "start-top" in LTR and
 * "end-top" in RTL. Top and bottom are the same in both.
 */
const tooltipPlacements = {
  "left-start": { LTR: "start-top", RTL: "end-top" },
  left: { LTR: "start-center", RTL: "end-center" },
  "left-end": { LTR: "start-bottom", RTL: "end-bottom" },
  "right-start": { LTR: "end-top", RTL: "start-top" },
  right: { LTR: "end-center", RTL: "start-center" },
  "right-end": { LTR: "end-bottom", RTL: "start-bottom" },
  top: { LTR: "top-center", RTL: "top-center" },
  bottom: { LTR: "bottom-center", RTL: "bottom-center" },
} satisfies Record<string, Record<TextDirection, FloatingPlacement>>;

/** Named for a left-to-right page. */
export type TooltipPlacement = keyof typeof tooltipPlacements;

/** Without a direction the placement follows the page's. */
export function resolveTooltipPlacement(
  placement: TooltipPlacement,
  direction?: TextDirection,
): FloatingPositionOptions["placement"] {
  if (direction === undefined) return tooltipPlacements[placement].LTR;
  if (direction !== "LTR" && direction !== "RTL") throw new UnhandledCaseError(direction);
  // The table has already swapped the sides, so "left" with RTL gives "end-center", and
  // directionAware is off to keep the page's direction from being applied on top.
  return { placement: tooltipPlacements[placement][direction], directionAware: false };
}
