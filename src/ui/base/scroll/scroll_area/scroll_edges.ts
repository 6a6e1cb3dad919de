/*
 * Turns a handle's current measurements into a verdict on which ends of one axis are in view.
 * `getScrollEdges` reads the element and its state, lets `edgesAlong` pick the flags of the asked
 * axis, and adds the raw boxes. `edgesAlong` also works alone, on a state that has already been
 * measured.
 */
import type { ScrollHandle } from "../scroll_handle.ts";
import type { ScrollState } from "../scroll_state.ts";
import type { ScrollOrientation } from "../scroll_view/scroll_report.ts";

type Area = Pick<DOMRect, "top" | "left" | "width" | "height">;

export type ScrollEdges =
  | { hasOverflow: false }
  | { hasOverflow: true; atStart: boolean; atEnd: boolean; raw: { scroll: Area; client: Area } };

/** Which ends of an axis are in view. */
export function edgesAlong(
  direction: ScrollOrientation,
  state: ScrollState,
): { atStart: boolean; atEnd: boolean } {
  return direction === "vertical"
    ? { atStart: state.atTop, atEnd: state.atBottom }
    : { atStart: state.atStart, atEnd: state.atEnd };
}

export function getScrollEdges(handle: ScrollHandle, direction: ScrollOrientation): ScrollEdges {
  const element = handle.getElement();
  const state = handle.getScrollState();
  // Overflow on either axis passes here, so an axis whose own content fits then reports both
  // `atStart` and `atEnd` as true.
  if (!element || !state?.hasOverflow) return { hasOverflow: false };
  const measure = (kind: "scroll" | "client"): Area => ({
    top: element[`${kind}Top`],
    left: element[`${kind}Left`],
    width: element[`${kind}Width`],
    height: element[`${kind}Height`],
  });
  return {
    hasOverflow: true,
    ...edgesAlong(direction, state),
    raw: { scroll: measure("scroll"), client: measure("client") },
  };
}
