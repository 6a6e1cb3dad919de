/*
 * Turns two samples of one pointer into the event that drag handlers receive, with travel,
 * direction and speed all derived from the same two differences.
 */
import type { PointerRecord } from "./pointer_record.ts";

export type DragDirection = "none" | "left" | "right" | "up" | "down";

export function getDragDirection(deltaX: number, deltaY: number): DragDirection {
  if (deltaX === deltaY) return "none";
  // When both axes are equally long the horizontal one wins: 3,-3 is right, while 1,-4 is up.
  if (Math.abs(deltaX) >= Math.abs(deltaY)) return deltaX < 0 ? "left" : "right";
  return deltaY < 0 ? "up" : "down";
}

export type DragEvent = ReturnType<typeof makeDragEvent>;

/** The way of a pointer between two samples. Velocities are in pixels per millisecond. */
export function makeDragEvent(start: PointerRecord, current: PointerRecord) {
  const { target, currentTarget, x, y, pointerType, nativeEvent } = current;
  const { altKey, ctrlKey, metaKey, shiftKey } = nativeEvent;
  const deltaX = x - start.x;
  const deltaY = y - start.y;
  const distance = Math.hypot(deltaX, deltaY);
  // The speeds are means over the whole way from the start: 30 px right and 40 px down in 100 ms
  // give a velocity of 0.5.
  const elapsed = current.timestamp - start.timestamp;
  return {
    target,
    currentTarget,
    x,
    y,
    pointerType,
    nativeEvent,
    altKey,
    ctrlKey,
    metaKey,
    shiftKey,
    button: start.button,
    deltaX,
    deltaY,
    distance,
    direction: getDragDirection(deltaX, deltaY),
    velocityX: deltaX / elapsed,
    velocityY: deltaY / elapsed,
    velocity: distance / elapsed,
  };
}
