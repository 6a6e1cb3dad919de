/*
 * Drives the facade against a fixture SDK and checks which events come out of it. The timing tests
 * advance Vitest's fake clock, so idle periods and limits pass without real waiting. A test opens
 * an interaction, makes calls inside its scope, and then either advances the clock itself or lets
 * the fixture's `finish` return the contexts that were sent. The expectations use partial
 * matching, so they name just the fields a case is about.
 */
import { describe, expect, it, vi } from "vitest";
import { delay } from "#base/async/timers.ts";
import { startHttpRequestSpan } from "#services/telemetry/interactions/http_request_span.ts";
import type { TelemetryOptions } from "#services/telemetry/interactions/telemetry_config.ts";
import { createInteractionFixture } from "#services/telemetry/testing/tracing_fixture.ts";
import { createTelemetryFacade } from "./telemetry_facade.ts";

/**
 * Spreads the fixture next to the facade, so a test can reach the config, controller and collected
 * events behind the same SDK that the facade uses.
 */
function setUp(options?: TelemetryOptions) {
  const fixture = createInteractionFixture(options);
  const telemetry = createTelemetryFacade(() => fixture.sdk);
  return { ...fixture, telemetry, shown: telemetry.createMarker("shown") };
}

const OPEN = { name: "open", timeoutMs: 5000 };
/**
 * The properties are an object here but are expected as the JSON text `{"a":1}` once sent.
 */
const TRACKED = { eventId: "e1", event: "clicked", properties: { a: 1 }, timestamp: "2024-01-01T00:00:00Z" };

// Configuring twice is the point here: the second call asks for `isEnabled: true`, yet the first
// one's `false` stays in force.
it("runs everything plainly unless the first configuration enables it", () => {
  const { telemetry, config, errorService } = setUp({ isEnabled: false });
  config.configure({ isEnabled: true, errorService });
  const promise = Promise.resolve();
  const counter = {
    count: 1,
    add: telemetry.trace(OPEN)(function (this: { count: number }, more: number) {
      return this.count + more;
    }),
  };

  // The wrapper must hand on both `this` and the arguments: `count` 1 plus `more` 2 gives 3.
  expect(counter.add(2)).toBe(3);
  // Identity matters, not just an equal result: a disabled `waitFor` hands back the caller's own
  // promise.
  expect(telemetry.waitFor(OPEN, promise)).toBe(promise);
  expect(telemetry.traceInteraction(OPEN, telemetry.getActiveTraceId)).toBeUndefined();
  expect(vi.getTimerCount()).toBe(0);
});

describe("an interaction", () => {
  it("succeeds at its last required marker, and is sent with all it gathered after an idle period", async () => {
    const { telemetry, events, shown } = setUp();
    const design = { contextName: "design", serialize: (props: { id?: string; pages?: number }) => props };
    // This provider's `id` must not show up in the event, because the interaction sets the same
    // context itself. The "home" context is never set, so there the provider's props are used.
    telemetry.registerDomainContextProvider({ context: design, getProps: () => ({ id: "ignored" }) });
    telemetry.registerDomainContextProvider({
      context: { ...design, contextName: "home" },
      getProps: () => ({ pages: 0 }),
    });

    const handle = telemetry.traceInteraction({ ...OPEN, requiredMarkers: [shown] }, () => {
      telemetry.setDomainContext(design, { id: "D1", pages: 1 });
      // The second call merges into the first: `id` stays "D1" while `pages` goes from 1 to 2.
      telemetry.setDomainContext(design, { pages: 2 });
      telemetry.trace({ name: "draw" }, () => telemetry.setSpanAttributes(new Map([["layers", 4]])));
      telemetry.addToMetric("tiles", 3);
      telemetry.captureTrackEvent(TRACKED);
      // A new marker of the same name does not satisfy the requirement, which holds for the
      // `shown` object itself. It is therefore expected with `isRequired: false`.
      telemetry.mark(telemetry.createMarker("shown"));
      // Reaching the one required marker fixes the end of the interaction at this time, and 12.345
      // is reported as 12.35.
      telemetry.markWithTime(shown, 12.345);
      // The result of the callback comes back through `traceInteraction`, which lets the test use
      // the handle outside the scope.
      return telemetry.getInteractionHandle();
    });
    // Cancelling after the last required marker comes too late to change the outcome, so the
    // status is still expected to be "ok".
    handle?.cancel();
    // Nothing may be sent after 1999 ms; 2 ms more, at 2001 ms in total, the event is there.
    await vi.advanceTimersByTimeAsync(1999);
    expect(events).toEqual([]);
    await vi.advanceTimersByTimeAsync(2);

    expect(events).toMatchObject([
      {
        event: "interacted",
        properties: "{}",
        domainContexts: '{"design":{"id":"D1","pages":2},"home":{"pages":0}}',
      },
    ]);
    // The context has a span id of its own. The "open" span is its child, and "draw" is a child of
    // "open".
    const context = events[0]?.telemetryContext;
    expect(context).toMatchObject({
      interactionName: "open",
      traceId: handle?.traceId,
      status: "ok",
      statusDescription: "completed",
      durationMs: 12.35,
      markers: [{ isRequired: false }, { isRequired: true, rootOffsetStartMs: 12.35 }],
      spans: [
        { name: "open", parentSpanId: context?.spanId },
        { name: "draw", parentSpanId: context?.spans[0]?.spanId, attributes: new Map([["layers", "4"]]) },
      ],
      trackEvents: [{ ...TRACKED, properties: '{"a":1}' }],
      metrics: new Map([["tiles", 3]]),
    });
    // A sent interaction must leave no timer behind.
    expect(vi.getTimerCount()).toBe(0);
  });

  type Fixture = ReturnType<typeof setUp>;
  // Each row gives a title, the work done inside a 9000 ms interaction, and the contexts expected
  // from it. An interaction with nothing in it sends nothing. In the idle row, 3000 ms of work
  // plus 2000 ms of quiet gives a `durationWithIdleMs` of 5000. The overrunning span is cut at its
  // own limit of 10,000 ms, before its delay of 20,000 ms is over. Of 25 equal marks 20 are kept,
  // and the other 5 are counted in a metric.
  it.each<[string, (fixture: Fixture) => unknown, object[]]>([
    ["holds nothing", () => {}, []],
    [
      "falls idle",
      ({ telemetry }) => telemetry.trace({ name: "load" }, () => delay(3000)),
      [{ status: "ok", statusDescription: "idle_timeout", durationMs: 3000, durationWithIdleMs: 5000 }],
    ],
    [
      "misses a marker",
      ({ telemetry, shown }) => telemetry.addRequiredMarkers([shown]),
      [
        {
          status: "failed",
          statusDescription: "marker_not_reached_timeout",
          durationMs: 9000,
          pendingMarkers: ["shown"],
        },
      ],
    ],
    [
      "overruns",
      ({ telemetry }) => void telemetry.trace({ name: "load", timeoutMs: 10_000 }, () => delay(20_000)),
      [
        {
          status: "failed",
          statusDescription: "limit_timeout",
          spans: [{ status: "ok" }, { status: "failed", durationMs: 10_000 }],
        },
      ],
    ],
    [
      "waits for a promise",
      ({ telemetry }) => void telemetry.waitFor({ name: "font" }, delay(2500)),
      [{ status: "ok", durationMs: 2500, markers: [{ name: "waitfor-font" }] }],
    ],
    [
      "waits for a rejection",
      ({ telemetry }) => void telemetry.waitFor({ name: "font" }, Promise.reject("gone")),
      [{ status: "failed", statusDescription: "explicit", errors: [{ type: "string", message: "gone" }] }],
    ],
    ["is cancelled", ({ telemetry }) => telemetry.cancelInteraction(), [{ status: "cancelled" }]],
    [
      "fails after being cancelled",
      ({ telemetry, controller }) => {
        telemetry.cancelInteraction();
        // A failure reported after the cancellation still wins over it, and the description
        // records that order.
        telemetry.trace({ name: "step" }, () => controller.failInteractionEvent());
      },
      [{ status: "failed", statusDescription: "explicit_after_cancel" }],
    ],
    [
      "marks without end",
      ({ telemetry, shown }) => Array.from({ length: 25 }, () => telemetry.mark(shown)),
      [
        {
          markers: Array(20).fill({ name: "shown" }),
          metrics: new Map([["telemetry_sdk.markers_dropped.shown", 5]]),
        },
      ],
    ],
  ])("that %s", async (_, work, expected) => {
    const fixture = setUp();
    fixture.telemetry.traceInteraction({ name: "open", timeoutMs: 9000 }, () => work(fixture));
    // Objects match partially, but arrays must agree in length, so an extra or missing context
    // fails the row.
    expect(await fixture.finish()).toMatchObject(expected);
  });

  it("passes on what its code throws, and records it once", async () => {
    const { telemetry, finish, shown } = setUp();
    // `JSON.parse("{")` throws during the render, so the code that would set the marker is not
    // reached and `markers` stays empty.
    const render = telemetry.render({ marker: shown })(() => JSON.parse("{"));
    // The error passes through three nested spans, for the interaction, the step and the render.
    // All three fail, but the error is listed once.
    expect(() => telemetry.traceInteraction(OPEN, () => telemetry.trace({ name: "step" }, render))).toThrow(
      SyntaxError,
    );
    expect(await finish()).toMatchObject([
      { errors: [{ type: "SyntaxError" }], markers: [], spans: Array(3).fill({ status: "failed" }) },
    ]);
  });

  it("keeps a request that is answered after the page has lost its scope", async () => {
    const { telemetry, sdk, finish } = setUp({ traceSampleRate: 1 });
    const start = () => startHttpRequestSpan(sdk, { name: "GET.design", timeoutMs: undefined });
    // Without an interaction in scope there is nothing to attach a request to, so no span is made.
    expect(start()).toBeUndefined();
    const request = telemetry.traceInteraction(OPEN, start);
    // `traceInteraction` has already returned here. The request span still belongs to its
    // interaction and must be recorded with the 40 ms that pass before it ends.
    vi.advanceTimersByTime(40);
    request?.end();

    const [context] = await finish();
    expect(context?.spans[1]).toMatchObject({ name: "GET.design", status: "ok", durationMs: 40 });
    expect(request?.spanContext()).toMatchObject({ traceId: context?.traceId, traceFlags: 1, th: "0" });
  });
});

it("a page load takes the calls made outside any scope, but no other interaction", async () => {
  const { telemetry, events, finish, errorService, shown } = setUp({ renderMode: "client" });
  // The event is expected to carry `page` as "chrome" in place of "other", and its keys in snake
  // case.
  const properties = { page: "other", navigationCorrelationId: "n1" };
  // The callback is empty, so the scope closes at once. The calls after it reach the page load
  // only through the registered fallback.
  telemetry.tracePageLoad(
    { ...OPEN, name: "load", requiredMarkers: [shown], registerFallbackScope: true, properties },
    () => {},
  );
  // This event is dropped, since `captureTrackEvents` is left out and page loads then record none.
  telemetry.captureTrackEvent(TRACKED);
  // "later" joins the page load, but the interaction inside it is separate: cancelling that one
  // leaves the load running.
  telemetry.trace({ name: "later" }, () => telemetry.traceInteraction(OPEN, telemetry.cancelInteraction));
  telemetry.mark(shown);

  expect(await finish()).toMatchObject([
    { interactionName: "open", status: "cancelled" },
    { interactionName: "load", status: "ok", trackEvents: [], spans: [{ name: "load" }, { name: "later" }] },
  ]);
  // The page load comes second because the cancelled interaction is sent before it.
  expect(JSON.parse(events[1]?.properties ?? "")).toEqual({
    page: "chrome",
    navigation_correlation_id: "n1",
    render_mode: "client",
  });
  // The load is over and no longer serves as a fallback, so this call is reported as misuse
  // instead of throwing. The list holds one message, which shows that the earlier calls outside a
  // scope were accepted.
  telemetry.cancelInteraction();
  expect(errorService.messages).toEqual([
    "Unexpected SDK usage: cancelInteractionEvent: called outside of a traced execution scope",
  ]);
});
