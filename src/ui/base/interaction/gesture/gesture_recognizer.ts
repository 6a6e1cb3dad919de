/*
 * Turns the pointer reports from an element into calls on its gestures. Attaching through `ref`
 * sets styles and starts a PointerInputRecognizer, whose reports go through onPointer. That method
 * keeps the map of pointers that are down and passes down, up and cancel on at once, while moves
 * gather in a set until the next frame or the next other phase, whichever comes first. The
 * disposer delivers waiting moves before it undoes the attachment.
 */
import { runInAction } from "mobx";
import type { Disposer } from "#base/disposables.ts";
import { preventContextMenu } from "./context_menu.ts";
import { FrameScheduler } from "./frame_scheduler.ts";
import { type Gesture, intersectTouchActions, type TouchAction } from "./gesture.ts";
import { PointerInputRecognizer, type PointerPhase, type PointerSource } from "./pointer_input.ts";
import type { PointerRecord, TrackedPointer } from "./pointer_record.ts";

type GestureElement = PointerSource & { readonly style: Pick<CSSStyleDeclaration, "setProperty"> };

/** Tracks the pointers on an element for its gestures, which hear of moves once in a frame. */
export class GestureRecognizer {
  private readonly pointers = new Map<string, TrackedPointer>();
  /**
   * Pointers whose moves are still to be delivered. While this is not empty, a frame is scheduled
   * for them.
   */
  private readonly moved = new Set<TrackedPointer>();
  private readonly touchActions: TouchAction[];

  constructor(
    private readonly gestures: readonly Gesture[],
    private readonly frames: Pick<FrameScheduler, "schedule" | "cancel"> = new FrameScheduler(),
  ) {
    this.touchActions = intersectTouchActions(gestures.map((gesture) => gesture.touchActions));
  }

  /** The `ref` of the element. */
  readonly ref = (element: GestureElement | null): Disposer | undefined =>
    element ? this.attach(element) : undefined;

  private attach(element: GestureElement): Disposer {
    const styles = Object.entries({
      "touch-action": this.touchActions.join(" "),
      "-webkit-touch-callout": "none",
      "-webkit-user-drag": "none",
      "-webkit-tap-highlight-color": "transparent",
      ...(this.gestures.some((gesture) => gesture.preventsSelection) && { "user-select": "none" }),
    });
    for (const [name, value] of styles) element.style.setProperty(name, value);
    if (this.gestures.some((gesture) => gesture.preventsContextMenu)) {
      element.addEventListener("contextmenu", preventContextMenu);
    }
    const input = new PointerInputRecognizer(element, (phase, record) =>
      runInAction(() => this.onPointer(phase, record)),
    );

    // Waiting moves go out while the map is still filled, so gestures hear of them before
    // onDetach.
    return () => {
      this.flushMoves();
      for (const gesture of this.gestures) gesture.onDetach?.();
      this.pointers.clear();
      input.disconnect();
      element.removeEventListener("contextmenu", preventContextMenu);
      for (const [name] of styles) element.style.setProperty(name, null);
    };
  }

  private onPointer(phase: PointerPhase, record: PointerRecord): void {
    // Gestures must see the moves before whatever came after them.
    if (phase !== "move") this.flushMoves();
    if (phase === "down") {
      // A context menu swallows the release of the press that opened it.
      const unreleased = this.pointers.get(record.id);
      if (unreleased) this.onPointer("cancel", unreleased.current);
      this.pointers.set(record.id, { start: record, previous: record, current: record });
    }
    const pointer = this.pointers.get(record.id);
    // Drops the moves and release of a pointer whose "down" never came through, such as a mouse
    // press taken for an echo.
    if (!pointer) return;
    pointer.current = record;
    this.preventPinchZoom(record);

    if (phase === "move") {
      // The first move schedules the frame and later ones just replace `current`: moves to x 10,
      // 14 and 20 within a frame reach gestures as a single step to 20.
      if (this.moved.size === 0) this.frames.schedule(() => this.flushMoves());
      this.moved.add(pointer);
    } else if (phase === "down") {
      for (const gesture of this.gestures) gesture.onPointerDown(pointer, this.pointers);
    } else {
      // Removed before the calls, so the map that gestures receive holds the pointers that remain
      // down.
      this.pointers.delete(record.id);
      for (const gesture of this.gestures) {
        if (phase === "cancel" && gesture.onPointerCancel) gesture.onPointerCancel(pointer, this.pointers);
        else gesture.onPointerUp(pointer, this.pointers);
      }
    }
  }

  private flushMoves(): void {
    this.frames.cancel();
    const moved = [...this.moved];
    if (moved.length === 0) return;
    // Emptied before the gestures run, so that a move arriving later schedules a new frame.
    this.moved.clear();
    runInAction(() => {
      for (const gesture of this.gestures) gesture.onPointerMove?.(moved, this.pointers);
    });
    // Advanced after all gestures have run, so they all measure the step from the same `previous`.
    for (const pointer of moved) pointer.previous = pointer.current;
  }

  private preventPinchZoom({ nativeEvent }: PointerRecord): void {
    const mayZoom = this.touchActions.includes("pinch-zoom") || this.touchActions.includes("auto");
    if (this.pointers.size > 1 && !mayZoom) nativeEvent.preventDefault();
  }
}
