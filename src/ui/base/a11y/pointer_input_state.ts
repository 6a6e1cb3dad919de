/*
 * Tracks the kind of pointer in use as observable state, so that components can adapt to mouse,
 * touch or pen. It starts with a guess from the device, and each later press in the document
 * corrects it. The hooks at the end read a single shared instance and follow its derived values.
 */
import { action, observableRef } from "mobx";
import { makeObservable } from "#base/observable/make_observable.ts";
import { useObserved } from "../hooks/use_observed.ts";
import { isTouchDevice } from "../responsive/device_capabilities/device.ts";

const POINTER_TYPES = ["mouse", "touch", "pen"] as const;
export type PointerType = (typeof POINTER_TYPES)[number];

/** What the user last pointed with. */
export class PointerInputState {
  pointerType: PointerType;
  /** Only a touch device is asked: it may have a mouse attached. */
  private readonly noHoverQuery: MediaQueryList | undefined;

  constructor(view?: Window) {
    const startsWithTouch = isTouchDevice(view);
    this.pointerType = startsWithTouch ? "touch" : "mouse";
    this.noHoverQuery = startsWithTouch ? view?.matchMedia("(hover: none)") : undefined;
    // The method is private, so its name has to be passed as a type argument before it can be
    // listed here.
    makeObservable<this, "onPointerDown">(this, { pointerType: observableRef, onPointerDown: action });
    // Listening in the capture phase lets this see a press even when a handler further down stops
    // its propagation.
    view?.document.addEventListener("pointerdown", (event) => this.onPointerDown(event), true);
  }

  get isMouse(): boolean {
    return this.pointerType === "mouse";
  }

  get isTouch(): boolean {
    return this.pointerType === "touch";
  }

  get isPen(): boolean {
    return this.pointerType === "pen";
  }

  get canHover(): boolean {
    // Without touch at the start there is no query, so a mouse or pen can hover. On a touch device
    // with a mouse attached, the last press must come from something other than touch and the
    // "hover: none" query must not match.
    return !this.isTouch && !this.noHoverQuery?.matches;
  }

  private onPointerDown(event: PointerEvent): void {
    // Browsers may report an empty or unfamiliar type; the previous one is then kept.
    this.pointerType = POINTER_TYPES.find((type) => type === event.pointerType) ?? this.pointerType;
  }
}

/** It describes the document, and lives as long. */
export const pointerInputState = new PointerInputState(globalThis.window);

export function useIsMousePointer(): boolean {
  return useObserved(pointerInputState, "isMouse");
}

export function useCanHover(): boolean {
  return useObserved(pointerInputState, "canHover");
}
