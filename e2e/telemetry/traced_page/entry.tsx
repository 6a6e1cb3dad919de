// A page that uses what the real ones leave idle: user operations, traced components and measured interactions.
import { useState } from "react";
import { loadPageBootstraps } from "#pages/platform/boot/load_page_bootstraps.ts";
import { renderPageRoot } from "#pages/platform/boot/render_page_root.tsx";
import { configureTelemetry } from "#pages/platform/telemetry/interactions/configure_telemetry.ts";
import { telemetry } from "#pages/platform/telemetry/telemetry.ts";
import { withTracing } from "#pages/platform/telemetry/with_tracing.tsx";
import type { Tracer } from "#services/telemetry/tracing/tracer.ts";

const SLOW_CLICK_MS = 200;
const drawn = telemetry.createMarker("drawn");

/**
 * Counts 0, 1 and 2 render, and the third click sets 3, which throws. Both marker hooks run before
 * the throw, so a failing render has called them as well.
 */
function Counter({ count }: { count: number }) {
  telemetry.useRequiredMarkers([drawn]);
  telemetry.useRenderMarker({ marker: drawn });
  if (count > 2) throw new Error("Too many");
  return <output>{count}</output>;
}

/**
 * The loop holds the main thread for at least 200 ms inside the click handler. Waiting on a timer
 * instead would let the handler return at once, and the click would not be slow.
 */
function workSlowly(tracer: Tracer): void {
  tracer.runRootSync("work", { startUserOperation: { name: "slow_click", type: "test" } }, () => {
    const start = performance.now();
    while (performance.now() - start < SLOW_CLICK_MS);
  });
}

function traceFamily(tracer: Tracer): void {
  tracer.runRootSync("family", (root) => {
    // Counts from 1 to 44, so the root gets 44 children that end at once, and given_up as a 45th.
    for (let count = 1; count < 45; count++) tracer.startSpan("child", root).end();
    const givenUp = tracer.startSpan("given_up", root);
    // This span ends before its parent is aborted, which leaves a finished span below one that was
    // given up.
    tracer.startSpan("given_up_child", givenUp).end();
    givenUp.abort();
  });
}

void renderPageRoot(
  () => loadPageBootstraps((json) => json),
  (content, _, { errorService, tracerProvider }) => {
    configureTelemetry({
      isEnabled: true,
      errorService,
      analyticsService: { unstable_trackInteraction() {} },
    });
    const tracer = tracerProvider.getTracer("fixture");
    // Wrapped once, outside Page. Wrapping during a render would make a new component type each
    // time, and React would mount the counter afresh.
    const TracedCounter = withTracing(Counter, { tracer, componentName: "counter" });

    function Page() {
      const [count, setCount] = useState(0);
      return (
        <>
          <button type="button" onClick={() => workSlowly(tracer)}>
            Work slowly
          </button>
          <button type="button" onClick={() => traceFamily(tracer)}>
            Trace a family
          </button>
          <button type="button" onClick={() => setCount(count + 1)}>
            Count
          </button>
          {/* The third render fails, and may be traced again, so that a success recorded beside it would show. */}
          <TracedCounter count={count} tracing={{ ready: () => count > 0, traceOnce: count < 3 }} />
        </>
      );
    }
    telemetry.tracePageLoad({ name: "fixture_load", timeoutMs: 60_000, registerFallbackScope: true }, () =>
      content.set(Page),
    );
  },
);
