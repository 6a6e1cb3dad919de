/*
 * Plays two pages that compete for leases in one shared database, with time under the test's
 * control. Moving the system time changes Date.now() but fires no timers, so a leader's renewals
 * stand still as if its page were frozen.
 */
import { IDBFactory } from "fake-indexeddb";
import { beforeEach, expect, it, vi } from "vitest";
import { RecordingErrorService } from "#services/errors/testing/recording_error_service.ts";
import { IndexedDbLeadershipCoordinator } from "./indexed_db_leadership_coordinator.ts";

const ADA = { userId: "ada" };
let first: IndexedDbLeadershipCoordinator;
let second: IndexedDbLeadershipCoordinator;

beforeEach(() => {
  // Other ways of scheduling stay real, so the in-memory database can go on working while the
  // clock stands still.
  vi.useFakeTimers({ toFake: ["Date", "setTimeout", "clearTimeout"] });
  const factory = new IDBFactory();
  first = IndexedDbLeadershipCoordinator.create(new RecordingErrorService(), factory);
  second = IndexedDbLeadershipCoordinator.create(new RecordingErrorService(), factory);
  return () => void vi.useRealTimers();
});

it("elects one page per user", async () => {
  // Either page may win the race, so the outcomes are sorted before they are compared.
  const outcomes = await Promise.all([first.tryAcquireLeadership(ADA), second.tryAcquireLeadership(ADA)]);
  expect(outcomes.toSorted()).toEqual([false, true]);

  const [leader, follower] = outcomes[0] ? [first, second] : [second, first];
  expect(await follower.tryAcquireLeadership({ userId: "ben" })).toBe(true);
  expect(await leader.tryAcquireLeadership({ userId: "ben" })).toBe(false);
});

it("hands over when a frozen leader's lease runs out, and at once when the leader resigns", async () => {
  await first.tryAcquireLeadership(ADA);
  expect(await first.tryAcquireLeadership(ADA)).toBe(true);

  // The lease lasts 11,000 ms. At 10,999 it still holds, and one millisecond later expiresAt
  // equals the current time, which counts as run out.
  vi.setSystemTime(Date.now() + 10_999);
  expect(await second.tryAcquireLeadership(ADA)).toBe(false);
  vi.setSystemTime(Date.now() + 1);
  expect(await second.tryAcquireLeadership(ADA)).toBe(true);
  // The first page still holds a term in memory, but the stored token is now the second page's, so
  // confirming fails.
  expect(await first.tryAcquireLeadership(ADA)).toBe(false);

  await second.resign();
  expect(await first.tryAcquireLeadership(ADA)).toBe(true);
});
