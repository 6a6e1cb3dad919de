/** Fills each "{}" of the template with the next value. Placeholders without a value stay. */
export function format(template: string, ...values: unknown[]): string {
  let next = 0;
  return template.replaceAll("{}", (placeholder) =>
    next < values.length ? String(values[next++]) : placeholder,
  );
}

/** The JSON text of a value, or its plain text where it has none. */
export function stringify(value: unknown): string {
  try {
    return JSON.stringify(value) ?? String(value);
  } catch {
    return String(value);
  }
}

export function checkArgument(
  condition: boolean,
  template = "invalid argument",
  ...values: unknown[]
): asserts condition {
  if (!condition) throw new Error(format(template, ...values));
}

export function checkState(
  condition: boolean,
  template = "invalid state",
  ...values: unknown[]
): asserts condition {
  if (!condition) throw new Error(format(template, ...values));
}

export function checkEquals<T>(a: T, b: T, template?: string, ...values: unknown[]): void {
  if (a === b) return;
  throw new Error(
    template === undefined ? format("{} != {}", stringify(a), stringify(b)) : format(template, ...values),
  );
}

export function checkExists<T>(
  value: T,
  template = "argument is null",
  ...values: unknown[]
): NonNullable<T> {
  if (value == null) throw new Error(format(template, ...values));
  return value;
}

/** Thrown from the default branch of an exhaustive switch: the compiler refuses it while a case is missing. */
export class UnhandledCaseError extends Error {
  constructor(value: never) {
    super(`unhandled case: ${stringify(value)}`);
  }
}
