/*
 * Checks which links wait for a listener and which are lost without one, with fake timers deciding
 * when a replay happens.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { RecordingErrorService } from "#services/errors/testing/recording_error_service.ts";
import { DeeplinkEventSource } from "./deeplink_event_source.ts";

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

function setUp() {
  const source = new DeeplinkEventSource({ errorService: new RecordingErrorService() });
  const markHandled = vi.fn();
  return { source, markHandled, open: (link: string) => source.handleDeeplink(markHandled, new URL(link)) };
}

test("links that come before their listener are replayed once and in order, even after one fails", () => {
  const { source, open } = setUp();
  const paths: string[] = [];
  open("pelko://url/first");
  // Each event has a buffer of its own, so this link must not turn up among the "url" ones.
  open("pelko://notification/other");
  source.on("url-request", (_markHandled, { pathname }) => {
    paths.push(pathname);
    if (pathname === "/first") throw new Error("Cannot open");
  });
  // The replay has not run yet, so this link joins the buffer behind the first instead of
  // overtaking it.
  open("pelko://url/second");
  expect(paths).toEqual([]);

  vi.runAllTimers();
  open("pelko://url/third");
  open("pelko://settings/unknown");
  // A second listener schedules another replay, which finds the buffer gone and repeats nothing.
  source.on("url-request", () => {});
  vi.runAllTimers();

  expect(paths).toEqual(["/first", "/second", "/third"]);
});

test("a sign-in answer reaches only who already listens, who may mark it handled", () => {
  const { source, markHandled, open } = setUp();
  // Sign-in links have no buffer: without a listener this one is simply dropped.
  open("pelko://sso/lost");
  source.on("sso-request", (handled) => handled());
  vi.runAllTimers();
  expect(markHandled).not.toHaveBeenCalled();

  open("pelko://sso/answer");
  expect(markHandled).toHaveBeenCalledOnce();
});
