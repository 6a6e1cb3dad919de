import { action } from "mobx";
import { makeObservable } from "#base/observable/make_observable.ts";
import type { ActiveUserProfile } from "#main/foundation/session/cookie_values.ts";
import type { SessionController } from "#main/foundation/session/session_controller.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import type { Span } from "#services/telemetry/tracing/span.ts";
import type { Tracer } from "#services/telemetry/tracing/tracer.ts";
import type { AppStateV4, UserAppState } from "../app_state/app_state.ts";
import type { AppStateStore } from "../app_state/app_state_store.ts";
import { toWindowStateRecord } from "../app_state/window_state_record.ts";
import type { TabHostsStore } from "./tab_hosts_store.ts";
import type { WindowRestorer } from "./window_restorer.ts";

export interface SavedArrangementsDeps {
  errorService: Pick<ErrorService, "errorException">;
  logInfo(text: string): void;
  persistedAppStateStore: AppStateStore;
  sessionController: Pick<SessionController, "getCurrentUserProfile">;
  store: TabHostsStore;
  tracer: Tracer;
}

/** Saves and restores the windows and tabs of each user and team: in memory during a run, on disk between runs. */
export class SavedArrangements {
  /** From a save, or from a start that has something to restore, until the next restore. */
  private isDiskAhead = false;

  constructor(private readonly deps: SavedArrangementsDeps & { restorer: WindowRestorer }) {
    makeObservable(this, { maybeRestoreCurrentBrandAppState: action });
  }

  /** What is on disk for a new main window. Until it has been restored, saving would only overwrite it. */
  beginRestore(): AppStateV4 | undefined {
    const { stateV4 } = this.deps.persistedAppStateStore.get();
    this.isDiskAhead = Boolean(stateV4?.userAppStates.size);
    return stateV4;
  }

  maybeRestoreAppState({ parentSpan }: { parentSpan: Span }): void {
    const { persistedAppStateStore, tracer } = this.deps;
    tracer.runSync("maybe_restore_app_state", parentSpan, () =>
      this.restore(() => persistedAppStateStore.get().stateV4),
    );
  }

  /** Restores the state that was read before the home tab loaded, whatever has happened to the file since. */
  maybeRestoreAppState2(stateV4: AppStateV4 | undefined, { parentSpan }: { parentSpan: Span }): void {
    this.deps.tracer.runSync("maybe_restore_app_state_2", parentSpan, () => this.restore(() => stateV4));
  }

  /** Only the first save counts: by the later ones of a quit, windows have already closed. */
  saveAppState(): void {
    const { errorService, logInfo, persistedAppStateStore, sessionController, store } = this.deps;
    if (this.isDiskAhead) {
      logInfo("Restorable tab info per accounts from current session already saved, skipping.");
      return;
    }
    const profile = sessionController.getCurrentUserProfile();
    if (!profile) return;

    try {
      this.saveUserAppState(profile);
      // After a signed-out start the disk still holds what earlier runs saved.
      const stored = persistedAppStateStore.get().stateV4?.userAppStates;
      persistedAppStateStore.set({ stateV4: { userAppStates: mergeByTeam(stored, store.userAppStates) } });
      this.isDiskAhead = true;
    } catch (error) {
      errorService.errorException(error);
    }
  }

  saveUserAppState({ userId, brandId }: ActiveUserProfile): void {
    const { store } = this.deps;
    this.saveBrandAppState(brandId);
    store.userAppStates.set(userId, { brandAppStates: new Map(store.brandAppStates) });
  }

  saveBrandAppState(brandId: string | undefined): void {
    const { store } = this.deps;
    if (!brandId) return;
    const tabHosts = store.tabHosts.map((tabHost) => ({
      id: tabHost.id,
      ...tabHost.getRestorableTabInfos(),
      windowState: toWindowStateRecord(tabHost.window.getState()),
    }));
    store.brandAppStates.set(brandId, { closedTabHostHistory: store.closedTabHostHistory, tabHosts });
  }

  /** Makes this user's teams the ones that can be restored. */
  selectUser(userId: string): void {
    const { store } = this.deps;
    store.brandAppStates = new Map(store.userAppStates.get(userId)?.brandAppStates);
  }

  maybeRestoreCurrentBrandAppState({ brandId }: { brandId: string }): void {
    const { restorer, store, tracer } = this.deps;
    tracer.runRootSync("maybe_restore_current_brand_app_state", (span) => {
      const state = store.brandAppStates.get(brandId);
      if (!state) return;
      store.brandAppStates.delete(brandId);
      store.closedTabHostHistory = state.closedTabHostHistory;

      const [main, ...others] = state.tabHosts;
      if (main) restorer.restoreInto(store.mainTabHost, main);
      for (const record of others) if (record.tabs.length > 0) restorer.reopenInNewWindow(record, span);
    });
  }

  private restore(readState: () => AppStateV4 | undefined): void {
    const { errorService, logInfo, persistedAppStateStore, sessionController, store } = this.deps;
    if (!store.maybeMainTabHost) return;
    this.isDiskAhead = false;
    const profile = sessionController.getCurrentUserProfile();
    if (!profile) {
      logInfo("Restorable tab infos discarded due to expired auth credentials between startup.");
      return;
    }

    try {
      const stateV4 = readState();
      // First, so that tabs which crash the application do not do so at every start.
      persistedAppStateStore.clear();
      if (!stateV4) return;
      logInfo("Restoring tab stateV4");
      store.userAppStates = new Map(stateV4.userAppStates);
      this.selectUser(profile.userId);
      this.maybeRestoreCurrentBrandAppState(profile);
    } catch (error) {
      errorService.errorException(error);
    }
  }
}

function mergeByTeam(
  older: ReadonlyMap<string, UserAppState> | undefined,
  newer: ReadonlyMap<string, UserAppState>,
): Map<string, UserAppState> {
  const merged = new Map(older);
  for (const [userId, { brandAppStates }] of newer) {
    const olderTeams = merged.get(userId)?.brandAppStates ?? [];
    merged.set(userId, { brandAppStates: new Map([...olderTeams, ...brandAppStates]) });
  }
  return merged;
}
