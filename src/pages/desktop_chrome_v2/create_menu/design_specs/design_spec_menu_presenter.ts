/*
 * Feeds the list of design types in the create menu. Opening the menu loads a starting list, and a
 * changed query reaches `search` through the store's callback, a wait for the network and a
 * debounce. Both paths send their request through `fetchSpecs` and write the outcome to the shared
 * store, which derives the rows from it. Choosing a row sends an analytics event and a usage
 * record, and one session token ties the search records together.
 */
import { action, runInAction } from "mobx";
import { debounce } from "#base/async/debounce.ts";
import { uuidV4 } from "#base/ids.ts";
import { makeObservable } from "#base/observable/make_observable.ts";
import type { DesignDimensions, DesignSpec } from "#schemas/api/design_spec/design_spec.ts";
import type { DesignSpecSearchComponent } from "#schemas/api/design_spec/design_spec_search.ts";
import type { AnalyticsClient } from "#services/analytics/analytics_client.ts";
import { defineEvent } from "#services/analytics/events/definition.ts";
import { sanitizeUrl } from "#services/analytics/events/sanitize_url.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import { unitText } from "#services/links/link_params.ts";
import type { OfflineStatusSource } from "#services/offline_status/offline_status_store.ts";
import { type OnlineOperation, runWhenOnline } from "#services/offline_status/run_when_online.ts";
import type { DesignSpecClient } from "../../services/design_spec_client.ts";
import { CreateTabMenuEvents } from "../create_tab_menu_events.ts";
import { DesignSpecMenuStore, LoadStatus } from "./design_spec_menu_store.ts";
import { wantedThumbnailStyles } from "./icon_thumbnails.ts";

const SEARCH_PAUSE_MS = 500;
const INITIAL_LIST_LIMIT = 50;
const SEARCH_LIMIT = 20;

/**
 * The search text goes through `sanitizeUrl` when the event is built, so the caller hands it over
 * as typed.
 */
const DesignSpecClickedEvent = defineEvent<{
  category: string;
  doctype: string;
  searchQuery: string;
  location: string;
  tabName: string;
  analyticsCorrelationId: string;
  entryOrder: number;
}>("homepage_in_design_spec_clicked", (props) => ({ ...props, searchQuery: sanitizeUrl(props.searchQuery) }));

interface DesignSpecMenuDeps {
  analyticsClient: Pick<AnalyticsClient, "legacyTrack" | "track">;
  designSpecClient: Omit<DesignSpecClient, "findDesignSpecs">;
  errorService: Pick<ErrorService, "errorException">;
  offlineStatusStore: OfflineStatusSource;
  searchComponent: DesignSpecSearchComponent;
}

/** Loads and searches one user's design types, and reports what that user looks for and chooses. */
export class DesignSpecMenuPresenter {
  /** It searches at once after a pause in typing, and otherwise at the next pause. */
  readonly store = new DesignSpecMenuStore(() => void this.searchTrigger());
  private readonly sessionToken = uuidV4();
  private readonly categoryCorrelationIds = new Map<string, string>();
  private readonly events: CreateTabMenuEvents;
  /**
   * Assigned in the constructor body, after the store whose callback uses it. That works because
   * the callback reads the field only when it is called.
   */
  private readonly searchTrigger: OnlineOperation<[], unknown>;

  constructor(private readonly deps: DesignSpecMenuDeps) {
    // `action` covers an async method only up to its first `await`, so the writes after it need
    // their own `runInAction`.
    makeObservable<this, "loadInitialList" | "search">(this, { loadInitialList: action, search: action });
    this.events = new CreateTabMenuEvents(deps.analyticsClient);
    // No query is passed along: `search` reads it from the store when it finally runs, so a
    // delayed search looks for what the field holds by then.
    this.searchTrigger = runWhenOnline(
      debounce(() => this.search(), SEARCH_PAUSE_MS, { leading: true }),
      deps.offlineStatusStore,
    );
  }

  /** For each opening of the menu. The last search stays, but what is chosen is no longer put down to it. */
  initialize(): Promise<void> {
    this.store.rawText = "";
    this.store.setCustomSizeSelected(false);
    return this.loadInitialList();
  }

  /** Drops a search that is waiting for the network. */
  cancelPendingSearch(): void {
    this.searchTrigger.cancelPendingWait();
  }

  /** `index` counts every row of the list, its caption too. */
  reportDesignSpecChosen({ category, doctype, token }: DesignSpec, index: number): void {
    // The typed text is reported, not `query`, which by now may hold the label of a row reached
    // with the arrow keys.
    const { rawText } = this.store;
    this.deps.analyticsClient.track(DesignSpecClickedEvent, {
      category,
      doctype,
      searchQuery: rawText,
      location: "create-new-design-button-flyout",
      tabName: "create_new",
      analyticsCorrelationId: this.getCategoryCorrelationId(category),
      entryOrder: index,
    });
    void this.deps.designSpecClient.recordSearchUsage({ ...this.searchRecord(rawText), token });
  }

  trackCustomSizeCreated({ height, width, units }: DesignDimensions): void {
    this.events.trackCustomDimensionsDesignCreated({ height, width, units: unitText(units) });
  }

  private async loadInitialList(): Promise<void> {
    const { store } = this;
    // Only IDLE and FAILED go on to a request, so reopening the menu retries a failed load but
    // never repeats a good one. A call made during loading resolves at once, before the list is
    // there.
    if (store.initialStatus === LoadStatus.LOADING || store.initialStatus === LoadStatus.LOADED) return;
    store.initialStatus = LoadStatus.LOADING;
    const specs = await this.fetchSpecs("", INITIAL_LIST_LIMIT);
    runInAction(() => {
      // An empty list is truthy and counts as LOADED. Only the `undefined` that `fetchSpecs` gives
      // after an error leads to FAILED.
      store.initialStatus = specs ? LoadStatus.LOADED : LoadStatus.FAILED;
      if (!specs) return;
      store.initialList = specs;
      // A quick typist's search may have been answered first.
      if (store.searchStatus !== LoadStatus.LOADED) store.results = specs;
    });
  }

  private async search(): Promise<void> {
    const { store } = this;
    const { query } = store;
    // An emptied field needs no request. If the starting list is still on its way, `results` is
    // empty for now, and `loadInitialList` fills it later because the search status is IDLE.
    if (query === "") {
      store.searchStatus = LoadStatus.IDLE;
      store.results = store.initialList;
      return;
    }

    store.searchStatus = LoadStatus.LOADING;
    const specs = await this.fetchSpecs(query, SEARCH_LIMIT);
    runInAction(() => {
      // Replies may come out of order. If "po" is answered when the field already says "poster",
      // its rows are dropped here.
      if (store.query !== query) return;
      store.searchStatus = specs ? LoadStatus.LOADED : LoadStatus.FAILED;
      // After a failed search the earlier rows stay in place.
      store.results = specs ?? store.results;
    });
    if (specs) void this.deps.designSpecClient.recordSearchQuery(this.searchRecord(store.query));
  }

  /** Reports a failure, and then gives nothing. */
  private async fetchSpecs(query: string, limit: number): Promise<readonly DesignSpec[] | undefined> {
    try {
      const request = { query, limit, thumbnailStyles: wantedThumbnailStyles() };
      return (await this.deps.designSpecClient.searchDesignSpecs(request)).results;
    } catch (error) {
      this.deps.errorService.errorException(error);
      return undefined;
    }
  }

  private searchRecord(query: string) {
    return { query, searchComponent: this.deps.searchComponent, sessionToken: this.sessionToken };
  }

  /**
   * The first request for a category makes its id, and later ones get the same id for as long as
   * the presenter lives.
   */
  private getCategoryCorrelationId(category: string): string {
    const id = this.categoryCorrelationIds.get(category) ?? uuidV4();
    this.categoryCorrelationIds.set(category, id);
    return id;
  }
}
