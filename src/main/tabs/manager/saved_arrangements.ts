import { action } from "mobx";
import { makeObservable } from "#base/observable/make_observable.ts";
import type { ActiveUserProfile } from "#main/foundation/session/cookie_values.ts";
import type { SessionController } from "#main/foundation/session/session_controller.ts";
import { reportFailure } from "#services/errors/report_failure.ts";
import type { Span } from "#services/telemetry/tracing/span.ts";
import type { Tracer } from "#services/telemetry/tracing/tracer.ts";
import type { BrandAppState, TabHostRecord } from "../app_state/app_state.ts";
import { AppStateKeeper, type AppStateKeeperDeps } from "../app_state/app_state_keeper.ts";
import {
  type Arrangements,
  findArrangement,
  mergeByTeam,
  withArrangement,
  withoutUser,
  withTabsOf,
} from "../app_state/arrangements.ts";
import { toWindowStateRecord } from "../app_state/window_state_record.ts";
import type { TabHostsStore } from "./tab_hosts_store.ts";
import type { WindowRestorer } from "./window_restorer.ts";

export interface SavedArrangementsDeps extends AppStateKeeperDeps {
  logInfo(text: string): void;
  sessionController: Pick<SessionController, "getCurrentUserProfile">;
  store: TabHostsStore;
  tracer: Tracer;
}

/**
 * Knows whose tabs are on screen, and keeps those of every other user and team. What is on screen is only ever
 * saved under its owner, whoever is signed in by then.
 */
export class SavedArrangements {
  owner: ActiveUserProfile | undefined;
  /** The saved tabs are about to return: there is no main window yet, or a switch or a sign-in has yet to end. */
  private isDue = true;
  /** From the start of a quit, which closes the windows one by one. */
  private savedForQuit: Arrangements | undefined;
  /** The owner's windows when someone else signed in. What happens in them after that is not the owner's doing. */
  private screenAsLeft: BrandAppState | undefined;
  private readonly keeper: AppStateKeeper;

  constructor(
    private readonly deps: SavedArrangementsDeps & { onSettled(): void; restorer: WindowRestorer },
  ) {
    this.keeper = new AppStateKeeper({ ...deps, collect: () => ({ userAppStates: this.collect() }) });
    makeObservable<this, "maybeRestoreCurrentBrandAppState" | "vacate">(this, {
      vacate: action,
      maybeRestoreCurrentBrandAppState: action,
    });
  }

  /** In whichever team: only a page or a request moves the windows to another one. */
  get isOwnerSignedIn(): boolean {
    const profile = this.deps.sessionController.getCurrentUserProfile();
    return profile !== undefined && profile.userId === this.owner?.userId && !this.screenAsLeft;
  }

  /** Whether the windows are those of the very user and team that the cookie names. */
  get isUpToDate(): boolean {
    const brandId = this.deps.sessionController.getCurrentUserProfile()?.brandId;
    return brandId === this.owner?.brandId && (this.isOwnerSignedIn || !this.owner);
  }

  /** Whether whoever is signed in has their tabs on screen, so that others may join them. */
  get isSettled(): boolean {
    return this.isOwnerSignedIn && !this.isDue;
  }

  // From one owner to the next

  /** Windows that are theirs, or were nobody's, need not change hands. */
  noteSignIn(profile: ActiveUserProfile): void {
    this.owner ??= profile;
    if (!this.isOwnerSignedIn) this.screenAsLeft ??= this.describeScreen();
    this.addEarlierState();
    // Their tabs are about to return. After a quit's save, no other would put them back on the disk.
    if (findArrangement(this.deps.store.userAppStates, profile) && !this.savedForQuit) this.keeper.clear();
    this.isDue = true;
  }

  /** Saves and closes the owner's tabs. The empty window goes to whoever is signed in. */
  putAway(): void {
    this.vacate(() => this.deps.store.maybeMainTabHost?.closing.closeEditorTabs());
  }

  /** Gives the windows to whoever is signed in, and brings their tabs back. Those that they have there stay. */
  handOver({ isBehindHome = false } = {}): void {
    const { errorService, onSettled, store } = this.deps;
    if (!this.isUpToDate) this.putAway();
    if (!store.maybeMainTabHost) return;
    this.isDue = false;
    reportFailure(errorService, () => this.maybeRestoreCurrentBrandAppState(isBehindHome));
    onSettled();
  }

  /** For a sign-out: the tabs of all the user's teams go, from the disk as well. */
  clearBrandAppStates(userId: string | undefined): void {
    const { store } = this.deps;
    this.putAway();
    if (userId === undefined) return;
    store.userAppStates = withoutUser(store.userAppStates, userId);
    this.savedForQuit &&= withoutUser(this.savedForQuit, userId);
    this.keeper.write();
  }

  // From one main window to the next

  /** Answers how the main window was left by whoever is signed in. */
  beginRestore(): TabHostRecord | undefined {
    this.savedForQuit = undefined;
    this.putAway();
    return this.owner && findArrangement(this.deps.store.userAppStates, this.owner)?.tabHosts[0];
  }

  /** Looks at the disk again, in case it could not be read before the home tab loaded. */
  maybeRestoreAppState({ parentSpan }: { parentSpan: Span }): void {
    this.deps.tracer.runSync("maybe_restore_app_state", parentSpan, () => {
      this.addEarlierState();
      this.restore();
    });
  }

  /** Restores what was read before the home tab loaded. */
  maybeRestoreAppState2({ parentSpan }: { parentSpan: Span }): void {
    this.deps.tracer.runSync("maybe_restore_app_state_2", parentSpan, () => this.restore());
  }

  /** Closes every other window too. */
  handleMainWindowClosing(): void {
    this.save();
    this.vacate();
  }

  /** For a quit. Only the first save counts: by the later ones, windows have already closed. */
  saveAppState(): void {
    this.save();
    this.savedForQuit ??= this.collect();
  }

  noteChange(): void {
    this.keeper.noteChange();
  }

  private vacate(emptyMainWindow?: () => void): void {
    const { sessionController, store } = this.deps;
    store.userAppStates = this.collect();
    for (const tabHost of store.tabHosts) if (tabHost.type === "secondary") tabHost.closeWindow();
    emptyMainWindow?.();
    store.closedTabHostHistory = [];
    this.owner = sessionController.getCurrentUserProfile();
    this.screenAsLeft = undefined;
    this.isDue = true;
  }

  /** The next start opens the team that the cookie names, so what is on screen goes there. */
  private save(): void {
    if (this.isOwnerSignedIn) this.owner = this.deps.sessionController.getCurrentUserProfile();
    if (this.savedForQuit)
      this.deps.logInfo("Restorable tab info per accounts from current session already saved, skipping.");
    else this.keeper.write();
  }

  private restore(): void {
    const { logInfo, sessionController, store } = this.deps;
    // Restoring now would take the tabs off the disk, with no save left to put them back.
    if (this.savedForQuit) return;
    if (sessionController.getCurrentUserProfile()) {
      this.keeper.clear();
      if (store.userAppStates.size > 0) logInfo("Restoring tab stateV4");
    } else {
      this.keeper.start();
      logInfo("Restorable tab infos discarded due to expired auth credentials between startup.");
    }
    this.handOver();
  }

  private maybeRestoreCurrentBrandAppState(isBehindHome: boolean): void {
    const { restorer, store, tracer } = this.deps;
    const { owner } = this;
    const saved = owner && findArrangement(store.userAppStates, owner);
    if (!saved) return;
    store.userAppStates = withArrangement(store.userAppStates, owner, undefined);
    tracer.runRootSync("maybe_restore_current_brand_app_state", (span) =>
      restorer.restore(saved, span, isBehindHome),
    );
  }

  private addEarlierState(): void {
    const { store } = this.deps;
    const earlier = this.keeper.takeEarlierState();
    if (earlier) store.userAppStates = mergeByTeam(earlier.userAppStates, store.userAppStates);
  }

  /** Every arrangement, with the one on screen. */
  private collect(): Arrangements {
    if (this.savedForQuit) return this.savedForQuit;
    this.addEarlierState();
    const { owner } = this;
    const { maybeMainTabHost, userAppStates } = this.deps.store;
    if (!owner || !maybeMainTabHost) return userAppStates;
    const saved = findArrangement(userAppStates, owner);
    const shown = this.screenAsLeft ?? this.describeScreen();
    // Both are there until the saved tabs have returned.
    return withArrangement(userAppStates, owner, saved ? withTabsOf(saved, shown) : shown);
  }

  private describeScreen(): BrandAppState {
    const { closedTabHostHistory, tabHosts } = this.deps.store;
    return {
      closedTabHostHistory,
      tabHosts: tabHosts.map((tabHost) => ({
        id: tabHost.id,
        ...tabHost.getRestorableTabInfos(),
        windowState: toWindowStateRecord(tabHost.window.getState()),
      })),
    };
  }
}
