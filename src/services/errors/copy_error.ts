/** A writable error with another message, and all else of the original that reports look at. */
export function copyError(original: object, message: string): Error {
  const copy = new Error(message);
  for (const member of ["name", "stack", "cause", "sampleRate"]) {
    const value: unknown = Reflect.get(original, member);
    if (value !== undefined)
      Object.defineProperty(copy, member, { value, writable: true, configurable: true });
  }
  return copy;
}

/** Changes the error itself where it can be changed: a frozen error or a `DOMException` is copied first. */
export function amendError(error: object, changes: { message?: string; sampleRate?: number }): object {
  const isWritten = Object.entries(changes).every(([member, value]) => Reflect.set(error, member, value));
  return isWritten ? error : Object.assign(copyError(error, readMessage(error)), changes);
}

/** Of any object, since not all that is thrown is an error. */
export function readMessage(error: object): string {
  return "message" in error && error.message ? String(error.message) : "";
}

export function nullErrorThrown(prefix: string | undefined): Error {
  return new Error(prefix ? `${prefix} [null error thrown]` : "[null error thrown]");
}
