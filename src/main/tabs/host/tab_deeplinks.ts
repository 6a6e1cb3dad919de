import { checkArgument, checkExists, UnhandledCaseError } from "#base/preconditions.ts";
import type { DeeplinkRoute } from "#main/foundation/routes/remote_routes.ts";
import { ExecError } from "#services/host_rpc/errors.ts";
import type { HomeTab } from "./home_tab.ts";
import type { TabFocus } from "./tab_focus.ts";
import type { TabHostDeps } from "./tab_host_types.ts";
import type { TabOpening } from "./tab_opening.ts";
import type { TabStore } from "./tab_store.ts";

interface SameContentOptions {
  /** A link to view a design that is being edited opens in the browser, and the editor stays as it is. */
  openEditToViewDocumentExternally?: boolean;
}

export interface OpenDeeplinkRequest extends SameContentOptions {
  route: DeeplinkRoute;
  /** Raises the window even where the system keeps background applications from taking the focus. */
  forceFocusWithSetWindowOnTop?: boolean;
}

export interface NavigateSameContentRequest extends SameContentOptions {
  tabViewId: string;
  url: string;
}

interface Deps extends Pick<TabHostDeps, "appWindow" | "logInfo" | "openExternal" | "remoteRoutes"> {
  focus: TabFocus;
  home: HomeTab;
  opening: TabOpening;
  store: TabStore;
}

/** Shows links of the service in a window, in the tab that already has their content where there is one. */
export class TabDeeplinks {
  constructor(private readonly deps: Deps) {}

  async navigateTabViewToSameContent({
    tabViewId,
    url,
    openEditToViewDocumentExternally,
  }: NavigateSameContentRequest): Promise<void> {
    const { logInfo, openExternal, remoteRoutes, store } = this.deps;
    const tab = checkExists(
      store.find(tabViewId),
      "Expected tab view with id: {} to exists but it is not",
      tabViewId,
    );
    const current = URL.parse(tab.getUrl());
    const target = new URL(url);
    checkArgument(remoteRoutes.isServiceUrl(url), "Origin mismatch : {} with {}", url, remoteRoutes.baseUrl);
    logInfo("navigateSameContent: use shared implementation.");

    if (tab.isDiscarded) {
      logInfo("navigateSameContent: tab discarded, loading url directly to restore.");
      void tab.loadUrl(url);
    } else if (
      openEditToViewDocumentExternally &&
      current &&
      this.leadsFromEditingToViewing(current, target)
    ) {
      logInfo("navigateSameContent: view link to an open document in edit mode, open external.");
      await openExternal(url);
    } else if ((await tab.emitWillNavigateSameContentGuestEvent(url)).defaultPrevented) {
      logInfo("navigateSameContent: handled by the guest, do nothing.");
    } else if (tab.isClosed) {
      logInfo("navigateSameContent: tab closed meanwhile, do nothing.");
    } else if (current?.href === target.href) {
      logInfo("navigateSameContent: handled by the host, url match suggesting no change, do nothing.");
    } else {
      logInfo(
        "navigateSameContent: handled by the host, url pathname or query parameters have changed, load new url.",
      );
      void tab.loadUrl(url);
    }
  }

  private leadsFromEditingToViewing(current: URL, { pathname }: URL): boolean {
    const { remoteRoutes } = this.deps;
    const isViewing = remoteRoutes.isViewDocumentPath(pathname) || remoteRoutes.isWatchDocumentPath(pathname);
    return isViewing && remoteRoutes.isEditDocumentPath(current.pathname);
  }

  async openDeeplink({
    route,
    forceFocusWithSetWindowOnTop,
    ...options
  }: OpenDeeplinkRequest): Promise<void> {
    const { appWindow } = this.deps;
    appWindow.restoreFocus({ forceWithSetWindowOnTop: forceFocusWithSetWindowOnTop });
    const shown = this.showRoute(route, options);
    // With the keyboard, the tab has put this window before those that stay in front of it, such as a payment's.
    appWindow.restoreFocus();
    await shown;
  }

  /** The tab is on screen at once. Its page may take a while to answer. */
  private async showRoute(route: DeeplinkRoute, options: SameContentOptions): Promise<void> {
    const { focus, home, opening } = this.deps;
    switch (route.tab) {
      case "HOME":
        home.maybeNavigateHomeTabTo(route.url);
        focus.focusHomeTabView();
        break;
      case "EDITOR": {
        const { url, documentId } = route;
        const tabViewId = opening.getTabViewId({ url });
        const navigated = tabViewId && this.navigateTabViewToSameContent({ ...options, tabViewId, url });
        // Before the page answers: it may have hung, and by then the user may have asked for another tab.
        focus.focusAlone({ id: tabViewId ?? opening.createTabView({ url, documentId }) });
        if (navigated) await navigated.catch(ignorePageFailure);
        break;
      }
      default:
        throw new UnhandledCaseError(route);
    }
  }
}

/** A page that cannot be asked still shows the right content, which is all that the link asks for. */
function ignorePageFailure(error: unknown): void {
  if (!(error instanceof ExecError)) throw error;
}
