import { observable, runInAction } from "mobx";
import { observer } from "mobx-react-lite";
import { type ComponentType, useEffect } from "react";
import { memoize } from "#base/memoize.ts";

/**
 * A component that shows `Fallback` until its code has arrived. Unlike `lazy` it appears without React's
 * pause after a fallback, and a failed load is tried again at the next use instead of taking the page down.
 */
export function loadOnFirstUse<Props extends object>(
  load: () => Promise<ComponentType<Props>>,
  Fallback: ComponentType<NoInfer<Props>>,
): ComponentType<Props> {
  const current = observable.box(Fallback, { deep: false });
  const loadOnce = memoize(
    async () => {
      const loaded = await load();
      runInAction(() => current.set(loaded));
    },
    { invalidateOnError: true },
  );

  return observer(function LoadOnFirstUse(props: Props) {
    useEffect(() => void loadOnce(), []);
    const Component = current.get();
    return <Component {...props} />;
  });
}
