import { randomUUID } from "node:crypto";
import { once } from "node:events";
import { createServer, type IncomingMessage, type ServerResponse } from "node:http";
import { pipeline } from "node:stream/promises";
import { checkState } from "#base/preconditions.ts";
import { toWebStream } from "../net/web_stream.ts";
import { privilegedSchemes, schemeHandlers } from "./protocol.ts";
import type { WebRequest } from "./web_request.ts";

async function answer(address: string, incoming: IncomingMessage, hooks: WebRequest): Promise<Response> {
  const url = new URL(address);
  const scheme = url.protocol.slice(0, -1);
  if (privilegedSchemes.get(scheme)?.standard) url.pathname ||= "/";
  const entry = schemeHandlers.get(scheme);
  const {
    method = "GET",
    headers: { origin, "content-length": length = "0" },
  } = incoming;
  const initiatorOrigin = origin === "null" ? "file://" : origin;
  const sent = Object.fromEntries(
    Object.entries(incoming.headers).map(([name, value]) => [name, String(value)]),
  );
  const headers = entry?.isIntercepted
    ? sent
    : await hooks.filterRequest({ url: url.href, method, resourceType: "xhr", initiatorOrigin }, sent);
  if (!entry || !headers) return Response.error();

  const init = { method, headers, body: length === "0" ? null : toWebStream(incoming), duplex: "half" };
  return entry.handler(Object.assign(new Request(url, init), { initiatorOrigin }));
}

async function serve(
  address: string,
  incoming: IncomingMessage,
  outgoing: ServerResponse,
  hooks: WebRequest,
): Promise<void> {
  const cors = {
    "access-control-allow-origin": incoming.headers.origin ?? "*",
    "access-control-allow-credentials": "true",
    "access-control-allow-methods": incoming.headers["access-control-request-method"] ?? "",
    "access-control-allow-headers": incoming.headers["access-control-request-headers"] ?? "",
    "cache-control": "no-store",
  };
  const response = incoming.method === "OPTIONS" ? new Response() : await answer(address, incoming, hooks);
  checkState(response.type !== "error", "{} was refused or has no handler", address);
  const headers = Object.fromEntries(response.headers);
  outgoing.writeHead(response.status, response.statusText || undefined, {
    ...headers,
    ...cors,
    "access-control-expose-headers": Object.keys(headers).join(),
  });
  await pipeline(response.body ?? [], outgoing);
}

/** Serves the application's own schemes on a loopback port. Gives the start of its addresses. */
export async function openSchemeGateway(hooks: WebRequest): Promise<string> {
  const prefix = `/${randomUUID()}/`;
  const server = createServer((incoming, outgoing) => {
    if (!incoming.url?.startsWith(prefix)) {
      outgoing.writeHead(404).end();
      return;
    }
    // The page sees any failure as a network error.
    serve(decodeURIComponent(incoming.url.slice(prefix.length)), incoming, outgoing, hooks).catch((error) => {
      console.error(error);
      outgoing.destroy();
    });
  });
  await once(server.listen(0, "127.0.0.1"), "listening");
  const address = server.address();
  checkState(typeof address === "object" && address !== null);
  return `http://127.0.0.1:${address.port}${prefix}`;
}
