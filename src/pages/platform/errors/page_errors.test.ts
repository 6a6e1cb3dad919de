/*
 * Checks the page's error handling in three places without starting the SDK: what is captured for
 * a report, what is removed from addresses, and how refused requests are grouped. The cases call
 * the functions and integrations directly with small hand-made events.
 */
import { describe, expect, it } from "vitest";
import { RateSampledError } from "#services/errors/sampled_error.ts";
import { CustomFingerprintingIntegration } from "./integrations/custom_fingerprinting.ts";
import { normalizeReportedErrors } from "./normalize_reported_errors.ts";
import { normalizeFrame, redactRequestUrl, UrlScrubberIntegration } from "./scrubbing.ts";

describe("what a report captures", () => {
  it("is a prefixed copy of each error of an aggregate, with its name, cause and rate", () => {
    // The empty message brings out the placeholder text, and the second error shows that members
    // beyond the message survive the copying.
    const inner = [new DOMException("", "AbortError"), new RateSampledError("rare", 0.1, { cause: 7 })];
    const { values } = normalizeReportedErrors(new AggregateError(inner), { errorMessagePrefix: "Saving:" });
    expect(values).toMatchObject([
      { name: "AbortError", message: "Saving: [no message on error]" },
      { message: "Saving: rare", sampleRate: 0.1, cause: 7 },
    ]);
    // The prefix went onto the copy, so the caller's error still has its own text.
    expect(inner[1]?.message).toBe("rare");
  });

  // A message that already begins with the prefix sends the error back as it is, and the flag
  // tells the caller.
  it("is never prefixed twice", () => {
    const error = new Error("Saving: failed");
    expect(normalizeReportedErrors(error, { errorMessagePrefix: "Saving:" })).toEqual({
      values: [error],
      hasPrefixCollision: true,
    });
  });
});

describe("what is scrubbed", () => {
  // In turn: our API keeps its path but not its query, another page of ours keeps only its origin,
  // a foreign host does so even with an API path, and a local file leaves nothing.
  it.each([
    ["https://www.pelko.example/_ajax/designs?token=t", "https://www.pelko.example/_ajax/designs"],
    ["https://www.pelko.example/design/D1/edit", "https://www.pelko.example/"],
    ["https://other.example/_ajax/x", "https://other.example/"],
    ["file:///Users/ada/dist/renderer/page.html?pageBootstrap=secret", ""],
  ])("%s becomes %j", (url, scrubbed) => {
    const { processEvent } = UrlScrubberIntegration({
      allowUrls: ["pelko.example"],
      location: { protocol: "file:", host: "" },
    });
    // One address goes in through both doors, the breadcrumb and the request. The cookie vanishes
    // because only two named headers are carried over.
    const event = processEvent({
      breadcrumbs: [{ type: "http", data: { url } }],
      request: { url, headers: { Cookie: "secret" } },
    });
    expect(event).toEqual({
      breadcrumbs: [{ type: "http", data: { url: scrubbed } }],
      request: { url: scrubbed, headers: {} },
    });
  });

  it("includes a design's sharing secret, and the path and query of a local frame", () => {
    expect(redactRequestUrl({ url: `https://a.example/design/D1/${"s".repeat(22)}/edit?x` }).url).toBe(
      "https://a.example/design/D1/<REDACTED>/edit",
    );
    // Backslashes become slashes first, so a Windows path is cut at the same place as others, and
    // the user's folder goes.
    expect(
      normalizeFrame({ filename: "C:\\Users\\ada\\dist\\renderer\\page\\index.html?token=t" }).filename,
    ).toBe("app:///dist/renderer/page/index.html");
  });
});

it("groups refused requests by their endpoint, and samples them", () => {
  // The query is cut, the eleven characters of "DAbcdefghij" become an id and 12 a number, while
  // "designs" is too short to be replaced.
  const event = CustomFingerprintingIntegration().processEvent(
    { message: "HTTP not found on: /_ajax/designs/DAbcdefghij/pages/12?x=1" },
    {},
  );
  expect(event).toMatchObject({
    fingerprint: ["http-404", "/_ajax/designs/<ID>/pages/<NUM>"],
    tags: { customSampleRate: "0.01" },
  });
});
