/** A loose amount of time. The units may be fractional and negative; whole `flicks` mix with none of them. */
export interface TimeUnits {
  readonly days?: number;
  readonly hours?: number;
  readonly minutes?: number;
  readonly seconds?: number;
  readonly milliseconds?: number;
  readonly microseconds?: number;
  readonly nanoseconds?: number;
  readonly flicks?: number;
}

/** The units from the largest down, each with how many of the next one it holds. */
const UNITS = [
  ["days", 24],
  ["hours", 60],
  ["minutes", 60],
  ["seconds", 1000],
  ["milliseconds", 1000],
  ["microseconds", 1000],
  ["nanoseconds", 1],
] as const;

export interface Nanoseconds {
  readonly whole: bigint;
  /** Strictly between -1 and 1. */
  readonly fraction: number;
}

/** Checks the units and adds them up without loss: each unit's fraction is handed down to the next. */
export function validateTimeUnits(units: TimeUnits): Nanoseconds {
  if (units.flicks != null) throw new TypeError("flicks is exclusive: cannot combine with other TimeUnits");
  if (!hasUnits(units)) throw new TypeError("TimeUnits must have at least one defined field");

  let whole = 0n;
  let fraction = 0;
  for (const [name, subunits] of UNITS) {
    const value = units[name] ?? 0;
    checkFinite(name, value);
    if (Number.isInteger(value) && !Number.isSafeInteger(value)) {
      throw new RangeError(`${name} must be a safe integer when integral, got ${value}`);
    }
    const amount = value + fraction;
    whole = (whole + BigInt(Math.trunc(amount))) * BigInt(subunits);
    fraction = (amount % 1) * subunits;
  }
  return { whole, fraction };
}

/** The checked count of a record that holds flicks and nothing else. */
export function soleFlicks(units: TimeUnits): bigint | undefined {
  const { flicks } = units;
  if (flicks == null || hasUnits(units)) return undefined;
  checkFinite("flicks", flicks);
  if (!Number.isSafeInteger(flicks)) throw new RangeError(`flicks must be a safe integer, got ${flicks}`);
  return BigInt(flicks);
}

/** An infinity or NaN where the record holds one, and otherwise 0. */
export function nonFinitePart(units: TimeUnits): number {
  const values = [units.flicks ?? 0, ...UNITS.map(([name]) => units[name] ?? 0)];
  return values.reduce((sum, value) => (Number.isFinite(value) ? sum : sum + value), 0);
}

export function checkFinite(name: string, value: number): void {
  if (!Number.isFinite(value)) throw new RangeError(`${name} must be finite, got ${value}`);
}

function hasUnits(units: TimeUnits): boolean {
  return UNITS.some(([name]) => units[name] != null);
}
