/*
 * Describes the two shapes of method that the registry can run, told apart by their type tag, with
 * the payload conversions kept separate from the handler.
 */
import type { Observable } from "rxjs";

export enum ServiceMethodType {
  CHANNEL = 1,
  EXEC,
}

export interface ExecMethodDefinition {
  readonly type: ServiceMethodType.EXEC;
  readonly methodName: string;
  deserializeRequest(payload: unknown): unknown;
  serializeResponse(response: unknown): object;
  /**
   * May return a promise, which the registry awaits before it serializes the response.
   */
  methodHandler(request: unknown): unknown;
}

export interface ChannelMethodDefinition {
  readonly type: ServiceMethodType.CHANNEL;
  readonly methodName: string;
  deserializeInitialRequest(payload: object): unknown;
  deserializeInboundPayload(payload: object): unknown;
  serializeOutboundPayload(message: unknown): object;
  /**
   * Has to return its stream at once, since the registry does not await it.
   */
  methodHandler(request: unknown, inbound: Observable<unknown>): Observable<unknown>;
}

export type ServiceMethodDefinition = ExecMethodDefinition | ChannelMethodDefinition;

/** A service as the registry sees it: handlers, and the conversions between their messages and payloads. */
export interface ServiceDescriptor {
  readonly serviceName: string;
  readonly methods: readonly ServiceMethodDefinition[];
}
