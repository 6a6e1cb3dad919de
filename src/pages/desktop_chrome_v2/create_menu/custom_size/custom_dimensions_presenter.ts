/*
 * Fills the store with what the form offers beside the typed size. Suggestions follow the size:
 * each change becomes the wanted size at once, is asked about after a pause, and its answer is
 * written only if that size is still wanted. Recent sizes are fetched for an owner once the
 * network is there, and again only when none are held or a size has been used. In both, a refusal
 * by the service leaves an empty list, and the loading flag is cleared whichever way the request
 * ends.
 */
import { action, compareStructural, reaction, runInAction } from "mobx";
import { debounce } from "#base/async/debounce.ts";
import type { Disposer } from "#base/disposables.ts";
import { uuidV4 } from "#base/ids.ts";
import { makeObservable } from "#base/observable/make_observable.ts";
import { DesignDimensions, type DesignSpec } from "#schemas/api/design_spec/design_spec.ts";
import { DimensionUnit } from "#schemas/api/document/page_dimensions.ts";
import { DIMENSIONS_BUCKET, type Usage } from "#schemas/api/usage/usage.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import { HttpClientError, HttpTimeoutError } from "#services/http/http_errors.ts";
import type { OfflineStatusSource } from "#services/offline_status/offline_status_store.ts";
import { runWhenOnline } from "#services/offline_status/run_when_online.ts";
import type { DesignSpecClient } from "../../services/design_spec_client.ts";
import type { UsagesClient } from "../../services/usages_client.ts";
import { wantedThumbnailStyles } from "../design_specs/icon_thumbnails.ts";
import type { CustomDimensionsStore } from "./custom_dimensions_store.ts";
import { convertForUnits } from "./lengths.ts";

const SUGGESTION_PAUSE_MS = 500;
export const MAX_OFFERS = 6;

export interface CustomDimensionsDeps {
  designSpecClient: Pick<DesignSpecClient, "findDesignSpecs">;
  errorService: Pick<ErrorService, "error">;
  offlineStatusStore: OfflineStatusSource;
  usagesClient: UsagesClient;
  /** Whose recent sizes to offer. Without one, none are asked for. */
  owner?: { user: string; brand: string };
}

export interface OfferListeners {
  onRecentLoaded?(count: number, correlationId: string): void;
  /** Takes the place of the report of a time-out. */
  onRecentError?(error: Error): void;
  onSuggestionsLoaded?(count: number, correlationId: string): void;
}

type TypedSize = Pick<CustomDimensionsStore, "width" | "height" | "units">;

/** Finds what the form offers under its button: design types of the typed size, and the user's recent sizes. */
export class CustomDimensionsPresenter {
  /** The size whose suggestions are awaited. An answer for any other comes too late. */
  private wantedSize: TypedSize | undefined;
  /**
   * A change within the pause replaces the one that is waiting, so only the last size of a burst
   * is sent.
   */
  private readonly requestSuggestions = debounce(
    (size: TypedSize, listeners: OfferListeners) => void this.loadSuggestions(size, listeners),
    SUGGESTION_PAUSE_MS,
  );

  constructor(
    readonly store: CustomDimensionsStore,
    private readonly deps: CustomDimensionsDeps,
  ) {
    // `action` covers an async method only up to its first `await`. Every store write after that
    // needs its own `runInAction`.
    makeObservable<this, "loadSuggestions" | "fetchRecentCustomDimensions">(this, {
      loadSuggestions: action,
      fetchRecentCustomDimensions: action,
    });
  }

  /** Keeps the suggestions in step with the size. */
  watchSize(listeners: OfferListeners = {}): Disposer {
    const { store } = this;
    // The first function builds a new object on each run, so without the structural comparison
    // setting equal values would count as a change. That new object also serves as the identity of
    // the request.
    return reaction(
      () => ({ width: store.width, height: store.height, units: store.units }),
      (size) => {
        // Set before the pause, so an answer still under way is out of date from the first
        // keystroke.
        this.wantedSize = size;
        // One side is enough to ask with. Zero counts as empty here, like undefined.
        if (size.width || size.height) {
          void this.requestSuggestions(size, listeners);
        } else {
          // Cancelling stops a request that is still waiting. One already sent no longer matches
          // `wantedSize` and so cannot clear the loading flag itself, which is why it is cleared
          // here.
          this.requestSuggestions.cancel();
          store.suggestions = [];
          store.suggestionsLoading = false;
        }
      },
      { equals: compareStructural },
    );
  }

  /** Does nothing while the recent sizes are up to date. The disposer ends a wait for the network. */
  loadRecentCustomDimensions(listeners: OfferListeners = {}): Disposer {
    const { store } = this;
    // Wrapped even when nothing will be loaded, because the caller gets its cancel function either
    // way.
    const load = runWhenOnline(
      () => this.fetchRecentCustomDimensions(listeners),
      this.deps.offlineStatusStore,
    );
    // An empty list counts as not loaded, so an owner without recent sizes is asked about again at
    // each showing.
    if (!store.recentLoading && (store.recentSizes.length === 0 || store.submitted)) {
      // Reset before the load, so that a size used while it runs marks the list as out of date
      // again.
      store.submitted = false;
      void load();
    }
    return load.cancelPendingWait;
  }

  private async loadSuggestions(size: TypedSize, { onSuggestionsLoaded }: OfferListeners): Promise<void> {
    const { store } = this;
    // Compares objects, not numbers. After 100, 200 and 100 again, the answer to the first 100 is
    // dropped, since the last one has an object and a request of its own.
    const unlessSuperseded = (change: () => void) => size === this.wantedSize && runInAction(change);
    store.suggestionsLoading = true;
    try {
      const specs = await this.findSpecsOfSize(size);
      unlessSuperseded(() => {
        store.suggestions = specs;
        store.suggestionsCorrelationId = uuidV4();
        onSuggestionsLoaded?.(specs.length, store.suggestionsCorrelationId);
      });
    } catch (error) {
      // A refusal means no suggestions. Any other error is thrown on, after `finally` has ended
      // the loading.
      if (!(error instanceof HttpClientError)) throw error;
      unlessSuperseded(() => (store.suggestions = []));
    } finally {
      unlessSuperseded(() => (store.suggestionsLoading = false));
    }
  }

  /** Many printed formats are known only in inches, so those are tried next. */
  private async findSpecsOfSize(size: TypedSize): Promise<readonly DesignSpec[]> {
    const request = { ...size, limit: MAX_OFFERS, thumbnailStyles: wantedThumbnailStyles() };
    const { designSpecs } = await this.deps.designSpecClient.findDesignSpecs(request);
    const units = DimensionUnit.INCHES;
    // The second pass is already in inches and returns whatever it finds, so there are at most two
    // requests for a size.
    if (designSpecs.length > 0 || size.units === units) return designSpecs;
    return this.findSpecsOfSize({
      width: convertForUnits(size.width, size.units, units),
      height: convertForUnits(size.height, size.units, units),
      units,
    });
  }

  private async fetchRecentCustomDimensions({
    onRecentLoaded,
    onRecentError,
  }: OfferListeners): Promise<void> {
    const { store } = this;
    const { owner, usagesClient } = this.deps;
    // Leaves before the loading flag is set, as nothing would follow to clear it.
    if (!owner) return;
    store.recentLoading = true;
    const startedAt = Date.now();
    try {
      const { usages } = await usagesClient.findUsages2({
        ...owner,
        bucket: DIMENSIONS_BUCKET,
        limit: MAX_OFFERS,
      });
      runInAction(() => {
        // `flatMap` drops the empty arrays that stand in for items that are not dimensions.
        store.recentSizes = usages.flatMap((usage) => this.sizeOf(usage) ?? []);
        store.recentCorrelationId = uuidV4();
      });
      onRecentLoaded?.(usages.length, store.recentCorrelationId);
    } catch (error) {
      if (!(error instanceof HttpClientError || error instanceof HttpTimeoutError)) throw error;
      runInAction(() => (store.recentSizes = []));
      // Without a listener only a time-out is reported; a refusal just empties the list.
      if (onRecentError) onRecentError(error);
      else if (error instanceof HttpTimeoutError) this.reportTimeout(Date.now() - startedAt);
    } finally {
      runInAction(() => (store.recentLoading = false));
    }
  }

  private sizeOf({ item }: Usage): DesignDimensions | undefined {
    if (item.type === "DIMENSIONS") return DesignDimensions.create(item);
    this.deps.errorService.error("usage.item should be an instance of DimensionsItem");
    return undefined;
  }

  private reportTimeout(timeWaitedMs: number): void {
    // The extras are sent as strings. `document.hidden` is read when the request has failed, not
    // when it began.
    this.deps.errorService.error("Timeout while fetching recent custom dimensions", {
      extra: new Map([
        ["timeWaitedMs", String(timeWaitedMs)],
        ["isDocumentHidden", String(document.hidden)],
      ]),
    });
  }
}
