import { compareShallow } from "mobx";
import { useState } from "react";

/** Answers with the same record for as long as its values stay the same, so that its readers rest. */
export function useShallowStable<T extends object>(record: T): T {
  const [stable, setStable] = useState(record);
  if (compareShallow(stable, record)) return stable;
  setStable(record);
  return record;
}
