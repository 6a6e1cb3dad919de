/*
 * Answers requests for the application's own schemes over HTTP on a loopback port. The server
 * callback cuts a request's address into prefix, scheme address and query, and serve writes the
 * outcome with CORS headers. Anything but a preflight goes on to answer, which asks the web
 * request hooks first and then the scheme's handler. Bodies sent piecewise arrive as requests of
 * their own and meet the main request in one StreamedBodies that the whole server shares.
 */
import { randomUUID } from "node:crypto";
import { once } from "node:events";
import { createServer, type IncomingMessage, type ServerResponse } from "node:http";
import { buffer } from "node:stream/consumers";
import { pipeline } from "node:stream/promises";
import { checkState } from "#base/preconditions.ts";
import { privilegedSchemes, schemeHandlers } from "./protocol.ts";
import { StreamedBodies } from "./streamed_bodies.ts";
import type { WebRequest } from "./web_request.ts";

/** Electron reads any body but a stream whole, and hands it over as one chunk. */
function readWhole(incoming: IncomingMessage): ReadableStream<Uint8Array> | null {
  // A missing length counts as 0. A GET thus gets null, which it needs: Request throws when a GET
  // comes with a body.
  if (Number(incoming.headers["content-length"] ?? 0) === 0) return null;
  return new ReadableStream({
    async pull(controller) {
      controller.enqueue(await buffer(incoming));
      controller.close();
    },
  });
}

async function answer(
  address: string,
  incoming: IncomingMessage,
  body: ReadableStream<Uint8Array> | null,
  hooks: WebRequest,
): Promise<Response> {
  const url = new URL(address);
  const scheme = url.protocol.slice(0, -1);
  if (privilegedSchemes.get(scheme)?.standard) url.pathname ||= "/";
  const entry = schemeHandlers.get(scheme);
  const {
    method = "GET",
    headers: { "content-length": _addedByTheNetwork, ...received },
  } = incoming;
  const initiatorOrigin = received.origin === "null" ? "file://" : received.origin;
  const sent = Object.fromEntries(Object.entries(received).map(([name, value]) => [name, String(value)]));
  // An intercepted scheme skips the hooks here. One without a handler still passes through them
  // before it is refused.
  const headers = entry?.isIntercepted
    ? sent
    : await hooks.filterRequest({ url: url.href, method, resourceType: "xhr", initiatorOrigin }, sent);
  // An error response has status 0, which could not be written out; serve turns it into a throw by
  // its type.
  if (!entry || !headers) return Response.error();

  // Request accepts a stream as its body only with duplex "half".
  const init = { method, headers, body, duplex: "half" };
  return entry.handler(Object.assign(new Request(url, init), { initiatorOrigin }));
}

async function serve(
  incoming: IncomingMessage,
  outgoing: ServerResponse,
  respond: () => Promise<Response>,
): Promise<void> {
  // The origin is echoed because browsers refuse "*" for requests with credentials.
  const cors = {
    "access-control-allow-origin": incoming.headers.origin ?? "*",
    "access-control-allow-credentials": "true",
    "access-control-allow-methods": incoming.headers["access-control-request-method"] ?? "",
    "access-control-allow-headers": incoming.headers["access-control-request-headers"] ?? "",
    "access-control-max-age": "600",
    "cache-control": "no-store",
  };
  const response = incoming.method === "OPTIONS" ? new Response() : await respond();
  checkState(response.type !== "error", "{} was refused or has no handler", incoming.url);
  const headers = Object.fromEntries(response.headers);
  // The CORS values come last so that they win over a handler's own headers of the same names.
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
  const streamedBodies = new StreamedBodies();
  const server = createServer((incoming, outgoing) => {
    if (!incoming.url?.startsWith(prefix)) {
      outgoing.writeHead(404).end();
      return;
    }
    // The scheme address must arrive percent-encoded, since a bare "?" in it would start the
    // query.
    const [address = "", query] = incoming.url.slice(prefix.length).split("?");
    const { body: bodyId, piece: pieceOf } = Object.fromEntries(new URLSearchParams(query));
    const respond = async () => {
      if (pieceOf) return streamedBodies.append(pieceOf, incoming).then(() => new Response());
      const body = bodyId ? streamedBodies.read(bodyId, outgoing) : readWhole(incoming);
      return answer(decodeURIComponent(address), incoming, body, hooks);
    };
    // The page sees any failure as a network error.
    serve(incoming, outgoing, respond).catch((error) => {
      console.error(error);
      outgoing.destroy();
    });
  });
  // Port 0 lets the system choose, so the port is known only once the server listens.
  await once(server.listen(0, "127.0.0.1"), "listening");
  const address = server.address();
  checkState(typeof address === "object" && address !== null);
  return `http://127.0.0.1:${address.port}${prefix}`;
}
