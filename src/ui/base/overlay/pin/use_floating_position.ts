import { autoUpdate } from "@floating-ui/react-dom";
import { compareShallow } from "mobx";
import { useCallback, useLayoutEffect, useState } from "react";
import { useShallowStable } from "#ui/base/hooks/use_shallow_stable.ts";
import { useStableCallback } from "#ui/base/hooks/use_stable_callback.ts";
import { useKitSettings } from "#ui/base/provider/kit_settings.ts";
import { type SpacingToken, unitsToPixels } from "#ui/base/styles/spacing.ts";
import { type FloatingPlacement, StickyPlacement } from "./placement.ts";
import {
  type ArrowPlacement,
  type AvailableSizeReport,
  type FloatingBoundary,
  positionFloatingElement,
} from "./position.ts";
import type { VirtualReference } from "./reference.ts";

/** In pixels: away from the reference, and along it. */
export interface FloatingOffset {
  main: number;
  cross: number;
}

export interface FloatingPositionOptions {
  /** A plain name is mirrored in right-to-left pages. */
  placement?: FloatingPlacement | { placement: FloatingPlacement; directionAware: boolean };
  /** Moves to the opposite side when there is no room. */
  allowFlip?: boolean;
  /** Slides to stay within the boundary. */
  allowShift?: boolean;
  offset?: FloatingOffset;
  boundary?: FloatingBoundary;
  collisionPadding?: SpacingToken;
  /** Called before each positioning, so that the content can fit itself to the room there is. */
  onAvailableSizeChange?: (report: AvailableSizeReport) => void;
}

/** Keeps an element next to a reference. It moves the element itself, so scrolling renders nothing anew. */
export function useFloatingPosition(
  reference: VirtualReference | undefined,
  options: FloatingPositionOptions,
) {
  const {
    placement: wish = "auto",
    allowFlip = true,
    allowShift = true,
    boundary = "viewport",
    collisionPadding = "1u",
  } = options;
  const { placement, directionAware } =
    typeof wish === "string" ? { placement: wish, directionAware: true } : wish;

  const { direction } = useKitSettings();
  const onAvailableSizeChange = useStableCallback((report: AvailableSizeReport) =>
    options.onAvailableSizeChange?.(report),
  );

  const [floating, floatingRef] = useState<HTMLElement | null>(null);
  const [arrowElement, arrowRef] = useState<HTMLElement | null>(null);
  const [arrow, setArrow] = useState<ArrowPlacement>();
  const [sticky] = useState(() => new StickyPlacement());

  const rules = useShallowStable({
    placement,
    isRtl: direction === "RTL" && directionAware,
    allowFlip,
    allowShift,
    mainOffset: options.offset?.main ?? 0,
    crossOffset: options.offset?.cross ?? 0,
    boundary,
    collisionPadding: unitsToPixels(collisionPadding),
    onAvailableSizeChange,
  });

  const update = useCallback(() => {
    if (!reference || !floating) return;
    positionFloatingElement({ reference, floating, arrowElement, ...rules }, sticky).then(
      (next) => setArrow((last) => (compareShallow(last, next) ? last : next)),
      reportError,
    );
  }, [reference, floating, arrowElement, rules, sticky]);

  useLayoutEffect(
    () => (reference && floating ? autoUpdate(reference, floating, update) : undefined),
    [reference, floating, update],
  );

  return { floatingRef, arrowRef, arrow, update };
}
