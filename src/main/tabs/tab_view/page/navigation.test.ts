/*
 * Drives a tab through navigations, redirects and failed loads, and checks which address, ids and
 * loading state it reports afterwards. Setting holdsLoads keeps a load open, so that a test can
 * look at the tab midway and then end the load by hand with finishLoad or failLoad. Much of it
 * rests on one rule: the tab goes on naming the last service address it showed or asked for, even
 * while an outside page or the offline page is on display.
 */
import { describe, expect, it, vi } from "vitest";
import { DesktopOfflineFallbackBootstrap } from "#schemas/bootstrap/desktop_offline_fallback_bootstrap.ts";
import { PAGE_BUILD_IDENTITY_CHANNEL } from "#schemas/bridge/ipc_channels.ts";
import { toRestorableTabs } from "../../host/restorable_tabs.ts";
import {
  createRenderedTab,
  createTab,
  DESIGN_URL,
  HOME_URL,
  OTHER_DESIGN_URL,
} from "../testing/tab_harness.ts";

describe("a tab that navigates", () => {
  it("takes no build identity from an outside page", async () => {
    const { page, tab } = await createRenderedTab();
    await page().loadURL("https://outside.example/");
    // The text would parse, since "stack" is a known key, and the main frame sends it. The next
    // test has the same kind of message accepted from a design page, so the address makes the
    // difference.
    page().emit(
      "ipc-message",
      { senderFrame: page().mainFrame },
      PAGE_BUILD_IDENTITY_CHANNEL,
      '{"stack":"x"}',
    );
    expect(tab.analyticsContext.pageBuildIdentity).toBeUndefined();
  });

  it("starts afresh with another document, but not within one", async () => {
    const { page, tab } = await createRenderedTab();
    const { navigationCorrelationId } = tab;
    page().emit(
      "ipc-message",
      { senderFrame: page().mainFrame },
      PAGE_BUILD_IDENTITY_CHANNEL,
      '{"stack":"editor"}',
    );

    // A navigation within the document moves the address and the ids along, but must not reset
    // what belongs to the loaded document.
    page().navigateInPage(OTHER_DESIGN_URL);
    expect(tab.documentId).toBe("DNightSky01");
    expect(tab.navigationCorrelationId).toBe(navigationCorrelationId);
    expect(tab.isContentRendered).toBe(true);
    expect(tab.analyticsContext.pageBuildIdentity).toEqual({ stack: "editor" });

    await tab.reload();
    expect(tab.getUrl()).toBe(OTHER_DESIGN_URL);
    expect(tab.navigationCorrelationId).not.toBe(navigationCorrelationId);
    expect(tab.isContentRendered).toBe(false);
    expect(tab.analyticsContext.pageBuildIdentity).toBeUndefined();
  });

  it("still guards unsaved changes after a navigation that was refused", async () => {
    const { page, tab } = await createRenderedTab();
    const { navigationCorrelationId } = tab;
    // The refusal comes before the page has changes, so the check below meets whatever state the
    // refused navigation left. Had it left the confirmation overruled, the page's objection would
    // be waved through without reaching the probe, and the answer could not be true.
    tab.on("will-navigate", (event) => event.preventDefault());

    page().navigate("https://elsewhere.example/");
    page().hasUnsavedChanges = true;

    expect(await tab.checkPageWillPreventUnload()).toBe(true);
    expect(tab.navigationCorrelationId).toBe(navigationCorrelationId);
  });

  it("is loading until the last of two overlapping loads has ended", async () => {
    const { page, tab } = await createTab();
    page().holdsLoads = true;
    const first = tab.loadUrl(DESIGN_URL);
    const second = tab.loadUrl(OTHER_DESIGN_URL);

    // The second load aborts the first before it has committed, so the first rejects. Its cleanup
    // must leave the pending load alone, because that is the second one by now.
    await expect(first).rejects.toThrow("ERR_ABORTED");
    expect([tab.isLoading, tab.getUrl()]).toEqual([true, OTHER_DESIGN_URL]);

    tab.destroy();
    // A load cut off by closing its page resolves instead of rejecting. The address survives
    // because closing stores the pending one when none was stored before.
    await expect(second).resolves.toBeUndefined();
    expect([tab.isLoading, tab.getUrl()]).toEqual([false, OTHER_DESIGN_URL]);
  });

  it("belongs to the design that led it to an outside page", async () => {
    const { page, tab } = await createRenderedTab();
    const describeTab = () => [tab.contentId, tab.documentId, toRestorableTabs([tab]).tabs[0]?.url];
    // The path looks like a design's, so ids read from the shown address would wrongly give
    // "DSomething1".
    page().navigate("https://sign-in.example/design/DSomething1/edit");
    await vi.waitFor(() => expect(tab.shownOrigin).toBe("https://sign-in.example"));
    expect(describeTab()).toEqual(["DSpringDeck", "DSpringDeck", DESIGN_URL]);

    page().holdsLoads = true;
    void tab.loadUrl(OTHER_DESIGN_URL);
    // The load of the other design ends on an outside address, as after a redirect. The requested
    // address is recorded first and the outside one is then passed over, so the tab now belongs to
    // "DNightSky01".
    page().finishLoad(200, "https://sign-in.example/");
    page().navigateInPage("https://sign-in.example/password");
    expect(describeTab()).toEqual(["DNightSky01", "DNightSky01", OTHER_DESIGN_URL]);
    void tab.reload();
    page().finishLoad();
    expect(tab.getUrl()).toBe(OTHER_DESIGN_URL);

    void tab.loadUrl(DESIGN_URL);
    // The failure names the outside address, yet the tab must take on the design whose load was
    // pending.
    page().failLoad(-105, "https://sign-in.example/");
    expect(describeTab()).toEqual(["DSpringDeck", "DSpringDeck", DESIGN_URL]);
  });

  it("finds the newest home address behind the current one", async () => {
    const { tab } = await createTab({ isHome: true });
    // The last address is a home address too, but it is the current entry and does not count.
    // Searching back from there skips the design and stops at "projects".
    for (const url of [HOME_URL, `${HOME_URL}projects`, DESIGN_URL, `${HOME_URL}?now`])
      await tab.loadUrl(url);
    expect(tab.lastHomeUrl).toBe(`${HOME_URL}projects`);
  });

  it.each([
    { isHome: false, handOvers: 1 },
    { isHome: true, handOvers: 0 },
  ])("leaves the home page to the home tab (isHome: $isHome)", async ({ isHome, handOvers }) => {
    const { crossTabHostTabManager, host, page } = await createRenderedTab({ isHome });
    page().navigate(HOME_URL);

    await vi.waitFor(() => expect(page().getURL()).toBe(isHome ? HOME_URL : DESIGN_URL));
    expect(crossTabHostTabManager.focusHomeTabView).toHaveBeenCalledTimes(handOvers);
    expect(host.closeTabView).toHaveBeenCalledTimes(handOvers);
  });
});

describe("a load that fails", () => {
  async function failWith(code: number) {
    const harness = await createTab();
    // Held open, the load can only end with the code given here.
    harness.page().holdsLoads = true;
    const loaded = harness.tab.loadUrl(DESIGN_URL);
    harness.page().failLoad(code);
    await expect(loaded).rejects.toThrow();
    return harness;
  }

  // 105 lies within 100 to 199 and 21 is listed singly, while 6 and 200 are in neither group. An
  // abort (3) brings up no offline page, hence undefined.
  it.each([
    [-105, true],
    [-21, true],
    [-6, false],
    [-200, false],
    [-3, undefined],
  ])("with code %i counts as transient: %s", async (code, isTransient) => {
    const bootstrap = (await failWith(code)).page().fileQuery?.pageBootstrap;
    const shown = bootstrap ? DesktopOfflineFallbackBootstrap.deserialize(JSON.parse(bootstrap)) : undefined;
    expect(shown && Boolean(shown.isTransientNetworkError)).toBe(isTransient);
  });

  it("because the page refuses to be left is forgotten, so that a reload stays with the design", async () => {
    const { page, tab } = await createRenderedTab();
    page().holdsLoads = true;
    void tab.loadUrl(OTHER_DESIGN_URL);
    // An abort returns before the failed address is recorded, so the reload still finds the first
    // design.
    page().failLoad(-3);

    page().holdsLoads = false;
    await tab.reload();
    expect(tab.getUrl()).toBe(DESIGN_URL);
  });

  it("keeps its address behind the offline page", async () => {
    const { page, tab } = await failWith(-105);
    page().finishLoad();
    expect(page().getURL()).toContain("desktop_offline_fallback");
    expect(tab.getUrl()).toBe(DESIGN_URL);
  });

  it("reports a failure of the offline page itself, and stops there", async () => {
    const { errorService, page, tab } = await failWith(-105);
    // Clearing the query makes a second attempt at the offline page visible: it would be set
    // again.
    page().fileQuery = undefined;
    page().failLoad(-6);

    expect(errorService.messages).toEqual([
      expect.stringContaining("Fallback page load failure, Error: (-6)"),
    ]);
    expect(page().fileQuery).toBeUndefined();
    expect(tab.getUrl()).toBe(DESIGN_URL);
  });
});
