/*
 * Checks the provider from the outside: spans go in through a tracer, and what comes out is read
 * from a fake fetch and a recording error service. The setup builds a new provider for each case
 * with sampling fully on, and a case overrides what it is about. Time moves only when a test
 * advances it, which makes the batching delays exact.
 */
import { expect, it, vi } from "vitest";
import type { TelemetryBootstrap } from "#main/foundation/bootstrap/app_bootstrap.ts";
import { RecordingErrorService } from "#services/errors/testing/recording_error_service.ts";
import { stopClocks } from "#services/telemetry/testing/tracing_fixture.ts";
import type { SpanFetch } from "#services/telemetry/tracing/export/post_spans.ts";
import { createMainTracerProvider } from "./main_tracer_provider.ts";

const HTTP: TelemetryBootstrap = {
  impl: "HTTP",
  app: "desktop_app",
  platform: "darwin",
  release: "1.0.0",
  source: "native",
};

function setUp({
  bootstrap = HTTP,
  isEnabled = true,
  traceSamplingRate = 1,
}: {
  bootstrap?: TelemetryBootstrap;
  isEnabled?: boolean;
  traceSamplingRate?: number;
} = {}) {
  stopClocks();
  const errorService = new RecordingErrorService();
  const fetch = vi.fn<SpanFetch>(async () => new Response());
  const getTelemetrySettings = () => ({
    isEnabled,
    traceSamplingRate,
    endpoint: "https://collector.example/",
  });
  const provider = createMainTracerProvider({
    bootstrap,
    dynamicConfig: { getTelemetrySettings },
    errorService,
    fetch,
    flavor: "prod",
  });
  // A call to fetch carries one batch, and its spans are counted in the JSON body.
  const batchSizes = () =>
    fetch.mock.calls.map(
      ([, { body }]) => JSON.parse(String(body)).resourceSpans[0].scopeSpans[0].spans.length,
    );
  return { errorService, fetch, batchSizes, tracer: provider.getTracer("test") };
}

it("45 spans leave as 20, 20 and, a second later, 5", () => {
  const { tracer, batchSizes } = setUp();
  tracer.runRootSync("root", (root) => {
    // The loop runs 44 times, and the root makes it 45 spans. Two full batches of 20 leave at
    // once, and the other 5 wait for the batching time of 1000 ms, which is why 999 is not yet
    // enough.
    for (let count = 1; count < 45; count++) tracer.startSpan("child", root).end();
  });
  vi.advanceTimersByTime(999);
  expect(batchSizes()).toEqual([20, 20]);
  vi.advanceTimersByTime(1);
  expect(batchSizes()).toEqual([20, 20, 5]);
});

// The three cases stop a span at different places: the server's switch, the sampling rate and the
// build.
it.each([{ isEnabled: false }, { traceSamplingRate: 0 }, { bootstrap: { impl: "NOOP" } as const }])(
  "nothing leaves with %o",
  async (options) => {
    const { tracer, fetch } = setUp(options);
    tracer.startRootSpan("root").end();
    // Without the flush, fetch could be unused simply because the batch was still waiting.
    await tracer.flush();
    expect(fetch).not.toHaveBeenCalled();
  },
);

it.each([
  [
    new Response(null, { status: 500 }),
    { name: "TelemetryExportError", message: "TelemetryExportError: Failed to export (status: 500)" },
  ],
  [
    new Error("net::ERR_INTERNET_DISCONNECTED"),
    { message: "Error: net::ERR_INTERNET_DISCONNECTED", sampleRate: 0 },
  ],
  [new DOMException("Too slow", "TimeoutError"), { message: "TimeoutError: Too slow", sampleRate: 0.05 }],
])("a failed send is reported as often as it deserves (%#)", async (outcome, expected) => {
  const { tracer, fetch, errorService } = setUp();
  fetch.mockImplementation(async () => (outcome instanceof Response ? outcome : Promise.reject(outcome)));
  tracer.addEvent("tick");
  // The async variant also lets promises settle between timers, so the failed send has reached the
  // error service by the next line.
  await vi.advanceTimersByTimeAsync(1000);
  expect(errorService.reports).toMatchObject([{ error: expected }]);
});
