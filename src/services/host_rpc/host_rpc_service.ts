import type { Observable, Subject } from "rxjs";

export interface ExecOptions {
  /** A W3C "traceparent", under which the server may continue the caller's trace. */
  traceContext?: string;
}

/** What clients need of a bridge. Payloads are messages in their JSON form. */
export interface HostRpcService {
  exec(serviceName: string, methodName: string, payload: object, options?: ExecOptions): Promise<object>;
  /** Sends what `outbound` emits, and answers with the peer's payloads. Absent where streams are. */
  readonly requestChannel?: (
    serviceName: string,
    methodName: string,
    initialPayload: object,
    outbound: Observable<object>,
  ) => Observable<object>;
}

/** The `Subject` of RxJS. It is handed in, so that a page without channels need not ship it. */
export type StreamLibrary = new <T>() => Subject<T>;
