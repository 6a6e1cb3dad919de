import * as stylex from "@stylexjs/stylex";
import type { ReactNode } from "react";
import { ThemeRoot } from "#ui/base/theme/theme_root.tsx";

const styles = stylex.create({
  main: { height: "100%", overflow: "clip" },
});

/** The root of a window that floats above the desktop: see-through, and dark whatever the user's theme. */
export function StudioRoot({ children }: { children?: ReactNode }) {
  return (
    <ThemeRoot appearance="classicDark" classicLightTheme="dark" light="dark">
      <main {...stylex.props(styles.main)}>{children}</main>
    </ThemeRoot>
  );
}
