/*
 * Drives the page sender with a hidden page whose beacon is refused, so that each case passes
 * through both transports. The table pairs what fetch does next, an error status, a timeout or a
 * network failure, with the message that must come out of it.
 */
import { expect, it, vi } from "vitest";
import { RecordingErrorService } from "#services/errors/testing/recording_error_service.ts";
import { createPageExportSend } from "./page_senders.ts";

it.each([
  [new Response(null, { status: 503 }), "SendWithFetch: Failed to export (status: 503)"],
  [new DOMException("", "TimeoutError"), "SendWithFetch: Fetch request timeout: 30000ms"],
  [new TypeError("Failed to fetch"), "SendWithFetch: Failed to export"],
])(
  "a refused beacon falls back to a request, whose failure is rarely reported (%#)",
  async (outcome, message) => {
    vi.stubGlobal("navigator", { sendBeacon: () => false });
    vi.stubGlobal("fetch", async () => (outcome instanceof Response ? outcome : Promise.reject(outcome)));
    const errorService = new RecordingErrorService();
    const send = createPageExportSend({
      url: "https://collector.example/",
      exportErrorTags: new Map(),
      errorService,
      page: { visibility: "hidden" },
    });

    await expect(send({ resourceSpans: [] })).rejects.toMatchObject({ message, sampleRate: 0.001 });
    // The refused beacon is reported here, while the failed request reaches the caller as a
    // rejection. The tiny payload stays under the limit, hence "false".
    expect(errorService.reports).toMatchObject([
      {
        level: "warning",
        error: { message: "createSendWithBeacon: Failed to enqueue spans in Beacon" },
        params: { sampleRate: 0.001, tags: new Map([["telemetry.export.beacon.over_64_kB", "false"]]) },
      },
    ]);
  },
);
