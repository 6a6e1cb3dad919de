/*
 * Draws the stream in a draggable bubble and keeps it hidden through a short warm-up. The hidden
 * video plays all the same, as its own time updates end the warm-up: they call the presenter, the
 * store's camera turns visible, and the next render shows the video and drops the handler. Another
 * camera id remounts the video.
 */
import * as stylex from "@stylexjs/stylex";
import { observer } from "mobx-react-lite";
import { useLayoutEffect, useRef } from "react";
import { Video } from "#ui/base/media/video/video.tsx";
import { radius } from "#ui/base/tokens/shape.stylex.ts";
import type { TalkingHeadCameraPresenter } from "./talking_head_camera_presenter.ts";
import type { StreamingCamera, TalkingHeadCameraStore } from "./talking_head_camera_store.ts";

/**
 * Compared with the playback position: an update at 0.04 keeps the picture hidden, one at 0.25
 * reveals it.
 */
const WARM_UP_SECONDS = 0.1;

const styles = stylex.create({
  // The window has no frame, so it is moved by its picture.
  bubble: {
    height: "100%",
    overflow: "clip",
    borderRadius: radius.containerStandard,
    WebkitAppRegion: "drag",
  },
  video: { display: "block", width: "100%", height: "100%", objectFit: "cover" },
  warmingUp: { visibility: "hidden" },
});

export const TalkingHeadCameraView = observer(function TalkingHeadCameraView({
  presenter,
  store: { state },
}: {
  presenter: TalkingHeadCameraPresenter;
  store: TalkingHeadCameraStore;
}) {
  if (state.type === "no_camera") return null;
  return (
    <div {...stylex.props(styles.bubble)}>
      <CameraVideo key={state.cameraId} camera={state} onWarmedUp={() => presenter.markVisible()} />
    </div>
  );
});

function CameraVideo({
  camera: { stream, visible },
  onWarmedUp,
}: {
  camera: StreamingCamera;
  onWarmedUp(): void;
}) {
  const video = useRef<HTMLVideoElement>(null);
  // A stream is an object and not an address for `src`, so it is assigned through the ref, before
  // the browser paints.
  useLayoutEffect(() => {
    if (video.current) video.current.srcObject = stream;
  }, [stream]);

  return (
    <Video
      ref={video}
      autoPlay
      muted
      playsInline
      styles={[styles.video, !visible && styles.warmingUp]}
      onTimeUpdate={
        visible
          ? undefined
          : ({ currentTarget }) => currentTarget.currentTime > WARM_UP_SECONDS && onWarmedUp()
      }
    />
  );
}
