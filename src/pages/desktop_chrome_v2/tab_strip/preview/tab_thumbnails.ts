/*
 * Fetches two pictures for each tab with a thumbnail address and keeps them by tab id: a narrow
 * one to drag and a wider one for the hover card. `fetch` blocks until the narrow one has been
 * answered, then requests the other in the background. Until that arrives, `previewImageOf` falls
 * back to the narrow one.
 */
import { observable, runInAction } from "mobx";
import type { TabInfo } from "#schemas/host_services/tabs/tab_info.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import { MAX_TAB_WIDTH } from "../strip_layout.ts";
import { PREVIEW_PADDING, PREVIEW_WIDTH } from "./preview_model.ts";

/** Pictures of the tabs' pages. A tab's thumbnail address answers with the address of an image, or with nothing. */
export class TabThumbnails {
  /**
   * Observable, so that an open card changes when its picture arrives. The map of drag images is
   * plain, and filling it redraws nothing.
   */
  private readonly previewImageCache = observable.map<string, string>();
  private readonly dragImageCache = new Map<string, HTMLImageElement>();

  constructor(private readonly errorService: Pick<ErrorService, "warningException">) {}

  previewImageOf(tabId: string): string | undefined {
    return this.previewImageCache.get(tabId) ?? this.dragImageOf(tabId)?.src;
  }

  dragImageOf(tabId: string): HTMLImageElement | undefined {
    return this.dragImageCache.get(tabId);
  }

  fetch({ id, thumbnailUrl }: TabInfo): void {
    if (!thumbnailUrl) return;
    // A synchronous request throws when the network fails. That is only reported, and the preview
    // picture is still requested.
    try {
      this.fetchDragImage(id, thumbnailUrl);
    } catch (error) {
      this.errorService.warningException(error, "Failed to fetch a tab's thumbnail");
    }
    this.fetchPreviewImage(id, thumbnailUrl);
  }

  keepOnly(tabIds: ReadonlySet<string>): void {
    for (const cache of [this.previewImageCache, this.dragImageCache]) {
      for (const tabId of cache.keys()) if (!tabIds.has(tabId)) cache.delete(tabId);
    }
  }

  /** Synchronous, because a drag may start at any moment now and cannot wait for its image. */
  private fetchDragImage(tabId: string, thumbnailUrl: string): void {
    const request = new XMLHttpRequest();
    request.open("GET", withWidth(thumbnailUrl, MAX_TAB_WIDTH), false);
    request.send();
    const src = imageUrlOf(request);
    if (src) this.dragImageCache.set(tabId, Object.assign(new Image(MAX_TAB_WIDTH), { src }));
  }

  private fetchPreviewImage(tabId: string, thumbnailUrl: string): void {
    const request = new XMLHttpRequest();
    // The picture fills the card between its paddings, 240 - 2 * 8 = 224 pixels. At a pixel ratio
    // of 1.5 that asks for 336.
    request.open("GET", withWidth(thumbnailUrl, (PREVIEW_WIDTH - 2 * PREVIEW_PADDING) * devicePixelRatio));
    request.onload = () => {
      const src = imageUrlOf(request);
      if (src) runInAction(() => this.previewImageCache.set(tabId, src));
    };
    request.send();
  }
}

function withWidth(thumbnailUrl: string, width: number): string {
  const url = new URL(thumbnailUrl);
  url.searchParams.set("width", String(Math.round(width)));
  return url.href;
}

function imageUrlOf({ status, responseText }: XMLHttpRequest): string {
  // `onload` also fires for error statuses, whose body is no image address. The empty string makes
  // both callers keep what they had.
  return status < 400 ? responseText : "";
}
