/*
 * Checks the rules for which pages may run marketing scripts, and what the ad signal plugin sends.
 * The plugin runs against a cookie string and an HTTP client made up here, whose post collects the
 * bodies, so the expectations show the encoded request with its short keys.
 */
import { expect, it } from "vitest";
import { TrackingConsentCodec } from "#services/analytics/consent/tracking_consent.ts";
import type { HttpClient } from "#services/http/web_service.ts";
import { CookieStore } from "../../cookie_store.ts";
import { clientEvent } from "../../testing/client_events.ts";
import { AdSignalEnrichmentPlugin } from "./ad_signal_enrichment_plugin.ts";
import { allowsSignalsGateway, allowsTagManager } from "./deployment_rules.ts";

const webOrigin = "https://www.pelko.example";

// Empty segments are skipped, so //settings counts as settings. pt_br is taken for a locale and
// the next segment decides, while help is too long for one and decides itself.
it.each([
  { address: "/templates", tags: true, signals: true },
  { address: "//settings/team", tags: false, signals: false },
  { address: "/?embed", tags: false, signals: false },
  { address: "/pt_br/design/D1", tags: true, signals: false },
  { address: "/help/design", tags: true, signals: true },
  { address: "/?BrandAccessToken=1", tags: true, signals: false },
  { address: ".evil.example/", tags: true, signals: false },
  { address: "/", referrer: `${webOrigin}/settings`, tags: true, signals: false },
])("decides which scripts may run at $address $referrer", ({ address, referrer = "", tags, signals }) => {
  // Joined as text, so that ".evil.example/" lengthens the host name and gives another origin.
  const page = new URL(webOrigin + address);
  expect([allowsTagManager(page), allowsSignalsGateway(page, { referrer, webOrigin })]).toEqual([
    tags,
    signals,
  ]);
});

async function adSignalsOf(name: string, { cookie = "", deviceId = "device", gtm = true, targeting = true }) {
  const bodies: unknown[] = [];
  const unused = () => Promise.reject(new Error("unused"));
  const post: HttpClient["post"] = async (_url, body) => ({ A: bodies.push(body) });
  const plugin = new AdSignalEnrichmentPlugin(
    { cookies: new CookieStore({ cookie }), httpService: { delete: unused, get: unused, post } },
    { ...TrackingConsentCodec.decode([]), gtm, targeting },
  );
  const event = clientEvent(name, {}, { eventId: "event", userId: "user" });
  await plugin.track({ ...event, deviceContext: { ...event.deviceContext, device: { id: deviceId } } });
  return bodies;
}

it("sends the advertisers' cookies with a conversion", async () => {
  // The first _fbc counts, with the = inside its value. FPGCLDC has too few fields and FPGCLAG a
  // bare k, so only FPGCLAW yields a click id.
  const cookie = "_fbc=a=b; _fbc=second; FPGCLAW=2.1.i9$kAbc; FPGCLDC=2.kAbc; FPGCLAG=2.1.k$i9";
  expect(await adSignalsOf("design_opened", { cookie })).toEqual([
    { A: [{ "A?": "D", A: "user", B: "device", C: "event", E: "a=b", H: "Abc" }] },
  ]);
});

// Lacking one consent or the device id is enough to send nothing.
it.each([
  ["design_opened", { gtm: false }],
  ["design_opened", { targeting: false }],
  ["design_opened", { deviceId: "" }],
  ["login_success", {}],
  ["tab_opened", {}],
])("sends no ad signal for %s with %j", async (name, circumstances) => {
  expect(await adSignalsOf(name, circumstances)).toEqual([]);
});
