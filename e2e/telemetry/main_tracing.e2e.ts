/*
 * The application is started with tracing switched on, and the tests read the spans its main
 * process sends to the service acting as collector. One test lets the collector refuse and then
 * hang, the other lets it answer and refuse a single post. Refused and unanswered posts are logged
 * too, so a span sent twice would be counted twice.
 */
import type { Application } from "#dev/driver/application.ts";
import { USERS } from "#dev/service/data/accounts.ts";
import { TRACES_ENDPOINT } from "#dev/service/routes/traces.ts";
import { homePage, openDesign } from "#e2e/desktop.ts";
import { expect, test } from "#e2e/fixtures.ts";
import { collectedSpans, TRACE_POSTS } from "./collected_spans.ts";

/**
 * A sampling rate of 1 keeps every trace, which the exact span counts below rely on.
 */
const telemetry = { isEnabled: true, endpoint: TRACES_ENDPOINT, traceSamplingRate: 1 };
test.use({ appOptions: { version: "1.2.0", files: { "settings.json": { dynamicConfig: { telemetry } } } } });

const ROOT = "create_main_tab_host_or_restore";
const CHILDREN = ["home_tab.when_initial_content_render_completed", "create_tab_host_impl"];

/**
 * Gives the distinct status codes of failed exports in the application's output. Two lines with
 * status 500 give `["500"]`, and no match gives an empty list.
 */
const exportFailures = (app: Application) => [
  ...new Set(app.output.match(/(?<=Failed to export \(status: )\d+/g)),
];

test("start-up is traced, and a collector that is down or hangs holds nothing up", async ({
  launch,
  service,
}) => {
  // It refuses the first request and never answers the others. Its log has them all the same.
  service.hold(TRACE_POSTS);
  service.failWith(TRACE_POSTS, 503, 1);
  const app = await launch();
  await expect(await homePage(app)).toHaveTitle("Home");

  await test.step("the spans arrive with their parents", async () => {
    for (const name of [ROOT, ...CHILDREN])
      await expect.poll(() => collectedSpans(service, name)).toHaveLength(1);
    const [root] = collectedSpans(service, ROOT);

    expect(root).not.toHaveProperty("parentSpanId");
    expect(root?.resource).toMatchObject({
      "service.name": "desktop_app | desktop_app.tab_host_manager",
      "app.release": "1.2.0",
      "app.flavor": "prod",
      "ctx.user": USERS.mira.id,
    });
    // Nanoseconds over 1e6 are milliseconds, like `Date.now()`. Five minutes of tolerance still
    // expose a wrong unit or clock origin.
    expect(Math.abs(Number(root?.startTimeUnixNano) / 1e6 - Date.now())).toBeLessThan(5 * 60_000);
    for (const name of CHILDREN)
      expect(collectedSpans(service, name)).toMatchObject([
        { traceId: root?.traceId, parentSpanId: root?.spanId },
      ]);
  });

  await test.step("the application works on, and quits while a request hangs", async () => {
    // Counted before the design is opened, so a higher number proves that new posts leave while
    // earlier ones remain unanswered.
    const postsBefore = service.requests(TRACE_POSTS).length;
    await (await openDesign(app, "DSpringDeck")).getByLabel("Headline").waitFor();
    await expect.poll(() => service.requests(TRACE_POSTS).length).toBeGreaterThan(postsBefore);
    expect(await app.quit()).toBe(0);
  });
});

test("a collector that answers gets every span once, and its refusal is reported", async ({
  launch,
  service,
}) => {
  const app = await launch();
  await homePage(app);
  await expect.poll(() => collectedSpans(service, ROOT)).toHaveLength(1);

  // Set only after the start-up spans have arrived, so that the one refusal falls on a later post.
  service.failWith(TRACE_POSTS, 500, 1);
  await openDesign(app, "DSpringDeck");
  await expect.poll(() => exportFailures(app)).toEqual(["500"]);
  expect(collectedSpans(service, "create_tab_host_impl")).toHaveLength(1);
});
