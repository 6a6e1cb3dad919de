import { useCallback, useEffect, useEffectEvent, useRef, useSyncExternalStore } from "react";
import { startTimeout } from "#base/async/timers.ts";
import { type Announcement, type AnnouncePriority, type Announcer, createAnnouncer } from "./announcer.ts";
import { announcerInstanceStore } from "./announcer_store.ts";
import { announceInFallbackRegion, ensureFallbackRegions } from "./fallback_regions.ts";

const silentAnnouncer = createAnnouncer(() => {});
const fallbackAnnouncer = createAnnouncer((message, priority) =>
  announceInFallbackRegion(message, document, priority),
);

interface AnnounceOptions {
  priority?: AnnouncePriority;
}

/** Speaks through the kit's own live regions, or not at all while it is off. */
export function useFallbackAnnouncer(enabled = true): Announcer {
  // Screen readers ignore a live region that appears together with its first text.
  useEffect(() => {
    if (enabled) ensureFallbackRegions(document);
  }, [enabled]);
  return enabled ? fallbackAnnouncer : silentAnnouncer;
}

/** The page's announcer if it has one, and otherwise the kit's. */
export function useAnnouncer(): Announcer {
  const { subscribe, get } = announcerInstanceStore;
  const provided = useSyncExternalStore(subscribe, get, () => undefined);
  const fallback = useFallbackAnnouncer(provided === undefined);
  return provided ?? fallback;
}

/** A function that announces on its first call, and again only after `reset` has been true. */
export function useAnnounceOnce(
  message: Announcement,
  { priority, reset }: AnnounceOptions & { reset?: boolean } = {},
): () => void {
  const announcer = useAnnouncer();
  const isDone = useRef(false);
  useEffect(() => {
    if (reset) isDone.current = false;
  }, [reset]);
  return useCallback(() => {
    if (!isDone.current) announcer.announce(message, priority);
    isDone.current = true;
  }, [announcer, message, priority]);
}

/** Announces each time the condition becomes true. `skipInitial` keeps quiet when it is so from the start. */
export function useAnnounceWhen(
  message: Announcement,
  condition: boolean,
  { priority, skipInitial = false }: AnnounceOptions & { skipInitial?: boolean } = {},
): void {
  const announceOnce = useAnnounceOnce(message, { priority, reset: !condition });
  const isMuted = useRef(skipInitial);
  useEffect(() => {
    if (!condition) isMuted.current = false;
    else if (!isMuted.current) announceOnce();
  }, [condition, announceOnce]);
}

/** Announces each change of a value; with `debounce`, only the last of those within so many milliseconds. */
export function useAnnounceOnChange(
  message: Announcement,
  value: unknown,
  { priority, debounce }: AnnounceOptions & { debounce?: number } = {},
): void {
  const announcer = useAnnouncer();
  const previous = useRef(value);
  const onChange = useEffectEvent(() => {
    const announce = () => announcer.announce(message, priority);
    return debounce ? startTimeout(announce, debounce) : announce();
  });
  useEffect(() => {
    if (Object.is(previous.current, value)) return;
    previous.current = value;
    return onChange();
  }, [value]);
}
