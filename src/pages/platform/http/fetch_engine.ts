import { notNull } from "#base/guards.ts";
import { checkArgument } from "#base/preconditions.ts";
import {
  type EngineRequest,
  type EngineResponse,
  type HttpEngine,
  headersToSend,
  limitTime,
} from "#services/http/engine.ts";

type Fetch = (url: string, init: RequestInit) => Promise<Response>;

export function createFetchEngine(send: Fetch = (url, init) => fetch(url, init)): FetchEngine {
  return new FetchEngine(send);
}

export class FetchEngine implements HttpEngine {
  constructor(private readonly send: Fetch) {}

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
    checkArgument(
      !request.onUploadProgress,
      "FetchEngine does not support upload progress, use XHREngine instead.",
    );
    // The platform's `fetch` refuses to run as a method of anything but the window.
    const { send } = this;
    return limitTime(request, "fetchEngine", async (timedOut, onAnswer) => {
      const response = await send(request.url, {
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
