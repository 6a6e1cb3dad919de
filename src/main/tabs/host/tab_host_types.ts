import type { ProcessMetric } from "electron";
import type { Clock } from "#base/time/clock.ts";
import type { RemoteRoutes } from "#main/foundation/routes/remote_routes.ts";
import type { TabHostSettings } from "#main/foundation/stores/tab_host_settings.ts";
import type { CreateTabMenuInfo } from "#schemas/host_services/tabs/tab_info.ts";
import type { AnalyticsClient } from "#services/analytics/analytics_client.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import type { RestorableTabInfo } from "../app_state/app_state.ts";
import type { CreateTabView } from "../tab_view/tab_view.ts";
import type { AppWindow } from "../window/app_window.ts";
import type { TabStore } from "./tab_store.ts";

/** The main window holds the home tab. A secondary one holds editor tabs only. */
export type TabHostType = "main" | "secondary";

export interface TabHostDeps {
  id: string;
  type: TabHostType;
  analyticsService: Pick<AnalyticsClient, "track">;
  appWindow: AppWindow;
  clock: Clock;
  createTabViewWithServices: CreateTabView;
  crossTabHostTabStore: {
    readonly tabHosts: readonly { readonly store: Pick<TabStore, "allSingleTabs"> }[];
    readonly enableTabCreationFromTabBar: boolean;
    readonly createTabMenuFromTabBar?: CreateTabMenuInfo;
  };
  errorService: Pick<ErrorService, "errorException">;
  generateTabId(): string;
  getAppMetrics(): ProcessMetric[];
  /** Absent on machines where tabs may stay unfocused for ever. */
  inactiveTabDiscardingTimeoutMs: number | undefined;
  logInfo(text: string): void;
  openExternal(url: string): Promise<void>;
  remoteRoutes: RemoteRoutes;
  tabHostPersistedSettingsStore: { get(): TabHostSettings };
}

export interface TabsClosedEvent {
  /** Never empty. */
  restorableTabs: readonly RestorableTabInfo[];
  focusedTabIndex: number;
  /** Where the tabs stood in the tab bar. */
  positionIndex?: number;
}

/** Names a tab by what it shows. The address, when given, decides. */
export interface TabQuery {
  documentId?: string;
  url?: string;
}

/** Tabs of the window itself, or tabs that another window offers. Without `groupTabId` they form a new group. */
export type AddTabsToGroupRequest = { groupTabId?: string } & (
  | { originTabHost: "self"; singleTabIds: readonly string[] }
  | { originTabHost: "other"; singleTabs: readonly { id: string }[] }
);
