/*
 * Puts subdued text with space on both sides next to an input's value, and asks for a single line
 * however long the text is.
 */
import * as stylex from "@stylexjs/stylex";
import type { ReactNode } from "react";
import { space } from "#ui/base/tokens/shape.stylex.ts";
import { Text } from "#ui/base/typography/text.tsx";

const styles = stylex.create({
  suffix: { paddingInline: space.u1 },
});

/** A unit or the like, after the input's text. */
export function InputSuffixText({ children }: { children: ReactNode }) {
  return (
    <Text tone="subtlest" lineClamp={1} styles={styles.suffix}>
      {children}
    </Text>
  );
}
