type Body = string | ArrayBuffer;

/** As much of `fetch` as posting spans needs. */
export type SpanFetch = (
  url: string,
  init: { method: "POST"; headers: Record<string, string>; body: Body; priority: "low"; signal: AbortSignal },
) => Promise<Pick<Response, "ok" | "status">>;

export interface SpanDestination {
  readonly fetch: SpanFetch;
  readonly url: string;
  readonly timeoutMillis: number;
}

/** Posts an encoded payload behind all other traffic. At the time limit it rejects with a "TimeoutError". */
export function postSpans(
  { fetch, url, timeoutMillis }: SpanDestination,
  { body, contentEncoding }: { body: Body; contentEncoding?: string },
): Promise<Pick<Response, "ok" | "status">> {
  return fetch(url, {
    method: "POST",
    headers: {
      Accept: "application/json",
      "Content-Type": "application/json",
      ...(contentEncoding && { "Content-Encoding": contentEncoding }),
    },
    body,
    priority: "low",
    signal: AbortSignal.timeout(timeoutMillis),
  });
}
