import { action, observableRef } from "mobx";
import { makeObservable } from "#base/observable/make_observable.ts";
import type { LocalRoutes } from "#main/foundation/local_routes/local_routes.ts";
import type { RemoteRoutes } from "#main/foundation/routes/remote_routes.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import type { CurrentDocument } from "./current_document.ts";
import type { TabPage } from "./tab_page.ts";

const ERR_ABORTED = 3;
/** Beside the connection errors (100 to 199): timed out, network changed, I/O suspended, HTTP/2 ping failed. */
const TRANSIENT_ERRORS = [7, 21, 331, 352];

interface Load {
  readonly url: string;
  hasCommitted: boolean;
  readonly committed: PromiseWithResolvers<void>;
  readonly settled: PromiseWithResolvers<void>;
}

export interface TabNavigationDeps {
  errorService: Pick<ErrorService, "error" | "errorException">;
  localRoutes: Pick<LocalRoutes, "getDesktopOfflineFallbackFile" | "isDesktopOfflineFallbackUrl">;
  remoteRoutes: Pick<
    RemoteRoutes,
    "getContentId" | "getDocumentId" | "guessIsHomeUrl" | "isServiceUrl" | "kivoServicesPageUrl"
  >;
}

/** Where a tab is. The offline page stands in for an address that failed, and its own is never given out. */
export class TabNavigation {
  contentId: string | undefined;
  documentId: string | undefined;
  /** What a reload or a restore loads: the last address of the service that the tab has shown or asked for. */
  lastNonFallbackUrl: string | undefined;
  private pendingLoad: Load | undefined;

  constructor(
    private readonly deps: TabNavigationDeps & { document: Pick<CurrentDocument, "commitNavigation"> },
    initial: { documentId: string | undefined; url: string | undefined },
  ) {
    this.lastNonFallbackUrl = initial.url;
    // A tab that starts discarded must be found by its content, although it has loaded none.
    this.refreshContentAndDocumentId();
    this.documentId = initial.documentId ?? this.documentId;
    makeObservable<this, "expectContent" | "refreshContentAndDocumentId">(this, {
      contentId: observableRef,
      documentId: observableRef,
      expectContent: action,
      refreshContentAndDocumentId: action,
    });
  }

  get urlToLoad(): string | undefined {
    return this.pendingLoad?.url;
  }

  /** Resolves when the load under way, if any, has ended in either way. */
  async whenSettled(): Promise<void> {
    await this.pendingLoad?.settled.promise;
  }

  async whenCommitted(): Promise<void> {
    await this.pendingLoad?.committed.promise;
  }

  attach(page: TabPage): void {
    const { contents } = page;
    // Already now: the page may be used, and reloaded, long before its last image has arrived.
    contents.on(
      "did-navigate",
      page.whileOpen((_event, url) => {
        this.follow(url);
        if (this.pendingLoad) this.pendingLoad.hasCommitted = true;
        this.pendingLoad?.committed.resolve();
      }),
    );
    contents.on(
      "did-navigate-in-page",
      page.whileOpen((_event, url, isMainFrame) => isMainFrame && this.follow(url)),
    );
    contents.on(
      "did-fail-load",
      page.whileOpen((_event, code, description, url, isMainFrame) => {
        if (isMainFrame) this.handleFailure(page, { code, description, url });
      }),
    );
    page.onClose(() => {
      this.lastNonFallbackUrl ??= this.urlToLoad;
      this.pendingLoad = undefined;
    });
  }

  async load(page: TabPage, url: string): Promise<void> {
    const load: Load = {
      url,
      hasCommitted: false,
      committed: Promise.withResolvers(),
      settled: Promise.withResolvers(),
    };
    this.pendingLoad = load;
    if (!page.contents.getURL()) this.expectContent(url);
    try {
      await page.contents.loadURL(url);
    } catch (error) {
      // A page may go on to another address before its last image has arrived, which aborts its load.
      if (!load.hasCommitted && !page.isGone) throw error;
    } finally {
      // A load that was replaced ends after its successor has begun.
      if (this.pendingLoad === load) this.pendingLoad = undefined;
      load.committed.resolve();
      load.settled.resolve();
    }
  }

  /** Empty while the tab has no address at all. */
  getUrl(page: TabPage | undefined): string {
    const url = page && !page.isGone ? page.contents.getURL() || this.urlToLoad : undefined;
    return url && !this.isFallback(url) ? url : (this.lastNonFallbackUrl ?? "");
  }

  /** The newest home address that lies behind the current one in the page's history. */
  findLastHomeUrl({ contents }: TabPage): string | undefined {
    try {
      const history = contents.navigationHistory;
      const earlier = history.getAllEntries().slice(0, history.getActiveIndex());
      return earlier.findLast(({ url }) => this.deps.remoteRoutes.guessIsHomeUrl(url))?.url;
    } catch (error) {
      this.deps.errorService.errorException(error);
      return undefined;
    }
  }

  maybeSetLastNonFallbackUrl(url: string): void {
    const { remoteRoutes } = this.deps;
    if (remoteRoutes.isServiceUrl(url) || url === remoteRoutes.kivoServicesPageUrl)
      this.lastNonFallbackUrl = url;
  }

  /** A second request for the same design, such as a double click's, must find the tab before it has loaded. */
  private expectContent(url: string): void {
    this.contentId = this.deps.remoteRoutes.getContentId(url);
  }

  private follow(url: string): void {
    // The service may have sent the tab on to an outside page.
    if (this.urlToLoad) this.maybeSetLastNonFallbackUrl(this.urlToLoad);
    this.maybeSetLastNonFallbackUrl(url);
    this.refreshContentAndDocumentId();
  }

  private refreshContentAndDocumentId(): void {
    const { lastNonFallbackUrl: url } = this;
    if (!url) return;
    this.contentId = this.deps.remoteRoutes.getContentId(url);
    this.documentId = this.deps.remoteRoutes.getDocumentId(url);
  }

  private handleFailure(page: TabPage, failure: { code: number; description: string; url: string }): void {
    const { code, description, url } = failure;
    const { document, errorService, localRoutes } = this.deps;
    if (this.isFallback(url)) {
      errorService.error(
        new Error(`Fallback page load failure, Error: (${code}) ${description}, validatedURL: ${url}`),
      );
      return;
    }
    const number = Math.abs(code);
    // The page stays where it is, as when it refuses to be left. If it shows this address, that is known already.
    if (number === ERR_ABORTED) return;

    this.follow(url);
    document.commitNavigation();
    const { path, options } = localRoutes.getDesktopOfflineFallbackFile({
      errorDescription: description,
      isTransientNetworkError: (number >= 100 && number <= 199) || TRANSIENT_ERRORS.includes(number),
    });
    // If this load fails too, "did-fail-load" brings that back here to be reported.
    page.contents.loadFile(path, options).catch(() => {});
  }

  private isFallback(url: string): boolean {
    return this.deps.localRoutes.isDesktopOfflineFallbackUrl(url);
  }
}
