import type { OutgoingHttpHeaders } from "node:http";
import type { ServiceRequest } from "./request.ts";

export interface Reply {
  readonly status?: number;
  readonly headers?: OutgoingHttpHeaders;
  /** An iterable is sent piece by piece; if it throws, the connection breaks off in mid-answer. */
  readonly body?: string | Uint8Array | AsyncIterable<string | Uint8Array>;
}

const JSON_TYPE = "application/json; charset=utf-8";
/** Makes an answer useless to a foreign page that includes it as a script. */
const ANTI_HIJACKING_PREFIX = `'"])}while(1);</x>//`;

export function content(type: string, body: Reply["body"], headers?: OutgoingHttpHeaders): Reply {
  return { headers: { "content-type": type, ...headers }, body };
}

/** A file that stops half way until the promise is kept, or until an outage breaks it off. */
export function stalledFile(name: string, whenToGoOn = new Promise<void>(() => {})): Reply {
  async function* body() {
    // With fewer bytes the browser goes on waiting, to see what kind of file it is.
    yield "What has arrived, ";
    await whenToGoOn;
    yield "and the rest";
  }
  return content("application/octet-stream", body(), {
    "content-disposition": `attachment; filename="${name}"`,
  });
}

export function json(value: unknown, headers?: OutgoingHttpHeaders): Reply {
  return content(JSON_TYPE, JSON.stringify(value), headers);
}

export function html(markup: string, headers?: OutgoingHttpHeaders): Reply {
  return content("text/html; charset=utf-8", markup, headers);
}

export function redirect(location: string, headers?: OutgoingHttpHeaders): Reply {
  return { status: 302, headers: { location, ...headers } };
}

export function failure(status: number, error = `The service answered with status ${status}.`): Reply {
  return { ...json({ error }), status };
}

/** Adds what every answer carries, failures included: CORS, and the API's prefix unless it was declined. */
export function finishReply({ url, headers: asked }: ServiceRequest, reply: Reply): Reply {
  const isPrefixed =
    url.pathname.startsWith("/_ajax/") &&
    reply.headers?.["content-type"] === JSON_TYPE &&
    asked["x-pelko-accept-prefix"] !== "no-prefix";
  const headers = { "cache-control": "no-store", ...reply.headers };
  return {
    status: reply.status,
    headers: {
      "access-control-allow-origin": asked.origin ?? "*",
      "access-control-allow-credentials": "true",
      "access-control-expose-headers": ["date", ...Object.keys(headers)].join(),
      vary: "origin",
      ...headers,
    },
    body: isPrefixed ? `${ANTI_HIJACKING_PREFIX}${reply.body}` : reply.body,
  };
}

export function preflight({ headers }: ServiceRequest): Reply {
  return {
    status: 204,
    headers: {
      "access-control-allow-methods": headers["access-control-request-method"] ?? "",
      "access-control-allow-headers": headers["access-control-request-headers"] ?? "",
      "access-control-max-age": "600",
    },
  };
}
