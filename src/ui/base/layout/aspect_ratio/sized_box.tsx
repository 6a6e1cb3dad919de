import type { ReactNode } from "react";
import { AspectRatioBox } from "./aspect_ratio_box.tsx";
import { type BoxSize, resolveFixedSize } from "./box_size.ts";

/** A fixed box if a side is given, a fluid one for a ratio alone, and otherwise no box at all. */
export function SizedBox({ children, ...size }: BoxSize & { children?: ReactNode }) {
  const fixedSize = resolveFixedSize(size);
  if (fixedSize) return <div style={{ ...fixedSize, flexShrink: 0 }}>{children}</div>;
  return size.aspectRatio === undefined ? (
    children
  ) : (
    <AspectRatioBox ratio={size.aspectRatio}>{children}</AspectRatioBox>
  );
}
