import { action, observableRef } from "mobx";
import { makeObservable } from "#base/observable/make_observable.ts";
import { checkExists, checkState } from "#base/preconditions.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import type { CurrentDocument } from "./page/current_document.ts";
import type { TabNavigation } from "./page/navigation.ts";
import type { TabPopups } from "./page/popups.ts";
import type { TabPage } from "./page/tab_page.ts";
import type { DiscardReason, TabAnalytics } from "./tab_analytics.ts";
import type { OwningTab } from "./tab_view_host.ts";

/** Gives a tab its page, takes the page away to save memory, and brings it back when it is needed. */
export class PageLifecycle {
  /** Absent while the tab is discarded. */
  page: TabPage | undefined;
  private isDestroyed = false;

  constructor(
    private readonly deps: {
      analytics: TabAnalytics;
      createPage(): TabPage;
      document: Pick<CurrentDocument, "clear">;
      errorService: Pick<ErrorService, "addBreadCrumb" | "errorException">;
      navigation: TabNavigation;
      popups: Pick<TabPopups, "isAnyOpen">;
      tab: OwningTab;
    },
  ) {
    makeObservable<this, "setPage">(this, { page: observableRef, setPage: action });
  }

  get canDiscard(): boolean {
    const { lastNonFallbackUrl, urlToLoad } = this.deps.navigation;
    return this.page !== undefined && lastNonFallbackUrl !== undefined && urlToLoad === undefined;
  }

  open(): TabPage {
    checkState(!this.isDestroyed, "Expected the tab not to be destroyed when making its view.");
    const { analytics, createPage, errorService } = this.deps;
    const page = createPage();
    page.contents.once(
      "render-process-gone",
      page.whileOpen((_event, { reason }) => analytics.recordProcessLoss(page, reason)),
    );
    page.contents.on(
      "render-process-gone",
      page.whileOpen(() => {
        this.handleProcessLoss(page).catch((error) => errorService.errorException(error));
      }),
    );
    this.setPage(page);
    return page;
  }

  /** A page with unsaved changes, or with a popup that would close with it, is passed over without a dialog. */
  async discardUnlessObjected(reason: DiscardReason, isStillDue: () => boolean): Promise<boolean> {
    const { popups, tab } = this.deps;
    const isDue = () => this.canDiscard && !popups.isAnyOpen && isStillDue();
    if (!isDue() || (await tab.checkPageWillPreventUnload({ ifSilent: true }))) return false;
    if (!this.page || !isDue()) {
      tab.resumeAfterUnloadProbe();
      return false;
    }
    this.discard(this.page, reason);
    return true;
  }

  /** The page. A discarded tab gets a new one, which starts loading the tab's last address. */
  restoreIfDiscarded(): TabPage {
    if (this.page) return this.page;
    const { errorService, navigation } = this.deps;
    const url = checkExists(navigation.lastNonFallbackUrl, "Expected a loaded url when restoring.");
    const page = this.restoreBlank();
    navigation.load(page, url).catch((error) => errorService.errorException(error));
    return page;
  }

  /** For a caller that has an address of its own to load. */
  restoreBlank(): TabPage {
    const page = this.open();
    this.deps.errorService.addBreadCrumb({ level: "info", message: `TabView restored: ${page.contents.id}` });
    this.deps.analytics.recordRestore();
    return page;
  }

  destroy(): void {
    this.isDestroyed = true;
    this.closePage();
  }

  /** A tab in the background is discarded, so that it loads again when it is next shown. */
  private async handleProcessLoss(page: TabPage): Promise<void> {
    const { document, navigation, tab } = this.deps;
    document.clear();
    if (navigation.urlToLoad) navigation.maybeSetLastNonFallbackUrl(navigation.urlToLoad);
    await navigation.whenSettled();
    const isInBackground = !tab.isHome && !tab.host.isTabViewFocused(tab);
    if (page === this.page && isInBackground && this.canDiscard)
      this.discard(page, { type: "process-crashed" });
  }

  private discard(page: TabPage, reason: DiscardReason): void {
    this.deps.analytics.recordDiscard(page, reason);
    this.closePage();
    this.deps.tab.host.refreshTabsUi();
  }

  private closePage(): void {
    const { page } = this;
    this.setPage(undefined);
    page?.close();
  }

  private setPage(page: TabPage | undefined): void {
    this.page = page;
  }
}
