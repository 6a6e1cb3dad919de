/*
 * Turns requests and saved records into tabs listed in the window's store. Both ways in,
 * `createTabView` and `restoreTabs`, end in `createTabViewImpl`, which builds the tab, hands it to
 * the membership and starts its loading. Restoring first matches records against the contents
 * already open and may turn a record into a discarded one, whose page is not loaded. The store is
 * shared with the rest of the window, so positions are settled against its state at the time of
 * the call.
 */
import { action } from "mobx";
import { makeObservable } from "#base/observable/make_observable.ts";
import type { RestorableTabInfo } from "../app_state/app_state.ts";
import type { InactiveTabDiscardingConfig } from "../tab_view/discard_timer.ts";
import type { TabView } from "../tab_view/tab_view.ts";
import type { TabViewCreationRequest, TabViewHost } from "../tab_view/tab_view_host.ts";
import type { DiscardingPolicy } from "./discarding_policy.ts";
import type { TabFocus } from "./tab_focus.ts";
import type { TabHostAnalytics } from "./tab_host_analytics.ts";
import type { TabHostDeps, TabQuery } from "./tab_host_types.ts";
import type { TabMembership } from "./tab_membership.ts";
import type { TabStore } from "./tab_store.ts";

interface Deps extends Pick<TabHostDeps, "createTabViewWithServices" | "generateTabId" | "remoteRoutes"> {
  analytics: TabHostAnalytics;
  discarding: DiscardingPolicy;
  focus: TabFocus;
  membership: TabMembership;
  store: TabStore;
  tabViewHost: TabViewHost;
}

/** Opens the editor tabs of a window, new or saved. It never focuses them. */
export class TabOpening {
  constructor(private readonly deps: Deps) {
    makeObservable(this, { createTabView: action, restoreTabs: action });
  }

  /**
   * When an address is given but yields no content id, nothing matches, even if a `documentId`
   * came along with it.
   */
  getTabViewId({ documentId, url }: TabQuery): string | undefined {
    const { remoteRoutes, store } = this.deps;
    const key = url === undefined ? documentId : remoteRoutes.getContentId(url);
    return key === undefined ? undefined : store.allSingleTabs.find((tab) => tab.contentId === key)?.id;
  }

  /**
   * Answers as soon as the tab is listed, without waiting for its page; the opening is reported
   * later, when `whenLoaded` settles either way.
   */
  createTabView(request: TabViewCreationRequest): string {
    const { analytics, discarding } = this.deps;
    const { tabView, whenLoaded } = this.createTabViewImpl(request, discarding.getConfig());
    analytics.trackOpened(tabView, whenLoaded);
    return tabView.id;
  }

  /** Answers, for each record, the tab that shows it. A record of another origin gives none. */
  restoreTabs({
    focusedTabIndex,
    restorableTabInfos,
    insertPosition,
  }: {
    /**
     * Counts within the records, skipped ones included, and not within the tab bar.
     */
    focusedTabIndex: number;
    restorableTabInfos: readonly RestorableTabInfo[];
    insertPosition?: number;
  }): (string | undefined)[] {
    const { analytics, discarding, focus, remoteRoutes, store } = this.deps;
    focus.selectTabViews({ tabViewIds: [] });

    // Both are read once: hundreds of tabs may follow.
    const config = discarding.getConfig();
    // Grows with each tab created below, so two records with the same content give one tab and the
    // same id twice.
    const openContents = new Map(store.allSingleTabs.map((tab) => [tab.contentId, tab.id]));
    // Fixed to a real index here, as a negative position could not be counted up. It advances only
    // for tabs that are created: with a home tab, position 0 becomes 1, and three records of which
    // the second is foreign land at 1 and 2.
    let position = store.toInsertIndex(insertPosition);

    return restorableTabInfos.map((info, index) => {
      if (!remoteRoutes.isServiceUrl(info.url)) return undefined;
      const contentId = remoteRoutes.getContentId(info.url);
      if (contentId !== undefined && openContents.has(contentId)) return openContents.get(contentId);

      // The record to be focused is not newly discarded here, however long ago it was last used,
      // though it keeps a discarded state it was saved with.
      const isDue = index !== focusedTabIndex && discarding.isDueAtRestore(info, config);
      const request = toCreationRequest(isDue ? asDiscarded(info) : info);
      const { tabView } = this.createTabViewImpl({ ...request, insertPosition: position++ }, config);
      if (isDue) analytics.trackDiscardedAtRestore(tabView);
      openContents.set(contentId, tabView.id);
      return tabView.id;
    });
  }

  private createTabViewImpl(
    { url, insertPosition, ...initialValues }: TabViewCreationRequest,
    discardingConfig: InactiveTabDiscardingConfig | undefined,
  ): { tabView: TabView; whenLoaded: Promise<void> } {
    const { createTabViewWithServices, generateTabId, membership, tabViewHost } = this.deps;
    const { initialIsDiscarded } = initialValues;
    const tabView = createTabViewWithServices({
      ...initialValues,
      initialLastNonFallbackUrl: initialIsDiscarded ? url : undefined,
      isHome: false,
      tabViewHost,
      tabViewId: generateTabId(),
    });
    // The order matters: the tab has its discarding settings before it is listed, and the
    // membership listens to it before `loadUrl` starts, so events raised by the loading are not
    // missed. A discarded tab merely remembers its address and counts as loaded at once.
    tabView.setInactiveTabDiscardingConfig(discardingConfig);
    membership.insertTabs({ tabs: [tabView], insertPosition });
    return { tabView, whenLoaded: initialIsDiscarded ? Promise.resolve() : tabView.loadUrl(url) };
  }
}

/**
 * Works on a copy and counts this discard: a record without a count gets 1, one with 2 gets 3.
 */
function asDiscarded(info: RestorableTabInfo): RestorableTabInfo {
  const discardCount = (info.analyticsContext?.discardCount ?? 0) + 1;
  return { ...info, isDiscarded: true, analyticsContext: { ...info.analyticsContext, discardCount } };
}

function toCreationRequest(info: RestorableTabInfo): TabViewCreationRequest {
  return {
    url: info.url,
    documentId: info.documentId,
    initialAnalyticsContext: info.analyticsContext,
    initialFaviconUrl: info.faviconUrl,
    initialIsDiscarded: info.isDiscarded,
    initialLastUnfocusedAt: info.lastUnfocusedAt,
    initialTitle: info.title,
  };
}
