/*
 * Picks the analytics client by the host's mode alone: a fake host gets the one for the console, a
 * real host the one that does nothing.
 */
import type { AnalyticsClient } from "#services/analytics/analytics_client.ts";
import { ConsoleAnalyticsClient } from "#services/analytics/console_analytics_client.ts";
import { NoopAnalyticsClient } from "#services/analytics/noop_analytics_client.ts";
import type { PageContext } from "../page_context.ts";
import type { RecordingHost } from "./recording_host.ts";

/** For the pages that track what the user does. */
export function installAnalyticsClient(_context: PageContext, host: RecordingHost): AnalyticsClient {
  return host.mode === "FAKE" ? new ConsoleAnalyticsClient() : new NoopAnalyticsClient();
}
