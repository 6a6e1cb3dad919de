/*
 * Runs the client from createEnvService against a loopback HTTP server and checks both ends of the
 * exchange: the request lines and headers that arrive, and the objects decoded from the answers.
 * The first test is about decoding, the second about which request fields reach the query.
 */
import { describe, expect, it } from "vitest";
import { ClientConfigProjection } from "#schemas/api/env/client_config.ts";
import { ClientPlatform } from "#schemas/api/env/client_flags.ts";
import { startHttpService } from "#services/http/testing/loopback_server.ts";
import { createEnvService } from "./env_service.ts";

describe("EnvService", () => {
  it("reads the desktop's flags and the experiments", async () => {
    // The same body answers both calls. The flags come out of `B`, where "8" and `q` are short
    // keys for the two fields expected below, and the analytics call reads `experiments`.
    const body = { B: { "8": "1.42", q: 30 }, experiments: { tabs: "B" }, experience: "DESKTOP_APP" };
    const { http, requests } = await startHttpService(() => ({ body }));
    const envService = createEnvService(http);

    const { desktopFlags } = await envService.getClientFlagsV3({ projection: ClientPlatform.DESKTOP });
    expect(desktopFlags).toEqual({
      enableTabGroupingMinimumVersion: "1.42",
      tabMaxInactiveMinutesOn2048MbOrLess: 30,
    });
    expect((await envService.getAnalyticsConfig({})).experiments).toEqual(new Map([["tabs", "B"]]));
    expect(requests).toMatchObject([
      {
        line: "GET /_ajax/env/v3/flags?projection=DESKTOP",
        headers: { "x-pelko-request": "getclientflagsv3" },
      },
      { line: "GET /_ajax/env/analytics" },
    ]);
  });

  it("names each projection in the query, and refuses one that must not be sent", async () => {
    const { http, lines } = await startHttpService(() => ({}));
    const { getClientConfig, getClientFlagsV3 } = createEnvService(http);

    await getClientConfig({
      projection: [ClientConfigProjection.DEEP_LINKS, ClientConfigProjection.BRAZE],
      clientUserAgent: "unsent",
    });
    await getClientFlagsV3({});
    await expect(getClientConfig({ projection: [ClientConfigProjection.FONT_SIZE] })).rejects.toThrow(
      "Unproducible",
    );
    // `clientUserAgent` is missing from the first line because the endpoint doesn't list it as a
    // query field. There is no third line: the refused projection failed before anything was sent.
    expect(lines()).toEqual([
      "GET /_ajax/env/v2/config?projection=DEEP_LINKS&projection=BRAZE",
      "GET /_ajax/env/v3/flags",
    ]);
  });
});
