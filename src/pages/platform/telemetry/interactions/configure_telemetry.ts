/*
 * Creates the page's SDK on the first call and passes the options to its configuration on each
 * call.
 */
import type { TelemetryOptions } from "#services/telemetry/interactions/telemetry_config.ts";
import { createTelemetrySdk } from "#services/telemetry/interactions/telemetry_sdk.ts";
import { createPageVisibilityHistory } from "../page_visibility.ts";
import { pageSdk } from "./page_sdk.ts";

/** The one call that makes `telemetry` measure this page's interactions. */
export function configureTelemetry(options: TelemetryOptions): void {
  // A later call keeps the existing SDK, so wrappers and running interactions stay with one
  // instance.
  pageSdk.current ??= createTelemetrySdk({ visibilityHistory: createPageVisibilityHistory() });
  pageSdk.current.config.configure(options);
}
