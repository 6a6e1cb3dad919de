/*
 * Works out where floating content goes beside its reference and writes the result straight into
 * the element's styles. Each run measures the viewport and the reference, reports the available
 * room, and only then reads the content's height, which the callback may have changed. That height
 * and the `StickyPlacement` decide whether the last placement is kept or a new one is computed.
 * The sticky object carries state from one run to the next, so each floating element needs its
 * own.
 */
import {
  arrow,
  computePosition,
  type Dimensions,
  flip,
  hide,
  offset,
  type Placement,
  platform,
  type Rect,
  type Side,
  type SideObject,
  shift,
} from "@floating-ui/react-dom";
import {
  getSafeAreaInsets,
  getViewportRect,
} from "#ui/base/responsive/device_capabilities/visual_viewport.ts";
import {
  type FloatingPlacement,
  getSpaceAroundReference,
  resolvePlacement,
  type SpaceAround,
  type StickyPlacement,
  sideOf,
} from "./placement.ts";
import type { VirtualReference } from "./reference.ts";

/** Keeps the arrow off the content's rounded corners. */
const ARROW_PADDING = 4;
/** Arrows are drawn pointing up. */
const ARROW_ROTATIONS = { top: "180deg", bottom: "0deg", left: "90deg", right: "-90deg" };

export type FloatingBoundary = "viewport" | Element;

/**
 * Above or below the reference only `x` is set, and beside it only `y`. Without an arrow element
 * both are undefined.
 */
export interface ArrowPlacement {
  x?: number;
  y?: number;
  /** The side of the reference on which the content ended up. */
  side: Side;
  rotate: string;
}

export interface AvailableSizeReport {
  reference: Rect;
  content: Rect;
  /**
   * The height can be negative: without flipping, a reference flush with the edge, a padding of 8
   * and an offset of 4 give 0 - 8 - 4 = -12.
   */
  available: Dimensions;
}

export interface PositionRequest {
  reference: VirtualReference;
  floating: HTMLElement;
  arrowElement: HTMLElement | null;
  placement: FloatingPlacement;
  isRtl: boolean;
  allowFlip: boolean;
  allowShift: boolean;
  mainOffset: number;
  crossOffset: number;
  boundary: FloatingBoundary;
  collisionPadding: number;
  onAvailableSizeChange?: (report: AvailableSizeReport) => void;
}

/** Moves the floating element and its arrow next to the reference. */
export async function positionFloatingElement(
  request: PositionRequest,
  sticky: StickyPlacement,
): Promise<ArrowPlacement> {
  const { reference, floating, arrowElement, boundary, allowFlip } = request;
  const viewport = getViewportRect();
  const padding = paddingOf(request);
  const referenceRect = reference.getBoundingClientRect();
  const space = getSpaceAroundReference(viewport, padding, request.mainOffset, referenceRect);
  const requested = resolvePlacement(request.placement, request.isRtl);

  // First, because the content may answer by changing its size.
  request.onAvailableSizeChange?.({
    reference: referenceRect,
    content: floating.getBoundingClientRect(),
    available: {
      width: viewport.width - padding.left - padding.right,
      height:
        heightOnSide(sideOf(requested), space, allowFlip) ?? viewport.height - padding.top - padding.bottom,
    },
  });

  const height = floating.offsetHeight;
  // A kept placement replaces the requested one and leaves `flip` out below, which could otherwise
  // move the content away again.
  const kept = allowFlip ? sticky.resolve(height, space) : undefined;
  const limits = {
    padding,
    rootBoundary: viewport,
    boundary: boundary === "viewport" ? "clippingAncestors" : boundary,
  } as const;
  const { x, y, placement, middlewareData } = await computePosition(reference, floating, {
    strategy: "fixed",
    placement: kept ?? requested,
    platform: { ...platform, isRTL: () => request.isRtl },
    middleware: [
      offset({ mainAxis: request.mainOffset, crossAxis: request.crossOffset }),
      allowFlip && !kept && flip({ ...limits, flipAlignment: false }),
      request.allowShift && shift({ ...limits, crossAxis: true }),
      arrowElement && arrow({ element: arrowElement, padding: ARROW_PADDING }),
      !isTypingIn(request) && hide({ boundary: boundary === "viewport" ? viewport : boundary }),
    ],
  });
  sticky.remember(placement, height);

  // The coordinates count from the window's top left corner, so the element must be fixed with
  // `top` and `left` at 0.
  floating.style.translate = `${toDevicePixels(x)}px ${toDevicePixels(y)}px`;
  // While the user types, `hide` is left out and its data is missing, which counts as visible.
  floating.style.visibility = middlewareData.hide?.referenceHidden ? "hidden" : "visible";
  const arrowPlacement = getArrowPlacement(placement, middlewareData.arrow);
  if (arrowElement) applyArrowPosition(arrowElement, arrowPlacement);
  return arrowPlacement;
}

function paddingOf({ collisionPadding, boundary }: PositionRequest): SideObject {
  // Within a frame, or with an element as boundary, the insets do not apply. Otherwise they add
  // up: a padding of 8 and a bottom inset of 20 give 28.
  const insets = boundary === "viewport" && window.top === window ? getSafeAreaInsets() : undefined;
  const at = (side: Side) => collisionPadding + (insets?.[side] ?? 0);
  return { top: at("top"), right: at("right"), bottom: at("bottom"), left: at("left") };
}

function heightOnSide(side: Side, space: SpaceAround, allowFlip: boolean): number | undefined {
  if (side === "left" || side === "right") return undefined;
  // With 300 free above and 100 below, content that may flip is offered 300, and content fixed to
  // the bottom 100.
  return allowFlip ? Math.max(space.top, space.bottom) : space[side];
}

/** Hiding the content would take the focus from such a field. */
function isTypingIn({ floating, reference }: PositionRequest): boolean {
  const focused = floating.ownerDocument.activeElement;
  if (!focused?.matches("input, textarea")) return false;
  return floating.contains(focused) || (reference instanceof Element && reference.contains(focused));
}

/** Text between two pixels would be blurred. */
function toDevicePixels(length: number): number {
  // At a ratio of 2, 10.3 becomes 21 / 2 = 10.5.
  return Math.round(length * devicePixelRatio) / devicePixelRatio;
}

function getArrowPlacement(placement: Placement, at?: Pick<ArrowPlacement, "x" | "y">): ArrowPlacement {
  const side = sideOf(placement);
  return { x: at?.x, y: at?.y, side, rotate: ARROW_ROTATIONS[side] };
}

function applyArrowPosition({ style }: HTMLElement, { x, y, side, rotate }: ArrowPlacement): void {
  const pixels = (length?: number) => (length === undefined ? "" : `${toDevicePixels(length)}px`);
  // Clearing `right` and `bottom` removes the 100% that an earlier run may have left for another
  // side.
  Object.assign(style, {
    position: "absolute",
    left: pixels(x),
    top: pixels(y),
    right: "",
    bottom: "",
    rotate,
  });
  // This must follow the assignment, which resets the same properties. For content below the
  // reference, `bottom: 100%` puts the arrow just above the content's top edge.
  style[side] = "100%";
}
