import { debounce } from "#base/async/debounce.ts";
import { joinBatch, splitBatch } from "./batch_urls.ts";

const MAX_LOCAL_STORAGE_CACHE_SIZE = 524_288;
const MAX_DEPLOYS_CACHED = 3;
const MAX_FILES_PER_ANSWER = 200;
const WRITE_DELAY_MS = 1000;
const PROBE_KEY = "bcsLocalStorageTest";

export type BatchStorage = Pick<Storage, "length" | "key" | "getItem" | "setItem" | "removeItem">;

interface Deps {
  storage: BatchStorage;
  appKey: string;
  buildVersion: string;
  keyVersion: string;
  onIndexHit(batch: string): void;
}

/** The page's local storage, if it can be written to. */
export function findUsableStorage(): BatchStorage | undefined {
  try {
    localStorage.setItem(PROBE_KEY, PROBE_KEY);
    const isUsable = localStorage.getItem(PROBE_KEY) === PROBE_KEY;
    localStorage.removeItem(PROBE_KEY);
    return isUsable ? localStorage : undefined;
  } catch {
    // Blocked or full. Batching works without an index.
    return undefined;
  }
}

/** Remembers batches across page loads: asking for the same one again finds it in the browser's HTTP cache. */
export class ChunkBatchCache {
  private readonly keyPrefix: string;
  private readonly key: string;
  /** For each file, the batch that holds it. */
  private readonly invertedIndex = new Map<string, string>();
  /** The batches, from the one used longest ago. */
  private lruSet = new Set<string>();
  private readonly evictedBatches = new Set<string>();
  private readonly writeSoon = debounce(() => this.write(), WRITE_DELAY_MS);

  constructor(private readonly deps: Deps) {
    this.keyPrefix = `bcs:${deps.appKey}:`;
    this.key = `${this.keyPrefix}${deps.buildVersion}:${deps.keyVersion}`;
    this.removeKeys(this.listKeys().filter((key) => !key.includes(`:${deps.buildVersion}:`)));

    const stored = this.read();
    if (!stored) {
      this.removeKeys(
        this.listKeys()
          .toReversed()
          .slice(MAX_DEPLOYS_CACHED - 1),
      );
      this.store([]);
    }
    for (const batch of stored ?? []) this.add(batch);
  }

  /** Batches that together hold the files of `requested`, remembered ones wherever possible. */
  getBestBatches(requested: string): string[] {
    const chosen = new Set<string>();
    const missing: string[] = [];
    for (const file of new Set(splitBatch(requested))) {
      const batch = this.invertedIndex.get(file);
      if (batch === undefined) {
        missing.push(file);
      } else {
        chosen.add(batch);
        this.touch(batch);
      }
    }
    if ([...chosen].flatMap(splitBatch).length + missing.length > MAX_FILES_PER_ANSWER) return [requested];

    for (const batch of chosen) this.deps.onIndexHit(batch);
    if (missing.length > 0) chosen.add(joinBatch(missing));
    if (missing.length > 1) {
      this.add(joinBatch(missing));
      void this.writeSoon();
    }
    return [...chosen];
  }

  evict(batch: string): void {
    this.drop(batch);
    this.evictedBatches.add(batch);
    void this.writeSoon();
  }

  private add(batch: string): void {
    for (const file of splitBatch(batch)) this.invertedIndex.set(file, batch);
    this.touch(batch);
  }

  private touch(batch: string): void {
    this.lruSet.delete(batch);
    this.lruSet.add(batch);
  }

  private drop(batch: string): void {
    this.lruSet.delete(batch);
    for (const file of splitBatch(batch)) {
      if (this.invertedIndex.get(file) === batch) this.invertedIndex.delete(file);
    }
  }

  private write(): void {
    const stored = this.read();
    if (!stored) return;
    this.adopt(stored.filter((batch) => !this.lruSet.has(batch) && !this.evictedBatches.has(batch)));

    let batchSizeBytes = sizeOf([...this.lruSet]);
    for (const batch of this.lruSet) {
      if (batchSizeBytes <= MAX_LOCAL_STORAGE_CACHE_SIZE) break;
      this.drop(batch);
      batchSizeBytes -= sizeOf(`${batch},`);
    }
    if (this.store([...this.lruSet])) this.evictedBatches.clear();
  }

  /** Takes in what other pages have stored meanwhile, behind everything of this page. */
  private adopt(batches: string[]): void {
    this.lruSet = new Set([...batches, ...this.lruSet]);
    for (const batch of batches) {
      for (const file of splitBatch(batch)) {
        if (!this.invertedIndex.has(file)) this.invertedIndex.set(file, batch);
      }
    }
  }

  private read(): string[] | undefined {
    try {
      const index: unknown = JSON.parse(this.deps.storage.getItem(this.key) ?? "null");
      return Array.isArray(index) && index.every(isValidBatch) ? index : undefined;
    } catch {
      // An index that cannot be read counts as an invalid one.
      return undefined;
    }
  }

  private store(batches: string[]): boolean {
    try {
      this.deps.storage.setItem(this.key, JSON.stringify(batches));
      return true;
    } catch {
      // The storage is full. The index only saves time.
      return false;
    }
  }

  private listKeys(): string[] {
    const { storage } = this.deps;
    const keys = Array.from({ length: storage.length }, (_, index) => storage.key(index) ?? "");
    return keys.filter((key) => key.startsWith(this.keyPrefix));
  }

  private removeKeys(keys: string[]): void {
    for (const key of keys) this.deps.storage.removeItem(key);
  }
}

function isValidBatch(batch: unknown): batch is string {
  return typeof batch === "string" && splitBatch(batch).every((file) => /.\.js$/.test(file));
}

/** Storage takes two bytes for a character. */
function sizeOf(value: string | string[]): number {
  return 2 * JSON.stringify(value).length;
}
