/*
 * Connects the state of tabs and windows with the configs of the menu and the tray. Commands that
 * do not depend on the focus are set once, the one for reopening tabs follows its count, and the
 * rest is derived from a summary of the focused window. Data flows from the stores through that
 * summary into the configs, while clicks go to the managers, whose changes start the next round.
 * The reactions are not disposed of, so install them once for a given config.
 */
import { autorun, reaction, runInAction } from "mobx";
import type { RemoteRoutes } from "#main/foundation/routes/remote_routes.ts";
import { AppAction } from "#main/tabs/actions/app_action.ts";
import type { AppActionManager } from "#main/tabs/actions/app_action_manager.ts";
import type { InterfaceScaleManager } from "#main/tabs/appearance/interface_scale_manager.ts";
import type { TabHostManager } from "#main/tabs/manager/tab_host_manager.ts";
import type { TabHostsStore } from "#main/tabs/manager/tab_hosts_store.ts";
import type { TrayConfig } from "../tray/tray_config.ts";
import type { AppMenuConfig } from "./app_menu_config.ts";
import { type FocusedTabHostSummary, TabMenuConfigs } from "./tab_menu_configs.ts";

interface Collaborators {
  appActionManager: Pick<AppActionManager, "getActionKey" | "triggerAction">;
  appMenuConfig: AppMenuConfig;
  crossTabHostTabManager: Pick<
    TabHostManager,
    "focusHomeTabView" | "mover" | "navigateHomeTabTo" | "openSettings" | "reopenLastClosedTabs"
  >;
  crossTabHostTabStore: Pick<TabHostsStore, "focusedTabHost" | "tabHostCount" | "tabsToReopenNext">;
  interfaceScaleManager: Pick<InterfaceScaleManager, "zoomFactor">;
  remoteRoutes: Pick<RemoteRoutes, "kivoServicesPageUrl">;
  trayConfig: TrayConfig;
}

/** Gives the menu and the tray their commands for tabs and windows, and keeps them in step for good. */
export function installMenuReactions(deps: Collaborators): void {
  // Groups the assignments in one action, so that a menu already observing the config is rebuilt
  // once for all of them.
  runInAction(() => setHomeTabHandlers(deps));
  followClosedTabs(deps);

  // The method is taken off its object, so it has to work without a receiver.
  const { updateTabMenuConfigs } = new TabMenuConfigs({
    ...deps,
    moveTabs: (move) =>
      deps.crossTabHostTabManager.mover.maybeSwitchTabHost({ ...move, analyticsTriggeredBy: "tab_menu" }),
  });
  // Runs at once, and again when an observable read during the call changes. The summary must
  // therefore be built inside this callback: computed outside, it would go stale.
  autorun(() => updateTabMenuConfigs(summarizeFocusedTabHost(deps)));
}

function setHomeTabHandlers({
  appMenuConfig,
  crossTabHostTabManager: tabs,
  remoteRoutes,
}: Collaborators): void {
  appMenuConfig.homeActionHandler = () => tabs.focusHomeTabView();
  appMenuConfig.preferencesActionHandler = () => void tabs.openSettings();

  const { kivoServicesPageUrl } = remoteRoutes;
  // Without an address the handler stays unset, and with it the command stays unavailable.
  if (!kivoServicesPageUrl) return;
  appMenuConfig.openKivoServicesPageActionHandler = () => {
    // Brings the home tab forward without waiting for the navigation.
    tabs.focusHomeTabView();
    void tabs.navigateHomeTabTo(kivoServicesPageUrl);
  };
}

function followClosedTabs({
  appActionManager,
  appMenuConfig,
  crossTabHostTabManager,
  crossTabHostTabStore,
}: Collaborators): void {
  // The shortcut and the handler are created once and reused, so that records differ by their
  // count alone. A new closure each time would make equal records look changed.
  const accelerator = appActionManager.getActionKey(AppAction.REOPEN_LAST_CLOSED_TABS);
  const actionHandler = () => crossTabHostTabManager.reopenLastClosedTabs();
  // Tracks the count and nothing else. Firing immediately fills in the record at installation,
  // where it would otherwise be missing until the count first changed.
  reaction(
    () => crossTabHostTabStore.tabsToReopenNext,
    (tabsToReopen) => {
      appMenuConfig.reopenLastClosedTabsMenuItemConfig = { accelerator, actionHandler, tabsToReopen };
    },
    { fireImmediately: true },
  );
}

function summarizeFocusedTabHost({
  crossTabHostTabStore,
  interfaceScaleManager,
}: Collaborators): FocusedTabHostSummary | undefined {
  const { focusedTabHost, tabHostCount } = crossTabHostTabStore;
  // The focused window has been read by now, so the caller's `autorun` still runs again when one
  // gains the focus.
  if (!focusedTabHost) return undefined;

  const { allSingleTabs, focusedTab, selectedTabs } = focusedTabHost.store;
  const selectedTabsIds = selectedTabs.map(({ id }) => id);
  // The tabs that "close others" would spare: the selection if there is one, else the focused tab,
  // else none known. With B and C selected out of A, B and C, A remains to be closed. If this is
  // `undefined`, nothing is offered for closing.
  const keptTabIds = selectedTabsIds.length > 0 ? selectedTabsIds : focusedTab && [focusedTab.id];
  // In a window without tabs this is `undefined`. If no tab is focused either, the two are equal,
  // and the summary says that nothing follows.
  const lastTab = allSingleTabs.at(-1);
  // A focused home tab is reported like no focused tab, because its id must not pass for that of
  // an editor tab.
  return {
    type: focusedTabHost.type,
    id: focusedTabHost.id,
    focusedEditorTabViewId: focusedTab?.isHome ? undefined : focusedTab?.id,
    selectedTabsIds,
    hasOtherEditorTabsToClose:
      keptTabIds !== undefined && focusedTabHost.closing.hasEditorTabsToClose({ exclude: keptTabIds }),
    isLastTabFocusedOrSelected: lastTab === focusedTab || lastTab?.isSelected === true,
    tabHostCount,
    zoomFactor: interfaceScaleManager.zoomFactor,
  };
}
