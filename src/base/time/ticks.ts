import { checkState } from "../preconditions.ts";
import { checkFinite, nonFinitePart, soleFlicks, type TimeUnits, validateTimeUnits } from "./time_units.ts";

export const MICROSECONDS_PER_SECOND = 1_000_000;
/** Every common frame rate and sample rate divides this. */
export const FLICKS_PER_SECOND = 705_600_000;
const NANOSECONDS_PER_SECOND = 1_000_000_000n;

export type DurationLike = Ticks<unknown> | TimeUnits;

/** An exact amount of time: a whole number of ticks at a fixed rate. Halves round towards positive infinity. */
export abstract class Ticks<Self> {
  protected constructor(
    readonly count: number,
    readonly ticksPerSecond: number,
  ) {
    checkState(Number.isSafeInteger(count), "Tick count must be a safe integer, got {}", count);
  }

  protected abstract withCount(count: number): Self;

  toMicroseconds(): number {
    return toTickCount(this, MICROSECONDS_PER_SECOND);
  }

  toSeconds(): number {
    return this.count / this.ticksPerSecond;
  }

  add(other: DurationLike): Self {
    return this.withCount(this.count + toTickCount(other, this.ticksPerSecond));
  }

  multiply(scalar: number): Self {
    checkFinite("Scalar", scalar);
    return this.withCount(Math.round(this.count * scalar));
  }

  min(other: DurationLike): Self | this {
    return this.gt(other) ? this.convert(other) : this;
  }

  max(other: DurationLike): Self | this {
    return this.lt(other) ? this.convert(other) : this;
  }

  clamp(low: DurationLike, high: DurationLike): Self | this {
    if (compareDurations(low, high) > 0) throw new RangeError("min must be <= max");
    return this.lt(low) ? this.convert(low) : this.min(high);
  }

  eq(other: DurationLike): boolean {
    return compareDurations(this, other) === 0;
  }

  gt(other: DurationLike): boolean {
    return compareDurations(this, other) > 0;
  }

  gte(other: DurationLike): boolean {
    return compareDurations(this, other) >= 0;
  }

  lt(other: DurationLike): boolean {
    return compareDurations(this, other) < 0;
  }

  lte(other: DurationLike): boolean {
    return compareDurations(this, other) <= 0;
  }

  private convert(other: DurationLike): Self {
    return this.withCount(toTickCount(other, this.ticksPerSecond));
  }
}

/** -1, 0 or 1, without rounding either side; NaN when one of them is not a number. */
export function compareDurations(a: DurationLike, b: DurationLike): number {
  if (a === b) return 0;
  const [unboundedA, unboundedB] = [unboundedPart(a), unboundedPart(b)];
  if (unboundedA !== 0 || unboundedB !== 0)
    return unboundedA === unboundedB ? 0 : Math.sign(unboundedA - unboundedB);

  const [numeratorA, denominatorA] = toBigIntRatio(a);
  const [numeratorB, denominatorB] = toBigIntRatio(b);
  return Math.sign(Number(numeratorA * denominatorB - numeratorB * denominatorA));
}

export function toTickCount(duration: DurationLike, ticksPerSecond: number): number {
  const [numerator, denominator] = toBigIntRatio(duration, ticksPerSecond);
  const count = roundedDivision(numerator, denominator);
  if (!Number.isSafeInteger(Number(count)))
    throw new RangeError(`result ${count} exceeds safe integer range`);
  return Number(count);
}

/** The duration in seconds, times `scale`, as a fraction. */
function toBigIntRatio(duration: DurationLike, scale = 1): [numerator: bigint, denominator: bigint] {
  if (duration instanceof Ticks)
    return [BigInt(duration.count) * BigInt(scale), BigInt(duration.ticksPerSecond)];
  const flicks = soleFlicks(duration);
  if (flicks !== undefined) return [flicks * BigInt(scale), BigInt(FLICKS_PER_SECOND)];
  const { whole, fraction } = validateTimeUnits(duration);
  return [whole * BigInt(scale) + BigInt(Math.round(fraction * scale)), NANOSECONDS_PER_SECOND];
}

function unboundedPart(duration: DurationLike): number {
  return duration instanceof Ticks ? 0 : nonFinitePart(duration);
}

function roundedDivision(dividend: bigint, divisor: bigint): bigint {
  const quotient = dividend / divisor;
  const twiceTheRest = 2n * (dividend % divisor);
  if (twiceTheRest >= divisor) return quotient + 1n;
  return twiceTheRest < -divisor ? quotient - 1n : quotient;
}
