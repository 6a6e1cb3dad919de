import type { ComponentType } from "react";
import { withTracing } from "#pages/platform/telemetry/with_tracing.tsx";
import type { AnalyticsClient } from "#services/analytics/analytics_client.ts";
import { defineEvent } from "#services/analytics/events/definition.ts";
import type { PerformanceContext } from "#services/telemetry/tracing/performance_context.ts";
import type { TracerProvider } from "#services/telemetry/tracing/tracer.ts";

const ContentRenderedEvent = defineEvent<{ performanceContext: PerformanceContext }>(
  "homepage_content_rendered",
);

/** Measures from now until the menu has first been painted. A page that is not traced has nothing to report. */
export function traceFirstOpening<Props extends object>(
  Menu: ComponentType<Props>,
  deps: { analyticsClient: Pick<AnalyticsClient, "track">; tracerProvider: TracerProvider },
): ComponentType<Props> {
  const tracer = deps.tracerProvider.getTracer("create_tab_menu");
  const span = tracer.startRootSpan("create_tab_menu.open");
  span.addOnEnd(({ createPerformanceContext }) =>
    deps.analyticsClient.track(ContentRenderedEvent, { performanceContext: createPerformanceContext() }),
  );
  return withTracing(Menu, {
    tracer,
    componentName: "create_tab_menu",
    parentSpan: span,
    endParentSpan: true,
    traceOnce: true,
  });
}
