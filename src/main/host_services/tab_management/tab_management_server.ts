/*
 * Carries out what a tab bar asks for, on the tab host of its own window. Requests are translated
 * into calls on that host, or on the mover shared by the tab hosts when tabs change windows.
 * Reordering goes through `reorder`, which sends the bar its list again whatever the outcome, and
 * drags of several tabs first pass `readDraggedTabs`. Right-clicks are handed to `TabContextMenu`,
 * built anew for each request from the same dependencies.
 */
import type { Menu, MenuItemConstructorOptions, Screen } from "electron";
import { checkArgument } from "#base/preconditions.ts";
import type { RemoteRoutes } from "#main/foundation/routes/remote_routes.ts";
import { WindowChromeDisplayMode } from "#main/tabs/window/view_stack.ts";
import type { Server } from "#schemas/host_services/declaration.ts";
import type { GroupedTabList, TabList } from "#schemas/host_services/tabs/tab_info.ts";
import type {
  CreateTab2Request,
  CreateTabRequest,
  MoveTabRequest,
  MoveTabsToCurrentWindowRequest,
  MoveTabsToNewWindowRequest,
  MoveTabToCurrentWindowRequest,
  NotifyCreateTabMenuStateChangedRequest,
  OpenContextMenuRequest,
  RearrangeTabPositionsRequest,
  SelectTabsRequest,
  TabManagementService,
  TabRequest,
} from "#schemas/host_services/tabs/tab_management.ts";
import type { GlobalBaseNavigationServiceServer } from "../navigation/base_navigation_servers.ts";
import { TabContextMenu, type TabContextMenuDeps } from "./tab_context_menu.ts";

/**
 * Includes the menu's dependencies because `openContextMenu` passes this whole object on.
 */
export interface TabManagementDeps extends TabContextMenuDeps {
  baseNavigationServer: Pick<GlobalBaseNavigationServiceServer, "navigateToEditor">;
  buildMenuFromTemplate(template: MenuItemConstructorOptions[]): Pick<Menu, "popup">;
  openExternal(url: string): Promise<void>;
  remoteRoutes: Pick<RemoteRoutes, "baseUrl" | "isServiceUrl">;
  screen: Pick<Screen, "getCursorScreenPoint">;
}

/** Lets a tab bar drive the tabs of its window. */
export class TabManagementServiceServer implements Server<typeof TabManagementService> {
  readonly getTabs2?: () => GroupedTabList;

  constructor(private readonly deps: TabManagementDeps) {
    // Assigned only with grouping on; otherwise the method does not exist and a call to it is
    // rejected.
    if (deps.enableTabGrouping) this.getTabs2 = () => deps.tabHost.getTabInfos2();
  }

  getTabs(): TabList {
    return this.deps.tabHost.getTabInfos();
  }

  async createTab({ contentUrl }: CreateTabRequest): Promise<void> {
    const { openExternal, remoteRoutes, tabHost } = this.deps;
    // `||` makes an empty string fall back to the base URL as well. Text that is no absolute URL
    // throws here, before a tab or anything outside is opened.
    const { href: url } = new URL(contentUrl || remoteRoutes.baseUrl);
    // Creating a tab yields its id, and focusing it is a separate step. The check sees the
    // normalized `href`, which is also what gets opened.
    if (remoteRoutes.isServiceUrl(url)) tabHost.focusTabView({ tabViewId: tabHost.createTabView({ url }) });
    else await openExternal(url);
  }

  createTab2(request: CreateTab2Request): void {
    this.deps.baseNavigationServer.navigateToEditor(request);
  }

  /** Answers at once, although the user may yet be asked about unsaved changes. */
  closeTab({ tabId }: TabRequest): void {
    const { errorService, tabHost } = this.deps;
    tabHost.window.returnKeyboard();
    // The promise is not awaited, so a later failure can no longer reach the bar and goes to the
    // error service.
    tabHost.closing
      .requestCloseTabView({ tabViewId: tabId, checkBeforeUnload: true })
      .catch((error) => errorService.errorException(error));
  }

  focusTab({ tabId }: TabRequest): void {
    this.deps.tabHost.focusTabView({ tabViewId: tabId });
  }

  selectTabs({ tabIds }: SelectTabsRequest): void {
    this.deps.tabHost.focus.selectTabViews({ tabViewIds: tabIds });
  }

  moveTab({ fromIndex, toIndex }: MoveTabRequest): void {
    this.reorder(() => this.deps.tabHost.store.moveTabView({ from: fromIndex, to: toIndex }));
  }

  rearrangeTabPositions(request: RearrangeTabPositionsRequest): void {
    this.reorder(() => this.deps.tabHost.store.rearrangeTabPositions(request));
  }

  /**
   * Called on the window that receives the tab. The request does not say where the tab comes from,
   * and dropping it on its own window changes nothing.
   */
  moveTabToCurrentWindow({ tabId, insertPosition }: MoveTabToCurrentWindowRequest): void {
    const { crossTabHostTabManager, tabHost } = this.deps;
    crossTabHostTabManager.mover.moveToAnotherTabHost({
      analyticsTriggeredBy: "drag_and_drop",
      tabViewId: tabId,
      tabHostId: tabHost.id,
      insertPosition,
    });
  }

  /**
   * The request carries just the id, so the position for the new window is read from the screen at
   * the time of the call.
   */
  moveTabToNewWindow({ tabId }: TabRequest): void {
    const { crossTabHostTabManager, screen } = this.deps;
    crossTabHostTabManager.mover.moveToNewTabHost({
      tabViewId: tabId,
      windowPosition: screen.getCursorScreenPoint(),
    });
  }

  /**
   * `dragged` is left with `tabsIds` and `focusedTabId`, the two fields that `readDraggedTabs`
   * checks and renames.
   */
  moveTabsToCurrentWindow({
    originTabHostId,
    insertPosition,
    ...dragged
  }: MoveTabsToCurrentWindowRequest): void {
    const { crossTabHostTabManager, tabHost } = this.deps;
    crossTabHostTabManager.mover.moveToAnotherTabHost2({
      ...readDraggedTabs(dragged),
      originTabHostId,
      designatedTabHostId: tabHost.id,
      insertPosition,
    });
  }

  moveTabsToNewWindow(request: MoveTabsToNewWindowRequest): void {
    const { crossTabHostTabManager, screen, tabHost } = this.deps;
    const dragged = readDraggedTabs(request);
    // Each dragged id must be an editor tab of this window. If A is here and B elsewhere, a
    // request for both throws before anything moves.
    const editorTabIds = new Set(tabHost.store.editorTabs.map(({ id }) => id));
    checkArgument(
      dragged.tabViewIds.every((id) => editorTabIds.has(id)),
      "Not all requested tabs exist in TabManager",
    );
    crossTabHostTabManager.mover.moveToNewTabHost2({
      ...dragged,
      originTabHostId: tabHost.id,
      windowPosition: screen.getCursorScreenPoint(),
    });
  }

  notifyCreateTabMenuStateChanged({ isOpen }: NotifyCreateTabMenuStateChangedRequest): void {
    this.deps.tabHost.window.setWindowChromeDisplayMode(
      isOpen ? WindowChromeDisplayMode.OVERLAY : WindowChromeDisplayMode.NORMAL,
    );
  }

  openContextMenu({ cursorPoint, groupTab, singleTab, tab }: OpenContextMenuRequest): void {
    const { buildMenuFromTemplate, enableTabGrouping, tabHost } = this.deps;
    // Comes before the check of the arguments, so a window without focus ignores even a malformed
    // request silently.
    if (!tabHost.window.isFocused()) return;
    checkArgument(!enableTabGrouping || !tab, "Expected exclusive `singleTab` use when grouping is enabled.");
    // Without grouping, `singleTab` is ignored. If the field that counts is absent, the click is
    // taken as one beside the tabs, and the menu has just the item to reopen.
    const template = new TabContextMenu(this.deps).build({
      tab: enableTabGrouping ? singleTab : tab,
      isInGroup: groupTab !== undefined,
    });
    tabHost.window.returnKeyboard();
    buildMenuFromTemplate(template).popup(cursorPoint);
  }

  /** The bar has made the move itself, but a list that was still on its way undoes that, and the move may be refused. */
  private reorder(move: () => void): void {
    // There is no `catch`: after the refresh, an error from the move still reaches the caller.
    try {
      move();
    } finally {
      this.deps.tabHost.refreshTabsUi();
    }
  }
}

function readDraggedTabs({ tabsIds, focusedTabId }: MoveTabsToNewWindowRequest) {
  // This also turns away an empty list, since it cannot include the focused tab.
  checkArgument(tabsIds.includes(focusedTabId), "focusedTabId is missing in tabsIds");
  return { tabViewIds: tabsIds, focusedTabViewId: focusedTabId };
}
