/*
 * Carries advertising identifiers in batches: a request holds a list of payloads, and the response
 * answers the whole batch with one integer. Each payload must name its user, device and event,
 * while the click and browser identifiers are optional.
 */
import * as Proto from "#base/proto/proto.ts";

/** The advertisers' click and browser identifiers that go with one event. */
export const AdSignalPayload = Proto.createOneof("type", () => [
  {
    type: Proto.constantString(4, "AD_PAYLOAD"),
    userId: Proto.requiredString(1),
    deviceId: Proto.requiredString(2),
    eventId: Proto.requiredString(3),
    fbc: Proto.optionalString(5),
    fbp: Proto.optionalString(6),
    ttclid: Proto.optionalString(7),
    fpgclaw: Proto.optionalString(8),
    fpgcldc: Proto.optionalString(9),
    fpgclag: Proto.optionalString(10),
    fpgclgb: Proto.optionalString(11),
  },
]);

export const EnrichmentEventRequest = Proto.createMessage(() => ({
  payloads: Proto.repeatedObject(1, AdSignalPayload),
}));

/**
 * The single result covers the request as a whole, so it cannot tell which payload of several it
 * refers to.
 */
export const EnrichmentEventResponse = Proto.createMessage(() => ({ result: Proto.requiredInt32(1) }));
