export function notNull<T>(value: T): value is NonNullable<T> {
  return value != null;
}

/** True for anything whose members can be looked up, lists included. */
export function isObject(value: unknown): value is Record<string, unknown> {
  return typeof value === "object" && value !== null;
}

/** `String(value)`, except that it also answers for what has no text form, such as an object without a prototype. */
export function textOf(value: unknown): string {
  try {
    return String(value);
  } catch {
    return Object.prototype.toString.call(value);
  }
}

/** Whatever was thrown, as an error. */
export function toError(thrown: unknown): Error {
  return thrown instanceof Error ? thrown : new Error(textOf(thrown), { cause: thrown });
}

/** The message of whatever was thrown, if it is an error that has one. */
export function messageOf(thrown: unknown): string | undefined {
  return (thrown instanceof Error && thrown.message) || undefined;
}

/** Whether what was thrown has one of these codes of the system's, such as "ENOENT". */
export function hasErrorCode(thrown: unknown, ...codes: readonly unknown[]): boolean {
  return isObject(thrown) && codes.includes(thrown.code);
}
