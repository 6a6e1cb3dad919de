/*
 * Runs the tracking client in real pages and checks what reaches the test service when the
 * network, the leading page, the clock or the user changes. Pages of one browser context share
 * their storage, and one of them leads, under a lease that another can take over once it has run
 * out. Time is bent in two ways: the flush timer is shortened in every page, and `skipAhead` moves
 * one page's clock.
 */
import { expect } from "@playwright/test";
import { member } from "#dev/service/http/request.ts";
import { eventsNamed, sentEvents } from "#e2e/sent_events.ts";
import { test } from "#e2e/service_in_browser.ts";
import { openTrackingPage, type TrackingPage } from "./tracking_page/open.ts";

const BATCHES = "POST /_ajax/ae/v2/createBatch";
/** Only the leading page asks. */
const TIME_SAMPLES = "GET /_ajax/ae/time";
/**
 * Has to equal the client's own pause, because the replaced timer recognises a flush by this
 * number alone: 2000 becomes 50, while 1999 would pass unchanged.
 */
const FLUSH_INTERVAL_MS = 2000;
const LEASE_MS = 11_000;

// Only the pause between two flushes is cut short. Leases and time limits keep their lengths.
test.beforeEach(({ page }) =>
  page.context().addInitScript((flushIntervalMs) => {
    // Kept under another name, or the replacement would call itself. The script runs before a
    // page's own, also in pages opened later, and gets the interval as an argument because it
    // cannot see this module's constants.
    const startTimer = setTimeout;
    Reflect.set(window, "setTimeout", (callback: TimerHandler, ms?: number, ...args: unknown[]) =>
      startTimer(callback, ms === flushIntervalMs ? 50 : ms, ...args),
    );
  }, FLUSH_INTERVAL_MS),
);

function skipAhead(page: TrackingPage, ms: number): Promise<void> {
  // Moves only what `Date.now` gives in this page, while running timers keep their pace. Calls add
  // up: two of 11000 put the clock 22000 ahead.
  return page.evaluate((_, ms) => {
    const { now } = Date;
    Date.now = () => now() + ms;
  }, ms);
}

const track = (page: TrackingPage, name: string) => page.evaluate((page, name) => page.track(name), name);

test("what two pages track while offline arrives once, in batches, and sending outlives the leader", async ({
  page,
  service,
}) => {
  const leader = await openTrackingPage(page, service);
  // The request for the time shows that the first page leads, so the second, opened after it,
  // becomes the follower.
  await expect.poll(() => service.requests(TIME_SAMPLES)).not.toEqual([]);
  const follower = await openTrackingPage(await page.context().newPage(), service);
  // Shows that the follower's events get through before the network goes.
  await track(follower, "ready");
  await expect.poll(() => eventsNamed(service, "ready")).toHaveLength(1);

  await page.context().setOffline(true);
  // The whole context goes offline at once, but each page has to notice it by itself. Tracking
  // earlier could still start a request.
  for (const each of [leader, follower])
    await expect.poll(() => each.evaluate((page) => page.isOffline())).toBe(true);
  // The leader numbers its events 0 to 299 and the follower 300 to 599, so each event can be told
  // from the others.
  await Promise.all(
    [leader, follower].map((each, half) =>
      each.evaluate(
        (page, first) =>
          Promise.all(Array.from({ length: 300 }, (_, index) => page.track("counted", { n: first + index }))),
        half * 300,
      ),
    ),
  );
  await page.context().setOffline(false);
  // Asks for at least 600, so that duplicates do not stall the test here but show in the
  // comparison of the numbers.
  await expect.poll(() => eventsNamed(service, "counted").length).toBeGreaterThanOrEqual(600);
  // This goes out with a later flush, so by then the last batch has left the buffer.
  await track(leader, "drained");
  await expect.poll(() => eventsNamed(service, "drained")).toHaveLength(1);

  await page.close();
  // The closed leader no longer renews its lease, and the leap makes it run out for the follower
  // without a real wait.
  await skipAhead(follower, LEASE_MS);
  await track(follower, "orphaned");
  await expect.poll(() => eventsNamed(service, "orphaned")).toHaveLength(1);

  const numbers = eventsNamed(service, "counted").map(({ properties }) => Number(properties.n));
  // Sorted, since the order of arrival is not what is tested. A lost number leaves a gap and a
  // repeated one makes the list too long.
  expect(numbers.toSorted((a, b) => a - b)).toEqual(Array.from({ length: 600 }, (_, n) => n));
  const sizes = service.requests(BATCHES).map(({ json }) => [member(json, "A")].flat().length);
  // Some batch must be full and none larger: 600 events need at least three batches of up to 250.
  expect(Math.max(...sizes)).toBe(250);
  expect(service.requests("POST /_ajax/ae/v2/create")).toEqual([]);
  expect(await follower.evaluate((page) => page.errors())).toEqual([]);
});

test("events carry the skew of the service's clock, in the page that measured it and in others", async ({
  page,
  service,
}) => {
  service.state.clockSkewMs = 5000;
  const leader = await openTrackingPage(page, service);
  await expect.poll(() => service.requests(TIME_SAMPLES)).not.toEqual([]);
  const follower = await openTrackingPage(await page.context().newPage(), service);

  // Each page's events bear its name, so that the follower's skew is not mistaken for the
  // leader's.
  for (const [name, each] of Object.entries({ leader, follower })) {
    const latestSkew = async () => {
      await track(each, name);
      // Passes over events without a skew. Until one has it, the difference is NaN and the poll
      // goes on. A skew of zero would be 5000 off, well beyond the limit of 2500.
      return eventsNamed(service, name).findLast(({ clockSkewMs }) => clockSkewMs)?.clockSkewMs;
    };
    // A sample can be off by half of its round trip, which on a busy machine is long.
    await expect.poll(async () => Math.abs(Number(await latestSkew()) - 5000)).toBeLessThan(2500);
  }
});

test("a rebuilt client takes over from the old one, which stops sending", async ({ page, service }) => {
  const tracking = await openTrackingPage(page, service);
  await track(tracking, "before");
  await tracking.evaluate((page) =>
    page.changeContext({ type: "EXPERIMENTS_CHANGED", experiments: new Map([["x", "1"]]) }),
  );
  await track(tracking, "after");
  // The list must match exactly, so a second "after" from the old client would fail it.
  await expect
    .poll(() =>
      sentEvents(service)
        .map(({ name }) => name)
        .toSorted(),
    )
    .toEqual(["after", "before"]);
  expect(eventsNamed(service, "after")).toHaveLength(1);
  expect(JSON.stringify(service.requests(BATCHES).map(({ json }) => json))).toContain('{"x":"1"}');

  await tracking.evaluate((page) => page.changeContext({ type: "ACTIVE_USER_CHANGED" }));
  await track(tracking, "signed_out");
  await expect
    .poll(() => eventsNamed(service, "signed_out"))
    .toMatchObject([{ brandId: undefined, userId: undefined }]);
  const leases = () =>
    page.evaluate(async () => {
      const settle = <T>(request: IDBRequest<T>) =>
        new Promise<T>((resolve) => (request.onsuccess = () => resolve(request.result)));
      const database = await settle(indexedDB.open("leadership_lock"));
      const [name = ""] = database.objectStoreNames;
      return settle(database.transaction(name).objectStore(name).getAllKeys());
    });
  // One lease is left, that of the client without a user. If the earlier client had kept its own,
  // there would be a second key.
  await expect.poll(leases).toEqual(["analytics-null"]);

  await tracking.evaluate((page) => page.disconnect());
  // The disconnection is the only error in the page's whole life, so both changes of client went
  // by without one.
  expect(await tracking.evaluate((page) => page.errors())).toEqual([
    "AnalyticsContext unexpectedly disconnected.",
  ]);
});
