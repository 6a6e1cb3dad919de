import type { RestorableTabInfo } from "../app_state/app_state.ts";
import type { InactiveTabDiscardingConfig } from "../tab_view/discard_timer.ts";
import type { TabView } from "../tab_view/tab_view.ts";
import type { TabHostDeps } from "./tab_host_types.ts";
import type { TabStore } from "./tab_store.ts";

/** A saved tab that would be discarded this soon after loading is not loaded at all. */
const RESTORE_LOOKAHEAD_MS = 30_000;

/** Whether the tab is a live editor tab that the user has not looked at for so long, or never has. */
export function isInactiveTab(tab: TabView, unfocusedSince: number): boolean {
  if (tab.isHome || !tab.canBeDiscarded || tab.host.isTabViewFocused(tab)) return false;
  return tab.lastUnfocusedAt === undefined || tab.lastUnfocusedAt <= unfocusedSince;
}

/** Decides when the background tabs of a window give up their pages. */
export class DiscardingPolicy {
  constructor(
    private readonly deps: Pick<
      TabHostDeps,
      "clock" | "inactiveTabDiscardingTimeoutMs" | "tabHostPersistedSettingsStore"
    > & { store: TabStore },
  ) {}

  /** Nothing when the machine or the user's settings rule discarding out. */
  getConfig(): InactiveTabDiscardingConfig | undefined {
    const { inactiveTabDiscardingTimeoutMs: thresholdMs, tabHostPersistedSettingsStore } = this.deps;
    if (thresholdMs === undefined) return undefined;
    return tabHostPersistedSettingsStore.get().disableProactiveTabDiscarding ? undefined : { thresholdMs };
  }

  setEnableInactiveTabDiscarding(isEnabled: boolean): void {
    const { inactiveTabDiscardingTimeoutMs: thresholdMs, store } = this.deps;
    if (thresholdMs === undefined) return;
    for (const tab of store.editorTabs)
      tab.setInactiveTabDiscardingConfig(isEnabled ? { thresholdMs } : undefined);
  }

  canDiscardInactiveTab(tabViewId: string): boolean {
    const tab = this.deps.store.find(tabViewId);
    const config = this.getConfig();
    if (!tab || !config) return false;
    return isInactiveTab(tab, this.deps.clock.now() - config.thresholdMs);
  }

  isDueAtRestore(
    { isDiscarded, lastUnfocusedAt }: RestorableTabInfo,
    config: InactiveTabDiscardingConfig | undefined,
  ): boolean {
    if (isDiscarded || lastUnfocusedAt === undefined || !config) return false;
    return lastUnfocusedAt + config.thresholdMs < this.deps.clock.now() + RESTORE_LOOKAHEAD_MS;
  }
}
