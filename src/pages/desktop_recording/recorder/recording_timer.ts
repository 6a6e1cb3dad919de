import { action, computed, observableRef } from "mobx";
import { startInterval } from "#base/async/timers.ts";
import type { Disposer } from "#base/disposables.ts";
import { makeObservable } from "#base/observable/make_observable.ts";
import type { Clock } from "#base/time/clock.ts";

const TICK_MS = 500;

/** Counts the whole seconds of one recording, without its pauses. */
export class RecordingTimer {
  secondsElapsed = 0;

  private startedAt = 0;
  private pausedAt?: number;
  private pausedMs = 0;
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
    this.startedAt = this.deps.clock.now();
    this.startTicking();
  }

  pause(): void {
    this.pausedAt = this.deps.clock.now();
    this.stop();
  }

  resume(): void {
    if (this.pausedAt === undefined) return;
    this.pausedMs += this.deps.clock.now() - this.pausedAt;
    this.pausedAt = undefined;
    // In this order, since the tick stops the interval if it finds the time used up.
    this.startTicking();
    this.tick();
  }

  stop(): void {
    this.stopTicking?.();
  }

  private startTicking(): void {
    this.stopTicking = startInterval(() => this.tick(), TICK_MS);
  }

  private tick(): void {
    this.secondsElapsed = Math.floor((this.deps.clock.now() - this.startedAt - this.pausedMs) / 1000);
    if (this.secondsRemaining > 0) return;
    this.stop();
    this.deps.onTimerElapsed();
  }
}
