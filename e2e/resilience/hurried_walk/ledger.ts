import type { Sighting } from "./sighting.ts";

/** What was done between two settlings. Its steps race, so this holds only what is so in any order of events. */
export class Burst {
  /** Each account that was signed in at some time. */
  readonly accounts = new Set<string>();
  readonly linked = new Set<string>();
  /** The designs whose closing the user has asked for, and not taken back. */
  readonly closed = new Set<string>();
  /** The designs whose changes the user has given up. */
  readonly givenUp = new Set<string>();
  readonly documents: string[] = [];
  hasReopened = false;
  /** Switches, sign-ins and sign-outs. */
  accountSteps = 0;
  hasSignedOut = false;
  /** The main window has closed, or the process has ended. */
  hasEnded = false;
  /** The tab that was asked for last, where the order is certain. */
  wantedInFront: string | undefined;

  /** All tabs may have closed, with no question asked. */
  get isDisruptive(): boolean {
    return this.accountSteps > 0 || this.hasEnded;
  }
}

interface Holdings {
  /** Must be there whenever the account's tabs are restored. */
  owed: Set<string>;
  /** All that the account may be shown. */
  allowed: Set<string>;
  /** All that it has ever been shown, and may reopen. */
  seen: Set<string>;
}

const userOf = (account: string) => account.split("/")[0];
const designsIn = ({ windows }: Sighting) => windows.flatMap(({ designs }) => designs);
const repeatsIn = (designs: readonly string[]) =>
  designs.filter((one, index) => designs.indexOf(one) < index);

/** Keeps account of whose designs are whose, and judges each settled state by the one before and the burst between. */
export class Ledger {
  private readonly holdings = new Map<string, Holdings>();
  /** The links of earlier bursts that may still wait for a sign-in. */
  private waiting = new Set<string>();

  constructor(public last: Sighting) {}

  /** Answers what is amiss. */
  judge(burst: Burst, now: Sighting): string[] {
    this.allowFor(burst, now);
    const faults = [
      ...this.findForeignTabs(now),
      ...this.findLostTabs(burst, now),
      ...this.findLostChanges(burst, now),
      ...this.findUnservedRequests(burst, now),
    ];
    this.record(now);
    return faults;
  }

  private allowFor(burst: Burst, now: Sighting): void {
    const linked = burst.linked.union(this.waiting);
    this.waiting = now.account ? new Set() : linked;
    const isPlainSignOut = burst.hasSignedOut && burst.accountSteps === 1 && !now.account;
    const users = [...burst.accounts].map(userOf);
    for (const [account, held] of this.holdings) {
      if (!burst.hasSignedOut || !users.includes(userOf(account))) continue;
      held.owed.clear();
      if (isPlainSignOut && userOf(account) === userOf(this.last.account ?? ""))
        this.holdings.delete(account);
    }

    for (const account of burst.accounts) {
      const held = this.of(account);
      held.allowed = held.allowed.union(linked).union(burst.hasReopened ? held.seen : new Set());
      held.seen = held.seen.union(linked);
      held.owed = held.owed.difference(burst.closed);
    }
    // An end in the middle of a switch leaves the tabs to whichever team the cookie then names.
    if (burst.accountSteps > 0 && burst.hasEnded) this.of(this.last.account ?? "").owed.clear();
  }

  private findForeignTabs(now: Sighting): string[] {
    const ofUser = [...this.holdings].filter(([account]) => userOf(account) === userOf(now.account ?? ""));
    const allowed = new Set(ofUser.flatMap(([, held]) => [...held.allowed]));
    return designsIn(now)
      .filter((design) => !allowed.has(design))
      .map((design) => `${design} is shown to ${now.account}, who does not have it open`);
  }

  private findLostTabs(burst: Burst, now: Sighting): string[] {
    if (!now.account) return [];
    const linked = burst.isDisruptive ? new Set<string>() : burst.linked;
    return [
      ...this.of(now.account)
        .owed.union(linked)
        .difference(new Set(designsIn(now))),
    ].map((design) => `${design} is lost`);
  }

  private findLostChanges(burst: Burst, now: Sighting): string[] {
    if (burst.isDisruptive) return [];
    return this.last.unsaved
      .filter((design) => !now.unsaved.includes(design) && !burst.givenUp.has(design))
      .map((design) => `the changes to ${design} went unasked`);
  }

  private findUnservedRequests({ wantedInFront }: Burst, now: Sighting): string[] {
    const shown = designsIn(now);
    const inFront = now.windows.find(({ isFocused }) => isFocused)?.inFront;
    return [
      ...[...repeatsIn(shown), ...repeatsIn(now.loaded)].map((design) => `${design} is open twice`),
      ...now.loaded.filter((design) => !shown.includes(design)).map((design) => `${design} has no tab`),
      ...(wantedInFront && wantedInFront !== inFront ? [`${inFront} is in front of ${wantedInFront}`] : []),
    ];
  }

  private record(now: Sighting): void {
    if (now.account) {
      const held = this.of(now.account);
      held.owed = new Set(designsIn(now));
      held.allowed = new Set(held.owed);
    }
    this.last = now;
  }

  private of(account: string): Holdings {
    const held = this.holdings.get(account) ?? {
      owed: new Set(),
      allowed: new Set(),
      seen: new Set(),
    };
    this.holdings.set(account, held);
    return held;
  }
}
