/*
 * Draws the bar and tells windowSize how large it is and whether the pointer is on it, so that the
 * window can be fitted around it. Without an active recording it offers the source pickers,
 * "Record" and a close button; with one, RecordingBar takes their place. Clicks go to the
 * presenter, and their effect comes back through the recorder's observable state. The measured
 * frame stays mounted through the swap, so the new width is reported like any other resize.
 */
import * as stylex from "@stylexjs/stylex";
import { observer } from "mobx-react-lite";
import { type ReactNode, useCallback, useEffect, useRef } from "react";
import { Button } from "#ui/base/button/button.tsx";
import { IconButton } from "#ui/base/button/icon_button.tsx";
import { CheckIcon, CloseIcon } from "#ui/base/icons/icons.ts";
import {
  DragHandleIcon,
  MicrophoneOffIcon,
  PauseIcon,
  RecordIcon,
  TrashIcon,
} from "#ui/base/icons/recording_icons.ts";
import { onResized } from "#ui/base/responsive/on_resized.ts";
import { color } from "#ui/base/tokens/color.stylex.ts";
import { duration } from "#ui/base/tokens/motion.stylex.ts";
import { radius, space } from "#ui/base/tokens/shape.stylex.ts";
import type { ActiveRecording } from "../../recorder/recorder.ts";
import type { RecordingControl } from "../create_recording_control.ts";
import { MissionControlMessages as Messages } from "../messages.ts";
import type { RecordingControlPresenter } from "../recording_control_presenter.ts";
import { RemainingTime } from "./remaining_time.tsx";
import { SourcePickers } from "./source_pickers.tsx";

/**
 * The frame starts transparent and fades in once windowSize has a measured size; opacity does not
 * affect layout, so it can be measured unseen. When the window has grown upward, atBottom pins the
 * frame to the lower edge. In stacked, both layers lie in one grid cell, which is as wide as the
 * wider of them, and roomOnly hides a layer without giving up its space. The grip is a drag region
 * for moving the window, so it is no place for controls that need clicks.
 */
const styles = stylex.create({
  // The window takes this size, so it must not depend on the window's.
  frame: {
    "--iconInset": space.u0_25,
    display: "flex",
    alignItems: "center",
    gap: space.u1,
    width: "max-content",
    opacity: 0,
    transitionProperty: "opacity",
    transitionDuration: duration.standard,
  },
  visible: { opacity: 1 },
  atBottom: { position: "fixed", bottom: 0 },
  // Leaves room for the close button's focus ring.
  withClose: { paddingInlineEnd: space.u0_5 },
  // The button itself is translucent, and anything may lie behind it.
  closeBacking: {
    display: "flex",
    borderRadius: radius.elementRound,
    backgroundColor: color.surface,
    boxShadow: `0 0 0 1px ${color.borderUiStrong}`,
  },
  bar: {
    display: "flex",
    alignItems: "center",
    height: 58,
    paddingInlineEnd: space.u1,
    borderStyle: "solid",
    borderWidth: 1,
    borderColor: color.borderUiStrong,
    borderRadius: radius.containerSoft,
    backgroundColor: color.surface,
  },
  grip: {
    WebkitAppRegion: "drag",
    display: "flex",
    alignItems: "center",
    alignSelf: "stretch",
    paddingInline: space.u0_75,
    color: color.contentSubtlest,
  },
  group: { display: "flex", alignItems: "center", gap: space.u0_5 },
  actions: { gap: space.u1 },
  stacked: { display: "grid" },
  layer: { gridArea: "1 / 1" },
  roomOnly: { visibility: "hidden" },
  divider: {
    width: 1,
    height: 28,
    marginInlineStart: space.u1,
    marginInlineEnd: space.u1_5,
    backgroundColor: { default: color.borderUiStrong, "@media (forced-colors: active)": "CanvasText" },
  },
});

export const ControlBar = observer(function ControlBar({ control }: { control: RecordingControl }) {
  const { presenter, recorder, selection, windowSize } = control;
  const { active } = recorder;
  // This is not the same as having an active recording: active decides which bar is drawn, isBusy
  // locks the first one. In a state that is neither "pre-recording" nor has an active recording,
  // the pickers, "Record" and the close button stay in view but disabled, so a second click cannot
  // start again.
  const isBusy = recorder.state.type !== "pre-recording";
  // React detaches and attaches a ref again when the callback is a new function. Keeping it stable
  // avoids setting up the measuring anew with each render.
  const measure = useCallback(
    (frame: HTMLDivElement) =>
      onResized(frame, () => {
        // The box can have fractions: a width of 411.2 is reported as 412, since 411 would cut off
        // the edge. Sizes that round to the same numbers are dropped by onResize and cost no call
        // to the host.
        const { height, width } = frame.getBoundingClientRect();
        // The host takes whole pixels.
        windowSize.onResize({ height: Math.ceil(height), width: Math.ceil(width) });
      }),
    [windowSize],
  );

  // React passes events up its component tree, even out of a portal, while :hover goes by the DOM,
  // so a move counts just when the pointer is over the frame itself. The check of isPointerInside
  // keeps a stream of moves from expanding the window again and again. Closing a menu turns that
  // flag off too, and the next move over the bar turns it back on.
  return (
    <div
      ref={measure}
      // Not on entering: a window that grows upward slides the bar under a resting pointer and away again, without end.
      onPointerMove={({ currentTarget }) => {
        // Moves over a menu come here too, even while it fades and the window is about to lose the room for it.
        if (!windowSize.isPointerInside && currentTarget.matches(":hover")) windowSize.onPointerEnter();
      }}
      onPointerLeave={() => windowSize.onPointerLeave()}
      {...stylex.props(
        styles.frame,
        windowSize.visible && styles.visible,
        windowSize.roomSide === "top" && styles.atBottom,
        !active && styles.withClose,
      )}
    >
      {active ? (
        <RecordingBar active={active} presenter={presenter} />
      ) : (
        <>
          <Bar start={<SourcePickers control={control} disabled={isBusy} />}>
            <Button
              variant="critical"
              icon={RecordIcon}
              disabled={isBusy || !selection.screen}
              onClick={() => presenter.startRecording()}
            >
              {Messages.record()}
            </Button>
          </Bar>
          <div {...stylex.props(styles.closeBacking)}>
            <IconButton
              variant="contrast"
              size="small"
              icon={CloseIcon}
              ariaLabel={Messages.close()}
              disabled={isBusy}
              onClick={() => void presenter.backToEditing()}
            />
          </div>
        </>
      )}
    </div>
  );
});

/**
 * Not an observer: what it reads from active is refreshed when ControlBar renders again. The
 * seconds are read inside RemainingTime, so a tick need not redraw the buttons.
 */
function RecordingBar({
  active,
  presenter,
}: {
  active: ActiveRecording;
  presenter: RecordingControlPresenter;
}) {
  const isPaused = active.type === "paused";
  // Lets the effect below focus the button once, on mount. Pausing and resuming keep the same
  // element, so the focus needs no further help.
  const pauseButton = useRef<HTMLButtonElement>(null);
  // "Record" has just gone, and the focus with it.
  useEffect(() => pauseButton.current?.focus(), []);
  const cancel = (
    <Button
      variant="tertiary"
      icon={TrashIcon}
      ariaLabel={Messages.cancelRecording()}
      onClick={() => void presenter.discardRecording()}
    />
  );
  // While recording runs, "Pause" lies over a hidden "Resume"; while paused, the two labels trade
  // places. The hidden button needs no handler, since visibility: hidden takes it out of the tab
  // order and away from pointer and screen readers.
  return (
    <Bar start={cancel}>
      <RemainingTime timer={active.timer} isPaused={isPaused} />
      {!active.recording.hasSound && (
        <span role="img" aria-label={Messages.noMicrophone()} {...stylex.props(styles.group)}>
          <MicrophoneOffIcon />
        </span>
      )}
      <div {...stylex.props(styles.stacked)}>
        {/* One button for both, so that it keeps the focus. */}
        <Button
          elementRef={pauseButton}
          stretch
          icon={isPaused ? RecordIcon : PauseIcon}
          onClick={() => (isPaused ? presenter.resumeRecording() : presenter.pauseRecording())}
          styles={styles.layer}
        >
          {isPaused ? Messages.resume() : Messages.pause()}
        </Button>
        {/* The other label keeps its room, so that "Finish" does not move. */}
        <Button icon={PauseIcon} styles={[styles.layer, styles.roomOnly]}>
          {isPaused ? Messages.pause() : Messages.resume()}
        </Button>
      </div>
      <Button variant="primary" icon={CheckIcon} onClick={() => void presenter.finishRecording()}>
        {Messages.finish()}
      </Button>
    </Bar>
  );
}

/**
 * Gives both forms of the bar the same grip, height and divider. Whatever is passed as start
 * stands before the divider, the main actions after it.
 */
function Bar({ start, children }: { start: ReactNode; children: ReactNode }) {
  return (
    <div {...stylex.props(styles.bar)}>
      <div {...stylex.props(styles.grip)}>
        <DragHandleIcon />
      </div>
      <div {...stylex.props(styles.group)}>{start}</div>
      <div {...stylex.props(styles.divider)} />
      <div {...stylex.props(styles.group, styles.actions)}>{children}</div>
    </div>
  );
}
