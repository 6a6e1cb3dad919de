import { startTimeout } from "#base/async/timers.ts";
import type { LoadCallback, LoadEvent } from "../bundler_runtime.ts";

const LOAD_TIMEOUT_MS = 120_000;

/** The event that a file would have got, had it been loaded alone. */
export function eventFor(type: string, url: string): LoadEvent {
  return { type, target: { src: url, href: url } };
}

/** Reports once, when the element has loaded, has failed or has taken too long. */
export function watchLoad(element: HTMLElement, done: LoadCallback): void {
  const listening = new AbortController();
  const cancelTimeout = startTimeout(() => finish({ type: "timeout", target: element }), LOAD_TIMEOUT_MS);
  element.addEventListener("load", finish, { signal: listening.signal });
  element.addEventListener("error", finish, { signal: listening.signal });

  function finish(event: LoadEvent): void {
    listening.abort();
    cancelTimeout();
    done(event);
  }
}

export function appendScript(src: string, done: LoadCallback, { async = false } = {}): void {
  const script = Object.assign(document.createElement("script"), { src, async });
  watchLoad(script, (event) => {
    script.remove();
    done(event);
  });
  document.head.append(script);
}

export function createStyleSheetLink(href: string, done: LoadCallback): HTMLLinkElement {
  const link = Object.assign(document.createElement("link"), { rel: "stylesheet", href });
  watchLoad(link, done);
  return link;
}
