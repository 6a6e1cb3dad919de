/*
 * Builds the page's shared facade, which looks up the SDK on each call.
 */
import { pageSdk } from "./interactions/page_sdk.ts";
import { createTelemetryFacade } from "./interactions/telemetry_facade.ts";

export const telemetry = createTelemetryFacade(() => pageSdk.current);
