/*
 * Recognizes a drag by one pointer and reports its phases to the handlers in the options. A press
 * is at first only noted, and the first move that satisfies both threshold and direction turns it
 * into a drag. When track finds other than one pointer down, finish closes what was noted, as a
 * drag end or as a release. Distances count from the noted start, so the first event already
 * includes the way to the threshold.
 */
import { type DragDirection, type DragEvent, makeDragEvent } from "./drag_event.ts";
import type { Gesture, TouchAction } from "./gesture.ts";
import type { ActivePointers, PointerRecord, TrackedPointer } from "./pointer_record.ts";

/**
 * The order is that of MouseEvent.button, which serves as the index: 0 is main, 1 middle and 2
 * secondary.
 */
const MOUSE_BUTTONS = ["mouse_main", "mouse_middle", "mouse_secondary"] as const;
const AXES = { up: "vertical", down: "vertical", left: "horizontal", right: "horizontal" } as const;

type PointerKind = "touch" | (typeof MOUSE_BUTTONS)[number];

export interface DragGestureOptions {
  /** How many pixels the pointer must travel first: by default 10. */
  threshold?: number;
  /** In which direction it must set out. */
  direction?: "vertical" | "horizontal" | keyof typeof AXES;
  pointerKinds?: readonly PointerKind[];
  onDragStart?: (event: DragEvent) => void;
  onDragMove?: (event: DragEvent) => void;
  onDragEnd?: (event: DragEvent) => void;
  /** The pointer went up before a drag had started. */
  onRelease?: (event: DragEvent) => void;
}

/** Follows a single pointer. A second one ends the drag, and another begins when only one is left again. */
export class DragGesture implements Gesture {
  readonly preventsSelection = true;
  private readonly pointerKinds: readonly PointerKind[];
  private drag?: { pointer: TrackedPointer; start: PointerRecord; started: boolean };

  constructor(private readonly options: DragGestureOptions) {
    this.pointerKinds = options.pointerKinds ?? ["touch", "mouse_main"];
  }

  /** The browser keeps the axis that the drag does not use. */
  get touchActions(): TouchAction[] {
    if (!this.pointerKinds.includes("touch")) return ["auto"];
    if (!this.options.direction) return ["pinch-zoom"];
    return ["pinch-zoom", this.allows("up") || this.allows("down") ? "pan-x" : "pan-y"];
  }

  onPointerDown({ start: { button } }: TrackedPointer, pointers: ActivePointers): void {
    // A touch has no button. Buttons from 3 up have no entry, so their kind is undefined and the
    // press is ignored.
    const kind = button === undefined ? "touch" : MOUSE_BUTTONS[button];
    if (kind && this.pointerKinds.includes(kind)) this.track(pointers);
  }

  onPointerMove(): void {
    const { drag, options } = this;
    if (!drag) return;
    const event = makeDragEvent(drag.start, drag.pointer.current);
    if (drag.started) {
      options.onDragMove?.(event);
    } else if (event.distance >= (options.threshold ?? 10) && this.allows(event.direction)) {
      // Set before the handler runs, so that a detach from within it still reports the end.
      drag.started = true;
      options.onDragStart?.(event);
    }
  }

  onPointerUp(_: TrackedPointer, pointers: ActivePointers): void {
    this.track(pointers);
  }

  onDetach(): void {
    // A press that never became a drag is dropped in silence, as a detach is no release.
    if (this.drag?.started) this.finish();
    this.drag = undefined;
  }

  private track(pointers: ActivePointers): void {
    const [pointer] = pointers.values();
    // Starts from where the pointer is now, not from where it went down: a finger left at 100 that
    // moves to 130 has travelled 30.
    if (pointer && pointers.size === 1) this.drag ??= { pointer, start: pointer.current, started: false };
    else this.finish();
  }

  private finish(): void {
    const { drag, options } = this;
    if (!drag) return;
    // Cleared before the report, so that a handler that detaches the gesture causes no second one.
    this.drag = undefined;
    const report = drag.started ? options.onDragEnd : options.onRelease;
    report?.(makeDragEvent(drag.start, drag.pointer.current));
  }

  private allows(direction: DragDirection): boolean {
    const wanted = this.options.direction;
    return !wanted || wanted === direction || (direction !== "none" && wanted === AXES[direction]);
  }
}
