/*
 * Keeps a compact record of resource requests and sums up those that fit inside a time range. The
 * base class delivers the entries and calls annotate when a span of some length ends. That path
 * and describePerformance read the same totals, so attributes and context agree for the same range
 * and entries.
 */
import type { ErrorService } from "#services/errors/error_service.ts";
import type {
  DataUsageSummary,
  PerformanceContext,
} from "#services/telemetry/tracing/performance_context.ts";
import { type TimeRange, TracingPluginName } from "#services/telemetry/tracing/plugins/plugin.ts";
import type { RecordedSpan } from "#services/telemetry/tracing/recorded_span.ts";
import { PerformanceObserverService } from "./performance_observer_service.ts";

const MAX_ENTRIES = 2000;

interface ResourceUsageEntry extends TimeRange {
  readonly transferSize: number;
  readonly cached: boolean;
  /** From another origin, which keeps its sizes to itself. */
  readonly opaque: boolean;
}

/** Counts the requests that lie wholly within a span, and their bytes. */
export class DataUsagePlugin extends PerformanceObserverService {
  private entries: ResourceUsageEntry[] = [];

  constructor(errorService: ErrorService) {
    super(TracingPluginName.DATA_USAGE, "resource", errorService);
  }

  getUsageForRange({ startTime, endTime }: TimeRange): DataUsageSummary {
    // Both bounds are inclusive. For a span from 100 to 200, a request from 100 to 150 counts and
    // one ending at 201 does not.
    const entries = this.entries.filter((entry) => entry.startTime >= startTime && entry.endTime <= endTime);
    return {
      totalTransferSizeBytes: entries.reduce((sum, { transferSize }) => sum + transferSize, 0),
      totalRequests: entries.length,
      totalCachedRequests: entries.filter(({ cached }) => cached).length,
      totalOpaqueRequests: entries.filter(({ opaque }) => opaque).length,
    };
  }

  describePerformance(range: TimeRange): PerformanceContext {
    return this.getUsageForRange(range);
  }

  protected annotate(span: RecordedSpan, range: TimeRange): void {
    const usage = this.getUsageForRange(range);
    span
      .setAttribute("data_usage.transfer_size_bytes", usage.totalTransferSizeBytes)
      .setAttribute("data_usage.requests", usage.totalRequests)
      .setAttribute("data_usage.requests.cached", usage.totalCachedRequests)
      .setAttribute("data_usage.requests.opaque", usage.totalOpaqueRequests);
  }

  protected onEntries(entries: readonly PerformanceEntry[]): void {
    // Checked before the new entries are added, so the list can pass the limit for a while: 2100
    // entries are cut to the 2000 that ended last, then 30 new ones make 2030.
    if (this.entries.length > MAX_ENTRIES) {
      this.entries = this.entries.sort((a, b) => b.endTime - a.endTime).slice(0, MAX_ENTRIES);
    }
    for (const request of entries.filter(hasSizes)) {
      const { startTime, responseEnd, transferSize, encodedBodySize, decodedBodySize } = request;
      // Sizes of 0 transferred and 500 encoded mean a cached request, 0 transferred and 0 decoded
      // an opaque one. A request with 700 bytes transferred is neither.
      this.entries.push({
        startTime,
        endTime: responseEnd,
        transferSize,
        cached: transferSize === 0 && encodedBodySize > 0,
        opaque: transferSize === 0 && decodedBodySize === 0,
      });
    }
  }
}

function hasSizes(entry: PerformanceEntry): entry is PerformanceResourceTiming {
  // An entry without transferSize would turn the byte total into NaN.
  return "transferSize" in entry;
}
