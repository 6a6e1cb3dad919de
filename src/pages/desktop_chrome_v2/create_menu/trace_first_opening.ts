/*
 * Wraps a menu component so that a span, opened when the wrapper is made, covers the time up to
 * its paint. The span goes to withTracing as the parent, and its end callback leaves a performance
 * context in a local variable, which the paint callback then puts into the analytics event.
 */
import type { ComponentType } from "react";
import { withTracing } from "#pages/platform/telemetry/with_tracing.tsx";
import type { AnalyticsClient } from "#services/analytics/analytics_client.ts";
import { defineEvent } from "#services/analytics/events/definition.ts";
import type { PerformanceContext } from "#services/telemetry/tracing/performance_context.ts";
import type { TracerProvider } from "#services/telemetry/tracing/tracer.ts";

const ContentRenderedEvent = defineEvent<{ performanceContext: PerformanceContext | undefined }>(
  "homepage_content_rendered",
);

/** Tells of the menu's first paint and, where the page is traced, of what it took from now until then. */
export function traceFirstOpening<Props extends object>(
  Menu: ComponentType<Props>,
  deps: { analyticsClient: Pick<AnalyticsClient, "track">; tracerProvider: TracerProvider },
): ComponentType<Props> {
  const tracer = deps.tracerProvider.getTracer("create_tab_menu");
  // The time starts at this call, so any wait before the menu renders is counted too.
  const span = tracer.startRootSpan("create_tab_menu.open");
  let performanceContext: PerformanceContext | undefined;
  span.addOnEnd(({ createPerformanceContext }) => {
    performanceContext = createPerformanceContext();
  });
  return withTracing(Menu, {
    tracer,
    componentName: "create_tab_menu",
    parentSpan: span,
    endParentSpan: true,
    traceOnce: true,
    // The variable is read when this callback runs, so the event carries undefined if the span has
    // not ended by then.
    onPaint: () => deps.analyticsClient.track(ContentRenderedEvent, { performanceContext }),
  });
}
