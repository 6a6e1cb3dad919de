import * as stylex from "@stylexjs/stylex";
import type { ReactNode } from "react";
import { space } from "../../tokens/shape.stylex.ts";
import { Text } from "../../typography/text.tsx";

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
