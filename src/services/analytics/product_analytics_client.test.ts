/*
 * Runs a real ProductAnalyticsClient on stubbed contexts and looks at what comes out at its far
 * ends: the events a plugin receives, the JSON that reaches a loopback server, and the errors that
 * are reported. The lazy and the console client are checked here too. Most cases start from setUp,
 * which gives each client its own id sequence, session flag and consent store. Calls that return
 * nothing are followed by settle, so that their detached work is done before the assertions.
 */
import { describe, expect, it, vi } from "vitest";
import { AsyncContextVariable } from "#base/async/context.ts";
import { IdGenerator } from "#base/ids.ts";
import { Channel } from "#schemas/api/analytics/event_context.ts";
import { OfflineStatus } from "#schemas/bootstrap/offline_status.ts";
import { RecordingErrorService } from "../errors/testing/recording_error_service.ts";
import { settle } from "../host_rpc/testing/observe.ts";
import { startHttpService } from "../http/testing/loopback_server.ts";
import type { InteractionPayload } from "../telemetry/interactions/interaction_payload.ts";
import { createAnalyticsEventService } from "./analytics_event_service.ts";
import { TrackingConsentStatusStore } from "./consent/tracking_consent_status_store.ts";
import { ConsoleAnalyticsClient } from "./console_analytics_client.ts";
import { defineEvent } from "./events/definition.ts";
import { LazyAnalyticsClient } from "./lazy_analytics_client.ts";
import { AnalyticsEventServicePlugin } from "./plugins/analytics_event_service_plugin.ts";
import type { AnalyticsPlugin, ClientTrackEvent } from "./plugins/analytics_plugin.ts";
import { ProductAnalyticsClient, type ProductAnalyticsClientDeps } from "./product_analytics_client.ts";
import { TEST_DEVICE_CONTEXT } from "./testing/analytics_events.ts";
import { RecordingAnalyticsClient } from "./testing/recording_analytics_client.ts";

/**
 * Typed events are renamed on serialization: pageCount arrives at plugins as page_count.
 */
const DesignOpen = defineEvent<{ pageCount?: number }>("design_open");
/**
 * Fixed, so that the wire tests can compare the creation time exactly.
 */
const CREATED_AT = "2025-01-02T03:04:05.000Z";

/**
 * Its event id, trace id and build version differ from what setUp supplies, so the wire test can
 * tell which side each value came from.
 */
const INTERACTION: InteractionPayload = {
  event: "page_loaded",
  eventId: "i1",
  properties: "{}",
  domainContexts: "{}",
  schemalessProperties: "{}",
  buildContext: { variant: "", version: "2", releaseName: "", deploymentGroup: "" },
  telemetryContext: {
    interactionName: undefined,
    status: "failed",
    traceId: "t",
    spanId: "s",
    traceSampleContext: { sampleResult: "retained", th: "8", rv: "f" },
    rawStartTime: 1,
    rawEndTime: 1,
    durationMs: 0,
    durationWithIdleMs: 0,
    errors: [
      {
        id: "e",
        type: "Error",
        spanId: "s",
        rawTimestamp: 1,
        level: "warn",
        sentrySampleContext: { sampleResult: "dropped" },
        sentryEventId: "r",
      },
    ],
    markers: [
      {
        name: "m",
        isRequired: true,
        status: "skipped",
        rawTime: 1,
        parentOffsetStartMs: 0,
        rootOffsetStartMs: 0,
        kind: "render",
      },
    ],
    migrationContext: { uopName: "u", uopSource: "manual" },
    pendingMarkers: [],
    spans: [],
    trackEvents: [],
    metrics: new Map(),
  },
};

/**
 * Builds a client with a recording plugin. The given deps are spread last and so replace the
 * defaults. hasSession is a live variable that the stubbed retriever changes as events come in.
 */
function setUp({
  hasSession = true,
  ...deps
}: Partial<ProductAnalyticsClientDeps> & { hasSession?: boolean } = {}) {
  const ids = new IdGenerator("e");
  const errorService = new RecordingErrorService();
  const store = new TrackingConsentStatusStore({ initialStatus: { consent: [5], targetingConsent: [] } });
  const client = new ProductAnalyticsClient({
    window: { frameElement: null },
    buildContext: { version: "1", releaseName: "r1" },
    deviceContextRetriever: { getDeviceContext: async () => TEST_DEVICE_CONTEXT },
    eventContextRetriever: {
      // Untyped events and interactions ask without an argument, which counts as not skipping the
      // session.
      async getEventContext({ skipSession } = { skipSession: false }) {
        const isNewSession = !skipSession && !hasSession;
        // Without a session, a skipping call leaves the flag false. The next ordinary call gets
        // isNewSession true and sets the flag, and the one after that gets false.
        hasSession ||= isNewSession;
        return {
          eventId: ids.next(),
          createdAt: CREATED_AT,
          channel: Channel.CLIENT,
          experiments: new Map(),
          experienceBrand: "B1",
          isNewSession,
        };
      },
      // Everything but the id is copied, isNewSession included.
      cloneWithNewEventId: (context) => ({ ...context, eventId: ids.next() }),
      async reset() {
        hasSession = false;
      },
    },
    errorService,
    trackingConsentStatusStore: store,
    ...deps,
  });
  const events: ClientTrackEvent[] = [];
  // Registered before a test can add its own plugins. The void drops the number that push returns,
  // to fit the hook's return type.
  client.registerPlugin(Promise.resolve({ track: (event) => void events.push(event) }));
  return { client, errorService, events, store };
}

describe("ProductAnalyticsClient", () => {
  it("announces a new session before the event that started it", async () => {
    const { client, events } = setUp({ hasSession: false });
    // This event skips the session, so it takes the id e0 and announces nothing. The session is
    // left for the next event to start.
    await client.trackImmediate(defineEvent("editor_comment_reconnect_refresh_completed"), {});
    await client.trackImmediate(DesignOpen, { pageCount: 2 });

    // design_open takes e1 when its context is made. The announcement is cloned from it later and
    // takes e2, yet it is delivered first. The slice drops the sessionless event.
    expect(events.slice(1)).toMatchObject([
      {
        event: "session_started",
        eventContext: { eventId: "e2" },
        encodedConsent: [5],
        properties: { is_user_logged_out: true, initial_event_name: "design_open", initial_event_id: "e1" },
      },
      { event: "design_open", eventContext: { eventId: "e1" }, properties: { page_count: 2 } },
    ]);
  });

  it("tracks page visits, untyped events, and events about an unknown build", async () => {
    const { client, events } = setUp();
    client.page("home", { initialOfflineStatus: OfflineStatus.OFFLINE });
    // page returns nothing to await. Settling after each call keeps the three events in a known
    // order.
    await settle();
    client.legacyTrack("menu_opened", { keptAsIs: 1 });
    await settle();
    client.trackWithBuildContext(DesignOpen, {}, undefined);
    await settle();

    // The untyped event keeps its camel-case key, because no definition serializes it. The last
    // event has no build at all: an explicit undefined is not replaced by the client's version
    // "1".
    expect(events.map(({ properties, buildContext }) => [properties, buildContext?.version])).toEqual([
      [{ page_name: "home", initial_network_status: "offline", is_iframe_embedded: false }, "1"],
      [{ keptAsIs: 1 }, "1"],
      [{}, undefined],
    ]);
  });

  it("serves a late plugin in order, whatever becomes of the others", async () => {
    const { client, errorService } = setUp();
    const late = Promise.withResolvers<AnalyticsPlugin>();
    // One plugin never loads and the next one fails at each event. Neither may hold up the late
    // one or show up in the error reports.
    client.registerPlugin(Promise.reject(new Error("blocked")));
    client.registerPlugin(Promise.resolve({ track: () => Promise.reject(new Error("broken")) }));
    client.registerPlugin(late.promise);
    client.legacyTrack("first");
    await settle();
    // Not awaited yet: the promise stays pending until the late plugin has loaded and handled the
    // event, so awaiting it here would hang.
    const second = client.trackImmediate(DesignOpen, {});

    const names: string[] = [];
    late.resolve({ track: ({ event }) => void names.push(event) });
    await second;
    // Both events were queued on the same loading promise, so they run in the order in which they
    // were queued.
    expect(names).toEqual(["first", "design_open"]);
    expect(errorService.reports).toEqual([]);
  });

  it("reports a failure that nobody waits for, and passes on one that somebody does", async () => {
    const getDeviceContext = () => Promise.reject(new Error("no device"));
    const { client, errorService } = setUp({ deviceContextRetriever: { getDeviceContext } });
    client.track(DesignOpen, {});
    client.legacyTrack("untyped");
    client.unstable_trackInteraction(INTERACTION);

    // This fourth failure goes to the caller by rejection. It is therefore absent from the
    // reports, which hold one message for each of the three calls above.
    await expect(client.trackImmediate(DesignOpen, {})).rejects.toThrow("no device");
    await settle();
    expect(errorService.messages).toEqual(["no device", "no device", "no device"]);
  });

  it("tells plugins of real consent changes until it is disposed, and still finishes its calls", async () => {
    const { client, events, store } = setUp();
    const plugin = { updateConsent: vi.fn(), dispose: vi.fn() };
    client.registerPlugin(Promise.resolve(plugin));

    // The store starts with [5], so the first status changes nothing and only [1] counts as a
    // change. Hence the single expected updateConsent call.
    for (const consent of [[5], [1]]) store.setStatus({ consent, targetingConsent: [] });
    client.track(DesignOpen, {});
    // The tracked event is still waiting for its contexts at this point. It must reach the
    // recording plugin all the same.
    client.dispose();
    // Comes after disposal, so the plugin must not hear of it.
    store.setStatus({ consent: [], targetingConsent: [] });
    await settle();

    expect(plugin.updateConsent.mock.calls).toMatchObject([[{ functionality: true, targeting: false }]]);
    expect(plugin.dispose).toHaveBeenCalledOnce();
    expect(events).toHaveLength(1);
  });
});

describe("on the wire", () => {
  // Sends what the callback tracks through the real service plugin and resolves with the first
  // body posted to the create path. Other requests get the same answer, but their bodies are
  // ignored.
  async function post(track: (client: ProductAnalyticsClient) => void) {
    const { client, errorService } = setUp();
    const posted = Promise.withResolvers<string>();
    const { http } = await startHttpService(({ body, line }) => {
      if (line === "POST /_ajax/ae/v2/create") posted.resolve(body);
      return { body: { A: "csrf" } };
    });
    // The idle callback sends at once, so the test does not depend on the host becoming idle.
    const plugin = AnalyticsEventServicePlugin.create({
      analyticsEventService: createAnalyticsEventService(http),
      errorService,
      idleCallback: (send) => send(),
    });
    client.registerPlugin(Promise.resolve(plugin));
    track(client);
    return JSON.parse(await posted.promise);
  }
  // E is the fixed creation time. F is matched by its shape only, since its value is not known
  // beforehand.
  const context = { E: CREATED_AT, F: expect.stringMatching(/^\d{4}-.*Z$/), M: "A" };
  const device = { C: { A: "test", B: "1" } };

  // Properties travel as a JSON string, so key order matters: the brand stands before the event's
  // own keys. menu_opened is not among the branded events and goes without it.
  it.each([
    ["design_open", '{"experience_brand":"B1","a":1}'],
    ["menu_opened", '{"a":1}'],
  ])("the event %s has the properties %s", async (name, properties) => {
    // The id is e0 in both cases, because each post sets up a client with a new generator.
    expect(await post((client) => client.legacyTrack(name, { a: 1 }))).toEqual({
      A: {
        "A?": "D",
        A: { ...context, A: "e0" },
        B: device,
        D: name,
        E: properties,
        F: [5],
        Bl: { F: "1", G: "r1" },
      },
    });
  });

  it("an interaction has its own ids, enums for its texts, and the client's build where it names none", async () => {
    // The record's "i1" takes the place of the generated id, and its trace id "t" is added to the
    // event context. Build version "2" comes from the record, but "r1" from the client. Texts
    // become enum letters: the sample result "retained" is sent as "B" and "dropped" as "A".
    expect(await post((client) => client.unstable_trackInteraction(INTERACTION))).toEqual({
      A: {
        "A?": "Bj",
        A: { ...context, A: "i1", U: "t" },
        B: device,
        D: "page_loaded",
        E: "{}",
        Bk: {
          A: "C",
          C: "t",
          D: "s",
          E: { A: "B", B: "8", C: "f" },
          F: 1,
          G: 1,
          U: 0,
          L: [{ A: "e", B: "Error", D: "s", E: 1, G: "C", H: { A: "A", B: "", C: "" }, I: "r" }],
          N: { A: "u", D: "B" },
          P: [{ A: "m", B: true, C: "B", D: 1, I: "B" }],
        },
        Bl: { F: "2", G: "r1" },
        Bm: "{}",
        Bn: "{}",
      },
    });
  });
});

describe("LazyAnalyticsClient", () => {
  // Building the client must not load anything. The first two calls return at once, and awaiting
  // the third is enough because the calls are passed on in order.
  it("loads on first use and passes on the calls in order", async () => {
    const loaded = new RecordingAnalyticsClient();
    const load = vi.fn(async () => loaded);
    const client = new LazyAnalyticsClient({ load, errorService: new RecordingErrorService() });
    expect(load).not.toHaveBeenCalled();

    client.page("home");
    client.legacyTrack("menu_opened");
    await client.trackImmediate(DesignOpen, {});
    expect(loaded.events.map(({ name }) => name)).toEqual(["page_visited", "menu_opened", "design_open"]);
  });

  // There is no session at first, so the first call yields two events, and both must see the value
  // "opening". The second call is made in another context and must not inherit the first one's.
  it("keeps the caller's async context all the way to the plugins", async () => {
    const interaction = new AsyncContextVariable<string>();
    const { client: loaded } = setUp({ hasSession: false });
    const seen: Record<string, string | undefined> = {};
    const track = ({ event }: ClientTrackEvent) => void Object.assign(seen, { [event]: interaction.get() });
    loaded.registerPlugin(Promise.resolve({ track }));
    const client = new LazyAnalyticsClient({
      load: async () => loaded,
      errorService: new RecordingErrorService(),
    });

    await interaction.run("opening", () => client.trackImmediate(DesignOpen, {}));
    interaction.run("clicking", () => client.legacyTrack("menu_opened"));
    await settle();
    expect(seen).toEqual({ session_started: "opening", design_open: "opening", menu_opened: "clicking" });
  });

  // Both calls meet the same failed load. page has nobody to tell, so its failure is reported;
  // reset rejects to its caller and adds no report.
  it("does not repeat a load that failed", async () => {
    const errorService = new RecordingErrorService();
    const load = vi.fn(() => Promise.reject(new Error("no chunk")));
    const client = new LazyAnalyticsClient({ load, errorService });

    client.page("home");
    await expect(client.reset()).rejects.toThrow("no chunk");
    expect(errorService.messages).toEqual(["no chunk"]);
    expect(load).toHaveBeenCalledOnce();
  });
});

it("ConsoleAnalyticsClient prints the properties as they would travel, nested ones as JSON", () => {
  // The four replaced methods keep the test's own output quiet and can be inspected. The rest of
  // the console stays real.
  const output = { ...console, groupCollapsed: vi.fn(), table: vi.fn(), log: vi.fn(), dir: vi.fn() };
  new ConsoleAnalyticsClient(output).track(defineEvent<{ tabInfo: object }>("tab_opened"), {
    tabInfo: { tabId: "t" },
  });

  expect(output.groupCollapsed).toHaveBeenCalledWith("[ConsoleAnalyticsClient]: triggered event tab_opened");
  // Keys are renamed at both levels, tabInfo to tab_info and tabId to tab_id, before the inner
  // object is turned into a string.
  expect(output.table).toHaveBeenCalledWith({ tab_info: '{"tab_id":"t"}' });
});
