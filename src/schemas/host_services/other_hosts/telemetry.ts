/*
 * Declares two optional calls: one asks for the device's model and native app version, the other
 * reports that a named user operation has begun and gets an empty answer.
 */
import * as Proto from "#base/proto/proto.ts";
import { declareHostService, Empty, optionalMethod } from "../declaration.ts";

/**
 * Both fields may be missing, yet `GetDeviceContextResponse` still needs the object, so an unknown
 * device is sent as an empty `device`.
 */
const Device = Proto.createMessage(() => ({
  model: Proto.optionalString(1),
  nativeAppVersion: Proto.optionalString(2),
}));

const GetDeviceContextResponse = Proto.createMessage(() => ({ device: Proto.requiredObject(1, Device) }));

export const TrackUserOperationStartedRequest = Proto.createMessage(() => ({
  userOperationName: Proto.requiredString(1),
  userOperationType: Proto.optionalString(2),
}));

export const TelemetryService = declareHostService(
  "TelemetryService",
  { key: "telemetry", tag: 66 },
  {
    getDeviceContext: optionalMethod(3, Empty, GetDeviceContextResponse),
    trackUserOperationStarted: optionalMethod(4, TrackUserOperationStartedRequest, Empty),
  },
);
