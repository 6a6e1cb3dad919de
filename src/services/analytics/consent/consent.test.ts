/*
 * Checks the bit set of consent categories in both directions, and the privacy preference client
 * against a loopback HTTP server that records the requests it gets.
 */
import { describe, expect, it } from "vitest";
import { startHttpService } from "#services/http/testing/loopback_server.ts";
import { createPrivacyPreferenceService } from "./privacy_preference_service.ts";
import { TrackingConsentCodec } from "./tracking_consent.ts";

// Categories from 32 on lie in the second word: 16 is its bit 4, hence category 36, and `1 << 30`
// there is category 62.
it.each([
  { words: [5], categories: ["functionality", "targeting"] },
  { words: [1 << 25], categories: ["microsoftAdvertising"] },
  { words: [0, 16], categories: ["sensorsData"] },
  { words: [0, 1 << 30], categories: ["pelkoCh3"] },
])("$words is consent to $categories", ({ words, categories }) => {
  const consented = Object.entries(TrackingConsentCodec.decode(words)).filter(([, isOn]) => isOn);
  expect(consented.map(([category]) => category)).toEqual(categories);
  // Only the consented categories go back in. With the refused ones as well, `[5]` would come back
  // as `[5, 0]`.
  expect(TrackingConsentCodec.encode(Object.fromEntries(consented))).toEqual(words);
});

describe("the privacy preference client", () => {
  async function connect(body: object) {
    // A request for the CSRF token gets a token, and any other request gets the body under test.
    const { http, requests } = await startHttpService(({ line }) => ({
      body: line.includes("csrf") ? { A: "t" } : body,
    }));
    return { requests, service: createPrivacyPreferenceService(http) };
  }

  it("puts a user's id in the path, and sends nothing for a malformed one", async () => {
    const { requests, service } = await connect({ C: { A: "B" }, E: "U012345678-" });
    // One character too few, one too many, characters outside the allowed set, and the wrong first
    // letter.
    for (const userId of ["U012345678", "U01234567890", "U../4567890", "B0123456789"]) {
      await expect(service.getPrivacyPreferences({ userId })).rejects.toThrow("invalid argument");
    }
    const response = await service.getPrivacyPreferences({
      userId: "U012345678-",
      includeUserDetails: true,
      includeBrandLevelEligible: false,
    });

    expect(response.preferences.directMarketing).toBe(1);
    // The four rejected calls left no request behind. A true flag is sent as its bare name, a
    // false one with its value.
    expect(requests.map(({ line }) => line)).toEqual([
      "GET /_ajax/privacypreference/privacypreferences/U012345678-?includeUserDetails&includeBrandLevelEligible=false",
    ]);
  });

  it("posts a choice of consent without its envelope", async () => {
    const { requests, service } = await connect({ A: [5] });
    const body = { functionality: true, performance: false, targeting: true, socialMedia: false };

    // The reply has no targeting list, which reads as an empty one.
    expect(await service.addTrackingConsent({ body })).toEqual({ consent: [5], targetingConsent: [] });
    // The token request comes first, so the post is the last one. Refused categories are left out
    // of its body.
    expect(requests.at(-1)).toMatchObject({
      line: "POST /_ajax/privacypreference/trackingconsent/add",
      headers: { "x-pelko-request": "addtrackingconsentapi" },
      body: '{"A":true,"C":true}',
    });
  });
});
