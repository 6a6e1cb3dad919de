export interface NextHopObserver {
  /** Such as "h2". */
  readonly protocol: string | undefined;
}

type Request = Pick<PerformanceResourceTiming, "name" | "nextHopProtocol" | "startTime">;

/** Follows the protocol of the latest request to the page's own origin. */
export class LatestOwnRequest implements NextHopObserver {
  private startTime = -Infinity;

  constructor(
    private readonly origin: string,
    public protocol: string | undefined,
  ) {}

  /** Requests are told in the order in which they end. */
  consider({ name, nextHopProtocol, startTime }: Request): void {
    if (!nextHopProtocol || startTime < this.startTime || URL.parse(name)?.origin !== this.origin) return;
    this.protocol = nextHopProtocol;
    this.startTime = startTime;
  }
}

/** Observes for as long as the page lives. */
export function observeNextHopProtocol({ location, performance }: Window): NextHopObserver {
  const [navigation] = performance.getEntriesByType("navigation").filter(isRequest);
  const latest = new LatestOwnRequest(location.origin, navigation?.nextHopProtocol || undefined);
  new PerformanceObserver((list) => {
    for (const request of list.getEntries().filter(isRequest)) latest.consider(request);
  }).observe({ type: "resource", buffered: true });
  return latest;
}

function isRequest(entry: PerformanceEntry): entry is PerformanceResourceTiming {
  return entry instanceof PerformanceResourceTiming;
}
