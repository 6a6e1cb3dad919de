/*
 * Runs one HTTP exchange from span to parsed body. sendRequest opens a tracing span, gathers
 * headers from the caller, the config, the context store and the span, and awaits the engine. The
 * response is first shown to the callback, then checked, then allowed to refresh the store's
 * tokens, and parsed last, so later requests go out with the renewed tokens. A failure of the
 * engine or of the response handling marks the span before it reaches the caller.
 */
import type { JsonRecord } from "#base/json/type_checker.ts";
import type { Clock } from "#base/time/clock.ts";
import type { CsrfToken, HttpClientConfig } from "#schemas/bootstrap/http_client_config.ts";
import { SpanStatus } from "../telemetry/tracing/span.ts";
import { resolveAuthzHeader } from "./authz_header.ts";
import type { ClientContextStore } from "./client_context_store.ts";
import {
  type EngineRequest,
  type EngineResponse,
  type HttpEngine,
  type RequestHeaders,
  TimeoutError,
} from "./engine.ts";
import { RequestHeader } from "./header_names.ts";
import { HttpError, HttpTimeoutError } from "./http_errors.ts";
import { criticalityHeaderValue, type HttpRequestOptions, tracedName } from "./request_options.ts";
import { parseSpanName, type RequestSpan, type RequestSpanSources, traceHeaders } from "./request_spans.ts";
import { checkResponse, dateOfResponse, parseResponseBody } from "./responses.ts";

export interface HttpServiceDeps extends RequestSpanSources {
  config: HttpClientConfig;
  engine: Pick<HttpEngine, "requestText">;
  clientContextStore: ClientContextStore;
  clock: Clock;
  readCookieString(): string;
  /** Told of every response, whatever its status, so that the server's clock can be compared with ours. */
  onResponseCallback?(timing: {
    date: Date | undefined;
    requestStartedAtMs: number;
    receivedAtMs: number;
  }): void;
}

export interface SendRequestOptions extends Pick<EngineRequest, "headers" | "onUploadProgress"> {
  readonly httpOpts?: HttpRequestOptions;
  readonly timeoutMs?: number;
  readonly csrfToken?: CsrfToken;
  readonly body?: string;
}

export interface HttpResponse {
  readonly body: JsonRecord;
  getResponseHeader(name: string): string | undefined;
}

/** Sends one request with the service's headers, and turns the answer into JSON or an `HttpError`. */
export class BaseHttpService {
  protected readonly apiRoot: string;
  protected readonly csrfRoot: string;

  constructor(protected readonly deps: HttpServiceDeps) {
    // Without a serverRoot both paths are relative to the page's origin: "/_ajax" and
    // "/_ajax/csrf3".
    this.apiRoot = `${deps.config.serverRoot ?? ""}/_ajax`;
    this.csrfRoot = `${this.apiRoot}/csrf3`;
  }

  async sendRequest(method: string, url: string, options: SendRequestOptions = {}): Promise<HttpResponse> {
    const { config, engine, clock } = this.deps;
    const span = this.startSpan(method, url, options);
    try {
      const requestStartedAtMs = clock.now();
      // Later spreads win, and a service header whose value is undefined also replaces the
      // caller's, so that name is not sent at all. Credentials are asked for only with a
      // serverRoot, since browsers send cookies to the page's own origin anyway.
      const response = await engine.requestText({
        method,
        url,
        headers: {
          ...lowerCaseNames(options.headers),
          ...this.serviceHeaders(options),
          ...traceHeaders(span),
        },
        body: options.body,
        onUploadProgress: options.onUploadProgress,
        withCredentials: Boolean(config.serverRoot),
        timeout: options.timeoutMs,
      });
      this.notifyResponse(response, requestStartedAtMs);
      span?.setAttribute("http.status_code", response.status);
      // A direct call and not a promise, so a throw from it still lands in the catch below. A HEAD
      // answer has no body to parse and yields {}.
      return this.handleResponse(url, response, method !== "HEAD");
    } catch (error) {
      span?.setStatus(SpanStatus.ERROR);
      // Classified before the conversion below, while a timeout is still the engine's
      // TimeoutError.
      span?.setAttribute("http.error_type", errorTypeOf(error));
      if (!(error instanceof TimeoutError)) throw error;
      // Keeps the stack of the engine's error instead of one that starts here.
      throw Object.assign(new HttpTimeoutError({ requestUrl: url, message: error.message }), {
        stack: error.stack,
      });
    } finally {
      span?.end();
    }
  }

  private startSpan(method: string, url: string, { httpOpts = {}, timeoutMs }: SendRequestOptions) {
    const { config, startHttpRequestSpan, tracer } = this.deps;
    const name = tracedName(httpOpts);
    let span: RequestSpan | undefined;
    // The SDK's span comes first if enabled; the plain tracer steps in only when that gave no span
    // and the request has a traced name. With neither, span stays undefined and each use of it is
    // skipped.
    if (config.enableTelemetrySdkTracing)
      span = startHttpRequestSpan?.({ name: parseSpanName(method, httpOpts), timeoutMs });
    if (name) span ??= tracer?.startSpan(name, httpOpts.tracing?.parentSpan);

    span?.setAttribute("http.method", method);
    span?.setAttribute("http.phase", url.startsWith(this.csrfRoot) ? "csrf" : "request");
    const criticality = criticalityHeaderValue(httpOpts.requestCriticality);
    if (criticality) span?.setAttribute("http.request_criticality", criticality);
    return span;
  }

  private serviceHeaders({ httpOpts = {}, csrfToken }: SendRequestOptions): RequestHeaders {
    // readCookieString is taken off its object and called without a receiver, so an implementation
    // must not rely on "this".
    const { config, clientContextStore: context, readCookieString } = this.deps;
    return {
      [RequestHeader.ACCEPT_PREFIX]: "no-prefix",
      [RequestHeader.ACTIVE_USER]: context.activeUserToken,
      [RequestHeader.ANALYTICS]: context.analyticsContext,
      [RequestHeader.API]: config.apiContext,
      [RequestHeader.APP]: context.app,
      [RequestHeader.AUTH]: context.authToken,
      [RequestHeader.AUTHZ]: config.enableAuthzHeaderOmission
        ? resolveAuthzHeader(context, readCookieString)
        : context.authzToken,
      [RequestHeader.BRAND]: context.brandRestriction,
      [RequestHeader.CSRF_TOKEN]: csrfToken?.token,
      [RequestHeader.LOCALE]: context.localeRestriction,
      [RequestHeader.REQUEST_CASE]: httpOpts.requestCaseName,
      [RequestHeader.REQUEST_CRITICALITY]: criticalityHeaderValue(httpOpts.requestCriticality),
      [RequestHeader.REQUEST]: httpOpts.requestName,
      [RequestHeader.SCOPED_AUTH_TOKEN]: httpOpts.scopedAuthToken,
      [RequestHeader.SERVICE_METHOD]: httpOpts.serviceMethodName,
      [RequestHeader.USER]: context.userRestriction,
    };
  }

  private notifyResponse(response: EngineResponse, requestStartedAtMs: number): void {
    const { onResponseCallback, clock } = this.deps;
    try {
      // The date and the clock are read inside the try as well, so a throw from either is
      // swallowed like one from the callback.
      onResponseCallback?.({ date: dateOfResponse(response), requestStartedAtMs, receivedAtMs: clock.now() });
    } catch {
      // An onlooker's failure must not fail a request that the service has already carried out.
    }
  }

  private handleResponse(url: string, response: EngineResponse, parseBody: boolean): HttpResponse {
    // The order matters: a response that checkResponse rejects must not touch the tokens, while
    // one whose body fails to parse has still renewed them.
    checkResponse(url, response);
    this.deps.clientContextStore.refreshHeaders(response);
    return {
      body: parseBody ? parseResponseBody(url, response) : {},
      getResponseHeader: (name) => response.getResponseHeader(name) ?? undefined,
    };
  }
}

/** So that the service's own headers replace a caller's, however that one spells them. */
function lowerCaseNames(headers: RequestHeaders = {}): RequestHeaders {
  // Two spellings of one name collapse into one entry, and the later value wins.
  return Object.fromEntries(Object.entries(headers).map(([name, value]) => [name.toLowerCase(), value]));
}

function errorTypeOf(error: unknown): string {
  if (error instanceof TimeoutError) return "timeout";
  // A NetworkRequestError is no HttpError, so it is counted as "unknown".
  return error instanceof HttpError ? "http_service_error" : "unknown";
}
