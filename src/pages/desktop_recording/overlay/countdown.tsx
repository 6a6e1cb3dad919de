/*
 * Covers the display with a backdrop and a disc, and shows the digits on it one after another. It
 * draws whatever state the store holds and has no timers: the presenter moves the state along, and
 * the state's name picks the backdrop's animation. What is drawn is hidden from screen readers,
 * which get the label and a live region instead.
 */
import * as stylex from "@stylexjs/stylex";
import { observer } from "mobx-react-lite";
import { defineMessages } from "#services/i18n/define_messages.ts";
import { LiveRegion } from "#ui/base/a11y/live_region.tsx";
import { Layer } from "#ui/base/overlay/layer/layer.tsx";
import { useAnimationsEnabled } from "#ui/base/provider/kit_settings.ts";
import { usePrefersReducedMotion } from "#ui/base/responsive/device_capabilities/reduced_motion.ts";
import { forcedColors } from "#ui/base/styles/forced_colors.ts";
import { color } from "#ui/base/tokens/color.stylex.ts";
import { duration, easing } from "#ui/base/tokens/motion.stylex.ts";
import { radius, shadow } from "#ui/base/tokens/shape.stylex.ts";
import { Title } from "#ui/base/typography/title.tsx";
import type { CountdownStore } from "./countdown_presenter.ts";

const Messages = defineMessages({
  startsIn: ["SWLUoA", "Starts in {0, number, integer}"],
  digit: ["CfcAWA", "{0, number, integer}"],
});

/**
 * A keyframe set with one end missing takes the other from the element's own style, so this fades
 * in to normal opacity.
 */
const fadeIn = stylex.keyframes({ from: { opacity: 0 } });
const fadeOut = stylex.keyframes({ to: { opacity: 0 } });
const arrive = stylex.keyframes({ from: { opacity: 0, scale: 1.5 } });
const leave = stylex.keyframes({ to: { opacity: 0, scale: 0.5 } });

const styles = stylex.create({
  screen: { position: "fixed", inset: 0, outlineStyle: "none" },
  centred: { position: "absolute", inset: 0, display: "grid", placeItems: "center" },
  backdrop: { backgroundColor: color.backdrop },
  disc: {
    width: 224,
    height: 224,
    borderRadius: radius.elementRound,
    backgroundColor: color.surface,
    boxShadow: shadow.surfaceFloating,
  },
  digit: { gridArea: "1 / 1", fontSize: 120, lineHeight: 1 },
});

/**
 * The first three names have to match the state types, since the backdrop looks its animation up
 * by them; "closed" is never looked up. Durations fit the presenter's phases: 400 of 500 ms for
 * opening, all 250 for closing. "forwards" keeps what has faded out invisible while it is still
 * mounted.
 */
const animations = stylex.create({
  opening: { animationName: fadeIn, animationDuration: "400ms", animationTimingFunction: easing.standard },
  countingdown: {},
  closing: { animationName: fadeOut, animationDuration: "250ms", animationFillMode: "forwards" },
  arriving: { animationName: arrive, animationDuration: "450ms", animationTimingFunction: easing.enter },
  leaving: { animationName: leave, animationDuration: duration.standard, animationFillMode: "forwards" },
});

export const Countdown = observer(function Countdown({ store }: { store: CountdownStore }) {
  const { state, steps } = store;
  const prefersReducedMotion = usePrefersReducedMotion();
  const animated = useAnimationsEnabled() && !prefersReducedMotion;
  // Stands below the hooks, as React needs the same hooks to run in each render.
  if (state.type === "closed") return null;

  return (
    <Layer open>
      <div
        role="alert"
        aria-label={Messages.startsIn(steps)}
        aria-relevant="additions"
        tabIndex={-1}
        {...stylex.props(styles.screen)}
      >
        <div
          aria-hidden
          {...stylex.props(styles.centred, styles.backdrop, animated && animations[state.type])}
        >
          <div {...stylex.props(styles.disc, forcedColors.edge)} />
        </div>
        {state.type === "countingdown" && (
          <>
            {/* A new element for each step, so that each is announced. */}
            <LiveRegion key={state.step}>{Messages.digit(state.step)}</LiveRegion>
            <Digits from={animated ? steps : state.step} current={state.step} animated={animated} />
          </>
        )}
      </div>
    </Layer>
  );
});

/** Earlier digits stay, so that one can leave while the next arrives. */
function Digits({ from, current, animated }: { from: number; current: number; animated: boolean }) {
  // Counts down from the first digit to the current one: from 3 with current 2 gives 3 and 2,
  // where 3 leaves and 2 arrives. Without animation from equals current, which leaves one digit.
  const digits = Array.from({ length: from - current + 1 }, (_, index) => from - index);
  // The digits share one grid cell and so lie on top of each other. The key keeps a digit's
  // element, so its change of style starts the leaving animation.
  return (
    <div aria-hidden {...stylex.props(styles.centred)}>
      {digits.map((digit) => (
        <Title
          key={digit}
          size="large"
          tagName="span"
          styles={[styles.digit, animated && (digit === current ? animations.arriving : animations.leaving)]}
        >
          {Messages.digit(digit)}
        </Title>
      ))}
    </div>
  );
}
