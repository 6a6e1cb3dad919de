/*
 * Lays out a header, content and a footer in one scrolling element that also locks the focus. The
 * two bars are sticky inside that scroller, and a hook decides from its scroll position and the
 * divider modes whether they show a line. Several hooks and the caller share the same elements, so
 * their refs are merged.
 */
import * as stylex from "@stylexjs/stylex";
import type { ReactNode, Ref } from "react";
import { mergeRefs } from "../hooks/merge_refs.ts";
import {
  FocusLockContainer,
  type FocusLockContainerProps,
} from "../interaction/focus/focus_lock_container.tsx";
import { useStickyScrollPadding } from "../interaction/focus/use_sticky_scroll_padding.ts";
import {
  type FooterDividerMode,
  type HeaderDividerMode,
  useScrollDividers,
} from "../scroll/use_scroll_dividers.ts";
import type { StyleList } from "../styles/style_list.ts";
import { color } from "../tokens/color.stylex.ts";

/**
 * `isolation` keeps these layers from mixing with the page. The content's own `zIndex` of 0 makes
 * it a stacking context, so nothing inside it can rise above the bars at 1.
 */
const styles = stylex.create({
  panel: {
    isolation: "isolate",
    overflowY: "auto",
    backgroundColor: color.surfaceFloating,
  },
  content: { position: "relative", zIndex: 0 },
  sticky: { position: "sticky", zIndex: 1, backgroundColor: color.surfaceFloating },
  header: { top: 0 },
  footer: { bottom: 0 },
  // Shadows, so that the content stays put when a line comes or goes.
  headerDivider: { boxShadow: `0 1px ${color.borderUi}` },
  footerDivider: { boxShadow: `0 -1px ${color.borderUi}` },
});

/**
 * The native `onScroll` is replaced by one that receives just the position.
 */
export interface ScrollingPanelProps extends Omit<FocusLockContainerProps, "onScroll"> {
  /** Stays in view while the content scrolls, as does `footer`. */
  header?: ReactNode;
  footer?: ReactNode;
  headerDivider?: HeaderDividerMode;
  footerDivider?: FooterDividerMode;
  onScroll?: (position: { scrollTop: number }) => void;
  contentStyles?: StyleList;
  /**
   * Merged with the ref that the scroll padding needs, so neither displaces the other.
   */
  footerRef?: Ref<HTMLDivElement>;
}

/** The inside of a popover or a sheet, which holds the focus and scrolls. */
export function ScrollingPanel({
  header,
  footer,
  headerDivider = "always",
  footerDivider = "never",
  ...props
}: ScrollingPanelProps) {
  // Has to hear of scrolling, so the handler below calls it after the caller's own.
  const dividers = useScrollDividers({ headerMode: headerDivider, footerMode: footerDivider });
  // `props` is spread first below, so that the merged ref, styles and scroll handler replace the
  // caller's raw ones.
  const { scrollRef, headerRef, footerRef } = useStickyScrollPadding<HTMLDivElement>();
  return (
    <FocusLockContainer
      {...props}
      ref={mergeRefs<HTMLDivElement>(dividers.ref, scrollRef, props.ref)}
      styles={[styles.panel, props.styles]}
      onScroll={({ currentTarget }) => {
        props.onScroll?.({ scrollTop: currentTarget.scrollTop });
        dividers.onScroll();
      }}
    >
      {header && (
        <div
          ref={headerRef}
          {...stylex.props(styles.sticky, styles.header, dividers.showHeaderDivider && styles.headerDivider)}
        >
          {header}
        </div>
      )}
      <div {...stylex.props(styles.content, props.contentStyles)}>{props.children}</div>
      {footer && (
        <div
          ref={mergeRefs<HTMLDivElement>(footerRef, props.footerRef)}
          {...stylex.props(styles.sticky, styles.footer, dividers.showFooterDivider && styles.footerDivider)}
        >
          {footer}
        </div>
      )}
    </FocusLockContainer>
  );
}
