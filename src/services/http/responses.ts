/*
 * Judges a raw answer and turns it into either a JSON object or an `HttpError`. `checkResponse`
 * belongs before `parseResponseBody`, which does not look at the status to decide. Both read the
 * text through `parseJsonBody`, which reports bad text as `undefined` instead of throwing.
 */
import { JsonFieldReader } from "#base/json/json_field_reader.ts";
import type { JsonRecord } from "#base/json/type_checker.ts";
import type { EngineResponse } from "./engine.ts";
import { CdnHeader, EdgeHeader, RequestHeader, StandardHeader } from "./header_names.ts";
import { createHttpError, type ErrorDetails, HttpInternalServerError, withoutQuery } from "./http_errors.ts";
import { isSuccessStatus } from "./http_status.ts";

/** Keeps an answer from being run as a script by another site. */
const ANTI_HIJACKING_PREFIX = `'"])}while(1);</x>//`;

/**
 * In order of preference: the first header with a non-empty value is the one reported.
 */
const REQUEST_ID_HEADERS = [RequestHeader.REQUEST_ID, CdnHeader.RAY, EdgeHeader.REQUEST_ID];

/** Throws the `HttpError` that stands for the response, unless the service itself answered with success. */
export function checkResponse(requestUrl: string, response: EngineResponse): void {
  // A challenge can arrive with status 200, so success alone is not enough. It then becomes an
  // `UnknownHttpError`.
  if (isSuccessStatus(response.status) && !isEdgeChallenged(response)) return;
  throw createHttpError({ ...parseErrorResponse(response), statusCode: response.status, requestUrl });
}

/** The JSON object of a successful response. Anything else, an empty text included, is the server's fault. */
export function parseResponseBody(requestUrl: string, response: EngineResponse): JsonRecord {
  const json = parseJsonBody(response.body);
  if (json) return json;
  const contentType = response.getResponseHeader(StandardHeader.CONTENT_TYPE) ?? "unknown";
  throw new HttpInternalServerError({
    message: `Failed to parse HTTP response: status=${response.status}, contentType=${contentType}, bodyLength=${response.body.length}`,
    requestId: requestIdFromResponse(response),
    requestUrl: withoutQuery(requestUrl),
  });
}

export function dateOfResponse(response: EngineResponse): Date | undefined {
  // A missing or unreadable date gives `NaN`, which must not become an invalid `Date`.
  const time = Date.parse(response.getResponseHeader(StandardHeader.DATE) ?? "");
  return Number.isNaN(time) ? undefined : new Date(time);
}

function parseErrorResponse(response: EngineResponse): ErrorDetails {
  const requestId = requestIdFromResponse(response);
  // Tested before the body is read, since a challenge comes from the edge and its text is not the
  // service's answer.
  if (isEdgeChallenged(response)) return { requestId, message: "HTTP request challenged at Edge" };
  const json = parseJsonBody(response.body);
  if (!json) return { requestId };
  return {
    requestId,
    message: asText(json.error),
    endUserMessage: asText(json.endUserMessage),
    body: response,
  };
}

function parseJsonBody(text: string): JsonRecord | undefined {
  // The prefix is optional, and text without it is parsed from the start.
  const start = text.startsWith(ANTI_HIJACKING_PREFIX) ? ANTI_HIJACKING_PREFIX.length : 0;
  try {
    return JsonFieldReader.checkObject(JSON.parse(text.slice(start)));
  } catch {
    // The parser's message quotes the text, which must not reach a report.
    return undefined;
  }
}

function isEdgeChallenged(response: EngineResponse): boolean {
  return (
    response.getResponseHeader(CdnHeader.MITIGATED) === "challenge" ||
    response.getResponseHeader(EdgeHeader.CHALLENGE) === "true"
  );
}

function requestIdFromResponse(response: EngineResponse): string | undefined {
  // `find(Boolean)` also skips empty headers, which `??` alone would accept.
  return REQUEST_ID_HEADERS.map((name) => response.getResponseHeader(name)).find(Boolean) ?? undefined;
}

function asText(value: unknown): string | undefined {
  // An `error` of 7 is dropped here, so the message falls back to the status text.
  return typeof value === "string" ? value : undefined;
}
