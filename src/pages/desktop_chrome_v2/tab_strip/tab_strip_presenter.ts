import { action } from "mobx";
import { makeObservable } from "#base/observable/make_observable.ts";
import { ExecErrorType } from "#schemas/bridge/envelopes.ts";
import type { TabInfo } from "#schemas/host_services/tabs/tab_info.ts";
import { OpenContextMenuRequest } from "#schemas/host_services/tabs/tab_management.ts";
import { ExecError } from "#services/host_rpc/errors.ts";
import type { CreateTabMenuEvents } from "../create_menu/create_tab_menu_events.ts";
import type { ChromeServices } from "../services/chrome_services.ts";
import type { ChromeOverlay } from "../skeleton/chrome_overlay.ts";
import type { HoverPreview } from "./preview/hover_preview.ts";
import type { TabThumbnails } from "./preview/tab_thumbnails.ts";
import type { StripBounds } from "./strip_layout.ts";
import { fromGroupedTabList, fromTabList, type TabSnapshot } from "./tab_entries.ts";
import type { ClickModifiers, TabSelection } from "./tab_selection.ts";
import type { TabStripStore } from "./tab_strip_store.ts";

interface TabStripPresenterDeps extends Pick<ChromeServices, "appChromeClient" | "tabManagementClient"> {
  createTabMenuEvents: Pick<CreateTabMenuEvents, "trackCreateTabMenuOpened">;
  isWindowActive(): boolean;
  overlay: Pick<ChromeOverlay, "hasKeyboard">;
  preview: Pick<HoverPreview, "hide" | "show">;
  /** Only in a strip that can select several tabs. */
  selection: TabSelection | undefined;
  store: TabStripStore;
  thumbnails: Pick<TabThumbnails, "fetch" | "keepOnly">;
}

/** Turns what the user does into requests to the host, whose next refresh shows their effect. */
export class TabStripPresenter {
  /** The tab that took the latest click, unless that was a click on its close button. */
  private clickedTabId: string | undefined;
  private hoveredTabId: string | undefined;

  constructor(private readonly deps: TabStripPresenterDeps) {
    makeObservable(this, { setTabs: action });
  }

  get hasTabGroups(): boolean {
    return this.deps.tabManagementClient.getTabs2 !== undefined;
  }

  get canSelectSeveral(): boolean {
    return this.deps.selection !== undefined;
  }

  /** A host that is busy starting gets a second chance. */
  async loadInitialTabs(): Promise<void> {
    const snapshot = await this.fetchTabs().catch((error: unknown) => {
      if (error instanceof ExecError && error.type === ExecErrorType.TIMEOUT) return this.fetchTabs();
      throw error;
    });
    this.setTabs(snapshot);
  }

  setTabs(snapshot: TabSnapshot): void {
    const { selection, store, thumbnails } = this.deps;
    this.hidePreview();
    store.setTabs(snapshot);
    selection?.forgetAnchorUnlessSelecting();
    thumbnails.keepOnly(new Set(store.stripTabs.map((tab) => tab.id)));
  }

  setBounds(stripBounds: StripBounds): void {
    this.deps.store.update({ stripBounds });
  }

  tabClicked(tab: TabInfo, modifiers: ClickModifiers): void {
    const { selection } = this.deps;
    this.clickedTabId = tab.id;
    const selectionAction = selection?.actionOf(modifiers);
    if (!selectionAction) {
      selection?.clear();
      this.focusTab(tab.id);
    } else if (!tab.isHome) {
      this.hidePreview();
      selection?.apply(selectionAction, tab.id);
    }
  }

  focusTab(tabId: string): void {
    this.hidePreview();
    void this.deps.tabManagementClient.focusTab({ tabId });
  }

  /** Hands the keyboard back to the tab's page, from which a click on the title bar took it. */
  refocusFocusedTab(): void {
    const { focusedTab } = this.deps.store;
    if (focusedTab) this.focusTab(focusedTab.id);
  }

  /** A click on a narrow tab puts its close button under the pointer, where a double click would go on. */
  closeButtonClicked(tabId: string, { detail: clickCount }: Pick<MouseEvent, "detail">): void {
    if (clickCount > 1 && tabId === this.clickedTabId) {
      this.focusTab(tabId);
      return;
    }
    this.clickedTabId = undefined;
    this.closeTab(tabId);
  }

  closeTab(tabId: string): void {
    this.hidePreview();
    void this.deps.tabManagementClient.closeTab({ tabId });
  }

  openContextMenu({ clientX, clientY }: Pick<MouseEvent, "clientX" | "clientY">, tab?: TabInfo): void {
    this.hidePreview();
    void this.deps.tabManagementClient.openContextMenu(
      OpenContextMenuRequest.create({
        cursorPoint: { x: Math.round(clientX), y: Math.round(clientY) },
        ...(this.hasTabGroups ? { singleTab: tab && { ...tab, type: "SINGLE" } } : { tab }),
      }),
    );
  }

  titleBarDoubleClicked(): void {
    void this.deps.appChromeClient.notifyTitleBarDoubleClicked?.();
  }

  newTabClicked(modifiers: ClickModifiers): void {
    const { createTabMenuEvents, selection, store } = this.deps;
    if (store.isCreateTabMenuOpen || selection?.actionOf(modifiers)) return;
    selection?.clear();
    this.showCreateTabMenu();
    createTabMenuEvents.trackCreateTabMenuOpened();
  }

  /** For the host's "New Tab" command, which only a strip with a selection counts as an opening. */
  openCreateTabMenu(): void {
    const { createTabMenuEvents, overlay, selection, store } = this.deps;
    if (overlay.hasKeyboard || !store.isOnline) return;
    this.showCreateTabMenu();
    if (!selection) return;
    selection.clear();
    createTabMenuEvents.trackCreateTabMenuOpened();
  }

  closeCreateTabMenu(): void {
    this.deps.store.update({ isCreateTabMenuOpen: false });
  }

  tabHovered(tab: TabInfo): void {
    const { isWindowActive, preview, thumbnails } = this.deps;
    this.hoveredTabId = tab.id;
    thumbnails.fetch(tab);
    if (!isWindowActive()) return;
    if (tab.isFocused) preview.hide();
    else preview.show(tab.id);
  }

  /** React misses the pointer's entering of a tab that takes a closed one's place under it. */
  tabLabelHovered(tab: TabInfo): void {
    if (tab.id !== this.hoveredTabId) this.tabHovered(tab);
  }

  hidePreview(): void {
    this.deps.preview.hide();
  }

  pointerMoved(): void {
    this.deps.store.update({ isHoverStyleEnabled: true });
  }

  private showCreateTabMenu(): void {
    const { store } = this.deps;
    if (store.canShowCreateTabMenu) store.update({ isCreateTabMenuOpen: true });
  }

  private async fetchTabs(): Promise<TabSnapshot> {
    const { getTabs, getTabs2 } = this.deps.tabManagementClient;
    return getTabs2 ? fromGroupedTabList(await getTabs2()) : fromTabList(await getTabs());
  }
}
