/*
 * Defines the messages for paying through an outside provider and the service that carries them. A
 * caller first initializes a payment with its window options and gets a `contextId`, then hands
 * that id back with the provider's URL to start processing. The same id serves to ask for the
 * status or to cancel. The status comes only as the answer to a question, so a caller that sees
 * PENDING has to ask again.
 */
import * as Proto from "#base/proto/proto.ts";
import { declareHostService, Empty, optionalMethod, requiredMethod } from "../declaration.ts";

/**
 * Both sides are required, so a size is given whole or, by leaving out the optional `dimensions`
 * around it, not at all.
 */
export const PaymentWindowDimensions = Proto.createMessage(() => ({
  width: Proto.requiredInt32(1),
  height: Proto.requiredInt32(2),
}));
export type PaymentWindowDimensions = Proto.Infer<typeof PaymentWindowDimensions>;

/**
 * 0 is a valid coordinate, so test an optional `position` against undefined, not its numbers for
 * truth.
 */
export const PaymentWindowPosition = Proto.createMessage(() => ({
  left: Proto.requiredInt32(1),
  top: Proto.requiredInt32(2),
}));
export type PaymentWindowPosition = Proto.Infer<typeof PaymentWindowPosition>;

export const BrowserPaymentOptions = Proto.createMessage(() => ({
  preferPopup: Proto.optionalBoolean(1),
  dimensions: Proto.optionalObject(2, PaymentWindowDimensions),
  position: Proto.optionalObject(3, PaymentWindowPosition),
  paymentAttemptChannelId: Proto.optionalString(4),
}));
export type BrowserPaymentOptions = Proto.Infer<typeof BrowserPaymentOptions>;

/**
 * `dimensions` has tag 1 here but tag 2 in `BrowserPaymentOptions`, so the two kinds of options
 * cannot stand in for each other on the wire.
 */
export const DesktopPaymentOptions = Proto.createMessage(() => ({
  dimensions: Proto.optionalObject(1, PaymentWindowDimensions),
}));
export type DesktopPaymentOptions = Proto.Infer<typeof DesktopPaymentOptions>;

/**
 * Either set of options, both or neither may be present, but `continueWhenWindowClosed` has to be
 * sent even when it is false.
 */
export const InitializeExternalPaymentRequest = Proto.createMessage(() => ({
  browserOptions: Proto.optionalObject(2, BrowserPaymentOptions),
  desktopOptions: Proto.optionalObject(3, DesktopPaymentOptions),
  continueWhenWindowClosed: Proto.requiredBoolean(4),
}));
export type InitializeExternalPaymentRequest = Proto.Infer<typeof InitializeExternalPaymentRequest>;

/** Names one payment, from its start until its final status has been read. */
export const PaymentContextRef = Proto.createMessage(() => ({ contextId: Proto.requiredString(1) }));
export type PaymentContextRef = Proto.Infer<typeof PaymentContextRef>;

export const ProcessExternalPaymentRequest = Proto.createMessage(() => ({
  contextId: Proto.requiredString(1),
  externalProviderUrl: Proto.requiredString(2),
}));
export type ProcessExternalPaymentRequest = Proto.Infer<typeof ProcessExternalPaymentRequest>;

/**
 * The number of `status` picks the variant and does not compete with the field numbers, which is
 * why ERROR can have status 3 and an `error` with tag 1. A failure with the text "no" is thus `{
 * "A?": "C", "A": "no" }`.
 */
export const ExternalPaymentStatus = Proto.createOneof("status", () => [
  { status: Proto.constantString(1, "PENDING") },
  { status: Proto.constantString(2, "SUCCESS") },
  {
    status: Proto.constantString(3, "ERROR"),
    error: Proto.optionalString(1),
    shouldPollInvoice: Proto.optionalBoolean(2),
  },
  { status: Proto.constantString(4, "CANCELLED") },
]);
export type ExternalPaymentStatus = Proto.Infer<typeof ExternalPaymentStatus>;

/**
 * PENDING can also tell about the window here: a closed window alone does not make the payment
 * final. SUCCESS requires `redirectQueryString`, so a bare SUCCESS of `ExternalPaymentStatus` is
 * not valid in this format, and the two must not be swapped.
 */
export const ExternalPaymentStatusV2 = Proto.createOneof("status", () => [
  {
    status: Proto.constantString(1, "PENDING"),
    isWindowClosed: Proto.optionalBoolean(100),
    isWindowStateUnknown: Proto.optionalBoolean(101),
  },
  { status: Proto.constantString(2, "SUCCESS"), redirectQueryString: Proto.requiredString(1) },
  {
    status: Proto.constantString(3, "ERROR"),
    error: Proto.optionalString(1),
    shouldPollInvoice: Proto.optionalBoolean(2),
  },
  { status: Proto.constantString(4, "CANCELLED") },
]);
export type ExternalPaymentStatusV2 = Proto.Infer<typeof ExternalPaymentStatusV2>;

/** Runs a payment provider's pages in a window of their own. */
export const ExternalPaymentService = declareHostService(
  "ExternalPaymentService",
  { key: "externalPayment", tag: 35 },
  {
    initializeExternalPayment: requiredMethod(2, InitializeExternalPaymentRequest, PaymentContextRef),
    processExternalPayment: requiredMethod(3, ProcessExternalPaymentRequest, Empty),
    getExternalPaymentStatus: requiredMethod(4, PaymentContextRef, ExternalPaymentStatus),
    cancelExternalPayment: requiredMethod(5, PaymentContextRef, Empty),
    getExternalPaymentStatusV2: optionalMethod(6, PaymentContextRef, ExternalPaymentStatusV2),
  },
);
