/*
 * Checks how the page's clock detects jumps, how the leading page measures and shares the skew,
 * and how other pages adopt it. Fake timers drive both time sources: advancing them moves wall and
 * monotonic time together, while `setWallClockBy` moves the wall time alone, which the anchored
 * clock takes for a jump. The coordinator tests build pages that each have their own clock but may
 * share one storage, as the pages of one browser do.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from "vitest";
import { createFlagReader } from "#base/flags/read_feature_flag.ts";
import { InMemoryStorage } from "../analytics_storage.ts";
import { createTrackEvent } from "../testing/analytics_events.ts";
import { AnchoredClock } from "./anchored_clock.ts";
import { addMissingClockSkew } from "./missing_clock_skew.ts";
import { SkewCoordinator } from "./skew_coordinator.ts";
import { SkewShareStore } from "./skew_share_store.ts";

const MINUTE = 60_000;

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/**
 * `performance.now()` stays where it is, so the two time sources drift apart by exactly `ms`.
 */
const setWallClockBy = (ms: number) => vi.setSystemTime(Date.now() + ms);

describe("AnchoredClock", () => {
  it("ignores a nudge of the wall clock, and forgets the skew at a jump", () => {
    const clock = new AnchoredClock();
    const start = Date.now();
    clock.trySetCurrentSkew(300);

    // A difference of exactly 1000 ms is still within the threshold, so the time goes on from the
    // old anchor. The further millisecond below makes it 1001, which starts a new epoch at the
    // wall time, without a skew.
    setWallClockBy(-1000);
    expect(clock.createStamp()).toEqual({ createdAtMs: start, clockSkewMs: 300 });
    setWallClockBy(-1);
    expect(clock.createStamp()).toEqual({ createdAtMs: start - 1001, clockSkewMs: undefined });
  });

  it("holds a new skew back while it would make corrected times run backwards", () => {
    const clock = new AnchoredClock();
    // The first skew is in force at once, so the stamp after it records a corrected time. Only
    // then does -5000 have something to wait for.
    clock.setPendingSkew(0);
    clock.createStamp();
    clock.setPendingSkew(-5000);

    // After 5000 ms the new skew would only repeat the corrected time of the first stamp, so 0
    // stays and the bar moves up to 5000. At 10001 ms it gives 5001, which is later, and takes
    // over.
    const skews = [5000, 5001].map((ms) => {
      vi.advanceTimersByTime(ms);
      return clock.createStamp().clockSkewMs;
    });
    expect(skews).toEqual([0, -5000]);
  });

  it("lends its skew only to events that cannot stem from before a jump", () => {
    const clock = new AnchoredClock();
    vi.advanceTimersByTime(10_000);
    // The old epoch got to 10000 ms after the start and the new one begins at 5000, so the times
    // from 5000 to 10000 occur twice. The skew is lent from 10001 on, which the 5001 ms below
    // reach exactly.
    setWallClockBy(-5000);
    clock.trySetCurrentSkew(1200.6);
    const ambiguous = createTrackEvent();
    vi.advanceTimersByTime(5001);
    const future = createTrackEvent({ createdAt: new Date(Date.now() + 1).toISOString() });
    const events = [ambiguous, createTrackEvent(), createTrackEvent({ clockSkewMs: 0 }), future];

    const skews = addMissingClockSkew(events, clock).map(({ eventContext }) => eventContext.clockSkewMs);
    // In order: made in the doubled stretch, due and rounded from 1200.6, already stamped with a 0
    // that must not count as missing, and dated 1 ms ahead of the clock.
    expect(skews).toEqual([undefined, 1201, 0, undefined]);
  });
});

describe("SkewCoordinator", () => {
  function createPage(storage = new InMemoryStorage()) {
    const clock = new AnchoredClock();
    const getTime = vi.fn<() => Promise<{ serverTimeMs: number }>>();
    const coordinator = new SkewCoordinator({
      analyticsEventService: { getTime },
      clock,
      readFlag: createFlagReader({}),
      skewShareStore: new SkewShareStore(storage),
    });

    /** One tick as the leader. Tells whether it asked for the time. */
    async function lead(skewMs: number, rttMs = 0, meanwhile = () => {}): Promise<boolean> {
      // The answer is dated at the middle of the round trip, so the sample comes out as exactly
      // `skewMs`. `meanwhile` runs before the answer arrives, and the reset keeps the calls of
      // earlier ticks out of the count.
      getTime.mockReset().mockImplementation(async () => {
        const serverTimeMs = Date.now() + rttMs / 2 + skewMs;
        vi.advanceTimersByTime(rttMs);
        meanwhile();
        return { serverTimeMs };
      });
      await coordinator.onLeaderTick();
      return getTime.mock.calls.length > 0;
    }
    return { clock, follow: () => coordinator.onFollowerTick(), lead, storage };
  }

  // A round trip of 600 ms is still accepted at once. Slower samples are collected until there are
  // three, and then the one with the shortest round trip is pinned.
  it.each([
    { roundTrips: [600], pinned: 600 },
    { roundTrips: [601, 601], pinned: undefined },
    { roundTrips: [900, 700, 800], pinned: 700 },
  ])(
    "after round trips of $roundTrips ms, pins the sample that took $pinned",
    async ({ roundTrips, pinned }) => {
      const { clock, lead } = createPage();
      // The round trip doubles as the skew, so the pinned value tells which sample won.
      for (const rttMs of roundTrips) await lead(rttMs, rttMs);
      expect(clock.skewMs).toBe(pinned);
    },
  );

  it("takes no sample across a jump of the clock", async () => {
    const { clock, lead } = createPage();
    await lead(100, 0, () => setWallClockBy(-MINUTE));
    expect(clock.skewMs).toBeUndefined();
  });

  it("checks a skew that holds ever more rarely", async () => {
    const { lead } = createPage();
    const checkedAt = [];
    for (let minute = 0; minute <= 80; minute++, vi.advanceTimersByTime(MINUTE)) {
      if (await lead(1000)) checkedAt.push(minute);
    }
    // The first tick pins. The checks that follow wait 5, 15 and then 30 minutes each, as every
    // one confirms the skew.
    expect(checkedAt).toEqual([0, 5, 20, 50, 80]);
  });

  // A drift counts above 600 ms, and three in a row replace the skew. In the second row 1600 is
  // exactly 600 off, which resets the count, so the two samples after it are not enough.
  it.each([
    { samples: [1700, 1650, 1800], skewMs: 1800 },
    { samples: [1700, 1600, 1700, 1700], skewMs: 1000 },
  ])("after 1000 and $samples, leader and follower stamp $skewMs", async ({ samples, skewMs }) => {
    const leader = createPage();
    const follower = createPage(leader.storage);
    for (const sample of [1000, ...samples]) {
      // No check waits longer than 30 minutes, so each of these ticks takes its sample.
      vi.advanceTimersByTime(30 * MINUTE);
      await leader.lead(sample);
      follower.follow();
    }
    expect([leader, follower].map(({ clock }) => clock.createStamp().clockSkewMs)).toEqual([skewMs, skewMs]);
  });

  // A record is still valid at exactly 15 seconds after its last heartbeat, and is ignored from
  // the next millisecond on.
  it.each([
    { silenceMs: 15_000, adopted: 1000 },
    { silenceMs: 15_001, adopted: undefined },
  ])(
    "adopts $adopted from a leader that has been silent for $silenceMs ms",
    async ({ silenceMs, adopted }) => {
      const leader = createPage();
      await leader.lead(1000);
      vi.advanceTimersByTime(silenceMs);

      const follower = createPage(leader.storage);
      follower.follow();
      expect(follower.clock.skewMs).toBe(adopted);
    },
  );

  // The first text does not parse and the second lacks the other members, so both count as no
  // record. The next check is not due yet, so the second tick publishes the skew that the clock
  // already holds.
  it.each(["{", '{"skewMs":7}'])("replaces the shared record %s", async (text) => {
    const { lead, storage } = createPage();
    await lead(1000);
    storage.setItem("analytics-clock-skew", text);
    await lead(1000);
    expect(new SkewShareStore(storage).read()?.skewMs).toBe(1000);
  });
});
