import { useScrollShadows } from "./scroll_area/use_scroll_shadows.ts";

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
  const dependsOnScrolling = headerMode === "when-scrolled" || footerMode === "has-overflow";
  const { ref, onScroll, showStart, showEnd } = useScrollShadows("vertical", dependsOnScrolling);
  return {
    ref,
    onScroll,
    showHeaderDivider: headerMode === "always" || (headerMode === "when-scrolled" && showStart),
    showFooterDivider: footerMode === "always" || (footerMode === "has-overflow" && showEnd),
  };
}
