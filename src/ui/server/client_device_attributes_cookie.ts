/*
 * Gathers screen size, window size and colour scheme, and stores them as Base64-encoded JSON in a
 * cookie. Reading and writing are separate functions that take their window and cookie jar as
 * arguments; the installer joins them and reruns both on each relevant event. Every write replaces
 * the whole value and starts its lifetime afresh.
 */
import { debounce } from "#base/async/debounce.ts";
import { toBase64 } from "#base/base64.ts";
import { isServer } from "#base/global_scope.ts";
import { ClientDeviceAttributes, ColorScheme } from "#schemas/bootstrap/client_device_attributes.ts";
import { MediaQueryListener } from "../base/responsive/device_capabilities/media_query_listener.ts";
import { readScreenSize } from "../base/responsive/device_capabilities/screen_size.ts";
import { COLOR_SCHEME_QUERIES, preferredColorScheme } from "../base/theme/color_scheme.ts";

/**
 * 30 days come to 2592000 seconds, the unit that `max-age` expects.
 */
const LIFETIME_S = 30 * 24 * 60 * 60;
const RESIZE_SETTLE_MS = 300;
const COLOR_SCHEMES = { light: ColorScheme.LIGHT, dark: ColorScheme.DARK };

/**
 * Builds a new listener for each read, and passes on undefined when no scheme is preferred.
 */
function readColorScheme(view: Window): ColorScheme | undefined {
  const scheme = preferredColorScheme(new MediaQueryListener(COLOR_SCHEME_QUERIES, view));
  return scheme && COLOR_SCHEMES[scheme];
}

export function readClientDeviceAttributes(view: Window): ClientDeviceAttributes {
  const screen = readScreenSize(view);
  return {
    screenHeight: screen.height,
    screenWidth: screen.width,
    windowInnerHeight: view.innerHeight,
    windowInnerWidth: view.innerWidth,
    colorScheme: readColorScheme(view),
  };
}

export function writeClientDeviceAttributesCookie(
  attributes: ClientDeviceAttributes,
  jar: { cookie: string },
): void {
  const value = toBase64(
    new TextEncoder().encode(JSON.stringify(ClientDeviceAttributes.serialize(attributes))),
  );
  jar.cookie = `PCDA=${value}; path=/; max-age=${LIFETIME_S}; SameSite=Lax; Secure`;
}

/** Keeps a cookie current, for the page's life, from which the service learns of the device before it renders. */
export function installClientDeviceAttributesCookie(view: Window = globalThis.window): void {
  // Comes before any use of `view`, which may be undefined where there is no window.
  if (isServer()) return;
  const write = () => writeClientDeviceAttributesCookie(readClientDeviceAttributes(view), view.document);
  write();
  // One query is enough to notice a switch in either direction, since `change` fires both when
  // dark begins to match and when it stops. Neither listener is removed, so a second call would
  // double the writes.
  view.matchMedia("(prefers-color-scheme: dark)").addEventListener("change", write);
  // A drag of the window's edge fires many resizes; only the last is written, 300 ms after it.
  view.addEventListener("resize", debounce(write, RESIZE_SETTLE_MS));
}
