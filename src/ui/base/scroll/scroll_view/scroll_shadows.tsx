import * as stylex from "@stylexjs/stylex";
import type { StyleList } from "#ui/base/styles/style_list.ts";
import { color } from "#ui/base/tokens/color.stylex.ts";
import { space } from "#ui/base/tokens/shape.stylex.ts";
import type { ScrollOrientation } from "./scroll_report.ts";

const SIZE = 16;

const styles = stylex.create({
  cover: { position: "absolute", inset: 0, overflow: "hidden", pointerEvents: "none" },
  strip: { position: "absolute", opacity: 0 },
  animated: { transitionProperty: "opacity", transitionDuration: "250ms" },
  visible: { opacity: 1 },
});

// Each strip lies just outside its edge, so that only what it casts is seen.
const edges = stylex.create({
  vertical: { insetInline: -SIZE, height: SIZE },
  horizontal: { insetBlock: -SIZE, width: SIZE },
  verticalStart: { top: -SIZE },
  verticalEnd: { bottom: -SIZE },
  horizontalStart: { insetInlineStart: -SIZE },
  horizontalEnd: { insetInlineEnd: -SIZE },
});

const casts = stylex.create({
  fade: { boxShadow: "0 0 16px 12px currentColor" },
  shadow: { boxShadow: "0 0 10px 2px light-dark(#1A213847, #000000B3)" },
});

const surfaces = stylex.create({
  surfaceSunken: { color: color.surfaceSunken },
  surface: { color: color.surface },
  surfaceRaised: { color: color.surfaceRaised },
  surfaceFloating: { color: color.surfaceFloating },
});

/** For the element that scrolls. Or what the keyboard reaches at an edge would fade out, with its focus ring. */
export const shadedScroller = stylex.create({ view: { scrollPadding: space.u3 } });

export interface ScrollShadowsProps {
  orientation: ScrollOrientation;
  shadowType?: keyof typeof casts;
  /** What the content fades into. */
  surface?: keyof typeof surfaces;
  startVisible: boolean;
  endVisible: boolean;
  animated?: boolean;
  styles?: StyleList;
}

/** Hints at more content beyond the edges of the nearest positioned element. */
export function ScrollShadows({
  orientation,
  shadowType = "fade",
  surface = "surfaceRaised",
  animated = true,
  ...props
}: ScrollShadowsProps) {
  const strip = [styles.strip, edges[orientation], casts[shadowType], animated && styles.animated];
  return (
    <div {...stylex.props(styles.cover, surfaces[surface], props.styles)}>
      <div {...stylex.props(strip, edges[`${orientation}Start`], props.startVisible && styles.visible)} />
      <div {...stylex.props(strip, edges[`${orientation}End`], props.endVisible && styles.visible)} />
    </div>
  );
}
