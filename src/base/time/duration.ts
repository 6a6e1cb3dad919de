import {
  type DurationLike,
  FLICKS_PER_SECOND,
  MICROSECONDS_PER_SECOND,
  Ticks,
  toTickCount,
} from "./ticks.ts";

const TEXT_UNITS = [
  [86_400_000_000, "d"],
  [3_600_000_000, "h"],
  [60_000_000, "m"],
  [1_000_000, "s"],
  [1000, "ms"],
  [1, "µs"],
] as const;

/** Time in whole microseconds. */
export class Duration extends Ticks<Duration> {
  static readonly ZERO: Duration = new Duration(0, MICROSECONDS_PER_SECOND);

  static from(duration: DurationLike): Duration {
    return Duration.ZERO.withCount(toTickCount(duration, MICROSECONDS_PER_SECOND));
  }

  /** For example "1h 30m" or "-1s 500ms". */
  override toString(): string {
    if (this.count === 0) return "0s";
    const parts: string[] = [];
    let rest = Math.abs(this.count);
    for (const [microseconds, unit] of TEXT_UNITS) {
      if (rest >= microseconds) parts.push(`${Math.floor(rest / microseconds)}${unit}`);
      rest %= microseconds;
    }
    return (this.count < 0 ? "-" : "") + parts.join(" ");
  }

  protected withCount(count: number): Duration {
    return count === 0 ? Duration.ZERO : new Duration(count, this.ticksPerSecond);
  }
}

/** Time in whole flicks, in which the length of a video frame or an audio sample is exact. */
export class Flicks extends Ticks<Flicks> {
  static readonly ZERO: Flicks = new Flicks(0, FLICKS_PER_SECOND);

  static from(duration: DurationLike): Flicks {
    return Flicks.ZERO.withCount(toTickCount(duration, FLICKS_PER_SECOND));
  }

  override toString(): string {
    return `${this.count}@${this.ticksPerSecond}tps (${this.toSeconds()}s)`;
  }

  protected withCount(count: number): Flicks {
    return count === 0 ? Flicks.ZERO : new Flicks(count, this.ticksPerSecond);
  }
}
