/*
 * Shows how much recording time is left, next to a dot that tells running from paused. The
 * counting is done by the timer passed in, and a change of its secondsRemaining redraws just this
 * component.
 */
import * as stylex from "@stylexjs/stylex";
import { observer } from "mobx-react-lite";
import { color } from "#ui/base/tokens/color.stylex.ts";
import { radius, space } from "#ui/base/tokens/shape.stylex.ts";
import { DurationText } from "#ui/base/typography/date_time/duration_text.tsx";
import { Text } from "#ui/base/typography/text.tsx";
import type { RecordingTimer } from "../../recorder/recording_timer.ts";

/**
 * The limit is inclusive: 61 seconds still have the normal tone, 60 the warning one.
 */
const WARN_AT_SECONDS = 60;
/**
 * Forced colours override ordinary backgrounds but keep system colours, so the two dots stay
 * distinct there.
 */
const FORCED_COLORS = "@media (forced-colors: active)";

const styles = stylex.create({
  timer: { display: "flex", alignItems: "center", gap: space.u1, paddingInlineStart: space.u0_5 },
  dot: {
    width: 8,
    height: 8,
    borderRadius: radius.elementRound,
    backgroundColor: { default: color.feedbackCritical, [FORCED_COLORS]: "Highlight" },
  },
  pausedDot: { backgroundColor: { default: color.neutralStrong, [FORCED_COLORS]: "GrayText" } },
  // A steady width, or the window would be resized with every second.
  time: { minWidth: "5ch", fontVariantNumeric: "tabular-nums" },
});

export const RemainingTime = observer(function RemainingTime({
  timer,
  isPaused,
}: {
  timer: RecordingTimer;
  isPaused: boolean;
}) {
  const { secondsRemaining } = timer;
  // Applies while running. A paused timer stays subdued, even with 10 seconds left.
  const runningTone = secondsRemaining <= WARN_AT_SECONDS ? "warn" : "content";
  return (
    <div role="timer" {...stylex.props(styles.timer)}>
      <span {...stylex.props(styles.dot, isPaused && styles.pausedDot)} />
      <Text tagName="span" weight="bold" tone={isPaused ? "subtlest" : runningTone} styles={styles.time}>
        <DurationText seconds={secondsRemaining} />
      </Text>
    </div>
  );
});
