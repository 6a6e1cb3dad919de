import { isObject } from "#base/guards.ts";
import type { Envelope, MessageBusMessage } from "#schemas/bridge/envelopes.ts";

export type PayloadEnvelope = Envelope<
  "EXEC_REQUEST" | "EXEC_RESPONSE" | "CREATE_CHANNEL_REQUEST" | "CHANNEL_PAYLOAD_MESSAGE"
>;

/** Posts an envelope, with its payload if it is of a kind that has one. */
export type PostMessage = (message: MessageBusMessage, payload?: object) => void;

export class MissingMessageDataError extends Error {}

/** Takes the payload out of the raw object in which its envelope arrived. */
export function getMessageData({ dataPropertyName }: PayloadEnvelope, raw: unknown): object {
  const data = isObject(raw) ? raw[dataPropertyName] : undefined;
  if (data == null)
    throw new MissingMessageDataError(
      `Expected raw message to have data value for key '${dataPropertyName}'.`,
    );
  if (typeof data !== "object")
    throw new Error(`Expected data value to be an 'object'; received a '${typeof data}'`);
  return data;
}
