/*
 * Exercises the wrapper around MobX on a small counter, with an autorun recording each value that
 * an observer gets to see.
 */
import { actionBound, autorun, computed, observable } from "mobx";
import { expect, it } from "vitest";
import { MakeObservableError, makeObservable } from "./make_observable.ts";

class Counter {
  count = 0;

  constructor() {
    makeObservable(this, { count: observable, increment: actionBound });
  }

  /**
   * Two steps in one call show batching: an observer sees 0 and then 2, never 1.
   */
  increment(): void {
    this.count++;
    this.count++;
  }
}

it("lets a subclass repeat an annotation, but not change it", () => {
  const counter = new Counter();
  makeObservable(counter, { count: observable, increment: actionBound });
  const seen: number[] = [];
  autorun(() => seen.push(counter.count));

  // Calling without a `this` works only if the action is bound to the counter.
  counter.increment.call(undefined);
  expect(seen).toEqual([0, 2]);
  expect(() => makeObservable(counter, { count: computed })).toThrow(MakeObservableError);
});

it("makes an action of a function that is assigned later", () => {
  const counter = new Counter();
  const seen: number[] = [];
  autorun(() => seen.push(counter.count));

  // The assignment goes through the setter that makeObservable defined, which binds and wraps the
  // new function.
  counter.increment = function (this: Counter) {
    this.count += 10;
    this.count += 10;
  };
  counter.increment.call(undefined);
  expect(seen).toEqual([0, 20]);
});
