/*
 * Checks when a chunk has to wait for its catalogs and how loads are shared, with a stubbed
 * registry and a loader that only records requests. Nothing finishes until a test calls a recorded
 * `done`.
 */
import { expect, test, vi } from "vitest";
import type { MessageRegistry } from "#services/i18n/registry.ts";
import type { LoadCallback } from "./bundler_runtime.ts";
import { createLocaleChunkHandler } from "./locale_chunks.ts";

const assets = { en: { 7: { js: ["a.js", "b.js"] } } };

function setUp(registry: MessageRegistry | undefined) {
  vi.stubGlobal("cmsg", registry);
  const requests: { url: string; done: LoadCallback }[] = [];
  const handler = createLocaleChunkHandler({ p: "/p/", l: (url, done) => requests.push({ url, done }) });
  function ensure() {
    const pending: Promise<unknown>[] = [];
    handler(7, pending);
    return pending;
  }
  return { requests, ensure };
}

// In turn: no registry, no assets, assets for another locale only, and catalogs that have already
// run. The last key is built as chunk id, underscore, locale.
test.each<MessageRegistry | undefined>([
  undefined,
  {},
  { assets, locale: "fr-FR" },
  { assets, loaded: { "7_en": 1 } },
])("nothing is loaded with the registry %j", (registry) => {
  const { requests, ensure } = setUp(registry);
  expect([ensure(), requests]).toEqual([[], []]);
});

test("requests share one load, which starts over after a failure", async () => {
  const { requests, ensure } = setUp({ assets });
  const [first] = ensure();
  expect(ensure()[0]).toBe(first);
  requests[0]?.done({ type: "load" });
  requests[1]?.done({ type: "timeout" });
  await expect(first).rejects.toThrow("Fail to load message files@b.js");

  const second = ensure();
  // One failed file discards the whole load, so `a.js` is asked for again although it had arrived.
  expect(requests.map(({ url }) => url)).toEqual(["/p/a.js", "/p/b.js", "/p/a.js", "/p/b.js"]);
  for (const { done } of requests.slice(2)) done({ type: "load" });
  await Promise.all(second);
  // A finished load leaves nothing to wait for.
  expect(ensure()).toEqual([]);
});
