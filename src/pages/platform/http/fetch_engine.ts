/*
 * Sends requests with the platform's `fetch` and answers with the status, the body already read
 * and a header lookup. The public methods differ only in the body reader that they pass to
 * `sendRequest`, which runs the exchange under `limitTime`.
 */
import { notNull } from "#base/guards.ts";
import { checkArgument } from "#base/preconditions.ts";
import {
  type EngineRequest,
  type EngineResponse,
  type HttpEngine,
  headersToSend,
  limitTime,
} from "#services/http/engine.ts";

export function createFetchEngine(): FetchEngine {
  return new FetchEngine();
}

export class FetchEngine implements HttpEngine {
  requestText(request: EngineRequest): Promise<EngineResponse> {
    return this.sendRequest(request, (response) => response.text());
  }

  requestBlob(request: EngineRequest): Promise<EngineResponse<Blob>> {
    return this.sendRequest(request, (response) => response.blob());
  }

  private sendRequest<Body>(
    request: EngineRequest,
    readBody: (response: Response) => Promise<Body>,
  ): Promise<EngineResponse<Body>> {
    // None of these methods is async, so a throw here reaches the caller directly and not as a
    // rejected promise.
    checkArgument(
      !request.onUploadProgress,
      "FetchEngine does not support upload progress, use XHREngine instead.",
    );
    return limitTime(request, "fetchEngine", async (timedOut, onAnswer) => {
      // Whichever signal fires first ends the exchange, including the reading of the body. The
      // request's own signal is optional, and `AbortSignal.any` accepts no gaps.
      const response = await fetch(request.url, {
        method: request.method,
        headers: headersToSend(request),
        body: request.body,
        credentials: request.withCredentials ? "include" : "omit",
        signal: AbortSignal.any([timedOut, request.signal].filter(notNull)),
      });
      onAnswer();
      return {
        status: response.status,
        body: await readBody(response),
        getResponseHeader: (name) => response.headers.get(name),
      };
    });
  }
}
