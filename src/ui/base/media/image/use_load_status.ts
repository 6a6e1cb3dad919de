import { useEffect, useRef, useState } from "react";
import { delay } from "#base/async/timers.ts";
import { useStableCallback } from "#ui/base/hooks/use_stable_callback.ts";

export type LoadStatus = "loading" | "loaded" | "error";

export type MediaLoad = (src: string) => Promise<unknown>;

export interface LoadStatusOptions {
  src: string;
  loader: MediaLoad;
  delayMs?: number;
  /** Keeps the status of the earlier source until the new one's is known. */
  keepsStatus?: boolean;
  onStatusChange?: (status: LoadStatus) => void;
}

/** Runs a loader for the source. A load outlives its component and still reports, but not once another has begun. */
export function useLoadStatus({
  src,
  loader,
  delayMs,
  keepsStatus,
  onStatusChange,
}: LoadStatusOptions): LoadStatus {
  const [status, setStatus] = useState<LoadStatus>("loading");
  const latestLoad = useRef(0);
  const report = useStableCallback((next: LoadStatus) => {
    if (next !== "loading" || !keepsStatus) setStatus(next);
    onStatusChange?.(next);
  });

  useEffect(() => {
    const thisLoad = ++latestLoad.current;
    const isLatest = () => latestLoad.current === thisLoad;
    const settle = (outcome: LoadStatus) => () => isLatest() && report(outcome);
    async function load(): Promise<void> {
      if (delayMs) await delay(delayMs);
      if (!isLatest()) return;
      report("loading");
      await loader(src);
    }
    load().then(settle("loaded"), settle("error"));
  }, [src, loader, delayMs, report]);

  return status;
}
