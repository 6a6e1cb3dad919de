import * as stylex from "@stylexjs/stylex";
import { type AriaRole, type ReactNode, type Ref, useImperativeHandle } from "react";
import { mergeRefs } from "#ui/base/hooks/merge_refs.ts";
import { getCommonAttributes } from "#ui/base/layout/box/common_props.ts";
import { useAnimationsEnabled } from "#ui/base/provider/kit_settings.ts";
import { kitTestId } from "#ui/base/provider/test_ids.ts";
import { focusRing } from "#ui/base/styles/focus_ring.ts";
import { color } from "#ui/base/tokens/color.stylex.ts";
import type { ScrollHandle } from "../scroll_handle.ts";
import type { ScrollOrientation } from "../scroll_view/scroll_report.ts";
import { ScrollShadows, type ScrollShadowsProps, shadedScroller } from "../scroll_view/scroll_shadows.tsx";
import { type ScrollContainerOptions, useScrollContainer } from "../use_scroll_container.ts";
import { getScrollEdges, type ScrollEdges } from "./scroll_edges.ts";
import { useScrollShadows } from "./use_scroll_shadows.ts";

const styles = stylex.create({
  shaded: { position: "relative", display: "flex", flexDirection: "column" },
  fill: { display: "grid" },
});

// As large as the parent lets it be, and no larger than a flex parent has room for.
const extents = stylex.create({
  vertical: { height: "100%", minHeight: 0 },
  horizontal: { width: "100%", minWidth: 0 },
});

const overflows = stylex.create({
  vertical: { overflowX: "hidden", overflowY: "auto" },
  horizontal: { overflowX: "auto", overflowY: "hidden" },
});

const scrollbars = stylex.create({
  auto: { scrollbarWidth: "thin", scrollbarColor: `${color.neutralStrong} transparent` },
  hidden: { scrollbarWidth: "none" },
});

export type ScrollAreaHandle = ScrollHandle & { getScrollEdges(): ScrollEdges };

export interface ScrollAreaShadow {
  type: "shadow" | "fade";
  /** What the content fades into: by default "surfaceRaised". */
  background?: ScrollShadowsProps["surface"];
}

export interface ScrollAreaProps extends ScrollContainerOptions {
  direction?: ScrollOrientation;
  scrollbar?: keyof typeof scrollbars;
  /** "fill" stretches content that is smaller than the area. */
  contentSizing?: "auto" | "fill";
  /** Marks each edge beyond which the content goes on. */
  shadow?: ScrollAreaShadow;
  ariaLabel?: string;
  /** By default "region". An area without a label has no role. */
  role?: AriaRole;
  children?: ReactNode;
  ref?: Ref<ScrollAreaHandle>;
}

/** Scrolls along one axis. It takes focus, so that the keyboard can scroll it too. */
export function ScrollArea({ shadow, ...props }: ScrollAreaProps) {
  return shadow ? <ShadowedScrollArea {...props} shadow={shadow} /> : <PlainScrollArea {...props} />;
}

interface PlainScrollAreaProps extends ScrollAreaProps {
  watcher?: { ref: Ref<HTMLDivElement>; onScroll(): void };
}

function PlainScrollArea({
  direction = "vertical",
  scrollbar = "auto",
  role = "region",
  ariaLabel,
  watcher,
  ...props
}: PlainScrollAreaProps) {
  const { handle, ref, onScroll } = useScrollContainer(props);
  useImperativeHandle(
    props.ref,
    () => Object.assign(handle, { getScrollEdges: () => getScrollEdges(handle, direction) }),
    [handle, direction],
  );
  return (
    <div
      {...getCommonAttributes({ ariaLabel, role: ariaLabel ? role : undefined }, kitTestId("scroll-area"))}
      ref={mergeRefs<HTMLDivElement>(ref, watcher?.ref)}
      // biome-ignore lint/a11y/noNoninteractiveTabindex: the arrow keys scroll it
      tabIndex={0}
      onScroll={() => {
        watcher?.onScroll();
        onScroll();
      }}
      {...stylex.props(
        extents[direction],
        overflows[direction],
        scrollbars[scrollbar],
        focusRing.inside,
        props.contentSizing === "fill" && styles.fill,
        watcher && shadedScroller.view,
      )}
    >
      {props.children}
    </div>
  );
}

/** The shadows lie over the scrolling element rather than in it, so they stay put in either text direction. */
function ShadowedScrollArea({
  shadow,
  direction = "vertical",
  ...props
}: ScrollAreaProps & { shadow: ScrollAreaShadow }) {
  const { showStart, showEnd, ...watcher } = useScrollShadows(direction);
  return (
    <div {...stylex.props(styles.shaded, extents[direction])}>
      <PlainScrollArea {...props} direction={direction} watcher={watcher} />
      <ScrollShadows
        orientation={direction}
        shadowType={shadow.type}
        surface={shadow.background}
        startVisible={showStart}
        endVisible={showEnd}
        animated={useAnimationsEnabled()}
      />
    </div>
  );
}
