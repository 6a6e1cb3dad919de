/*
 * Runs the plugin with the real loader and a real consent store, and replaces just the library by
 * functions that log their calls. Since fetching is logged in the same list, the tests can check
 * the order across the whole path: consent, fetch, setup, naming the user, events. The conversion
 * of properties is also tested on its own.
 */
import { expect, it } from "vitest";
import { NetworkStatus } from "#schemas/api/analytics/device_context.ts";
import { RecordingErrorService } from "#services/errors/testing/recording_error_service.ts";
import { clientEvent } from "../../testing/client_events.ts";
import { createConsent } from "../../testing/consent.ts";
import { SensorsDataLoader } from "./sensors_data_loader.ts";
import { SensorsDataPlugin } from "./sensors_data_plugin.ts";
import { toSensorsDataProperties } from "./sensors_data_properties.ts";

function setUp({ sensorsData = true, whileFetching = () => {} } = {}) {
  const calls: unknown[][] = [];
  const consent = createConsent({ sensorsData });
  const operations = ["use", "identify", "login", "logout", "registerPage", "track"];
  // One loader serves all plugins of a setup, so a second plugin without a user stands for the
  // same page after a sign-out.
  const loader = new SensorsDataLoader({
    anonymousId: "anon",
    consentSource: consent.store,
    fetchSdk: async () => {
      calls.push(["fetch"]);
      // Runs after load has checked the consent once and before it checks again, which is the gap
      // that a test wants to reach.
      whileFetching();
      return Object.fromEntries(
        operations.map((name) => [name, (...args: unknown[]) => calls.push([name, ...args])]),
      );
    },
  });
  const location = { search: "?utm_source=news&utm_term=" };
  const createPlugin = (userId?: string) =>
    SensorsDataPlugin.create({ errorService: new RecordingErrorService(), loader, location, userId });
  return { calls, consent, createPlugin };
}

// "a-b" and "a.b" both become a_b, and the later value, 2, wins. A numeric page keeps its name,
// but the text "2" moves to page_string. As the list b does not start with a text, its elements
// become JSON: "1" and '{"c":2}'.
it.each([
  [{ name: "x", a: null, "a-b": 1, "a.b": 2 }, { a_b: 2 }],
  [{ page: 3 }, { page: 3 }],
  [
    { page: "2", "page-id": 5 },
    { page_string: "2", page_id: 5 },
  ],
  [
    { a: ["x"], b: [1, { c: 2 }], d: [], e: { f: 1, g: null } },
    { a: ["x"], b: ["1", '{"c":2}'], d: [], e: '{"f":1}' },
  ],
])("sends %j as %j", (properties, expected) => {
  const event = clientEvent("clicked", properties, { locale: "en" });
  const deviceContext = { ...event.deviceContext, network: { status: NetworkStatus.ONLINE } };
  expect(toSensorsDataProperties({ ...event, deviceContext })).toStrictEqual({
    locale: "en",
    network: '{"status":"online"}',
    ...expected,
  });
});

it("starts with the consent, names the user before any event, and forgets one who signs out", async () => {
  const { calls, consent, createPlugin } = setUp({ sensorsData: false });
  const plugin = createPlugin("U1");
  // Without consent the library is not even fetched, and this event does not turn up later either.
  await plugin.track(clientEvent("refused"));
  expect(calls).toEqual([]);

  // The store has to change first, because updateConsent takes no consent but makes the loader ask
  // the store.
  consent.change({ sensorsData: true });
  plugin.updateConsent();
  await plugin.track(clientEvent("page_visited", { page_name: "home" }, { page: { path: "/" } }));
  await createPlugin().track(clientEvent("signed_out"));
  // Fetch and setup appear once for both plugins. The empty utm_term is gone, and toEqual
  // overlooks page properties that are undefined, such as the referrer.
  expect(calls).toEqual([
    ["fetch"],
    ["use", "SensorsChannel"],
    ["identify", "anon", true],
    ["login", "U1"],
    ["registerPage", { path: "/", title: "", utm_source: "news" }],
    ["track", "page_visit", {}],
    ["logout", true],
    ["track", "signed_out", {}],
  ]);
});

it("tells the library nothing when the consent is withdrawn while it loads", async () => {
  // Naming the user starts the fetch, and the second look at the consent then withholds the
  // library. The event finds the consent gone before any fetch.
  const { calls, consent, createPlugin } = setUp({ whileFetching: (): void => consent.change({}) });
  await createPlugin("U1").track(clientEvent("clicked"));
  expect(calls).toEqual([["fetch"]]);
});

it("forgets a user who signs out while the library loads", async () => {
  const { calls, createPlugin } = setUp();
  // Not awaited on purpose: the login is still pending when the next plugin, which has no user,
  // asks for a logout.
  createPlugin("U1");
  await createPlugin().track(clientEvent("signed_out"));
  expect(calls.slice(-2)).toEqual([
    ["logout", true],
    ["track", "signed_out", {}],
  ]);
});
