import * as stylex from "@stylexjs/stylex";
import { unitsToPixels } from "#ui/base/styles/spacing.ts";
import type { StyleList } from "#ui/base/styles/style_list.ts";

/** How far inside the top-end corner of some content a mark stands. */
export type AnchorOffset = "-0.5u" | "-1u" | "0" | "0.5u" | "1u";

const styles = stylex.create({
  anchor: { position: "relative", display: "inline-flex" },
  offset: (offset: string) => ({ "--anchorOffset": offset }),
  mark: {
    position: "absolute",
    top: "var(--anchorOffset)",
    insetInlineEnd: "var(--anchorOffset)",
    pointerEvents: "none",
  },
});

/** For the element around the content and its mark. */
export function anchorStyles(offset: AnchorOffset = "-0.5u"): StyleList {
  return [styles.anchor, styles.offset(`${unitsToPixels(offset)}px`)];
}

export const anchoredMarkStyle = styles.mark;
