/*
 * Builds the objects behind the tab strip and connects them. One `TabStripStore` is shared by the
 * presenter, the selection and the drag, and the reactions at the end carry changes in it, or in
 * the preview, on to the drag, the menu and the overlay. A reaction's effect does not run when it
 * is created, so only later changes count.
 */
import { reaction } from "mobx";
import { CreateTabMenuEvents } from "../create_menu/create_tab_menu_events.ts";
import type { ChromeServices } from "../services/chrome_services.ts";
import type { ChromeOverlay } from "../skeleton/chrome_overlay.ts";
import type { CrossWindowTabDragChannel } from "./drag/cross_window_tab_drag_channel.ts";
import { createSingleTabDrag, createTabBlockDrag } from "./drag/drag_strategies.ts";
import { TabDragPresenter } from "./drag/tab_drag_presenter.ts";
import { TabDragStore } from "./drag/tab_drag_store.ts";
import { HoverPreview } from "./preview/hover_preview.ts";
import { TabThumbnails } from "./preview/tab_thumbnails.ts";
import { TabSelection } from "./tab_selection.ts";
import { TabStripPresenter } from "./tab_strip_presenter.ts";
import { TabStripStore } from "./tab_strip_store.ts";

export interface TabStripDeps
  extends Pick<
    ChromeServices,
    "analyticsClient" | "appChromeClient" | "errorService" | "offlineStatusStore" | "tabManagementClient"
  > {
  enableTabMultiSelect: boolean | undefined;
  isWindowActive(): boolean;
  overlay: ChromeOverlay;
  tabHostId: string | undefined;
}

interface Surroundings {
  channel: CrossWindowTabDragChannel;
  dragPlaceholder: Element | undefined;
  isMacOs: boolean;
  isRtl: boolean;
}

export type TabStrip = ReturnType<typeof assembleTabStrip>;

/** All of the strip but its views. It lives as long as the page. */
export function assembleTabStrip(deps: TabStripDeps & Surroundings) {
  const { analyticsClient, overlay, tabManagementClient } = deps;
  // A host that keeps tab groups always keeps a selection as well.
  const canSelectSeveral = tabManagementClient.getTabs2 !== undefined || deps.enableTabMultiSelect;

  const store = new TabStripStore(deps);
  const preview = new HoverPreview(analyticsClient);
  const thumbnails = new TabThumbnails(deps.errorService);
  const presenter = new TabStripPresenter({
    ...deps,
    store,
    preview,
    thumbnails,
    createTabMenuEvents: new CreateTabMenuEvents(analyticsClient),
    selection: canSelectSeveral ? new TabSelection({ ...deps, store }) : undefined,
  });

  const drag = new TabDragStore(store);
  const dragPresenter = new TabDragPresenter({
    ...deps,
    store,
    drag,
    // A tab with no drag image of its own falls back on the placeholder, which may itself be
    // absent.
    dragImageOf: (tabId) => thumbnails.dragImageOf(tabId) ?? deps.dragPlaceholder,
    focusTab: (tabId) => presenter.focusTab(tabId),
    strategy: canSelectSeveral ? createTabBlockDrag(deps) : createSingleTabDrag(tabManagementClient),
  });

  // A drag cannot outlive its tab, so each change of the tabs checks whether that one is still
  // there.
  reaction(
    () => store.stripTabs,
    () => dragPresenter.abandonIfTabIsGone(),
  );
  // Closed for good, or it would come back with its button and take the keys from someone who is typing.
  reaction(
    () => store.canShowCreateTabMenu,
    (canShow) => canShow || presenter.closeCreateTabMenu(),
  );
  // The store serves only as the key: `release` has to get the same object as `hold`. The preview
  // below is a key of its own, so closing one leaves the other's hold in place.
  reaction(
    () => store.isCreateTabMenuOpen,
    (isOpen) => void (isOpen ? overlay.hold(store, "dismissible") : overlay.release(store)),
  );
  // Watches whether there is a tab, not which: going straight from one tab's preview to another's
  // leaves the value true, and the overlay is not held anew.
  reaction(
    () => preview.tabId !== undefined,
    (isShown) => void (isShown ? overlay.hold(preview, "passive") : overlay.release(preview)),
  );

  return { store, presenter, preview, thumbnails, drag, dragPresenter };
}
