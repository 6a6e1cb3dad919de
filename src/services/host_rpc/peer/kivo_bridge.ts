import { isObject, messageOf } from "#base/guards.ts";
import { checkExists, UnhandledCaseError } from "#base/preconditions.ts";
import {
  ChannelErrorCode,
  ChannelSource,
  type Envelope,
  ExecErrorType2,
  MessageBusMessage,
  type MethodCall,
} from "#schemas/bridge/envelopes.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import type { Tracer } from "#services/telemetry/tracing/tracer.ts";
import { ExecError } from "../errors.ts";
import type { ExecOptions, HostRpcService, StreamLibrary } from "../host_rpc_service.ts";
import type { MessageBus } from "../message_bus.ts";
import type { LargePayloadTracker } from "../monitoring/large_payload_tracker.ts";
import { OutgoingRequests, type ResetReason } from "./outgoing_requests.ts";
import { getMessageData, MissingMessageDataError } from "./payloads.ts";
import { errorResponse, RpcServiceRegistry, reportFailedCall } from "./registry.ts";

export interface BridgeOptions {
  messageBus: MessageBus;
  errorService: Pick<ErrorService, "errorException">;
  /** Without it, the bridge neither opens channels nor serves them. */
  streamLibrary?: StreamLibrary;
  tracer?: Pick<Tracer, "runRootAsync">;
  largePayloadTracker?: Pick<LargePayloadTracker, "trackPayloadToHost">;
  /** Receives the messages that only pass through this peer, unread. */
  handleProxiedServerMessage?(message: object): void;
}

/**
 * One end of a bridge connection, the same in the main process and in pages. It calls the peer, and hands the
 * peer's calls to its `registry`. It listens from the moment it is made, and outlives any number of peers.
 */
export class KivoBridge implements HostRpcService {
  readonly registry: RpcServiceRegistry;
  readonly requestChannel: HostRpcService["requestChannel"];
  private readonly outgoing: OutgoingRequests;

  constructor(private readonly deps: BridgeOptions) {
    const { messageBus, errorService, streamLibrary } = deps;
    this.registry = new RpcServiceRegistry({ errorService, streamLibrary });
    this.outgoing = new OutgoingRequests({ errorService, post: this.postMessage });
    this.requestChannel =
      streamLibrary &&
      ((serviceName, methodName, initialPayload, outbound) => {
        const inbound = new streamLibrary<object>();
        this.outgoing.openChannel(serviceName, methodName, initialPayload, { outbound, inbound });
        return inbound;
      });

    messageBus.setListener((raw) => {
      // Nothing that a peer sends may be thrown into the transport's event.
      try {
        this.handleMessage(raw);
      } catch (error) {
        errorService.errorException(error);
      }
    });
    messageBus.setDestroyListener?.(() => this.reset("destroyed"));
  }

  /** Unanswered requests, and open channels in either role. */
  get pendingCount(): number {
    return this.outgoing.size + this.registry.openChannelCount;
  }

  exec(serviceName: string, methodName: string, payload: object, options?: ExecOptions): Promise<object> {
    const { tracer } = this.deps;
    if (!tracer) return this.outgoing.exec(serviceName, methodName, payload, options);

    const attributes = new Map([
      ["rpc.service", serviceName],
      ["rpc.method", methodName],
    ]);
    return tracer.runRootAsync("message_bus_host_rpc_handler.exec", attributes, async (span) => {
      try {
        return await this.outgoing.exec(serviceName, methodName, payload, options);
      } catch (error) {
        if (error instanceof ExecError) span.setAttribute("error.type", String(error.type2));
        throw error;
      }
    });
  }

  /** Resolves once the peer shows that it is alive, unless `giveUp` rejects first. */
  requestHealthcheck(giveUp: (requestId: string) => Promise<never>): Promise<void> {
    return this.outgoing.healthcheck(giveUp);
  }

  /** Tells the peer that a new instance listens on this bus, so that it stops waiting for the old one. */
  notifyServerReady(): void {
    this.postMessage({ type: "SERVER_READY_EVENT" });
  }

  /** Fails all that is under way. The bridge stays usable. */
  private reset(reason: ResetReason): void {
    const message = `The Kivo communication bridge has been ${reason}.`;
    this.outgoing.rejectAll(reason);
    this.outgoing.closeAllChannelsWithError(ChannelErrorCode.BRIDGE_GONE_CHANNEL_ERROR, message);
    this.registry.closeAllChannelsWithError(ChannelErrorCode.BRIDGE_GONE_CHANNEL_ERROR, message);
  }

  /** `origin` is the call that the message makes, answers or belongs to. */
  private readonly postMessage = (
    message: MessageBusMessage,
    payload?: object,
    origin?: MethodCall,
  ): void => {
    const wire: Record<string, unknown> = MessageBusMessage.serialize(message);
    if ("dataPropertyName" in message) {
      const data = checkExists(payload);
      if (origin) this.deps.largePayloadTracker?.trackPayloadToHost(origin, data, this);
      wire[message.dataPropertyName] = data;
    }
    this.deps.messageBus.postMessage(wire);
  };

  private handleMessage(raw: unknown): void {
    if (this.deps.handleProxiedServerMessage && isProxiedServerMessage(raw)) {
      this.deps.handleProxiedServerMessage(raw);
      return;
    }
    let message: MessageBusMessage;
    try {
      message = MessageBusMessage.deserialize(raw);
    } catch (error) {
      this.postMessage({
        type: "MESSAGE_ERROR_EVENT",
        errorMessage: messageOf(error) ?? "Failed to deserialize message.",
      });
      return;
    }
    this.dispatch(message, raw);
  }

  private dispatch(message: MessageBusMessage, raw: unknown): void {
    switch (message.type) {
      case "EXEC_REQUEST":
        this.handleExecRequest(message, raw).catch((error) => this.deps.errorService.errorException(error));
        break;
      case "CREATE_CHANNEL_REQUEST":
        this.registry.handleCreateChannelRequest(message, raw, this.postMessage);
        break;
      case "HEALTHCHECK_REQUEST":
        this.postMessage({ type: "HEALTHCHECK_RESPONSE", requestId: message.id });
        break;
      case "GET_CAPABILITIES_REQUEST":
        this.postMessage({ type: "GET_CAPABILITIES_RESPONSE", requestId: message.id });
        break;
      case "EXEC_RESPONSE":
      case "CREATE_CHANNEL_RESPONSE":
      case "HEALTHCHECK_RESPONSE":
        this.outgoing.handleResponse(message, raw);
        break;
      case "GET_CAPABILITIES_RESPONSE":
        // We never send this probe: capabilities are fetched with an ordinary call.
        break;
      case "CHANNEL_PAYLOAD_MESSAGE":
      case "CHANNEL_COMPLETE_MESSAGE":
      case "CHANNEL_ERROR_MESSAGE":
        if (message.source === ChannelSource.CLIENT)
          this.registry.handleChannelMessage(message, raw, this.postMessage);
        else this.outgoing.handleChannelMessage(message, raw);
        break;
      case "SERVER_READY_EVENT":
        this.reset("replaced");
        break;
      case "MESSAGE_ERROR_EVENT":
        this.deps.errorService.errorException(new Error(message.errorMessage || "Invalid message."));
        break;
      default:
        throw new UnhandledCaseError(message);
    }
  }

  private async handleExecRequest(req: Envelope<"EXEC_REQUEST">, raw: unknown): Promise<void> {
    try {
      const { res, data } = await this.registry.handleRequest2(req, getMessageData(req, raw));
      this.postMessage(res, data, req);
    } catch (error) {
      reportFailedCall(this.deps.errorService, error, req);
      const errorType =
        error instanceof MissingMessageDataError
          ? ExecErrorType2.METHOD_SERIALIZATION_ERROR
          : ExecErrorType2.METHOD_EXECUTION_ERROR;
      const { res, data } = errorResponse(req, errorType, messageOf(error) ?? "Failed to handle request.");
      this.postMessage(res, data, req);
    }
  }
}

function isProxiedServerMessage(raw: unknown): raw is object {
  return isObject(raw) && raw.type === "PROXIED_SERVER_MESSAGE";
}
