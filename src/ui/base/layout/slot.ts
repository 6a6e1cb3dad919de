import type { ReactNode } from "react";

/** What a caller puts into a place that a component keeps for it, such as the start of a field or a row. */
export type Slot = ReactNode | (() => ReactNode);

export function renderSlot(slot: Slot): ReactNode {
  return typeof slot === "function" ? slot() : slot;
}
