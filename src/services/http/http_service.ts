/*
 * Sends GET, POST and DELETE calls to the web API and returns the JSON object of the answer. `get`
 * goes straight to `sendApiRequest`, while `post` and `delete` pass through `authorizeAndSend`,
 * which gets a CSRF token for the path and hands it to a callback that does the sending. A missing
 * token is fetched with a GET through the inherited `sendRequest`.
 */
import type { JsonRecord } from "#base/json/type_checker.ts";
import { checkArgument } from "#base/preconditions.ts";
import type { JsonValue } from "#base/proto/proto.ts";
import { systemClock } from "#base/time/clock.ts";
import { CsrfToken } from "#schemas/bootstrap/http_client_config.ts";
import { BaseHttpService, type HttpServiceDeps } from "./base_http_service.ts";
import { ClientContextStore } from "./client_context_store.ts";
import { CsrfTokenCache } from "./csrf_token_cache.ts";
import { StandardHeader } from "./header_names.ts";
import { type HttpRequestOptions, tracedName } from "./request_options.ts";

const API_TIMEOUT_MS = 30_000;

export function createHttpService(
  deps: Pick<HttpServiceDeps, "config" | "engine"> & Partial<HttpServiceDeps>,
): HttpService {
  const {
    clientContextStore = new ClientContextStore(deps.config),
    clock = systemClock,
    readCookieString = () => "",
  } = deps;
  // The three values follow the spread, so a dependency passed as `undefined` still gets its
  // default.
  return new HttpService({ ...deps, clientContextStore, clock, readCookieString });
}

/** The client of the service's web API. Paths start with "/", and requests that change state carry a CSRF token. */
export class HttpService extends BaseHttpService {
  private readonly csrfTokens = new CsrfTokenCache(this.deps.config.csrfTokens, this.deps.clock);

  get(path: string, httpOpts?: HttpRequestOptions): Promise<JsonRecord> {
    return this.sendApiRequest("GET", path, httpOpts);
  }

  post(path: string, body?: JsonValue, httpOpts?: HttpRequestOptions): Promise<JsonRecord> {
    // The callback may run more than once: after a refused token it is called again with a new one
    // and builds the same request.
    return this.authorizeAndSend(path, httpOpts, (token) =>
      this.sendApiRequest("POST", path, httpOpts, token, body),
    );
  }

  delete(path: string, httpOpts?: HttpRequestOptions): Promise<JsonRecord> {
    return this.authorizeAndSend(path, httpOpts, (token) =>
      this.sendApiRequest("DELETE", path, httpOpts, token),
    );
  }

  private async authorizeAndSend(
    path: string,
    httpOpts: HttpRequestOptions | undefined,
    send: (token?: CsrfToken) => Promise<JsonRecord>,
  ): Promise<JsonRecord> {
    // Comes before the test for optional tokens, so a malformed path is rejected in either mode.
    const prefix = csrfPathPrefix(path);
    if (this.deps.config.csrfTokensOptional) return send();
    return this.csrfTokens.authorizeAndSend(prefix, () => this.getCsrfToken(prefix, httpOpts), send);
  }

  private async getCsrfToken(prefix: string, callerOpts: HttpRequestOptions = {}): Promise<CsrfToken> {
    const callerName = tracedName(callerOpts);
    const name = `${callerName}.csrf`;
    // `tracedName` prefers `requestName`, so both names are replaced: a call traced as "save"
    // fetches its token as "save.csrf". Untraced options pass through unchanged.
    const httpOpts = callerName
      ? { ...callerOpts, requestName: name, tracing: { ...callerOpts.tracing, spanName: name } }
      : callerOpts;
    const { body } = await this.sendRequest("GET", `${this.csrfRoot}/${prefix}`, {
      httpOpts,
      timeoutMs: API_TIMEOUT_MS,
    });
    return CsrfToken.deserialize(body);
  }

  private async sendApiRequest(
    method: string,
    path: string,
    httpOpts: HttpRequestOptions | undefined,
    csrfToken?: CsrfToken,
    json?: JsonValue,
  ): Promise<JsonRecord> {
    // Only `undefined` means no body; `null` is sent as the text "null". Without a body the
    // content type is `undefined` too.
    const body = json === undefined ? undefined : JSON.stringify(json);
    const response = await this.sendRequest(method, this.apiRoot + path, {
      headers: { [StandardHeader.CONTENT_TYPE]: body && "application/json;charset=UTF-8" },
      body,
      httpOpts,
      csrfToken,
      timeoutMs: API_TIMEOUT_MS,
    });
    return response.body;
  }
}

/** A token is good for all paths that share their first segment. */
function csrfPathPrefix(path: string): string {
  checkArgument(path.startsWith("/") && path.length > 1);
  // `/ae/two` gives "ae" and `/link?url=a` gives "link".
  return path.slice(1).replace(/[/?].*/s, "");
}
