/*
 * Turns failed requests into error classes that callers can test with `instanceof`, by status
 * range or by exact status. `createHttpError` looks the status up in a table and falls back to a
 * catch-all class for the range. Every constructor ends in that of `HttpError`, which builds the
 * message and copies the details. `findHttpError` works the other way and digs such an error out
 * of whatever was caught.
 */
import { isObject } from "#base/guards.ts";
import { checkArgument } from "#base/preconditions.ts";
import type { EngineResponse } from "./engine.ts";
import {
  CLIENT_TIMEOUT_STATUS,
  HttpStatusCode,
  isClientErrorStatus,
  isServerErrorStatus,
  statusTextOf,
} from "./http_status.ts";

type Tag = readonly [key: string, value: string];

export interface ErrorDetails {
  message?: string;
  requestId?: string;
  requestUrl?: string;
  /** What the service wants the user to be told. */
  endUserMessage?: string;
  /** The failed answer, where its text is a JSON object. */
  body?: EngineResponse;
  /** Further tags for the error's report. */
  customTags?: readonly Tag[];
}

export interface HttpErrorDetails extends ErrorDetails {
  statusCode: number;
}

/** A failed request. Callers tell failures apart by subclass. */
export class HttpError extends Error {
  readonly statusCode: number;
  readonly requestId: string | undefined;
  readonly requestUrl: string | undefined;
  readonly endUserMessage: string | undefined;
  readonly body: EngineResponse | undefined;
  readonly customTags: Tag[];

  constructor(details: HttpErrorDetails) {
    super(formatHttpErrorMessage(details.message, details.statusCode, details.requestUrl));
    this.statusCode = details.statusCode;
    this.requestId = details.requestId;
    this.requestUrl = details.requestUrl;
    this.endUserMessage = details.endUserMessage;
    this.body = details.body;
    // Copied, so that later changes to the caller's array do not reach the error.
    this.customTags = [...(details.customTags ?? [])];
  }
}

export class HttpClientError extends HttpError {}

export class HttpServerError extends HttpError {}

/** Makes the base of a class that stands for one status. Names are spelled out, to survive minification. */
function withStatus(statusCode: number, name: string): new (details?: ErrorDetails) => HttpError {
  // The range picks the parent: 409 gives an `HttpClientError`, 503 an `HttpServerError`. Status 0
  // lies in neither range, so a timeout stays a plain `HttpError`.
  let Base = HttpError;
  if (isClientErrorStatus(statusCode)) Base = HttpClientError;
  else if (isServerErrorStatus(statusCode)) Base = HttpServerError;
  return class extends Base {
    override readonly name = name;

    /**
     * The status is written after the spread because `createHttpError` passes details that hold a
     * `statusCode` of their own, and the class's status has to win.
     */
    constructor(details?: ErrorDetails) {
      super({ ...details, statusCode });
    }
  };
}

export class HttpTimeoutError extends withStatus(CLIENT_TIMEOUT_STATUS, "HttpTimeoutError") {}
export class HttpBadRequestError extends withStatus(HttpStatusCode.BAD_REQUEST, "HttpBadRequestError") {}
export class HttpUnauthorizedError extends withStatus(HttpStatusCode.UNAUTHORIZED, "HttpUnauthorizedError") {}
export class HttpForbiddenError extends withStatus(HttpStatusCode.FORBIDDEN, "HttpForbiddenError") {}
export class HttpNotFoundError extends withStatus(HttpStatusCode.NOT_FOUND, "HttpNotFoundError") {}
export class HttpConflictError extends withStatus(HttpStatusCode.CONFLICT, "HttpConflictError") {}
export class CsrfTokenExpiredError extends withStatus(
  HttpStatusCode.CSRF_TOKEN_EXPIRED,
  "CsrfTokenExpiredError",
) {}
export class HttpTooManyRequestsError extends withStatus(
  HttpStatusCode.TOO_MANY_REQUESTS,
  "HttpTooManyRequestsError",
) {}
export class HttpInternalServerError extends withStatus(
  HttpStatusCode.INTERNAL_SERVER_ERROR,
  "HttpInternalServerError",
) {}
export class HttpServiceUnavailableError extends withStatus(
  HttpStatusCode.SERVICE_UNAVAILABLE,
  "HttpServiceUnavailableError",
) {}
export class HttpGatewayTimeout extends withStatus(HttpStatusCode.GATEWAY_TIMEOUT, "HttpGatewayTimeout") {}

export class UnknownClientError extends HttpClientError {
  override readonly name = "UnknownClientError";

  constructor(details: HttpErrorDetails) {
    // `createHttpError` has already tested the range, so this can fail only for code that
    // constructs the class directly.
    checkArgument(isClientErrorStatus(details.statusCode));
    super(details);
  }
}

export class UnknownServerError extends HttpServerError {
  override readonly name = "UnknownServerError";

  constructor(details: HttpErrorDetails) {
    checkArgument(isServerErrorStatus(details.statusCode));
    super(details);
  }
}

export class UnknownHttpError extends HttpError {
  override readonly name = "UnknownHttpError";
}

/**
 * Statuses without an entry, such as 422 or 502, get a catch-all class in `createHttpError`. The
 * timeout's 0 has none either, so `HttpTimeoutError` has to be constructed directly.
 */
const ERROR_CLASSES: Readonly<Record<number, new (details: ErrorDetails) => HttpError>> = {
  [HttpStatusCode.BAD_REQUEST]: HttpBadRequestError,
  [HttpStatusCode.UNAUTHORIZED]: HttpUnauthorizedError,
  [HttpStatusCode.FORBIDDEN]: HttpForbiddenError,
  [HttpStatusCode.NOT_FOUND]: HttpNotFoundError,
  [HttpStatusCode.CONFLICT]: HttpConflictError,
  [HttpStatusCode.CSRF_TOKEN_EXPIRED]: CsrfTokenExpiredError,
  [HttpStatusCode.TOO_MANY_REQUESTS]: HttpTooManyRequestsError,
  [HttpStatusCode.INTERNAL_SERVER_ERROR]: HttpInternalServerError,
  [HttpStatusCode.SERVICE_UNAVAILABLE]: HttpServiceUnavailableError,
  [HttpStatusCode.GATEWAY_TIMEOUT]: HttpGatewayTimeout,
};

export function createHttpError(details: HttpErrorDetails): HttpError {
  const ErrorClass = ERROR_CLASSES[details.statusCode];
  // The exact match must come first, since the range test below would also accept 404 and return
  // the catch-all.
  if (ErrorClass) return new ErrorClass(details);
  if (isClientErrorStatus(details.statusCode)) return new UnknownClientError(details);
  if (isServerErrorStatus(details.statusCode)) return new UnknownServerError(details);
  return new UnknownHttpError(details);
}

/** The error itself or the first of its causes that is an `HttpError`. */
export function findHttpError(error: unknown): HttpError | undefined {
  // Remembers the visited links, so a chain of causes that loops back on itself ends the search
  // instead of running forever.
  const seen = new Set<unknown>();
  for (let link = error; isObject(link) && !seen.has(link); link = link.cause) {
    if (link instanceof HttpError) return link;
    seen.add(link);
  }
  return undefined;
}

/** Queries can hold secrets, so they stay out of messages. */
export function withoutQuery(url: string): string {
  // Cuts at the first `?` or `#`, so `/a?b#c` becomes `/a`. The `s` flag lets the dot match line
  // breaks, without which text after one would remain.
  return url.replace(/[?#].*/s, "");
}

function formatHttpErrorMessage(
  message: string | undefined,
  status: number,
  url: string | undefined,
): string {
  const statusText = statusTextOf(status);
  // A message that only repeats the status text gives way to the longer form: 404 with "not found"
  // becomes "HTTP not found on: " and the URL. An empty message is treated like a missing one.
  if (message && message !== statusText) return message;
  return url ? `HTTP ${statusText} on: ${withoutQuery(url)}` : `HTTP ${statusText}`;
}
