export interface BatchLoadCounts {
  totalJsRequests?: number;
  /** Requests that the browser answered from its disk cache. */
  numJsDiskCacheHits?: number;
  /** Requests for a batch that came from our index. */
  numJsCacheHits?: number;
}

type TimingEntry = { name: string } & Partial<
  Pick<PerformanceResourceTiming, "transferSize" | "encodedBodySize" | "workerStart">
>;

/** Measures how well batches of scripts are served from caches between `start` and `stop`. */
export class BatchLoadMetrics {
  private readonly indexedBatches = new Set<string>();
  /** For each request to an address, whether its batch came from the index. */
  private readonly marks = new Map<string, boolean[]>();
  private readonly counts = { totalJsRequests: 0, numJsDiskCacheHits: 0, numJsCacheHits: 0 };
  private skipped = 0;
  private observer?: PerformanceObserver;
  private isStopped = false;
  private isCacheAvailable = false;

  recordCacheAvailable(): void {
    this.isCacheAvailable = true;
  }

  recordIndexHit(batch: string): void {
    this.indexedBatches.add(batch);
  }

  recordRequest(url: string, batch: string): void {
    if (this.isStopped) return;
    this.marks.set(url, [...(this.marks.get(url) ?? []), this.indexedBatches.delete(batch)]);
  }

  start(): void {
    if (this.observer || this.isStopped) return;
    this.observer = new PerformanceObserver((list) => this.count(list.getEntries()));
    this.observer.observe({ type: "resource", buffered: true });
  }

  stop(): BatchLoadCounts {
    this.count(this.observer?.takeRecords() ?? []);
    this.observer?.disconnect();
    this.isStopped = true;
    const { counts } = this;
    if (!this.observer || (counts.totalJsRequests === 0 && this.skipped > 0)) return {};
    return { ...counts, numJsCacheHits: this.isCacheAvailable ? counts.numJsCacheHits : undefined };
  }

  private count(entries: TimingEntry[]): void {
    for (const entry of entries) {
      const isFromIndex = this.marks.get(entry.name)?.shift();
      if (isFromIndex === undefined) continue;
      if (!isMeasurable(entry)) {
        this.skipped++;
        continue;
      }
      this.counts.totalJsRequests++;
      if (entry.transferSize === 0) this.counts.numJsDiskCacheHits++;
      if (isFromIndex) this.counts.numJsCacheHits++;
    }
  }
}

/** Sizes say nothing when another origin hides them or a service worker has answered. */
function isMeasurable({ transferSize, encodedBodySize, workerStart }: TimingEntry): boolean {
  return transferSize !== undefined && (transferSize !== 0 || encodedBodySize !== 0) && workerStart === 0;
}
