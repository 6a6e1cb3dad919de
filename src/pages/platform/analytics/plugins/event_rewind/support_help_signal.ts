/*
 * Describes the form in which a signal is stored: an event with its texts, and an optional context
 * with the network and the editor's summary. SupportHelpSignal is both the value that converts a
 * signal and the type of its fields. The numbers identify the fields in stored records, so a field
 * must keep its own.
 */
import * as Proto from "#base/proto/proto.ts";

const SignalTypeUtil = Proto.createEnumUtil(3);
/** The one type of signal that pages write. */
export const ANALYTICS_EVENT_SIGNAL = 1;

/**
 * Browsers differ in what they tell, so no field is required.
 */
const NetworkInfo = Proto.createMessage(() => ({
  status: Proto.optionalString(1),
  connectionType: Proto.optionalString(2),
  networkType: Proto.optionalString(3),
  downlink: Proto.optionalDouble(4),
  saveData: Proto.optionalBoolean(5),
}));
export type NetworkInfo = Proto.Infer<typeof NetworkInfo>;

const SignalContext = Proto.createMessage(() => ({
  network: Proto.optionalObject(1, NetworkInfo),
  /** JSON text. */
  editingContext: Proto.optionalString(2),
}));

export const SupportHelpSignal = Proto.createMessage(() => ({
  eventName: Proto.requiredString(1),
  /** ISO 8601. */
  timestamp: Proto.requiredString(2),
  signalType: Proto.requiredStringEnum(3, SignalTypeUtil),
  /** JSON text. */
  properties: Proto.requiredString(4),
  context: Proto.optionalObject(5, SignalContext),
}));
export type SupportHelpSignal = Proto.Infer<typeof SupportHelpSignal>;
