import { USERS } from "#dev/service/data/accounts.ts";
import { TRACES_ENDPOINT } from "#dev/service/routes/traces.ts";
import { homePage } from "#e2e/app_shell/desktop.ts";
import { expect, test } from "#e2e/fixtures.ts";
import { collectedSpans, TRACE_POSTS } from "./collected_spans.ts";

const telemetry = { isEnabled: true, endpoint: TRACES_ENDPOINT, traceSamplingRate: 1 };
test.use({ appOptions: { version: "1.2.0", files: { "settings.json": { dynamicConfig: { telemetry } } } } });

test("the spans of the start-up arrive with their parents", async ({ app, service }) => {
  await homePage(app);
  const CHILD = "home_tab.when_initial_content_render_completed";
  await expect.poll(() => collectedSpans(service, CHILD)).toHaveLength(1);
  await expect.poll(() => collectedSpans(service, "create_main_tab_host_or_restore")).toHaveLength(1);
  const [root] = collectedSpans(service, "create_main_tab_host_or_restore");

  expect(root).not.toHaveProperty("parentSpanId");
  expect(root?.resource).toMatchObject({
    "service.name": "desktop_app | desktop_app.tab_host_manager",
    "app.release": "1.2.0",
    "app.flavor": "prod",
    "ctx.user": USERS.mira.id,
  });
  expect(Math.abs(Number(root?.startTimeUnixNano) / 1e6 - Date.now())).toBeLessThan(5 * 60_000);
  for (const name of [CHILD, "create_tab_host_impl"]) {
    expect(collectedSpans(service, name)).toMatchObject([
      { traceId: root?.traceId, parentSpanId: root?.spanId },
    ]);
  }
});

for (const fate of ["is down", "hangs"]) {
  test(`the application works and quits while the collector ${fate}`, async ({ launch, service }) => {
    if (fate === "hangs") service.hold(TRACE_POSTS);
    else service.failWith(TRACE_POSTS, 503);
    const app = await launch();
    await expect.poll(() => service.requests(TRACE_POSTS)).not.toHaveLength(0);

    const home = await app.page(/^https:\/\/www\.pelko\.example\/(\?|$)/);
    await expect(home).toHaveTitle("Home");
    await app.quit();
    expect((await app.process.ended).code).toBe(0);
  });
}
