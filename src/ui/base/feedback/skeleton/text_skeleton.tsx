/*
 * Draws a grey placeholder as high as one line of text. The variant and size pick a typography
 * style for the outer element, the line style turns that font into a height and padding, and a
 * SkeletonBlock fills the inside. The body and title wrappers only fix the variant.
 */
import * as stylex from "@stylexjs/stylex";
import {
  type DisplaySize,
  displaySizeStyles,
  type TextSize,
  type TitleSize,
  textSizeStyles,
  titleSizeStyles,
} from "#ui/base/typography/type_scale.ts";
import { SkeletonBlock, type SkeletonBlockProps } from "./skeleton_block.tsx";

/**
 * `lh` and `em` follow the element's own font: 16px text on a 24px line gives (24 - 16) / 2 = 4px
 * of padding above and below.
 */
const styles = stylex.create({
  line: { width: "100%", height: "1lh", paddingBlock: "calc((1lh - 1em) / 2)" },
});

type LineProps = Omit<SkeletonBlockProps, "shape">;

export type TextSkeletonProps = LineProps &
  (
    | { variant: "body"; size?: TextSize }
    | { variant: "title"; size?: TitleSize }
    | { variant: "display"; size?: DisplaySize }
  );

function fontOf({ variant, size }: TextSkeletonProps) {
  if (variant === "body") return textSizeStyles[size ?? "medium"];
  return variant === "title" ? titleSizeStyles[size ?? "medium"] : displaySizeStyles[size ?? "medium"];
}

/** Takes the room of one line of text, so that nothing moves when the text arrives. */
export function TextSkeleton(props: TextSkeletonProps) {
  // The test id stays on the outer element and is not handed to the block, so it occurs once.
  return (
    <div data-testid={props.testId} {...stylex.props(fontOf(props), styles.line)}>
      <SkeletonBlock shape="textRectangle" index={props.index} disableAnimation={props.disableAnimation} />
    </div>
  );
}

export function BodyTextSkeleton(props: LineProps & { size?: TextSize }) {
  return <TextSkeleton {...props} variant="body" />;
}

export function TitleTextSkeleton(props: LineProps & { size?: TitleSize }) {
  return <TextSkeleton {...props} variant="title" />;
}
