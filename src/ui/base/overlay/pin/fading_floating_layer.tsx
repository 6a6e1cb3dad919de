/*
 * Wraps floating content in a fade and delays the closing of its layer until the fade is over.
 */
import * as stylex from "@stylexjs/stylex";
import { useAppearDisappear } from "#ui/base/hooks/use_appear_disappear.ts";
import { FloatingLayer, type FloatingLayerProps } from "./floating_layer.tsx";

const FADE_MS = 150;

const styles = stylex.create({
  fade: {
    opacity: 0,
    transitionProperty: "opacity",
    transitionDuration: `${FADE_MS}ms`,
    transitionTimingFunction: "ease-in-out",
  },
  shown: { opacity: { default: 1, "@starting-style": 0 } },
});

/** A `FloatingLayer` that fades in, and stays until it has faded out. */
export function FadingFloatingLayer({ open, children, ...props }: FloatingLayerProps) {
  // `open` drops the shown style at once, while `isPresent` keeps the layer mounted and anchored.
  // The hook and the transition must share `FADE_MS`.
  const isPresent = useAppearDisappear(open, FADE_MS) !== "hidden";
  return (
    <FloatingLayer {...props} open={isPresent}>
      {(arrow) => (
        <div {...stylex.props(styles.fade, open && styles.shown)}>
          {typeof children === "function" ? children(arrow) : children}
        </div>
      )}
    </FloatingLayer>
  );
}
