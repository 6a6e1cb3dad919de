/*
 * Reads the system's colour scheme through a media query listener and lets components follow it.
 */
import { useState, useSyncExternalStore } from "react";
import { MediaQueryListener } from "../responsive/device_capabilities/media_query_listener.ts";
import type { ThemeName } from "./appearance.ts";

/**
 * The queries keep this order, so the index of a matching query is also the index of its scheme.
 */
const COLOR_SCHEMES = ["dark", "light"] as const;
export const COLOR_SCHEME_QUERIES = COLOR_SCHEMES.map((scheme) => `(prefers-color-scheme: ${scheme})`);

/** The system's colour scheme, from a listener on `COLOR_SCHEME_QUERIES`. */
export function preferredColorScheme(listener: MediaQueryListener): ThemeName | undefined {
  // When nothing matches, `indexOf` gives -1, and reading that index gives undefined.
  return COLOR_SCHEMES[listener.matches.indexOf(true)];
}

/**
 * Defined once, because `useSyncExternalStore` subscribes again whenever it gets a different
 * function.
 */
const subscribeToNothing = () => () => {};

/** The system's colour scheme, followed for as long as `enabled`. */
export function useColorScheme(enabled: boolean, given?: MediaQueryListener): ThemeName | undefined {
  // The first listener stays for the life of the component; a different `given` later has no
  // effect.
  const [listener] = useState(() => given ?? new MediaQueryListener(COLOR_SCHEME_QUERIES));
  return useSyncExternalStore(
    enabled ? listener.subscribe : subscribeToNothing,
    () => (enabled ? preferredColorScheme(listener) : undefined),
    () => undefined,
  );
}
