/*
 * Exercises the HTTP client of pages in a browser, over both the fetch and the XHR engine, against
 * the test service. Before each test, a nearly blank page of another origin loads the built probe,
 * which sets `httpProbe`, and the browser gets a session cookie for the service. The tests call
 * the probe through `page.evaluate` and compare its answers with the requests that the service has
 * recorded.
 */
import { expect } from "@playwright/test";
import { html, json } from "#dev/service/http/reply.ts";
import { BASE_URL } from "#dev/service/service.ts";
import { test } from "#e2e/service_in_browser.ts";

const ECHO_URL = `${BASE_URL}/echo`;

test.beforeEach(async ({ page, service }) => {
  service.route("/echo", () => json({ A: 1 }));
  // Like a local page, this one has another origin than the service.
  service.route("GET /probe", () => html("<title>Probe</title>"));
  await page.goto("https://local.pelko.example/probe");
  // Comes after the navigation, which would replace the page's globals and take `httpProbe` with
  // them.
  await page.addScriptTag({ path: "out/http_probe_page/index.js" });
  await page.context().addCookies([{ name: "session", value: "1", url: BASE_URL }]);
});

// The engine's name is also the key into `httpProbe.clients` and `httpProbe.engines`, and part of
// the expected time-out message.
for (const engine of ["fetch", "xhr"] as const) {
  test.describe(`over ${engine}`, () => {
    test("two concurrent posts fetch one CSRF token, and a 418 renews it", async ({ page, service }) => {
      const postTwice = () =>
        page.evaluate(
          (name) => Promise.all([1, 2].map((A) => httpProbe.clients[name].post("/ae/v2/create", { A }))),
          engine,
        );

      expect(await postTwice()).toEqual([{}, {}]);
      expect(service.requests("/_ajax/csrf3/ae")).toHaveLength(1);

      service.state.csrfTokens.clear();
      expect(await postTwice()).toEqual([{}, {}]);
      expect(service.requests("/_ajax/csrf3/ae")).toHaveLength(2);
      // Six posts for four calls: two in the first round, then two refused for their old token and
      // the same two sent again with the new one.
      expect(service.requests("POST /_ajax/ae/*")).toHaveLength(6);
      // The client sends the cookie along to another origin, whereas the bare engine in the next
      // test leaves it behind.
      expect(service.requests("POST /_ajax/ae/*").at(-1)?.headers.cookie).toBe("session=1");
    });

    test("a failing status is an answer, and cookies and empty headers stay behind", async ({
      page,
      service,
    }) => {
      service.failWith("/echo", 500);
      const answer = await page.evaluate(
        async ({ name, url }) => {
          const response = await httpProbe.engines[name].requestBlob({
            method: "GET",
            url,
            headers: { "x-pelko-app": undefined },
          });
          return [response.status, response.body.type, response.getResponseHeader("etag")];
        },
        { name: engine, url: ECHO_URL },
      );

      expect(answer).toEqual([500, expect.stringContaining("json"), null]);
      const [request] = service.requests("/echo");
      expect(request?.headers).not.toHaveProperty("cookie");
      // Handed to the browser as it is, an undefined value would go out as the text "undefined".
      expect(request?.headers).not.toHaveProperty("x-pelko-app");
    });

    test("a time-out, an abort and an outage each fail in their own way", async ({ page, service }) => {
      // The failure is turned into text inside the page, which gives the error's name and message
      // in one string, as in "Error: cancelled".
      const failureOf = (options: { timeout?: number; abort?: boolean }) =>
        page.evaluate(
          ({ name, url, timeout, abort }) => {
            const controller = new AbortController();
            const result = httpProbe.engines[name].requestText({
              method: "GET",
              url,
              timeout,
              signal: controller.signal,
            });
            // The abort follows in the same turn as the request, and its reason is the very error
            // that the caller has to receive.
            if (abort) controller.abort(new Error("cancelled"));
            return result.catch(String);
          },
          { name: engine, url: ECHO_URL, ...options },
        );

      // With the answer held back, nothing but the time-out or the abort can end the next two
      // requests.
      service.hold("/echo");
      expect(await failureOf({ timeout: 20 })).toBe(`TimeoutError: ${engine}Engine: Timeout`);
      expect(await failureOf({ abort: true })).toBe("Error: cancelled");
      service.setOutage(true);
      // Here the engines differ: the XHR engine words its own error, while the fetch engine passes
      // on the browser's.
      expect(await failureOf({})).toBe(
        engine === "xhr" ? "Error: xhr internal error" : "TypeError: Failed to fetch",
      );
    });
  });
}

test("an upload reports its progress", async ({ page }) => {
  const sent = await page.evaluate(async (url) => {
    let bytes = 0;
    await httpProbe.engines.xhr.requestText({
      method: "POST",
      url,
      body: "x".repeat(5000),
      onUploadProgress: ({ loaded }) => {
        // Each report overwrites the one before, so the last one counts: 5000 characters of one
        // byte each make 5000 bytes.
        bytes = loaded;
      },
    });
    return bytes;
  }, ECHO_URL);
  expect(sent).toBe(5000);
});

test("a page is offline while the service is out of reach, and online on any answer", async ({
  page,
  service,
}) => {
  const status = () => page.evaluate(() => httpProbe.offlineStatus());
  // This first call installs the store, so it has to come before the outage and the event.
  expect(await status()).toBe("ONLINE");

  service.setOutage(true);
  await page.evaluate(() => dispatchEvent(new Event("offline")));
  await expect.poll(status).toBe("OFFLINE");

  // Set before the outage ends, so that the first answer to get through is already a 500. Even
  // that must count as online.
  service.failWith("/_online", 500);
  service.setOutage(false);
  await expect.poll(status).toBe("ONLINE");
});
