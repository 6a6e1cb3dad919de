/*
 * Answers the application's web requests in Node. A fetch becomes a standard Request, which is
 * read from disk if its address is a file and otherwise goes through the exchange with the default
 * session. The Node response then becomes a web Response whose body is pulled as the caller reads
 * it.
 */
import { fileURLToPath } from "node:url";
import { checkState } from "#base/preconditions.ts";
import { checkReady } from "../app/life_cycle.ts";
import { fileResponse } from "../session/protocol.ts";
import { session } from "../session/session.ts";
import { settings } from "../settings.ts";
import { ClientRequest } from "./client_request.ts";
import { toNetError } from "./errors.ts";
import { exchange } from "./transport.ts";
import { toWebStream } from "./web_stream.ts";

/**
 * The Response constructor throws if one of these comes with a body, even an empty stream.
 */
const STATUSES_WITHOUT_BODY = [204, 205, 304];

async function fetchWithSession(input: string | Request, init?: RequestInit): Promise<Response> {
  checkReady("net");
  const request = new Request(input, init);
  const { url, method, signal } = request;
  if (url.startsWith("file:"))
    return fileResponse(fileURLToPath(url)).catch(() => Promise.reject(toNetError({ code: "ENOENT" })));
  // The body is read whole first, so that a 307 redirect can send the same bytes again.
  const { response } = await exchange({
    session: session.defaultSession,
    url,
    method,
    signal,
    headers: Object.fromEntries(request.headers),
    body: request.body ? Buffer.from(await request.arrayBuffer()) : undefined,
    withCookies: request.credentials !== "omit",
    // Modes "manual" and "error" both end the fetch here.
    onRedirect: () => checkState(request.redirect === "follow", "Redirect was cancelled"),
  }).catch((error) => Promise.reject(signal.aborted ? signal.reason : error));
  const { statusCode: status = 200, statusMessage: statusText, headersDistinct } = response;
  // Two set-cookie headers stay two pairs instead of being joined.
  const headers = Object.entries(headersDistinct).flatMap(([name, values = []]) =>
    values.map((value): [string, string] => [name, value]),
  );
  return new Response(STATUSES_WITHOUT_BODY.includes(status) ? null : toWebStream(response), {
    status,
    statusText,
    headers,
  });
}

export const net = {
  request: (options: Electron.ClientRequestConstructorOptions | string) => new ClientRequest(options),
  fetch: fetchWithSession,
  isOnline: () => settings.system.online,
  get online() {
    return settings.system.online;
  },
};
