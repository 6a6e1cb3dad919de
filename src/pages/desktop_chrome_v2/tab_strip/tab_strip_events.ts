/*
 * Declares the tab strip's analytics events and the payload each one carries: a thumbnail opened
 * or closed for one tab, and a finished drag with the moved tabs and its target.
 */
import { defineEvent } from "#services/analytics/events/definition.ts";

interface ThumbnailProps {
  tabId: string;
  /** Pairs the opening of a preview with its closing. */
  analyticsCorrelationId: string;
}

export const TabThumbnailOpenedEvent = defineEvent<ThumbnailProps>("tab_thumbnail_opened");
export const TabThumbnailClosedEvent = defineEvent<ThumbnailProps>("tab_thumbnail_closed");

export const TabDragAndDropCompletedEvent = defineEvent<{
  movedTabIds: readonly string[];
  target: "current_window" | "existing_window" | "new_window";
  fromWindowId?: string;
  toWindowId?: string;
}>("tab_drag_and_drop_completed");
