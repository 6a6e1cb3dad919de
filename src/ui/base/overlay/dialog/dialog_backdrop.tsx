import * as stylex from "@stylexjs/stylex";
import { type DOMAttributes, type ReactNode, type Ref, type SyntheticEvent, useRef } from "react";
import { color } from "#ui/base/tokens/color.stylex.ts";
import { duration } from "#ui/base/tokens/motion.stylex.ts";
import { space } from "#ui/base/tokens/shape.stylex.ts";
import type { ModalLayerProps } from "./modal_layer.tsx";

const styles = stylex.create({
  cover: { inset: 0, zIndex: 1 },
  scrim: { opacity: 0 },
  fading: {
    transitionProperty: "opacity",
    transitionDuration: duration.slow,
    transitionTimingFunction: "ease-in-out",
  },
  shown: { opacity: 1 },
  scroller: {
    display: "flex",
    overflowX: "hidden",
    overflowY: "auto",
    overscrollBehavior: "contain",
    padding: space.u2,
  },
});

const positions = stylex.create({
  window: { position: "fixed" },
  "positioned-ancestor": { position: "absolute" },
});

// A blur has a tint of its own, without which a white dialog would melt into a white page.
const blurs = stylex.create({
  none: {},
  moderate: {
    backdropFilter: "blur(4px)",
    backgroundColor: `color-mix(in srgb, ${color.backdrop} 50%, transparent)`,
  },
  intense: { backdropFilter: "blur(14px)" },
});

const dims = stylex.create({
  none: {},
  moderate: { backgroundColor: color.backdrop },
  intense: { backgroundColor: `rgb(from ${color.backdrop} r g b / 0.8)` },
});

export type BackdropLevel = keyof typeof dims;

export interface DialogBackdropProps extends Pick<ModalLayerProps, "positioning"> {
  open: boolean;
  animated: boolean;
  dimLevel: BackdropLevel;
  blurLevel: BackdropLevel;
  /** Keeps presses from reaching the components around the dialog. */
  isolateEvents?: boolean;
  children?: ReactNode;
}

function useBackgroundPress(
  onPress: (() => void) | undefined,
  isolateEvents = false,
): DOMAttributes<HTMLElement> {
  const beganOnBackground = useRef(false);

  function hitsBackground(event: SyntheticEvent): boolean {
    if (isolateEvents) event.stopPropagation();
    return event.target === event.currentTarget;
  }

  return {
    // Captured, so that content which stops the event cannot leave an earlier press on record.
    onMouseDownCapture: () => {
      beganOnBackground.current = false;
    },
    onMouseDown: (event) => {
      beganOnBackground.current = hitsBackground(event);
    },
    // A selection that is dragged out of the panel also ends in a click on the backdrop.
    onClick: (event) => {
      if (hitsBackground(event) && beganOnBackground.current) onPress?.();
    },
    onTouchEnd: (event) => {
      if (!hitsBackground(event) || event.touches.length > 0 || !onPress) return;
      event.preventDefault();
      onPress();
    },
  };
}

/** Covers the page, and scrolls a panel that is too tall for it. */
export function DialogBackdrop({
  positioning = "window",
  ...props
}: DialogBackdropProps & { onPress?: () => void; ref?: Ref<HTMLDivElement> }) {
  const cover = [styles.cover, positions[positioning]];
  return (
    <>
      {/* Apart from the scroller, as a blur around them would become the frame of nested dialogs. */}
      <div
        {...stylex.props(
          cover,
          styles.scrim,
          blurs[props.blurLevel],
          dims[props.dimLevel],
          props.animated && styles.fading,
          props.open && styles.shown,
        )}
      />
      <div
        ref={props.ref}
        {...useBackgroundPress(props.onPress, props.isolateEvents)}
        {...stylex.props(cover, styles.scroller)}
      >
        {props.children}
      </div>
    </>
  );
}
