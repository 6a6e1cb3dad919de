/*
 * A small page is built once, served by each test's service and opened in a plain browser with its
 * tracing settings in the query. Its buttons produce spans, and the tests follow these to the
 * collector, to listeners on the window and to the browser's timeline. The last test uses the tab
 * bar's page with the same query instead. Requests can arrive in any order, so names and batch
 * sizes are sorted before they are compared.
 */
import { readFile } from "node:fs/promises";
import { basename, join } from "node:path";
import { expect, type Page } from "@playwright/test";
import { localPageRoutes } from "#dev/service/routes/local_pages.ts";
import { TRACES_ENDPOINT } from "#dev/service/routes/traces.ts";
import { BASE_URL, type Service } from "#dev/service/service.ts";
import { chromeFileUrl } from "#e2e/scripted_host.ts";
import { test } from "#e2e/service_in_browser.ts";
import { HttpTracingConfig } from "#schemas/bootstrap/telemetry_service_bootstrap.ts";
import { OUT } from "../../scripts/build/common.ts";
import { fakeBase } from "../../scripts/build/pages/default_bootstraps.ts";
import { inBothDirections } from "../../scripts/build/pages/page_files.ts";
import { pagesConfig } from "../../scripts/build/pages/pages_config.ts";
import { runBuild } from "../../scripts/build/run_build.ts";
import { collectedSpans, spansIn, TRACE_POSTS } from "./collected_spans.ts";

// One worker runs them all, so that the page is built once.
test.describe.configure({ mode: "default" });

const folder = join(OUT, "traced_page");

test.beforeAll(async () => {
  const entry = join(import.meta.dirname, "traced_page/entry.tsx");
  const files = inBothDirections({ kind: "page", page: {}, isIntegration: false });
  await runBuild([pagesConfig({ pages: [{ name: "traced", entry, files }], folder })]);
});
// The built files are shared, but the routes have to be added to the service that each test
// receives.
test.beforeEach(({ service }) => {
  for (const [pattern, handler] of Object.entries(localPageRoutes(folder))) service.route(pattern, handler);
});

/**
 * The given settings come last and so replace the defaults. The endpoint already has a query,
 * which lets a test check that the exporter keeps `key` and fills in its own values. The short
 * batching time of 50 ms makes spans arrive soon.
 */
function tracedPageQuery(settings: Partial<HttpTracingConfig> = {}): URLSearchParams {
  const tracing = HttpTracingConfig.create({
    app: "traced",
    endpoint: `${TRACES_ENDPOINT}?s=1&key=k`,
    traceSamplingRate: 1,
    maxBatchingTimeMs: 50,
    enablePlugins: true,
    enablePerformanceMonitoringPlugins: true,
    ...settings,
  });
  // The tracing settings travel in serialized form as field `T` of the bootstrap that the page
  // reads from its address.
  const baseBootstrap = JSON.stringify({ ...fakeBase(false), T: HttpTracingConfig.serialize(tracing) });
  return new URLSearchParams({ baseBootstrap });
}

async function open(page: Page, settings?: Partial<HttpTracingConfig>): Promise<void> {
  await page.goto(`${BASE_URL}/local/traced/index.page.html?${tracedPageQuery(settings)}`);
  // The status shows the page's counter, so "0" means that the page has been drawn and its buttons
  // can be used.
  await expect(page.getByRole("status")).toHaveText("0");
}

const press = (page: Page, name: string) => page.getByRole("button", { name }).click();

/** Requests may overtake each other, so the order says nothing. */
function namesAndStatuses(service: Service, prefix: string): string[] {
  // The number after each name is the span's status, where OpenTelemetry uses 1 for success and 2
  // for an error.
  return collectedSpans(service)
    .filter(({ name }) => name.startsWith(prefix))
    .map(({ name, status }) => `${name} ${status.code}`)
    .toSorted();
}

test("a page's spans reach the collector", async ({ page, service }) => {
  await open(page, { maxBatchSize: 20 });
  await expect
    .poll(() => collectedSpans(service, "page_init_render"))
    .toMatchObject([
      {
        attributes: { was_always_visible: true },
        resource: { "service.name": "traced | pages.main", "app.source": "web" },
      },
    ]);

  await test.step("in compressed batches, without the aborted ones", async () => {
    service.clearRequests();
    await press(page, "Trace a family");
    await expect.poll(() => collectedSpans(service)).toHaveLength(45);
    const requests = service.requests(TRACE_POSTS);
    // With at most 20 spans to a batch, 45 need three requests: 20, 20 and 5.
    expect(requests.map((request) => spansIn(request).length).sort((a, b) => b - a)).toEqual([20, 20, 5]);
    // The same button also starts a span "given_up", which is aborted. It must not be among the
    // names sent.
    expect(new Set(collectedSpans(service).map(({ name }) => name))).toEqual(new Set(["family", "child"]));
    // The endpoint was configured with `s=1`. The exporter has put the batch size of 20 in its
    // place, kept the key and added the batching time of 50.
    expect(requests[0]).toMatchObject({
      headers: { "content-encoding": "gzip" },
      url: { search: "?s=20&key=k&t=50" },
    });
  });

  await test.step("each slow click gives the latency of its user operation", async () => {
    // The page looks for the clicks of its operations only every few seconds, so both are made at once.
    for (const count of [1, 2]) {
      await press(page, "Work slowly");
      await expect.poll(() => collectedSpans(service, "slow_click")).toHaveLength(count);
    }
    await expect.poll(() => collectedSpans(service, "interaction_latency")).toHaveLength(2);

    const latencies = collectedSpans(service, "interaction_latency");
    // Each latency has to link to the span of its own click, in the same order, so the expected
    // list is made from the "slow_click" spans.
    expect(latencies).toMatchObject(
      collectedSpans(service, "slow_click").map(({ spanId }) => ({
        attributes: { user_operation: "slow_click", uop_attr_type: "test" },
        links: [{ spanId }],
      })),
    );
    // The click's handler keeps the page busy for 200 ms, and the browser rounds to 8 ms.
    for (const { durationMs } of latencies) expect(durationMs).toBeGreaterThan(190);
  });

  await test.step("a component is traced from when it is ready, once, and again when it fails", async () => {
    const traced = () => namesAndStatuses(service, "counter");
    // The first click brings the component up and gives one render and one paint.
    await press(page, "Count");
    await expect.poll(traced).toEqual(["counter.paint 1", "counter.render 1"]);
    // The second click must add no span, and the third makes the component fail, which adds a
    // render with status 2. The buttons vanish with the failure, so the third click could not be
    // made had the second one failed.
    await press(page, "Count");
    await press(page, "Count");
    await expect.poll(traced).toEqual(["counter.paint 1", "counter.render 1", "counter.render 2"]);
    await expect(page.getByRole("button")).toHaveCount(0);
  });
});

test("what is waiting leaves by beacon when the page is left", async ({ page, service }) => {
  // With ten minutes of batching time the spans are still waiting when the page is left.
  await open(page, { maxBatchingTimeMs: 600_000, exposeToWindow: true });
  // The listener function on the window shows that the telemetry is running. Leaving earlier would
  // test a page that had not yet got that far.
  await page.waitForFunction(() => globalThis.TELEMETRY?.addOnSpanEndListener);
  await press(page, "Trace a family");
  await page.goto(`${BASE_URL}/_online`);

  await expect.poll(() => collectedSpans(service, "family")).toHaveLength(1);
  // The names are readable in the body because this batch goes out uncompressed: a page that is
  // being left cannot wait for asynchronous compression.
  const request = service.requests(TRACE_POSTS).find(({ body }) => body.includes("family"));
  expect(request?.headers).not.toHaveProperty("content-encoding");
});

test("outside code sees spans and interactions, and the timeline shows the spans", async ({ page }) => {
  // An init script runs before the page's own scripts, so the queued listener is already there
  // when the telemetry starts.
  await page.addInitScript(() => {
    const heard: unknown[] = [];
    Object.assign(globalThis, { heard, TEST_TELEMETRY_SDK: { interactions: [] } });
    globalThis.TELEMETRY = { queuedOnSpanEndListener: [(payload) => heard.push(payload)] };
  });
  // At a sampling rate of 0 the listeners and the timeline must still get their spans.
  await open(page, { exposeToWindow: true, traceSamplingRate: 0 });
  await press(page, "Trace a family");

  await expect.poll(() => page.evaluate("JSON.stringify(heard)")).toContain('"given_up"');
  const measures = await page.evaluate(() => performance.getEntriesByType("measure").map(({ name }) => name));
  // An aborted span is shown in the timeline under a marked name, although the collector never
  // receives it.
  expect(measures).toEqual(expect.arrayContaining(["family", "[Aborted] given_up"]));
  await expect
    .poll(() => page.evaluate("TEST_TELEMETRY_SDK.interactions"))
    .toMatchObject([
      {
        event: "page_loaded",
        telemetryContext: {
          status: "ok",
          wasAlwaysVisible: true,
          markers: [{ name: "drawn", kind: "render", isRequired: true }],
        },
      },
    ]);
});

test("a pipeline that cannot be loaded is reported once, and the page works on", async ({ page }) => {
  const reports: string[] = [];
  page.on(
    "console",
    (message) => message.text().includes("[ConsoleErrorClient]") && reports.push(message.text()),
  );
  // Each script is looked up in the build folder, and one that contains "exportBatchConfig" is
  // blocked. Choosing by content keeps the test independent of the chunk's file name.
  await page.route("**/*.js", async (route) => {
    const url = new URL(route.request().url());
    const source = await readFile(join(folder, "traced", basename(url.pathname)), "utf8");
    await (source.includes("exportBatchConfig") ? route.abort() : route.continue());
  });
  await open(page);
  // The failure has to be reported before the buttons are pressed, so that the final check covers
  // what happens after it: tracing and counting go on, and no second report follows.
  await expect.poll(() => reports).not.toHaveLength(0);
  await press(page, "Trace a family");
  await press(page, "Count");
  await expect(page.getByRole("status")).toHaveText("1");
  expect(reports).toEqual([expect.stringContaining("ChunkLoadError")]);
});

test("the first opening of the create-design menu is traced up to its paint", async ({ page, service }) => {
  await page.goto(`${chromeFileUrl("index.html")}?${tracedPageQuery()}`);
  // This is the menu's first opening on this page, so each of its three spans must appear exactly
  // once and with status 1.
  await page.getByRole("tab", { name: "Create a new tab" }).click();

  await expect
    .poll(() => namesAndStatuses(service, "create_tab_menu"))
    .toEqual(["create_tab_menu.open 1", "create_tab_menu.paint 1", "create_tab_menu.render 1"]);
});
