import { type Ref, type RefCallback, useMemo } from "react";
import { type ElementHolder, type Handle, unwrapHandle } from "./handles.ts";
import { assignRef } from "./merge_refs.ts";

/**
 * The reference for a component's own element (or inner component), which gives the caller's `ref` a handle
 * in its place. Without a `ref` there is none, so that nothing is built for most components.
 */
export function useHandleRef<H>(
  ref: Ref<H> | undefined,
  createHandle: (holder: ElementHolder) => H,
): RefCallback<HTMLElement | Handle> | undefined {
  const attach = useMemo(() => {
    const holder: { current: HTMLElement | null } = { current: null };
    let handle: H | undefined;
    return (target: Ref<H>, node: HTMLElement | Handle | null) => {
      holder.current = unwrapHandle(node);
      handle ??= createHandle(holder);
      const takeBack = assignRef(target, holder.current && handle);
      return () => {
        takeBack();
        holder.current = null;
      };
    };
  }, [createHandle]);

  return useMemo(() => (ref ? (node) => attach(ref, node) : undefined), [ref, attach]);
}
