// The outside marketing services, as far as a page can tell. Their scripts only note what is done to them.

import { createHash } from "node:crypto";
import { content, json } from "../http/reply.ts";
import type { Routes } from "../http/router.ts";

/** The window's list of what the scripts have noted: [service, operation, ...arguments]. */
export const OUTSIDE_CALLS = "outsideCalls";

/** With operations, the script is a library that stands on the window under the service's name. */
function fakeScript(name: string, operations: string[] = []): string {
  return `(() => {
    const note = (operation) => (...args) => void (window.${OUTSIDE_CALLS} ??= []).push(["${name}", operation, ...args]);
    const operations = ${JSON.stringify(operations)};
    note("load")(window.${name}?.para);
    if (operations.length > 0) window.${name} = Object.fromEntries(operations.map((name) => [name, note(name)]));
  })();`;
}

const MESSAGING_LIBRARY = fakeScript("braze", [
  "initialize",
  "changeUser",
  "openSession",
  "wipeData",
  "destroy",
]);
const ANALYTICS_LIBRARY = fakeScript("sa", ["use", "identify", "login", "logout", "registerPage", "track"]);

function pin(url: string, source: string) {
  return { url, integrity: `sha384-${createHash("sha384").update(source).digest("base64")}` };
}

/** The build settings that lead here. */
export const MARKETING_SETTINGS = {
  baiduOrigin: "https://tracker.example",
  brazeEndpoint: "api.messaging.example",
  brazeSdk: pin("https://messaging.example/sdk.js", MESSAGING_LIBRARY),
  optimizely: { origin: "https://experiments.example", entityIds: { signup_completed: "10000000002" } },
  sensorsDataSdk: pin("https://sensors.example/sdk.js", ANALYTICS_LIBRARY),
  tagManagerOrigin: "https://tags.example",
  webOrigin: "https://www.pelko.example",
};

const script = (source: string) => () => content("text/javascript; charset=utf-8", source);

export const marketingRoutes = (): Routes => ({
  [`GET ${MARKETING_SETTINGS.baiduOrigin}/hm.js`]: script(fakeScript("baidu")),
  [`GET ${MARKETING_SETTINGS.brazeSdk.url}`]: script(MESSAGING_LIBRARY),
  [`POST ${MARKETING_SETTINGS.optimizely.origin}/v1/events`]: () => ({ status: 204 }),
  [`GET ${MARKETING_SETTINGS.sensorsDataSdk.url}`]: script(ANALYTICS_LIBRARY),
  [`GET ${MARKETING_SETTINGS.tagManagerOrigin}/gtm.js`]: script(fakeScript("gtm")),
  "GET /kq7xm2vd/init.js": script(fakeScript("meta")),
  "POST /kq7xm2vd/diagnostics/:failure": () => ({ status: 204 }),
  "POST /_ajax/adsignal": () => json({ A: 1 }),
});
