import type { Placement, Rect, Side, SideObject } from "@floating-ui/react-dom";

/** Each placement in a left-to-right page and, where the side differs, in a right-to-left one. */
const floatingPlacements = {
  auto: ["bottom-start"],
  "start-top": ["left-start", "right-start"],
  "start-center": ["left", "right"],
  "start-bottom": ["left-end", "right-end"],
  "end-top": ["right-start", "left-start"],
  "end-center": ["right", "left"],
  "end-bottom": ["right-end", "left-end"],
  "top-start": ["top-start"],
  "top-center": ["top"],
  "top-end": ["top-end"],
  "bottom-start": ["bottom-start"],
  "bottom-center": ["bottom"],
  "bottom-end": ["bottom-end"],
} satisfies Record<string, [Placement, Placement?]>;

/** The side of the reference, then the alignment along it. */
export type FloatingPlacement = keyof typeof floatingPlacements;

export function resolvePlacement(placement: FloatingPlacement, isRtl: boolean): Placement {
  const [leftToRight, rightToLeft = leftToRight] = floatingPlacements[placement];
  return isRtl ? rightToLeft : leftToRight;
}

export function sideOf(placement: Placement): Side {
  return (["top", "left", "right"] as const).find((side) => placement.startsWith(side)) ?? "bottom";
}

/** The heights that are free above and below a reference. */
export interface SpaceAround {
  top: number;
  bottom: number;
}

export function getSpaceAroundReference(
  viewport: Rect,
  padding: SideObject,
  mainOffset: number,
  reference: SpaceAround,
): SpaceAround {
  return {
    top: Math.max(0, reference.top - viewport.y) - padding.top - mainOffset,
    bottom: Math.max(0, viewport.y + viewport.height - reference.bottom) - padding.bottom - mainOffset,
  };
}

/**
 * Keeps content whose height changes, such as a list that is being filtered, on the side where it is for as
 * long as it fits there. It would otherwise jump back and forth while the user types.
 */
export class StickyPlacement {
  private last?: { placement: Placement; height: number };
  private isSticky = false;

  /** The placement to keep, if any, for content of this height. */
  resolve(height: number, space: SpaceAround): Placement | undefined {
    const side = this.last && sideOf(this.last.placement);
    if (side !== "top" && side !== "bottom") return undefined;
    this.isSticky = height <= space[side] && (this.isSticky || height !== this.last?.height);
    return this.isSticky ? this.last?.placement : undefined;
  }

  remember(placement: Placement, height: number): void {
    this.last = { placement, height };
  }
}
