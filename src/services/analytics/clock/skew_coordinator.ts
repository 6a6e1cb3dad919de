import type { FlagReader } from "#base/flags/read_feature_flag.ts";
import { systemClock } from "#base/time/clock.ts";
import type { AnalyticsEvent } from "#schemas/api/analytics/analytics_event.ts";
import type { AnalyticsEventService } from "../analytics_event_service.ts";
import type { AnchoredClock } from "./anchored_clock.ts";
import { addMissingClockSkew } from "./missing_clock_skew.ts";
import { type ServerTimeSample, sampleServerTime } from "./server_time_sample.ts";
import type { SkewShareStore } from "./skew_share_store.ts";

const SKEW_CORRECTION_FLAG = "d4f8d61";
const MAX_ROUND_TRIP_MS = 600;
const MAX_REJECTED_SAMPLES = 3;
const MAX_DRIFT_MS = 600;
const MAX_CONSECUTIVE_DRIFTS = 3;
const MAX_FLUSH_DELAY_MS = 30_000;
/** A skew that keeps holding is checked less and less often, and in the end at the settled interval. */
const FIRST_MONITOR_INTERVALS_MS = [5 * 60_000, 15 * 60_000];
const SETTLED_MONITOR_INTERVAL_MS = 30 * 60_000;

/** Keeps the clock's skew right: the leading page measures it and shares it, and the others adopt it. */
export class SkewCoordinator {
  /** The samples since the last pin whose round trip was too long to trust them. */
  private rejectedSamples: ServerTimeSample[] = [];
  private flushDelayStartedAtMs?: number;
  private nextMonitorAtMs = 0;
  private monitorBackoffIndex = 0;
  private consecutiveDriftCount = 0;

  constructor(
    private readonly deps: {
      analyticsEventService: Pick<AnalyticsEventService, "getTime">;
      clock: AnchoredClock;
      readFlag: FlagReader;
      skewShareStore: SkewShareStore;
    },
  ) {}

  async onLeaderTick(): Promise<void> {
    const { clock, skewShareStore } = this.deps;
    const { skewMs } = clock;
    if (skewMs === undefined) return this.sampleAndPin();

    skewShareStore.heartbeat();
    if (!skewShareStore.read()) this.publish(clock.stagedSkewMs ?? skewMs);
    if (systemClock.now() >= this.nextMonitorAtMs) await this.sampleAndMonitor();
  }

  onFollowerTick(): void {
    const { clock, skewShareStore } = this.deps;
    const shared = skewShareStore.read();
    if (!shared) return;
    if (shared.skewMs === clock.skewMs) clock.clearPendingSkew();
    else clock.setPendingSkew(shared.skewMs);
  }

  /** Whether a skew is about to be known, so that events are better held back for it. */
  shouldDelayFlush(): boolean {
    return (
      this.isCorrecting() &&
      this.flushDelayStartedAtMs !== undefined &&
      this.deps.clock.skewMs === undefined &&
      systemClock.now() - this.flushDelayStartedAtMs < MAX_FLUSH_DELAY_MS
    );
  }

  addMissingClockSkew(events: readonly AnalyticsEvent[]): readonly AnalyticsEvent[] {
    return this.isCorrecting() ? addMissingClockSkew(events, this.deps.clock) : events;
  }

  private isCorrecting(): boolean {
    return this.deps.readFlag(SKEW_CORRECTION_FLAG, false);
  }

  private async sampleAndPin(): Promise<void> {
    const sample = await this.trySample();
    if (!sample) {
      this.flushDelayStartedAtMs = undefined;
      return;
    }
    if (sample.rttMs <= MAX_ROUND_TRIP_MS) return this.pinAndPublish(sample.skewMs);

    this.flushDelayStartedAtMs ??= systemClock.now();
    this.rejectedSamples.push(sample);
    if (this.rejectedSamples.length < MAX_REJECTED_SAMPLES) return;
    // The connection is not getting any faster, so the least uncertain sample has to do.
    const best = this.rejectedSamples.reduce((best, next) => (next.rttMs < best.rttMs ? next : best));
    this.pinAndPublish(best.skewMs);
  }

  private async sampleAndMonitor(): Promise<void> {
    const sample = await this.trySample();
    if (!sample) return;
    if (sample.rttMs > MAX_ROUND_TRIP_MS) return this.scheduleNextMonitor();

    const { clock } = this.deps;
    const { skewMs } = clock;
    if (skewMs === undefined) return this.pinAndPublish(sample.skewMs);

    if (Math.abs(sample.skewMs - skewMs) <= MAX_DRIFT_MS) {
      this.consecutiveDriftCount = 0;
      this.monitorBackoffIndex++;
    } else if (++this.consecutiveDriftCount >= MAX_CONSECUTIVE_DRIFTS) {
      clock.setPendingSkew(sample.skewMs);
      this.publish(sample.skewMs);
      this.consecutiveDriftCount = 0;
      this.monitorBackoffIndex = 0;
    }
    this.scheduleNextMonitor();
  }

  private trySample(): Promise<ServerTimeSample | undefined> {
    // A request that fails is no sample, and the next tick asks again.
    return sampleServerTime(this.deps.clock, this.deps.analyticsEventService).catch(() => undefined);
  }

  private pinAndPublish(skewMs: number): void {
    const { clock } = this.deps;
    this.rejectedSamples = [];
    this.flushDelayStartedAtMs = undefined;
    this.consecutiveDriftCount = 0;
    this.monitorBackoffIndex = 0;
    this.scheduleNextMonitor();

    clock.trySetCurrentSkew(skewMs);
    const pinnedMs = clock.skewMs;
    if (pinnedMs !== undefined) this.publish(pinnedMs);
  }

  private publish(skewMs: number): void {
    this.deps.skewShareStore.publish({ skewMs, epochStartMs: this.deps.clock.epochStartMs });
  }

  private scheduleNextMonitor(): void {
    const intervalMs = FIRST_MONITOR_INTERVALS_MS[this.monitorBackoffIndex] ?? SETTLED_MONITOR_INTERVAL_MS;
    this.nextMonitorAtMs = systemClock.now() + intervalMs;
  }
}
