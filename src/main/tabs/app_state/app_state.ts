import * as Proto from "#base/proto/proto.ts";
import { WindowStateRecord } from "./window_state_record.ts";

const RestorableTabAnalyticsContext = Proto.createMessage(() => ({
  discardCount: Proto.requiredInt32(1),
  memoryPressureCorrelationId: Proto.optionalString(2),
}));

export const RestorableTabInfo = Proto.createMessage(() => ({
  documentId: Proto.optionalString(1),
  url: Proto.requiredString(2),
  title: Proto.requiredString(3),
  faviconUrl: Proto.optionalString(4),
  isDiscarded: Proto.optionalBoolean(5),
  analyticsContext: Proto.optionalObject(6, RestorableTabAnalyticsContext),
  lastUnfocusedAt: Proto.optionalInt64(7),
  contentId: Proto.optionalString(8),
}));
export type RestorableTabInfo = Proto.Infer<typeof RestorableTabInfo>;

/** One window, or tabs of one window that were closed together. It never holds the home tab. */
export const TabHostRecord = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  tabs: Proto.repeatedObject(2, RestorableTabInfo),
  /** -1 when none of `tabs` had focus. */
  focusedTabIndex: Proto.requiredInt32(3),
  windowState: Proto.requiredObject(4, WindowStateRecord),
  /** Where reopened tabs go in the tab bar. Without it, at the end. */
  positionIndex: Proto.optionalInt32(5),
}));
export type TabHostRecord = Proto.Infer<typeof TabHostRecord>;

/** The arrangement of one team. */
export const BrandAppState = Proto.createMessage(() => ({
  /** The main window first. */
  tabHosts: Proto.repeatedObject(1, TabHostRecord),
  /** Newest last. */
  closedTabHostHistory: Proto.repeatedObject(2, TabHostRecord),
}));
export type BrandAppState = Proto.Infer<typeof BrandAppState>;

export const UserAppState = Proto.createMessage(() => ({
  brandAppStates: Proto.stringObjectMap(1, BrandAppState),
}));
export type UserAppState = Proto.Infer<typeof UserAppState>;

export const AppStateV4 = Proto.createMessage(() => ({
  userAppStates: Proto.stringObjectMap(1, UserAppState),
}));
export type AppStateV4 = Proto.Infer<typeof AppStateV4>;

export const AppState = Proto.createMessage(() => ({ stateV4: Proto.optionalObject(4, AppStateV4) }));
export type AppState = Proto.Infer<typeof AppState>;
