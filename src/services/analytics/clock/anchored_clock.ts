import { readFeatureFlag } from "#base/flags/read_feature_flag.ts";
import { memoize } from "#base/memoize.ts";
import { type Clock, systemClock } from "#base/time/clock.ts";

const ANCHORED_CLOCK_FLAG = "d9d2b392";
const EPOCH_CHANGE_THRESHOLD_MS = 1000;

export interface ClockStamp {
  readonly createdAtMs: number;
  readonly clockSkewMs: number | undefined;
}

/** A stretch of time in which the wall clock did not jump. A skew holds within one epoch only. */
interface Epoch {
  readonly number: number;
  readonly wallAnchorMs: number;
  readonly monotonicAnchorMs: number;
  /** The furthest that any earlier epoch got. After a jump back, times up to it occur twice. */
  readonly latestTimeBeforeClockJumpMs: number;
  currentSkewMs?: number;
  pendingSkewMs?: number;
  lastCorrectedTimeIssuedMs?: number;
}

/**
 * Tells the wall time by a monotonic clock, and keeps the skew: the service's time minus ours. When the wall
 * clock is set or the machine wakes from sleep, it starts a new epoch, in which the skew is unknown again.
 */
export class AnchoredClock implements Clock {
  private current: Epoch;

  constructor(
    private readonly wallClock: Clock = systemClock,
    private readonly monotonicClock: Clock = performance,
  ) {
    this.current = {
      number: 0,
      wallAnchorMs: wallClock.now(),
      monotonicAnchorMs: monotonicClock.now(),
      latestTimeBeforeClockJumpMs: -Infinity,
    };
  }

  get skewMs(): number | undefined {
    return this.refresh().epoch.currentSkewMs;
  }

  get stagedSkewMs(): number | undefined {
    return this.refresh().epoch.pendingSkewMs;
  }

  get epoch(): number {
    return this.refresh().epoch.number;
  }

  get epochStartMs(): number {
    return this.refresh().epoch.wallAnchorMs;
  }

  /** From this time on, a timestamp can only stem from the current epoch. */
  get skewValidFromMs(): number {
    const { epoch } = this.refresh();
    return Math.max(epoch.wallAnchorMs, Math.floor(epoch.latestTimeBeforeClockJumpMs) + 1);
  }

  now(): number {
    return this.refresh().timeMs;
  }

  /** A pending skew comes into force here, as soon as it does not make corrected times run backwards. */
  createStamp(): ClockStamp {
    const { epoch, timeMs } = this.refresh();
    const { pendingSkewMs, lastCorrectedTimeIssuedMs = -Infinity } = epoch;
    if (pendingSkewMs !== undefined && timeMs + pendingSkewMs > lastCorrectedTimeIssuedMs) {
      epoch.currentSkewMs = pendingSkewMs;
      epoch.pendingSkewMs = undefined;
    }
    if (epoch.currentSkewMs !== undefined) epoch.lastCorrectedTimeIssuedMs = timeMs + epoch.currentSkewMs;
    return { createdAtMs: timeMs, clockSkewMs: epoch.currentSkewMs };
  }

  /** Sets the skew unless one is in force, and tells whether it did. */
  trySetCurrentSkew(skewMs: number): boolean {
    const { epoch } = this.refresh();
    if (epoch.currentSkewMs !== undefined) return false;
    epoch.currentSkewMs = skewMs;
    return true;
  }

  /** The first skew of an epoch has nothing to wait for, and is in force at once. */
  setPendingSkew(skewMs: number): void {
    if (!this.trySetCurrentSkew(skewMs)) this.current.pendingSkewMs = skewMs;
  }

  clearPendingSkew(): void {
    this.refresh().epoch.pendingSkewMs = undefined;
  }

  private refresh(): { epoch: Epoch; timeMs: number } {
    const wallMs = this.wallClock.now();
    const monotonicMs = this.monotonicClock.now();
    const epoch = this.current;
    const timeMs = epoch.wallAnchorMs + (monotonicMs - epoch.monotonicAnchorMs);
    if (Math.abs(wallMs - timeMs) <= EPOCH_CHANGE_THRESHOLD_MS) return { epoch, timeMs };

    this.current = {
      number: epoch.number + 1,
      wallAnchorMs: wallMs,
      monotonicAnchorMs: monotonicMs,
      latestTimeBeforeClockJumpMs: Math.max(epoch.latestTimeBeforeClockJumpMs, timeMs),
    };
    return { epoch: this.current, timeMs: wallMs };
  }
}

/** The page's one clock, so that a measured skew outlasts its analytics clients. Nothing when switched off. */
export const getSharedAnchoredClock = /*#__PURE__*/ memoize(() =>
  readFeatureFlag(ANCHORED_CLOCK_FLAG, true) ? new AnchoredClock() : undefined,
);
