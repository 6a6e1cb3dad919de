import { PersistedMessage } from "#main/foundation/stores/persisted_message.ts";
import type { Store } from "#main/foundation/stores/store.ts";
import { AppState } from "./app_state.ts";

function holdsUsers({ stateV4 }: AppState): boolean {
  return stateV4 !== undefined && stateV4.userAppStates.size > 0;
}

/** Keeps the windows and tabs of every user and team between runs. What cannot be read counts as empty. */
export class AppStateStore {
  private readonly message: PersistedMessage<AppState>;

  constructor(private readonly store: Store) {
    this.message = new PersistedMessage(store, AppState);
  }

  get(): AppState {
    return this.message.get();
  }

  isEmpty(): boolean {
    return !holdsUsers(this.get());
  }

  set(partial: Partial<AppState>): void {
    this.message.set(partial);
  }

  clear(): void {
    this.store.clear();
  }
}

/** Also reads the store of earlier versions, which wins until the state is next written or cleared. */
export class DualAppStateStore extends AppStateStore {
  private readonly legacy: AppStateStore;

  constructor(legacy: Store, current: Store) {
    super(current);
    this.legacy = new AppStateStore(legacy);
  }

  override get(): AppState {
    const legacyState = this.legacy.get();
    return holdsUsers(legacyState) ? legacyState : super.get();
  }

  override set(partial: Partial<AppState>): void {
    super.set(partial);
    // Left there, it would hide what has just been written.
    if (!this.legacy.isEmpty()) this.legacy.clear();
  }

  override clear(): void {
    this.legacy.clear();
    super.clear();
  }
}
