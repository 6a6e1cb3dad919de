import type { ActivePointers, TrackedPointer } from "./pointer_record.ts";

export type TouchAction = "auto" | "none" | "pinch-zoom" | "pan-x" | "pan-y";

/** Makes sense of the pointers that a `GestureRecognizer` tracks. */
export interface Gesture {
  /** What the browser may still do with a touch on the element. */
  readonly touchActions: readonly TouchAction[];
  readonly preventsSelection?: boolean;
  readonly preventsContextMenu?: boolean;
  onPointerDown(pointer: TrackedPointer, pointers: ActivePointers): void;
  onPointerMove?(moved: readonly TrackedPointer[], pointers: ActivePointers): void;
  /** `pointers` are those that are still down. */
  onPointerUp(pointer: TrackedPointer, pointers: ActivePointers): void;
  /** Without it, a cancelled pointer counts as lifted. */
  onPointerCancel?(pointer: TrackedPointer, pointers: ActivePointers): void;
  onDetach?(): void;
}

/** What all of the lists allow. */
export function intersectTouchActions(lists: readonly (readonly TouchAction[])[]): TouchAction[] {
  if (lists.some((list) => list.includes("none"))) return ["none"];
  const [first, ...others] = lists.filter((list) => !list.includes("auto"));
  if (!first) return ["auto"];
  const shared = first.filter((action) => others.every((list) => list.includes(action)));
  return shared.length > 0 ? shared : ["none"];
}
