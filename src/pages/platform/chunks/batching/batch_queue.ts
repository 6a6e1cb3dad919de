import { startTimeout } from "#base/async/timers.ts";
import type { Disposer } from "#base/disposables.ts";
import type { LoadCallback } from "../bundler_runtime.ts";
import type { BatchSettings } from "./batch_settings.ts";
import { joinBatch, splitBatch } from "./batch_urls.ts";

const FLUSH_DELAY_MS = 1;
/** Developer tools load the source maps of a batch as one. */
const SOURCE_MAP_BUDGET_BYTES = 10_485_760;

export interface QueuedRequest {
  readonly file: string;
  readonly sourceMapSize: number;
  /** Told how the batch that held the file has fared. */
  callback(eventType: string): void;
  /** Loads the file alone. */
  originalLoad(): void;
}

interface Deps {
  settings: Pick<BatchSettings, "maxFilesPerBatch" | "flushesWhenFull" | "sortsScripts">;
  /** May answer with other batches that cover the same files. */
  chooseBatches?(batch: string): string[];
  loadBatch(batch: string, done: LoadCallback): void;
}

/** Collects the requests of one moment and loads them in as few batches as the limits allow. */
export class BatchQueue {
  private requests: QueuedRequest[] = [];
  private cancelTimer?: Disposer;

  constructor(private readonly deps: Deps) {}

  add(request: QueuedRequest): void {
    const { maxFilesPerBatch, flushesWhenFull } = this.deps.settings;
    this.requests.push(request);
    this.cancelTimer ??= startTimeout(() => this.flush(), FLUSH_DELAY_MS);
    if (flushesWhenFull && this.requests.length >= maxFilesPerBatch) this.flush();
  }

  private flush(): void {
    const { requests } = this;
    this.requests = [];
    this.cancelTimer?.();
    this.cancelTimer = undefined;
    if (this.deps.settings.sortsScripts) requests.sort((a, b) => (a.file < b.file ? -1 : 1));
    for (const group of this.cutIntoGroups(requests)) this.loadGroup(group);
  }

  private *cutIntoGroups(requests: QueuedRequest[]): Generator<QueuedRequest[]> {
    let group: QueuedRequest[] = [];
    let size = 0;
    for (const request of requests) {
      const isFull =
        group.length >= this.deps.settings.maxFilesPerBatch ||
        size + request.sourceMapSize > SOURCE_MAP_BUDGET_BYTES;
      if (isFull && group.length > 0) {
        yield group;
        group = [];
        size = 0;
      }
      group.push(request);
      size += request.sourceMapSize;
    }
    yield group;
  }

  private loadGroup(group: QueuedRequest[]): void {
    const { chooseBatches, loadBatch } = this.deps;
    const formed = joinBatch(group.map(({ file }) => file));
    // Remembered batches can overlap, and a request is answered by the first that holds its file.
    const unassigned = new Set(group);
    for (const batch of (group.length > 1 && chooseBatches?.(formed)) || [formed]) {
      const files = splitBatch(batch);
      const members = group.filter((request) => files.includes(request.file) && unassigned.delete(request));
      if (files.length === 1) {
        for (const member of members) member.originalLoad();
      } else {
        loadBatch(batch, ({ type }) => {
          for (const member of members) member.callback(type);
        });
      }
    }
  }
}
