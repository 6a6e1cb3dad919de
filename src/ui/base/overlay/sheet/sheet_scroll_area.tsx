/*
 * Renders the scrollable content of a sheet and lets swipes and the wheel on it resize the sheet.
 * The elements it fills and the drag it feeds come from `controls`, so useSheetControls measures
 * the same nodes that are rendered here. One DOM node serves three refs: the shared area ref, the
 * gesture listeners and the overflow observer. Callers get a handle that forwards measurements to
 * that node and adds snapping and scrolling.
 */
import * as stylex from "@stylexjs/stylex";
import { type Ref, useCallback, useImperativeHandle, useState } from "react";
import { createForwardingHandle, type ForwardingHandle } from "#ui/base/hooks/handles.ts";
import { mergeRefs } from "#ui/base/hooks/merge_refs.ts";
import { useStableCallback } from "#ui/base/hooks/use_stable_callback.ts";
import { useKitFlags } from "#ui/base/provider/kit_flags.tsx";
import type { PagedScrollState } from "#ui/base/scroll/scroll_state.ts";
import { useScrollContainer } from "#ui/base/scroll/use_scroll_container.ts";
import { ScrollingPanel, type ScrollingPanelProps } from "../scrolling_panel.tsx";
import { expandOnSwipe, expandOnWheel } from "./drag/content_gestures.ts";
import { ScrollExpansion } from "./drag/scroll_expansion.ts";
import type { SheetHeight } from "./snap_points.ts";
import type { SheetControls } from "./use_sheet_controls.ts";

/**
 * The area has to stay a direct child of the element that carries data-dragging, because the
 * selector matches children only. While that attribute is set, overflow is hidden and the user
 * can't scroll the content during a drag.
 */
const styles = stylex.create({
  area: {
    display: "flex",
    flexDirection: "column",
    flexGrow: 1,
    minHeight: 0,
    overflowY: { default: "auto", ":is([data-dragging] > *)": "hidden" },
    overscrollBehavior: "contain",
    borderRadius: "inherit",
  },
  // So that the footer stays at the bottom under short content.
  content: { flexGrow: 1 },
  safeAreaPadding: { paddingBottom: "var(--safe-area-inset-bottom, 0px)" },
  // With nothing to scroll, the browser would hand a swipe to the page behind.
  withoutOverflow: { touchAction: "none" },
});

const MEASURES = [
  "getBoundingClientRect",
  "scrollTop",
  "scrollLeft",
  "scrollHeight",
  "scrollWidth",
  "clientHeight",
  "clientWidth",
  "offsetHeight",
  "offsetWidth",
  "offsetLeft",
  "offsetTop",
] as const;

/** What a sheet's `ref` receives. It measures and scrolls the scroll area, and a plain number is vertical. */
export type SheetRefHandle = ForwardingHandle<(typeof MEASURES)[number]> & {
  /**
   * The height must be one the sheet was given, since its index is looked up with a check that
   * fails for others.
   */
  snapTo(height: SheetHeight): void;
  getScrollState(): PagedScrollState | undefined;
  scrollTo(position: number | ScrollToOptions): void;
  scrollBy(offset: number | ScrollToOptions): void;
};

/**
 * A number sets only `top`, so 120 becomes { top: 120 } and the horizontal position stays as it
 * is.
 */
const toScrollOptions = (to: number | ScrollToOptions) => (typeof to === "number" ? { top: to } : to);

export interface SheetScrollAreaProps
  extends Omit<ScrollingPanelProps, "ref" | "style" | "footerRef" | "contentStyles"> {
  controls: SheetControls;
  /** The height up to which scrolling expands the sheet: by default the tallest. */
  expandTo?: SheetHeight;
  safeAreaPadding?: boolean;
  ref?: Ref<SheetRefHandle>;
}

/** The content of a sheet. A swipe or the wheel on it moves the sheet first, and only then scrolls. */
export function SheetScrollArea({
  controls,
  expandTo,
  safeAreaPadding = true,
  ref,
  ...props
}: SheetScrollAreaProps) {
  const { area, contentEnd, footer } = controls.elements;
  const { snapTo } = controls;
  // Passing `expandTo` on as it came keeps undefined distinct from a height: undefined sets no
  // limit index.
  const gesturesRef = useSheetScrollGestures(controls, expandTo);
  const { ref: overflowRef, handle, hasOverflow } = useHasVerticalOverflow();

  // The scroll methods read `area.current` when called, so before mount or after unmount they do
  // nothing. The dependencies keep their identity between renders as far as possible, so the
  // handle isn't replaced without need.
  useImperativeHandle(
    ref,
    () =>
      Object.assign(createForwardingHandle(area, MEASURES), {
        snapTo,
        getScrollState: () => handle.getScrollState(),
        scrollTo: (to: number | ScrollToOptions) => area.current?.scrollTo(toScrollOptions(to)),
        scrollBy: (by: number | ScrollToOptions) => area.current?.scrollBy(toScrollOptions(by)),
      }),
    [area, handle, snapTo],
  );

  // The empty div after the children marks where the content ends. useSheetControls measures the
  // content height from its top edge, so anything placed after it would not count towards an
  // "auto" height.
  return (
    <ScrollingPanel
      {...props}
      ref={mergeRefs<HTMLDivElement>(area, gesturesRef, overflowRef)}
      footerRef={footer}
      styles={[
        styles.area,
        safeAreaPadding && styles.safeAreaPadding,
        !hasOverflow && styles.withoutOverflow,
        props.styles,
      ]}
      contentStyles={styles.content}
    >
      {props.children}
      <div ref={contentEnd} />
    </ScrollingPanel>
  );
}

/**
 * Starts as false, so swipes are kept from the browser until the first scroll state reports
 * overflow. Repeated reports of the same value cause no further state change.
 */
function useHasVerticalOverflow() {
  const [hasOverflow, setHasOverflow] = useState(false);
  const { ref, handle } = useScrollContainer({
    onScrollState: (state) => setHasOverflow(state.hasVerticalOverflow),
  });
  return { ref, handle, hasOverflow };
}

function useSheetScrollGestures({ drag, indexOf }: SheetControls, expandTo: SheetHeight | undefined) {
  const { sheetTestsEachAncestor: testEachAncestor } = useKitFlags();
  // The guard tests the height and not the index, so a limit at index 0 is kept. With heights
  // ["half", "full"], "half" gives 0 and undefined stays undefined.
  const limitIndex = expandTo && indexOf(expandTo);
  // Wrapped so that a new `expandTo` takes effect without detaching and reattaching the listeners
  // below.
  const expandLimitIndex = useStableCallback(() => limitIndex);
  return useCallback(
    (area: HTMLElement | null) => {
      if (!area) return;
      const expansion = new ScrollExpansion({
        drag,
        expandLimitIndex,
        // Read at the time of the call, since the position changes without a render.
        isScrolled: () => area.scrollTop !== 0,
      });
      // Wheel and swipe share one expansion, and both must be stopped together when the node goes
      // away or a dependency changes.
      const stopWheel = expandOnWheel(area, expansion);
      const stopSwipe = expandOnSwipe(area, expansion, testEachAncestor);
      return () => {
        stopWheel();
        stopSwipe();
      };
    },
    [drag, expandLimitIndex, testEachAncestor],
  );
}
