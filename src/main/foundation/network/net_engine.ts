/*
 * Carries the HTTP services' requests over Electron's `net`. requestText puts sendRequest under
 * limitTime, which supplies the time-out signal and a callback for the moment an answer arrives.
 * sendRequest wires the request's events to one promise, and readResponse collects the body.
 * Several events may try to settle that promise; the first one wins.
 */
import type { IncomingMessage, Net } from "electron";
import { checkArgument } from "#base/preconditions.ts";
import {
  type EngineRequest,
  type EngineResponse,
  type HttpEngine,
  headersToSend,
  limitTime,
  NetworkRequestError,
} from "#services/http/engine.ts";

/** Sends through Chromium's network stack, and so with the cookies and the proxy settings of the tabs. */
export class NetEngine implements HttpEngine {
  constructor(private readonly deps: { net: Pick<Net, "request"> }) {}

  requestText(request: EngineRequest): Promise<EngineResponse> {
    return limitTime(request, "NetEngine", (...limit) => this.sendRequest(request, ...limit));
  }

  async requestBlob(): Promise<never> {
    throw new Error("NetEngine does not support non-'text' response type.");
  }

  private sendRequest(
    request: EngineRequest,
    timedOut: AbortSignal,
    onAnswer: () => void,
  ): Promise<EngineResponse> {
    // A check that throws in here rejects the promise, so callers see an unsupported request as a
    // failed one. The checks stand before the call to `net`, so nothing has been sent by then.
    return new Promise((resolve, reject) => {
      const { url, method, body = "" } = request;
      checkArgument(!request.onUploadProgress, "NetEngine does not support upload progress.");
      checkArgument(
        typeof body === "string",
        "NetEngine does not support 'FormData' or 'Blob' request body value.",
      );

      const outgoing = this.deps.net.request({
        url,
        method,
        protocol: "https:",
        useSessionCookies: true,
        ...(request.withCredentials && { credentials: "include" }),
      });
      for (const [name, value] of headersToSend(request)) outgoing.setHeader(name, value);

      outgoing.on("response", (response) => {
        // Called when the status and headers are there, before the body is read. A time-out held
        // back for an upload can abort from here on.
        onAnswer();
        readResponse(response).then(resolve, reject);
      });
      outgoing.on("abort", () => reject(new Error("NetEngine request aborted.")));
      // Chromium's own failures, such as "net::ERR_FAILED", become NetworkRequestError; any other
      // error is passed on unchanged.
      outgoing.on("error", (error) =>
        reject(error.message.startsWith("net::ERR_") ? new NetworkRequestError(error.message) : error),
      );
      timedOut.addEventListener("abort", () => outgoing.abort());
      if (body) outgoing.write(body);
      outgoing.end();
    });
  }
}

function readResponse(response: IncomingMessage): Promise<EngineResponse> {
  return new Promise((resolve, reject) => {
    const chunks: Buffer[] = [];
    response.on("aborted", () => reject(new Error("NetEngine response aborted.")));
    response.on("error", reject);
    response.on("data", (chunk) => chunks.push(chunk));
    // The chunks are joined before decoding, because a character's bytes may be split between two
    // of them.
    response.on("end", () =>
      resolve({
        status: response.statusCode,
        body: Buffer.concat(chunks).toString("utf8"),
        getResponseHeader(name) {
          const value = response.headers[name.toLowerCase()];
          return Array.isArray(value) ? null : value;
        },
      }),
    );
  });
}
