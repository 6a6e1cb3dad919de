/*
 * Exercises the event context against a stub window, and the provider of navigation ids next to
 * it. Most cases build a source from an address plus a few replaced dependencies, and then look at
 * the context it returns. Time is a plain variable that the session stub moves forward, which
 * makes the order of the readings visible. The last test covers the rewriting of serialized event
 * properties.
 */
import { expect, it, vi } from "vitest";
import { uuidV4 } from "#base/ids.ts";
import { AnchoredClock } from "#services/analytics/clock/anchored_clock.ts";
import { BrowserEventContext, type BrowserEventContextDeps } from "./browser_event_context.ts";
import { NavigationCorrelationIdProvider } from "./navigation_correlation_id_provider.ts";

/**
 * Has no user id, so it stands for a signed-out visitor until a test adds one.
 */
const USER = { brandId: "B1", experience: "DESKTOP_APP", locale: "en", organizationId: "O1" };

function createSource(href: string, deps?: Partial<BrowserEventContextDeps>) {
  // The expected referrer has the "secret" segment masked and the token gone.
  const document = { referrer: "https://a.example/design/D1/secret/view?token=1" };
  return new BrowserEventContext({
    commit: "abc",
    experiments: new Map(),
    generateEventId: uuidV4,
    getActiveTraceId: () => undefined,
    userContext: USER,
    window: { document, innerHeight: 40, innerWidth: 900, location: new URL(href) },
    ...deps,
  });
}

// The cases cover a masked path segment with a dropped "ref", a local file whose leading folders
// are cut, the alternative name parameter, and campaigns inside a redirect. In the last one, the
// query already decodes the redirect to "/100%?utm_term=t"; decoding that again fails on the bare
// percent sign, so the text is used as it is.
it.each([
  [
    "https://a.example/design/D1/abc123/edit?utm_source=news&ref=x&gclid=7",
    "/design/D1/*****/edit",
    "?utm_source=news&gclid=7",
    { source: "news" },
  ],
  [
    "file:///Users/ada/dist/renderer/app/dist/renderer/page/index.html?baseBootstrap=%7B%7D",
    "/dist/renderer/page/index.html",
    "",
    undefined,
  ],
  ["https://a.example/?utm_name=spring", "/", "?utm_campaign=spring", { name: "spring" }],
  [
    "https://a.example/?redirect=https%3A%2F%2Fb.example%2F%3Futm_medium%3Dmail%23x",
    "/",
    "?redirect=https%3A%2F%2Fb.example%2F%3Futm_medium%3Dmail%23x&utm_medium=mail",
    { medium: "mail" },
  ],
  [
    "https://a.example/?redirect=%2F100%25%3Futm_term%3Dt",
    "/",
    "?redirect=%2F100%25%3Futm_term%3Dt&utm_term=t",
    { term: "t" },
  ],
])("describes the page %s", async (href, path, search, campaign) => {
  const context = await createSource(href).getEventContext();
  // The expected address is assembled from its parts, which also proves that no fragment is left.
  // For a file address the host is empty.
  const { protocol, host } = new URL(href);
  expect(context.campaign).toEqual(campaign);
  expect(context.page).toEqual({
    path,
    referrer: "https://a.example/design/D1/*****/view",
    search,
    url: `${protocol}//${host}${path}${search}`,
    version: "abc",
  });
});

// Brand and organization are in the user context both times, so the user id alone makes the
// difference.
it("names the team and the organization only for a signed-in user", async () => {
  const contextOf = (userId?: string) =>
    createSource("https://a.example", { userContext: { ...USER, userId } }).getEventContext();
  expect(await contextOf("U1")).toMatchObject({ brandId: "B1", organizationId: "O1", userId: "U1" });
  expect(await contextOf()).toMatchObject({ brandId: undefined, organizationId: undefined });
});

it("takes the time and the trace before it waits for the session, which it can skip", async () => {
  let now = 1000;
  // Both clocks read the same variable, so they advance together.
  const anchoredClock = new AnchoredClock({ now: () => now }, { now: () => now });
  // The fraction shows the rounding to 121.
  anchoredClock.trySetCurrentSkew(120.6);
  const getSessionId = vi.fn(async () => {
    // Had the time or trace been read after the session, they would show 1500 instead of 1000.
    now += 500;
    return { id: "S1", isNewlyGenerated: true };
  });
  const source = createSource("https://a.example", {
    anchoredClock,
    getActiveTraceId: () => `trace-${now}`,
    sessionIdProvider: { getSessionId, clearSessionId: async () => {} },
  });

  expect(await source.getEventContext()).toMatchObject({
    clockSkewMs: 121,
    createdAt: "1970-01-01T00:00:01.000Z",
    isNewSession: true,
    sessionId: "S1",
    traceId: "trace-1000",
  });
  expect(await source.getEventContext({ skipSession: true })).toMatchObject({ sessionId: undefined });
  // The count spans both calls, so the second one did not ask for a session.
  expect(getSessionId).toHaveBeenCalledOnce();
});

it("adds one navigation id to page loads, and leaves other properties alone", async () => {
  // Without a source the id is a random one. It is remembered, which is why asking again below
  // gives the id that was added.
  const provider = new NavigationCorrelationIdProvider();
  const add = (event: string, properties: string) =>
    provider.addToInteractionEventProperties({ event, properties });
  expect(JSON.parse(await add("page_loaded", '{"a":1}'))).toEqual({
    a: 1,
    navigation_correlation_id: await provider.get(),
  });
  // Properties that cannot be parsed come back as they were, and the call does not reject.
  expect(await add("page_loaded", "not JSON")).toBe("not JSON");
  expect(await add("clicked", "{}")).toBe("{}");
});
