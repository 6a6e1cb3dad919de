/*
 * Draws a ten-pixel dot, either alone or on the corner of other content. Anchored, it also masks a
 * round hole into that content, so that whatever lies behind shows around the dot. One setting for
 * animations governs both the pulse and the transitions of dot and hole. The dot is hidden from
 * assistive technology, so its meaning has to be conveyed elsewhere.
 */
import * as stylex from "@stylexjs/stylex";
import type { ReactNode } from "react";
import { useAnimationsEnabled } from "#ui/base/provider/kit_settings.ts";
import { color } from "#ui/base/tokens/color.stylex.ts";
import { space } from "#ui/base/tokens/shape.stylex.ts";
import { type AnchorOffset, anchoredMarkStyle, anchorStyles } from "./anchor_offset.ts";
import { type FeedbackTone, feedbackBackgroundColor, feedbackIconColor } from "./feedback_colors.ts";

/**
 * Both run on the same two-second cycle: the dot swells from 0.4 s to 0.7 s, while the ripple
 * spreads from 0.3 s to 1.2 s and is unseen for the rest.
 */
const breathe = stylex.keyframes({ "0%, 20%, 100%": { scale: 0.85 }, "35%, 80%": { scale: 1 } });
const ripple = stylex.keyframes({
  "0%, 100%": { opacity: 0, scale: 0 },
  "15%": { opacity: 1, scale: 0 },
  "60%": { opacity: 0, scale: 2 },
});

/** The dot's centre, from the edge of the content's padding, less half the cut-out. */
const CUT_OUT_AT = "calc(var(--anchorOffset) + 9px - var(--cutOut) / 2)";

/**
 * In `content` the two mask layers exclude each other, which leaves the full layer minus a disc of
 * `--cutOut` across. At 14px the disc is solid to 86% of its 7px radius, about 6px: the dot's 5px
 * plus its 1px ring. `CUT_OUT_AT` takes off half the size, so the hole stays centred while it
 * grows or shrinks.
 */
const styles = stylex.create({
  place: { position: "relative", display: "inline-block", flexShrink: 0, width: 10, height: 10 },
  hidden: { scale: 0 },
  circle: (backgroundColor: string) => ({
    position: "absolute",
    inset: 0,
    borderRadius: "50%",
    backgroundColor,
    // Forced colours would otherwise wipe the dot out.
    forcedColorAdjust: "none",
  }),
  ring: { boxShadow: `0 0 0 1px ${color.surface}, inset 0 0 0 1px ${color.neutralSubtle}` },
  pulse: {
    animationDuration: "2s",
    animationIterationCount: "infinite",
    animationTimingFunction: "ease-in-out",
  },
  breathing: { animationName: breathe },
  rippling: { animationName: ripple },
  animated: {
    transitionProperty: "scale, mask-position, mask-size",
    transitionDuration: "0.2s",
    transitionTimingFunction: "ease-in-out",
  },
  // The padding keeps the mask from clipping a focus ring.
  content: {
    "--cutOut": "0px",
    display: "inline-flex",
    margin: -4,
    padding: space.u0_5,
    maskImage: "radial-gradient(closest-side, black 86%, transparent), linear-gradient(black, black)",
    maskComposite: "exclude",
    maskRepeat: "no-repeat",
    maskSize: "var(--cutOut) var(--cutOut), auto",
    maskPosition: {
      default: `right ${CUT_OUT_AT} top ${CUT_OUT_AT}, center`,
      ":dir(rtl)": `left ${CUT_OUT_AT} top ${CUT_OUT_AT}, center`,
    },
  },
  cutOut: { "--cutOut": "14px" },
});

export interface NotificationDotProps {
  tone?: FeedbackTone;
  animation?: "none" | "pulse";
  /** A hidden dot keeps its room. */
  visible?: boolean;
  /** Content on whose corner the dot stands. */
  children?: ReactNode;
  anchorOffset?: AnchorOffset;
}

export function NotificationDot({
  tone = "feedbackCritical",
  animation,
  visible = true,
  children,
  anchorOffset,
}: NotificationDotProps) {
  const isAnimated = useAnimationsEnabled();
  // Either the shared timing styles or `false`, so it serves as the condition for the ripple as
  // well. A hidden dot does not pulse.
  const pulse = isAnimated && visible && animation === "pulse" && styles.pulse;
  const isAnchored = children != null;

  const dot = (
    <span
      aria-hidden
      {...stylex.props(
        styles.place,
        isAnchored && anchoredMarkStyle,
        isAnimated && styles.animated,
        !visible && styles.hidden,
      )}
    >
      {pulse && <span {...stylex.props(styles.circle(feedbackIconColor(tone)), pulse, styles.rippling)} />}
      <span
        {...stylex.props(
          styles.circle(feedbackBackgroundColor(tone)),
          styles.ring,
          pulse && [pulse, styles.breathing],
        )}
      />
    </span>
  );
  if (!isAnchored) return dot;
  // When the dot is hidden, `--cutOut` falls back to 0px and the hole closes over the same 0.2 s
  // in which the dot shrinks.
  return (
    <span {...stylex.props(anchorStyles(anchorOffset))}>
      <span {...stylex.props(styles.content, isAnimated && styles.animated, visible && styles.cutOut)}>
        {children}
      </span>
      {dot}
    </span>
  );
}
