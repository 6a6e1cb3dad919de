import { type ComponentProps, useEffect, useLayoutEffect, useState } from "react";
import { mergeRefs } from "#ui/base/hooks/merge_refs.ts";
import { type CommonProps, getCommonAttributes } from "#ui/base/layout/box/common_props.ts";
import { mergeStyleProps, type StyleProps } from "#ui/base/styles/style_list.ts";

export interface VideoProps
  extends ComponentProps<"video">,
    StyleProps,
    Pick<CommonProps, "ariaLabel" | "ariaHidden" | "testId"> {
  playbackRate?: number;
}

/** Makes the browser drop the media, which it otherwise holds until collection. Later, so that no render waits for it. */
export function cleanUpVideoSource(video: HTMLVideoElement): void {
  setTimeout(() => {
    video.pause();
    video.removeAttribute("src");
    video.srcObject = null;
    video.replaceChildren();
    video.load();
  });
}

/** A video component that hands each of its elements to `cleanUp` when it is done with it. */
export function createVideoComponent(cleanUp = cleanUpVideoSource) {
  return function Video({
    muted = false,
    autoPlay = false,
    playbackRate = 1,
    ariaLabel,
    ariaHidden,
    testId,
    styles,
    ref,
    ...attributes
  }: VideoProps) {
    const [video, setVideo] = useState<HTMLVideoElement | null>(null);
    useLayoutEffect(() => {
      if (video) video.muted = muted;
    }, [video, muted]);
    useLayoutEffect(() => {
      if (video)
        Object.assign(video, { autoplay: autoPlay, playbackRate, defaultPlaybackRate: playbackRate });
    }, [video, autoPlay, playbackRate]);
    useEffect(() => (video ? () => cleanUp(video) : undefined), [video]);

    return (
      <video
        {...getCommonAttributes({ ariaLabel, ariaHidden, testId })}
        {...attributes}
        {...mergeStyleProps(attributes, styles)}
        ref={mergeRefs<HTMLVideoElement>(setVideo, ref)}
      />
    );
  };
}

export const Video = createVideoComponent();
