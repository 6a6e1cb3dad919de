/*
 * Gathers the browser's event entries into interactions by their id and hands them on in batches.
 * Two maps share the work: tracked remembers the slowest event of recent ids, and waiting collects
 * what arrived until a zero delay timer reports it. A burst of entries for one id in a single
 * delivery therefore leads to one callback.
 */
import type { ErrorService } from "#services/errors/error_service.ts";
import { reportFailure } from "#services/errors/report_failure.ts";
import { isEntryTypeSupported } from "./performance_observer_service.ts";

const MAX_TRACKED_INTERACTIONS = 10;

/** A click, tap or key press, timed by the slowest of its events. */
export interface ObservedInteraction {
  readonly id: number;
  readonly latency: number;
  readonly startTime: number;
}

/** Tells its callback of each interaction, and again whenever more of its events arrive. */
export class InteractionObserver {
  readonly isSupported = isEntryTypeSupported("event") && "interactionId" in PerformanceEventTiming.prototype;
  private readonly tracked = new Map<number, ObservedInteraction>();
  private readonly waiting = new Map<number, ObservedInteraction>();
  private readonly observer: PerformanceObserver | undefined;

  constructor(
    private readonly callback: (interaction: ObservedInteraction) => void,
    errorService: Pick<ErrorService, "errorException">,
  ) {
    if (!this.isSupported) return;
    this.observer = reportFailure(
      errorService,
      () => this.observe(),
      "Error creating new `PerformanceObserver`",
    );
  }

  disconnect(): void {
    this.observer?.disconnect();
  }

  private observe(): PerformanceObserver {
    const observer = new PerformanceObserver((list) => {
      for (const entry of list.getEntries()) this.onEntry(entry);
    });
    // buffered also asks for entries made before this call. Without a threshold the browser leaves
    // out events shorter than 104 ms.
    const options = { type: "event", buffered: true, durationThreshold: 0 };
    observer.observe(options);
    return observer;
  }

  private onEntry(entry: PerformanceEntry): void {
    const id = "interactionId" in entry ? Number(entry.interactionId) : 0;
    // Zero marks an event that belongs to no interaction.
    if (id === 0) return;
    const known = this.tracked.get(id);
    // For durations 40, 300, 300 and 16 the latency stays at 300, with the start of the first
    // event that lasted so long.
    const interaction =
      known && known.latency >= entry.duration
        ? known
        : { id, latency: entry.duration, startTime: entry.startTime };

    // Ids grow, so the smallest is the oldest.
    this.tracked.set(id, interaction);
    if (this.tracked.size > MAX_TRACKED_INTERACTIONS) this.tracked.delete(Math.min(...this.tracked.keys()));

    // Must come before the set below: an empty map means that no report is pending.
    if (this.waiting.size === 0) setTimeout(() => this.report(), 0);
    this.waiting.set(id, interaction);
  }

  private report(): void {
    const interactions = [...this.waiting.values()];
    // Cleared before the callbacks, so the next entry starts a new timer even if one of them
    // throws.
    this.waiting.clear();
    for (const interaction of interactions) this.callback(interaction);
  }
}
