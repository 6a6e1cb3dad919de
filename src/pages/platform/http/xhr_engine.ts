/*
 * Sends requests over XMLHttpRequest and turns its events into one promise. In `sendRequest` the
 * load, error and timeout events, the caller's signal and a watchdog compete to settle `loaded`,
 * and the first one wins. Whatever the outcome, the listeners and the watchdog are removed at the
 * end.
 */
import { startTimeout } from "#base/async/timers.ts";
import {
  type EngineRequest,
  type EngineResponse,
  type HttpEngine,
  headersToSend,
  TimeoutError,
} from "#services/http/engine.ts";

/** How long after the time-out we step in ourselves, should the request never report it. */
const WATCHDOG_GRACE_MS = 1000;

/** The engine that can report the progress of an upload. */
export class XHREngine implements HttpEngine {
  requestText(request: EngineRequest): Promise<EngineResponse> {
    return this.sendRequest(request, "text");
  }

  requestBlob(request: EngineRequest): Promise<EngineResponse<Blob>> {
    return this.sendRequest(request, "blob");
  }

  private async sendRequest<Body>(
    request: EngineRequest,
    responseType: "text" | "blob",
  ): Promise<EngineResponse<Body>> {
    const { signal, timeout = 0, onUploadProgress } = request;
    // A signal that has already fired will not fire again, so the listener below would miss it.
    signal?.throwIfAborted();

    const xhr = new XMLHttpRequest();
    const loaded = Promise.withResolvers<unknown>();
    // Made here, so that their stacks name the caller and not an event handler.
    const networkError = new Error("xhr internal error");
    const timeoutError = new TimeoutError("xhrEngine");
    // `abort` fires none of the load, error and timeout events, so the promise has to be rejected
    // by hand.
    const giveUp = (reason: unknown) => {
      loaded.reject(reason);
      xhr.abort();
    };

    // One abort of this controller removes all the listeners, also the one on the caller's signal,
    // which may outlive the request.
    const exchange = new AbortController();
    const untilSettled = { signal: exchange.signal };
    xhr.addEventListener("load", loaded.resolve, untilSettled);
    xhr.addEventListener("error", () => loaded.reject(networkError), untilSettled);
    xhr.addEventListener("timeout", () => loaded.reject(timeoutError), untilSettled);
    signal?.addEventListener("abort", () => giveUp(signal.reason), untilSettled);
    // Has to be in place before `send`, which notes whether the upload has listeners.
    if (onUploadProgress) xhr.upload.addEventListener("progress", onUploadProgress, untilSettled);
    // A timeout of 0 means no limit, so there is no watchdog either. With 5000 it steps in at
    // 6000.
    const cancelWatchdog =
      timeout > 0 ? startTimeout(() => giveUp(timeoutError), timeout + WATCHDOG_GRACE_MS) : undefined;

    try {
      xhr.open(request.method, request.url);
      xhr.responseType = responseType;
      xhr.timeout = timeout;
      xhr.withCredentials = request.withCredentials ?? false;
      // `setRequestHeader` throws unless it runs after `open` and before `send`.
      for (const [name, value] of headersToSend(request)) xhr.setRequestHeader(name, value);
      xhr.send(request.body);
      await loaded.promise;
      return {
        status: xhr.status,
        body: xhr.response,
        getResponseHeader: (name) => xhr.getResponseHeader(name),
      };
    } finally {
      exchange.abort();
      cancelWatchdog?.();
    }
  }
}
