/**
 * Names the statuses that the client treats specially, sorts any status into its range and gives
 * it a readable text. The error classes build on all three: the ranges choose a parent class and
 * the texts go into messages.
 */
export enum HttpStatusCode {
  BAD_REQUEST = 400,
  UNAUTHORIZED = 401,
  FORBIDDEN = 403,
  NOT_FOUND = 404,
  CONFLICT = 409,
  /**
   * The service's own use of 418: it makes the client renew its token and send the request again.
   */
  CSRF_TOKEN_EXPIRED = 418,
  TOO_MANY_REQUESTS = 429,
  INTERNAL_SERVER_ERROR = 500,
  NOT_IMPLEMENTED = 501,
  BAD_GATEWAY = 502,
  SERVICE_UNAVAILABLE = 503,
  GATEWAY_TIMEOUT = 504,
}

/** Stands for the status of a request that was never answered. */
export const CLIENT_TIMEOUT_STATUS = 0;

/**
 * Error messages equal to these texts count as saying nothing new, so a changed wording also
 * changes which messages from the service are shown.
 */
const HttpStatusText: Readonly<Record<number, string>> = {
  [CLIENT_TIMEOUT_STATUS]: "client timeout",
  [HttpStatusCode.BAD_REQUEST]: "bad request",
  [HttpStatusCode.UNAUTHORIZED]: "unauthorized",
  [HttpStatusCode.FORBIDDEN]: "forbidden",
  [HttpStatusCode.NOT_FOUND]: "not found",
  [HttpStatusCode.CONFLICT]: "version conflict",
  [HttpStatusCode.CSRF_TOKEN_EXPIRED]: "CSRF token expired",
  [HttpStatusCode.TOO_MANY_REQUESTS]: "too many requests",
  [HttpStatusCode.INTERNAL_SERVER_ERROR]: "internal server error",
  [HttpStatusCode.NOT_IMPLEMENTED]: "not implemented",
  [HttpStatusCode.SERVICE_UNAVAILABLE]: "service unavailable",
  [HttpStatusCode.GATEWAY_TIMEOUT]: "gateway timeout",
};

export const isSuccessStatus = (status: number) => status >= 200 && status < 300;
export const isClientErrorStatus = (status: number) => status >= 400 && status < 500;
export const isServerErrorStatus = (status: number) => status >= 500 && status < 600;
/** A browser counts a page that comes with one as loaded. */
export const isErrorStatus = (status: number) => status >= 400;

/**
 * Statuses without a text are described by range: 422 is an "unknown client error", 302 an
 * "unknown error".
 */
export function statusTextOf(status: number): string {
  const text = HttpStatusText[status];
  if (text) return text;
  if (isClientErrorStatus(status)) return "unknown client error";
  return isServerErrorStatus(status) ? "unknown server error" : "unknown error";
}
