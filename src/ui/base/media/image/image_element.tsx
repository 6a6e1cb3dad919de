/*
 * Draws an `img` with the base style, an optional fit and the caller's styles, merged in that
 * order so that the caller's win, and keeps it from being dragged.
 */
import * as stylex from "@stylexjs/stylex";
import type { ComponentProps } from "react";
import { mergeStyleProps, type StyleProps } from "#ui/base/styles/style_list.ts";
import { preventNativeDragStart } from "./drag_guard.ts";

// Runs once on import. The listener it adds cancels drags only from HTML elements whose
// `draggable` is false, and pictures are draggable by default, so the `draggable={false}` below is
// what brings them under it.
preventNativeDragStart();

const styles = stylex.create({
  image: { display: "block", maxWidth: "100%", WebkitTouchCallout: "none" },
  contain: { width: "100%", height: "100%", objectFit: "contain" },
  cover: { width: "100%", height: "100%", objectFit: "cover" },
});

type ImageAttribute = "src" | "alt" | "id" | "crossOrigin" | "fetchPriority" | "onLoad" | "onError" | "ref";

export interface ImageElementProps extends StyleProps, Pick<ComponentProps<"img">, ImageAttribute> {
  /** Fills the parent in this way. */
  objectFit?: "contain" | "cover";
  elementTiming?: string;
  testId?: string;
}

/** A plain picture that cannot be dragged. */
export function ImageElement({
  alt,
  objectFit,
  elementTiming,
  testId,
  className,
  style,
  styles: callerStyles,
  ...attributes
}: ImageElementProps) {
  return (
    <img
      {...{ ...attributes, elementtiming: elementTiming }}
      {...mergeStyleProps({ className, style }, styles.image, objectFit && styles[objectFit], callerStyles)}
      alt={alt}
      draggable={false}
      data-testid={testId}
    />
  );
}
