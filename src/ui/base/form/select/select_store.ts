/*
 * Keeps a select's open state, value and query observable, and changes them through actions on a
 * presenter. The presenter holds no state and takes the store as an argument, so one can serve
 * several stores.
 */
import { action, observableRef } from "mobx";
import { makeObservable } from "#base/observable/make_observable.ts";

/** What a `Select` remembers. Hand it one to watch or drive it from outside. */
export class SelectStore<Value> {
  open = false;
  value: Value | undefined = undefined;
  query = "";

  constructor() {
    makeObservable<SelectStore<Value>>(this, {
      open: observableRef,
      value: observableRef,
      query: observableRef,
    });
  }
}

export class SelectPresenter {
  constructor() {
    makeObservable<SelectPresenter>(this, { toggle: action, setValue: action, setQuery: action });
  }

  /**
   * Flips the state when `open` is left out.
   */
  toggle(store: { open: boolean }, open = !store.open): void {
    store.open = open;
  }

  setValue<Value>(store: SelectStore<Value>, value: Value): void {
    store.value = value;
  }

  setQuery(store: { query: string }, query: string): void {
    store.query = query;
  }
}
