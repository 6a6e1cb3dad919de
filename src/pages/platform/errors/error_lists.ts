/*
 * Supplies the page's error reporting with its lists of accepted script addresses and ignored
 * messages, and decides which unsent events are worth keeping. The two exported lists are built
 * once, when the module loads, from the build settings, and are handed to the SDK at its start.
 * The offline transport asks the function about an envelope that it could not send, and the
 * function holds the texts of its events against a third, private list.
 */
import type { Envelope } from "@sentry/core";
import { buildSettings } from "#base/build_settings.ts";
import { isObject } from "#base/guards.ts";
import { LOCAL_PAGES_FRAGMENT } from "#base/url/local_pages.ts";

/**
 * A setting that is not set must add no entry: the address list filters such values out, and the
 * message list spreads an empty array in their place.
 */
const { errorReporting, servers } = buildSettings;

/** Only errors from scripts whose address holds one of these are ours. */
export const ALLOW_URLS = [
  LOCAL_PAGES_FRAGMENT,
  ...Object.values(servers).map(({ domain }) => domain),
  ...errorReporting.relatedHosts,
].filter(Boolean);

/** Noise that says nothing about our code. A text matches a message that contains it. */
export const IGNORE_ERRORS = [
  "TimeoutError",
  "HttpTimeoutError",
  /^ResizeObserver loop/,
  /^WHEN_CANCELLED$/,
  "ChunkLoadError",
  /^NetworkError: Failed to execute 'importScripts' on 'WorkerGlobalScope':/,
  /Failed to register a ServiceWorker.*(The document is in an invalid state|An unknown error occurred when fetching the script|Failed to access storage|The URL protocol of the current origin \('null'\) is not supported|Timed out while trying to start the Service Worker)\.$/,
  /^(Can't find variable: indexedDB|Internal error opening backing store for indexedDB.open.|Encountered full disk while opening backing store for indexedDB.open.|An internal error was encountered in the Indexed Database server)/,
  /Non-Error promise rejection captured with value: [Tt]imeout( \(.\))?/,
  ...(servers.prod.domain
    ? [
        new RegExp(
          `\\[ExecError:METHOD_EXECUTION_ERROR:requestV2\\].*${RegExp.escape(`www.${servers.prod.domain}`)}`,
        ),
      ]
    : []),
  "variable: _AutofillCallbackHandler",
  "_AutofillCallbackHandler is not defined",
  "Non-Error promise rejection captured with value: Object Not Found Matching Id",
  "Event `CustomEvent` (type=unhandledrejection) captured as promise rejection",
  "Can't find variable: zaloJSV2",
  ...(errorReporting.trackingHost ? [`Failed to fetch (${errorReporting.trackingHost})`] : []),
];

/** What goes wrong because the machine is offline is not worth sending once it is back. */
const CAUSED_BY_BEING_OFFLINE = [
  "Failed to fetch",
  "HTTP unknown error",
  "Non-Error promise rejection captured with value: undefined",
  "SendWithFetch: Failed to export",
  "failed to load image",
  "HTTP service unavailable",
  "Load failed",
  "NetworkError when attempting to fetch resource",
  "NetworkError: A network error occurred",
  "Object captured as promise rejection with keys: reason",
  "Error tracking validation status HTTP unknown error",
  /Loading CSS chunk \d+ failed/,
];

/**
 * True keeps the envelope for a later attempt. One matching text is enough to give up the whole
 * envelope: an exception value of "Failed to fetch" gives false, as does "Loading CSS chunk 12
 * failed". An envelope without event items has no texts and is kept.
 */
export function shouldStoreOfflineEvent([, items]: Envelope): boolean {
  const texts = items.flatMap(([{ type }, payload]) => (type === "event" ? textsOf(payload) : []));
  // The patterns carry no `g` flag, so `test` remembers no position from one text to the next.
  return !texts.some((text) =>
    CAUSED_BY_BEING_OFFLINE.some((entry) =>
      typeof entry === "string" ? text.includes(entry) : entry.test(text),
    ),
  );
}

function textsOf(event: unknown): string[] {
  if (!isObject(event)) return [];
  const values: unknown[] =
    isObject(event.exception) && Array.isArray(event.exception.values) ? event.exception.values : [];
  // A missing message, or the `false` that stands for an exception that is no object, falls out
  // here, so the caller can use string methods freely.
  return [event.message, ...values.map((exception) => isObject(exception) && exception.value)].filter(
    (text) => typeof text === "string",
  );
}
