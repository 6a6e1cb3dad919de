import type { Observable, Subject } from "rxjs";
import { uuidV4 } from "#base/ids.ts";
import {
  ChannelErrorCode,
  type ChannelMessage,
  ChannelSource,
  DATA_PROPERTY_NAME,
  type Envelope,
  ExecErrorType2,
  type MessageBusMessage,
  type MethodCall,
} from "#schemas/bridge/envelopes.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import { BridgeGoneError, ExecError } from "../errors.ts";
import type { ExecOptions } from "../host_rpc_service.ts";
import { ChannelTable, CLIENT_ROLE } from "./channels.ts";
import { getMessageData, MissingMessageDataError } from "./payloads.ts";

/** Why a peer will answer nothing more of what it was asked. */
export type ResetReason = "replaced" | "destroyed";

interface Pending<Request, Response> {
  readonly req: Request;
  resolve(response: Response, raw: unknown): void;
  reject(error: unknown): void;
}

/** The requests of one kind that await their answers, by id. */
class PendingTable<Request extends { id: string }, Response extends { requestId: string }> {
  readonly entries = new Map<string, Pending<Request, Response>>();

  /** Keeps the entry until its answer, unless it can't be posted. */
  send(entry: Pending<Request, Response>, post: () => void): void {
    this.entries.set(entry.req.id, entry);
    try {
      post();
    } catch (error) {
      this.entries.delete(entry.req.id);
      entry.reject(error);
    }
  }

  /** Answers whether the request was pending. */
  resolve(response: Response, raw: unknown): boolean {
    const entry = this.entries.get(response.requestId);
    if (!entry) return false;
    this.entries.delete(response.requestId);
    entry.resolve(response, raw);
    return true;
  }

  takeAll(): Pending<Request, Response>[] {
    const entries = [...this.entries.values()];
    this.entries.clear();
    return entries;
  }
}

/** The client side of a bridge: the requests that it has sent, and the channels that it has opened. */
export class OutgoingRequests {
  private readonly calls = new PendingTable<Envelope<"EXEC_REQUEST">, Envelope<"EXEC_RESPONSE">>();
  private readonly openings = new PendingTable<
    Envelope<"CREATE_CHANNEL_REQUEST">,
    Envelope<"CREATE_CHANNEL_RESPONSE">
  >();
  private readonly healthchecks = new PendingTable<
    Envelope<"HEALTHCHECK_REQUEST">,
    Envelope<"HEALTHCHECK_RESPONSE">
  >();
  private readonly channels: ChannelTable;

  constructor(
    private readonly deps: {
      errorService: Pick<ErrorService, "errorException">;
      post(message: MessageBusMessage, payload?: object, origin?: MethodCall): void;
    },
  ) {
    this.channels = new ChannelTable({ role: CLIENT_ROLE, errorService: deps.errorService });
  }

  /** Unanswered requests and open channels. */
  get size(): number {
    return (
      this.calls.entries.size +
      this.openings.entries.size +
      this.healthchecks.entries.size +
      this.channels.size
    );
  }

  /** There is no time limit: a call waits until it is answered or the peer goes. */
  exec(serviceName: string, methodName: string, payload: object, options?: ExecOptions): Promise<object> {
    const req: Envelope<"EXEC_REQUEST"> = {
      type: "EXEC_REQUEST",
      id: uuidV4(),
      serviceName,
      methodName,
      dataPropertyName: DATA_PROPERTY_NAME,
      traceContext: options?.traceContext,
    };
    return new Promise((fulfil, reject) => {
      const resolve = (response: Envelope<"EXEC_RESPONSE">, raw: unknown) => {
        try {
          fulfil(readResponse(req, response, raw));
        } catch (error) {
          reject(error);
        }
      };
      this.calls.send({ req, resolve, reject }, () => this.deps.post(req, payload, req));
    });
  }

  openChannel(
    serviceName: string,
    methodName: string,
    initialPayload: object,
    { outbound, inbound }: { outbound: Observable<object>; inbound: Subject<object> },
  ): void {
    const req: Envelope<"CREATE_CHANNEL_REQUEST"> = {
      type: "CREATE_CHANNEL_REQUEST",
      id: uuidV4(),
      serviceName,
      methodName,
      dataPropertyName: DATA_PROPERTY_NAME,
    };
    const post = (message: MessageBusMessage, payload?: object) => this.deps.post(message, payload, req);
    const reject = (error: unknown) => {
      this.deps.errorService.errorException(error);
      inbound.error(error);
    };
    // No promise stands between the answer and the channel, whose first payload may be the very next message.
    const resolve = ({ channelId, code, message }: Envelope<"CREATE_CHANNEL_RESPONSE">) => {
      if (code !== undefined) reject(new Error(message));
      else if (channelId === undefined) reject(new Error("expected channel id to exist"));
      else this.channels.open({ channelId, post, inbound, deserialize: unchanged }).send(outbound, unchanged);
    };
    this.openings.send({ req, resolve, reject }, () => post(req, initialPayload));
  }

  async healthcheck(giveUp: (requestId: string) => Promise<never>): Promise<void> {
    const req: Envelope<"HEALTHCHECK_REQUEST"> = { type: "HEALTHCHECK_REQUEST", id: uuidV4() };
    const answer = new Promise((resolve, reject) =>
      this.healthchecks.send({ req, resolve, reject }, () => this.deps.post(req)),
    );
    try {
      await Promise.race([answer, giveUp(req.id)]);
    } finally {
      this.healthchecks.entries.delete(req.id);
    }
  }

  /** An answer that nobody awaits is dropped: it may be meant for the page that was here before. */
  handleResponse(
    response: Envelope<"EXEC_RESPONSE" | "CREATE_CHANNEL_RESPONSE" | "HEALTHCHECK_RESPONSE">,
    raw: unknown,
  ): void {
    if (response.type === "EXEC_RESPONSE") this.calls.resolve(response, raw);
    else if (response.type === "HEALTHCHECK_RESPONSE") this.healthchecks.resolve(response, raw);
    else if (!this.openings.resolve(response, raw)) this.declineChannel(response);
  }

  handleChannelMessage(message: ChannelMessage, raw: unknown): void {
    this.channels.handleMessage(message, raw, this.deps.post);
  }

  /** Rejects every request that awaits its answer. */
  rejectAll(reason: ResetReason): void {
    // All are taken first, so that a request made by a rejection's handler is not among them.
    const entries = [...this.openings.takeAll(), ...this.calls.takeAll(), ...this.healthchecks.takeAll()];
    for (const { req, reject } of entries) {
      const message = `${req.type} failed to be completed by server that has already been ${reason}.`;
      reject(
        req.type === "EXEC_REQUEST"
          ? new ExecError({
              requestId: req.id,
              type2: ExecErrorType2.BRIDGE_GONE,
              methodName: `${req.serviceName}:${req.methodName}`,
              message,
            })
          : new BridgeGoneError(message),
      );
    }
  }

  closeAllChannelsWithError(code: ChannelErrorCode, message: string): void {
    this.channels.closeAllWithError(code, message);
  }

  /** Lets the server drop a channel that it has accepted for nobody. */
  private declineChannel({ channelId, requestId }: Envelope<"CREATE_CHANNEL_RESPONSE">): void {
    if (channelId === undefined) return;
    this.deps.post({
      type: "CHANNEL_ERROR_MESSAGE",
      channelId,
      source: ChannelSource.CLIENT,
      code: ChannelErrorCode.NOT_FOUND_CHANNEL_ERROR,
      message: `Received CREATE_CHANNEL_RESPONSE with unrecognized request ID: ${requestId}`,
    });
  }
}

function readResponse(
  { id, methodName }: MethodCall,
  response: Envelope<"EXEC_RESPONSE">,
  raw: unknown,
): object {
  if (response.errorType !== undefined)
    throw new ExecError({
      requestId: id,
      methodName,
      type2: response.errorType,
      message: response.errorMessage,
    });
  try {
    return getMessageData(response, raw);
  } catch (error) {
    if (!(error instanceof MissingMessageDataError)) throw error;
    throw new ExecError({
      requestId: id,
      methodName,
      type2: ExecErrorType2.METHOD_SERIALIZATION_ERROR,
      message: error.message,
    });
  }
}

function unchanged(payload: object): object {
  return payload;
}
