import type { TelemetrySdk } from "#services/telemetry/interactions/telemetry_sdk.ts";

/**
 * The page's interaction telemetry, once `configureTelemetry` has made it. It is global because methods are
 * decorated while their modules load, and starts empty so that a page which never measures ships none of it.
 */
export const pageSdk: { current?: TelemetrySdk } = {};
