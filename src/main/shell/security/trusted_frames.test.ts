/*
 * Checks which frames the rule trusts, using plain objects that hold just the members it reads.
 * The first rule comes from the fixture's routes, and the second adds a test page to them.
 */
import { expect, it } from "vitest";
import { createFoundationFixture } from "#main/foundation/testing/foundation_fixture.ts";
import { createFrameRule } from "./trusted_frames.ts";

const BASE = "https://www.pelko.example";
const TEST_PAGE = "http://localhost:8080/harness/kivo";
const LOCAL_PAGE = "file:///app/dist/renderer/desktop_chrome_v2/index.dynamic_locale.html?locale=en";

const { remoteRoutes } = await createFoundationFixture();
const isTrusted = createFrameRule(remoteRoutes);
/**
 * The origin can be given separately because it does not always follow from the address, as with
 * blank or sandboxed documents. The default is evaluated just when it is omitted, so the row with
 * an empty address does not throw here.
 */
const frameAt = (url: string, origin = new URL(url).origin) => ({
  isDestroyed: () => false,
  origin,
  parent: null,
  url,
});

// Some rows differ in one respect alone: the blank documents share an address but not an origin,
// and the two files share an origin but not an address. Neither value would be enough by itself.
it.each([
  ["the service", frameAt(`${BASE}/design/D1/edit`), true],
  ["a local page", frameAt(LOCAL_PAGE, "file://"), true],
  ["another file", frameAt("file:///app/dist/renderer/other.html", "file://"), false],
  ["a namesake", frameAt(`${BASE}.evil.example/`), false],
  [
    "a website with a local page's path",
    frameAt(LOCAL_PAGE.replace("file://", "https://evil.example")),
    false,
  ],
  ["a sandboxed document of the service", frameAt(`${BASE}/upload.html`, "null"), false],
  ["a blank document that the service has made", frameAt("about:blank", BASE), true],
  ["a blank document that another page has made", frameAt("about:blank", "https://evil.example"), false],
  ["a frame of the service within a page", { ...frameAt(BASE), parent: {} }, false],
  ["a frame that has shown nothing yet", frameAt("", "null"), false],
  ["a frame that is gone", { ...frameAt(BASE), isDestroyed: () => true }, false],
  ["a sender that has navigated away", null, false],
  ["the test page, in a build without one", frameAt(TEST_PAGE), false],
])("judges %s", (_, frame, expected) => {
  expect(isTrusted(frame)).toBe(expected);
});

it("trusts the test page of a build that has one", () => {
  // The test page is compared by origin, so `localhost:9090` is refused for its port alone, while
  // the service stays trusted beside it.
  const rule = createFrameRule({
    isServiceUrl: (address) => remoteRoutes.isServiceUrl(address),
    kivoServicesPageUrl: TEST_PAGE,
  });
  expect([TEST_PAGE, BASE, "http://localhost:9090/"].map((url) => rule(frameAt(url)))).toEqual([
    true,
    true,
    false,
  ]);
});
