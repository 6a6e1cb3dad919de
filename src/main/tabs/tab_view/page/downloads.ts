import type { DownloadItem, Event, WebContents } from "electron";
import { startTimeout } from "#base/async/timers.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import type { OwningTab } from "../tab_view_host.ts";
import type { TabPage } from "./tab_page.ts";

/** How long after a page has closed the session may still report what that page asked for. */
const LATE_ITEM_LIMIT_MS = 10 * 60_000;

interface Waiter {
  readonly page: TabPage;
  readonly url: string;
  readonly item: PromiseWithResolvers<DownloadItem>;
}

/**
 * Pairs the downloads that a tab asks for with the items that its session then reports. A request outlives its page:
 * the item of a discarded tab is handed over as any other, and that of a closed tab is cancelled.
 */
export class TabDownloads {
  /** Oldest first, since one address may be asked for several times. */
  private pendingDownloadItemResolvers: Waiter[] = [];
  private isDestroyed = false;

  constructor(
    private readonly deps: {
      errorService: Pick<ErrorService, "warning">;
      tab: Pick<OwningTab, "isHome">;
    },
  ) {}

  attach(page: TabPage): void {
    const { session } = page.contents;
    const onWillDownload = (event: Event, item: DownloadItem, contents: WebContents | null) => {
      // The shell names no page for an item whose page is gone.
      if (contents ? contents === page.contents : page.isGone) this.receive(page, event, item);
    };
    const stopListening = () => {
      session.off("will-download", onWillDownload);
      this.giveUp(this.waitersOf(page));
      this.forget(this.waitersOf(page));
    };
    // Every tab listens to the one session.
    session.setMaxListeners(0);
    session.on("will-download", onWillDownload);
    page.onClose(() => {
      if (this.waitersOf(page).length > 0) startTimeout(stopListening, LATE_ITEM_LIMIT_MS);
      else stopListening();
    });
  }

  download(page: TabPage, url: string): Promise<DownloadItem> {
    const item = Promise.withResolvers<DownloadItem>();
    page.contents.downloadURL(url);
    // The item will name the address in its normal form.
    this.pendingDownloadItemResolvers.push({ page, url: URL.parse(url)?.href ?? url, item });
    return item.promise;
  }

  destroy(): void {
    this.isDestroyed = true;
    this.giveUp(this.pendingDownloadItemResolvers);
  }

  private receive(page: TabPage, event: Event, item: DownloadItem): void {
    // An item's own address is the one after redirects.
    const [requestedUrl] = item.getURLChain();
    const waiter = this.waitersOf(page).find(({ url }) => url === requestedUrl);
    if (waiter) {
      this.forget([waiter]);
      // Left alone, it would open a save dialog.
      if (this.isDestroyed) event.preventDefault();
      else waiter.item.resolve(item);
    } else if (!page.isGone && !event.defaultPrevented) {
      const { errorService, tab } = this.deps;
      errorService.warning("A download started without a matching download request.", {
        sampleRate: 0.1,
        tags: new Map([["isHome", String(tab.isHome)]]),
      });
    }
  }

  private waitersOf(page: TabPage): Waiter[] {
    return this.pendingDownloadItemResolvers.filter((waiter) => waiter.page === page);
  }

  private giveUp(waiters: readonly Waiter[]): void {
    for (const { item } of waiters) item.reject(new Error("The tab's page was closed."));
  }

  private forget(waiters: readonly Waiter[]): void {
    this.pendingDownloadItemResolvers = this.pendingDownloadItemResolvers.filter(
      (waiter) => !waiters.includes(waiter),
    );
  }
}
