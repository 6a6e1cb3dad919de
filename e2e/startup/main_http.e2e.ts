/*
 * Runs the main process's HTTP client inside the application, started as the `http_probe` program,
 * against the test service. The calls go through `mainProbe` by way of `app.evaluate`, and the
 * service's record of requests shows what was sent.
 */
import { once } from "node:events";
import { createServer } from "node:net";
import { isObject } from "#base/guards.ts";
import { expect, test } from "#e2e/fixtures.ts";

test.use({ appOptions: { program: "http_probe" } });

/**
 * Port 0 lets the system pick a free port, and closing the server leaves nothing listening there.
 * The address is read before the close, since a closed server has none.
 */
async function findDeadPort(): Promise<unknown> {
  const server = createServer().listen(0, "127.0.0.1");
  await once(server, "listening");
  const address = server.address();
  await once(server.close(), "close");
  return isObject(address) && address.port;
}

test("the main process's HTTP client", async ({ app, service }) => {
  await test.step("two concurrent posts fetch one CSRF token, and a 418 renews it", async () => {
    const postTwice = () =>
      app.evaluate(() => Promise.all([1, 2].map((A) => mainProbe.client.post("/ae/v2/create", { A }))));

    expect(await postTwice()).toEqual([{}, {}]);
    expect(service.requests("/_ajax/csrf3/ae")).toHaveLength(1);

    // The service forgets its tokens while the client still holds one, so the next posts are
    // refused and the count of token requests goes from 1 to 2, not to 3.
    service.state.csrfTokens.clear();
    expect(await postTwice()).toEqual([{}, {}]);
    expect(service.requests("/_ajax/csrf3/ae")).toHaveLength(2);
    expect(service.requests("POST /_ajax/ae/*").at(-1)?.cookies).toHaveProperty("PQU");
  });

  await test.step("a dead port is a network error", async () => {
    // The class is checked inside the main process, because an error that crosses over to the test
    // would no longer be an instance of it.
    const failure = await app.evaluate(
      (_, baseUrl) =>
        mainProbe
          .clientOf(baseUrl)
          .get("/desktop/config")
          .catch((error) => error instanceof mainProbe.NetworkRequestError && error.message),
      `http://127.0.0.1:${await findDeadPort()}`,
    );
    expect(failure).toContain("net::ERR_CONNECTION_REFUSED");
  });
});
