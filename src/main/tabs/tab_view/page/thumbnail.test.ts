/*
 * Checks that a thumbnail request without a usable picture is answered with empty data, and which
 * of the causes are reported. A bad width and a timeout stay silent, a missing frame is reported
 * at a reduced sample rate, and another failure without one.
 */
import { afterEach, expect, it, vi } from "vitest";
import { createRenderedTab } from "../testing/tab_harness.ts";

afterEach(() => vi.useRealTimers());

it.each([
  { what: "without a width", query: "?width=wide", reports: [] },
  { what: "that takes too long", capture: () => new Promise<never>(() => {}), reports: [] },
  ...["UnknownVizError", "Current display surface not available for capture"].map((message) => ({
    what: `that has no frame (${message})`,
    query: undefined,
    capture: () => Promise.reject(new Error(message)),
    reports: [{ params: { sampleRate: 0.05 } }],
  })),
  {
    what: "that fails",
    capture: () => Promise.reject(new Error("No.")),
    reports: [{ params: { sampleRate: undefined } }],
  },
])("answers a capture $what with the empty text", async ({ capture, query = "?width=240", reports }) => {
  const { errorService, host, stringTransferController, tab } = await createRenderedTab();
  if (capture) host.window.captureWebContentsViewPage.mockImplementation(capture);
  // The clock must be faked before the request, or the 120 ms limit would run on real time.
  vi.useFakeTimers();

  const response = stringTransferController.handleStringProtocolRequest({ url: tab.thumbnailUrl + query });
  await vi.advanceTimersByTimeAsync(120);

  expect(await response).toEqual({ data: "" });
  expect(errorService.reports).toMatchObject(reports);
});
