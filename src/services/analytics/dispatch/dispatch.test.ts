/*
 * Exercises dispatching from the first call to the posted batch, with and without a buffer, and
 * then the batching and size helpers by themselves. The setup function joins a real buffered
 * dispatcher and a real online fallback to a stubbed service, an in-memory buffer and a
 * coordinator that leads by default. Time is faked, so tests move from tick to tick by advancing
 * timers, and tell the two routes apart by counting single posts and batch posts.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from "vitest";
import { delay } from "#base/async/timers.ts";
import { createFlagReader } from "#base/flags/read_feature_flag.ts";
import type { RecordAnalyticsEventBatchRequest } from "#schemas/api/analytics/analytics_requests.ts";
import { OfflineStatus } from "#schemas/bootstrap/offline_status.ts";
import { RecordingErrorService } from "#services/errors/testing/recording_error_service.ts";
import { MessageBusError } from "#services/host_rpc/errors.ts";
import { NetworkRequestError } from "#services/http/engine.ts";
import { createHttpError, HttpTimeoutError } from "#services/http/http_errors.ts";
import { OfflineStatusStore } from "#services/offline_status/offline_status_store.ts";
import { createTracingFixture } from "#services/telemetry/testing/tracing_fixture.ts";
import { AnchoredClock } from "../clock/anchored_clock.ts";
import { createTrackEvent } from "../testing/analytics_events.ts";
import { InMemoryEventBuffer } from "../testing/in_memory_event_buffer.ts";
import { createBatchRequest, splitIntoBatches } from "./batches.ts";
import { BufferedAnalyticsEventDispatcher, type BufferingOptions } from "./buffered_dispatcher.ts";
import { estimateEventSize } from "./event_size.ts";
import { OnlineAnalyticsEventDispatcher } from "./online_dispatcher.ts";

/**
 * Must equal the flush interval of the buffered dispatcher, or the tests count ticks wrongly.
 */
const TICK_MS = 2000;

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

function setUp(options: Partial<BufferingOptions> = {}) {
  const service = {
    recordAnalyticsEventV2: vi.fn(async () => ({})),
    recordAnalyticsEventBatchV2: vi.fn(async (_request: { body: RecordAnalyticsEventBatchRequest }) => ({})),
    getTime: vi.fn(async () => ({ serverTimeMs: Date.now() })),
  };
  const deps = {
    analyticsEventService: service,
    errorService: new RecordingErrorService(),
    eventBuffer: new InMemoryEventBuffer(),
    // Sends at once and does not wait for an idle moment, so that posts can be counted right after
    // a dispatch.
    idleCallback: (send: () => void) => send(),
    leadershipCoordinator: { tryAcquireLeadership: vi.fn(async () => true), resign: vi.fn(async () => {}) },
    offlineStatusStore: new OfflineStatusStore(),
  };
  // The options are spread last, so an explicit undefined takes a default part away. The fallback
  // is built from the defaults and does not see the options.
  const dispatcher = BufferedAnalyticsEventDispatcher.create(new OnlineAnalyticsEventDispatcher(deps), {
    ...deps,
    ...options,
  });
  return {
    ...deps,
    dispatcher,
    getTime: service.getTime,
    post: service.recordAnalyticsEventV2,
    postBatch: service.recordAnalyticsEventBatchV2,
    batchSizes: () => service.recordAnalyticsEventBatchV2.mock.calls.map(([{ body }]) => body.events.length),
    dispatch: (count = 1) =>
      Promise.all(Array.from({ length: count }, () => dispatcher.dispatch(createTrackEvent()))),
  };
}

describe("without a buffer", () => {
  // Two of these are plain errors that differ only in their message, yet one is reported and the
  // other is not: the text decides.
  it.each([
    { error: new HttpTimeoutError(), reports: 0 },
    { error: createHttpError({ statusCode: 502 }), reports: 0 },
    { error: createHttpError({ statusCode: 429 }), reports: 0 },
    { error: createHttpError({ statusCode: 403 }), reports: 0 },
    { error: new MessageBusError(), reports: 0 },
    { error: new NetworkRequestError("net::ERR_INTERNET_DISCONNECTED"), reports: 0 },
    { error: new Error("xhr internal error"), reports: 0 },
    { error: createHttpError({ statusCode: 400 }), reports: 1 },
    { error: new Error("Connection reset"), reports: 1 },
  ])(
    "a post that meets $error.message is not repeated, and makes $reports reports",
    async ({ error, reports }) => {
      const { dispatch, errorService, post } = setUp({
        eventBuffer: undefined,
        leadershipCoordinator: undefined,
      });
      post.mockRejectedValue(error);
      await dispatch();
      // Gives a repeated post the time to show up. This ends only because no periodic tick runs
      // without a buffer; a running one would schedule timers forever.
      await vi.runAllTimersAsync();

      expect(post).toHaveBeenCalledOnce();
      expect(errorService.reports).toHaveLength(reports);
    },
  );

  it("a lone coordinator is reported as a mistake", () => {
    expect(setUp({ eventBuffer: undefined }).errorService.messages).toEqual([
      "Buffered analytics event buffer was not provided. Falling back to online dispatch.",
    ]);
  });
});

describe("with a buffer", () => {
  it("holds events while offline or following, then sends two batches a tick", async () => {
    const { batchSizes, dispatch, eventBuffer, leadershipCoordinator, offlineStatusStore } = setUp();
    // Set right after the setup, while the first tick still waits for the answer about leadership,
    // so that tick already finds the network offline.
    offlineStatusStore.setOfflineStatus(OfflineStatus.OFFLINE);
    await dispatch(600);
    await vi.advanceTimersByTimeAsync(TICK_MS);
    offlineStatusStore.setOfflineStatus(OfflineStatus.ONLINE);
    // One tick as a follower and one whose leadership question fails. Neither sends, and the loop
    // has to survive the rejection.
    leadershipCoordinator.tryAcquireLeadership
      .mockResolvedValueOnce(false)
      .mockRejectedValueOnce(new Error());
    await vi.advanceTimersByTimeAsync(2 * TICK_MS);
    expect(batchSizes()).toEqual([]);

    await vi.advanceTimersByTimeAsync(TICK_MS);
    expect(batchSizes()).toEqual([250, 250]);
    // The first of these ticks sends the remaining 100 events. The second finds an empty buffer
    // and posts nothing.
    await vi.advanceTimersByTimeAsync(2 * TICK_MS);
    expect(batchSizes()).toEqual([250, 250, 100]);
    expect(eventBuffer.events.size).toBe(0);
    expect(leadershipCoordinator.tryAcquireLeadership).toHaveBeenLastCalledWith({ userId: "null" });
  });

  it("discards an event above the size limit", async () => {
    const { dispatcher, errorService, eventBuffer } = setUp({ startPeriodicFlushing: false });
    // A character counts as two bytes, so `room` characters bring the estimate to exactly 256,000,
    // and one more makes it 256,002.
    const room = (256_000 - estimateEventSize(createTrackEvent({ properties: "" }))) / 2;
    for (const length of [room, room + 1])
      await dispatcher.dispatch(createTrackEvent({ properties: "x".repeat(length) }));

    expect(eventBuffer.events.size).toBe(1);
    expect(errorService.messages).toEqual([
      expect.stringMatching(/'TRACK:thing_done' .* 256000 bytes: 256002 bytes/),
    ]);
  });

  it("posts what the buffer refuses, and spares the buffer for a while after three refusals", async () => {
    const { dispatch, eventBuffer, post } = setUp({ startPeriodicFlushing: false });
    const put = vi.spyOn(eventBuffer, "put").mockRejectedValue(new Error("full"));
    // The three refusals open the breaker around `put`, and the three events are posted singly.
    await dispatch(3);
    put.mockRestore();

    // One millisecond before the rest is over, so the working buffer is not tried and a fourth
    // post goes out. At 30,000 the next event is let through and stored.
    vi.advanceTimersByTime(29_999);
    await dispatch();
    vi.advanceTimersByTime(1);
    await dispatch();
    expect([post.mock.calls.length, eventBuffer.events.size]).toEqual([4, 1]);
  });

  it("gives a batch up after three retries, and posts singly from the third lost batch until a flush works", async () => {
    const { dispatch, eventBuffer, post, postBatch } = setUp();
    postBatch.mockRejectedValue(createHttpError({ statusCode: 503 }));
    // Moves to the middle between two ticks, so that the events below are stored before a tick
    // comes for them.
    await vi.advanceTimersByTimeAsync(1000);
    for (let lost = 1; lost <= 3; lost++) {
      await dispatch();
      // A lost batch is deleted too, so an empty buffer means that its retries are used up.
      while (eventBuffer.events.size > 0) await vi.advanceTimersToNextTimerAsync();
      // One attempt and three retries for each lost batch.
      expect(postBatch).toHaveBeenCalledTimes(4 * lost);
    }

    // Still within the 30 seconds of rest, so ticks do not flush and the event goes out as a
    // single post.
    await vi.advanceTimersByTimeAsync(29_000);
    await dispatch();
    expect([post.mock.calls.length, eventBuffer.events.size]).toEqual([1, 0]);
    // Takes the clock past the rest. The buffer is empty, and a flush with nothing to send counts
    // as a success, which closes the breaker although the service still refuses batches.
    await vi.advanceTimersByTimeAsync(TICK_MS);
    await dispatch();
    expect([post.mock.calls.length, eventBuffer.events.size]).toEqual([1, 1]);
  });

  it("tells on its spans which step failed, and keeps no span of an empty flush", async () => {
    const { exported, tracer } = createTracingFixture();
    const { dispatch, dispatcher, eventBuffer, postBatch } = setUp({ startPeriodicFlushing: false, tracer });
    await dispatcher.flush();
    // Only one of the two events below is refused, so the other is in the buffer for the flush to
    // fail on.
    vi.spyOn(eventBuffer, "put").mockRejectedValueOnce(new Error("full"));
    // A plain error is not retried, so the flush rejects without timers having to move.
    postBatch.mockRejectedValue(new Error("unreadable answer"));
    await dispatch(2);
    await expect(dispatcher.flush()).rejects.toThrow("unreadable answer");
    await vi.runAllTimersAsync();

    // Two flushes ran, but the empty one aborted its span.
    expect(exported.filter(({ name }) => name === "buffered_analytics.flush")).toHaveLength(1);
    expect(exported.flatMap(({ childEvents }) => childEvents.map(({ name }) => name))).toEqual(
      expect.arrayContaining([
        "buffered_analytics.dispatch.fallback_dispatcher_used",
        "buffered_analytics.flush.buffer_size",
        "buffered_analytics.flush_events.send_events.error",
      ]),
    );
  });

  it("sends no event twice when flushes overlap, even if one batch fails early", async () => {
    const { batchSizes, dispatch, dispatcher, postBatch } = setUp({ startPeriodicFlushing: false });
    postBatch
      .mockRejectedValueOnce(new Error("garbled"))
      .mockImplementation(() => delay(100).then(() => ({})));
    // One more than a batch holds, which makes batches of 250 and 1. The first fails at once while
    // the second takes 100 ms.
    await dispatch(251);

    const outcomes = Promise.allSettled([dispatcher.flush(), dispatcher.flush()]);
    await vi.runAllTimersAsync();
    // The second flush starts only when both batches of the first have settled. Had it started at
    // the early failure, it would have found the last event still in the buffer and sent it again.
    expect(await outcomes).toMatchObject([{ status: "rejected" }, { status: "fulfilled" }]);
    expect(batchSizes()).toEqual([250, 1]);
  });

  it("stops when disposed, and resigns only once its last batch is through", async () => {
    const { dispatch, dispatcher, eventBuffer, leadershipCoordinator, postBatch } = setUp();
    // Slow enough that the send is still under way when the dispatcher is disposed.
    postBatch.mockImplementation(() => delay(10_000).then(() => ({})));
    await dispatch();
    await vi.advanceTimersByTimeAsync(TICK_MS);

    const disposed = dispatcher.dispose();
    await vi.advanceTimersByTimeAsync(TICK_MS);
    expect(leadershipCoordinator.resign).not.toHaveBeenCalled();
    await vi.advanceTimersByTimeAsync(10_000);
    await disposed;
    expect(leadershipCoordinator.resign).toHaveBeenCalledOnce();
    // No timer is left, so no tick follows the disposal.
    expect([eventBuffer.events.size, vi.getTimerCount()]).toEqual([0, 0]);
  });

  it.each([
    { flags: {}, clockSkewMs: undefined },
    { flags: { d4f8d61: true }, clockSkewMs: 5000 },
  ])(
    "over a slow line with the flags $flags, an early event gets the skew $clockSkewMs",
    async ({ flags, clockSkewMs }) => {
      const { dispatch, getTime, postBatch } = setUp({
        anchoredClock: new AnchoredClock(),
        readFlag: createFlagReader({ flags }),
      });
      // The service runs 5000 ms ahead. The answer takes 900 ms and gives the time at the middle
      // of the trip, hence the 450 taken off, so a measurement that allows for half the trip finds
      // exactly 5000.
      getTime.mockImplementation(() => delay(900).then(() => ({ serverTimeMs: Date.now() - 450 + 5000 })));
      await dispatch();
      await vi.advanceTimersByTimeAsync(10_000);

      // The list has a single entry, so this also checks that the event was posted just once.
      expect(postBatch.mock.calls.map(([{ body }]) => body.events[0]?.eventContext.clockSkewMs)).toEqual([
        clockSkewMs,
      ]);
    },
  );
});

// In the second case the long event fills a batch alone and the short ones share the next. In the
// third it takes the second and last batch, so the event behind it is left out.
it.each([
  { lengths: [100_000, 100_000, 100_000], sizes: [2, 1] },
  { lengths: [300_000, 1, 1], sizes: [1, 2] },
  { lengths: [1, 300_000, 1], sizes: [1, 1] },
])("events of $lengths characters make batches of $sizes", ({ lengths, sizes }) => {
  const events = lengths.map((length) => createTrackEvent({ properties: "x".repeat(length) }));
  expect(splitIntoBatches(events).map(({ length }) => length)).toEqual(sizes);
});

// With the variants 2 and 3, only `a` is the same in both events and moves to the shared map. A
// lone event keeps both experiments, and without sharing nothing moves.
it.each([
  { variants: ["2", "3"], shareExperiments: true, common: { a: "1" }, own: [{ b: "2" }, { b: "3" }] },
  { variants: ["2"], shareExperiments: true, common: {}, own: [{ a: "1", b: "2" }] },
  {
    variants: ["2", "2"],
    shareExperiments: false,
    common: {},
    own: [
      { a: "1", b: "2" },
      { a: "1", b: "2" },
    ],
  },
])("a batch with the variants $variants shares $common", ({ variants, shareExperiments, common, own }) => {
  const events = variants.map((b) =>
    createTrackEvent({ experiments: new Map(Object.entries({ a: "1", b })) }),
  );
  const request = createBatchRequest(events, { sentAt: "now", shareExperiments });

  expect(Object.fromEntries(request.commonExperiments)).toEqual(common);
  expect(request.events.map(({ eventContext }) => Object.fromEntries(eventContext.experiments))).toEqual(own);
  expect(request.events[0]?.eventContext.sentAt).toBe("now");
});

it("estimates keys and values, but neither indexes nor maps", () => {
  // The sums are 4 for "ab" plus 8 for the number, then 2 for each of the keys n and m plus 4 for
  // true and 2 for "z", then 6 for "key" with nothing for the map.
  const values = [null, ["ab", 1], { n: { m: [true, "z"] } }, { key: new Map([["a", "b"]]) }];
  expect(values.map(estimateEventSize)).toEqual([0, 12, 10, 6]);
  // A type without a known size throws and is not counted as zero.
  expect(() => estimateEventSize({ a: 1n })).toThrow("Unexpected property type :1");
});
