import { defineEvent } from "./definition.ts";

export interface TabAnalyticsInfo {
  tabId?: string;
  windowId?: string;
  documentId?: string;
  appTabCount?: number;
  windowTabCount?: number;
  windowCount?: number;
  isPrimaryWindow?: boolean;
  navigationCorrelationId?: string;
}

export interface MemoryInfo {
  instantUsage?: number;
  peakUsage?: number;
}

export const TabOpenedEvent = defineEvent<{
  tabInfo: TabAnalyticsInfo;
}>("tab_opened");

export const TabClosedEvent = defineEvent<{
  tabInfo: TabAnalyticsInfo;
  memoryInfo?: MemoryInfo;
}>("tab_closed");

export const TabReloadedEvent = defineEvent<{
  tabInfo: TabAnalyticsInfo;
  memoryInfo?: MemoryInfo;
}>("tab_reloaded");

export const TabFocusSwitchedEvent = defineEvent<{
  tabInfoFrom?: TabAnalyticsInfo;
  tabInfoTo?: TabAnalyticsInfo;
}>("tab_focus_switched");

export const TabDiscardedEvent = defineEvent<{
  type: string;
  tabInfo?: TabAnalyticsInfo;
  memoryInfo?: MemoryInfo;
  discardCount?: number;
  memoryPressureCorrelationId?: string;
}>("tab_discarded");

export const TabRestoredEvent = defineEvent<{
  tabInfo?: TabAnalyticsInfo;
  memoryPressureCorrelationId?: string;
}>("tab_restored");

export const TabContextMenuInteractedEvent = defineEvent<{
  action: string;
  tabIds?: readonly string[];
}>("tab_context_menu_interacted");

export const TabParentWindowChangedEvent = defineEvent<{
  tabId: string;
  fromWindowId?: string;
  toWindowId?: string;
  isNewWindow: boolean;
  reason?: string;
}>("tab_parent_window_changed");
