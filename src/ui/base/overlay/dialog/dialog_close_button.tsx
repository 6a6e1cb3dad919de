/*
 * Renders a round, raised button with a close icon, and times its entrance to a dialog's. The
 * dialog provides `DialogEntranceContext`, and while that is `true` the button carries an
 * animation whose delay equals the duration of the panel's own transition.
 */
import * as stylex from "@stylexjs/stylex";
import { createContext, use } from "react";
import { CloseIcon } from "#ui/base/icons/icons.ts";
import { PressableButton } from "#ui/base/interaction/pressable/pressable_elements.tsx";
import { Box } from "#ui/base/layout/box/box.tsx";
import { forcedColors } from "#ui/base/styles/forced_colors.ts";
import type { StyleList } from "#ui/base/styles/style_list.ts";
import { duration, easing } from "#ui/base/tokens/motion.stylex.ts";
import { unit } from "#ui/base/tokens/shape.stylex.ts";
import { DialogMessages } from "./messages.ts";

/**
 * Has no `to`, so it ends in the element's own opacity and scale.
 */
const popIn = stylex.keyframes({ from: { opacity: 0, transform: "scale(0.75)" } });

/**
 * `backwards` applies the first frame during the delay too; without it the button would show at
 * full size, vanish and then pop in.
 */
const styles = stylex.create({
  button: { width: `calc(${unit.u} * 5)`, height: `calc(${unit.u} * 5)` },
  entering: {
    animationName: popIn,
    animationDuration: "200ms",
    animationDelay: duration.slow,
    animationTimingFunction: easing.enter,
    animationFillMode: "backwards",
  },
});

/** Whether the dialog around a close button is animated and open, so that the button follows it in. */
export const DialogEntranceContext = createContext(false);

export function DialogCloseButton({
  onClick,
  styles: placement,
}: {
  /**
   * Called without the press event.
   */
  onClick: () => void;
  styles?: StyleList;
}) {
  const isEntering = use(DialogEntranceContext);
  return (
    <Box
      background="surfaceRaised"
      borderRadius="elementRound"
      shadow="surfaceRaised"
      styles={[forcedColors.edge, isEntering && styles.entering, placement]}
    >
      <PressableButton
        tone="tertiary"
        borderRadius="elementRound"
        alignItems="center"
        justifyContent="center"
        ariaLabel={DialogMessages.close()}
        onClick={() => onClick()}
        styles={styles.button}
      >
        <CloseIcon />
      </PressableButton>
    </Box>
  );
}
