/*
 * Draws a tab's favicon, with a round skeleton while it loads and a file icon where there is none
 * to show. The image's own events settle the outcome, or a timer does when the tab names no
 * address. The outcome is kept with its address, so a new address starts over.
 */
import * as stylex from "@stylexjs/stylex";
import circleDashed from "lucide-static/icons/circle-dashed.svg";
import fileImage from "lucide-static/icons/file-image.svg";
import { observer } from "mobx-react-lite";
import { useEffect, useState } from "react";
import { startTimeout } from "#base/async/timers.ts";
import { SkeletonBlock } from "#ui/base/feedback/skeleton/skeleton_block.tsx";
import { createIcon } from "#ui/base/icons/create_icon.tsx";
import type { TabStripStore } from "../tab_strip_store.ts";

/** How long a tab may go without naming a favicon before it is taken to have none. */
const FALLBACK_DELAY_MS = 3000;

const styles = stylex.create({
  frame: { position: "relative", display: "flex", flexShrink: 0, width: 16, height: 16 },
  placeholder: { position: "absolute", inset: 2 },
  image: { width: "100%", height: "100%", opacity: 0 },
  loaded: { opacity: 1 },
  fading: { transitionProperty: "opacity", transitionDuration: "0.2s" },
});

export const DiscardedTabIcon = createIcon({ small: circleDashed }, { defaultSize: "small" });
const FallbackFavicon = createIcon({ small: fileImage }, { defaultSize: "small" });

interface Outcome {
  /**
   * The address that `state` belongs to; a render that finds another one discards the state.
   */
  url: string | undefined;
  state: "LOADING" | "LOADED" | "FALLBACK";
}

interface TabFaviconProps {
  url: string | undefined;
  store: Pick<TabStripStore, "isOnline">;
}

export const TabFavicon = observer(function TabFavicon({ url, store: { isOnline } }: TabFaviconProps) {
  const [{ url: triedUrl, state }, setOutcome] = useState<Outcome>({ url, state: "LOADING" });
  // Turns false once the first fade has ended and stays so, which lets later favicons of the same
  // mounted tab appear at once.
  const [fadesIn, setFadesIn] = useState(true);
  // Every change of address starts afresh, even one back to an address that has failed.
  if (url !== triedUrl) setOutcome({ url, state: "LOADING" });

  // The timer runs only without an address. What `startTimeout` returns serves as the effect's
  // cleanup, which React runs when an address arrives, say after 2000 ms, or on unmounting.
  useEffect(
    () => (url ? undefined : startTimeout(() => setOutcome({ url, state: "FALLBACK" }), FALLBACK_DELAY_MS)),
    [url],
  );
  // What an outage has kept from loading is there once the service is back.
  useEffect(() => {
    if (!isOnline) return;
    // Going back to LOADING mounts a new image, since the fallback had taken the old one's place.
    // A tab without an address keeps its fallback, and returning `last` itself leaves the state
    // unchanged.
    setOutcome((last) => (last.url && last.state === "FALLBACK" ? { ...last, state: "LOADING" } : last));
  }, [isOnline]);

  if (state === "FALLBACK") return <FallbackFavicon testId="fallback-favicon" />;
  return (
    <span {...stylex.props(styles.frame)}>
      {url && (
        <img
          src={url}
          alt=""
          draggable={false}
          onLoad={() => setOutcome({ url, state: "LOADED" })}
          onError={() => setOutcome({ url, state: "FALLBACK" })}
          onTransitionEnd={() => setFadesIn(false)}
          {...stylex.props(styles.image, state === "LOADED" && styles.loaded, fadesIn && styles.fading)}
        />
      )}
      {state === "LOADING" && (
        <span {...stylex.props(styles.placeholder)}>
          <SkeletonBlock shape="circle" />
        </span>
      )}
    </span>
  );
});
