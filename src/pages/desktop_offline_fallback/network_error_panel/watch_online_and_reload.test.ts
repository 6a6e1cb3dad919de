/*
 * Plays sequences of network states into a real store under fake timers and counts the reloads
 * that follow. The cases show that 50 ms online bring a reload and 30 ms do not.
 */
import { afterEach, beforeEach, expect, it, vi } from "vitest";
import { OfflineStatus } from "#schemas/bootstrap/offline_status.ts";
import { OfflineStatusStore } from "#services/offline_status/offline_status_store.ts";
import { watchOnlineAndReload } from "./watch_online_and_reload.ts";

const { ONLINE, OFFLINE } = OfflineStatus;

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

it.each([
  { when: "the network comes back", initial: OFFLINE, changes: [ONLINE], gapMs: 50, reloads: 1 },
  { when: "it was never gone", initial: ONLINE, changes: [ONLINE], gapMs: 50, reloads: 0 },
  { when: "it only flickers", initial: OFFLINE, changes: [ONLINE, OFFLINE], gapMs: 30, reloads: 0 },
  {
    when: "it comes back twice",
    initial: OFFLINE,
    changes: [ONLINE, OFFLINE, ONLINE],
    gapMs: 50,
    reloads: 2,
  },
])("reloads $reloads times when $when", ({ initial, changes, gapMs, reloads }) => {
  const store = new OfflineStatusStore();
  // Set before the watching starts, so that it counts as the starting point and not as a change.
  store.setOfflineStatus(initial);
  const reload = vi.fn(async () => {});
  watchOnlineAndReload({ reload }, store);

  for (const status of changes) {
    store.setOfflineStatus(status);
    vi.advanceTimersByTime(gapMs);
  }
  // Lets any timer still pending fire, so a late, unwanted reload is counted too.
  vi.runAllTimers();
  expect(reload).toHaveBeenCalledTimes(reloads);
});
