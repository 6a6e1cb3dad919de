/*
 * Keeps the list of recordable screens. Changes replace the array instead of editing it, since
 * only its reference is observed, while the screens that stay keep their identity.
 */
import { action, observableRef } from "mobx";
import { makeObservable } from "#base/observable/make_observable.ts";

export interface Screen {
  /** Of its capture source. */
  readonly id: string;
  readonly displayId: number;
  readonly name: string;
}

/** The screens that can be recorded, one for each display. */
export class ScreenStore {
  constructor(public screens: readonly Screen[]) {
    makeObservable<ScreenStore>(this, { screens: observableRef, add: action, remove: action });
  }

  add(screen: Screen): void {
    if (!this.screens.some(({ displayId }) => displayId === screen.displayId))
      this.screens = [...this.screens, screen];
  }

  remove(displayId: number): void {
    // An unknown displayId removes nothing, but still produces a new array.
    this.screens = this.screens.filter((screen) => screen.displayId !== displayId);
  }
}
