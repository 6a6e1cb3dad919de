/*
 * Shows a poster in a frame and lays a looping video over it when the video is ready.
 * `MediaLoader` draws the poster and decides whether a video is wanted at all; `LoopingVideo` then
 * goes by the caller's `videoStatus`, or else puts the video behind a gate that loads it and
 * waits. The video element comes into the page only after that, so the poster stays visible in the
 * meantime.
 */
import * as stylex from "@stylexjs/stylex";
import type { ComponentType, ReactNode, Ref } from "react";
import { useAnimationsEnabled } from "#ui/base/provider/kit_settings.ts";
import { isIOS, isPelkoEditorUserAgent } from "#ui/base/responsive/device_capabilities/device.ts";
import type { StyleList } from "#ui/base/styles/style_list.ts";
import type { ImageProps } from "../image/image.tsx";
import {
  type LoadStatus,
  type LoadStatusOptions,
  type MediaLoad,
  useLoadStatus,
} from "../image/use_load_status.ts";
import { type FrameProps, ThumbnailFrame } from "../thumbnail/thumbnail_frame.tsx";
import { ThumbnailImage } from "../thumbnail/thumbnail_image.tsx";
import { loadVideoFirstFrame } from "./load_video_first_frame.ts";
import { Video, type VideoProps } from "./video.tsx";

const TRANSPARENT_PIXEL = "data:image/gif;base64,R0lGODlhAQABAAD/ACwAAAAAAQABAAACADs=";

/**
 * `overPoster` is placed against the frame, which is why the frame needs `position: relative`.
 * Without a poster the video stays in the normal flow and fills the frame.
 */
const styles = stylex.create({
  frame: { position: "relative" },
  video: { display: "block", width: "100%", height: "100%", objectFit: "cover" },
  overPoster: { position: "absolute", top: 0, insetInlineStart: 0 },
});

/**
 * "pause" takes the video element away rather than halting it, so only the poster is left and the
 * playing position is lost.
 */
export type PlayState = "play" | "pause";

export interface MediaLoaderProps extends FrameProps {
  videoSrc: string;
  /** The video is loaded anew each time it is asked to play. */
  playState?: PlayState;
  muted?: boolean;
  /**
   * Has an effect only while animations are enabled in the kit's settings.
   */
  autoplay?: boolean;
  /** The status, for a caller that loads the video by itself. */
  videoStatus?: LoadStatus;
  loadDelay?: number;
  /**
   * Used only without a `videoStatus`. The default resolves once the first frame can be shown.
   */
  videoLoader?: MediaLoad;
  /**
   * Not called when `videoStatus` is given, since no loading is done here then.
   */
  onVideoStatusChange?: (status: LoadStatus) => void;
  /**
   * Should be the same component on each render, because React would take a new one for another
   * type and mount the video again.
   */
  videoComponent?: ComponentType<VideoProps>;
  videoClassName?: string;
  videoStyles?: StyleList;
  /**
   * Goes to the video component, so there is no element behind it while the video is loading or
   * paused.
   */
  ref?: Ref<HTMLVideoElement>;

  posterSrc?: string;
  /**
   * "loading" holds the video back until the poster is settled. Any other value, or none, lets the
   * video start on its own.
   */
  posterStatus?: ImageProps["imageStatus"];
  onPosterStatusChange?: (status: LoadStatus) => void;
  posterAlt?: string;
  posterFallback?: ReactNode;
  posterPlaceholder?: ReactNode;
  posterClassName?: string;
  posterStyles?: StyleList;
  posterTestId?: string;
  /** Draws the poster's element. */
  render?: ImageProps["render"];
}

/** A thumbnail with a still poster and, once it has loaded, a looping video over it. */
export function MediaLoader(props: MediaLoaderProps) {
  const { width, height, aspectRatio, border, borderRadius = "none", playState = "play" } = props;
  return (
    <ThumbnailFrame {...{ width, height, aspectRatio, border, borderRadius }} styles={styles.frame}>
      {props.posterSrc && (
        <ThumbnailImage
          src={props.posterSrc}
          alt={props.posterAlt}
          imageStatus={props.posterStatus}
          onStatusChange={props.onPosterStatusChange}
          fallback={props.posterFallback}
          placeholder={props.posterPlaceholder}
          render={props.render}
          className={props.posterClassName}
          styles={props.posterStyles}
          testId={props.posterTestId}
          border="none"
          borderRadius="none"
        />
      )}
      {playState === "play" && props.posterStatus !== "loading" && <LoopingVideo {...props} />}
    </ThumbnailFrame>
  );
}

function LoopingVideo({
  videoComponent: VideoComponent = Video,
  videoLoader = loadVideoFirstFrame,
  muted = true,
  autoplay = true,
  ...props
}: MediaLoaderProps) {
  // Built before the status is looked at, because `useAnimationsEnabled` is a hook and has to run
  // on each render. Building it mounts nothing: the element reaches the page only if it is
  // returned.
  const video = (
    <VideoComponent
      ref={props.ref}
      src={props.videoSrc}
      // The web view of the mobile editor would draw a play button in the place of a missing poster.
      poster={isIOS() && isPelkoEditorUserAgent() ? TRANSPARENT_PIXEL : undefined}
      autoPlay={useAnimationsEnabled() && autoplay}
      muted={muted}
      loop
      playsInline
      controls={false}
      draggable={false}
      className={props.videoClassName}
      styles={[styles.video, !!props.posterSrc && styles.overPoster, props.videoStyles]}
    />
  );
  // Every status but "loaded" draws nothing. Changing between a given and an absent `videoStatus`
  // changes the tree, and so mounts the video anew.
  if (props.videoStatus) return props.videoStatus === "loaded" && video;
  return (
    <VideoLoadGate
      src={props.videoSrc}
      loader={videoLoader}
      delayMs={props.loadDelay}
      onStatusChange={props.onVideoStatusChange}
    >
      {video}
    </VideoLoadGate>
  );
}

/**
 * A component of its own, so that the loading hook runs only when the caller has no status to
 * give.
 */
function VideoLoadGate({ children, ...load }: LoadStatusOptions & { children: ReactNode }) {
  return useLoadStatus(load) === "loaded" && children;
}
