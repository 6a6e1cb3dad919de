/*
 * Gives the tab strip what it needs from the browser and the page, starts loading the tabs, and
 * returns the two ends that a caller works with, a handler and a view. Both rest on the same
 * strip, so they share its store and presenter.
 */
import type { ComponentType } from "react";
import { uiBootstrap } from "#pages/platform/boot/prelude.ts";
import { Direction } from "#schemas/bootstrap/ui_bootstrap.ts";
import { isApplePlatform } from "#ui/base/interaction/key_combinations/key_combination.ts";
import type { TabStripSize } from "../skeleton/app_skeleton_store.ts";
import { assembleTabStrip, type TabStripDeps } from "./assemble_tab_strip.ts";
import { CrossWindowTabDragChannel, TAB_DRAG_CHANNEL_NAME } from "./drag/cross_window_tab_drag_channel.ts";
import { appendDragPlaceholder } from "./drag/drag_placeholder.ts";
import { GuestTabManagementHandler } from "./guest_tab_management_handler.ts";
import type { CreateTabMenuProps } from "./views/new_tab_button.tsx";
import { TabListView } from "./views/tab_list_view.tsx";

export function createTabStrip(
  deps: TabStripDeps & {
    /** What the new-tab button opens. */
    createTabMenu: ComponentType<CreateTabMenuProps>;
    enableTabDiscardingIcon: boolean | undefined;
  },
) {
  const strip = assembleTabStrip({
    ...deps,
    channel: new CrossWindowTabDragChannel(new BroadcastChannel(TAB_DRAG_CHANNEL_NAME)),
    dragPlaceholder: appendDragPlaceholder(),
    isMacOs: isApplePlatform(),
    isRtl: uiBootstrap.direction === Direction.RTL,
  });
  const { presenter } = strip;
  // An absent flag counts as off, but where there are tab groups the flag has no say.
  const showDiscardedIcon = presenter.hasTabGroups || deps.enableTabDiscardingIcon === true;
  // Not awaited, so the view can be rendered before the tabs have arrived.
  void presenter.loadInitialTabs();

  return {
    handler: new GuestTabManagementHandler(presenter),
    view: ({ size }: { size: TabStripSize }) => (
      <TabListView {...{ strip, size, showDiscardedIcon }} createTabMenu={deps.createTabMenu} />
    ),
  };
}
