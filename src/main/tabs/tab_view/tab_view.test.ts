/*
 * Checks a tab as its window and its user meet it: the icon and title it shows, its move to
 * another host, and what remains after its end. The second half covers the placeholder that lies
 * over a loading home tab, from the choice of its file to the moments when it must give way. Tests
 * that need fake timers mostly switch to them after the tab is set up.
 */
import { afterEach, describe, expect, it, vi } from "vitest";
import { settle } from "../testing/tabs_fixture.ts";
import { getHomePreload, showHomePreload } from "./home_preload.ts";
import { createFakeHost, createRenderedTab, createTab, HOME_URL } from "./testing/tab_harness.ts";

afterEach(() => vi.useRealTimers());

describe("a tab", () => {
  it("shows the icon that the configuration picks, or its sibling in light high contrast", async () => {
    const { nativeTheme, page, tab, theme } = await createRenderedTab();
    const folder = `${HOME_URL}images/favicons`;
    // The first icon does not fit the configured pattern and the second does, so the choice does
    // not simply follow the order.
    page().emit("page-favicon-updated", {}, [`${HOME_URL}favicon.ico`, `${folder}/design.svg`]);
    expect(tab.faviconUrl).toBe(`${folder}/design.svg`);

    // No new icon event is sent here, so the address has to follow the theme by itself. Dark mode
    // goes back to the plain icon although high contrast stays on.
    theme.setHighColorContrast(true);
    expect(tab.faviconUrl).toBe(`${folder}/design_gradient.png`);
    nativeTheme.themeSource = "dark";
    expect(tab.faviconUrl).toBe(`${folder}/design.svg`);

    // Without a matching icon the earlier one is dropped, not kept.
    page().emit("page-favicon-updated", {}, [`${HOME_URL}favicon.ico`]);
    expect(tab.faviconUrl).toBeUndefined();
  });

  it("never tries the configured pattern on an outside page's icons", async () => {
    const { page, tab } = await createRenderedTab();
    await tab.loadUrl("https://outside.example/");
    // This icon would be picked on a home page, so the page's own address makes the difference.
    page().emit("page-favicon-updated", {}, [`${HOME_URL}images/favicons/design.svg`]);
    expect(tab.faviconUrl).toBeUndefined();
  });

  it("tells the tab bar of its last title without passing on each of a flood", async () => {
    const { host, page, tab } = await createRenderedTab();
    vi.useFakeTimers();
    // Forgets the refreshes made during the setup, which would spoil the count.
    host.refreshTabsUi.mockClear();
    // Sends 1001 titles, from 0 to 1000. The first refreshes the tab bar at once, and the rest
    // share a single pending refresh.
    for (let count = 0; count <= 1000; count++) page().emit("page-title-updated", {}, `${count} new`);
    expect(host.refreshTabsUi).toHaveBeenCalledTimes(1);

    const sent: string[] = [];
    // Reads the title at the moment of the call, which shows that the delayed refresh sees the
    // last title and not the one that scheduled it.
    host.refreshTabsUi.mockImplementation(() => sent.push(tab.title));
    vi.runOnlyPendingTimers();
    expect(sent).toEqual(["1000 new"]);
  });

  it("leaves its old window altogether when it moves", async () => {
    const { host, page, tab } = await createRenderedTab();
    host.isFocused = true;
    tab.requestToDisplayOnScreen();
    const newHost = createFakeHost();
    const onRestoreFocus = vi.fn();
    tab.on("host-window-restore-focus", onRestoreFocus);

    tab.switchHost(newHost);
    // The old window speaks first. A single call in total means that the tab has stopped listening
    // to it and hears the new one.
    host.window.emit("restore-focus");
    newHost.window.emit("restore-focus");

    expect(onRestoreFocus).toHaveBeenCalledOnce();
    expect(host.views.size).toBe(0);
    expect(newHost.window.registerKeyInputEventListener).toHaveBeenCalledWith(page());
  });

  it.each(["its host", "its page"])("leaves nothing behind when %s ends it", async (who) => {
    const { host, page, pages, session, stringTransferController, tab, theme } = await createRenderedTab();
    vi.useFakeTimers();
    host.isFocused = true;
    tab.requestToDisplayOnScreen();
    tab.setInactiveTabDiscardingConfig({ thresholdMs: 1000 });
    const onDestroy = vi.fn();
    tab.on("destroy", onDestroy);

    // Closing the page already ends the tab through its "destroyed" event. The destroy() below is
    // then a second call, which must not emit "destroy" again.
    if (who === "its page") page().close();
    tab.destroy();
    // A loss of focus after the end must not start the discard timer, although a threshold was
    // set. The timer count below would show it.
    tab.emitUnfocused();

    expect(onDestroy).toHaveBeenCalledOnce();
    expect({
      listeners:
        theme.listenerCount("updated") +
        host.window.listenerCount("restore-focus") +
        session.listenerCount("will-download"),
      pages: pages.size,
      timers: vi.getTimerCount(),
      views: host.views.size,
    }).toEqual({ listeners: 0, pages: 0, timers: 0, views: 0 });
    // The thumbnail's address must stop answering as well, so it is asked for after the end.
    const thumbnail = await stringTransferController.handleStringProtocolRequest({ url: tab.thumbnailUrl });
    expect(thumbnail.statusCode).toBe(404);
  });
});

describe("the home placeholder", () => {
  // Demo mode has a file of its own, and a signed-in user gets one by the direction of the
  // locale's script. With neither there is no placeholder.
  it.each([
    [{ enableDemoMode: true, hasAuthCredentials: false, locale: "en" }, "demo_home.html"],
    [{ enableDemoMode: false, hasAuthCredentials: true, locale: "en" }, "home.ltr.html"],
    [{ enableDemoMode: false, hasAuthCredentials: true, locale: "ar" }, "home.rtl.html"],
    [{ enableDemoMode: false, hasAuthCredentials: false, locale: "en" }, undefined],
  ])("for %j is %s", (args, file) => {
    expect(getHomePreload(args)?.filePath.split("/").at(-1)).toBe(file);
  });

  async function createCoveredTab(url = HOME_URL) {
    const harness = await createTab({ isHome: true });
    const { createWebContentsView, page, tab } = harness;
    // Keeps the load pending until a test calls finishLoad, so the placeholder is in place before
    // the page has answered.
    page().holdsLoads = true;
    void tab.loadUrl(url);
    // Returned without being awaited, as the tests have to act on the tab while the placeholder is
    // still up.
    const shown = showHomePreload({
      backgroundColor: "#fff",
      createWebContentsView,
      homePreload: { filePath: "home.html" },
      homeTabView: tab,
    });
    return { ...harness, shown };
  }

  it.each([
    [HOME_URL, 200, true],
    [HOME_URL, 503, false],
    ["https://sign-in.example/", 200, false],
  ])("stays over %s with the status %i: %s", async (url, status, stays) => {
    const { page, pages } = await createCoveredTab(url);
    page().finishLoad(status);
    await settle();
    // Two pages are the tab's own and the placeholder. After a 200 from home it stays until the
    // render is reported, while an error or another site ends the wait.
    expect([...pages]).toHaveLength(stays ? 2 : 1);
  });

  it("gives way in the end to a page that never reports its render", async () => {
    // Fakes setTimeout alone and leaves the other timers and the date real.
    vi.useFakeTimers({ toFake: ["setTimeout"] });
    const { page, pages } = await createCoveredTab();
    // The load succeeds but no render is reported, so the placeholder's own time limit has to
    // remove it.
    page().finishLoad();
    await vi.advanceTimersByTimeAsync(5000);
    expect([...pages]).toEqual([page()]);
  });

  it("is shown only with its tab, and goes without taking the keyboard from another", async () => {
    const { host, page, pages, shown, tab } = await createCoveredTab();
    const focus = vi.spyOn(page(), "focus");
    expect(host.views.size).toBe(0);
    host.isFocused = true;
    tab.requestToDisplayOnScreen();
    // The order counts: the tab's page was made first and lies at the bottom, with the placeholder
    // above it.
    expect([...host.views]).toEqual([...pages].map(({ view }) => view));

    // The tab goes to the background before its render is reported. Removing an overlay passes the
    // focus to the page beneath only in a focused tab, so the spy must stay silent.
    host.isFocused = false;
    tab.notifyRenderComplete();
    await shown;
    expect([[...pages], [...host.views]]).toEqual([[page()], [page().view]]);
    expect(focus).not.toHaveBeenCalled();
  });
});
