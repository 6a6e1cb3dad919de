/*
 * Checks the development service from inside a real browser page: sign-in and designs, the
 * cross-origin API, the switches that make requests fail, and the link between a page and its
 * host. Requests outside normal navigation go through fetchIn, so the browser's own cookies and
 * origin rules apply to them. The tests then compare what the page received with the cookies it
 * holds or with what the service recorded. Several steps depend on order, because a switch or a
 * listener must be in place before the request that it is to affect.
 */
import { expect, type Page } from "@playwright/test";
import { signedInCookies } from "#dev/service/cookies.ts";
import { TEAMS, USERS } from "#dev/service/data/accounts.ts";
import { json } from "#dev/service/http/reply.ts";
import { callHost, hostOffers, openHostChannel } from "#dev/service/page_host.ts";
import { BASE_URL } from "#dev/service/service.ts";
import { test } from "#e2e/service_in_browser.ts";

// Both settings come back in the flags answer that is checked below: false appears as version
// 9999.0.0 under j, and the string 1.42 appears unchanged under BG.
test.use({ serviceOptions: { flags: { ENABLE_RECORDING: false, ENABLE_BATCH_DOWNLOAD: "1.42" } } });

function fetchIn(
  page: Page,
  path: string,
  init: { method?: string; headers?: Record<string, string>; body?: string } = {},
) {
  // Only serialisable values cross between the test and the page, so the request goes in as one
  // plain object and the Response is reduced to its status and text there. The URL is absolute
  // because the page may be on another origin, where credentials must be asked for explicitly.
  return page.evaluate(
    async (request) => {
      const response = await fetch(request.url, { credentials: "include", ...request.init });
      return { status: response.status, text: await response.text() };
    },
    { url: BASE_URL + path, init },
  );
}

/**
 * The cookie's value is JSON in base64. Without the cookie the result is undefined rather than an
 * error.
 */
async function activeUser(page: Page) {
  const cookie = (await page.context().cookies()).find(({ name }) => name === "PQU");
  return cookie && JSON.parse(atob(cookie.value));
}

test("signing in, switching team and signing out change the cookies and the designs", async ({ page }) => {
  await page.goto("/");
  await page.getByRole("button", { name: "Continue as Theo Okafor" }).click();
  await expect(page.getByRole("link", { name: "Mission briefing" })).toBeVisible();
  expect(await activeUser(page)).toEqual({ A: USERS.theo.id, B: TEAMS.orbit.id });

  await page.getByRole("button", { name: TEAMS.choir.name }).click();
  await expect(page.getByRole("link", { name: "Winter concert" })).toBeVisible();
  // A refused switch must leave the cookie alone, so the next line still finds the team chosen
  // before.
  expect((await fetchIn(page, `/login/switch?brand=${TEAMS.bakery.id}`)).status).toBe(403);
  expect(await activeUser(page)).toEqual({ A: USERS.theo.id, B: TEAMS.choir.id });

  await page.getByRole("button", { name: "Sign out" }).click();
  await expect(page).toHaveTitle("Sign in");
  expect((await page.context().cookies()).map(({ name }) => name)).toEqual(["PDI"]);
});

test("a new design objects to unloading until it is saved, and is then listed", async ({ page }) => {
  await page.context().addCookies(signedInCookies());
  await page.goto("/design?create&width=2&height=1&units=in");
  // An inch is 96 CSS pixels: 2 × 96 = 192 and 1 × 96 = 96.
  await expect(page.getByText("Custom size · 192 × 96 px")).toBeVisible();
  // Browsers ask before unloading only once the user has interacted with the page, and fill alone
  // is no such interaction.
  await page.getByLabel("Title").click();
  await page.getByLabel("Title").fill("</script> & co");

  // Listening starts before the reload, so the question cannot be missed. Dismissing it means
  // staying, which keeps the unsaved design for the steps below.
  const dialog = page.waitForEvent("dialog");
  await Promise.all([page.evaluate(() => location.reload()), dialog.then((question) => question.dismiss())]);

  await page.getByRole("button", { name: "Save" }).click();
  await expect(page.getByText("All changes saved")).toBeVisible();
  await page.goto("/");
  await expect(page.getByRole("link", { name: "</script> & co" })).toBeVisible();
});

test("the API speaks to other origins, prefixes its answers and checks CSRF tokens", async ({
  page,
  service,
}) => {
  await page.goto("https://elsewhere.example/_online");
  const plain = { "x-pelko-accept-prefix": "no-prefix" };
  const flags = "/_ajax/env/v3/flags?projection=DESKTOP";
  const { text } = await fetchIn(page, flags, { headers: plain });
  expect(JSON.parse(text)).toEqual({ B: { j: "9999.0.0", l: "0.0.0", 6: "0.0.0", BG: "1.42" } });
  // The prefix keeps the answer from being parsed as JSON or run as a script. What follows it must
  // equal the plain answer character for character.
  expect((await fetchIn(page, flags)).text).toBe(`'"])}while(1);</x>//${text}`);

  const tokenOf = async (name: string) =>
    JSON.parse((await fetchIn(page, `/_ajax/csrf3/${name}`, { headers: plain })).text).A;
  const post = async (token: string) => {
    const headers = { "content-type": "application/json", "x-csrf-token": token };
    return (await fetchIn(page, "/_ajax/ae/v2/create", { method: "POST", headers, body: '{"A":1}' })).status;
  };
  const token = await tokenOf("ae");
  // The posts run one after another: no token gives 403, a token issued for another name gives
  // 418, and the matching one gives 200.
  expect([await post(""), await post(await tokenOf("designspec")), await post(token)]).toEqual([
    403, 418, 200,
  ]);
  service.state.csrfTokens.clear();
  expect(await post(token)).toBe(418);
  // Refused posts are recorded too: three from above and one after the tokens were cleared.
  expect(service.requests("POST /_ajax/ae/*").map((request) => request.json)).toEqual(
    Array(4).fill({ A: 1 }),
  );
});

test("switches fail, hold and cut off requests until they are undone", async ({ page, service }) => {
  await page.goto("/_online");
  const status = async () => (await fetchIn(page, "/_online")).status;

  service.failWith("/_online", 503, 2);
  // The count of 2 is used up by the first two requests, so the third gets through.
  expect([await status(), await status(), await status()]).toEqual([503, 503, 200]);

  service.clearRequests();
  let answer = "early";
  // The handler reads the variable when it runs, not when it is registered. That shows whether a
  // held request is handled before or after its release.
  const removeRoute = service.route("GET /_online", () => json(answer));
  const release = service.hold("/_online");
  const held = fetchIn(page, "/_online");
  // The request must have arrived before the answer changes, or "late" would not prove that it was
  // held.
  await expect.poll(() => service.requests("/_online")).toHaveLength(1);
  answer = "late";
  release();
  expect((await held).text).toBe('"late"');
  removeRoute();

  service.setOutage(true);
  await expect(page.reload()).rejects.toThrow("ERR_CONNECTION_RESET");
  service.setOutage(false);
  // The whole navigation is retried, so an attempt that still throws does not fail the test.
  await expect(async () => expect(await (await page.goto("/_online"))?.text()).toBe("online")).toPass();
});

test("pages connect to a host, report that they are drawn, and carry calls and channels", async ({
  page,
}) => {
  // An init script runs before the page's own scripts, so the page finds the bridge when it first
  // looks for it.
  await page.addInitScript(() => {
    const calls: string[] = [];
    const answers: Record<string, object> = {
      getCapabilities: { data: { A: { F: { A: "AppHostService", C: "broadcastRenderComplete" } } } },
      broadcastRenderComplete: { data: {} },
      getCalls: { d: "elsewhere", elsewhere: { calls } },
    };
    const requestMessagePort = (token: string) => {
      const { port1: port, port2 } = new MessageChannel();
      port.onmessage = ({ data: sent }) => {
        calls.push(sent.c ?? sent["A?"]);
        const answer = answers[sent.c] ?? { b: "D", c: "No such method." };
        // The answer is spread last, so it can replace d, which names the field that holds the
        // result. For getCalls that field is "elsewhere" instead of "data".
        if (sent["A?"] === "K") port.postMessage({ "A?": "L", a: sent.a, d: "data", ...answer });
        if (sent["A?"] === "S") port.postMessage({ "A?": "T", a: sent.a, b: "channel" });
        // Channel messages go back with only d changed, which is how the echo and the completion
        // reach the page.
        if (sent["A?"] === "U" || sent["A?"] === "V") port.postMessage({ ...sent, d: "C" });
      };
      postMessage(token, origin, [port2]);
    };
    Object.assign(window, { ElectronBridge: { requestMessagePort, onPageBuildIdentityReady() {} } });
  });
  await page.goto("/");

  // "R" stands for a message without a method name. getCalls lists itself because each message is
  // logged before it is answered.
  expect(await callHost(page, "EchoService.getCalls")).toEqual({
    calls: ["R", "getCapabilities", "broadcastRenderComplete", "getCalls"],
  });
  expect(await hostOffers(page, "AppHostService.relaunch")).toBe(false);
  await expect(callHost(page, "AppHostService.relaunch")).rejects.toThrow(
    "METHOD_NOT_FOUND: No such method.",
  );

  const channel = await openHostChannel(page, "EchoService.connectEcho");
  await channel.send({ A: "one" });
  await channel.complete();
  await expect.poll(channel.ended).toBe("complete");
  expect(await channel.received()).toEqual([{ A: "one" }]);
});
