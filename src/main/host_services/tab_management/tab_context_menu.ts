/*
 * Builds the template of the tab bar's context menu and ties its clicks to the tab host the menu
 * was opened for. `build` chooses the items from what was clicked, and counts and disabled states
 * are fixed at that moment. The tabs to act on are worked out again at the click, when `onClick`
 * asks `getTargets`, reports a named action, runs the item's effect and hands a failure to the
 * error service. The class holds nothing but its dependencies; the selection lives in the tab
 * host's store.
 */
import type { SessionController } from "#main/foundation/session/session_controller.ts";
import { TabGroupMenuMessages as Messages } from "#main/i18n/messages/tabs.ts";
import {
  buildCloseOtherTabsMenuItem,
  buildCloseTabsAfterMenuItem,
  buildMoveTabsToWindowMenuItem,
  buildReloadTabsMenuItem,
  buildReopenClosedTabsMenuItem,
  MenuItemSeparator,
  type MenuItemTemplate,
} from "#main/shell/menus/menu_items.ts";
import type { TabHost } from "#main/tabs/host/tab_host.ts";
import type { TabHostManager } from "#main/tabs/manager/tab_host_manager.ts";
import type { TabHostsStore } from "#main/tabs/manager/tab_hosts_store.ts";
import type { AnalyticsClient } from "#services/analytics/analytics_client.ts";
import { TabContextMenuInteractedEvent } from "#services/analytics/events/tab_events.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import { isRtl } from "#services/i18n/locales.ts";

export interface TabContextMenuDeps {
  analyticsService: Pick<AnalyticsClient, "track">;
  crossTabHostTabManager: Pick<TabHostManager, "mover" | "reopenLastClosedTabs">;
  crossTabHostTabStore: Pick<TabHostsStore, "groupTabs" | "tabsToReopenNext">;
  enableTabGrouping: boolean;
  errorService: Pick<ErrorService, "errorException">;
  sessionController: Pick<SessionController, "getLocale">;
  tabHost: TabHost;
  /**
   * Stands in when the session controller has no locale, and here decides nothing but the
   * direction named in the item for the tabs after.
   */
  translationLocale: string;
}

/** Takes the tabs that are acted on. */
type Effect = (tabViewIds: readonly string[]) => void | Promise<void>;

/** The menu of a right-click in the tab bar. Opened on a selected tab, its items act on the whole selection. */
export class TabContextMenu {
  constructor(private readonly deps: TabContextMenuDeps) {}

  /** Without `tab`, the click was beside the tabs. */
  build({
    tab,
    isInGroup,
  }: {
    /**
     * A home tab gets a shorter menu, without the items that would close, group or move it.
     */
    tab?: { id: string; isHome: boolean };
    isInGroup: boolean;
  }): MenuItemTemplate[] {
    if (!tab) return [this.reopenItem()];

    const { id, isHome } = tab;
    const opening = [this.reloadItem(id), this.reopenItem(), MenuItemSeparator];
    if (isHome) return [...opening, this.closeOthersItem(id)];
    return [
      ...opening,
      ...(this.deps.enableTabGrouping ? [...this.groupingItems(id, isInGroup), MenuItemSeparator] : []),
      this.closeItem(id),
      this.closeOthersItem(id),
      this.closeAllItem(id),
      this.closeAfterItem(id),
      this.moveItem(id),
    ];
  }

  /**
   * The count for the label is taken while the menu is built: with A and C selected, it is 2 for a
   * click on A and 1 for a click on B.
   */
  private reloadItem(id: string): MenuItemTemplate {
    return buildReloadTabsMenuItem({
      tabsToReload: this.getTargets(id).length,
      click: this.onClick(
        id,
        (tabViewIds) => this.deps.tabHost.reloadTabViewContents({ tabViewIds }),
        "reload_tabs",
      ),
    });
  }

  /**
   * No clicked tab is passed, because the item also appears for a click beside the tabs. Analytics
   * then gets `tabIds` as undefined, and the effect takes no tabs.
   */
  private reopenItem(): MenuItemTemplate {
    const { crossTabHostTabManager, crossTabHostTabStore } = this.deps;
    return buildReopenClosedTabsMenuItem({
      tabsToReopen: crossTabHostTabStore.tabsToReopenNext,
      click: this.onClick(
        undefined,
        () => crossTabHostTabManager.reopenLastClosedTabs(),
        "reopen_last_closed_tab",
      ),
    });
  }

  private groupingItems(id: string, isInGroup: boolean): MenuItemTemplate[] {
    const { crossTabHostTabManager, crossTabHostTabStore, tabHost } = this.deps;
    // Without `groupTabId` the tabs go into a new group in the designated host. These clicks carry
    // no action name, so analytics is not told of them.
    const addTo = (designatedTabHostId: string, groupTabId?: string) =>
      this.onClick(id, (singleTabIds) =>
        crossTabHostTabManager.mover.addTabsToGroup({
          originTabHostId: tabHost.id,
          designatedTabHostId,
          singleTabIds,
          groupTabId,
        }),
      );
    // A new group is made in this window, while an existing one is addressed by its own
    // `tabHostId`, which may be that of another window.
    const addMenu = {
      label: Messages.addTabToGroupMenuItemLabel(),
      submenu: [
        { label: Messages.newGroupMenuItemLabel(), click: addTo(tabHost.id) },
        MenuItemSeparator,
        ...crossTabHostTabStore.groupTabs.map((group) => ({
          label: group.name,
          click: addTo(group.tabHostId, group.id),
        })),
      ],
    };
    const removeItem = {
      label: Messages.removeTabFromGroupMenuItemLabel(),
      click: this.onClick(id, (singleTabIds) => tabHost.removeTabsFromGroup({ singleTabIds })),
    };
    // A tab that is already in a group is still offered the submenu, with the removal as an extra.
    return isInGroup ? [addMenu, removeItem] : [addMenu];
  }

  private closeItem(id: string): MenuItemTemplate {
    const { closing } = this.deps.tabHost;
    // Whether the tab is selected is asked at the click, not when the menu is built. With A and C
    // selected, a click on B closes B alone and leaves the selection open.
    const close = () =>
      this.isSelected(id)
        ? closing.closeSelectedTabs()
        : closing.closeTabView({ tabViewId: id, checkBeforeUnload: true });
    return {
      label: Messages.closeTabMenuItemLabel(this.getTargets(id).length > 1),
      click: this.onClick(id, close, "close_tabs"),
    };
  }

  private closeOthersItem(id: string): MenuItemTemplate {
    const { closing } = this.deps.tabHost;
    // Without other tabs to close, the item gets no click and appears disabled. The targets are
    // excluded, so with A and C selected among A to D, B and D go.
    const hasOthers = closing.hasEditorTabsToClose({ exclude: this.getTargets(id) });
    const close = this.onClick(id, (exclude) => closing.closeEditorTabs({ exclude }));
    return buildCloseOtherTabsMenuItem({ click: hasOthers ? close : undefined });
  }

  /**
   * The clicked id matters only to the analytics event here, since the effect closes the editor
   * tabs whatever the selection.
   */
  private closeAllItem(id: string): MenuItemTemplate {
    return {
      label: Messages.closeAllTabsMenuItemLabel(),
      click: this.onClick(id, () => this.deps.tabHost.closing.closeAllEditorTabs(), "close_all_tabs"),
    };
  }

  private closeAfterItem(id: string): MenuItemTemplate {
    const { sessionController, tabHost, translationLocale } = this.deps;
    const { closing } = tabHost;
    // Counting starts from the last target, so the order of the list matters: with A and C
    // selected among A to D, only D comes after. An empty list falls back to the clicked tab.
    const lastOf = (ids: readonly string[]) => ({ tabViewId: ids.at(-1) ?? id });
    const hasTabsAfter = closing.hasEditorTabsAfterTab(lastOf(this.getTargets(id)));
    const close = this.onClick(id, (ids) => closing.closeEditorTabsAfterTab(lastOf(ids)), "close_tabs_after");
    // In a right-to-left locale the tabs after this one lie to its left, so the label has to name
    // the other side. The session's locale comes first.
    return buildCloseTabsAfterMenuItem({
      isRtl: isRtl(sessionController.getLocale() ?? translationLocale),
      click: hasTabsAfter ? close : undefined,
    });
  }

  private moveItem(id: string): MenuItemTemplate {
    const { crossTabHostTabManager, tabHost } = this.deps;
    // From the main window the tabs go to a new one, from any other type of host back to the main
    // one. The label and the analytics action both follow this value.
    const targetWindow = tabHost.type === "main" ? "new" : "main";
    const move: Effect = (tabViewIds) =>
      crossTabHostTabManager.mover.maybeSwitchTabHost({
        analyticsTriggeredBy: "tab_menu",
        originTabHostId: tabHost.id,
        tabViewIds,
      });
    return buildMoveTabsToWindowMenuItem({
      tabsToMove: this.getTargets(id).length,
      targetWindow,
      click: this.onClick(
        id,
        move,
        targetWindow === "new" ? "move_tabs_to_new_window" : "move_tabs_to_main_window",
      ),
    });
  }

  /** Analytics hears of the click where it has a name for the action. */
  private onClick(clickedTabId: string | undefined, effect: Effect, action?: string): () => Promise<void> {
    const { analyticsService, errorService } = this.deps;
    // Electron does not wait for the promise of a menu click, so a rejection has to be caught in
    // here or it would go unhandled.
    return async () => {
      try {
        const tabIds = clickedTabId === undefined ? undefined : this.getTargets(clickedTabId);
        // Tracking comes before the effect, so an action that then fails has still been counted.
        if (action) analyticsService.track(TabContextMenuInteractedEvent, { action, tabIds });
        // Without the `await`, a rejected effect would slip past the `catch`.
        await effect(tabIds ?? []);
      } catch (error) {
        errorService.errorException(error);
      }
    };
  }

  /**
   * A tab that the store no longer finds counts as not selected, and `getTargets` then returns
   * just its id.
   */
  private isSelected(id: string): boolean {
    return this.deps.tabHost.store.find(id)?.isSelected ?? false;
  }

  private getTargets(clickedTabId: string): readonly string[] {
    return this.isSelected(clickedTabId)
      ? this.deps.tabHost.store.selectedTabs.map(({ id }) => id)
      : [clickedTabId];
  }
}
