import { withTimeout } from "#base/async/timers.ts";

/** A name without a value is not sent. */
export type RequestHeaders = Readonly<Record<string, string | null | undefined>>;

export interface UploadProgress {
  readonly loaded: number;
  readonly total: number;
}

export interface EngineRequest {
  readonly method: string;
  readonly url: string;
  readonly headers?: RequestHeaders;
  readonly body?: string | Blob | FormData;
  readonly withCredentials?: boolean;
  /** In milliseconds. Without one there is no limit. */
  readonly timeout?: number;
  readonly onUploadProgress?: (progress: UploadProgress) => void;
  /** Honoured by the engines of pages only. */
  readonly signal?: AbortSignal;
}

export interface EngineResponse<Body = string> {
  readonly status: number;
  readonly body: Body;
  getResponseHeader(name: string): string | null | undefined;
}

/** Performs one exchange. It resolves for every status and rejects only when no whole answer arrives. */
export interface HttpEngine {
  requestText(request: EngineRequest): Promise<EngineResponse>;
  requestBlob(request: EngineRequest): Promise<EngineResponse<Blob>>;
}

export class TimeoutError extends Error {
  override readonly name = "TimeoutError";

  constructor(engineLabel: string) {
    super(`${engineLabel}: Timeout`);
  }
}

/** The network is down or the server out of reach: something to try again later, and nothing to report. */
export class NetworkRequestError extends Error {
  constructor(stackMessage: string) {
    super(`HTTP failed to issue request due to network error: ${stackMessage})`);
  }
}

export function headersToSend({ headers = {} }: EngineRequest): [name: string, value: string][] {
  return Object.entries(headers).flatMap(([name, value]) => (value == null ? [] : [[name, value]]));
}

/**
 * Runs an exchange, which fails once its time is up. A request without a body is then aborted. One with a body goes on
 * until `onAnswer` is called: aborted sooner, whatever takes long to send would never arrive, however often it is sent.
 */
export function limitTime<T>(
  { body, timeout }: EngineRequest,
  engineLabel: string,
  exchange: (signal: AbortSignal, onAnswer: () => void) => Promise<T>,
): Promise<T> {
  const controller = new AbortController();
  const answer = Promise.withResolvers<void>();
  if (!body) answer.resolve();
  const outcome = exchange(controller.signal, answer.resolve);
  if (timeout === undefined) return outcome;
  return withTimeout(outcome, timeout, () => {
    throw new TimeoutError(engineLabel);
  }).catch((error) => {
    if (error instanceof TimeoutError) void answer.promise.then(() => controller.abort(error));
    throw error;
  });
}
