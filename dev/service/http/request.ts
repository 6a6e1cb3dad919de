import type { IncomingHttpHeaders, IncomingMessage } from "node:http";
import { buffer } from "node:stream/consumers";
import { gunzipSync } from "node:zlib";

export interface ServiceRequest {
  readonly method: string;
  /** The address as the client knows it, such as `https://www.pelko.example/_online?1`. */
  readonly url: URL;
  readonly headers: IncomingHttpHeaders;
  readonly cookies: Readonly<Record<string, string>>;
  /** Unpacked, if it came compressed. */
  readonly body: Buffer;
  /** The parsed body, when the request says that it is JSON. */
  readonly json: unknown;
}

export async function readRequest(message: IncomingMessage): Promise<ServiceRequest> {
  const { method = "GET", url = "/", headers } = message;
  const sent = await buffer(message);
  const body = headers["content-encoding"] === "gzip" ? gunzipSync(sent) : sent;
  const isJson = body.length > 0 && headers["content-type"]?.includes("json");
  return {
    method,
    url: new URL(`https://${headers.host}${url}`),
    headers,
    cookies: parseCookies(headers.cookie ?? ""),
    body,
    json: isJson ? JSON.parse(body.toString()) : undefined,
  };
}

/** The member of a JSON value under a key, if the value is an object that has it. */
export function member(value: unknown, key: string): unknown {
  return typeof value === "object" && value !== null ? Reflect.get(value, key) : undefined;
}

function parseCookies(header: string): Record<string, string> {
  const pairs = header.matchAll(/([^=;\s]+)=([^;]*)/g);
  return Object.fromEntries(pairs.map(([, name, value]) => [name, value]));
}
