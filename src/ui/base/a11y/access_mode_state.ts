import { action, observableRef } from "mobx";
import { makeObservable } from "#base/observable/make_observable.ts";
import { useObserved } from "../hooks/use_observed.ts";

export type AccessMode = "mouse" | "keyboard";

/** Whether the user finds their way with the keyboard. Only Tab says so: typing is not navigating. */
export class AccessModeState {
  mode: AccessMode = "mouse";

  constructor(private readonly document?: Document) {
    makeObservable(this, { mode: observableRef, setMode: action });
    const onKeyDown = ({ key }: KeyboardEvent) => {
      if (key === "Tab") this.setMode("keyboard");
    };
    document?.addEventListener("keydown", onKeyDown, true);
    document?.addEventListener("mousedown", () => this.setMode("mouse"), true);
    document?.addEventListener("touchstart", () => this.setMode("mouse"), true);
  }

  get isMouse(): boolean {
    return this.mode === "mouse";
  }

  get isKeyboard(): boolean {
    return this.mode === "keyboard";
  }

  setMode(mode: AccessMode): void {
    if (mode === this.mode) return;
    this.mode = mode;
    // Styles read the mode from here, which spares every box a render.
    this.document?.documentElement.setAttribute("data-access-mode", mode);
  }
}

/** It describes the document, and lives as long. */
export const accessModeState = new AccessModeState(globalThis.document);

export function useIsMouseAccessMode(): boolean {
  return useObserved(accessModeState, "isMouse");
}

export function useIsKeyboardAccessMode(): boolean {
  return useObserved(accessModeState, "isKeyboard");
}
