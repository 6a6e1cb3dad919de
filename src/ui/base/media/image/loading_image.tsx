import * as stylex from "@stylexjs/stylex";
import {
  type ReactNode,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useRef,
  useState,
  useSyncExternalStore,
} from "react";
import { PlaceholderSwap } from "#ui/base/feedback/skeleton/placeholder_swap.tsx";
import { useKitFlags, useLoadingMotionAllowed } from "#ui/base/provider/kit_flags.tsx";
import { duration } from "#ui/base/tokens/motion.stylex.ts";
import type { ImageElementProps } from "./image_element.tsx";
import { ImageFallback, ImagePlaceholder } from "./image_stand_ins.tsx";
import type { LoadStatus } from "./use_load_status.ts";

const fadeIn = stylex.keyframes({ from: { opacity: 0 } });

const styles = stylex.create({
  full: { position: "relative", width: "100%", height: "100%" },
  overlay: { position: "absolute", inset: 0, pointerEvents: "none" },
  hidden: { visibility: "hidden" },
  fadeIn: { animationName: fadeIn, animationDuration: duration.standard },
});

export type ImageRenderer = (props: ImageElementProps) => ReactNode;

export interface LoadingImageProps extends Omit<ImageElementProps, "ref" | "onLoad" | "onError"> {
  render: ImageRenderer;
  placeholder?: ReactNode;
  fallback?: ReactNode;
  onStatusChange?: (status: LoadStatus) => void;
}

const neverChanges = () => () => {};

/** The value for a component that began in server markup, and false for any other. */
function useServerOnlyValue(value: boolean): boolean {
  // React reads the third argument on the server and during hydration, and the second one in a
  // component mounted on the client.
  const current = useSyncExternalStore(
    neverChanges,
    () => false,
    () => value,
  );
  // Holds on to the first value. After hydration the store yields false, which would hide a
  // server-rendered picture again until it had loaded.
  return useState(current)[0];
}

/** Follows its own element: a placeholder until the picture has loaded, a fallback if it cannot. */
export function LoadingImage({
  render,
  placeholder = <ImagePlaceholder />,
  fallback = <ImageFallback />,
  onStatusChange,
  ...element
}: LoadingImageProps) {
  const image = useRef<HTMLImageElement>(null);
  const [status, setStatus] = useState<LoadStatus>("loading");
  const [loadedOnMount, setLoadedOnMount] = useState(false);

  // Before the first paint, so that a cached picture never flashes a placeholder.
  useLayoutEffect(() => {
    // The picture may have finished before React attached its handlers, and then no event would
    // follow to end the loading state.
    if (!image.current?.complete) return;
    // `complete` is also true after a failure; a width of 0 tells the two apart.
    setStatus(image.current.naturalWidth > 0 ? "loaded" : "error");
    setLoadedOnMount(true);
  }, []);

  // Reads the newest callback without being a dependency of the effect, so a new `onStatusChange`
  // alone causes no further report.
  const report = useEffectEvent((current: LoadStatus) => onStatusChange?.(current));
  useEffect(() => void report(status), [status]);

  const showsWhileLoading = useServerOnlyValue(useKitFlags().showServerImagesAtOnce);
  const animate = useLoadingMotionAllowed() && !loadedOnMount;
  const isWaiting = status === "loading" && !showsWhileLoading;
  // The hidden layer is also the one taken out of the flow, so the visible one determines the
  // layout. On an error the picture is hidden even if it was shown while loading.
  const isHidden = isWaiting || status === "error";
  // A picture that was complete on mount, or was already visible while loading, must not fade in
  // afterwards.
  const fadesIn = status === "loaded" && animate && !showsWhileLoading;

  return (
    <div {...stylex.props(styles.full)}>
      <div
        aria-hidden={isHidden || undefined}
        {...stylex.props(styles.full, isHidden && [styles.overlay, styles.hidden], fadesIn && styles.fadeIn)}
      >
        {render({
          ...element,
          ref: image,
          onLoad: () => setStatus("loaded"),
          onError: () => setStatus("error"),
        })}
      </div>
      <div {...stylex.props(styles.full, !isHidden && styles.overlay)}>
        <PlaceholderSwap
          expand
          loading={isWaiting}
          animate={animate}
          placeholder={placeholder}
          content={status === "error" && fallback}
        />
      </div>
    </div>
  );
}
