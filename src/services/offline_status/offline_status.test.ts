/*
 * Pins down when the polled store asks the service, how a backoff grows, and which of several
 * waiting calls gets to run. Fake timers start the clock at 0, so the recorded check times are
 * exact milliseconds since the start of a test. The store's page and event target are plain
 * objects that a test changes and fires itself.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from "vitest";
import { OfflineStatus } from "#schemas/bootstrap/offline_status.ts";
import { OfflineStatusStore } from "./offline_status_store.ts";
import { PolledOfflineStatusStore } from "./polled_offline_status_store.ts";
import { createExponentialBackoff } from "./polling.ts";
import { runWhenOnline } from "./run_when_online.ts";

const { ONLINE, OFFLINE } = OfflineStatus;

describe("PolledOfflineStatusStore", () => {
  beforeEach(() => {
    vi.useFakeTimers({ now: 0 });
    // With 0 the jitter factor is 1, so each delay is exactly its capped base value.
    vi.spyOn(Math, "random").mockReturnValue(0);
  });
  afterEach(() => vi.useRealTimers());

  function start(status: OfflineStatus | undefined, hidden = false) {
    // The store and the check read this same object, so a test changes the conditions by writing
    // to it.
    const page = { hidden, isReachable: status !== OFFLINE };
    const checkTimes: number[] = [];
    const check = async () => {
      checkTimes.push(Date.now());
      return page.isReachable;
    };
    const eventTarget = new EventTarget();
    const store = new PolledOfflineStatusStore({ check, eventTarget, document: page }, status);
    return {
      page,
      checkTimes,
      store,
      stop: store.init(),
      fire: (event: string) => eventTarget.dispatchEvent(new Event(event)),
    };
  }

  it("polls fast while offline, even hidden, and stops once it is online", async () => {
    const { page, checkTimes, store } = start(OFFLINE, true);
    await vi.advanceTimersByTimeAsync(2300);
    page.isReachable = true;
    await vi.advanceTimersByTimeAsync(100_000);
    // The fast delays are 1000, 1300 and 1690. The check at 2300 still fails, the one at 3990
    // succeeds, and a page that is online but hidden is not polled.
    expect(checkTimes).toEqual([1000, 2300, 3990]);
    expect(store.status).toBe(ONLINE);
  });

  it("while online, polls slowly and only when visible", async () => {
    const { page, checkTimes, fire } = start(ONLINE, true);
    for (const hidden of [false, true]) {
      await vi.advanceTimersByTimeAsync(40_000);
      page.hidden = hidden;
      fire("visibilitychange");
    }
    await vi.advanceTimersByTimeAsync(100_000);
    // Becoming visible at 40,000 checks at once and starts the 15-second polling. The page is
    // hidden again at 80,000, before the check due at 85,000.
    expect(checkTimes).toEqual([40_000, 55_000, 70_000]);
  });

  it("checks on the platform's events, and leaves nothing behind when stopped", async () => {
    const { page, checkTimes, fire, stop } = start(undefined);
    await vi.advanceTimersByTimeAsync(50_000);
    page.isReachable = false;
    fire("offline");
    fire("online");
    await vi.advanceTimersByTimeAsync(1000);
    // Leaves a delayed check pending, so that stop has a timer of this kind to cancel too.
    fire("online");
    stop();
    fire("offline");
    // "offline" checks at once and "online" 300 ms later. The first answer starts fast polling at
    // 50,000, hence 51,000; the second leaves the status unchanged and so does not restart it.
    expect(checkTimes).toEqual([50_000, 50_300, 51_000]);
    expect(vi.getTimerCount()).toBe(0);
  });
});

it("caps a backoff before it adds the jitter", () => {
  const next = createExponentialBackoff({ initial: 100, max: 300, factor: 2, jitter: 2 }, () => 0.5);
  // The capped delays are 100, 200, 300 and 300, and the jitter factor is 1 + (2 - 1) * 0.5 = 1.5.
  expect([next(), next(), next(), next()]).toEqual([150, 300, 450, 450]);
  expect(() => createExponentialBackoff({ initial: 2, max: 1, factor: 1, jitter: 1 })).toThrow(
    "max must be => initial but got 1 < 2",
  );
});

describe("runWhenOnline", () => {
  it("runs at once while online; while offline only the latest call gets to run", async () => {
    const store = new OfflineStatusStore();
    const operation = vi.fn(async (query: string) => query.toUpperCase());
    const search = runWhenOnline(operation, store);
    const calls = [search("a")];
    store.setOfflineStatus(OFFLINE);
    calls.push(search("b"));
    search.cancelPendingWait();
    calls.push(search("c"), search("d"));
    // The call for "c" settles while still offline, because the call for "d" aborted its wait.
    await calls[2];
    expect(operation.mock.calls).toEqual([["a"]]);

    store.setOfflineStatus(ONLINE);
    expect(await Promise.all(calls)).toEqual([
      { status: "complete", value: "A" },
      { status: "aborted" },
      { status: "aborted" },
      { status: "complete", value: "D" },
    ]);
  });
});
