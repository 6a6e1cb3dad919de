/*
 * Holds the state of a sheet: its possible heights, the one it rests at, and the drag and motion
 * objects that move it. A drag or snapTo ends in onSnap, which either stores a new index and lets
 * the motion settle after the render, or asks the owner to close. Elements, motion and drag are
 * created once per sheet, so they reach current props only through stable callbacks.
 */
import { createRef, useLayoutEffect, useState } from "react";
import { checkArgument, checkExists } from "#base/preconditions.ts";
import { useStableCallback } from "#ui/base/hooks/use_stable_callback.ts";
import { useKitFlags } from "#ui/base/provider/kit_flags.tsx";
import { useAnimationsEnabled } from "#ui/base/provider/kit_settings.ts";
import { getSafeAreaInsets } from "#ui/base/responsive/device_capabilities/visual_viewport.ts";
import { SheetDrag } from "./drag/sheet_drag.ts";
import { SheetMotion } from "./drag/sheet_motion.ts";
import {
  CLOSED_POINT,
  groupSnapPoints,
  indexOfSpec,
  type SheetHeight,
  toSheetHeight,
} from "./snap_points.ts";
import { useSheetSnapIndex } from "./use_sheet_snap_index.ts";

/** "resize" is a drag to the bottom. The close button of the header gives no reason. */
export interface SheetCloseReason {
  sheet: { action: "resize" | "backdrop" | "backButton" };
}

export interface SheetControlsOptions {
  /** Where the sheet can rest. It opens at the first. */
  height?: SheetHeight | readonly SheetHeight[];
  onHeightChange?: (height: SheetHeight | undefined) => void;
  /** A sheet never closes itself. With this it can be dragged to the bottom. */
  onClose?: (reason?: SheetCloseReason) => void;
  animateSnapping?: boolean;
}

function createElementRefs() {
  const ref = createRef<HTMLDivElement>;
  return { root: ref(), body: ref(), area: ref(), contentEnd: ref(), footer: ref() };
}

/**
 * Adding scrollTop makes the result independent of scrolling. An end marker at 500, an area top at
 * 200 and a scrollTop of 100 give 400, and a footer of 60 makes 460. Before mount the result is 0.
 */
function measureContent({ area, contentEnd, footer }: ReturnType<typeof createElementRefs>): number {
  if (!area.current || !contentEnd.current) return 0;
  const contentHeight =
    contentEnd.current.getBoundingClientRect().top -
    area.current.getBoundingClientRect().top +
    area.current.scrollTop;
  return contentHeight + (footer.current?.clientHeight ?? 0);
}

export type SheetControls = ReturnType<typeof useSheetControls>;

/** A sheet's snap points, and all that moves it from one to another. */
export function useSheetControls({
  height = "auto",
  onHeightChange,
  onClose,
  animateSnapping,
}: SheetControlsOptions) {
  const compact = useKitFlags().compactSheetHandle;
  const animated = useAnimationsEnabled();
  const heights = [height].flat();
  checkArgument(heights.length > 0, "Sheets require at least one height value");
  // The closed point comes last, so indices below heights.length match `heights` one to one and
  // heights.length itself means closed.
  const specs = [...heights.map((each) => toSheetHeight(each, compact)), ...(onClose ? [CLOSED_POINT] : [])];
  const [index, setIndex] = useSheetSnapIndex(specs, (next) => onHeightChange?.(heights[next]));

  const [elements] = useState(createElementRefs);
  const [motion] = useState(() => new SheetMotion(elements));

  // The body stays where it was let go until its new height has been rendered.
  const [landing, setLanding] = useState<{ fromHeight?: number }>();
  // Each snap sets a new landing object, so this runs even when the sheet returns to the height it
  // had.
  useLayoutEffect(() => landing && motion.settle(landing.fromHeight), [motion, landing]);

  const onSnap = useStableCallback((next: number) => {
    // Taken before any state changes, while the body is still where the drag left it.
    const fromHeight = motion.visibleHeight;
    if (next < heights.length) {
      setIndex(next);
      setLanding(animateSnapping && animated ? { fromHeight } : {});
      return;
    }
    // The index is left alone here, since the sheet goes away only when the owner reacts to
    // onClose.
    if (animated) motion.settleWhileClosing(fromHeight);
    else setLanding({});
    onClose?.({ sheet: { action: "resize" } });
  });

  const currentIndex = useStableCallback(() => index);
  // Heights are worked out on each call, so they reflect the window and content at that moment.
  const measureSnapGroups = useStableCallback(() => {
    const safeArea = getSafeAreaInsets();
    const allowance = (compact ? 8 : 32) + safeArea.bottom;
    return groupSnapPoints(specs, {
      windowHeight: window.innerHeight,
      safeArea,
      measureContent: () => measureContent(elements) + allowance,
    });
  });
  const [drag] = useState(
    () =>
      new SheetDrag({ measureSnapGroups, currentIndex, onSnap, onOffset: (offset) => motion.dragTo(offset) }),
  );

  // Needs the same `compact` as the specs above: "half" is 55 percent with it and 50 without, and
  // a mismatch would not be found.
  const indexOf = (value: SheetHeight) => indexOfSpec(specs, toSheetHeight(value, compact));
  return {
    elements,
    drag,
    compact,
    spec: checkExists(specs[index]),
    canResize: specs.length > 1,
    indexOf,
    snapTo: useStableCallback((value: SheetHeight) => onSnap(indexOf(value))),
  };
}
