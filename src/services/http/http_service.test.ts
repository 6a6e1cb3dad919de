/*
 * Runs the HTTP service against a loopback server and checks both what goes over the wire and what
 * callers get back. Each test passes a responder that plays the server, then inspects the recorded
 * requests, the returned value or the thrown error. The groups cover headers and tokens, the
 * mapping of answers to error classes, the life of CSRF tokens, and the spans of traced calls.
 * Where expiry or timestamps matter, a fixed clock keeps the numbers exact.
 */
import { describe, expect, it, vi } from "vitest";
import { NoopSpan } from "../telemetry/tracing/noop.ts";
import { SpanStatus, TraceFlags } from "../telemetry/tracing/span.ts";
import * as Errors from "./http_errors.ts";
import { RequestCriticality } from "./request_options.ts";
import { type Reply, type Responder, startHttpService } from "./testing/loopback_server.ts";

/**
 * Must equal the prefix that `responses.ts` strips, or the prefixed answers below would fail to
 * parse.
 */
const PREFIX = `'"])}while(1);</x>//`;
const NOW = 1_000_000;
const clock = { now: () => NOW };

/** Hands out the tokens "t1", "t2" and so on, and leaves all other requests to `respond`. */
function withTokens(respond: Responder = () => ({}), lifetimeMs = 3_600_000): Responder {
  // The count belongs to one responder, so each test that calls `withTokens` starts again at "t1".
  let issued = 0;
  return (request) =>
    request.line.includes("/csrf3/")
      ? { body: { A: `t${++issued}`, B: NOW + lifetimeMs } }
      : respond(request);
}

describe("requests", () => {
  it("sends JSON with the context of the user and the options of the call", async () => {
    // With `csrfTokensOptional` no token is fetched, so the POST is the only request and the first
    // one recorded.
    const { http, requests } = await startHttpService(() => ({ body: `${PREFIX}{"A":1}` }), {
      csrfTokensOptional: true,
      app: "desktop",
      apiContext: "api",
      analyticsContext: "an",
      activeUserToken: "active",
      authToken: "auth",
      authzToken: "authz",
      userRestriction: "U1",
      brandRestriction: "B1",
      localeRestriction: "fr",
      buildSha: "abc",
    });
    const answer = await http.post(
      "/ae/create",
      { A: "é" },
      {
        requestName: "create",
        requestCaseName: "case",
        requestCriticality: RequestCriticality.BEST_EFFORT,
        scopedAuthToken: "scoped",
        serviceMethodName: "method",
      },
    );

    expect(answer).toEqual({ A: 1 });
    expect(requests).toMatchObject([
      {
        line: "POST /_ajax/ae/create",
        body: '{"A":"é"}',
        headers: { "content-type": "application/json;charset=UTF-8" },
      },
    ]);
    // Compares the whole set of `x-` headers, so an extra one fails the test as well.
    // `x-csrf-token` is absent because the call went out without a token.
    expect(
      Object.fromEntries(
        Object.entries(requests[0]?.headers ?? {}).filter(([name]) => name.startsWith("x-")),
      ),
    ).toEqual({
      "x-pelko-accept-prefix": "no-prefix",
      "x-pelko-active-user": "active",
      "x-pelko-analytics": "an",
      "x-pelko-api": "api",
      "x-pelko-app": "desktop",
      "x-pelko-auth": "auth",
      "x-pelko-authz": "authz",
      "x-pelko-brand": "B1",
      "x-pelko-locale": "fr",
      "x-pelko-request": "create",
      "x-pelko-request-case": "case",
      "x-pelko-request-criticality": "best_effort",
      "x-pelko-scoped-auth-token": "scoped",
      "x-pelko-service-method": "method",
      "x-pelko-user": "U1",
    });
  });

  it("lets no caller set one of the service's headers, and parses no answer to HEAD", async () => {
    const { http, origin, requests } = await startHttpService(() => ({ headers: { etag: "v1" } }));
    // Calls `sendRequest` directly, because `get`, `post` and `delete` offer no way to pass
    // headers. The mixed case of the names checks that the filter does not depend on spelling.
    const response = await http.sendRequest("HEAD", origin, {
      headers: { "X-Pelko-Auth": "forged", "X-Own": "1" },
    });

    expect(requests[0]?.headers).toHaveProperty("x-own", "1");
    expect(requests[0]?.headers).not.toHaveProperty("x-pelko-auth");
    expect([response.body, response.getResponseHeader("etag"), response.getResponseHeader("age")]).toEqual([
      {},
      "v1",
      undefined,
    ]);
  });

  it("takes renewed and withdrawn tokens from successful answers only", async () => {
    // The first answer sets both tokens, the second is a failure whose token must be ignored, and
    // the third withdraws the first token with "!". Each effect shows in the request that follows,
    // hence four requests for three replies.
    const replies: Reply[] = [
      { headers: { "x-pelko-auth": "a", "x-pelko-authz": "z" } },
      { status: 500, headers: { "x-pelko-auth": "from a failure" } },
      { headers: { "x-pelko-auth": "!" } },
    ];
    const { http, requests } = await startHttpService(() => replies.shift() ?? {});
    // One request at a time, since each must see the tokens left by the answer before it.
    // `allSettled` swallows the rejection that the 500 causes.
    for (let count = 0; count < 4; count++) await Promise.allSettled([http.get("/a")]);

    expect(requests.map(({ headers }) => [headers["x-pelko-auth"], headers["x-pelko-authz"]])).toEqual([
      [undefined, undefined],
      ["a", "z"],
      ["a", "z"],
      [undefined, "z"],
    ]);
  });

  // The last column is the header expected on the wire, where `undefined` means left out. That
  // happens only for a single cookie that matches the active user. The first row also has spaces
  // around the name and an "=" inside the value, so the value must be split off at the first "="
  // only.
  it.each([
    ["the cookie names the active user", () => "a=1; PQU = me= ", undefined],
    ["it names another", () => "PQU=other", "z"],
    ["there are two", () => "PQU=me=; PQU=me=", "z"],
    [
      "cookies cannot be read",
      () => {
        throw new Error("denied");
      },
      "z",
    ],
  ])("decides on leaving out the authorisation token when %s", async (_, readCookieString, expected) => {
    const config = { enableAuthzHeaderOmission: true, activeUserToken: "me=", authzToken: "z" };
    const { http, requests } = await startHttpService(() => ({}), config, { readCookieString });
    await http.get("/a");
    expect(requests[0]?.headers["x-pelko-authz"]).toBe(expected);
  });

  it("tells the response callback of failures too, and survives its own failure", async () => {
    // Whole seconds, because an HTTP date carries no milliseconds and the callback must receive an
    // equal `Date`.
    const date = new Date("2030-01-02T03:04:05Z");
    const onResponseCallback = vi.fn(() => {
      throw new Error("onlooker");
    });
    const { http } = await startHttpService(
      () => ({ status: 404, headers: { date: date.toUTCString() } }),
      {},
      { clock, onResponseCallback },
    );

    await expect(http.get("/a")).rejects.toThrow(Errors.HttpNotFoundError);
    // Both times equal `NOW` because the clock stands still. The exact list of calls also proves
    // that the callback ran once, although it threw.
    expect(onResponseCallback.mock.calls).toEqual([[{ date, requestStartedAtMs: NOW, receivedAtMs: NOW }]]);
  });
});

describe("failures", () => {
  // Each row holds a reply, the class it becomes and the message. The 404 repeats its status text
  // and the 422 has an `error` that is no string, so both get the standard message. The challenge
  // with status 200 lies in no error range and ends as `UnknownHttpError`. The last two rows are
  // successes without a JSON object, where "null" is valid JSON of length 4.
  it.each<[Reply, abstract new (...args: never[]) => Errors.HttpError, string]>([
    [{ status: 401, body: { error: "signed out" } }, Errors.HttpUnauthorizedError, "signed out"],
    [{ status: 404, body: { error: "not found" } }, Errors.HttpNotFoundError, "HTTP not found on: /_ajax/a"],
    [
      { status: 422, body: { error: 7 } },
      Errors.UnknownClientError,
      "HTTP unknown client error on: /_ajax/a",
    ],
    [{ status: 501 }, Errors.UnknownServerError, "HTTP not implemented on: /_ajax/a"],
    [{ status: 502, body: "<html>" }, Errors.UnknownServerError, "HTTP unknown server error on: /_ajax/a"],
    [{ status: 504 }, Errors.HttpGatewayTimeout, "HTTP gateway timeout on: /_ajax/a"],
    [
      { status: 403, headers: { "cf-mitigated": "challenge" } },
      Errors.HttpForbiddenError,
      "HTTP request challenged at Edge",
    ],
    [{ headers: { "pelko-challenge": "true" } }, Errors.UnknownHttpError, "HTTP request challenged at Edge"],
    [
      { status: 204 },
      Errors.HttpInternalServerError,
      "Failed to parse HTTP response: status=204, contentType=unknown, bodyLength=0",
    ],
    [
      { body: "null", headers: { "content-type": "a/b" } },
      Errors.HttpInternalServerError,
      "Failed to parse HTTP response: status=200, contentType=a/b, bodyLength=4",
    ],
  ])("turns %j into its error", async (reply, ErrorClass, message) => {
    // The query is there to show that it stays out of the message: no row expects `?secret=1`.
    const { http, origin } = await startHttpService(() => reply);
    const error = await http.get("/a?secret=1").catch(Errors.findHttpError);

    expect(error).toBeInstanceOf(ErrorClass);
    // The rows leave out the origin, which is known only once the server has started, so it is put
    // in here.
    expect(error).toMatchObject({
      name: ErrorClass.name,
      message: message.replace("/_ajax", `${origin}/_ajax`),
    });
  });

  it("keeps the details of a failed answer, and finds them behind wrapping errors", async () => {
    // The empty `x-request-id` must be passed over in favour of `cf-ray`. The prefix before the
    // JSON shows that failed answers are stripped of it as well.
    const { http, origin } = await startHttpService(() => ({
      status: 429,
      headers: { "x-request-id": "", "cf-ray": "ray" },
      body: `${PREFIX}{"endUserMessage":"Slow down"}`,
    }));
    const error = await http
      .get("/a?b")
      .catch((cause) => Errors.findHttpError(new Error("outer", { cause })));

    expect(error).toBeInstanceOf(Errors.HttpClientError);
    // Unlike the message, `requestUrl` keeps its query here.
    expect(error).toMatchObject({
      statusCode: 429,
      requestId: "ray",
      requestUrl: `${origin}/_ajax/a?b`,
      endUserMessage: "Slow down",
      body: { status: 429 },
    });
  });

  it("gives up on a server that never answers", async () => {
    // The promise never settles, so only the limit of 1 ms can end the request.
    const { http, origin } = await startHttpService(() => new Promise(() => {}));
    await expect(http.sendRequest("GET", origin, { timeoutMs: 1 })).rejects.toMatchObject({
      name: "HttpTimeoutError",
      statusCode: 0,
      message: "loopback: Timeout",
      requestUrl: origin,
    });
  });
});

describe("CSRF tokens", () => {
  // Token expiries are set relative to `NOW`, so the service has to read the same clock.
  const start = (respond: Responder, config = {}) => startHttpService(respond, config, { clock });

  it("fetches one token for each first path segment", async () => {
    const { http, lines } = await start(withTokens());
    // The first four calls start together and need two prefixes, "ae" and "link", so callers with
    // the same prefix must share a fetch that is still under way. The later `/ae` then finds its
    // token in the cache.
    await Promise.all([
      http.post("/ae/one"),
      http.post("/ae/two"),
      http.delete("/link?url=a"),
      http.delete("/link?url=b"),
    ]);
    await http.post("/ae");
    // Sorted, because the order in which parallel requests arrive is not fixed.
    expect(
      lines()
        .filter((line) => line.startsWith("GET"))
        .sort(),
    ).toEqual(["GET /_ajax/csrf3/ae", "GET /_ajax/csrf3/link"]);
  });

  it("renews a refused token once for all who used it, and sends the same body again", async () => {
    // The server refuses "t1" with 418 and takes any other token. Both posts go out with "t1" and
    // are refused. If each renewed the token for itself, a "t3" would show up in the list below.
    const { http, requests } = await start(
      withTokens(({ headers }) => ({ status: headers["x-csrf-token"] === "t1" ? 418 : 200 })),
    );
    await Promise.all([http.post("/ae", 1), http.post("/ae", 2)]);
    // Only the posts have a body, so the filter drops the token fetches.
    expect(
      requests
        .filter(({ body }) => body)
        .map(({ body, headers }) => `${body} ${headers["x-csrf-token"]}`)
        .sort(),
    ).toEqual(["1 t1", "1 t2", "2 t1", "2 t2"]);
  });

  it("stops after three resends", async () => {
    const { http, lines } = await start(withTokens(() => ({ status: 418 })));
    await expect(http.post("/ae")).rejects.toThrow(Errors.CsrfTokenExpiredError);
    // One first attempt and three resends make four.
    expect(lines().filter((line) => line.startsWith("POST"))).toHaveLength(4);
  });

  // A token with exactly 300,000 ms left is still used, and one millisecond less makes the service
  // fetch "t1". That new token lives for only 1 ms and is sent all the same; holding it to the
  // same limit would mean fetching without end.
  it.each([
    [300_000, "known"],
    [299_999, "t1"],
  ])("with %i ms left sends %s, however short a new token's life", async (left, expected) => {
    const csrfTokens = new Map([["ae", { token: "known", expiry: NOW + left }]]);
    const { http, requests } = await start(withTokens(undefined, 1), { csrfTokens });
    await http.post("/ae");
    expect(requests.at(-1)?.headers["x-csrf-token"]).toBe(expected);
  });

  it("sends nothing for a bad path or without a token, and forgets a failed fetch", async () => {
    // The 503 answers the first request that arrives, which is the token fetch of the first `/ae`
    // post, as the two bad paths send nothing.
    const { http, lines } = await start(vi.fn(withTokens()).mockReturnValueOnce({ status: 503 }));
    await expect(http.post("/")).rejects.toThrow("invalid argument");
    await expect(http.delete("ae")).rejects.toThrow("invalid argument");
    await expect(http.post("/ae")).rejects.toThrow(Errors.HttpServiceUnavailableError);
    // Succeeds only if the failed fetch was not kept: the second GET in the list is the new
    // attempt.
    await http.post("/ae");
    expect(lines()).toEqual(["GET /_ajax/csrf3/ae", "GET /_ajax/csrf3/ae", "POST /_ajax/ae"]);
  });
});

describe("tracing", () => {
  // Collects what the service does to a span in one flat object, which can be compared as a whole.
  // `record` returns the span, so that a name can be recorded as it is created.
  class RecordingSpan extends NoopSpan {
    readonly recorded: Record<string, unknown> = {};
    override spanContext = () => ({
      traceId: "trace",
      spanId: "span",
      traceFlags: TraceFlags.SAMPLED,
      rv: "a",
      th: "b",
    });
    override isSampled = () => true;
    override setAttribute = (key = "", value?: unknown) => this.record(key, value);
    override setStatus = (status?: SpanStatus) => this.record("status", status);
    override end = () => {
      this.record("ended", true);
      return new NoopSpan().end();
    };

    record(key: string, value: unknown): this {
      this.recorded[key] = value;
      return this;
    }
  }

  // Without interaction telemetry the spans come from `tracer` under the plain name; with it they
  // come from `startHttpRequestSpan`, and the method goes in front. The token fetch adds ".csrf"
  // to the caller's name in both cases.
  it.each([
    [false, ["save.csrf", "save"]],
    [true, ["GET.save.csrf", "POST.save"]],
  ])(
    "traces the token fetch and the request (interaction telemetry: %s)",
    async (enableTelemetrySdkTracing, names) => {
      const spans: Record<string, unknown>[] = [];
      const startSpan = (name: string) => {
        const span = new RecordingSpan().record("name", name);
        // Stored when the span starts, so the list is in starting order. The object is filled in
        // later, while the request runs.
        spans.push(span.recorded);
        return span;
      };
      const { http, requests } = await startHttpService(
        withTokens(() => ({ status: 409 })),
        { enableTelemetrySdkTracing },
        {
          clock,
          tracer: { startSpan },
          startHttpRequestSpan: ({ name }) => startSpan(name),
        },
      );
      await expect(http.post("/doc", {}, { tracing: { spanName: "save" } })).rejects.toThrow(
        Errors.HttpConflictError,
      );

      // The token fetch is request 0 and the POST is request 1. The final "01" in the parent
      // header is the sampled flag.
      expect(requests[1]?.headers).toMatchObject({
        "x-pelko-traceparent": "00-trace-span-01",
        "x-pelko-tracestate": "ot=rv:a;th:b",
      });
      // The fetch succeeds and gets no error status, while the 409 marks only the span of the
      // POST. Both must have ended.
      expect(spans).toEqual([
        { name: names[0], "http.method": "GET", "http.phase": "csrf", "http.status_code": 200, ended: true },
        {
          name: names[1],
          "http.method": "POST",
          "http.phase": "request",
          "http.status_code": 409,
          "http.error_type": "http_service_error",
          status: SpanStatus.ERROR,
          ended: true,
        },
      ]);
    },
  );
});
