import { reaction } from "mobx";
import { useCallback, useSyncExternalStore } from "react";

/** One observable member of a store, for a hook whose component need not be an observer. */
export function useObserved<Store, Key extends keyof Store>(store: Store, key: Key): Store[Key] {
  const subscribe = useCallback((onChange: () => void) => reaction(() => store[key], onChange), [store, key]);
  const read = () => store[key];
  return useSyncExternalStore(subscribe, read, read);
}
