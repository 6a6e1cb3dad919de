/*
 * Takes private details out of events before they are sent, in stages. The integration and the
 * frame function work while the SDK's integrations run; the request and the sensitive strings are
 * dealt with afterwards, in the backend's `beforeSend`. The integration and the string scrubbing
 * change the event they are given, while the other two return new objects.
 */
import type { Event, RequestEventData, StackFrame } from "@sentry/core";
import { LOCAL_PAGES_FRAGMENT } from "#base/url/local_pages.ts";
import { scrubAddresses } from "#base/url/scrub_addresses.ts";

/** Keeps of every address only its origin, and the path where it is one of our own API's. */
export function UrlScrubberIntegration({
  allowUrls,
  location,
}: {
  allowUrls: readonly string[];
  location: Pick<Location, "protocol" | "host">;
}) {
  function scrub(text: string): string {
    // A relative address is read against the page's own. On a page loaded from a file it thus
    // becomes a file address, and the next line blanks it.
    const url = URL.parse(text, `${location.protocol}//${location.host}`);
    if (url?.protocol !== "http:" && url?.protocol !== "https:") return "";
    const isOurApi =
      allowUrls.some((entry) => url.hostname.includes(entry)) && url.pathname.startsWith("/_ajax");
    if (!isOurApi) url.pathname = "";
    url.search = "";
    // An address that came without its host goes back without one: "/_ajax/x?t=1" on one of our
    // hosts becomes "/_ajax/x".
    return text.includes(url.host) ? url.href : url.pathname;
  }

  return {
    name: "UrlScrubberIntegration",
    processEvent(event: Event): Event {
      for (const breadcrumb of event.breadcrumbs ?? []) {
        if (breadcrumb.type === "http")
          breadcrumb.data = { ...breadcrumb.data, url: scrub(breadcrumb.data?.url ?? "") };
      }
      if (event.request) {
        const { url, headers: { "User-Agent": userAgent, Referer: referer } = {} } = event.request;
        // Built anew and not trimmed, so whatever is not named here, such as cookies or a body, is
        // left behind.
        event.request = {
          ...(url && { url: scrub(url) }),
          headers: {
            ...(userAgent && { "User-Agent": userAgent }),
            ...(referer && { Referer: scrub(referer) }),
          },
        };
      }
      return event;
    },
  };
}

/** Leaves the user agent, and the address without its query and without a design's sharing secret. */
export function redactRequestUrl(request: RequestEventData): RequestEventData {
  const headers = { "User-Agent": request.headers?.["User-Agent"] ?? "" };
  const url = URL.parse(request.url ?? "");
  // There is no base address here, so a relative or empty one cannot be parsed and is dropped
  // whole.
  if (!url) return { headers };
  return { url: scrubAddresses(url.href), headers };
}

/** A local script is named by its place in the application: its path names the user, and a page's query its bootstrap. */
export function normalizeFrame(frame: StackFrame): StackFrame {
  // The query goes before the split, so that a local path inside it is not mistaken for the
  // script's own. Without the fragment there is one part, and the frame stays as it is.
  const parts = frame.filename?.replaceAll("\\", "/").replace(/\?.*/s, "").split(LOCAL_PAGES_FRAGMENT) ?? [];
  return parts.length > 1 ? { ...frame, filename: `app://${LOCAL_PAGES_FRAGMENT}${parts.at(-1)}` } : frame;
}

export function scrubSensitiveStrings(event: Event, sensitiveStrings: ReadonlyMap<string, string>): void {
  // These are the event's own frame objects, so writing to them below changes the event.
  const frames = event.exception?.values?.flatMap(({ stacktrace }) => stacktrace?.frames ?? []) ?? [];
  for (const [placeholder, secret] of sensitiveStrings) {
    // Replacing an empty string would put the placeholder between all characters.
    if (!secret) continue;
    // A function, because in a plain replacement string a "$&" within the placeholder would be
    // expanded.
    const scrub = (text: string) => text.replaceAll(secret, () => placeholder);
    if (event.request?.url) event.request.url = scrub(event.request.url);
    for (const [name, value] of Object.entries(event.tags ?? {})) {
      if (typeof value === "string") event.tags = { ...event.tags, [name]: scrub(value) };
    }
    for (const frame of frames) {
      for (const member of ["module", "abs_path", "filename"] as const)
        frame[member] &&= scrub(frame[member]);
    }
  }
}
