/*
 * Ties a time that is pushed from outside to a MobX atom, whose first and last observers start and
 * stop the subscription.
 */
import { createAtom } from "mobx";
import { checkState } from "#base/preconditions.ts";

export interface Resource {
  current(): number;
  isRunning(): boolean;
  dispose(): void;
}

/** An observable time that an outside source feeds, and that is subscribed only while something observes it. */
export function createResource(
  subscribe: (sink: (time: number) => void) => void,
  unsubscribe?: () => void,
): Resource {
  let value = Date.now();
  let isActive = false;
  let isDisposed = false;
  const atom = createAtom("Resource", start, stop);

  function start(): void {
    checkState(!isActive && !isDisposed, "Resource started while already active or disposed");
    isActive = true;
    // The value is stored before the report, so reactions that run again read the new one.
    subscribe((time) => {
      value = time;
      atom.reportChanged();
    });
  }

  function stop(): void {
    if (!isActive) return;
    isActive = false;
    unsubscribe?.();
  }

  return {
    current() {
      checkState(!isDisposed, "Resource has already been disposed");
      // The first observed read runs `start` inside `reportObserved`, so a time that the source
      // sends at once is already returned below. Outside a reaction it answers false, which is
      // harmless while another observer keeps the value fed.
      if (!atom.reportObserved() && !isActive) {
        console.warn(
          "Called `current` of a Resource outside a reaction. The current value is returned but no subscription has started.",
        );
      }
      return value;
    },
    isRunning: () => isActive,
    // `stop` does nothing when inactive, so a repeated dispose, or MobX letting go of the atom
    // later, does not unsubscribe twice.
    dispose() {
      isDisposed = true;
      stop();
    },
  };
}
