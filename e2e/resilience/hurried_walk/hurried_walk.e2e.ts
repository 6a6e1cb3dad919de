/*
 * Drives the application through bursts of quick steps drawn from a seed, and checks after each
 * burst that tabs and unsaved changes are where they belong. A round plans steps from the last
 * settled sighting, has a HurriedUser take them without settling in between, waits for calm, and
 * lets the ledger judge the new sighting against the old one and the burst. That new sighting is
 * then the start of the next round. The walk ends when all openings are used up, and rounds that
 * only repair the state use none.
 */
import { setTimeout as delay } from "node:timers/promises";
import { isDeepStrictEqual } from "node:util";
import { checkExists } from "#base/preconditions.ts";
import type { Application } from "#dev/driver/application.ts";
import { readAccount } from "#dev/service/cookies.ts";
import type { Service } from "#dev/service/service.ts";
import { expect, test } from "#e2e/fixtures.ts";
import { TabBarClient } from "#e2e/workspace.ts";
import { Chance } from "../chance.ts";
import { launchForWalk } from "../walk.ts";
import { HurriedUser } from "./hurried_user.ts";
import { type Burst, Ledger } from "./ledger.ts";
import { accountKey, type Sighting, sight } from "./sighting.ts";

/** Even seeds walk as macOS and odd ones as Windows. Others are tried with, say, PELKO_WALK_SEEDS="7 8 9". */
const SEEDS = (process.env.PELKO_WALK_SEEDS ?? "1 2").split(/\s+/).map(Number);

const SLOW_PAGES = "GET /(|login/switch|logout|design/.*)";
const SLOWEST_PAGE_MS = 400;
/** Longer than the application waits for a team's cookie, or for a page to announce a sign-in. */
const SWITCH_PATIENCE_MS = 31_000;
const DOCUMENT_GATHERING_MS = 250;

/** Each of these opens a burst in every walk, as often as it is listed. */
const OPENINGS = [
  ...["closeTab", "closeTab", "moveTab", "moveTab", "discard", "reopen", "document", "announce"],
  ...["switchTeam", "switchTeam", "failSwitch", "switchUser", "switchUser", "signOut"],
  ...["closeMainWindow", "restart", "kill"],
] as const;
/** What can be done without looking at the screen. */
const SEQUELS = ["link", "link", "link", "reopen", "document"] as const;
/**
 * Of these ten entries three are links and two switch the team, so repeats act as weights.
 */
const SEQUELS_OF_A_SWITCH = [
  ...SEQUELS,
  "switchTeam",
  "switchTeam",
  "switchUser",
  "closeMainWindow",
  "restart",
] as const;
const SWITCHES: readonly Step[] = ["switchTeam", "failSwitch", "switchUser", "signOut"];

/**
 * Each name is also a method of HurriedUser, called as `user[step]()`. The two that are no opening
 * are planned only when the state demands them.
 */
type Step = (typeof OPENINGS)[number] | "link" | "mendHome" | "signIn";

class HurriedWalk {
  /**
   * A copy, because drawing an opening removes it, and the next seed needs the full list again.
   */
  private readonly openings: Step[] = [...OPENINGS];
  /**
   * Numbers the settlings, so that an answer a page gave during an earlier one cannot pass for a
   * fresh one.
   */
  private settlings = 0;
  clockAheadMs = 0;

  constructor(
    readonly app: Application,
    readonly service: Service,
    readonly chance: Chance,
  ) {}

  async run(): Promise<void> {
    // No burst exists yet, so this settling answers no dialog, and one that is open would keep it
    // waiting.
    const ledger = new Ledger(await this.settle());
    while (this.openings.length > 0) {
      const steps = this.plan(ledger.last);
      await test.step(steps.join(", "), () => this.takeBurst(steps, ledger));
    }
  }

  private plan({ account, homeText, windows }: Sighting): Step[] {
    const { chance } = this;
    // The order of these checks matters: a broken home tab is mended first, then a missing account
    // is signed in, and only then is an opening spent.
    if (homeText === undefined) return ["mendHome"];
    // The link comes before the sign-in on purpose: the ledger keeps it as waiting until an
    // account is there.
    if (!account) return ["link", "signIn"];
    // Most steps show little without tabs.
    if (windows.flatMap(({ designs }) => designs).length <= windows.length) return ["link", "link"];

    const opening = chance.pick(this.openings);
    // Removes one occurrence only, so "closeTab", listed twice, still opens two bursts.
    this.openings.splice(this.openings.indexOf(opening), 1);
    // A kill within a minute of a restore is known to cost the saved tabs, so no end comes before one.
    if (opening === "kill") return [chance.pick(["link", "switchTeam", "closeTab"] as const), "kill", "link"];

    const steps: Step[] = [opening];
    // Adds up to three sequels, so a burst has one to four steps here.
    for (let count = chance.pick([0, 1, 2, 3]); count > 0; count--) {
      // Worked out anew for each sequel. After "switchTeam", "restart", the rest comes from
      // SEQUELS alone, so the sequels end the application at most once.
      const isSwitching =
        SWITCHES.includes(opening) && !steps.includes("closeMainWindow") && !steps.includes("restart");
      steps.push(chance.pick<Step>(isSwitching ? SEQUELS_OF_A_SWITCH : SEQUELS));
    }
    return steps;
  }

  private async takeBurst(steps: readonly Step[], ledger: Ledger): Promise<void> {
    const { app, chance, service } = this;
    const before = ledger.last;
    // The edits are made and noted before the burst proper, by a user of their own whose burst is
    // not judged.
    if (before.account && chance.fraction() < 0.6) {
      const edited = await new HurriedUser(this, before).edit();
      // The ledger must know of the new edits, or it would not miss them if they vanished. The Set
      // keeps a design that was edited again from being listed twice.
      ledger.last = { ...before, unsaved: [...new Set([...before.unsaved, ...edited])] };
    }

    const user = new HurriedUser(this, ledger.last);
    const { burst } = user;
    // Must come before the steps, since the accounts are later read from the requests of this
    // burst alone.
    service.clearRequests();
    if (steps.includes("kill")) await user.outliveFirstMinute();
    for (const [index, step] of steps.entries()) {
      const wasTaken = await user[step]();
      // Only the first step was planned for a state that was seen. Later ones race with its
      // effects and may find nothing to act on.
      if (index === 0) expect(wasTaken, `whether ${step} could be done`).toBe(true);
    }

    let now = await this.settle(burst);
    if (burst.accountSteps > 0 || burst.documents.length > 0) {
      // Some effects come only after a wait, so the first calm is not final: time passes, and the
      // state is settled once more.
      await user.letTimePass(burst.accountSteps > 0 ? SWITCH_PATIENCE_MS : DOCUMENT_GATHERING_MS);
      now = await this.settle(burst);
    }
    // Comes before the checks, so that a failed one cannot leave these undone.
    for (const undo of user.undo) undo();

    // Requests betray accounts that no sighting caught: in a quick change from A to B and back,
    // both sightings show A, and only the requests name B.
    const accounts = service.requests().map((request) => accountKey(readAccount(request)));
    for (const account of [before.account, ...accounts, now.account])
      if (account) burst.accounts.add(account);
    // Judging also replaces the ledger's last sighting, which is why the message uses `before`.
    expect(ledger.judge(burst, now), JSON.stringify({ steps, before, now }, omitText, 1)).toEqual([]);
    expect(app.uncaughtErrors).toEqual([]);
  }

  /** Answers dialogs, and waits until nothing is under way and two looks show the same. */
  private async settle(burst?: Burst): Promise<Sighting> {
    const { app } = this;
    const token = String(++this.settlings);
    let previous: Sighting | undefined;
    let unrest: readonly string[] = [];
    const look = async () => {
      const now = await sight(app, token);
      // On macOS an application can live on without a window, and activating it asks for one.
      if (now.windows.length === 0 && app.platform === "darwin") await app.call("activate");
      // A dialog answered here is still in this sighting's unrest, so at least two more looks
      // follow.
      if (burst) await this.answerDialogs(burst);
      unrest = [...now.unrest, ...(burst ? findUnfinished(burst, now) : [])];
      // The first look has nothing to equal, so it never settles.
      const isSettled = unrest.length === 0 && isDeepStrictEqual(now, previous);
      previous = now;
      return isSettled && !(await this.visitUntitledTab(now, burst)) && now;
    };
    // An object rather than a string, so that the text names the latest unrest whenever it is
    // read.
    return app.poll({ toString: () => `things to settle: ${unrest.join(", ")}` }, look);
  }

  /** A tab that was put away before it had loaded can return discarded, and only its page tells which it is. */
  private async visitUntitledTab({ windows }: Sighting, burst?: Burst): Promise<boolean> {
    for (const { barId, designs, id } of windows) {
      // Titles are ids in this walk, so a title that the service does not know belongs to a tab
      // whose page has not yet named it.
      const title = designs.find((design) => !this.service.state.designs.has(design));
      if (title === undefined) continue;
      // The click brings another tab to the front, so the earlier wish no longer holds.
      if (burst) burst.wantedInFront = undefined;
      await new TabBarClient(this.app, id, barId).click(title);
      return true;
    }
    return false;
  }

  private async answerDialogs(burst: Burst): Promise<void> {
    const { dialogs } = await this.app.state();
    for (const { id, message } of dialogs.filter(({ open }) => open)) {
      expect(message).toBe("Leave tab?");
      // The message names no design, so the one whose closing was asked for first is taken.
      const design = checkExists([...burst.closed][0], "It asks, although no tab is being closed.");
      const button = this.chance.pick(["Continue", "Cancel"]);
      // After "Continue" its changes may be lost without fault. After "Cancel" the tab is owed
      // again, and its closing is no longer waited for.
      if (button === "Continue") burst.givenUp.add(design);
      else burst.closed.delete(design);
      await this.app.call("answerDialog", id, { button });
    }
  }
}

/** What the application still owes, which no loading page gives away. */
function findUnfinished({ accountSteps, closed, documents, isDisruptive }: Burst, now: Sighting): string[] {
  // A disruptive burst may leave tabs open whose closing was asked for, so those are waited for
  // only without one. Documents are likewise not awaited after an account step.
  const open = now.windows.flatMap(({ designs }) => designs);
  return [
    ...(isDisruptive ? [] : open.filter((design) => closed.has(design)).map((design) => `closing ${design}`)),
    ...(accountSteps > 0 ? [] : documents.filter((name) => !now.homeText?.includes(name))),
  ];
}

/**
 * Puts "string" or "undefined" in place of the home page's text, which keeps failure messages
 * short but still tells whether there was any.
 */
const omitText = (key: string, value: unknown) => (key === "homeText" ? typeof value : value);

for (const seed of SEEDS) {
  const platform = seed % 2 === 0 ? "darwin" : "win32";

  test(`tabs keep their owner and their changes along hurried walk ${seed}, as ${platform}`, async ({
    launch,
    service,
  }) => {
    test.setTimeout(900_000);
    // The delays have a Chance of their own, because the number of requests varies with timing and
    // would otherwise shift the walk's draws.
    const slowness = new Chance(seed);
    service.route(SLOW_PAGES, () => delay(slowness.fraction() * SLOWEST_PAGE_MS, undefined));
    const app = await launchForWalk(launch, platform, { windowCloseMs: 300 });
    // The product, cut to 32 bits, gives the steps another seed than the delays: seed 1 becomes
    // -1640531535.
    await new HurriedWalk(app, service, new Chance(Math.imul(seed, 2654435761))).run();
  });
}
