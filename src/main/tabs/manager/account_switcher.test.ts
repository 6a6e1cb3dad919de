/*
 * Drives the account switcher through the tabs manager on a fake clock, and judges most results by
 * one layout string: brackets mark a window's active tab and a bar separates windows. A test
 * changes the session's cookie, then announces that change, withholds the announcement, or
 * announces first, because the order and the delay between the two decide when tabs are handed
 * over. Tabs put away for one owner are checked by switching back to that owner at the end.
 * Fixtures share nothing unless a test passes one's disk to the next, which stands for a restart.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from "vitest";
import type { ActiveUserProfile } from "#main/foundation/session/cookie_values.ts";
import {
  BAKERY,
  BASE_URL,
  createTabsFixture,
  MIRA,
  settle,
  startTabs,
  type TabsFixture,
  type TabsFixtureOptions,
  THEO,
  urlOf,
} from "../testing/tabs_fixture.ts";

// The clock must be fake before a fixture starts, since tests step to the exact millisecond of the
// switcher's 5,000 ms and 30,000 ms limits. `void` keeps the hook from returning a value to
// Vitest.
beforeEach(() => void vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

/** As a page does that sets the cookie itself. */
async function switchTo(f: TabsFixture, profile: ActiveUserProfile): Promise<string> {
  f.browsingSession.signIn(profile);
  // The cookie is already set, so the wait for it ends at once. The profile carries a `userId`, so
  // the returning tabs keep their active tab in front, as in "home [A]" rather than "[home] A".
  await f.manager.completeSwitchUser(profile);
  await settle();
  return f.layout();
}

/** Gives the error that the switch ends with, if any. */
const askFor = (f: TabsFixture, { brandId }: ActiveUserProfile) =>
  f.manager.switchBrand({ brandId, switchBrandUrl: `${BASE_URL}/switch` }).catch(String);

/**
 * Without a `userId` this counts as a sign-in: the switcher does not wait for a cookie, and puts
 * returning tabs behind home. Callers that need a new user must therefore change the cookie first.
 */
const notifyAuthSuccess = (f: TabsFixture) =>
  f.manager.completeSwitchUser({ redirect: { tab: "HOME", url: BASE_URL } }).then(settle);

const linkTo = (f: TabsFixture, name: string) =>
  f.manager.openDeeplink({ route: { tab: "EDITOR", url: urlOf(name) } });

/**
 * Returns the page itself, so that a test can end the held load with `finishLoad` or `failLoad`.
 * Until then, whatever awaits a load of home stays pending.
 */
const holdHome = (f: TabsFixture) => Object.assign(f.pageOf(f.tab("home")), { holdsLoads: true });

describe("a completed switch", () => {
  test("gives each team its own tabs and closed tabs, even with a window that is slow to close", async () => {
    const f = await startTabs([..."ABC"]);
    await f.main.closeTabView({ tabViewId: f.tab("C").id });
    f.moveOut("B");
    const slow = Object.assign(f.windowOf("B"), { isSlowToClose: true });

    // The announcement can be faster than the cookie's event.
    const completed = f.manager.completeSwitchBrand(BAKERY);
    // Comes after the call on purpose: the switcher is already listening for the team's cookie
    // event, and goes on when it arrives. Without this line the wait would end after five seconds
    // and `completed` would reject.
    f.browsingSession.signIn(BAKERY);
    await completed;
    expect([f.layout(), f.store.tabsToReopenNext, slow.tabBar?.tabs]).toEqual(["[home]", 0, []]);

    // The cookie is set by the very page that the switch waits for.
    const switched = askFor(f, MIRA);
    f.browsingSession.signIn(MIRA);
    await switched;
    // The old window closes only now, after its tab B has been restored for MIRA. This late close
    // must neither remove B nor add it to the closed tabs, so the next line reopens C.
    Object.assign(slow, { isSlowToClose: false }).close();
    f.manager.reopenLastClosedTabs();
    expect(f.layout()).toBe("home A [C] | [B]");
    expect(await switchTo(f, BAKERY)).toBe("[home]");
  });

  test.each<[ActiveUserProfile, (f: TabsFixture) => unknown]>([
    [THEO, notifyAuthSuccess],
    [BAKERY, (f) => f.manager.completeSwitchBrand(BAKERY)],
  ])("to %j changes nothing when it is announced again", async (other, announce) => {
    const f = await startTabs(["A"]);
    await switchTo(f, other);
    await f.open("B");
    // Comparing page objects shows that B was left in place. A layout alone would look the same if
    // the tab had been put away and restored.
    const page = f.pageOf(f.tab("B"));
    await announce(f);

    expect(f.pageOf(f.tab("B"))).toBe(page);
    expect([await switchTo(f, MIRA), await switchTo(f, other)]).toEqual(["home [A]", "home [B]"]);
  });

  test("that changes nothing leaves the window in front that the user asked for last", async () => {
    const f = await startTabs([..."AB"]);
    f.moveOut("B");
    await notifyAuthSuccess(f);
    // Moving B out put its window in front. The switcher focuses the main window only for a change
    // it starts itself or when the tabs belong to someone else, and neither holds here.
    expect(f.store.focusedTabHost).toBe(f.hostOf("B"));
  });

  test("of users waits for a cookie's event that is late", async () => {
    const f = await startTabs(["A"]);
    // `catch(String)` turns a rejection into text, so `undefined` below means that the final check
    // of the user id passed.
    const completed = f.manager.completeSwitchUser(THEO).catch(String);
    f.browsingSession.signIn(THEO);
    expect([await completed, f.layout()]).toEqual([undefined, "[home]"]);
  });

  test("of users leaves home at the invitation on which it was made", async () => {
    const f = await startTabs();
    const url = `${BASE_URL}/invitation`;
    await f.manager.navigateHomeTabTo(url);
    // Spied on only after home has reached the invitation, so the single recorded call is the
    // switch's own. With no redirect, the switcher loads home's current destination again.
    const load = vi.spyOn(f.pageOf(f.tab("home")), "loadURL");
    await switchTo(f, THEO);
    expect(load.mock.calls).toEqual([[url]]);
  });

  test("loads the tab bar anew for another user, who could read there what was typed, but not for a team", async () => {
    const f = await startTabs();
    const loadsAfter = async (profile: ActiveUserProfile) => {
      await switchTo(f, profile);
      return f.windowOf("home").chromeLoads;
    };
    // The array is evaluated in order: the change of team leaves the count at the first load, 1,
    // and the change of user that follows raises it to 2.
    expect([await loadsAfter(BAKERY), await loadsAfter(THEO)]).toEqual([1, 2]);
  });

  test("of teams closes nothing and holds up no link until a page announces it", async () => {
    const f = await startTabs(["A"]);
    f.browsingSession.signIn(BAKERY);
    await linkTo(f, "B");
    // Both profiles have the same user id, so the cookie's change starts no five-second timer. Two
    // minutes pass without a handover, and B still joins the old team's tabs, as the last
    // expectation confirms.
    await vi.advanceTimersByTimeAsync(120_000);
    expect(f.layout()).toBe("home A [B]");
    await f.manager.completeSwitchBrand(BAKERY);
    expect([f.layout(), await switchTo(f, MIRA)]).toEqual(["[home]", "home A [B]"]);
  });

  test.each([
    [MIRA, ["A"], "home [A]"],
    [null, [], "[home]"],
  ])(
    "from %j that no page announces is followed after five seconds, and links wait for that",
    async (...args) => {
      const [user, names, layout] = args;
      const f = await startTabs(names, { user });
      f.browsingSession.signIn(THEO);
      await linkTo(f, "B");
      // One millisecond short of the limit, the link to B is still waiting and the old layout
      // stands. The next millisecond completes 5,000, hands the windows to THEO and lets B open in
      // his.
      await vi.advanceTimersByTimeAsync(4999);
      expect(f.layout()).toBe(layout);
      await vi.advanceTimersByTimeAsync(1);
      expect([f.layout(), await switchTo(f, MIRA)]).toEqual(["home [B]", layout]);
    },
  );

  test.each<[string, (f: TabsFixture) => unknown, string]>([
    ["the old owner's page", () => {}, BASE_URL],
    [
      "one that was on its way for them",
      (f) => void f.manager.navigateHomeTabTo(`${BASE_URL}/mine`),
      BASE_URL,
    ],
    ["their page after the session has expired", (f) => f.browsingSession.signOut(), BASE_URL],
    [
      "the page that said so, where they may sign up",
      (f) => {
        // This load is held, so home has no rendered content when the session ends. The switcher
        // then records no document for the user who left, finds nothing outdated five seconds
        // later, and leaves the login page alone.
        void f.manager.navigateHomeTabTo(`${BASE_URL}/login`);
        f.browsingSession.signOut();
      },
      `${BASE_URL}/login`,
    ],
    [
      "a page that was begun after that",
      (f) => {
        // At this point home shows a rendered document, which is recorded as the old user's. The
        // navigation on the next line begins another document, the two no longer match, and the
        // sign-up page stays.
        f.browsingSession.signOut();
        void f.manager.navigateHomeTabTo(`${BASE_URL}/signup`);
      },
      `${BASE_URL}/signup`,
    ],
  ])("that no page announces loads home anew if it shows %s", async (_, before, url) => {
    const f = await startTabs(["A"]);
    await f.manager.navigateHomeTabTo(`${BASE_URL}/projects`);
    // Marks the projects page as rendered. In the case where the session just expires, this is
    // what makes the page count as the old user's, so that it is replaced by the base address.
    f.tab("home").notifyRenderComplete();
    const home = holdHome(f);
    await before(f);
    f.browsingSession.signIn(THEO);
    await vi.advanceTimersByTimeAsync(5000);
    home.finishLoad();
    expect(home.getURL()).toBe(url);
  });

  test("while the main window opens leaves the next user neither home's page nor a tab of the last one", async () => {
    const { disk, manager } = await startTabs(["A"]);
    manager.saveAppState();
    const f = await createTabsFixture({ disk });
    // Not awaited, so that the cookie changes while the main window is still opening with the tabs
    // restored from disk.
    const started = f.start();
    f.browsingSession.signIn(THEO);
    await started;
    // Set after the start, so it leaves out home's first load and records only the one made when
    // the five seconds run out.
    const load = vi.spyOn(f.pageOf(f.tab("home")), "loadURL");
    await vi.advanceTimersByTimeAsync(5000);
    expect([f.layout(), load.mock.calls]).toEqual(["[home]", [[BASE_URL]]]);
  });

  test.each([
    [{ ...THEO, userId: "lea" }, "home A [B]"],
    [MIRA, "[home] A B"],
  ])(
    "saves the old owner's tabs as they were before the next one could use them, then %j",
    async (last, layout) => {
      const f = await startTabs([..."AB"]);
      f.browsingSession.signIn(THEO);
      // These edits fall within the five seconds in which THEO is signed in but the old tabs are
      // still open. MIRA must get back A and B as they stood at his sign-in: without C's address,
      // without D, and with B not listed as closed.
      f.pageOf(f.tab("A")).navigate(urlOf("C"));
      await f.main.closeTabView({ tabViewId: f.tab("B").id });
      await f.open("D");
      f.browsingSession.signIn(last);
      await vi.advanceTimersByTimeAsync(5000);
      expect([await switchTo(f, MIRA), f.store.tabsToReopenNext]).toEqual([layout, 0]);
    },
  );
});

describe("whether home's unsaved changes and popups go", () => {
  test.each<[string, (f: TabsFixture) => unknown, boolean]>([
    ["a sign-out", (f) => f.manager.signOut(`${BASE_URL}/logout`), true],
    ["a sign-out's end", (f) => f.manager.completeSignOut(`${BASE_URL}/login`), true],
    ["a team switch", (f) => void askFor(f, BAKERY), true],
    ["a switch of users", (f) => [f.browsingSession.signIn(THEO), notifyAuthSuccess(f)], true],
    ["a sign-in that changes nothing", (f) => void notifyAuthSuccess(f), false],
  ])("is settled at %s", async (_, change, isGivenUp) => {
    const f = await startTabs(["A"]);
    const home = holdHome(f);
    f.windowOf("home").answerDialog = () => false;
    // In Electron, preventing `will-prevent-unload` lets the page unload despite its objection.
    // The dialog above answers no, so a true result means that the page was given up without the
    // user's consent.
    const isOverruled = () => home.isPrevented("will-prevent-unload", {});
    const popup = { destroy: vi.fn(), isDestroyed: () => false, once() {} };
    home.emit("did-create-window", popup);

    // Deliberately not awaited: the page must be given up in the synchronous part of each change,
    // before a load could run into its objection.
    change(f);
    expect([isOverruled(), popup.destroy.mock.calls.length > 0]).toEqual([isGivenUp, isGivenUp]);
    home.finishLoad();
    // Giving up covers one page only. Once the load has finished, the new page's unsaved changes
    // count again.
    expect(isOverruled(), "the next page's objection").toBe(false);
  });
});

describe("a team switch that was asked for", () => {
  async function startWithBothTeams() {
    // Leaves B saved for BAKERY and A open for MIRA, who is the current one. The tests below
    // expect "home [B]" or "home [A]" depending on which team ends up with the windows.
    const f = await startTabs(["B"], { user: BAKERY });
    await switchTo(f, MIRA);
    await f.open("A");
    return f;
  }

  test("brings the new tabs as soon as the cookie names the team, although home is still loading", async () => {
    const f = await startWithBothTeams();
    holdHome(f);
    const switched = askFor(f, BAKERY);
    await linkTo(f, "C");
    // One millisecond before the switch would time out. The tabs are put away and the link to C is
    // waiting; the cookie then settles the switch by itself, as home's load is never finished
    // here.
    await vi.advanceTimersByTimeAsync(29_999);
    expect(f.layout()).toBe("[home]");
    f.browsingSession.signIn(BAKERY);
    await switched;
    expect(f.layout()).toBe("home B [C]");
  });

  test.each<[string, (home: ReturnType<typeof holdHome>) => unknown, string, string]>([
    ["its page never comes", () => vi.advanceTimersByTimeAsync(30_000), "", BASE_URL],
    [
      "its page does not switch",
      (home) => {
        // A finished load is not enough. The switcher goes on waiting for the cookie, so this case
        // also ends by the 30-second limit.
        home.finishLoad();
        return vi.advanceTimersByTimeAsync(30_000);
      },
      "",
      BASE_URL,
    ],
    ["it cannot be loaded", (home) => home.failLoad(-106), "-106", BASE_URL],
    ["home is sent elsewhere", (home) => home.navigate(`${BASE_URL}/help`), "-3", `${BASE_URL}/help`],
  ])("brings the old tabs back for good when %s", async (_, end, failure, homeUrl) => {
    const f = await startWithBothTeams();
    const home = holdHome(f);
    const switched = askFor(f, BAKERY);
    await end(home);
    // A timeout is reported to the error service and resolves, which gives the empty string here.
    // A failed or replaced load rejects, and its text must contain the code.
    expect([(await switched) ?? "", f.layout()]).toEqual([expect.stringContaining(failure), "home [A]"]);
    // After a failure, home is sent to the base address unless it has already gone elsewhere.
    // Finishing that load shows where it ended, which for the last case is still the help page.
    home.finishLoad();
    expect(home.getURL()).toBe(homeUrl);
    expect(f.sessionController.listenerCount("brand-id-cookie-changed")).toBe(0);

    // The team's cookie comes after the switch was abandoned. The user is the same, so it must not
    // move any tabs.
    f.browsingSession.signIn(BAKERY);
    await vi.advanceTimersByTimeAsync(30_000);
    expect(f.layout()).toBe("home [A]");
  });

  test("brings the old tabs back, behind home, when a sign-in's end cuts it short", async () => {
    const f = await startWithBothTeams();
    const home = holdHome(f);
    const switched = askFor(f, BAKERY);
    home.holdsLoads = false;
    // The sign-in replaces the pending change, so the switch that it cuts short skips its own
    // handover. That is why the tabs return by the sign-in's rule, with home in front.
    await Promise.all([switched, notifyAuthSuccess(f)]);
    expect(f.layout()).toBe("[home] A");
  });

  test("twice gives each team what was opened in it meanwhile, and a link to the new one", async () => {
    const f = await startWithBothTeams();
    const home = holdHome(f);
    const switches = [askFor(f, BAKERY), askFor(f, BAKERY)];
    await linkTo(f, "C");
    await f.open("D");
    // The link waits for the new team, whereas D is opened directly and belongs to the old one.
    // The final expectation finds C beside B and D beside A.
    expect(f.layout()).toBe("home [D]");

    f.browsingSession.signIn(BAKERY);
    home.finishLoad();
    await Promise.all(switches);
    expect([f.layout(), await switchTo(f, MIRA)]).toEqual(["home B [C]", "home [A] D"]);
  });

  test.each<[string, (f: TabsFixture) => void]>([
    ["a quit", (f) => f.manager.saveAppState()],
    ["the main window's closing", (f) => f.main.window.close()],
  ])("loses neither team's tabs to %s in the middle", async (_, end) => {
    const before = await startWithBothTeams();
    holdHome(before);
    void askFor(before, BAKERY);
    end(before);
    // Runs well past the 30-second limit, so that the abandoned switch has ended and could have
    // overwritten the disk before the next fixture reads it.
    await vi.advanceTimersByTimeAsync(120_000);

    const f = await startTabs([], { disk: before.disk });
    expect([f.layout(), await switchTo(f, BAKERY)]).toEqual(["home [A]", "home [B]"]);
  });
});

describe("signing out", () => {
  test("leaves nothing of any team, neither in a window that is slow to close nor opened on the way", async () => {
    const f = await startTabs(["A"], { user: BAKERY });
    await switchTo(f, MIRA);
    await f.open("B", "C");
    f.moveOut("C");
    const slow = Object.assign(f.windowOf("C"), { isSlowToClose: true });

    f.manager.signOut(`${BASE_URL}/logout`);
    await f.open("D");
    // The removed cookie completes the sign-out. Saved states are cleared again at this moment,
    // after the first time when it began, so D leaves no trace either.
    f.browsingSession.signOut();
    expect(f.layout()).toBe("[home]");
    f.browsingSession.signIn(THEO);
    await notifyAuthSuccess(f);
    Object.assign(slow, { isSlowToClose: false }).close();

    f.manager.reopenLastClosedTabs();
    expect([f.layout(), await switchTo(f, MIRA), await switchTo(f, BAKERY)]).toEqual(Array(3).fill("[home]"));
  });

  test("that fails leaves a window in which links still open", async () => {
    const f = await startTabs(["A"]);
    const home = holdHome(f);
    f.manager.signOut(`${BASE_URL}/logout`);
    await linkTo(f, "B");
    // The user is still signed in when the logout page cannot be loaded, so the windows are handed
    // back and the link that waited opens.
    home.failLoad(-106);
    await settle();
    expect(f.layout()).toBe("home [B]");
  });

  test.each<[string, (f: TabsFixture) => Promise<void>, string]>([
    ["is followed when home tries again", (f) => f.tab("home").reload(), "[home]"],
    ["is over once home has gone elsewhere", (f) => f.manager.navigateHomeTabTo(BASE_URL), "home [B]"],
  ])("that fails %s", async (_, loadHome, afterCookieHasGone) => {
    const f = await startTabs(["A"]);
    const home = holdHome(f);
    f.manager.signOut(`${BASE_URL}/logout`);
    home.holdsLoads = false;
    home.failLoad(-106);
    await settle();
    f.tab("home").notifyRenderComplete();
    await f.open("B");

    // A reload tries the logout address again, so the sign-out still stands and the vanishing
    // cookie clears the tabs. Going to another address ends it, and the same event then counts as
    // an expired session, which leaves B open.
    await loadHome(f);
    f.tab("home").notifyRenderComplete();
    f.browsingSession.signOut();
    expect(f.layout()).toBe(afterCookieHasGone);
  });
});

describe("a sign-in", () => {
  test.each<[string, TabsFixtureOptions["user"], string, string]>([
    ["nobody", null, "/", "/projects"],
    ["nobody", null, "/?_showInviteeOnboarding=1", "/?_showInviteeOnboarding=1"],
    ["someone else", THEO, "/", "/projects"],
    ["another team", BAKERY, "/", "/projects"],
    ["someone else", THEO, "/?_showInviteeOnboarding=1", "/?_showInviteeOnboarding=1"],
  ])("after %s (%j) that leads to %s keeps the links that waited, and home at %s", async (...args) => {
    const [, user, path, homePath] = args;
    const f = await startTabs([], { user });
    f.browsingSession.signOut();
    await f.manager.openDeeplink({ route: { tab: "HOME", url: `${BASE_URL}/projects` } });
    await linkTo(f, "A");
    f.browsingSession.signIn(MIRA);
    // "/" is the base address once both are parsed, so the waiting link's /projects wins. The
    // onboarding address differs from it and is loaded over the link.
    await f.manager.completeSwitchUser({ redirect: { tab: "HOME", url: BASE_URL + path } }).then(settle);
    expect([f.layout(), f.tab("home").getUrl()]).toEqual(["home [A]", BASE_URL + homePath]);
  });

  test("leaves its page, even if that has changed its address meanwhile", async () => {
    const f = await startTabs([], { user: null });
    f.browsingSession.signIn(MIRA);
    // Only home's destination is compared, before and after the handover. A page that has changed
    // its own address earlier is thus not mistaken for a waiting link.
    f.pageOf(f.tab("home")).navigateInPage(`${BASE_URL}/login#done`);
    await notifyAuthSuccess(f);
    expect(f.tab("home").getUrl()).toBe(BASE_URL);
  });

  test("gives a document that waited for it to the page that home then shows", async () => {
    const f = await startTabs([], { user: null });
    const home = holdHome(f);
    const dropped: unknown[] = [];
    f.tab("home").setDropFileHandler((files) => dropped.push(files, home.getURL()));
    await f.manager.openFile([]);
    f.browsingSession.signIn(MIRA);
    await vi.advanceTimersByTimeAsync(1000);
    const redirect = { tab: "HOME", url: `${BASE_URL}/projects` } as const;
    const signedIn = f.manager.completeSwitchUser({ redirect });
    await settle();
    expect(dropped).toEqual([]);
    home.finishLoad();
    await signedIn.then(settle);
    // One drop, with the empty file list and the address that home had at that moment. It came
    // after the load had finished, not while the sign-in page was being replaced.
    expect(dropped).toEqual([[], redirect.url]);
  });

  test("has worked, although the page that it leads to goes on before it has finished loading", async () => {
    const f = await startTabs([], { user: null });
    const home = Object.assign(f.pageOf(f.tab("home")), { hasSlowImage: true });
    f.browsingSession.signIn(MIRA);
    const redirect = { tab: "HOME", url: `${BASE_URL}/welcome` } as const;
    const signedIn = f.manager.completeSwitchUser({ redirect });
    await settle();
    home.navigate(`${BASE_URL}/projects`);
    await expect(signedIn).resolves.toBeUndefined();
  });

  test.each([
    ["leads back to the design there", false, "home [A] B"],
    ["makes way for the link that has opened the design meanwhile", true, "home B [A]"],
  ])("in a design's own tab %s", async (_, hasLink, layout) => {
    const f = await startTabs([..."AB"]);
    f.browsingSession.signOut();
    const { id } = f.tab("A");
    f.pageOf(f.tab("A")).navigate(`${BASE_URL}/login`);
    // A's tab is at the login page, so the link opens a second tab for the design. The sign-in
    // then closes the first and shows the second, hence the changed id and order.
    if (hasLink) await linkTo(f, "A");
    await settle();
    f.browsingSession.signIn(MIRA);
    await f.manager.completeSwitchUser({ redirect: { tab: "EDITOR", url: urlOf("A") }, signInTabId: id });
    await settle();
    expect([f.layout(), f.tab("A").id === id]).toEqual([layout, !hasLink]);
  });

  test("opens the design that it leads to, although home never finishes loading", async () => {
    const f = await startTabs([], { user: null });
    holdHome(f);
    f.browsingSession.signIn(MIRA);
    // Not awaited because home's load is held. The switcher does not wait for home either when the
    // redirect is a design.
    void f.manager.completeSwitchUser({ redirect: { tab: "EDITOR", url: urlOf("A") } });
    await settle();
    expect(f.layout()).toBe("home [A]");
  });

  test.each<[string, (f: TabsFixture) => unknown]>([
    ["that is announced", notifyAuthSuccess],
    ["that is not", () => vi.advanceTimersByTimeAsync(5000)],
  ])("%s brings the saved tabs back behind home, in every window", async (_, follow) => {
    const f = await startTabs([..."ABC"]);
    f.moveOut("C");
    await switchTo(f, THEO);
    f.browsingSession.signOut();
    f.browsingSession.signIn(MIRA);
    await follow(f);
    // Both routes hand over with the tabs behind home, so the main window has the focus although
    // C's window is restored too.
    expect([f.layout(), f.store.focusedTabHost]).toEqual(["[home] A B | [C]", f.main]);
  });

  test("of someone else after the session has expired puts the tabs away, and opens the link that waited", async () => {
    const f = await startTabs(["A"]);
    f.browsingSession.signOut();
    await linkTo(f, "B");
    f.browsingSession.signIn(THEO);
    await notifyAuthSuccess(f);
    // B waited while nobody was signed in, so it opens for THEO and is absent from the tabs that
    // MIRA gets back.
    expect([f.layout(), await switchTo(f, MIRA)]).toEqual(["home [B]", "home [A]"]);
  });

  test("of the same user after the session has expired reloads the tabs that have no unsaved changes", async () => {
    const f = await startTabs([..."AB"]);
    f.pageOf(f.tab("B")).hasUnsavedChanges = true;
    const loads = [..."AB"].map((name) => vi.spyOn(f.pageOf(f.tab(name)), "loadURL"));
    f.browsingSession.signOut();
    f.browsingSession.signIn(MIRA);
    await notifyAuthSuccess(f);
    // A is reloaded once because it may show a sign-in page. B objects to unloading, so it is left
    // alone with its changes.
    expect([f.layout(), ...loads.map(({ mock }) => mock.calls.length)]).toEqual(["home A [B]", 1, 0]);
  });
});
