// What travels on the bridge. Both peers send and receive every kind: "client" and "server" are roles in one
// exchange. A payload travels beside its envelope, under the key that `dataPropertyName` names.
import * as Proto from "#base/proto/proto.ts";

export enum ExecErrorType2 {
  BRIDGE_GONE = 1,
  BRIDGE_UNRESPONSIVE,
  METHOD_EXECUTION_ERROR,
  METHOD_NOT_FOUND_2,
  METHOD_SERIALIZATION_ERROR,
  SERVICE_NOT_FOUND_2,
  UNKNOWN_2,
}
/**
 * `numbers` has one entry for each of the seven members, in declaration order: BRIDGE_GONE pairs
 * with 7 and UNKNOWN_2 with 1, although their enum values are 1 and 7. A new member therefore
 * needs its own unused number at the matching position.
 */
const ExecErrorType2Util = Proto.createEnumUtil(ExecErrorType2, {
  numbers: [7, 2, 6, 4, 5, 3, 1],
  offset: 1,
});

/** The older, coarser error types. */
export enum ExecErrorType {
  UNKNOWN = 1,
  TIMEOUT,
  SERVICE_NOT_FOUND,
  METHOD_NOT_FOUND,
  METHOD_ERROR,
}

export enum CreateChannelErrorCode {
  METHOD_EXECUTION_CREATE_CHANNEL_ERROR = 1,
  METHOD_NOT_FOUND_CREATE_CHANNEL_ERROR,
  REQUEST_DATA_DESERIALIZATION_CREATE_CHANNEL_ERROR,
  SERVICE_NOT_FOUND_CREATE_CHANNEL_ERROR,
  UNKNOWN_CREATE_CHANNEL_ERROR,
}
/**
 * Five members, five numbers: METHOD_EXECUTION_CREATE_CHANNEL_ERROR has enum value 1 but number 5,
 * and UNKNOWN_CREATE_CHANNEL_ERROR the reverse. Reordering the enum without reordering this list
 * would pair the codes wrongly.
 */
const CreateChannelErrorCodeUtil = Proto.createEnumUtil(CreateChannelErrorCode, { numbers: [5, 3, 4, 2, 1] });

export enum ChannelErrorCode {
  BRIDGE_GONE_CHANNEL_ERROR = 1,
  INVALID_PAYLOAD_CHANNEL_ERROR,
  NOT_FOUND_CHANNEL_ERROR,
  UNKNOWN_CHANNEL_ERROR,
}
const ChannelErrorCodeUtil = Proto.createEnumUtil(ChannelErrorCode, { numbers: [4, 3, 2, 1] });

/** Who sent a channel's message: the side that opened the channel, or the side that accepted it. */
export enum ChannelSource {
  CLIENT = 1,
  SERVER,
}
const ChannelSourceUtil = Proto.createEnumUtil(ChannelSource);

/** The key under which we send payloads. A peer may name another. */
export const DATA_PROPERTY_NAME = "data";

/**
 * Takes up field numbers 27 to 30, so an envelope that spreads these fields must number its own
 * from outside that range, as `traceContext` does with 31.
 */
const methodCallFields = () => ({
  id: Proto.requiredString(27),
  serviceName: Proto.requiredString(28),
  methodName: Proto.requiredString(29),
  dataPropertyName: Proto.requiredString(30, DATA_PROPERTY_NAME),
});

/**
 * Takes up 27 and 30, which leaves 28 and 29 for the fields of a single kind. That is why
 * `dataPropertyName` is 28 in a channel payload but 30 in calls and responses.
 */
const channelFields = () => ({
  channelId: Proto.requiredString(27),
  source: Proto.requiredStringEnum(30, ChannelSourceUtil),
});

/**
 * `type` has to be known before the other fields can be read, because kinds reuse the same
 * numbers: 27 is `id` in a request, `requestId` in a response, `errorMessage` in
 * MESSAGE_ERROR_EVENT and `channelId` in a channel message. In CREATE_CHANNEL_RESPONSE `channelId`
 * and `code` are both optional, so the schema itself does not force exactly one of them and a
 * receiver must check.
 */
export const MessageBusMessage = Proto.createOneof("type", () => [
  {
    type: Proto.constantString(11, "EXEC_REQUEST"),
    ...methodCallFields(),
    traceContext: Proto.optionalString(31),
  },
  {
    type: Proto.constantString(12, "EXEC_RESPONSE"),
    requestId: Proto.requiredString(27),
    errorType: Proto.optionalStringEnum(28, ExecErrorType2Util),
    errorMessage: Proto.optionalString(29),
    dataPropertyName: Proto.requiredString(30, DATA_PROPERTY_NAME),
  },
  { type: Proto.constantString(13, "GET_CAPABILITIES_REQUEST"), id: Proto.requiredString(27) },
  { type: Proto.constantString(14, "GET_CAPABILITIES_RESPONSE"), requestId: Proto.requiredString(27) },
  { type: Proto.constantString(15, "HEALTHCHECK_REQUEST"), id: Proto.requiredString(27) },
  { type: Proto.constantString(16, "HEALTHCHECK_RESPONSE"), requestId: Proto.requiredString(27) },
  { type: Proto.constantString(17, "MESSAGE_ERROR_EVENT"), errorMessage: Proto.optionalString(27) },
  { type: Proto.constantString(18, "SERVER_READY_EVENT") },
  { type: Proto.constantString(19, "CREATE_CHANNEL_REQUEST"), ...methodCallFields() },
  {
    type: Proto.constantString(20, "CREATE_CHANNEL_RESPONSE"),
    requestId: Proto.requiredString(27),
    channelId: Proto.optionalString(28),
    code: Proto.optionalStringEnum(29, CreateChannelErrorCodeUtil),
    message: Proto.optionalString(30),
  },
  {
    type: Proto.constantString(21, "CHANNEL_PAYLOAD_MESSAGE"),
    ...channelFields(),
    dataPropertyName: Proto.requiredString(28, DATA_PROPERTY_NAME),
  },
  { type: Proto.constantString(22, "CHANNEL_COMPLETE_MESSAGE"), ...channelFields() },
  {
    type: Proto.constantString(23, "CHANNEL_ERROR_MESSAGE"),
    ...channelFields(),
    code: Proto.requiredStringEnum(28, ChannelErrorCodeUtil),
    message: Proto.requiredString(29),
  },
]);
export type MessageBusMessage = Proto.Infer<typeof MessageBusMessage>;

/** The envelopes of the given kinds. */
export type Envelope<Type extends MessageBusMessage["type"]> = Extract<MessageBusMessage, { type: Type }>;
/**
 * `Extract` tests each envelope separately, so a union of two type names keeps both envelopes.
 * Code that takes a MethodCall can read the shared call fields directly, but must narrow on `type`
 * before it reads `traceContext`.
 */
export type MethodCall = Envelope<"EXEC_REQUEST" | "CREATE_CHANNEL_REQUEST">;
/**
 * All three kinds have `channelId` and `source`, so a message can be matched to its channel before
 * its kind is examined.
 */
export type ChannelMessage = Envelope<
  "CHANNEL_PAYLOAD_MESSAGE" | "CHANNEL_COMPLETE_MESSAGE" | "CHANNEL_ERROR_MESSAGE"
>;
