/*
 * Builds the texts of the errors raised while messages and enums are converted, each ending in the
 * path to the offending value.
 */
import type { Encodings } from "./encodings.ts";
import type { Path } from "./types.ts";

/** For example "(path: .B[2].C)". */
export function pathText(path: Path): string {
  // A string is a field, a number a list index, and an object a map key, shown as `["a"]`. An
  // empty path prints as ".".
  const steps = path.map((step) => {
    if (typeof step === "string") return `.${step}`;
    return typeof step === "number" ? `[${step}]` : `["${step.mapKey}"]`;
  });
  return `(path: ${steps.join("") || "."})`;
}

/**
 * `typeof` alone would call null and lists "object".
 */
export function kindOf(value: unknown): string {
  if (value === null) return "null";
  return Array.isArray(value) ? "array" : typeof value;
}

export function quote({ primary, secondary }: Encodings): string {
  return secondary === undefined ? `"${primary}"` : `either "${primary}" OR "${secondary}"`;
}

export function mismatch(message: string, path: Path): TypeError {
  return new TypeError(`${message} ${pathText(path)}`);
}

/** Names the kind that was found and never the value, which may be a secret. */
export function wrongKind(expectation: string, found: unknown, path: Path): TypeError {
  return mismatch(`Expected ${expectation}, found: ${kindOf(found)}`, path);
}
