/*
 * Holds the list of downloads as an immutable array that observers follow by reference. The other
 * methods build a new array and pass it to setDownloads, the one action.
 */
import { action, observableRef } from "mobx";
import { makeObservable } from "#base/observable/make_observable.ts";
import type { DownloadFileType } from "./download_file_type.ts";

export interface DownloadEntry {
  readonly state: "IN_PROGRESS" | "COMPLETED" | "FILE_NOT_FOUND";
  /** From 0 to 100. */
  readonly progress: number;
  readonly thumbnailUrl?: string;
  readonly design?: { readonly title?: string; readonly fileType?: DownloadFileType };
  readonly completedAt: Date;
}

export class DownloadsStore {
  downloads: readonly DownloadEntry[] = [];

  constructor() {
    makeObservable(this, { downloads: observableRef, setDownloads: action });
  }

  /**
   * Copies the list, so later changes to the caller's array do not reach the store unobserved.
   */
  setDownloads(downloads: readonly DownloadEntry[]): void {
    this.downloads = [...downloads];
  }

  clearAll(): void {
    this.setDownloads([]);
  }

  /**
   * An index past the end removes nothing, while a negative one counts from the end: -1 removes
   * the last entry.
   */
  removeDownload(index: number): void {
    this.setDownloads(this.downloads.toSpliced(index, 1));
  }

  /**
   * Replaces the entry with a changed copy. An index outside the list leaves the entries as they
   * are.
   */
  markFileNotFound(index: number): void {
    this.setDownloads(
      this.downloads.map((entry, at) => (at === index ? { ...entry, state: "FILE_NOT_FOUND" } : entry)),
    );
  }
}
