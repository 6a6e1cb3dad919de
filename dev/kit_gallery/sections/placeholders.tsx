/*
 * Shows what stands in for content while it loads: skeleton shapes, skeleton text lines,
 * components that switch between placeholder and content, and the shimmer effect on plain boxes. A
 * single `loading` flag drives the switching samples, and the rest is static. Several skeletons
 * take an `index`, which sets neighbours apart from one another.
 */
import * as stylex from "@stylexjs/stylex";
import { useState } from "react";
import { PlaceholderSwap } from "#ui/base/feedback/skeleton/placeholder_swap.tsx";
import { shimmerStyles } from "#ui/base/feedback/skeleton/shimmer_styles.ts";
import { Skeleton } from "#ui/base/feedback/skeleton/skeleton.tsx";
import { SkeletonBlock } from "#ui/base/feedback/skeleton/skeleton_block.tsx";
import { BodyTextSkeleton, TitleTextSkeleton } from "#ui/base/feedback/skeleton/text_skeleton.tsx";
import { Box, WebBox } from "#ui/base/layout/box/box.tsx";
import { Text } from "#ui/base/typography/text.tsx";
import { Example } from "../example.tsx";

/**
 * The position in this list is also passed on as the block's `index`, from 0 for the circle to 3
 * for the last rectangle, so reordering changes both.
 */
const SHAPES = ["circle", "square", "rectangle", "sharpRectangle"] as const;
/**
 * Shared by the four shimmer boxes so that they differ in border, background and shimmer option,
 * not in size or corners.
 */
const TILE = { padding: "2u", borderRadius: "elementStandard" } as const;

/**
 * The blocks are given no size of their own, so these wrappers supply it: 64 pixels square for a
 * shape, 240 wide for the text lines.
 */
const styles = stylex.create({
  shape: { width: 64, height: 64 },
  lines: { width: 240 },
});

export default function Placeholders() {
  // Starts true so that the placeholders are what is seen first. The skeleton and the swap share
  // the flag, which lets their transitions be compared at the same moment.
  const [loading, setLoading] = useState(true);
  return (
    <>
      <Example title="Shapes">
        {SHAPES.map((shape, index) => (
          <WebBox key={shape} styles={styles.shape}>
            <SkeletonBlock shape={shape} index={index} />
          </WebBox>
        ))}
        <WebBox styles={styles.lines}>
          <TitleTextSkeleton />
          <BodyTextSkeleton index={1} testId="body-line" />
          <BodyTextSkeleton index={2} size="small" />
        </WebBox>
      </Example>
      <Example title="Loading">
        <label>
          <input type="checkbox" checked={loading} onChange={() => setLoading(!loading)} /> Loading
        </label>
        <Skeleton loading={loading} index={2} borderRadius="elementSharp">
          <Text>Behind a skeleton</Text>
        </Skeleton>
        <PlaceholderSwap
          loading={loading}
          speed="slow"
          placeholder={<Text>The placeholder</Text>}
          content={<Text>The content</Text>}
        />
      </Example>
      <Example title="Shimmer">
        <Box {...TILE} border="ui" testId="shimmer" styles={shimmerStyles()}>
          Default
        </Box>
        <Box {...TILE} background="neutralSubtle" styles={shimmerStyles({ disabled: true })}>
          Disabled
        </Box>
        <Box {...TILE} background="feedbackHint" styles={shimmerStyles({ saturated: true })}>
          Saturated
        </Box>
        <Box {...TILE} styles={shimmerStyles({ staticTint: true })}>
          Static tint
        </Box>
      </Example>
    </>
  );
}
