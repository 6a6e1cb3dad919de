/*
 * Connects the actions emitted for one window to the tab host, the shared tab manager, the
 * interface scale and the recording windows. Groups of action and effect pairs are gathered at
 * installation, and each effect runs when its action arrives, with failures sent to the error
 * service. Most effects are wrapped so that they also report an analytics event: some with the
 * affected tab ids, some with the scale before and after, the rest with the action name alone.
 * Tabs are looked up when the action arrives, not at installation.
 */
import type { Disposer } from "#base/disposables.ts";
import { checkExists } from "#base/preconditions.ts";
import type { AnalyticsClient } from "#services/analytics/analytics_client.ts";
import {
  DesktopAppActionInteractedEvent,
  type InterfaceScaleInfo,
} from "#services/analytics/events/shell_events.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import type { InterfaceScaleManager } from "../appearance/interface_scale_manager.ts";
import type { TabHost } from "../host/tab_host.ts";
import type { TabHostManager } from "../manager/tab_host_manager.ts";
import { AppAction, FOCUS_NTH_TAB_ACTIONS } from "./app_action.ts";
import type { AppActionEmitter } from "./app_action_manager.ts";

/**
 * The const assertion keeps the names as literals, so toggleDeveloperTools accepts just these four
 * windows.
 */
const RECORDING_WINDOWS = [
  [AppAction.TOGGLE_RECORDING_MISSION_CONTROL_DEVELOPER_TOOLS, "mission-control"],
  [AppAction.TOGGLE_RECORDING_OVERLAY_DEVELOPER_TOOLS, "overlay"],
  [AppAction.TOGGLE_RECORDING_PERMISSIONS_PROMPT_DEVELOPER_TOOLS, "permissions-prompt"],
  [AppAction.TOGGLE_RECORDING_TALKING_HEAD_DEVELOPER_TOOLS, "talking-head"],
] as const;

export interface ActionHandlerDeps {
  analyticsService: Pick<AnalyticsClient, "track">;
  appBootstrap: { isDevelopmentMode: boolean };
  crossTabHostTabManager: Pick<TabHostManager, "focusHomeTabView" | "openSettings" | "reopenLastClosedTabs">;
  errorService: Pick<ErrorService, "errorException" | "warning">;
  interfaceScaleManager: Pick<
    InterfaceScaleManager,
    "resetZoomToDefault" | "zoomDown" | "zoomFactor" | "zoomUp"
  >;
  /**
   * May be undefined, in which case the recording toggles do nothing.
   */
  recordingController:
    | { toggleDeveloperTools(window: (typeof RECORDING_WINDOWS)[number][1]): void }
    | undefined;
}

type Effect = () => void | Promise<void>;
type Binding = readonly [AppAction, Effect];

/** Carries out the actions that arrive for a window with tabs. */
export class ActionHandlers {
  constructor(private readonly deps: ActionHandlerDeps & { tabHost: TabHost }) {}

  /**
   * Subscribes one listener for each binding and returns their disposers, which the caller must
   * keep to unsubscribe. Outside development mode the developer actions get no listener here, so
   * they have no effect through this class.
   */
  install(actionSource: AppActionEmitter): Disposer[] {
    const { appBootstrap, errorService } = this.deps;
    const bindings = [
      ...this.tabBindings(),
      ...this.focusBindings(),
      ...this.windowBindings(),
      ...(appBootstrap.isDevelopmentMode ? this.developerBindings() : []),
    ];
    // Being async, this turns a synchronous throw into a rejection, so the single catch below
    // covers both plain and promise-returning effects. Without it, a throw would escape into the
    // code that emitted the action.
    const run = async (effect: Effect) => effect();
    return bindings.map(([action, effect]) =>
      actionSource.on(action, () => run(effect).catch((error) => errorService.errorException(error))),
    );
  }

  private tabBindings(): Binding[] {
    const { crossTabHostTabManager, tabHost } = this.deps;
    const { closing } = tabHost;
    // Closing other tabs excludes the whole target set: with tabs a and b selected, both stay
    // open. These effects report names of their own, such as "close_tabs", while reopening uses
    // the lower-case action name.
    return [
      [
        AppAction.CLOSE_OTHER_TABS,
        () =>
          this.onTabs("close_other_tabs", (ids) => closing.closeEditorTabs({ exclude: checkExists(ids) })),
      ],
      [AppAction.CLOSE_TAB, () => this.onTabs("close_tabs", () => closing.closeFocusedAndSelectedTabs())],
      [AppAction.CLOSE_TABS_AFTER, () => this.closeTabsAfter()],
      [AppAction.RELOAD_TAB, () => this.reloadTabs()],
      this.tracked(AppAction.REOPEN_LAST_CLOSED_TABS, () => crossTabHostTabManager.reopenLastClosedTabs()),
    ];
  }

  private focusBindings(): Binding[] {
    const { crossTabHostTabManager, tabHost } = this.deps;
    const { focus } = tabHost;
    // The numbered actions count from 1, so the action at index 0 asks for tab 1. The home tab
    // goes through the shared manager, the others through this window's own focus component.
    return [
      this.tracked(AppAction.FOCUS_HOME_TAB, () => crossTabHostTabManager.focusHomeTabView()),
      this.tracked(AppAction.FOCUS_NEXT_TAB, () => focus.focusNextTabView()),
      this.tracked(AppAction.FOCUS_PREVIOUS_TAB, () => focus.focusPreviousTabView()),
      ...FOCUS_NTH_TAB_ACTIONS.map((action, index) =>
        this.tracked(action, () => focus.focusNthTabView(index + 1)),
      ),
      this.tracked(AppAction.FOCUS_LAST_TAB, () => focus.focusLastTabView()),
    ];
  }

  private windowBindings(): Binding[] {
    const { crossTabHostTabManager, interfaceScaleManager: scale, tabHost } = this.deps;
    const { window } = tabHost;
    return [
      this.tracked(AppAction.CLOSE_WINDOW, () => tabHost.closeWindow()),
      this.tracked(AppAction.OPEN_CREATE_TAB_MENU, () => window.openCreateTabMenu()),
      this.tracked(AppAction.OPEN_SETTINGS, () => void crossTabHostTabManager.openSettings()),
      this.scaling(AppAction.RESET_INTERFACE_SCALE, () => scale.resetZoomToDefault()),
      this.scaling(AppAction.SCALE_INTERFACE_DOWN, () => scale.zoomDown()),
      this.scaling(AppAction.SCALE_INTERFACE_UP, () => scale.zoomUp()),
      [AppAction.SHOW_DOWNLOADS, () => window.showDownloads?.()],
    ];
  }

  private developerBindings(): Binding[] {
    const { recordingController, tabHost } = this.deps;
    // Without a focused tab, the content toggle does nothing. None of these actions is reported to
    // analytics.
    return [
      [AppAction.TOGGLE_CONTENT_DEVELOPER_TOOLS, () => tabHost.store.focusedTab?.toggleDevTools()],
      [AppAction.TOGGLE_TITLE_BAR_DEVELOPER_TOOLS, () => tabHost.window.toggleWindowChromeDevTools()],
      ...RECORDING_WINDOWS.map(
        ([action, name]): Binding => [action, () => recordingController?.toggleDeveloperTools(name)],
      ),
    ];
  }

  private closeTabsAfter(): void {
    const { errorService, tabHost } = this.deps;
    // With several tabs selected, the last in the store's order is the boundary: for [a, b], the
    // tabs after b are closed.
    const tabViewId = this.getTargetTabIds()?.at(-1);
    if (tabViewId)
      this.onTabs("close_tabs_after", () => tabHost.closing.closeEditorTabsAfterTab({ tabViewId }));
    else errorService.warning("Clicking handleCloseTabsAfter when no focused tab exists");
  }

  private reloadTabs(): Promise<void> {
    const { tabHost } = this.deps;
    this.onTabs("reload_tabs", (ids) => tabHost.reloadTabViewContents({ tabViewIds: checkExists(ids) }));
    // Returning this promise lets a failure to load the window chrome reach the catch in install.
    return tabHost.window.loadWindowChrome();
  }

  /** The selected tabs, or else the focused one. */
  private getTargetTabIds(): readonly string[] | undefined {
    const { focusedTab, selectedTabs } = this.deps.tabHost.store;
    // Gives undefined, not an empty list, when nothing is selected or focused, which is what
    // callers check for.
    return selectedTabs.length > 0 ? selectedTabs.map(({ id }) => id) : focusedTab && [focusedTab.id];
  }

  /**
   * Reads the ids before the effect runs, because closing tabs can change the selection, and the
   * report must name the tabs that were acted on. If the effect throws, nothing is reported. A
   * returned promise is not awaited before reporting.
   */
  private onTabs<Result>(name: string, effect: (tabIds: readonly string[] | undefined) => Result): Result {
    const tabIds = this.getTargetTabIds();
    const result = effect(tabIds);
    this.track(name, { tabIds });
    return result;
  }

  /** Analytics knows these actions by their own names, in lower case. */
  private tracked(action: AppAction, effect: Effect): Binding {
    // Reports before running the effect, so the action is counted even if the effect then fails.
    const run = () => {
      this.track(action.toLowerCase());
      return effect();
    };
    return [action, run];
  }

  private scaling(action: AppAction, change: () => void): Binding {
    const { interfaceScaleManager: scale } = this.deps;
    // The scale must be read on both sides of the change, so this reports afterwards, unlike
    // tracked. At a limit, the two values may be equal.
    const run = () => {
      const scaleFrom = scale.zoomFactor;
      change();
      this.track(action.toLowerCase(), { interfaceScaleInfo: { scaleFrom, scaleTo: scale.zoomFactor } });
    };
    return [action, run];
  }

  private track(
    action: string,
    details?: { tabIds?: readonly string[]; interfaceScaleInfo?: InterfaceScaleInfo },
  ): void {
    // Shortcuts are reported as the menu items that they stand for.
    this.deps.analyticsService.track(DesktopAppActionInteractedEvent, {
      action,
      triggeredBy: "app_menu_item_clicked",
      ...details,
    });
  }
}
