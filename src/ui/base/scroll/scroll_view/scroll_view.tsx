/*
 * Renders a div that scrolls along one axis and reports its position to `onScroll`. Scroll events
 * and a `ResizeObserver` both request a measurement, which waits for the next frame if throttled.
 * `measure` then builds the report and passes it on only if it differs from the last one. Without
 * `onScroll` nothing is observed. A parent can move the view through the handle in `ref`, or reach
 * the element itself by `scrollRef`.
 */
import * as stylex from "@stylexjs/stylex";
import { compareStructural } from "mobx";
import { type ReactNode, type Ref, useEffect, useEffectEvent, useImperativeHandle, useRef } from "react";
import { mergeRefs } from "#ui/base/hooks/merge_refs.ts";
import { focusRing } from "#ui/base/styles/focus_ring.ts";
import { mergeStyleProps, type StyleProps } from "#ui/base/styles/style_list.ts";
import { color } from "#ui/base/tokens/color.stylex.ts";
import { radius, space } from "#ui/base/tokens/shape.stylex.ts";
import { measureScroll, type ScrollOrientation, type ScrollReport } from "./scroll_report.ts";

const styles = stylex.create({
  scrollbars: {
    // Anything but "auto" brings back the browser's own scrollbar, which alone can be seen in forced colours.
    scrollbarWidth: { default: "auto", "@media (forced-colors: active)": "thin" },
    scrollbarColor: "auto",
    "--scrollThumbColor": { default: "transparent", ":hover": color.neutralStrong },
    "::-webkit-scrollbar": { width: space.u1, height: space.u1 },
    "::-webkit-scrollbar-thumb": {
      borderWidth: 1,
      borderStyle: "solid",
      borderColor: "transparent",
      borderRadius: radius.elementRound,
      backgroundColor: "var(--scrollThumbColor)",
      backgroundClip: "padding-box",
    },
  },
  fixedWidth: (width: number | string) => ({ minWidth: width, maxWidth: width }),
});

/**
 * `flow-root` keeps the margins of the children inside the content's box, so that its observed
 * height includes them.
 */
const vertical = stylex.create({
  view: { height: "100%", overflowX: "hidden", overflowY: "auto" },
  forceScroll: { overflowY: "scroll" },
  reserveSpace: { paddingInlineEnd: space.u1 },
  content: { display: "flow-root" },
});

const horizontal = stylex.create({
  view: { width: "100%", overflowX: "auto", overflowY: "hidden" },
  forceScroll: { overflowX: "scroll" },
  reserveSpace: { paddingBottom: space.u1 },
  content: { width: "fit-content", minWidth: "100%" },
});

export interface ScrollViewHandle {
  scrollTo(position: { x?: number; y?: number }): void;
}

export interface ScrollViewProps extends StyleProps {
  orientation?: ScrollOrientation;
  width?: number | string;
  /** Has a scrollbar even while the content fits. */
  forceScroll?: boolean;
  /** Keeps the content clear of the scrollbar. */
  reserveSpace?: boolean;
  /** Also reports when the content changes its size. */
  measureContent?: boolean;
  /** Measures at most once in a frame. */
  frameThrottled?: boolean;
  /** Called for the first measurement, and then for each that differs. */
  onScroll?: (report: ScrollReport) => void;
  scrollRef?: Ref<HTMLDivElement>;
  children?: ReactNode;
  ref?: Ref<ScrollViewHandle>;
}

/** Scrolls along one axis, with a thin scrollbar that shows under the pointer. */
export function ScrollView({
  orientation = "vertical",
  reserveSpace = true,
  frameThrottled = true,
  measureContent,
  width,
  onScroll,
  children,
  ...props
}: ScrollViewProps) {
  const view = useRef<HTMLDivElement>(null);
  const content = useRef<HTMLDivElement>(null);
  // The handle looks up the element at the time of the call, so it never has to be rebuilt, and an
  // axis left out keeps its position.
  useImperativeHandle(
    props.ref,
    () => ({ scrollTo: ({ x, y }) => view.current?.scrollTo({ left: x, top: y }) }),
    [],
  );

  const lastReport = useRef<ScrollReport>(undefined);
  // An effect event sees the latest `orientation` and `onScroll`, so a callback that is new on
  // each render does not tear down and rebuild the observer below.
  const measure = useEffectEvent((element: HTMLElement) => {
    const report = measureScroll(element, orientation);
    // Each measurement builds a new object, so only a comparison by value can tell that nothing
    // has changed.
    if (compareStructural(report, lastReport.current)) return;
    lastReport.current = report;
    onScroll?.(report);
  });

  const isWatched = onScroll !== undefined;
  useEffect(() => {
    const element = view.current;
    if (!element || !isWatched) return;
    let frame = 0;
    const requestMeasurement = () => {
      // A newer request replaces the pending one, so several events before a frame lead to a
      // single measurement. Without throttling `frame` stays 0, and this cancels nothing.
      cancelAnimationFrame(frame);
      if (frameThrottled) frame = requestAnimationFrame(() => measure(element));
      else measure(element);
    };
    // A `ResizeObserver` also calls back once observation of an element with a size begins, which
    // brings the first report before any scrolling.
    const observer = new ResizeObserver(requestMeasurement);
    observer.observe(element);
    // The view's own box can stay the same while its content grows, so the content needs an
    // observation of its own.
    if (measureContent && content.current) observer.observe(content.current);
    element.addEventListener("scroll", requestMeasurement);
    return () => {
      // Otherwise a frame still pending would measure after the cleanup.
      cancelAnimationFrame(frame);
      observer.disconnect();
      element.removeEventListener("scroll", requestMeasurement);
    };
  }, [isWatched, frameThrottled, measureContent]);

  const axis = orientation === "vertical" ? vertical : horizontal;
  // A given `width` takes the place of the reserved padding, so `reserveSpace` counts only without
  // one. The inner div exists only for `measureContent`; toggling that moves the children in the
  // tree, and they lose their state.
  return (
    <div
      ref={mergeRefs(view, props.scrollRef)}
      {...mergeStyleProps(
        props,
        styles.scrollbars,
        focusRing.inside,
        axis.view,
        props.forceScroll && axis.forceScroll,
        width === undefined ? reserveSpace && axis.reserveSpace : styles.fixedWidth(width),
        props.styles,
      )}
    >
      {measureContent ? (
        <div ref={content} {...stylex.props(axis.content)}>
          {children}
        </div>
      ) : (
        children
      )}
    </div>
  );
}
