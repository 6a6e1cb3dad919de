import { useState } from "react";
import type { ScrollState } from "./scroll_state.ts";
import { useScrollContainer } from "./use_scroll_container.ts";

export type HeaderDividerMode = "always" | "when-scrolled" | "never";
export type FooterDividerMode = "always" | "has-overflow" | "never";

/** Whether lines set a header and a footer off from the content of the element that takes `ref` and `onScroll`. */
export function useScrollDividers({
  headerMode,
  footerMode,
}: {
  headerMode?: HeaderDividerMode;
  footerMode?: FooterDividerMode;
}) {
  const [hasMoreAbove, setHasMoreAbove] = useState(false);
  const [hasMoreBelow, setHasMoreBelow] = useState(false);

  function onScrollState({ atTop, atBottom }: ScrollState): void {
    setHasMoreAbove(!atTop);
    setHasMoreBelow(!atBottom);
  }

  const dependsOnScrolling = headerMode === "when-scrolled" || footerMode === "has-overflow";
  const { ref, onScroll } = useScrollContainer({
    onScrollState: dependsOnScrolling ? onScrollState : undefined,
  });
  return {
    ref,
    onScroll,
    showHeaderDivider: headerMode === "always" || (headerMode === "when-scrolled" && hasMoreAbove),
    showFooterDivider: footerMode === "always" || (footerMode === "has-overflow" && hasMoreBelow),
  };
}
