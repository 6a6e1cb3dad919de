/*
 * Defines the `interacted` event, which the dispatcher assumes for a scope that has no event, and
 * `page_loaded`, which also lists the domain contexts `home` and `editor`.
 */
import { type AnalyticsEventDefinition, defineEvent } from "#services/analytics/events/definition.ts";

export interface PageLoadedProps {
  /** This and `renderMode` are filled in from the configuration. */
  page?: string;
  navigationCorrelationId?: string;
  renderMode?: string;
  startTimeOffset?: number;
}

export const InteractedEvent = defineEvent("interacted");

export const PageLoadedEvent: AnalyticsEventDefinition<PageLoadedProps> & {
  domainContexts: readonly string[];
} = {
  ...defineEvent<PageLoadedProps>("page_loaded"),
  domainContexts: ["home", "editor"],
};
