/*
 * Defines the two kinds of analytics event and joins them in one oneof, told apart by their type.
 * Both take their contexts, name and properties from one shared function, then add fields of their
 * own. An interaction must also bring telemetry and build contexts, whereas a track event may
 * leave the build out and has no telemetry.
 */
import * as Proto from "#base/proto/proto.ts";
import { DeviceContext } from "./device_context.ts";
import { EventContext } from "./event_context.ts";
import { TelemetryContext } from "./telemetry_context.ts";

/** The build of the code that an event is about. */
export const BuildContext = Proto.createMessage(() => ({
  variant: Proto.optionalString(5),
  version: Proto.optionalString(6),
  releaseName: Proto.optionalString(7),
  deploymentGroup: Proto.optionalString(8),
  stack: Proto.optionalString(9),
}));
export type BuildContext = Proto.Infer<typeof BuildContext>;

/**
 * Each call builds a fresh set of fields for one message to spread. A change here alters both
 * events, so a new field needs a number that is free in both.
 */
const commonFields = () => ({
  eventContext: Proto.requiredObject(1, EventContext),
  deviceContext: Proto.requiredObject(2, DeviceContext),
  /** The event's name. */
  event: Proto.requiredString(4),
  /** JSON text. */
  properties: Proto.requiredString(5),
});

export const TrackEvent = Proto.createMessage(() => ({
  type: Proto.constantString(4, "TRACK"),
  ...commonFields(),
  encodedConsent: Proto.repeatedInt32(6),
  buildContext: Proto.optionalObject(102, BuildContext),
}));
export type TrackEvent = Proto.Infer<typeof TrackEvent>;

export const InteractionEvent = Proto.createMessage(() => ({
  type: Proto.constantString(100, "INTERACTION"),
  ...commonFields(),
  telemetryContext: Proto.requiredObject(101, TelemetryContext),
  buildContext: Proto.requiredObject(102, BuildContext),
  domainContexts: Proto.requiredString(103),
  schemalessProperties: Proto.requiredString(104),
}));
export type InteractionEvent = Proto.Infer<typeof InteractionEvent>;

export const AnalyticsEvent = Proto.createOneof("type", () => [TrackEvent, InteractionEvent]);
export type AnalyticsEvent = Proto.Infer<typeof AnalyticsEvent>;
