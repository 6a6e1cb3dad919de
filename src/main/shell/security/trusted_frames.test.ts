import { expect, it } from "vitest";
import { createFrameRule } from "./trusted_frames.ts";

const BASE = "https://www.pelko.example";
const TEST_PAGE = "http://localhost:8080/harness/kivo";
const LOCAL_PAGE = "file:///app/dist/renderer/desktop_chrome_v2/index.dynamic_locale.html?locale=en";

const isTrusted = createFrameRule({ kivoServicesPageUrl: undefined, maybeBaseUrl: BASE });
const frameAt = (url: string, origin = new URL(url).origin) => ({
  isDestroyed: () => false,
  origin,
  parent: null,
  url,
});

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
  ["a frame of the service within a page", { ...frameAt(BASE), parent: {} }, false],
  ["a frame that has shown nothing yet", frameAt("", "null"), false],
  ["a frame that is gone", { ...frameAt(BASE), isDestroyed: () => true }, false],
  ["a sender that has navigated away", null, false],
  ["the test page, in a build without one", frameAt(TEST_PAGE), false],
])("judges %s", (_, frame, expected) => {
  expect(isTrusted(frame)).toBe(expected);
});

it("trusts the test page of a build that has one, and the service once its region is chosen", () => {
  const routes: { kivoServicesPageUrl: string; maybeBaseUrl: string | undefined } = {
    kivoServicesPageUrl: TEST_PAGE,
    maybeBaseUrl: undefined,
  };
  const isTrusted = createFrameRule(routes);
  expect([isTrusted(frameAt(TEST_PAGE)), isTrusted(frameAt(BASE))]).toEqual([true, false]);
  routes.maybeBaseUrl = BASE;
  expect(isTrusted(frameAt(BASE))).toBe(true);
});
