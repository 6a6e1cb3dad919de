import { AsyncContextVariable } from "#base/async/context.ts";
import type { TelemetryContextStore } from "./telemetry_context_store.ts";

/**
 * Finds the scope of the running code. A page loses it across every wait, so the page load can stand in as the
 * scope of all code that has none.
 */
export class CurrentScope {
  readonly variable = new AsyncContextVariable<TelemetryContextStore>({ name: "telemetryContextStore" });
  private pageLoadFallback: TelemetryContextStore | undefined;

  getContextStore(): TelemetryContextStore | undefined {
    const own = this.variable.get();
    if (own || this.pageLoadFallback?.hasEnded) return own;
    this.pageLoadFallback?.addToMetric("telemetry_sdk.page_load_context_fallback_reads", 1);
    return this.pageLoadFallback;
  }

  registerAsFallback(): void {
    this.pageLoadFallback = this.variable.get() ?? this.pageLoadFallback;
  }

  isFallback(scope: TelemetryContextStore | undefined): boolean {
    return scope === this.pageLoadFallback;
  }

  clearFallback(scope: TelemetryContextStore): void {
    if (this.isFallback(scope)) this.pageLoadFallback = undefined;
  }
}
