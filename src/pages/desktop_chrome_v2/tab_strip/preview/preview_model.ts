import { STRIP_INSET } from "../strip_layout.ts";
import type { TabStripStore } from "../tab_strip_store.ts";

export const PREVIEW_WIDTH = 240;
export const PREVIEW_PADDING = 8;

/** The card stands under its tab, but stays inside the window. Its offset leads right from the tab list's start. */
export function getPreviewModel(store: TabStripStore, tabId: string, windowWidth: number) {
  const { isRtl, layout, stripBounds, stripTabs } = store;
  const index = stripTabs.findIndex((tab) => tab.id === tabId);
  const label = stripTabs[index]?.label;
  if (label === undefined) return undefined;

  const room = isRtl ? stripBounds.left + stripBounds.width : windowWidth - stripBounds.left;
  const offset = Math.min(layout.offsetOf(index), room - STRIP_INSET - PREVIEW_WIDTH);
  // The editor's titles have the form "name - kind of design". A hyphen without spaces is part of a word.
  const [, title = "", subtitle = label] = /^(.* )-( .*)$/s.exec(label) ?? [];
  return { title, subtitle, offset: isRtl ? -offset : offset };
}
