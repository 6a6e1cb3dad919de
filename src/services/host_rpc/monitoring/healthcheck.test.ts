/*
 * Drives the periodic healthcheck with fake timers through silence, inactivity and recovery, and
 * compares the running status with what was reported. The steps build on each other, since each
 * count continues from the round before.
 */
import { afterEach, beforeEach, expect, it, vi } from "vitest";
import { connectPeers } from "../testing/connected_peers.ts";
import { BridgeHealthcheck } from "./healthcheck.ts";

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

it("reports only when the peer falls silent and when it answers again", async () => {
  const { host, page } = connectPeers();
  let isActive = true;
  const health = new BridgeHealthcheck({
    bridge: page.bridge,
    errorService: page.errors,
    scheduler: { requestIdleCallback: (callback) => callback() },
    isProcessActive: () => isActive,
    sessionId: "s1",
  });
  async function nextRound() {
    // One interval of 60,000 ms plus the timeout of 500 ms, enough for one check to start and to
    // fail.
    await vi.advanceTimersByTimeAsync(60_500);
    return Object.values(health.healthcheckStatus).join(" ");
  }
  void health.startGuestToHostPeriodicHealthcheck();

  expect(await nextRound()).toBe("responsive 1");
  page.bus.peer = undefined;
  // The peer is already cut off here, so a check would fail. That the count rises to 2 proves the
  // round was skipped.
  isActive = false;
  expect(await nextRound()).toBe("responsive 2");
  isActive = true;
  expect([await nextRound(), await nextRound(), await nextRound()]).toEqual([
    "unresponsive 1",
    "unresponsive 2",
    "unresponsive 3",
  ]);
  page.bus.peer = host.bus;
  expect(await nextRound()).toBe("responsive 1");

  expect(page.errors.messages).toEqual([
    "[ExecError:BRIDGE_UNRESPONSIVE:healthcheck] Timeout reached (500 ms) before receiving a response.",
    "Bridge responsive.",
  ]);
  // The counts are those of the run that just ended: two good rounds, then three bad ones.
  expect(page.errors.reports).toMatchObject([
    { params: { extra: new Map([["consecutiveSuccessCount", 2]]) } },
    { level: "info", params: { extra: new Map([["consecutiveFailureCount", 3]]) } },
  ]);
  expect(page.bridge.pendingCount).toBe(0);
});
