import type { DownloadItem, WebContents } from "electron";
import type { ErrorService } from "#services/errors/error_service.ts";
import type { TabPage } from "./tab_page.ts";

interface Waiter {
  readonly url: string;
  readonly item: PromiseWithResolvers<DownloadItem>;
}

/** Pairs the downloads that a tab asks for with the items that its session then reports. */
export class TabDownloads {
  /** Oldest first, since one address may be asked for several times. */
  private readonly pendingDownloadItemResolvers: Waiter[] = [];

  constructor(
    private readonly deps: { errorService: Pick<ErrorService, "warning">; tab: { readonly isHome: boolean } },
  ) {}

  attach(page: TabPage): void {
    const { session } = page.contents;
    const onWillDownload = (_event: unknown, item: DownloadItem, contents: WebContents) => {
      if (contents === page.contents) this.claim(item);
    };
    // Every tab listens to the one session.
    session.setMaxListeners(0);
    session.on("will-download", onWillDownload);
    page.onClose(() => {
      session.off("will-download", onWillDownload);
      for (const { item } of this.pendingDownloadItemResolvers.splice(0))
        item.reject(new Error("The tab's page was closed."));
    });
  }

  download(page: TabPage, url: string): Promise<DownloadItem> {
    const item = Promise.withResolvers<DownloadItem>();
    page.contents.downloadURL(url);
    // The item will name the address in its normal form.
    this.pendingDownloadItemResolvers.push({ url: URL.parse(url)?.href ?? url, item });
    return item.promise;
  }

  private claim(item: DownloadItem): void {
    // An item's own address is the one after redirects.
    const [requestedUrl] = item.getURLChain();
    const index = this.pendingDownloadItemResolvers.findIndex(({ url }) => url === requestedUrl);
    if (index >= 0) {
      this.pendingDownloadItemResolvers.splice(index, 1)[0]?.item.resolve(item);
      return;
    }
    this.deps.errorService.warning("A download started without a matching download request.", {
      sampleRate: 0.1,
      tags: new Map([["isHome", String(this.deps.tab.isHome)]]),
    });
  }
}
