/*
 * Renders a bar for a known percentage or for progress of unknown length, and reports when the
 * fill arrives at a value. The percentage goes to CSS as a fraction, from which three nested
 * layers derive their transforms. Arrival is taken from the end of the fill's transition or from a
 * slightly longer timer, whichever comes first. Motion has two levels: animation may be off
 * altogether, or be limited to a pulse for those who prefer less.
 */
import * as stylex from "@stylexjs/stylex";
import { useEffect, useRef } from "react";
import { startTimeout } from "#base/async/timers.ts";
import { checkState } from "#base/preconditions.ts";
import { useStableCallback } from "#ui/base/hooks/use_stable_callback.ts";
import { type CommonProps, getCommonAttributes } from "#ui/base/layout/box/common_props.ts";
import { useKitFlags, useLoadingMotionAllowed } from "#ui/base/provider/kit_flags.tsx";
import { usePrefersReducedMotion } from "#ui/base/responsive/device_capabilities/reduced_motion.ts";
import type { StyleList } from "#ui/base/styles/style_list.ts";
import { color } from "#ui/base/tokens/color.stylex.ts";
import { ProgressParticles } from "./progress_particles.tsx";
import { positions, positionsFromZero, progressStyles as styles, thicknesses } from "./progress_styles.ts";

const DURATIONS_MS = { default: 2000, short: 650 };
/** How long past the duration to wait for a transition that may never run. */
const COMPLETION_GRACE_MS = 100;

export type ProgressValue = number | "indeterminate";

export interface ProgressBarProps
  extends Pick<CommonProps, "ariaLabel" | "ariaLabelledBy" | "ariaDescribedBy" | "testId"> {
  /** From 0 to 100. */
  value: ProgressValue;
  thickness?: keyof typeof thicknesses;
  cornerStyle?: "round" | "none";
  trackColor?: string;
  /** A colour or a gradient. */
  fillColor?: string;
  /** For the edge that high-contrast controls have. */
  borderColor?: string;
  duration?: keyof typeof DURATIONS_MS;
  fillMode?: "none" | "fillFromZero";
  disableParticles?: boolean;
  disableAnimation?: boolean;
  /** Called once for each value that the fill arrives at. */
  onComplete?: (value: number) => void;
}

/** Answers with the handler for the end of the fill's transition. */
function useProgressCompletion({ value, onComplete }: ProgressBarProps, durationMs: number): () => void {
  // The value already reported, or `undefined` while the current one is still awaited.
  const reported = useRef<ProgressValue>(undefined);
  // Called by both the transition and the timer; the later call finds its value already reported
  // and does nothing.
  const complete = useStableCallback(() => {
    if (value === "indeterminate" || reported.current === value) return;
    reported.current = value;
    onComplete?.(value);
  });

  // A new value restarts the wait, which is 2100 ms by default and 750 ms for the short duration.
  useEffect(() => {
    // Forgetting the old value lets it be reported anew: in 50, 80, 50 the second 50 counts even
    // if the fill never reached 80.
    if (reported.current !== value) reported.current = undefined;
    return startTimeout(complete, durationMs + COMPLETION_GRACE_MS);
  }, [value, durationMs, complete]);
  return complete;
}

function paintOf(fillColor: string | undefined, moves: boolean): StyleList {
  // Only the brand gradient slides; a caller's fill stays still. A gradient has to be told from a
  // colour because CSS takes it as a background image, not as a background colour.
  if (fillColor === undefined) return [styles.brand, moves && styles.sliding];
  return fillColor.includes("gradient(") ? styles.gradient(fillColor) : styles.solid(fillColor);
}

export function ProgressBar(props: ProgressBarProps) {
  const { value, thickness = "2u", trackColor } = props;
  const isIndeterminate = value === "indeterminate";
  // NaN fails both comparisons and is therefore rejected too.
  checkState(
    isIndeterminate || (value >= 0 && value <= 100),
    `value must be in [0, 100] or 'indeterminate'; got ${value}`,
  );

  // In this line and the next the hook stands left of `&&`, so that it runs on every render as
  // React requires.
  const isAnimated = useLoadingMotionAllowed() && !props.disableAnimation;
  const moves = !usePrefersReducedMotion() && isAnimated;
  const durationMs = DURATIONS_MS[props.duration ?? "default"];
  const onArrival = useProgressCompletion(props, durationMs);
  const { highContrastControls } = useKitFlags();

  const paint = paintOf(props.fillColor, moves);
  // Frame, stage and fill share one transition, since the stage must cancel the frame's shift at
  // every moment. At 25 the frame moves by -75%, the stage by 75%, and the fill is scaled to 0.25.
  const place = (part: keyof typeof positions) => [
    styles.layer,
    moves && styles.gliding,
    (props.fillMode === "fillFromZero" ? positionsFromZero : positions)[part],
  ];

  return (
    <div
      {...getCommonAttributes(props)}
      role="progressbar"
      aria-valuemin={0}
      aria-valuemax={100}
      aria-valuenow={isIndeterminate ? undefined : value}
      {...stylex.props(
        styles.track,
        thicknesses[thickness],
        props.cornerStyle !== "none" && styles.round,
        trackColor !== undefined && styles.trackColor(trackColor),
        highContrastControls && styles.outlined(props.borderColor ?? color.borderControl),
        !isIndeterminate && styles.progress(String(value / 100), `${durationMs}ms`),
      )}
    >
      {isIndeterminate ? (
        <div
          key="indeterminate"
          {...stylex.props(styles.layer, moves ? styles.travelling : isAnimated && styles.pulsing)}
        >
          <div {...stylex.props(styles.layer, paint)} />
        </div>
      ) : (
        <div {...stylex.props(place("frame"), styles.clip)}>
          <div {...stylex.props(place("stage"))}>
            <div onTransitionEnd={onArrival} {...stylex.props(place("fill"), styles.square, paint)} />
            {moves && !props.disableParticles && <ProgressParticles value={value} />}
          </div>
        </div>
      )}
    </div>
  );
}
