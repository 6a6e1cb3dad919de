/*
 * Tests the short link client and the controller on top of it against a loopback server that
 * records its requests. The service tests compare what goes over the wire; the controller tests
 * mostly count requests, since sharing and remembering look-ups show only there. `start` builds
 * the whole chain anew for each test, so no remembered link carries over.
 */
import { describe, expect, it, vi } from "vitest";
import { GetShortlinkRequest } from "#schemas/api/shortlink/shortlink.ts";
import { HttpNotFoundError } from "#services/http/http_errors.ts";
import { type Responder, startHttpService } from "#services/http/testing/loopback_server.ts";
import { ShortlinkController } from "./shortlink_controller.ts";
import { createShortlinkService } from "./shortlink_service.ts";

const TARGET = "https://www.pelko.example/design/D1";

async function start(respond: Responder = () => ({ body: { A: TARGET, B: "A" } })) {
  const server = await startHttpService(respond, { csrfTokensOptional: true });
  const shortlinkService = createShortlinkService(server.http);
  const remoteRoutes = { isShortlinkUrl: (url: string) => url.startsWith("link/") };
  const controller = new ShortlinkController({ remoteRoutes, shortlinkService });
  return { ...server, shortlinkService, resolve: (url: string) => controller.maybeResolveShortlink(url) };
}

describe("ShortlinkService", () => {
  it("sends a query or a body, as the endpoint has it", async () => {
    // The answer doesn't matter here, only the recorded requests. A 404 spares the test a valid
    // body for each response type.
    const { shortlinkService, requests } = await start(() => ({ status: 404 }));
    for (const call of [
      () => shortlinkService.findCustomShortlinks({ brandId: "B1" }),
      () => shortlinkService.findCustomShortlinksByUser({ limit: 0, continuation: "next" }),
      () => shortlinkService.deleteShortlink({ shortlinkUrl: "a/b?c=d&e" }),
      () => shortlinkService.postShortlinkForTarget({ targetUrl: "t" }),
      () => shortlinkService.createShortlink({ requestType: "AUTOMATIC", targetUrl: "t" }),
    ])
      await expect(call()).rejects.toThrow(HttpNotFoundError);

    // An unset limit goes out as its default, 100, while an explicit 0 is kept. In the bodies the
    // fields have short keys: `targetUrl` is "A", and the request type "AUTOMATIC" is sent as "E"
    // under "A?".
    expect(requests.map(({ line, headers, body }) => [line, headers["x-pelko-request"], body])).toEqual([
      ["GET /_ajax/shortlink/custom?brandId=B1&limit=100", "findcustomshortlinks", ""],
      ["GET /_ajax/shortlink/custom/user?limit=0&continuation=next", "findcustomshortlinksbyuser", ""],
      ["DELETE /_ajax/shortlink?shortlinkUrl=a%2Fb%3Fc%3Dd%26e", "deleteshortlink", ""],
      ["POST /_ajax/shortlink/target", "getshortlinkfortarget", '{"A":"t"}'],
      ["POST /_ajax/shortlink", "createshortlink", '{"A?":"E","A":"t"}'],
    ]);
  });

  it("sends nothing when a required field is not set", async () => {
    const { shortlinkService, requests } = await start();
    await expect(shortlinkService.getShortlink(GetShortlinkRequest.createUnchecked())).rejects.toThrow(
      "argument is null",
    );
    expect(requests).toEqual([]);
  });
});

describe("ShortlinkController", () => {
  it("makes one request for three simultaneous look-ups, and none for other addresses", async () => {
    const { resolve, lines } = await start();
    // The three look-ups start before any answer is in, so the second and third find the first
    // one's pending promise. "other" is not a short link and comes back as it is.
    expect(await Promise.all(["link/a", "link/a", "link/a", "other"].map(resolve))).toEqual([
      TARGET,
      TARGET,
      TARGET,
      "other",
    ]);
    expect(lines()).toEqual(["GET /_ajax/shortlink?shortlinkUrl=link%2Fa"]);
  });

  it("remembers the 50 links used last", async () => {
    const { resolve, requests } = await start();
    // Fills the memory with links 0 to 49, which takes 50 requests.
    for (let index = 0; index < 50; index++) await resolve(`link/${index}`);
    // Using link/0 again makes link/1 the oldest, so link/50, the 51st request, pushes out link/1.
    // The last look-up of link/0 is still answered from memory.
    for (const url of ["link/0", "link/50", "link/0"]) await resolve(url);
    expect(requests).toHaveLength(51);
    await resolve("link/1");
    expect(requests).toHaveLength(52);
  });

  it("asks again after a failure", async () => {
    // Only the first request gets the 404. A failed look-up must leave neither a remembered target
    // nor a pending promise, or the second call would fail as well.
    const { resolve } = await start(
      vi.fn<Responder>(() => ({ body: { A: TARGET, B: "A" } })).mockReturnValueOnce({ status: 404 }),
    );
    await expect(resolve("link/a")).rejects.toThrow(HttpNotFoundError);
    expect(await resolve("link/a")).toBe(TARGET);
  });
});
