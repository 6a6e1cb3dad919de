import { useEffectEvent, useLayoutEffect, useState } from "react";
import { checkExists } from "#base/preconditions.ts";
import { isSameSpec, type SheetHeightSpec } from "./snap_points.ts";

/** The snap point at which a sheet rests. It keeps its height when the list changes, or else takes the first. */
export function useSheetSnapIndex(specs: readonly SheetHeightSpec[], onChange: (index: number) => void) {
  const [chosen, setChosen] = useState(() => checkExists(specs[0]));
  const foundIndex = specs.findIndex((spec) => isSameSpec(spec, chosen));

  function setIndex(index: number): void {
    const spec = checkExists(specs[index]);
    if (isSameSpec(spec, chosen)) return;
    setChosen(spec);
    onChange(index);
  }

  const fallBack = useEffectEvent(() => setIndex(0));
  useLayoutEffect(() => {
    if (foundIndex < 0) fallBack();
  }, [foundIndex]);

  return [Math.max(foundIndex, 0), setIndex] as const;
}
