import * as stylex from "@stylexjs/stylex";
import type { ReactNode } from "react";
import { color } from "#ui/base/tokens/color.stylex.ts";
import { space } from "#ui/base/tokens/shape.stylex.ts";

const styles = stylex.create({
  page: {
    display: "grid",
    placeItems: "center",
    minHeight: "100%",
    padding: `min(${space.u3}, 5vmin)`,
    backgroundColor: color.surface,
  },
});

/** The page's landmark. It fills the view, with its one child in the middle. */
export function CenteredPage({ children }: { children: ReactNode }) {
  return <main {...stylex.props(styles.page)}>{children}</main>;
}
