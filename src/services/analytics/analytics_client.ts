import type { BuildContext } from "#schemas/api/analytics/analytics_event.ts";
import type { OfflineStatus } from "#schemas/bootstrap/offline_status.ts";
import type { InteractionReceiver } from "../telemetry/interactions/interaction_payload.ts";
import type { AnalyticsEventDefinition, EventProperties } from "./events/definition.ts";

export type { BuildContext };

export interface PageVisitDetails {
  readonly initialOfflineStatus?: OfflineStatus;
  readonly navigationCorrelationId?: string;
  readonly pageLoadId?: string;
  readonly analyticsCorrelationId?: string;
}

/** Where components report what users do. Tracking never throws and never keeps its caller waiting. */
export interface AnalyticsClient extends InteractionReceiver {
  /** Gets the client ready ahead of its first event. */
  initialize(): void | Promise<void>;
  track<Props>(definition: AnalyticsEventDefinition<Props>, props: NoInfer<Props>): void;
  /**
   * For events that a quit or a closing page follows. Resolves once every plugin has taken the event and the
   * service has answered, so bound the wait. Rejects when the event cannot be put together.
   */
  trackImmediate<Props>(definition: AnalyticsEventDefinition<Props>, props: NoInfer<Props>): Promise<void>;
  /** For an event about another build than the client's own, or about an unknown one. */
  trackWithBuildContext<Props>(
    definition: AnalyticsEventDefinition<Props>,
    props: NoInfer<Props>,
    buildContext: BuildContext | undefined,
  ): void;
  /** Tracks an event that has no definition, with properties already in their wire form. */
  legacyTrack(name: string, properties?: EventProperties): void;
  page(pageName: string, details?: PageVisitDetails): void;
  /** Ends the analytics session. */
  reset(): Promise<void>;
}

export interface DisposableAnalyticsClient extends AnalyticsClient {
  /** Stops what the client runs by itself, if anything. Calls that were already made still finish. */
  dispose?(): void;
}
