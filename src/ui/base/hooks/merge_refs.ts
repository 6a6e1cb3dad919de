import type { Ref, RefCallback } from "react";
import type { Disposer } from "#base/disposables.ts";

/** Hands a value to a reference of either kind, and answers with what takes it back. */
export function assignRef<T>(ref: Ref<T> | undefined, value: T | null): Disposer {
  if (typeof ref === "function") {
    const cleanUp = ref(value);
    return typeof cleanUp === "function" ? cleanUp : () => void ref(null);
  }
  if (ref) ref.current = value;
  return () => {
    if (ref) ref.current = null;
  };
}

// A new callback on each render would make React detach and attach the element every time.
const mergedPairs = new WeakMap<object, WeakMap<object, RefCallback<unknown>>>();

function mergePair(
  first: NonNullable<Ref<unknown>>,
  second: NonNullable<Ref<unknown>>,
): RefCallback<unknown> {
  const bySecond = mergedPairs.get(first) ?? new WeakMap<object, RefCallback<unknown>>();
  const merged: RefCallback<unknown> =
    bySecond.get(second) ??
    ((value) => {
      const undoFirst = assignRef(first, value);
      const undoSecond = assignRef(second, value);
      return () => {
        undoFirst();
        undoSecond();
      };
    });
  mergedPairs.set(first, bySecond.set(second, merged));
  return merged;
}

/** One reference that feeds them all. The same references give the same one on every render. */
export function mergeRefs<T>(...refs: (Ref<T> | undefined)[]): Ref<T> | undefined;
export function mergeRefs(...refs: (Ref<unknown> | undefined)[]): Ref<unknown> | undefined {
  return refs.reduce((merged, ref) => (merged && ref ? mergePair(merged, ref) : (merged ?? ref)), undefined);
}
