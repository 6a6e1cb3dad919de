/*
 * Runs the countdown when the channel asks for it: shows the window, takes the store through its
 * states, reports completion and hides the window. The view watches the store, and changes to it
 * pass through enter, which ignores them after dispose.
 */
import { action, observableRef } from "mobx";
import { delay } from "#base/async/timers.ts";
import { makeObservable } from "#base/observable/make_observable.ts";
import type { OverlayMissionControlChannel } from "../channels/overlay_mission_control_channel.ts";
import type { OverlayWindow } from "./overlay_window.ts";

/**
 * With three steps, a countdown takes 500 + 3 × 1000 + 250 = 3750 ms once the window is shown.
 */
const OPENING_MS = 500;
const STEP_MS = 1000;
const CLOSING_MS = 250;

type CountdownState =
  | { readonly type: "closed" | "opening" | "closing" }
  | { readonly type: "countingdown"; readonly step: number };

export class CountdownStore {
  readonly steps = 3;
  state: CountdownState = { type: "closed" };

  constructor() {
    makeObservable<CountdownStore>(this, { state: observableRef });
  }
}

export class CountdownPresenter {
  private isDisposed = false;

  constructor(
    private readonly deps: {
      channel: Pick<OverlayMissionControlChannel, "onCountdownStart" | "sendCountdownComplete">;
      overlayWindow: OverlayWindow;
      store: CountdownStore;
    },
  ) {
    // The action is enter and not run, because an action does not extend past an await.
    makeObservable<CountdownPresenter, "enter">(this, { enter: action });
  }

  setup(): void {
    this.deps.channel.onCountdownStart = (displayId) => void this.run(displayId);
  }

  /** Takes the numbers off the page for good. A countdown that was under way does not complete. */
  dispose(): void {
    // Has to come before the flag is set, or enter would ignore it.
    this.enter({ type: "closed" });
    this.isDisposed = true;
  }

  async run(displayId: number): Promise<void> {
    const { channel, overlayWindow, store } = this.deps;
    await overlayWindow.show({ type: "COUNTDOWN", displayId });

    await this.hold({ type: "opening" }, OPENING_MS);
    for (let step = store.steps; step > 0; step--) await this.hold({ type: "countingdown", step }, STEP_MS);
    await this.hold({ type: "closing" }, CLOSING_MS);
    this.enter({ type: "closed" });

    // After dispose, a run still waits out its delays and hides the window, but it reports
    // nothing.
    if (!this.isDisposed) channel.sendCountdownComplete();
    await overlayWindow.hide("COUNTDOWN");
  }

  private hold(state: CountdownState, ms: number): Promise<void> {
    this.enter(state);
    return delay(ms);
  }

  private enter(state: CountdownState): void {
    if (!this.isDisposed) this.deps.store.state = state;
  }
}
