/*
 * Builds a tab strip for tests out of a short text, on fakes that write down what they are asked.
 * The text is parsed into tabs and handed to the guest handler, as a refresh by the host would be,
 * and ends up in the store. What the strip asks for in return piles up in arrays, which a test
 * reads through the returned object.
 */
import { checkExists } from "#base/preconditions.ts";
import type { SetDisplayAsOverlayRequest } from "#schemas/host_services/app/app_chrome.ts";
import { TabInfo, TabList } from "#schemas/host_services/tabs/tab_info.ts";
import { RecordingAnalyticsClient } from "#services/analytics/testing/recording_analytics_client.ts";
import { RecordingErrorService } from "#services/errors/testing/recording_error_service.ts";
import { OfflineStatusStore } from "#services/offline_status/offline_status_store.ts";
import type { TabManagementClient } from "../../services/chrome_services.ts";
import { ChromeOverlay } from "../../skeleton/chrome_overlay.ts";
import { assembleTabStrip } from "../assemble_tab_strip.ts";
import { CrossWindowTabDragChannel } from "../drag/cross_window_tab_drag_channel.ts";
import { GuestTabManagementHandler } from "../guest_tab_management_handler.ts";

export const NO_MODIFIERS = { ctrlKey: false, metaKey: false, shiftKey: false };

/** "H" is the home tab, "*" marks the focused tab and "+" a selected one. */
function parseTab(word: string): TabInfo {
  // The marks may stand in either order, so "A*+" and "A+*" both give a focused and selected tab
  // with the id "A".
  const id = word.replace(/[*+]/g, "");
  return TabInfo.create({
    id,
    label: id,
    isHome: id === "H",
    isFocused: word.includes("*"),
    isSelected: word.includes("+"),
  });
}

interface Options {
  /**
   * "multi" turns multi-selection on, "grouped" adds `getTabs2` and refreshes through
   * `refreshTabs2`, and "single" does neither.
   */
  kind?: "single" | "multi" | "grouped";
  /**
   * A method given here replaces the recording one, so its calls no longer show up in `takeCalls`.
   */
  client?: Partial<TabManagementClient>;
  isRtl?: boolean;
  tabHostId?: string;
  width?: number;
}

/** A strip without its views, on a host that only records. `tabs` reads like "H A* B,C D": a comma makes a group. */
export function createTabStripFixture(
  tabs: string,
  { kind = "multi", width = 1000, ...options }: Options = {},
) {
  const calls: [method: string, request: unknown][] = [];
  // The push runs before the promise is returned, so a test can read the call without awaiting
  // anything. `void` makes the promise resolve to undefined rather than to the new length.
  const record = (method: string) => async (request: unknown) => void calls.push([method, request]);
  const tabManagementClient: TabManagementClient = {
    closeTab: record("closeTab"),
    createTab: record("createTab"),
    focusTab: record("focusTab"),
    moveTab: record("moveTab"),
    moveTabToCurrentWindow: record("moveTabToCurrentWindow"),
    moveTabToNewWindow: record("moveTabToNewWindow"),
    moveTabsToCurrentWindow: record("moveTabsToCurrentWindow"),
    moveTabsToNewWindow: record("moveTabsToNewWindow"),
    openContextMenu: record("openContextMenu"),
    rearrangeTabPositions: record("rearrangeTabPositions"),
    selectTabs: record("selectTabs"),
    // Answers without tabs and without leaving a record; a test of the initial load can pass its
    // own through `client`.
    getTabs: async () => TabList.create(),
    getTabs2: kind === "grouped" ? async () => ({ tabs: [], enableTabCreation: true }) : undefined,
    ...options.client,
  };

  // A passive request is noted as "passive", whatever its `state` says.
  const overlayStates: (boolean | "passive")[] = [];
  const appChromeClient = {
    setDisplayAsOverlay: async ({ state, isPassive }: SetDisplayAsOverlayRequest) =>
      void overlayStates.push(isPassive ? "passive" : state),
  };
  const notices: string[] = [];
  const channel: Pick<BroadcastChannel, "onmessage" | "postMessage"> = {
    onmessage: null,
    postMessage: (id) => notices.push(id),
  };
  // An object rather than a bare boolean, so that a test can change `isActive` after the strip has
  // been assembled.
  const window = { isActive: true };
  const parts = {
    analyticsClient: new RecordingAnalyticsClient(),
    offlineStatusStore: new OfflineStatusStore(),
    overlay: new ChromeOverlay(appChromeClient),
  };
  // The caller's options come after the defaults and so win over them, while the recording parts
  // come last and cannot be replaced.
  const strip = assembleTabStrip({
    isRtl: false,
    tabHostId: "here",
    ...options,
    ...parts,
    appChromeClient,
    tabManagementClient,
    channel: new CrossWindowTabDragChannel(channel),
    dragPlaceholder: undefined,
    enableTabMultiSelect: kind === "multi",
    errorService: new RecordingErrorService(),
    isMacOs: true,
    isWindowActive: () => window.isActive,
  });
  const handler = new GuestTabManagementHandler(strip.presenter);

  // Takes the whole strip each time, not a change to it. Words are split at single spaces, so a
  // doubled space would add a tab with an empty id.
  function refresh(text: string): void {
    const words = text.split(" ");
    if (kind !== "grouped") {
      handler.refreshTabs(TabList.create({ tabs: words.map(parseTab), enableTabCreation: true }));
      return;
    }
    const single = (word: string) => ({ ...parseTab(word), type: "SINGLE" as const });
    // "B,C" becomes a group with the id "B" that holds the tabs B and C. The group's id is the
    // first character alone, so a mark must follow the tab's letter. In the other kinds a comma
    // has no meaning and stays in the tab's id.
    const items = words.map((word) =>
      word.includes(",")
        ? {
            type: "GROUP" as const,
            id: word.charAt(0),
            color: "",
            label: "",
            isCollapsed: false,
            tabs: word.split(",").map(single),
          }
        : single(word),
    );
    handler.refreshTabs2({ tabs: items, enableTabCreation: true });
  }
  strip.presenter.setBounds({ left: 0, width });
  refresh(tabs);

  return {
    ...strip,
    ...parts,
    handler,
    notices,
    overlayStates,
    refresh,
    window,
    tab: (id: string) => checkExists(strip.store.tabs.find((tab) => tab.id === id)),
    // Groups are flattened, so "H A* B,C D" reads back as "H A B C D".
    order: () => strip.store.tabs.map((tab) => tab.id).join(" "),
    /** The host calls since it was last asked. */
    takeCalls: () => calls.splice(0),
    // Plays a message from another window by calling the `onmessage` handler, with only the
    // event's `data` filled in.
    receiveNotice: (data: string) => Reflect.apply(checkExists(channel.onmessage), channel, [{ data }]),
  };
}
