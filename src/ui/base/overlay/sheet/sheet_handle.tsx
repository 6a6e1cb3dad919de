/*
 * Draws the grab bar of a sheet and turns vertical drags on it into calls on the SheetDrag it is
 * given. The component keeps no state: start, update and end go straight to `drag`, which belongs
 * to the caller. The recognizer attaches through the outer element's ref, so the whole handle
 * takes the drag and not just the bar inside it.
 */
import * as stylex from "@stylexjs/stylex";
import { useMemo } from "react";
import { DragGesture } from "#ui/base/interaction/gesture/drag_gesture.ts";
import { GestureRecognizer } from "#ui/base/interaction/gesture/gesture_recognizer.ts";
import { kitTestId } from "#ui/base/provider/test_ids.ts";
import { color } from "#ui/base/tokens/color.stylex.ts";
import { radius, unit } from "#ui/base/tokens/shape.stylex.ts";
import type { SheetDrag } from "./drag/sheet_drag.ts";

const styles = stylex.create({
  handle: {
    position: "relative",
    zIndex: 1,
    display: "flex",
    flexShrink: 0,
    alignItems: "end",
    justifyContent: "center",
    height: 8,
    cursor: { default: "grab", ":active": "grabbing" },
    // A finger needs more than the bar to hit.
    "::before": {
      content: '""',
      position: "absolute",
      top: "50%",
      width: unit.minTouchableArea,
      height: unit.minTouchableArea,
      translate: "0 -50%",
    },
  },
  bar: {
    width: 32,
    height: 4,
    marginBottom: -2,
    borderRadius: radius.elementRound,
    backgroundColor: { default: color.neutralStrong, "@media (forced-colors: active)": "CanvasText" },
  },
  compactHandle: { alignItems: "center", height: 40 },
  compactBar: { width: 48, marginBottom: 0 },
});

/** The bar by which a sheet is dragged. */
export function SheetHandle({ drag, compact }: { drag: SheetDrag; compact: boolean }) {
  // The recognizer is tied to one `drag` and rebuilt only when that object changes. A new one on
  // each render would bring a new ref, and with it a reattachment that could cut off a drag in
  // progress.
  const { ref } = useMemo(() => {
    const gesture = new DragGesture({
      threshold: 0,
      direction: "vertical",
      onDragStart: () => drag.start(),
      // The sign is flipped, so a deltaY of -30 reaches the drag as 30.
      onDragMove: ({ deltaY }) => drag.update(-deltaY),
      onDragEnd: () => drag.end(),
    });
    return new GestureRecognizer([gesture]);
  }, [drag]);

  return (
    <div
      ref={ref}
      data-testid={kitTestId("sheet-handle")}
      {...stylex.props(styles.handle, compact && styles.compactHandle)}
    >
      <div {...stylex.props(styles.bar, compact && styles.compactBar)} />
    </div>
  );
}
