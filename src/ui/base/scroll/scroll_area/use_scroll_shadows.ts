import { useState } from "react";
import type { ScrollState } from "../scroll_state.ts";
import type { ScrollOrientation } from "../scroll_view/scroll_report.ts";
import { useScrollContainer } from "../use_scroll_container.ts";
import { edgesAlong } from "./scroll_edges.ts";

/** Beyond which edges the content of the element that takes `ref` and `onScroll` goes on. Never debounced. */
export function useScrollShadows(direction: ScrollOrientation, isWatched = true) {
  const [showStart, setShowStart] = useState(false);
  const [showEnd, setShowEnd] = useState(false);
  function onScrollState(state: ScrollState): void {
    const { atStart, atEnd } = edgesAlong(direction, state);
    setShowStart(!atStart);
    setShowEnd(!atEnd);
  }
  const { ref, onScroll } = useScrollContainer({ onScrollState: isWatched ? onScrollState : undefined });
  return { ref, onScroll, showStart, showEnd };
}
