import type { RestorableTabInfo } from "../app_state/app_state.ts";
import type { TabView } from "../tab_view/tab_view.ts";

export interface RestorableTabs {
  tabs: RestorableTabInfo[];
  /** -1 when the focused tab is not among them. */
  focusedTabIndex: number;
}

/** Nothing for the home tab, and for a tab that has no address yet. */
function mapToRestorableTabInfo(tab: TabView): RestorableTabInfo | undefined {
  const url = tab.isHome ? "" : tab.restorableUrl;
  if (!url) return undefined;
  const { contentId, documentId, faviconUrl, isDiscarded, lastUnfocusedAt, title } = tab;
  const { discardCount, memoryPressureCorrelationId } = tab.analyticsContext;
  return {
    analyticsContext: { discardCount, memoryPressureCorrelationId },
    contentId,
    documentId,
    faviconUrl,
    isDiscarded,
    lastUnfocusedAt,
    title,
    url,
  };
}

/** What it takes to open the tabs again. */
export function toRestorableTabs(views: readonly TabView[], focusedTabViewId?: string): RestorableTabs {
  const result: RestorableTabs = { tabs: [], focusedTabIndex: -1 };
  for (const view of views) {
    const info = mapToRestorableTabInfo(view);
    if (!info) continue;
    if (view.id === focusedTabViewId) result.focusedTabIndex = result.tabs.length;
    result.tabs.push(info);
  }
  return result;
}
