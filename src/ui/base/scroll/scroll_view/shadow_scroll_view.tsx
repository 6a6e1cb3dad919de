/*
 * Wraps a `ScrollView` in a positioned container and lays `ScrollShadows` over it. Each report
 * from the view goes through `shadowsFor` into two state flags, which decide what the shadows
 * show, and then on to the caller's own `onScroll`. The view reports whether or not shadows are
 * shown, so the flags are current when they are turned on.
 */
import * as stylex from "@stylexjs/stylex";
import { useState } from "react";
import { useAnimationsEnabled } from "#ui/base/provider/kit_settings.ts";
import { space } from "#ui/base/tokens/shape.stylex.ts";
import { type ScrollReport, shadowsFor } from "./scroll_report.ts";
import { ScrollShadows, type ScrollShadowsProps, shadedScroller } from "./scroll_shadows.tsx";
import { ScrollView, type ScrollViewProps } from "./scroll_view.tsx";

/**
 * `relative` matters here, because the shadows' cover stretches over its nearest positioned
 * ancestor.
 */
const containers = stylex.create({
  vertical: { position: "relative", height: "100%" },
  horizontal: { position: "relative", width: "100%" },
});

/** A fade stops short of the scrollbar, which it would hide. */
const indents = stylex.create({
  vertical: { insetInlineEnd: space.u1 },
  horizontal: { bottom: space.u1 },
});

export interface ShadowScrollViewProps
  extends ScrollViewProps,
    Pick<ScrollShadowsProps, "shadowType" | "surface"> {
  /** By default as long as animations are on. */
  showShadows?: boolean;
  hideStartShadow?: boolean;
  hideEndShadow?: boolean;
}

/** A `ScrollView` that shades each edge beyond which its content goes on. */
export function ShadowScrollView({
  orientation = "vertical",
  shadowType = "fade",
  ...props
}: ShadowScrollViewProps) {
  const animationsEnabled = useAnimationsEnabled();
  const { showShadows = animationsEnabled } = props;
  const [startVisible, setStartVisible] = useState(false);
  const [endVisible, setEndVisible] = useState(false);

  function onScroll(report: ScrollReport): void {
    const { start, end } = shadowsFor(report, orientation);
    setStartVisible(start);
    setEndVisible(end);
    props.onScroll?.(report);
  }

  // `props` is spread first, so that `onScroll`, `styles` and `measureContent` set here win; the
  // caller's handler and styles are passed on by hand. Content is always measured, since its
  // growth can call for a shadow without any scrolling.
  return (
    <div {...stylex.props(containers[orientation])}>
      <ScrollView
        {...props}
        orientation={orientation}
        measureContent
        onScroll={onScroll}
        styles={[showShadows && shadedScroller.view, props.styles]}
      />
      {showShadows && (
        <ScrollShadows
          orientation={orientation}
          shadowType={shadowType}
          surface={props.surface}
          startVisible={startVisible && !props.hideStartShadow}
          endVisible={endVisible && !props.hideEndShadow}
          styles={shadowType === "fade" && indents[orientation]}
        />
      )}
    </div>
  );
}
