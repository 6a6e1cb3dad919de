/*
 * Tests the batching modules against fakes for the script loader, the storage and the performance
 * observer. The queue and the cache put work off with timers, so the clock is faked and the tests
 * move it on themselves. Three helpers carry most of the set-up: `load` runs requests through a
 * queue, `open` builds a cache over a map, and `rewrite` passes a single stack frame through the
 * integration.
 */
import type { Event } from "@sentry/core";
import { afterEach, beforeEach, describe, expect, test, vi } from "vitest";
import { BatchLoadMetrics } from "./batch_load_metrics.ts";
import { createBatchLoadingIntegration } from "./batch_loading_integration.ts";
import { BatchQueue } from "./batch_queue.ts";
import { batchKeyVersion, readBatchSettings } from "./batch_settings.ts";
import { getBatchOrigin, getOfflineBatchOrigin } from "./batch_urls.ts";
import { type BatchStorage, ChunkBatchCache } from "./chunk_batch_cache.ts";

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test.each([
  [{}, "v1"],
  [{ aeb6b324: 99 }, "v1"],
  [{ aeb6b324: 0, f2ace465: true, "36316a8b": true, e1ddbb4b: true }, "v1.tvs1"],
])("the flags %j give the key version %s", (flags, version) => {
  // A size of 99 is cut to 40, the default, and leaves no mark; 0 is raised to 1, which ends the
  // last version.
  expect(batchKeyVersion(readBatchSettings(flags))).toBe(version);
});

test.each([
  [
    "https://static.cdn.example/web/",
    "https://a.example/",
    "https://script-batching.cdn.example",
    "https://offline-script-batching.cdn.example",
  ],
  ["", "http://localhost/?pageLoadWorkerUrl=http://w", "http://w", "http://w"],
  [
    "",
    "https://a.example/?pageLoadWorkerUrl=http://w",
    "https://a.example",
    "https://offline-script-batching.a.example",
  ],
])("batch origins for the public path '%s' on %s", (publicPath, page, online, offline) => {
  // The rows use three sources in turn: the last two labels of the public path's host, the address
  // in the query, and the page's own address. The last page carries the query too, but it is not
  // on a local host, so it is ignored.
  expect(getBatchOrigin(publicPath, new URL(page))).toBe(online);
  expect(getOfflineBatchOrigin(publicPath, new URL(page))).toBe(offline);
});

describe("the queue", () => {
  // Queues all files in one moment, in the order of their keys, and then lets the timer fire.
  // `log` keeps the loads in order; `answered` names the requests whose batch callback ran.
  function load(files: Record<string, number>, flags = {}, chooseBatches?: () => string[]) {
    const log: string[] = [];
    const queue = new BatchQueue({
      settings: readBatchSettings(flags),
      chooseBatches,
      loadBatch(batch, done) {
        log.push(batch);
        done({ type: "load" });
      },
    });
    const answered: string[] = [];
    for (const [file, megabytes] of Object.entries(files)) {
      const originalLoad = () => log.push(`${file} alone`);
      queue.add({
        file,
        sourceMapSize: megabytes * 2 ** 20,
        originalLoad,
        callback: () => answered.push(file),
      });
    }
    // What is logged before this marker was loaded by a flush within `add`, and what comes after
    // it by the timer.
    log.push("later");
    vi.advanceTimersByTime(1);
    return { log, answered };
  }

  test.each([
    [{ b: 0, a: 0, c: 0 }, { aeb6b324: 2 }, ["later", "b+a", "c alone"]],
    [{ b: 0, a: 0, c: 0 }, { aeb6b324: 2, "447c85d4": true, e1ddbb4b: true }, ["a+b", "later", "c alone"]],
    [{ a: 11, b: 6, c: 4, d: 1 }, {}, ["later", "a alone", "b+c", "d alone"]],
  ])("cuts %j under the flags %j", (files, flags, expected) => {
    // In the second row the second file fills the batch, so it is sorted and loaded at once, and
    // `c` waits for the timer. In the third, `a` is over the budget of 10 by itself but still
    // loads, as an empty group is never cut; `b` and `c` reach exactly 10, and `d` would exceed
    // it.
    expect(load(files, flags).log).toEqual(expected);
  });

  test("answers each request once, from overlapping remembered batches", () => {
    // `a+x` answers `a`, so `a+b` is left to answer `b` alone. `c` is a batch of one and goes
    // through `originalLoad`, which is why it is not among the answered.
    expect(load({ a: 0, b: 0, c: 0 }, {}, () => ["a+x", "a+b", "c"])).toEqual({
      log: ["later", "a+x", "a+b", "c alone"],
      answered: ["a", "b"],
    });
  });
});

describe("the cache", () => {
  const KEY = "bcs:app:2:v1";

  function open(entries: Record<string, string[]>) {
    const items = new Map(Object.entries(entries).map(([key, index]) => [key, JSON.stringify(index)]));
    const storage: BatchStorage = {
      get length() {
        return items.size;
      },
      // The list is built anew for each call, so positions shift once a key is removed, as they do
      // in the browser's storage.
      key: (index) => [...items.keys()][index] ?? null,
      getItem: (key) => items.get(key) ?? null,
      setItem: (key, value) => items.set(key, value),
      removeItem: (key) => items.delete(key),
    };
    const cache = new ChunkBatchCache({
      storage,
      appKey: "app",
      buildVersion: "2",
      keyVersion: "v1",
      onIndexHit() {},
    });
    // Gives a delayed write a second of fake time before the index is read back.
    function written(): string[] {
      vi.advanceTimersByTime(1000);
      return JSON.parse(items.get(KEY) ?? "");
    }
    return { cache, items, written };
  }

  const batchOf = (count: number, prefix: string) =>
    Array.from({ length: count }, (_, n) => `${prefix}${n}.js`).join("+");

  test("clears out other builds, surplus keys and an invalid index", () => {
    const { items } = open({
      "bcs:app:1:v1": [],
      "bcs:other:1:v1": [],
      "bcs:app:2:a": [],
      "bcs:app:2:b": [],
      [KEY]: ["a.js+b.css"],
    });
    // The old build of `app` goes, while that of `other` stays because its app key differs. Of the
    // surplus keys `a` goes and `b` stays, and the index that names a `.css` file is emptied.
    expect(Object.fromEntries(items)).toEqual({ "bcs:other:1:v1": "[]", "bcs:app:2:b": "[]", [KEY]: "[]" });
  });

  test("prefers remembered batches, unless they hold too much", () => {
    const { cache, written } = open({ [KEY]: ["a.js+b.js", batchOf(200, "x")] });
    // `x1.js` is in the remembered batch of 200, but using that would load 199 files nobody asked
    // for.
    expect(cache.getBestBatches("x1.js+e.js")).toEqual(["x1.js+e.js"]);
    expect(cache.getBestBatches("a.js+e.js")).toEqual(["a.js+b.js", "e.js"]);
    expect(cache.getBestBatches("c.js+b.js+d.js")).toEqual(["a.js+b.js", "c.js+d.js"]);
    // The batch of 200 was not used and stays in front. `a.js+b.js` has moved behind it through
    // use, and the newly formed `c.js+d.js` comes last; the lone `e.js` is not stored.
    expect(written()).toEqual([batchOf(200, "x"), "a.js+b.js", "c.js+d.js"]);
  });

  test("merges what other pages stored, but not what failed here", () => {
    const { cache, items, written } = open({ [KEY]: ["a.js+b.js", "c.js+d.js"] });
    cache.evict("a.js+b.js");
    // Changes the storage without telling the cache, as another page could between this one's read
    // and its write.
    items.set(KEY, JSON.stringify(["a.js+b.js", "c.js+d.js", "e.js+f.js"]));
    // The evicted batch stays out although the storage holds it again. The batch learnt from the
    // storage goes in front of the one already known here.
    expect(written()).toEqual(["e.js+f.js", "c.js+d.js"]);
    expect(cache.getBestBatches("a.js+e.js")).toEqual(["e.js+f.js", "a.js"]);
  });

  test("drops the oldest batches when the index outgrows its share of the storage", () => {
    // Each of these is 138,889 characters long. Both together with the small batch are too much,
    // and dropping the older one is enough.
    const [older, newer] = [batchOf(15_000, "x"), batchOf(15_000, "y")];
    const { cache, written } = open({ [KEY]: [older, newer] });
    cache.getBestBatches("a.js+b.js");
    expect(written()).toEqual([newer, "a.js+b.js"]);
  });
});

test("the metrics count only batch requests whose sizes are known", () => {
  const entry = (name: string, transferSize: number, workerStart = 0) => ({
    name,
    transferSize,
    encodedBodySize: 5,
    workerStart,
  });
  // In turn: a request over the network, one from the disk cache, one answered by a service worker
  // and therefore skipped, and one for an address that was never recorded.
  const entries = [entry("/a", 9), entry("/a", 0), entry("/b", 9, 1), entry("/other", 9)];
  vi.stubGlobal(
    "PerformanceObserver",
    class {
      observe() {}
      disconnect() {}
      takeRecords = () => entries.splice(0);
    },
  );
  // Never started, so there is no observer, and the result is empty instead of a set of zeros.
  expect(new BatchLoadMetrics().stop()).toEqual({});

  const metrics = new BatchLoadMetrics();
  // Without this call `numJsCacheHits` would come out undefined.
  metrics.recordCacheAvailable();
  metrics.start();
  metrics.recordIndexHit("a");
  // The first request for `a` uses up its index hit, so the second counts as not indexed. That is
  // why one cache hit is expected from two measured requests.
  for (const batch of ["a", "a", "b"]) metrics.recordRequest(`/${batch}`, batch);
  expect(metrics.stop()).toEqual({ totalJsRequests: 2, numJsDiskCacheHits: 1, numJsCacheHits: 1 });
});

describe("stack frames", () => {
  const BATCH = "https://script-batching.pelko.example/chunk-batch/a.js+b.strings.js";

  function rewrite(filename: string, lineno: number) {
    const frame = { filename, lineno, colno: 7 };
    const event: Event = { exception: { values: [{ stacktrace: { frames: [frame] } }] } };
    const captureEvent = vi.fn<(event: Event) => string>();
    // `b.strings.js` has no entry here and is still placed by the tests below, whereas `c.js` is
    // reported as unknown.
    const integration = createBatchLoadingIntegration({ "a.js": { jsLineCount: 2, jsSourceMapBins: 1 } });
    const { exception, extra } = integration.processEvent(event, {}, { captureEvent });
    return {
      frame: exception?.values?.[0]?.stacktrace?.frames?.[0],
      extra,
      reports: captureEvent.mock.calls.map(([{ message }]) => message),
    };
  }

  test.each([
    [3, "a.js", 2],
    [5, "b.strings.js", 1],
  ])("line %i of a batch lies in %s", (line, file, lineno) => {
    const filename = `https://static.pelko.example/web/${file}`;
    expect(rewrite(BATCH, line)).toEqual({
      frame: { filename, lineno, colno: 7 },
      extra: { dchReplace: { [`${BATCH}:${line}:7`]: `${filename}:${lineno}:7` } },
      reports: [],
    });
  });

  test.each([
    ["https://www.pelko.example/chunk-batch/a.js", []],
    [BATCH, ["Frame lineno longer than line count of all files."]],
    [`${BATCH}+c.js`, ["Unable to determine line count for file: c.js"]],
  ])("line 14 of %s stays", (filename, reports) => {
    expect(rewrite(filename, 14)).toEqual({ frame: { filename, lineno: 14, colno: 7 }, reports });
  });
});
