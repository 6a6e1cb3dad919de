import { type Clock, systemClock } from "#base/time/clock.ts";
import { type InteractionEvent, TrackEvent } from "#schemas/api/analytics/analytics_event.ts";
import { EventContext } from "#schemas/api/analytics/event_context.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import { BufferedAnalyticsEventDispatcher, type BufferingOptions } from "../dispatch/buffered_dispatcher.ts";
import type { AnalyticsEventDispatcher, Urgency } from "../dispatch/dispatcher.ts";
import { OnlineAnalyticsEventDispatcher, type OnlineDispatcherDeps } from "../dispatch/online_dispatcher.ts";
import type { AnalyticsPlugin, ClientTrackEvent } from "./analytics_plugin.ts";
import { getExperienceBrand } from "./experience_brand.ts";

/** Delivers events to our own service. It needs no word of consent changes: each event carries the consent. */
export class AnalyticsEventServicePlugin implements AnalyticsPlugin {
  constructor(
    private readonly deps: {
      analyticsEventDispatcher: AnalyticsEventDispatcher;
      clock: Clock;
      errorService: Pick<ErrorService, "errorException">;
    },
  ) {}

  /** Sends in batches when given a buffer and a leadership coordinator, else each event by itself. */
  static create(options: OnlineDispatcherDeps & BufferingOptions): AnalyticsEventServicePlugin {
    const fallbackDispatcher = new OnlineAnalyticsEventDispatcher(options);
    return new AnalyticsEventServicePlugin({
      analyticsEventDispatcher: BufferedAnalyticsEventDispatcher.create(fallbackDispatcher, options),
      clock: systemClock,
      errorService: options.errorService,
    });
  }

  async track(event: ClientTrackEvent, urgency?: Urgency): Promise<void> {
    const { analyticsEventDispatcher, clock } = this.deps;
    await analyticsEventDispatcher.dispatch(
      TrackEvent.create({
        ...event,
        eventContext: EventContext.create({
          ...event.eventContext,
          sentAt: new Date(clock.now()).toISOString(),
        }),
        properties: JSON.stringify({
          experience_brand: getExperienceBrand(event.event, event.eventContext),
          ...event.properties,
        }),
      }),
      urgency,
    );
  }

  trackInteraction(event: InteractionEvent): Promise<void> {
    return this.deps.analyticsEventDispatcher.dispatch(event);
  }

  reset(): void {
    const { analyticsEventDispatcher, errorService } = this.deps;
    analyticsEventDispatcher.flush().catch((error) => errorService.errorException(error));
  }

  dispose(): Promise<void> {
    return this.deps.analyticsEventDispatcher.dispose();
  }
}
