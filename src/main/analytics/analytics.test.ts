import { Subject } from "rxjs";
import { describe, expect, it, vi } from "vitest";
import { checkExists } from "#base/preconditions.ts";
import type { AnalyticsEvent } from "#schemas/api/analytics/analytics_event.ts";
import { NetworkStatus } from "#schemas/api/analytics/device_context.ts";
import { OfflineStatus } from "#schemas/bootstrap/offline_status.ts";
import { AnalyticsService, DeviceType } from "#schemas/host_services/diagnostics/analytics.ts";
import { TrackingConsentCodec } from "#services/analytics/consent/tracking_consent.ts";
import { TrackingConsentStatusStore } from "#services/analytics/consent/tracking_consent_status_store.ts";
import { AppClosedEvent } from "#services/analytics/events/lifecycle_events.ts";
import { BridgeGoneError } from "#services/host_rpc/errors.ts";
import { serve } from "#services/host_rpc/testing/connected_peers.ts";
import { observe, settle } from "#services/host_rpc/testing/observe.ts";
import { HttpForbiddenError, HttpUnauthorizedError } from "#services/http/http_errors.ts";
import { NoopTracerProvider } from "#services/telemetry/tracing/noop.ts";
import type { AppBootstrapInputs } from "../foundation/bootstrap/app_bootstrap.ts";
import { createFoundationFixture } from "../foundation/testing/foundation_fixture.ts";
import { createAnalyticsServiceServer } from "./analytics_service_server.ts";
import { createTrackingConsentStatusStore } from "./cookie_consent.ts";
import { createAnalyticsService } from "./create_analytics_service.ts";
import { installMicrosoftUETService } from "./microsoft_uet_client.ts";

async function setUp(bootstrap: Partial<AppBootstrapInputs> = {}, gpuInfo: object = {}) {
  const sent: AnalyticsEvent[] = [];
  const display = { bounds: { x: 0, y: 0, width: 1440, height: 900 }, colorDepth: 30, scaleFactor: 1.333 };
  const context = {
    ...(await createFoundationFixture({ bootstrap })),
    app: { getGPUInfo: async () => gpuInfo },
    platform: { name: bootstrap.platform ?? "darwin", release: "24.1.0" },
    screen: { getPrimaryDisplay: () => display },
    trackingConsentStatusStore: new TrackingConsentStatusStore({
      initialStatus: { consent: [], targetingConsent: [] },
    }),
  };
  const client = createAnalyticsService({
    ...context,
    analyticsEventService: {
      recordAnalyticsEventV2: async ({ body }) => sent.push(body.event),
      recordAnalyticsEventBatchV2: vi.fn(),
      getTime: vi.fn(),
    },
    tracerProvider: new NoopTracerProvider(),
  });
  const track = () => client.trackImmediate(AppClosedEvent, {});
  return { ...context, client, display, sent, server: createAnalyticsServiceServer(context), track };
}

describe("the session", () => {
  it("is started once by events that come while its cookie is being written", async () => {
    const { browsingSession, sent, server, track } = await setUp();
    const { set } = browsingSession.cookies;
    browsingSession.cookies.set = (details) => settle().then(() => set(details));

    const [, , { sessionId }] = await Promise.all([track(), track(), server.getSessionId()]);

    expect(sent.map(({ event }) => event).sort()).toEqual(["app_closed", "app_closed", "session_started"]);
    expect(new Set(sent.map(({ eventContext }) => eventContext.sessionId))).toEqual(new Set([sessionId]));
    expect(browsingSession.jar.get("ASI")?.value).toBe(sessionId);
  });

  it("is not started by an event whose cookie was refused", async () => {
    const { browsingSession, sent, track } = await setUp();
    vi.spyOn(browsingSession.cookies, "set").mockRejectedValueOnce(new Error("refused"));

    await expect(track()).rejects.toThrow("refused");
    await track();
    expect(sent.map(({ event }) => event)).toEqual(["session_started", "app_closed"]);
  });

  it("goes on from a page's reset, and starts anew after it was cleared", async () => {
    const { client, sent, server, track } = await setUp();
    await server.resetSessionId();
    await track();
    await client.reset();
    await track();

    expect(sent.map(({ event }) => event)).toEqual(["app_closed", "session_started", "app_closed"]);
    expect(sent[0]?.eventContext.sessionId).not.toBe(sent[2]?.eventContext.sessionId);
  });
});

it.each([
  {
    platform: "darwin",
    appVersion: "2.3.1-beta",
    gpu: { machineModelName: "MacBookPro", machineModelVersion: "18.3" },
    build: "231.1",
    os: "Mac OS",
    type: DeviceType.MAC,
    device: { manufacturer: "Apple", model: "MacBookPro - 18.3" },
  },
  {
    platform: "win32",
    appVersion: "2.3.1-rc",
    gpu: { machineModelName: "" },
    build: "231",
    os: "Windows NT",
    type: DeviceType.WINDOWS,
    device: {},
  },
] as const)(
  "describes a $platform device to the service and to pages",
  async ({ platform, appVersion, gpu, build, os, type, device }) => {
    const { display, offlineStatusStore, sent, server, track } = await setUp({ platform, appVersion }, gpu);
    const host = serve(AnalyticsService, server);
    const common = {
      app: { build, version: appVersion },
      os: { name: os },
      screen: { density: 30, width: 1440, physicalWidth: 1920, physicalHeight: 1200 },
    };
    await Promise.all([track(), host.getDeviceContext()]);

    display.scaleFactor = 3;
    offlineStatusStore.setOfflineStatus(OfflineStatus.OFFLINE);
    await track();

    const [ofEvent, ofHost] = [sent.at(-1)?.deviceContext, await host.getDeviceContext()];
    expect(ofEvent).toMatchObject({ ...common, network: { status: NetworkStatus.OFFLINE } });
    expect(ofEvent?.device).toEqual({ ...device, type: platform });
    expect(ofHost).toMatchObject(common);
    expect(ofHost.device).toEqual({ ...device, type });
  },
);

describe("the context stream", () => {
  it("carries the changes that come after it opened", async () => {
    const { browsingSession, flags, server } = await setUp();
    browsingSession.signIn({ userId: "U1", brandId: "B1" });
    browsingSession.setCookie("PTC", btoa('{"J":[5]}'));
    const { values } = observe(server.connectAnalyticsContext({}, new Subject()));

    flags.emit("experiments-changed", new Map([["tour", "b"]]));
    browsingSession.signIn({ userId: "U2", brandId: "B2" });
    browsingSession.signOut();
    browsingSession.removeCookie("PTC");

    expect(values).toEqual([
      { type: "EXPERIMENTS_CHANGED", experiments: new Map([["tour", "b"]]) },
      { type: "ACTIVE_USER_CHANGED", userId: "U2", brandId: "B2" },
      { type: "ACTIVE_USER_CHANGED" },
      { type: "TRACKING_CONSENT_CHANGED", trackingConsent: [] },
    ]);
  });

  it("begins with the latest changes for a page that has to catch up", async () => {
    const { browsingSession, server } = await setUp();
    browsingSession.signIn({ userId: "U1", brandId: "B1" });
    browsingSession.signOut();
    const { values } = observe(checkExists(server.withCatchUp().connectAnalyticsContext)({}, new Subject()));
    browsingSession.setCookie("PTC", btoa('{"J":[5]}'));

    expect(values).toEqual([
      { type: "ACTIVE_USER_CHANGED" },
      { type: "TRACKING_CONSENT_CHANGED", trackingConsent: [5] },
    ]);
  });

  it.each([
    { reason: "completed", error: undefined, reports: [] },
    { reason: "bridge gone", error: new BridgeGoneError(), reports: [] },
    { reason: "error", error: new Error("garbled"), reports: ["garbled"] },
  ])("is dropped when it ends: $reason", async ({ reason, error, reports }) => {
    const { errorService, flags, logger, server } = await setUp();
    const inbound = new Subject();
    const outbound = observe(server.connectAnalyticsContext({}, inbound));

    if (error) inbound.error(error);
    else inbound.complete();
    flags.emit("experiments-changed", new Map());

    expect(outbound).toEqual({ values: [], isComplete: !error });
    expect(errorService.messages).toEqual(reports);
    expect(logger.lines.join("\n")).toMatch(new RegExp(`reason: ${reason}.*\n.* to 0 connections`));
  });
});

it.each([
  { failure: new HttpUnauthorizedError(), reports: 0 },
  { failure: new HttpForbiddenError(), reports: 1 },
])(
  "follows the consent cookie after asking for the default met $failure.name",
  async ({ failure, reports }) => {
    const context = await createFoundationFixture();
    const privacyPreferenceService = { addDefaultTrackingConsent: () => Promise.reject(failure) };
    const store = createTrackingConsentStatusStore({ ...context, privacyPreferenceService });
    await settle();
    expect(context.errorService.reports).toHaveLength(reports);

    context.browsingSession.setCookie("PTC", btoa('{"J":[5]}'));
    expect(store.encodedTrackingConsent).toEqual([5]);
    context.browsingSession.removeCookie("PTC");
    expect(store.encodedTrackingConsent).toEqual([]);
  },
);

describe("conversion goals", () => {
  async function install({ microsoftAdvertising = true, deviceId = "", tagId = "123456789" } = {}) {
    const context = await setUp();
    if (deviceId) context.browsingSession.setCookie("PDI", deviceId);
    context.trackingConsentStatusStore.setStatus({
      consent: TrackingConsentCodec.encode({ microsoftAdvertising }),
      targetingConsent: [],
    });
    const fetch = vi.fn(async (_url: string) => ({ status: 500 }));
    const uet = installMicrosoftUETService({ ...context, fetch }, { host: "ads.example", tagId });
    return { ...context, fetch, uet };
  }

  it("tell a first start from a later one", async () => {
    const [first, later] = [await install(), await install({ deviceId: "d-1" })];
    expect(first.fetch.mock.calls).toEqual([[expect.stringMatching(/\?ea=activation&.*&vid=[\da-f-]{36}$/)]]);
    expect(later.fetch.mock.calls).toEqual([
      ["https://ads.example/action/0?ea=launch&et=sdk-pwa&evt=custom&ti=123456789&ver=2.4&vid=d-1"],
    ]);
  });

  it.each([{ microsoftAdvertising: false }, { tagId: "" }])("are not sent with %o", async (options) => {
    const { fetch, uet } = await install(options);
    await uet?.trackGoal({ ea: "Sign-up" });
    expect(fetch).not.toHaveBeenCalled();
  });

  it("report every failure but the network's", async () => {
    const { errorService, fetch, uet } = await install();
    for (const message of ["net::ERR_INTERNET_DISCONNECTED", "broken"]) {
      fetch.mockRejectedValueOnce(new Error(message));
      await uet?.trackGoal({ ea: "Sign-up" });
    }
    expect(errorService.messages).toEqual(["broken"]);
  });
});
