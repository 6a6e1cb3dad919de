import type { BaseWindow } from "electron";
import { action } from "mobx";
import { AppAction } from "#main/tabs/actions/app_action.ts";
import type { TrayConfig } from "../tray/tray_config.ts";
import type { AppMenuConfig } from "./app_menu_config.ts";
import type { ClickHandler } from "./menu_items.ts";

/** All that the menus need to know of the focused window. */
export interface FocusedTabHostSummary {
  readonly type: "main" | "secondary";
  readonly id: string;
  /** Absent when the home tab has the focus. */
  readonly focusedEditorTabViewId?: string;
  readonly selectedTabsIds: readonly string[];
  readonly hasOtherEditorTabsToClose: boolean;
  readonly isLastTabFocusedOrSelected: boolean;
  readonly tabHostCount: number;
  readonly zoomFactor: number;
}

interface TabMove {
  originTabHostId: string;
  tabViewIds: readonly string[];
}

/**
 * The entries of the application menu and the tray that follow the focused window. Each keeps one handler for
 * good, so that a switch of tabs that changes nothing in the menu does not rebuild it.
 */
export class TabMenuConfigs {
  private readonly triggers = new Map<AppAction, ClickHandler>();
  private move: TabMove | undefined;

  constructor(
    private readonly deps: {
      appActionManager: { triggerAction(window: BaseWindow | undefined, action: AppAction): void };
      appMenuConfig: AppMenuConfig;
      moveTabs: (move: TabMove) => void;
      trayConfig: TrayConfig;
    },
  ) {}

  /** Without a focused window, every one of them is cleared. */
  readonly updateTabMenuConfigs = action((summary: FocusedTabHostSummary | undefined): void => {
    const { appMenuConfig: menu, trayConfig } = this.deps;
    const triggerIf = (condition: unknown, appAction: AppAction) =>
      condition ? this.trigger(appAction) : undefined;
    const selectedTabsCount = summary?.selectedTabsIds.length ?? 0;
    const isMain = summary?.type === "main";
    this.move = summary && getTabMove(summary);

    menu.closeOtherTabsActionHandler = triggerIf(
      summary?.hasOtherEditorTabsToClose,
      AppAction.CLOSE_OTHER_TABS,
    );
    menu.closeTabsAfterActionHandler = triggerIf(
      summary && !summary.isLastTabFocusedOrSelected,
      AppAction.CLOSE_TABS_AFTER,
    );
    menu.newTabActionHandler = triggerIf(summary, AppAction.OPEN_CREATE_TAB_MENU);
    menu.selectNextTabActionHandler = triggerIf(summary, AppAction.FOCUS_NEXT_TAB);
    menu.selectPreviousTabActionHandler = triggerIf(summary, AppAction.FOCUS_PREVIOUS_TAB);
    menu.showDownloadsActionHandler = triggerIf(summary, AppAction.SHOW_DOWNLOADS);
    trayConfig.newTabActionHandler = menu.newTabActionHandler;

    menu.closeTabMenuItemConfig = summary && {
      actionHandler: this.trigger(AppAction.CLOSE_TAB),
      tabsToClose: selectedTabsCount,
    };
    menu.closeWindowMenuItemConfig = summary && {
      actionHandler: this.trigger(AppAction.CLOSE_WINDOW),
      // The other windows close with the main one.
      windowsToClose: isMain ? summary.tabHostCount : 1,
    };
    menu.interfaceScaleMenuItemsConfig = summary && {
      currentZoomFactor: summary.zoomFactor,
      resetToDefaultActionHandler: this.trigger(AppAction.RESET_INTERFACE_SCALE),
      makeLargerActionHandler: this.trigger(AppAction.SCALE_INTERFACE_UP),
      makeSmallerActionHandler: this.trigger(AppAction.SCALE_INTERFACE_DOWN),
    };
    menu.moveTabToWindowMenuItemConfig = this.move && {
      actionHandler: this.moveTabs,
      tabsToMove: this.move.tabViewIds.length,
      targetWindow: isMain ? "new" : "main",
    };
    menu.reloadTabMenuItemConfig = summary && {
      actionHandler: this.trigger(AppAction.RELOAD_TAB),
      tabsToReload: Math.max(selectedTabsCount, 1),
    };
  });

  private readonly moveTabs = () => {
    if (this.move) this.deps.moveTabs(this.move);
  };

  private trigger(appAction: AppAction): ClickHandler {
    const handler: ClickHandler =
      this.triggers.get(appAction) ??
      ((_item, window) => this.deps.appActionManager.triggerAction(window, appAction));
    this.triggers.set(appAction, handler);
    return handler;
  }
}

/** The selection, or else the focused tab. The home tab stays where it is. */
function getTabMove({
  focusedEditorTabViewId,
  id,
  selectedTabsIds,
}: FocusedTabHostSummary): TabMove | undefined {
  if (selectedTabsIds.length > 0) return { originTabHostId: id, tabViewIds: selectedTabsIds };
  return focusedEditorTabViewId ? { originTabHostId: id, tabViewIds: [focusedEditorTabViewId] } : undefined;
}
