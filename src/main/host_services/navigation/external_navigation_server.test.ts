/*
 * Runs the external navigation server with a short link resolver that each test supplies. The
 * tests look at the answer, the reported errors and the addresses that were handed to the system.
 */
import { describe, expect, it } from "vitest";
import { settle, startTabs, urlOf } from "#main/tabs/testing/tabs_fixture.ts";
import { ExternalNavigationServiceServer } from "./external_navigation_server.ts";

const SHORT_LINK = "https://link.pelko.example/x";

async function setUp(maybeResolveShortlink: (url: string) => Promise<string>) {
  const f = await startTabs(["A"]);
  return {
    ...f,
    server: new ExternalNavigationServiceServer({ ...f, shortlinkController: { maybeResolveShortlink } }),
  };
}

describe("external navigation", () => {
  it("opens an unresolved short link as it is, unless the page can be told", async () => {
    const { errorService, outside, server } = await setUp(() => Promise.reject(new Error("Not found")));
    expect(await server.navigateToExternalUriV2({ uri: SHORT_LINK })).toMatchObject({
      type: "ERROR",
      message: "Not found",
    });
    // This variant can tell the page about the failure, so nothing is opened. The popup variant
    // below returns no result and opens the link unresolved.
    expect(outside.openedUrls).toEqual([]);
    await server.navigateToPopupExternalUri({ uri: SHORT_LINK });
    expect(outside.openedUrls).toEqual([SHORT_LINK]);
    expect(errorService.messages).toEqual(["Not found", "Not found"]);
  });

  it("does not replace an open editor by the design's viewer", async () => {
    // The link resolves to the viewer of design A, whose editor is already open in a tab.
    const { outside, server, tab } = await setUp(async () => urlOf("A", "view"));
    await server.navigateToExternalUri({ uri: SHORT_LINK });
    await settle();
    expect(tab("A").getUrl()).toBe(urlOf("A"));
    expect(outside.openedUrls).toEqual([urlOf("A", "view")]);
  });
});
