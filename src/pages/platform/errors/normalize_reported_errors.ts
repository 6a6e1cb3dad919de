import { isObject } from "#base/guards.ts";
import { amendError, copyError, nullErrorThrown, readMessage } from "#services/errors/copy_error.ts";
import type { ErrorReportOptions } from "#services/errors/error_service.ts";
import { HttpError } from "#services/http/http_errors.ts";

/**
 * What to capture for one report: each error of an aggregate by itself, and as a copy, so that the caller's error
 * keeps its message. HTTP errors stay themselves, since the integrations know them by their class.
 */
export function normalizeReportedErrors(
  reported: unknown,
  { errorMessagePrefix: prefix, sampleRate }: ErrorReportOptions = {},
): { values: (object | string)[]; hasPrefixCollision: boolean } {
  let hasPrefixCollision = false;

  function normalize(error: unknown): object | string {
    if (error == null) return nullErrorThrown(prefix);
    if (!isObject(error)) return String(error);
    const message = readMessage(error);
    if (prefix && message.startsWith(prefix)) {
      hasPrefixCollision = true;
      return error;
    }
    return amendError(error instanceof HttpError ? error : withRequestId(error, copyError(error, message)), {
      ...(sampleRate !== undefined && { sampleRate }),
      ...(prefix && { message: `${prefix} ${message || "[no message on error]"}` }),
    });
  }

  const errors: unknown[] =
    reported instanceof AggregateError && reported.errors.length > 0 ? reported.errors : [reported];
  const values = errors.map(normalize);
  return { values, hasPrefixCollision };
}

/** A failed host call is found in the host's log by its id. */
function withRequestId({ requestId }: Record<string, unknown>, copy: Error): Error {
  return requestId ? Object.assign(copy, { requestId }) : copy;
}
