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
  hasSignedIn = false;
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
  /** A sign-in has restored nothing, so that open tabs take the place of the saved ones. */
  isPassedOver: boolean;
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
    this.record(burst, now);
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
      held.isPassedOver ||= burst.hasSignedIn;
      held.allowed = held.allowed.union(linked).union(burst.hasReopened ? held.seen : new Set());
      held.seen = held.seen.union(linked);
      held.owed = held.owed.difference(burst.closed);
      if (held.isPassedOver && (linked.size > 0 || burst.hasReopened))
        held.owed = held.owed.intersection(new Set(designsIn(this.last)));
    }
  }

  private findForeignTabs(now: Sighting): string[] {
    const allowed = now.account ? this.of(now.account).allowed : new Set();
    return designsIn(now)
      .filter((design) => !allowed.has(design))
      .map((design) => `${design} is shown to ${now.account}, who does not have it open`);
  }

  private findLostTabs(burst: Burst, now: Sighting): string[] {
    if (!now.account || burst.hasSignedIn) return [];
    const { isPassedOver, owed } = this.of(now.account);
    const isRestored = !isPassedOver || now.account !== this.last.account;
    const expected = isRestored ? owed : owed.intersection(new Set(designsIn(this.last)));
    const linked = burst.isDisruptive ? new Set<string>() : burst.linked;
    return [...expected.union(linked).difference(new Set(designsIn(now)))].map(
      (design) => `${design} is lost`,
    );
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

  private record(burst: Burst, now: Sighting): void {
    if (now.account) {
      const held = this.of(now.account);
      const shown = new Set(designsIn(now));
      if (now.account !== this.last.account && !burst.hasSignedIn) held.isPassedOver = false;
      if (!held.isPassedOver || shown.size > 0) held.owed = shown;
      if (!held.isPassedOver) held.allowed = new Set(shown);
    }
    this.last = now;
  }

  private of(account: string): Holdings {
    const held = this.holdings.get(account) ?? {
      owed: new Set(),
      allowed: new Set(),
      seen: new Set(),
      isPassedOver: false,
    };
    this.holdings.set(account, held);
    return held;
  }
}
