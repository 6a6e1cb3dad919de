import { action, computed, observableRef } from "mobx";
import { startInterval } from "#base/async/timers.ts";
import type { Disposer } from "#base/disposables.ts";
import { makeObservable } from "#base/observable/make_observable.ts";
import type { Clock } from "#base/time/clock.ts";

const TICK_MS = 500;

/** Counts the whole seconds of one recording, without its pauses. */
export class RecordingTimer {
  secondsElapsed = 0;

  /** Until the last pause. */
  private recordedMs = 0;
  private runningSince = 0;
  private stopTicking?: Disposer;

  constructor(
    private readonly deps: { clock: Clock; maxRecordingTimeInSeconds: number; onTimerElapsed: () => void },
  ) {
    makeObservable<RecordingTimer, "tick">(this, {
      secondsElapsed: observableRef,
      secondsRemaining: computed,
      tick: action,
    });
  }

  get secondsRemaining(): number {
    return Math.max(0, this.deps.maxRecordingTimeInSeconds - this.secondsElapsed);
  }

  start(): void {
    this.runningSince = this.deps.clock.now();
    this.stopTicking = startInterval(() => this.tick(), TICK_MS);
  }

  pause(): void {
    this.recordedMs += this.deps.clock.now() - this.runningSince;
    this.stop();
  }

  resume(): void {
    // In this order, since the tick stops the interval if it finds the time used up.
    this.start();
    this.tick();
  }

  stop(): void {
    this.stopTicking?.();
  }

  private tick(): void {
    this.secondsElapsed = Math.floor((this.recordedMs + this.deps.clock.now() - this.runningSince) / 1000);
    if (this.secondsRemaining > 0) return;
    this.stop();
    this.deps.onTimerElapsed();
  }
}
