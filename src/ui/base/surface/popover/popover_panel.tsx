/*
 * Renders the box of a popover: a focus lock container that scrolls as a whole, with an optional
 * header and footer that stick to its edges. Two hooks share the container's element through a
 * merged ref. One decides whether the divider lines show, and the other also takes the refs of the
 * header and footer. A scroll event goes to the caller first and then to the dividers.
 */
import * as stylex from "@stylexjs/stylex";
import type { ReactNode } from "react";
import { FocusLockContainer, type FocusLockContainerProps } from "../../focus/focus_lock_container.tsx";
import { useStickyScrollPadding } from "../../focus/use_sticky_scroll_padding.ts";
import { mergeRefs } from "../../handle/merge_refs.ts";
import {
  type FooterDividerMode,
  type HeaderDividerMode,
  useScrollDividers,
} from "../../scroll/use_scroll_dividers.ts";
import { color } from "../../tokens/color.stylex.ts";
import { radius, shadow } from "../../tokens/shape.stylex.ts";
import { type PopoverSizeProps, popoverSizing } from "./popover_sizing.ts";

/**
 * `isolation` keeps the z-indexes 0 and 1 inside the panel, so they do not compete with the page.
 * The sticky parts need the 1 to lie above the positioned content, and a background of their own
 * to cover what scrolls beneath them.
 */
const styles = stylex.create({
  panel: {
    isolation: "isolate",
    overflowY: "auto",
    overscrollBehavior: "none",
    backgroundColor: color.surfaceFloating,
    boxShadow: shadow.surfaceFloating,
  },
  content: { position: "relative", zIndex: 0 },
  sticky: { position: "sticky", zIndex: 1, backgroundColor: color.surfaceFloating },
  header: { top: 0 },
  footer: { bottom: 0 },
  // Shadows, so that the content stays put when a line comes or goes.
  headerDivider: { boxShadow: `0 1px ${color.borderUi}` },
  footerDivider: { boxShadow: `0 -1px ${color.borderUi}` },
});

const corners = stylex.create({
  container: { borderRadius: radius.containerStandard },
  containerSharp: { borderRadius: radius.elementStandard },
});

export interface PopoverPanelProps
  extends PopoverSizeProps,
    Omit<FocusLockContainerProps, "onScroll" | "style" | "ref"> {
  borderRadius?: keyof typeof corners;
  /** Stays in view while the content scrolls, as does `footer`. */
  header?: ReactNode;
  footer?: ReactNode;
  headerDivider?: HeaderDividerMode;
  footerDivider?: FooterDividerMode;
  /**
   * Gets a plain position instead of the DOM event, which is why the container's own `onScroll` is
   * omitted above.
   */
  onScroll?: (position: { scrollTop: number }) => void;
}

export function PopoverPanel({
  header,
  footer,
  headerDivider = "always",
  footerDivider = "never",
  borderRadius = "container",
  ...props
}: PopoverPanelProps) {
  // With the defaults, `always` and `never`, neither line depends on the scroll position. Only
  // `when-scrolled` and `has-overflow` do.
  const dividers = useScrollDividers({ headerMode: headerDivider, footerMode: footerDivider });
  const { scrollRef, headerRef, footerRef } = useStickyScrollPadding<HTMLDivElement>();
  // The spread has to come first: `props` still holds the caller's `onScroll`, which expects a
  // position and not an event, and the handler below must replace it. The nested elements likewise
  // replace `props.children`, which is drawn inside the content box.
  return (
    <FocusLockContainer
      {...props}
      ref={mergeRefs<HTMLDivElement>(dividers.ref, scrollRef)}
      style={popoverSizing(props)}
      styles={[styles.panel, corners[borderRadius], props.styles]}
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
      <div {...stylex.props(styles.content)}>{props.children}</div>
      {footer && (
        <div
          ref={footerRef}
          {...stylex.props(styles.sticky, styles.footer, dividers.showFooterDivider && styles.footerDivider)}
        >
          {footer}
        </div>
      )}
    </FocusLockContainer>
  );
}
