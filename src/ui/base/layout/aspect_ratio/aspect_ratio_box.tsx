import * as stylex from "@stylexjs/stylex";
import type { ReactNode } from "react";
import { kitTestId } from "#ui/base/provider/test_ids.ts";
import { flattenChildren } from "../flatten_children.ts";

const styles = stylex.create({
  // Padding sets the height, because neither the content nor a stretching parent can change that.
  box: (paddingTop: string) => ({ position: "relative", width: "100%", height: 0, paddingTop }),
  area: { position: "absolute", inset: 0 },
  oneCell: { display: "grid", gridTemplateColumns: "minmax(0, 1fr)", gridTemplateRows: "minmax(0, 1fr)" },
  layer: { gridColumnStart: "1", gridRowStart: "1", minWidth: 0, minHeight: 0 },
});

/** Takes the full width, and the height that `ratio` (width by height) gives. Its children lie on top of each other. */
export function AspectRatioBox({ ratio, children }: { ratio: number; children?: ReactNode }) {
  return (
    <div data-testid={kitTestId("aspect-ratio-box")} {...stylex.props(styles.box(`${100 / ratio}%`))}>
      <div {...stylex.props(styles.area, styles.oneCell)}>
        {flattenChildren(children).map((child, index) => (
          <div
            key={typeof child === "object" ? child.key : index}
            {...stylex.props(styles.oneCell, styles.layer)}
          >
            {child}
          </div>
        ))}
      </div>
    </div>
  );
}
