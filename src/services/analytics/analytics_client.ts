import type { AnalyticsEventDefinition, EventProperties } from "./events/definition.ts";

/** The build of the code that an event is about. */
export interface BuildContext {
  readonly variant?: string;
  readonly version?: string;
  readonly releaseName?: string;
  readonly deploymentGroup?: string;
  readonly stack?: string;
}

/** Where components report what users do. Tracking never throws and never keeps its caller waiting. */
export interface AnalyticsClient {
  track<Props>(definition: AnalyticsEventDefinition<Props>, props: NoInfer<Props>): void;
  /** Resolves once every plugin has taken the event: for events that a quit or a closing page follows. */
  trackImmediate<Props>(definition: AnalyticsEventDefinition<Props>, props: NoInfer<Props>): Promise<void>;
  trackWithBuildContext<Props>(
    definition: AnalyticsEventDefinition<Props>,
    props: NoInfer<Props>,
    buildContext: BuildContext | undefined,
  ): void;
  /** Tracks an event that has no definition, with properties already in their wire form. */
  legacyTrack(name: string, properties?: EventProperties): void;
  /** Ends the analytics session. */
  reset(): Promise<void>;
}
