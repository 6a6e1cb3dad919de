/*
 * Runs a real HTTP server on the loopback interface for the length of one test and, if wanted,
 * builds an HTTP service whose engine reaches it through fetch. A request is read in full,
 * recorded, and then handed to the test's responder, whose reply is written back. Call these
 * functions while a test is running, since the server's shutdown is registered with that test.
 */
import { once } from "node:events";
import { createServer, type IncomingHttpHeaders, type OutgoingHttpHeaders } from "node:http";
import { text } from "node:stream/consumers";
import { onTestFinished } from "vitest";
import { isObject } from "#base/guards.ts";
import { checkState } from "#base/preconditions.ts";
import { HttpClientConfig } from "#schemas/bootstrap/http_client_config.ts";
import type { HttpServiceDeps } from "../base_http_service.ts";
import { headersToSend, limitTime } from "../engine.ts";
import { createHttpService } from "../http_service.ts";

export interface ReceivedRequest {
  /** The method and the path with its query, as in "GET /_ajax/env/v2". */
  line: string;
  headers: IncomingHttpHeaders;
  body: string;
}

export interface Reply {
  status?: number;
  headers?: OutgoingHttpHeaders;
  /** A text is sent as it is, anything else as JSON. */
  body?: unknown;
}

export type Responder = (request: ReceivedRequest) => Reply | Promise<Reply>;

/** A real server that lives as long as the running test. */
export async function startLoopbackServer(respond: Responder) {
  const requests: ReceivedRequest[] = [];
  const server = createServer(async (incoming, outgoing) => {
    const request = {
      line: `${incoming.method} ${incoming.url}`,
      headers: incoming.headers,
      body: await text(incoming),
    };
    // Recorded before the responder runs, so a test can see the request while its reply is still
    // pending.
    requests.push(request);
    // The defaults replace only undefined: a reply without a body sends "{}", but a null body
    // sends "null".
    const { status = 200, headers, body = {} } = await respond(request);
    outgoing.writeHead(status, headers).end(typeof body === "string" ? body : JSON.stringify(body));
  });
  // Port 0 lets the system pick a free port, which is known only once the server listens.
  await once(server.listen(0, "127.0.0.1"), "listening");
  // Closing alone would wait for connections that fetch keeps alive, so they are dropped as well.
  onTestFinished(() => server.close().closeAllConnections());

  const address = server.address();
  checkState(isObject(address));
  return {
    origin: `http://127.0.0.1:${address.port}`,
    requests,
    lines: () => requests.map(({ line }) => line),
  };
}

/** A loopback server, and the real client pointed at it. */
export async function startHttpService(
  respond: Responder,
  config: Partial<HttpClientConfig> = {},
  deps: Partial<HttpServiceDeps> = {},
) {
  const server = await startLoopbackServer(respond);
  // The test's config and deps are spread last, so they can replace the server root and even the
  // engine.
  const http = createHttpService({
    config: HttpClientConfig.create({ serverRoot: server.origin, ...config }),
    engine: {
      requestText(request) {
        const exchange = (signal: AbortSignal) =>
          fetch(request.url, { ...request, signal, headers: headersToSend(request) }).then(
            async (response) => ({
              status: response.status,
              body: await response.text(),
              getResponseHeader: (name: string) => response.headers.get(name),
            }),
          );
        return limitTime(request, "loopback", exchange);
      },
    },
    ...deps,
  });
  return { ...server, http };
}
