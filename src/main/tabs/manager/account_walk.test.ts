/*
 * Puts the tab manager through random walks of links, closes, switches, sign-outs and restarts,
 * and checks that no design is lost, doubled or shown to the wrong user. A Walk drives the fixture
 * and keeps its own model beside it: the open and closed designs of each user, and the links that
 * still wait. Steps update both, rest() lets time pass and gives a link to whoever is signed in
 * when it is shown, and judge() compares once all has settled. A walk ends in judgeAll(), which
 * starts again as each account to see what the disk holds.
 */
import fc from "fast-check";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { checkExists } from "#base/preconditions.ts";
import type { ActiveUserProfile } from "#main/foundation/session/cookie_values.ts";
import { BASE_URL, MIRA, settle, startTabs, type TabsFixture, urlOf } from "../testing/tabs_fixture.ts";

/** More are tried with, say, PELKO_ACCOUNT_WALKS=1000. */
const WALKS = Number(process.env.PELKO_ACCOUNT_WALKS ?? 60);
/**
 * The default of 60 walks gives 20,000 + 60,000 = 80,000 ms.
 */
const TIMEOUT_MS = 20_000 + WALKS * 1000;

/**
 * Two users with the same two teams each, so a step can change the user, the team, both or
 * neither.
 */
const ACCOUNTS: readonly ActiveUserProfile[] = ["mira", "theo"].flatMap((userId) =>
  ["studio", "bakery"].map((brandId) => ({ userId, brandId })),
);
/** Longer than any switch or sign-in takes to end. */
const SETTLING_MS = 40_000;

// Time moves only when a walk advances it, so 40 seconds of settling cost no real wait.
beforeEach(() => void vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

interface Choice {
  account: ActiveUserProfile;
  /**
   * From 0 to 41. Each step that uses it takes a remainder, to pick a tab, an answer, a delay or a
   * variant.
   */
  number: number;
}

/** Keeps account of whose designs are open, by what its steps do and never by how the application sees it. */
class Walk {
  /**
   * Each user occurs twice in ACCOUNTS and the later entry replaces the earlier, so both teams of
   * a user share one set.
   */
  private readonly open = new Map(ACCOUNTS.map(({ userId }) => [userId, new Set<string>()]));
  /**
   * What reopen() may bring back. A design stays in here after it reopens, so this is an upper
   * bound and not a list of what is closed now.
   */
  private readonly closed = new Map(ACCOUNTS.map(({ userId }) => [userId, new Set<string>()]));
  /** Links that nobody has been shown yet. */
  private waiting = new Set<string>();
  /**
   * Shared by the L and P names and not reset by a restart, so that no two new designs of a walk
   * have the same name.
   */
  private linkCount = 0;
  /** For whom home has begun its page. */
  private homeUserId: string | undefined;

  constructor(private f: TabsFixture) {
    this.followHome();
  }

  /**
   * The test draws steps by these keys, so a new entry joins the walks without further wiring.
   */
  readonly steps = {
    link: async () => {
      const name = `L${++this.linkCount}`;
      this.waiting.add(name);
      await this.follow(name);
    },
    linkToOpenDesign: async ({ number }: Choice) => {
      // A link that waits is for whoever is signed in when its turn comes.
      await this.judge();
      // Picked after the judging, because the tabs may change while that lets time pass.
      const design = this.pickShown(number);
      if (design) await this.follow(design);
    },
    /** In windows that are still another user's, what a page opens is nobody's. */
    openFromPage: async () => {
      const name = `P${++this.linkCount}`;
      if (!this.f.sessionController.hasAuthCredentials()) return;
      this.f.store.mainTabHost.createTabView({ url: urlOf(name) });
      if (this.f.manager.isOwnerSignedIn) this.mine(this.open).add(name);
    },
    closeTab: async ({ number }: Choice) => {
      const design = this.pickShown(number);
      if (!design) return;
      await this.f.hostOf(design).closeTabView({ tabViewId: this.f.tab(design).id });
      this.mine(this.open).delete(design);
      this.mine(this.closed).add(design);
    },
    reopen: async () => {
      if (!this.f.manager.isOwnerSignedIn) return;
      // What came back is found by difference: with A shown before and A and B after, B was
      // reopened and must be among the designs this user has closed.
      const before = new Set(this.shown());
      this.f.manager.reopenLastClosedTabs();
      const reopened = this.shown().filter((design) => !before.has(design));
      this.expectNone("reopened for another user", new Set(reopened).difference(this.mine(this.closed)));
      for (const design of reopened) this.mine(this.open).add(design);
    },
    // A design that changes windows stays its user's, so the model is left as it is.
    moveOut: async ({ number }: Choice) => {
      const design = this.pickShown(number);
      if (design) this.f.moveOut(design);
    },

    askForTeam: async ({ account: { brandId }, number }: Choice) => {
      const { browsingSession, manager, sessionController } = this.f;
      const profile = sessionController.getCurrentUserProfile();
      if (!profile) return;
      const url = `${BASE_URL}/login/switch?brand=${brandId}`;
      const home = this.holdHome(
        () => void manager.switchBrand({ brandId, switchBrandUrl: url }).catch(String),
      );
      const answers = [
        () => {
          // Another user may have signed in while the answer was due, and the old profile must not
          // replace theirs.
          if (sessionController.getCurrentUserProfile()?.userId === profile.userId)
            browsingSession.signIn({ ...profile, brandId });
          home.finishLoad();
        },
        () => home.failLoad(-106),
        () => home.finishLoad(503),
        () => {},
      ];
      // With number 9, 9 % 4 = 1 makes the load fail after 9 % 7 = 2 times 4500, or 9000 ms. The
      // longest delay is 27,000 ms, so the wait in judge() outlasts it. The last answer never ends
      // the load at all.
      setTimeout(checkExists(answers[number % answers.length]), (number % 7) * 4500);
    },
    announceTeam: async (choice: Choice) => {
      await this.steps.changeTeam(choice);
      if (this.userId) await this.f.manager.completeSwitchBrand(choice.account);
    },
    changeTeam: async ({ account: { brandId } }: Choice) => {
      const profile = this.f.sessionController.getCurrentUserProfile();
      if (profile) this.f.browsingSession.signIn({ ...profile, brandId });
    },

    // The session changes without a word to the manager, whereas announceUser also tells it.
    changeUser: async ({ account }: Choice) => this.f.browsingSession.signIn(account),
    announceUser: async ({ account }: Choice) => {
      this.f.browsingSession.signIn(account);
      await this.f.manager.completeSwitchUser(account);
    },
    signIn: async ({ account, number }: Choice) => {
      this.f.browsingSession.signIn(account);
      const name = `L${++this.linkCount}`;
      // An odd number redirects to a design, which then waits like any link; an even one leads
      // home and opens nothing.
      if (number % 2) this.waiting.add(name);
      await this.f.manager.completeSwitchUser({
        redirect: number % 2 ? { tab: "EDITOR", url: urlOf(name) } : { tab: "HOME", url: BASE_URL },
      });
    },
    expire: async () => {
      // The answer that says so is the sign-in page.
      if (!this.f.tab("home").isContentRendered) this.homeUserId = undefined;
      this.f.browsingSession.signOut();
    },
    signOut: async ({ number }: Choice) => {
      const { manager, sessionController } = this.f;
      if (!sessionController.hasAuthCredentials()) return;
      // 2 signs out at once. 1 fails and goes back home, still signed in. 3 fails, reloads, and is
      // signed out by the second try.
      const [isOnline, isRepeated] = [number % 2 === 0, number % 3 === 0];
      const forget = () => {
        this.mine(this.open).clear();
        this.mine(this.closed).clear();
      };
      const home = this.holdHome(() => manager.signOut(`${BASE_URL}/logout`));
      forget();
      await this.steps.link();
      if (!isOnline) {
        home.failLoad(-106);
        await this.rest(0);
        await this.steps.link();
        if (isRepeated) this.holdHome(() => void this.f.tab("home").reload());
        else void manager.navigateHomeTabTo(BASE_URL);
        await this.rest(0);
      }
      if (isOnline || isRepeated) {
        // Covers what links have opened since the first try. It must come before expire(), because
        // mine() finds the sets by who is signed in.
        forget();
        await this.steps.expire();
        home.finishLoad();
      }
    },

    restart: async ({ number }: Choice) => {
      const user = this.f.sessionController.getCurrentUserProfile() ?? null;
      if (number % 2) this.f.manager.saveAppState();
      this.f.store.mainTabHost.window.close();
      // A link that still waited must not turn up after the restart: it is in no set now, so
      // judge() would count it as another user's.
      this.waiting.clear();
      // 5 saves and begins a new run on the same disk, 3 saves and starts again in the same run,
      // and 4 begins a new run without saving.
      if (number % 3) this.f = await startTabs([], { disk: this.f.disk, user });
      else await this.f.start();
      this.followHome();
    },
  };

  /** Lets time pass, and pages render. */
  async rest(ms: number): Promise<void> {
    await vi.advanceTimersByTimeAsync(ms);
    await settle();
    // Passing time renders nothing here, so each tab that has loaded is told by hand that it has
    // rendered.
    for (const tab of this.f.store.tabHosts.flatMap(({ store }) => store.allSingleTabs))
      if (!tab.isDiscarded && !tab.isLoading && !tab.isContentRendered) tab.notifyRenderComplete();
    await settle();

    const shown = this.shown();
    // Keeps later occurrences only: in A, B, A the last A has index 2 but is first found at 0.
    this.expectNone("open twice", new Set(shown.filter((design, index) => shown.indexOf(design) < index)));
    if (!this.f.sessionController.hasAuthCredentials()) return;
    for (const design of this.waiting.intersection(new Set(shown))) {
      this.waiting.delete(design);
      this.mine(this.open).add(design);
    }
  }

  async judge(): Promise<void> {
    await this.rest(SETTLING_MS);
    if (!this.f.sessionController.hasAuthCredentials()) return;
    this.expectNone("shown to another user", new Set(this.shown()).difference(this.mine(this.open)));
    expect([undefined, this.userId], "whose home it is").toContain(this.homeUserId);
    this.expectNone("still waiting", this.waiting);
  }

  /** Looks at the tabs of every account in turn. */
  async judgeAll(): Promise<void> {
    await this.judge();
    const found = new Map(ACCOUNTS.map(({ userId }) => [userId, new Set<string>()]));
    for (const account of ACCOUNTS) {
      // A start takes the saved tabs off the disk, so they are written back before the next
      // account starts.
      this.f.manager.saveAppState();
      this.f = await startTabs([], { disk: this.f.disk, user: account });
      for (const design of this.shown()) found.get(account.userId)?.add(design);
    }
    expect(found).toEqual(this.open);
  }

  private get userId(): string | undefined {
    return this.f.sessionController.getCurrentUserProfile()?.userId;
  }

  private followHome(): void {
    const note = () => {
      this.homeUserId = this.userId;
    };
    // The page that home has already begun gets no further event, so it is noted at once.
    note();
    this.f.tab("home").on("did-start-navigate", note);
  }

  private shown(): string[] {
    // Home and tabs without a document give nothing, and an id such as D__L1 gives L1. Doubles are
    // kept for rest() to find.
    return this.f.store.tabHosts
      .flatMap(({ store }) => store.allSingleTabs)
      .flatMap(({ documentId, isHome }) => (isHome ? [] : (documentId?.replace(/^D_*/, "") ?? [])));
  }

  private pickShown(number: number): string | undefined {
    const shown = this.shown();
    // With three designs shown, 7 picks index 1. With none, the remainder is NaN and the result
    // undefined.
    return this.f.manager.isOwnerSignedIn ? shown[number % shown.length] : undefined;
  }

  private mine(designs: ReadonlyMap<string, Set<string>>): Set<string> {
    // With nobody signed in this is a new empty set, and what is added to it is forgotten.
    return designs.get(this.userId ?? "") ?? new Set();
  }

  private expectNone(fault: string, designs: ReadonlySet<string>): void {
    expect([...designs], fault).toEqual([]);
  }

  private async follow(name: string): Promise<void> {
    await this.f.manager.openDeeplink({ route: { tab: "EDITOR", url: urlOf(name) } });
  }

  /** Keeps only the load that is asked for now from ending by itself. */
  private holdHome(ask: () => void) {
    const home = this.f.pageOf(this.f.tab("home"));
    // The flag is down again as soon as ask() returns, so ask() must begin its load before its
    // first wait.
    home.holdsLoads = true;
    ask();
    home.holdsLoads = false;
    return home;
  }
}

test("no switch, sign-out or restart loses a tab, opens it twice or shows it to another user", {
  timeout: TIMEOUT_MS,
}, async () => {
  const names = Object.keys((await startWalk()).steps);
  // The doubled 0 makes two steps in five follow the last without a pause.
  const step = fc.record({
    name: fc.constantFrom(...names),
    account: fc.constantFrom(...ACCOUNTS),
    number: fc.nat(41),
    restMs: fc.constantFrom(0, 0, 1000, 6000, SETTLING_MS),
  });
  const property = fc.asyncProperty(fc.array(step, { maxLength: 40, size: "max" }), async (steps) => {
    // Every run needs a walk of its own, since fast-check repeats runs with fewer steps to shrink
    // a failure.
    const walk = await startWalk();
    const take = new Map(Object.entries(walk.steps));
    for (const { name, restMs, ...choice } of steps) {
      await checkExists(take.get(name))(choice);
      await (restMs === SETTLING_MS ? walk.judge() : walk.rest(restMs));
    }
    await walk.judgeAll();
  });
  // The fixed seed gives the same walks each time, so a failure can be repeated.
  await fc.assert(property, { numRuns: WALKS, seed: 1 });
});

async function startWalk(): Promise<Walk> {
  return new Walk(await startTabs([], { user: MIRA }));
}
