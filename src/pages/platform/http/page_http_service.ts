/*
 * Builds the HTTP service of a page, with `XHREngine` unless the caller brings another engine.
 */
import type { HttpClientConfig } from "#schemas/bootstrap/http_client_config.ts";
import type { HttpEngine } from "#services/http/engine.ts";
import { createHttpService, type HttpService } from "#services/http/http_service.ts";
import { startHttpRequestSpan } from "#services/telemetry/interactions/http_request_span.ts";
import { pageSdk } from "../telemetry/interactions/page_sdk.ts";
import { XHREngine } from "./xhr_engine.ts";

export function createPageHttpService(
  config: HttpClientConfig,
  engine: HttpEngine = new XHREngine(),
): HttpService {
  return createHttpService({
    config,
    engine,
    // Passed as functions, so that cookies and the current SDK are looked up at each call and
    // later changes to them are seen.
    readCookieString: () => document.cookie,
    startHttpRequestSpan: (options) => startHttpRequestSpan(pageSdk.current, options),
  });
}
