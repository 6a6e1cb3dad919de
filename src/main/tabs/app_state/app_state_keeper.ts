import { startTimeout } from "#base/async/timers.ts";
import type { Disposer } from "#base/disposables.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import { reportFailure } from "#services/errors/report_failure.ts";
import type { AppStateV4 } from "./app_state.ts";
import type { AppStateStore } from "./app_state_store.ts";

/** Restored tabs that have not brought the application down by then are trusted with the next start. */
const PROBATION_MS = 60_000;
const WRITE_DELAY_MS = 3000;

export interface AppStateKeeperDeps {
  errorService: Pick<ErrorService, "errorException">;
  persistedAppStateStore: AppStateStore;
}

/** Decides when the arrangements reach the disk. A failure is reported, and the next write tries again. */
export class AppStateKeeper {
  private isFollowingChanges = false;
  private cancelWrite: Disposer | undefined;
  private hasHandedOver = false;

  constructor(private readonly deps: AppStateKeeperDeps & { collect(): AppStateV4 }) {}

  /** What earlier runs saved, the first time that it can be read. After that the disk only lags behind. */
  takeEarlierState(): AppStateV4 | undefined {
    if (this.hasHandedOver) return undefined;
    const { stateV4 } = this.deps.persistedAppStateStore.get();
    this.hasHandedOver = stateV4 !== undefined;
    return stateV4;
  }

  /** Before a restore, so that tabs which crash the application do not do so at every start. */
  clear(): void {
    reportFailure(this.deps.errorService, () => this.deps.persistedAppStateStore.clear());
    this.start();
  }

  /** Writes after the probation, and from then on soon after each change. */
  start(): void {
    this.isFollowingChanges = false;
    this.cancelWrite?.();
    this.cancelWrite = startTimeout(() => {
      this.isFollowingChanges = true;
      this.writeDue();
    }, PROBATION_MS);
  }

  noteChange(): void {
    if (this.isFollowingChanges) this.cancelWrite ??= startTimeout(() => this.writeDue(), WRITE_DELAY_MS);
  }

  write(): void {
    reportFailure(this.deps.errorService, () => {
      this.deps.persistedAppStateStore.set({ stateV4: this.deps.collect() });
      this.hasHandedOver = true;
    });
  }

  private writeDue(): void {
    this.cancelWrite = undefined;
    this.write();
  }
}
