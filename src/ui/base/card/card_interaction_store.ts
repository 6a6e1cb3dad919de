import { action, computed, observableRef } from "mobx";
import { makeObservable } from "#base/observable/make_observable.ts";
import { pointerInputState } from "../a11y/pointer_input_state.ts";

export interface CardInteraction {
  hovered: boolean;
  focused: boolean;
  pressed: boolean;
}

type InteractionName = keyof CardInteraction;

/**
 * What the user is doing to a card. A card listens only for what one of its parts has asked for,
 * so that moving over a grid of plain cards renders nothing.
 */
export class CardInteractionStore implements CardInteraction {
  hovered = false;
  focused = false;
  pressed = false;
  private tracked: Partial<CardInteraction> = {};

  constructor() {
    makeObservable<this, "tracked" | "set" | "leave">(this, {
      hovered: observableRef,
      focused: observableRef,
      pressed: observableRef,
      tracked: observableRef,
      mouseHandlers: computed,
      focusHandlers: computed,
      track: action,
      set: action,
      leave: action,
    });
  }

  get mouseHandlers() {
    const { pressed } = this.tracked;
    const hovered = this.tracked.hovered && pointerInputState.canHover;
    return {
      ...(hovered && { onMouseEnter: () => this.set("hovered", true) }),
      ...(pressed && {
        onMouseDown: () => this.set("pressed", true),
        onMouseUp: () => this.set("pressed", false),
      }),
      ...((hovered || pressed) && { onMouseLeave: () => this.leave() }),
    };
  }

  get focusHandlers() {
    return this.tracked.focused
      ? { onFocus: () => this.set("focused", true), onBlur: () => this.set("focused", false) }
      : undefined;
  }

  /** Follows this state from now on. */
  track(name: InteractionName): void {
    if (!this.tracked[name]) this.tracked = { ...this.tracked, [name]: true };
  }

  /** A press that is released elsewhere is never heard of again. */
  private leave(): void {
    this.hovered = false;
    this.pressed = false;
  }

  private set(name: InteractionName, value: boolean): void {
    this[name] = value;
  }
}
