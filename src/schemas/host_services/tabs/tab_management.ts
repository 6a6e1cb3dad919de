/*
 * Defines the traffic between a tab bar and the window that holds its tabs, in both directions.
 * The bar calls `TabManagementService` to fetch the list and to act on tabs; the window calls
 * `GuestTabManagementService` to send a new list. Both ways use the same list messages, so a
 * fetched list and a pushed one can be handled alike. Lists come in two forms, without and with
 * groups, each with its own pair of methods. Commands that change tabs answer with nothing, so
 * their outcome shows in a later list.
 */
import * as Proto from "#base/proto/proto.ts";
import { declareHostService, declareService, Empty, optionalMethod, requiredMethod } from "../declaration.ts";
import { GroupedTabList, TabGroupInfo, TabInfo, TabInfo2, TabList } from "./tab_info.ts";

/** Names the tab to act on. */
export const TabRequest = Proto.createMessage(() => ({ tabId: Proto.requiredString(1) }));
/**
 * Shared by four methods: capturing, closing, focusing and moving a tab to a new window. A field
 * added for one of them reaches the others too.
 */
export type TabRequest = Proto.Infer<typeof TabRequest>;

/**
 * The picture travels inside the JSON as a data URL, so a large capture makes a large message.
 */
export const CaptureTabContentResponse = Proto.createMessage(() => ({
  imageDataUrl: Proto.requiredString(1),
}));
export type CaptureTabContentResponse = Proto.Infer<typeof CaptureTabContentResponse>;

/**
 * The address is optional, so `{}` is a valid request for a new tab.
 */
export const CreateTabRequest = Proto.createMessage(() => ({ contentUrl: Proto.optionalString(1) }));
export type CreateTabRequest = Proto.Infer<typeof CreateTabRequest>;

/**
 * Unlike `CreateTabRequest`, this needs a `path`; the document's id is an optional addition to it.
 */
export const CreateTab2Request = Proto.createMessage(() => ({
  path: Proto.requiredString(1),
  documentId: Proto.optionalString(2),
}));
export type CreateTab2Request = Proto.Infer<typeof CreateTab2Request>;

export const HasOpenDesignTabRequest = Proto.createMessage(() => ({ documentId: Proto.requiredString(1) }));
export type HasOpenDesignTabRequest = Proto.Infer<typeof HasOpenDesignTabRequest>;

export const HasOpenDesignTabResponse = Proto.createMessage(() => ({ state: Proto.requiredBoolean(1) }));
export type HasOpenDesignTabResponse = Proto.Infer<typeof HasOpenDesignTabResponse>;

/**
 * Names the tab by position and not by id, so both sides must hold the same order when it is sent.
 */
export const MoveTabRequest = Proto.createMessage(() => ({
  fromIndex: Proto.requiredInt32(1),
  toIndex: Proto.requiredInt32(2),
}));
export type MoveTabRequest = Proto.Infer<typeof MoveTabRequest>;

/**
 * Uses an id because the tab is not yet in the target window and has no index there.
 * `insertPosition` has tag 3 here but tag 2 in `MoveTabsToCurrentWindowRequest`.
 */
export const MoveTabToCurrentWindowRequest = Proto.createMessage(() => ({
  tabId: Proto.requiredString(1),
  insertPosition: Proto.requiredInt32(3),
}));
export type MoveTabToCurrentWindowRequest = Proto.Infer<typeof MoveTabToCurrentWindowRequest>;

/**
 * The order of the fields here is not that of their tags: `originTabHostId` stands second but has
 * tag 4. Go by the numbers when reading raw messages.
 */
export const MoveTabsToCurrentWindowRequest = Proto.createMessage(() => ({
  tabsIds: Proto.repeatedString(1),
  originTabHostId: Proto.requiredString(4),
  insertPosition: Proto.requiredInt32(2),
  focusedTabId: Proto.requiredString(3),
}));
export type MoveTabsToCurrentWindowRequest = Proto.Infer<typeof MoveTabsToCurrentWindowRequest>;

/**
 * Needs no position, as the window is new. Tag 2 is the focused tab here, whereas the request
 * above has its `insertPosition` there.
 */
export const MoveTabsToNewWindowRequest = Proto.createMessage(() => ({
  tabsIds: Proto.repeatedString(1),
  focusedTabId: Proto.requiredString(2),
}));
export type MoveTabsToNewWindowRequest = Proto.Infer<typeof MoveTabsToNewWindowRequest>;

/**
 * Sent for opening and closing alike; `isOpen` tells which.
 */
export const NotifyCreateTabMenuStateChangedRequest = Proto.createMessage(() => ({
  isOpen: Proto.requiredBoolean(1),
}));
export type NotifyCreateTabMenuStateChangedRequest = Proto.Infer<
  typeof NotifyCreateTabMenuStateChangedRequest
>;

/**
 * Whole numbers only, so a fractional pointer position has to be rounded before it is sent.
 */
export const CursorPoint = Proto.createMessage(() => ({
  x: Proto.requiredInt32(1),
  y: Proto.requiredInt32(2),
}));
export type CursorPoint = Proto.Infer<typeof CursorPoint>;

/** A window without groups reads `tab`; one with groups reads `singleTab` and the `groupTab` that holds it. */
export const OpenContextMenuRequest = Proto.createMessage(() => ({
  cursorPoint: Proto.requiredObject(1, CursorPoint),
  tab: Proto.optionalObject(2, TabInfo),
  groupTab: Proto.optionalObject(3, TabGroupInfo),
  singleTab: Proto.optionalObject(4, TabInfo2),
}));
/**
 * The three tab fields are all optional, so the type does not enforce which of them go together;
 * sender and receiver have to agree on the kind of window.
 */
export type OpenContextMenuRequest = Proto.Infer<typeof OpenContextMenuRequest>;

/** For each position of the new order, the old index of the entry that goes there. */
export const RearrangeTabPositionsRequest = Proto.createMessage(() => ({
  indexPermutation: Proto.repeatedInt32(1),
}));
/**
 * For the tabs a, b, c, the permutation `[2, 0, 1]` gives c, a, b. Reading it the other way, as
 * the new place of each old tab, would give b, c, a.
 */
export type RearrangeTabPositionsRequest = Proto.Infer<typeof RearrangeTabPositionsRequest>;

/**
 * The field is `tabIds` here but `tabsIds` in the requests that move several tabs; the wire has
 * the same tag 1 for both.
 */
export const SelectTabsRequest = Proto.createMessage(() => ({ tabIds: Proto.repeatedString(1) }));
export type SelectTabsRequest = Proto.Infer<typeof SelectTabsRequest>;

/** What a tab bar does to the tabs of its window. */
export const TabManagementService = declareHostService(
  "TabManagementService",
  { key: "tabManagement", tag: 16 },
  {
    captureTabContent: optionalMethod(11, TabRequest, CaptureTabContentResponse),
    createTab: optionalMethod(2, CreateTabRequest, Empty),
    createTab2: optionalMethod(10, CreateTab2Request, Empty),
    getTabs: optionalMethod(3, Empty, TabList),
    getTabs2: optionalMethod(19, Empty, GroupedTabList),
    hasOpenDesignTab: optionalMethod(14, HasOpenDesignTabRequest, HasOpenDesignTabResponse),
    closeTab: optionalMethod(4, TabRequest, Empty),
    focusTab: optionalMethod(5, TabRequest, Empty),
    moveTab: optionalMethod(7, MoveTabRequest, Empty),
    moveTabToCurrentWindow: optionalMethod(12, MoveTabToCurrentWindowRequest, Empty),
    moveTabToNewWindow: optionalMethod(13, TabRequest, Empty),
    moveTabsToCurrentWindow: optionalMethod(16, MoveTabsToCurrentWindowRequest, Empty),
    moveTabsToNewWindow: optionalMethod(17, MoveTabsToNewWindowRequest, Empty),
    notifyCreateTabMenuStateChanged: optionalMethod(9, NotifyCreateTabMenuStateChangedRequest, Empty),
    openContextMenu: optionalMethod(8, OpenContextMenuRequest, Empty),
    rearrangeTabPositions: optionalMethod(18, RearrangeTabPositionsRequest, Empty),
    selectTabs: optionalMethod(15, SelectTabsRequest, Empty),
  },
);

/** How a window keeps its tab bar up to date. */
export const GuestTabManagementService = declareService("GuestTabManagementService", {
  refreshTabs: requiredMethod(2, TabList, Empty),
  refreshTabs2: optionalMethod(4, GroupedTabList, Empty),
  openCreateTabMenu: requiredMethod(3, Empty, Empty),
});
