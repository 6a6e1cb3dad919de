/*
 * Checks how the routes of a server read links and write addresses. Most cases share one "prod"
 * instance with the default matchers, and those that need other patterns or matchers build their
 * own. The last test takes a switchable instance from having no server to a local one.
 */
import { expect, it } from "vitest";
import { RecordingErrorService } from "#services/errors/testing/recording_error_service.ts";
import { defaultRouteSettings } from "../dynamic_config/default_settings.ts";
import { RegionSwitchableRemoteRoutes, RemoteRoutes } from "./remote_routes.ts";

const BASE = "https://www.pelko.example";
const ID = "DAF1234abcd";
const defaults = { errorService: new RecordingErrorService(), routeSettings: defaultRouteSettings("prod") };
const routes = new RemoteRoutes({ ...defaults, server: "prod" });

it("routes a design's link on the bare domain to its editor", () => {
  expect(routes.getDeeplinkRoute(`https://pelko.example/design/${ID}/secret/edit?ui=x`)).toEqual({
    tab: "EDITOR",
    url: `${BASE}/design/${ID}/secret/edit?ui=x`,
    documentId: ID,
  });
});

// A port, a plain http scheme or a longer host each make a different origin, so those links have
// no route even with a known path. "/design" has none because it does not parse without a base.
it.each([
  [BASE, "HOME"],
  [`${BASE}/account`, "HOME"],
  [`${BASE}/folder/a/b/`, "HOME"],
  [`${BASE}/design/`, "EDITOR"],
  [`${BASE}/design//edit`, undefined],
  [`${BASE}/Account`, undefined],
  [`${BASE}/login`, undefined],
  [`${BASE}:8443/`, undefined],
  ["http://www.pelko.example/", undefined],
  ["https://www.pelko.example.evil.example/", undefined],
  ["/design", undefined],
])("sends %s to %s", (url, tab) => {
  expect(routes.getDeeplinkRoute(url)?.tab).toBe(tab);
});

it("lets the first of the server's patterns decide, in every language", () => {
  const custom = new RemoteRoutes({
    ...defaults,
    server: "prod",
    deeplinkSettings: {
      patterns: [
        { destination: "PROJECTS", path: "/vorlagen/own" },
        { destination: "HOME", path: "/{templates}/**" },
        { destination: "HOME", path: "**" },
      ],
      localizedPathSegments: [{ map: new Map() }, { map: new Map([["templates", "vorlagen"]]) }],
    },
  });
  const isHome = (path: string) => custom.guessIsHomeUrl(BASE + path);
  // "/vorlagen/own" also fits the wider HOME pattern, but PROJECTS claims it first, and a
  // destination other than HOME or EDITOR gives no route.
  expect(["/vorlagen/logos", "/vorlagen/own", "/templates"].map(isHome)).toEqual([true, false, false]);
});

// An empty list counts as no list, so the path "/" of the bare origin is still read as home.
it("keeps to its own patterns while the server sends none", () => {
  const deeplinkSettings = { patterns: [], localizedPathSegments: [] };
  expect(new RemoteRoutes({ ...defaults, deeplinkSettings, server: "prod" }).guessIsHomeUrl(BASE)).toBe(true);
});

// The edit and view links of one design share an id, which is how two tabs are known to show the
// same thing. An address of another origin is reduced to an empty path before matching, so its
// design id is not seen.
it.each([
  [`${BASE}/design/${ID}/edit`, ID],
  [`${BASE}/design/${ID}/key/view`, ID],
  [`${BASE}/design/${ID}/remix`, undefined],
  [`${BASE}/learning/lessons/a-1/view`, "/learning/lessons/a-1/view"],
  [`https://outside.example/design/${ID}/edit`, undefined],
])("gives %s the content id %s", (url, contentId) => {
  expect(routes.getContentId(url)).toBe(contentId);
});

it("passes over a content matcher that captures nothing, which would make all designs one", () => {
  // On "/design/…" the first matcher has no groups and the second matches just "/" with both
  // groups undefined. Joining those would give "" or "/" for every design, so both are passed over
  // and the third supplies the id.
  const contentIdMatchers = ["^/design/", "^/(doc)?/?(deck)?", "^/design/([^/]+)"];
  const routeSettings = { ...defaults.routeSettings, contentIdMatchers };
  const custom = new RemoteRoutes({ ...defaults, routeSettings, server: "prod" });
  expect(custom.getContentId(`${BASE}/design/${ID}/edit`)).toBe(ID);
});

// The matchers see the raw text and not a parsed address, which lets a link without a scheme pass.
// The rejected rows need a literal dot in the host, a single path segment and an anchored start.
it.each([
  ["https://link.pelko.example/a_1", true],
  ["link.pelko.example/a_1", true],
  ["https://linkxpelko.example/a_1", false],
  ["https://link.pelko.example/a/b", false],
  ["https://evil.example/link.pelko.example/a", false],
])("takes %s for a short link: %s", (url, expected) => {
  expect(routes.isShortlinkUrl(url)).toBe(expected);
});

it("skips an invalid matcher, reports it once, and does not pass it on", () => {
  // Its own error service, since the shared one would also count reports from other tests.
  // Matchers are compiled when the server is loaded, so the two lookups below add no further
  // report.
  const errorService = new RecordingErrorService();
  const routeSettings = { ...defaults.routeSettings, shortlinkUrlMatchers: ["(", "^go/"] };
  const custom = new RemoteRoutes({ errorService, routeSettings, server: "prod" });

  expect(["go/1", "stop/1"].map((url) => custom.isShortlinkUrl(url))).toEqual([true, false]);
  expect(custom.shortlinkUrlMatchers).toEqual(["^go/"]);
  expect(errorService.reports).toHaveLength(1);
});

it("writes the link that turns a recording into a design", () => {
  const recording = {
    categoryId: "c",
    doctypeId: "t",
    width: 16,
    height: 9,
    recordingId: "7",
    title: "My demo",
  };
  expect(routes.getUploadAndCreateRecordingUrl(recording)).toBe(
    `${BASE}/design?create&type=t&category=c&strategy=background&title=My%20demo&videoWidth=16&videoHeight=9&videoKey=upload_pelko_recording_7&resizePageToDimensions`,
  );
});

it("answers only the security policy's questions until it has a server", () => {
  const switchable = new RegionSwitchableRemoteRoutes(defaults);
  // The first text does not parse as an address and must give false, not throw, whether or not
  // there is a server.
  const judge = () => ["no address", "http://localhost:8080"].map((text) => switchable.isServiceUrl(text));
  expect(judge()).toEqual([false, false]);
  expect([switchable.maybeBaseUrl, switchable.downloadServerUrlOrigins.size]).toEqual([undefined, 0]);
  // This getter needs the route table, which throws while no server is loaded.
  expect(() => switchable.settingsUrl).toThrow("invalid state");

  switchable.setServer("localhost-sde");
  expect(judge()).toEqual([false, true]);
  expect(switchable.guessIsHomeUrl("http://localhost:8080/")).toBe(true);
  // Two local origins plus 20 distinct ones that pair a deployment's domain with a download
  // subdomain.
  expect(switchable.downloadServerUrlOrigins.size).toBe(22);
});
