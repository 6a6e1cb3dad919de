/*
 * Draws a placeholder one line high for text that is still to come. The body and title forms fix
 * the variant and leave the rest to one component, which picks the font styles and puts a skeleton
 * block in the line.
 */
import * as stylex from "@stylexjs/stylex";
import { type TextSize, type TitleSize, textSizeStyles, titleSizeStyles } from "../typography/type_scale.ts";
import { SkeletonBlock, type SkeletonBlockProps } from "./skeleton_block.tsx";

/**
 * `1lh` is the line height and `1em` the font size: 16px text on a 24px line gets (24 - 16) / 2 =
 * 4px of padding above and below.
 */
const styles = stylex.create({
  line: { width: "100%", height: "1lh", paddingBlock: "calc((1lh - 1em) / 2)" },
});

type LineProps = Omit<SkeletonBlockProps, "shape">;

export type TextSkeletonProps = LineProps &
  ({ variant: "body"; size?: TextSize } | { variant: "title" | "display"; size?: TitleSize });

/** Takes the room of one line of text, so that nothing moves when the text arrives. */
export function TextSkeleton(props: TextSkeletonProps) {
  // `display` shares the title scale with `title`. Without a size, both scales use `medium`.
  const font =
    props.variant === "body"
      ? textSizeStyles[props.size ?? "medium"]
      : titleSizeStyles[props.size ?? "medium"];
  return (
    <div data-testid={props.testId} {...stylex.props(font, styles.line)}>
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
