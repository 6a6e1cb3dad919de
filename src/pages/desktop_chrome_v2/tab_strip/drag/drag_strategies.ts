import { checkExists } from "#base/preconditions.ts";
import * as Proto from "#base/proto/proto.ts";
import type { TabInfo } from "#schemas/host_services/tabs/tab_info.ts";
import type { ChromeServices, TabManagementClient } from "../../services/chrome_services.ts";
import { TabDragAndDropCompletedEvent } from "../tab_strip_events.ts";
import type { DraggedTabs } from "./drag_geometry.ts";

const TabDragPayload = Proto.createMessage(() => ({
  tabId: Proto.requiredString(1),
  requestId: Proto.requiredString(2),
}));

const MultiTabDragPayload = Proto.createMessage(() => ({
  tabsIds: Proto.repeatedString(1),
  requestId: Proto.requiredString(2),
  focusedTabId: Proto.requiredString(3),
  originTabHostId: Proto.requiredString(4),
}));

export interface Reorder {
  /** For each new position, the entry's old one. */
  indexPermutation: readonly number[];
  /** The old position of the entry that was dragged. */
  fromIndex: number;
}

/** What a drag carries, and which of the host's methods carry it out. */
export interface DragStrategy {
  /** Whether the host can change the order of a window's tabs. */
  readonly canReorder: boolean;
  /** Whether a drop that leaves nothing to animate still takes the animation's time. */
  readonly alwaysSettles: boolean;
  /** Nothing where no drag can start. */
  pickUp(
    tabId: string,
    requestId: string,
    stripTabs: readonly TabInfo[],
  ): { movedTabIds: string[]; payload: unknown } | undefined;
  /** `reorder` is absent when the order stays the host's. */
  dropInPlace(drag: DraggedTabs, reorder: Reorder | undefined): void;
  readForeignDrag(payload: unknown): { requestId: string; takeIn(insertPosition: number): void };
  moveToNewWindow(drag: DraggedTabs): void;
}

/** Moves only the tab under the pointer. */
export function createSingleTabDrag(client: TabManagementClient): DragStrategy {
  return {
    canReorder: client.moveTab !== undefined,
    alwaysSettles: false,
    pickUp: (tabId, requestId) => ({
      movedTabIds: [tabId],
      payload: TabDragPayload.serialize({ tabId, requestId }),
    }),
    dropInPlace(_, reorder) {
      if (!reorder) return;
      const { fromIndex, indexPermutation } = reorder;
      void client.moveTab?.({ fromIndex, toIndex: indexPermutation.indexOf(fromIndex) });
    },
    readForeignDrag(payload) {
      const { tabId, requestId } = TabDragPayload.deserialize(payload);
      return {
        requestId,
        takeIn: (insertPosition) =>
          void checkExists(client.moveTabToCurrentWindow)({ tabId, insertPosition }),
      };
    },
    moveToNewWindow: ({ tabId }) => void checkExists(client.moveTabToNewWindow)({ tabId }),
  };
}

/** Moves the selected tabs along with the one under the pointer. */
export function createTabBlockDrag({
  analyticsClient,
  tabHostId,
  tabManagementClient: client,
}: Pick<ChromeServices, "analyticsClient" | "tabManagementClient"> & {
  tabHostId: string | undefined;
}): DragStrategy {
  return {
    canReorder: client.rearrangeTabPositions !== undefined,
    alwaysSettles: true,
    pickUp(focusedTabId, requestId, stripTabs) {
      if (tabHostId === undefined) return undefined;
      const tabsIds = stripTabs
        .filter((tab) => tab.isSelected || tab.id === focusedTabId)
        .map((tab) => tab.id);
      return {
        movedTabIds: tabsIds,
        payload: MultiTabDragPayload.serialize({
          tabsIds,
          requestId,
          focusedTabId,
          originTabHostId: tabHostId,
        }),
      };
    },
    dropInPlace({ movedTabIds }, reorder) {
      if (reorder) void client.rearrangeTabPositions?.({ indexPermutation: reorder.indexPermutation });
      analyticsClient.track(TabDragAndDropCompletedEvent, {
        movedTabIds,
        target: "current_window",
        fromWindowId: tabHostId,
        toWindowId: tabHostId,
      });
    },
    readForeignDrag(payload) {
      const { requestId, ...move } = MultiTabDragPayload.deserialize(payload);
      return {
        requestId,
        takeIn(insertPosition) {
          void checkExists(client.moveTabsToCurrentWindow)({ ...move, insertPosition });
          analyticsClient.track(TabDragAndDropCompletedEvent, {
            movedTabIds: move.tabsIds,
            target: "existing_window",
            fromWindowId: move.originTabHostId,
            toWindowId: tabHostId,
          });
        },
      };
    },
    moveToNewWindow({ tabId, movedTabIds }) {
      void checkExists(client.moveTabsToNewWindow)({ focusedTabId: tabId, tabsIds: movedTabIds });
      analyticsClient.track(TabDragAndDropCompletedEvent, {
        movedTabIds,
        target: "new_window",
        fromWindowId: tabHostId,
      });
    },
  };
}
