import type { AnalyticsEventService } from "../analytics_event_service.ts";
import type { AnchoredClock } from "./anchored_clock.ts";

export interface ServerTimeSample {
  /** The service's time minus ours at the middle of the round trip. */
  readonly skewMs: number;
  readonly rttMs: number;
}

/** Nothing when our clock jumped while the request was under way. */
export async function sampleServerTime(
  clock: AnchoredClock,
  analyticsEventService: Pick<AnalyticsEventService, "getTime">,
): Promise<ServerTimeSample | undefined> {
  const { epoch } = clock;
  const startMs = clock.now();
  const { serverTimeMs } = await analyticsEventService.getTime({});
  const rttMs = clock.now() - startMs;
  return clock.epoch === epoch ? { skewMs: serverTimeMs - (startMs + rttMs / 2), rttMs } : undefined;
}
