/*
 * Draws the card that shows a hovered tab's picture and title. The tab id comes from
 * `HoverPreview`, the caption and offset from `getPreviewModel`, and the picture from
 * `TabThumbnails`. Because the component is an observer, a change of the hovered tab or a preview
 * picture that arrives late redraws it.
 */
import * as stylex from "@stylexjs/stylex";
import { observer } from "mobx-react-lite";
import { FloatingLayer } from "#ui/base/overlay/pin/floating_layer.tsx";
import { forcedColors } from "#ui/base/styles/forced_colors.ts";
import { color } from "#ui/base/tokens/color.stylex.ts";
import { duration } from "#ui/base/tokens/motion.stylex.ts";
import { radius, shadow, space } from "#ui/base/tokens/shape.stylex.ts";
import { Text } from "#ui/base/typography/text.tsx";
import type { TabStripStore } from "../tab_strip_store.ts";
import type { HoverPreview } from "./hover_preview.ts";
import { getPreviewModel, PREVIEW_PADDING, PREVIEW_WIDTH } from "./preview_model.ts";
import type { TabThumbnails } from "./tab_thumbnails.ts";

/**
 * Without a `to`, the animation ends at the card's own opacity.
 */
const fadeIn = stylex.keyframes({ from: { opacity: 0 } });

/**
 * The anchor has no width, so it marks a single point, and the card reaches its tab by `transform`
 * alone. The transition on that property makes an open card glide from tab to tab.
 */
const styles = stylex.create({
  anchor: { width: 0 },
  card: {
    display: "flex",
    flexDirection: "column",
    gap: space.u1,
    borderRadius: radius.elementStandard,
    backgroundColor: color.surfaceFloating,
    boxShadow: shadow.surfaceFloating,
    transitionProperty: { default: "transform", "@media (prefers-reduced-motion: reduce)": "none" },
    transitionDuration: "0.4s",
    transitionTimingFunction: "ease-in-out",
    animationName: fadeIn,
    animationDuration: duration.standard,
  },
  // A function, because the offset changes with the tab. `translate` knows no writing direction,
  // so the offset arrives already negated for right to left.
  placed: (width: number, padding: number, offset: number) => ({
    width,
    padding,
    transform: `translate(${offset}px, 8px)`,
  }),
  image: {
    width: "100%",
    borderRadius: radius.elementSharpest,
    outlineWidth: 1,
    outlineStyle: "solid",
    outlineColor: color.borderUi,
    outlineOffset: -1,
  },
  caption: { paddingInline: space.u0_5, overflowWrap: "anywhere" },
});

export const TabThumbnailPreview = observer(function TabThumbnailPreview({
  preview: { tabId },
  store,
  thumbnails,
}: {
  preview: HoverPreview;
  store: TabStripStore;
  thumbnails: TabThumbnails;
}) {
  // Undefined when nothing is hovered or the tab is not among the strip's tabs, and the layer is
  // then closed. The window's width is read anew on each render, but a change of it does not cause
  // one.
  const model = tabId === undefined ? undefined : getPreviewModel(store, tabId, window.innerWidth);
  const imageUrl = tabId && thumbnails.previewImageOf(tabId);
  // Flipping and shifting are off because the model has already kept the card inside the window,
  // and a second correction would add to its offset.
  return (
    <FloatingLayer
      open={model !== undefined}
      reference={<div {...stylex.props(styles.anchor)} />}
      placement="bottom-start"
      allowFlip={false}
      allowShift={false}
      nonInteractive
    >
      {model && (
        <div
          role="tooltip"
          {...stylex.props(
            styles.card,
            forcedColors.edge,
            styles.placed(PREVIEW_WIDTH, PREVIEW_PADDING, model.offset),
          )}
        >
          {imageUrl && <img src={imageUrl} alt={model.title} {...stylex.props(styles.image)} />}
          <div {...stylex.props(styles.caption)}>
            {model.title && (
              <Text size="small" weight="bold" lineClamp={2}>
                {model.title}
              </Text>
            )}
            <Text size="small" weight="bold" tone={model.title ? "subtlest" : undefined} lineClamp={2}>
              {model.subtitle}
            </Text>
          </div>
        </div>
      )}
    </FloatingLayer>
  );
});
