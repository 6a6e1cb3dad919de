/*
 * Checks what createAnalyticsClient gives for a console bootstrap and for one that expects a
 * consent prompt. Both tests go through setUp, which joins the real factory to a recording error
 * service and a mocked HTTP service, so that they can assert on what was reported or sent.
 */
import { expect, it, vi } from "vitest";
import {
  AnalyticsServiceBootstrap,
  ProductAnalyticsBootstrap,
} from "#schemas/bootstrap/analytics_service_bootstrap.ts";
import { TabOpenedEvent } from "#services/analytics/events/tab_events.ts";
import { NoopAnalyticsClient } from "#services/analytics/noop_analytics_client.ts";
import { RecordingErrorService } from "#services/errors/testing/recording_error_service.ts";
import { createAnalyticsClient } from "./create_analytics_client.ts";
import { createConsent } from "./testing/consent.ts";

const eventProperties = { experience: "DESKTOP_APP", locale: "en" };

function setUp(bootstrap: Parameters<typeof AnalyticsServiceBootstrap.create>[0]) {
  const errorService = new RecordingErrorService();
  const httpService = { get: vi.fn(), post: vi.fn(), delete: vi.fn() };
  const client = createAnalyticsClient({
    bootstrap: AnalyticsServiceBootstrap.create(bootstrap),
    commit: "",
    errorService,
    httpService,
    offlineStatusStore: { status: undefined },
    trackingConsentStatusStore: createConsent({}).store,
  });
  return { client, errorService, httpService };
}

it("a console client prints what would be sent, and sends nothing", async () => {
  const output = { groupCollapsed: vi.fn(), table: vi.fn(), log() {}, dir() {}, groupEnd() {} };
  // The spread keeps the other console methods working, while the ones replaced here are either
  // recorded or silent.
  vi.stubGlobal("console", { ...console, ...output });
  const { client, httpService } = setUp({ impl: "CONSOLE", eventProperties });

  // The console client arrives by dynamic import, so the mocks may be read only after this await.
  await client.trackImmediate(TabOpenedEvent, { tabInfo: { tabId: "1" } });

  expect(output.groupCollapsed.mock.calls).toEqual([
    ["[ConsoleAnalyticsClient]: triggered event tab_opened (via trackImmediate)"],
  ]);
  // Names turn to snake case at both levels, and the nested object becomes JSON text in a single
  // table cell.
  expect(output.table.mock.calls).toEqual([[{ tab_info: '{"tab_id":"1"}' }]]);
  expect(httpService.post).not.toHaveBeenCalled();
});

it("a bootstrap that expects a consent prompt is reported, and nothing is tracked", () => {
  const { client, errorService } = setUp({
    impl: "PRODUCT_ANALYTICS_WITH_CONSENT",
    eventProperties,
    productAnalytics: ProductAnalyticsBootstrap.create({ eventProperties }),
  });

  expect(client).toBeInstanceOf(NoopAnalyticsClient);
  // Comparing the whole array also proves that nothing else was reported.
  expect(errorService.messages).toEqual([
    expect.stringContaining("Unexpected PRODUCT_ANALYTICS_WITH_CONSENT"),
  ]);
});
