import { _isComputingDerivation } from "mobx";
import { startInterval } from "#base/async/timers.ts";
import type { Disposer } from "#base/disposables.ts";
import { createResource, type Resource } from "./resource.ts";

type TickInterval = number | "frame";

/** Shared, so that all readers of one interval see the same time and update together. */
const tickers = new Map<TickInterval, Resource>();

/** The current time in milliseconds. A reaction that reads it runs again at every tick. */
export function observableNow(interval: TickInterval = 1000): number {
  if (!_isComputingDerivation()) return Date.now();
  const ticker = tickers.get(interval) ?? createTicker(interval);
  tickers.set(interval, ticker);
  return ticker.current();
}

function createTicker(interval: TickInterval): Resource {
  let stop: Disposer | undefined;
  return createResource(
    (sink) => {
      const tick = () => sink(Date.now());
      tick();
      stop = interval === "frame" ? startFrameLoop(tick) : startInterval(tick, interval);
    },
    () => stop?.(),
  );
}

function startFrameLoop(tick: () => void): Disposer {
  let frame = requestAnimationFrame(function step() {
    // Asked for first, so that a tick which ends the loop cancels the right frame.
    frame = requestAnimationFrame(step);
    tick();
  });
  return () => cancelAnimationFrame(frame);
}
