/*
 * Looks up the handler that a peer's message names, runs it and turns the outcome into an answer.
 * Both kinds of call go through findMethod, on maps that registerService must have filled
 * beforehand. A request/response call ends in a returned ExecAnswer, which the caller has to send,
 * while a channel request posts its own answer and, if accepted, leaves a live entry in the
 * channel table. Later channel messages go straight to that table and no longer touch the method
 * maps.
 */
import { messageOf } from "#base/guards.ts";
import { uuidV4 } from "#base/ids.ts";
import { checkExists, checkState } from "#base/preconditions.ts";
import { err, ok, type Result } from "#base/result.ts";
import {
  type ChannelErrorCode,
  type ChannelMessage,
  CreateChannelErrorCode,
  DATA_PROPERTY_NAME,
  type Envelope,
  ExecErrorType2,
  type MethodCall,
} from "#schemas/bridge/envelopes.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import type { StreamLibrary } from "../host_rpc_service.ts";
import { ChannelTable, SERVER_ROLE } from "./channels.ts";
import { getMessageData, MissingMessageDataError, type PostMessage } from "./payloads.ts";
import {
  type ChannelMethodDefinition,
  type ServiceDescriptor,
  type ServiceMethodDefinition,
  ServiceMethodType,
} from "./service_descriptor.ts";

export interface ExecAnswer {
  res: Envelope<"EXEC_RESPONSE">;
  data: object;
}

/**
 * Carries which lookup failed, not an error code, because exec calls and channel requests map it
 * to different enums.
 */
interface NotFound {
  missing: "service" | "method";
  message: string;
}

/**
 * Spread as it stands into the CREATE_CHANNEL_RESPONSE envelope, so these field names are part of
 * the message.
 */
interface Refusal {
  code: CreateChannelErrorCode;
  message: string;
}

/** The services that one side of a bridge serves, and the channels that the peer has opened to them. */
export class RpcServiceRegistry {
  /**
   * Keyed by service name, then by method name. Being maps, they find nothing for a peer's name
   * such as "constructor", which a plain object would resolve through its prototype.
   */
  private readonly methodsByService = new Map<string, ReadonlyMap<string, ServiceMethodDefinition>>();
  private readonly channels: ChannelTable;

  constructor(
    private readonly deps: {
      errorService: Pick<ErrorService, "errorException">;
      streamLibrary?: StreamLibrary;
    },
  ) {
    this.channels = new ChannelTable({ role: SERVER_ROLE, errorService: deps.errorService });
  }

  get openChannelCount(): number {
    return this.channels.size;
  }

  registerService({ serviceName, methods }: ServiceDescriptor): void {
    // A service name may be taken only once. Within one descriptor, the last of several methods
    // with the same name wins.
    checkState(!this.methodsByService.has(serviceName));
    this.methodsByService.set(serviceName, new Map(methods.map((method) => [method.methodName, method])));
  }

  findMethod({
    serviceName,
    methodName,
  }: Pick<MethodCall, "serviceName" | "methodName">): Result<ServiceMethodDefinition, NotFound> {
    const methods = this.methodsByService.get(serviceName);
    if (!methods) return err({ missing: "service", message: `Service "${serviceName}" not found.` });
    const method = methods.get(methodName);
    if (method) return ok(method);
    return err({
      missing: "method",
      message: `Method "${methodName}" not found on service "${serviceName}".`,
    });
  }

  /** Serves one call. Whatever goes wrong with it becomes an error response. */
  async handleRequest2(req: Envelope<"EXEC_REQUEST">, data: object): Promise<ExecAnswer> {
    const found = this.findMethod(req);
    if (!found.ok) {
      const { missing, message } = found.error;
      return errorResponse(
        req,
        missing === "service" ? ExecErrorType2.SERVICE_NOT_FOUND_2 : ExecErrorType2.METHOD_NOT_FOUND_2,
        message,
      );
    }
    const method = found.value;
    // A channel method counts as not found here, and nothing is reported to the error service.
    if (method.type !== ServiceMethodType.EXEC)
      return errorResponse(
        req,
        ExecErrorType2.METHOD_NOT_FOUND_2,
        `Method "${req.methodName}" is not a request/response method.`,
      );

    // Names the phase under way, so that the one catch block can tell them apart. A throw while
    // reading the request or writing the response yields METHOD_SERIALIZATION_ERROR, and a throw
    // or rejection of the handler yields METHOD_EXECUTION_ERROR. Each assignment must therefore
    // stand before the step it describes.
    let errorType = ExecErrorType2.METHOD_SERIALIZATION_ERROR;
    try {
      const request = method.deserializeRequest(data);
      errorType = ExecErrorType2.METHOD_EXECUTION_ERROR;
      const response = await method.methodHandler(request);
      errorType = ExecErrorType2.METHOD_SERIALIZATION_ERROR;
      return {
        res: { type: "EXEC_RESPONSE", requestId: req.id, dataPropertyName: DATA_PROPERTY_NAME },
        data: method.serializeResponse(response),
      };
    } catch (error) {
      reportFailedCall(this.deps.errorService, error, req);
      return errorResponse(req, errorType, messageOf(error) ?? "Failed to execute method.");
    }
  }

  /** Accepts or refuses a channel. `post` carries the answer, and then all that the channel sends. */
  handleCreateChannelRequest(req: Envelope<"CREATE_CHANNEL_REQUEST">, raw: unknown, post: PostMessage): void {
    const Subject = checkExists(this.deps.streamLibrary, "Expected the stream library to be given.");
    const answer = (fields: Refusal | { channelId: string }) =>
      post({ type: "CREATE_CHANNEL_RESPONSE", requestId: req.id, ...fields });

    // Made before the handler runs, which can thus subscribe before the channel exists and inbound
    // messages can reach it.
    const inbound = new Subject<unknown>();
    // Each step runs only if the one before it succeeded: find the method, read the request, call
    // the handler. The first Refusal ends the chain and becomes the single answer below. The
    // nesting keeps method in scope for the final result.
    const started = this.findChannelMethod(req).flatMap((method) =>
      readInitialRequest(method, req, raw).flatMap((request) => {
        try {
          return ok({ method, outbound: method.methodHandler(request, inbound) });
        } catch (error) {
          reportFailedCall(this.deps.errorService, error, req);
          return err({
            code: CreateChannelErrorCode.METHOD_EXECUTION_CREATE_CHANNEL_ERROR,
            message: messageOf(error) ?? "An unknown error occurred while executing the method handler.",
          });
        }
      }),
    );
    if (!started.ok) {
      answer(started.error);
      return;
    }

    const { method, outbound } = started.value;
    const channelId = uuidV4();
    // Opened before the answer goes out, so that a peer that writes as soon as it learns the id
    // finds the channel in the table.
    const channel = this.channels.open({
      channelId,
      post,
      inbound,
      deserialize: method.deserializeInboundPayload,
    });
    // The client must know the channel before its first value, which a stream may emit on subscription.
    answer({ channelId });
    channel.send(outbound, method.serializeOutboundPayload);
  }

  handleChannelMessage(message: ChannelMessage, raw: unknown, post: PostMessage): void {
    this.channels.handleMessage(message, raw, post);
  }

  /** Fails the inbound stream of every handler. The peer is told nothing. */
  closeAllChannelsWithError(code: ChannelErrorCode, message: string): void {
    this.channels.closeAllWithError(code, message);
  }

  private findChannelMethod(req: MethodCall): Result<ChannelMethodDefinition, Refusal> {
    const found = this.findMethod(req);
    if (!found.ok) {
      const { missing, message } = found.error;
      const code =
        missing === "service"
          ? CreateChannelErrorCode.SERVICE_NOT_FOUND_CREATE_CHANNEL_ERROR
          : CreateChannelErrorCode.METHOD_NOT_FOUND_CREATE_CHANNEL_ERROR;
      return err({ code, message });
    }
    // An exec method named in a channel request gets the UNKNOWN code, where the reverse mix-up in
    // handleRequest2 gets a not-found one.
    if (found.value.type === ServiceMethodType.CHANNEL) return ok(found.value);
    return err({
      code: CreateChannelErrorCode.UNKNOWN_CREATE_CHANNEL_ERROR,
      message: `Method "${req.methodName}" is not a channel-based method.`,
    });
  }
}

function readInitialRequest(
  method: ChannelMethodDefinition,
  req: MethodCall,
  raw: unknown,
): Result<unknown, Refusal> {
  // Failures here are refused without a report to the error service, unlike a throwing handler.
  // With dataPropertyName "data", a raw message without that key gets the text that names it,
  // while { data: "x" } fails the object check and gets the general one.
  try {
    return ok(method.deserializeInitialRequest(getMessageData(req, raw)));
  } catch (error) {
    return err({
      code: CreateChannelErrorCode.REQUEST_DATA_DESERIALIZATION_CREATE_CHANNEL_ERROR,
      message:
        error instanceof MissingMessageDataError
          ? `Expected data to exist under property name "${req.dataPropertyName}".`
          : "Failed to deserialize the initial request.",
    });
  }
}

export function errorResponse(
  { id }: MethodCall,
  errorType: ExecErrorType2,
  errorMessage: string,
): ExecAnswer {
  // An error still names a payload property and carries an empty object, as ExecAnswer requires
  // data.
  return {
    res: {
      type: "EXEC_RESPONSE",
      requestId: id,
      errorType,
      errorMessage,
      dataPropertyName: DATA_PROPERTY_NAME,
    },
    data: {},
  };
}

export function reportFailedCall(
  errorService: Pick<ErrorService, "errorException">,
  error: unknown,
  { id, serviceName, methodName }: MethodCall,
): void {
  errorService.errorException(error, {
    tags: new Map(Object.entries({ requestId: id, serviceName, methodName })),
  });
}
