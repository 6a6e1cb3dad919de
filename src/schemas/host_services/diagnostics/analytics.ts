/*
 * Gives a page the host's device details, identifiers and session, and tells it when the analytics
 * context changes. A page can count on `getDeviceContext` wherever the service is offered and must
 * check for the rest. Single facts are fetched by unary calls, while changes of user, experiments
 * and consent arrive over the `connectAnalyticsContext` channel.
 */
import * as Proto from "#base/proto/proto.ts";
import {
  declareHostService,
  Empty,
  optionalChannel,
  optionalMethod,
  requiredMethod,
} from "../declaration.ts";

/**
 * `UNKNOWN` lets a host fill in the required `type` of `HostDevice` when it cannot tell. As the
 * numbers count up from 1, a member put before it would change its 5.
 */
export enum DeviceType {
  ANDROID = 1,
  IOS,
  WINDOWS,
  MAC,
  UNKNOWN,
}
export const DeviceTypeUtil = Proto.createEnumUtil(DeviceType);

export const HostDevice = Proto.createMessage(() => ({
  manufacturer: Proto.optionalString(1),
  model: Proto.optionalString(2),
  type: Proto.requiredStringEnum(3, DeviceTypeUtil),
}));
export type HostDevice = Proto.Infer<typeof HostDevice>;

export const HostOs = Proto.createMessage(() => ({
  apiLevel: Proto.optionalString(1),
  name: Proto.requiredString(2),
  version: Proto.requiredString(3),
}));
export type HostOs = Proto.Infer<typeof HostOs>;

export const HostApp = Proto.createMessage(() => ({
  build: Proto.requiredString(1),
  name: Proto.requiredString(2),
  namespace: Proto.optionalString(3),
  store: Proto.optionalString(4),
  version: Proto.requiredString(5),
  preinstallManufacturerName: Proto.optionalString(6),
}));
export type HostApp = Proto.Infer<typeof HostApp>;

/**
 * Each measure may be missing, so readers must handle an empty record.
 */
export const HostScreen = Proto.createMessage(() => ({
  density: Proto.optionalDouble(1),
  width: Proto.optionalInt32(2),
  height: Proto.optionalInt32(3),
  logicalWidth: Proto.optionalInt32(4),
  logicalHeight: Proto.optionalInt32(5),
  physicalWidth: Proto.optionalInt32(6),
  physicalHeight: Proto.optionalInt32(7),
}));
export type HostScreen = Proto.Infer<typeof HostScreen>;

export const HostNetwork = Proto.createMessage(() => ({
  carrier: Proto.optionalString(1),
  cellular: Proto.optionalBoolean(2),
  wifi: Proto.optionalBoolean(3),
  nextHopProtocol: Proto.optionalString(4),
}));
export type HostNetwork = Proto.Infer<typeof HostNetwork>;

/**
 * The five parts are required even where their own fields are not: a host that knows nothing of
 * its screen still sends an empty `screen`, as leaving it out makes the whole context unreadable.
 */
export const HostDeviceContext = Proto.createMessage(() => ({
  device: Proto.requiredObject(1, HostDevice),
  os: Proto.requiredObject(2, HostOs),
  app: Proto.requiredObject(3, HostApp),
  screen: Proto.requiredObject(4, HostScreen),
  network: Proto.requiredObject(5, HostNetwork),
}));
export type HostDeviceContext = Proto.Infer<typeof HostDeviceContext>;

/**
 * Property values are strings, so callers must turn numbers and flags into text first.
 */
const TrackV2Request = Proto.createMessage(() => ({
  name: Proto.requiredString(1),
  properties: Proto.stringStringMap(2),
}));

const GetAnonymousIdResponse = Proto.createMessage(() => ({ anonymousId: Proto.requiredString(1) }));

const GetDeviceIdResponse = Proto.createMessage(() => ({ deviceId: Proto.requiredString(1) }));

/**
 * The id is required, so this answer cannot say that there is no session. `resetSessionId` returns
 * nothing, which means that a page has to call `getSessionId` again to learn the id after a reset.
 */
export const GetSessionIdResponse = Proto.createMessage(() => ({ sessionId: Proto.requiredString(1) }));
export type GetSessionIdResponse = Proto.Infer<typeof GetSessionIdResponse>;

/**
 * Field 27 is a string, a map or a list of numbers depending on the case, so its meaning is known
 * only once `type` has been read. The user event may come without `brandId` and `userId`.
 */
export const AnalyticsContextEvent = Proto.createOneof("type", () => [
  {
    type: Proto.constantString(1, "ACTIVE_USER_CHANGED"),
    brandId: Proto.optionalString(27),
    userId: Proto.optionalString(28),
  },
  { type: Proto.constantString(2, "EXPERIMENTS_CHANGED"), experiments: Proto.stringStringMap(27) },
  { type: Proto.constantString(3, "TRACKING_CONSENT_CHANGED"), trackingConsent: Proto.repeatedInt32(27) },
]);
export type AnalyticsContextEvent = Proto.Infer<typeof AnalyticsContextEvent>;

/** What a page needs for its analytics events to count as the application's. */
export const AnalyticsService = declareHostService(
  "AnalyticsService",
  { key: "analyticsV2", tag: 57 },
  {
    getDeviceContext: requiredMethod(2, Empty, HostDeviceContext),
    // Other hosts serve the next three.
    trackV2: optionalMethod(3, TrackV2Request, Empty),
    getAnonymousId: optionalMethod(4, Empty, GetAnonymousIdResponse),
    getDeviceId: optionalMethod(5, Empty, GetDeviceIdResponse),
    getSessionId: optionalMethod(6, Empty, GetSessionIdResponse),
    resetSessionId: optionalMethod(7, Empty, Empty),
    connectAnalyticsContext: optionalChannel(8, {
      request: Empty,
      toClient: AnalyticsContextEvent,
      toServer: Empty,
    }),
    clearSessionId: optionalMethod(9, Empty, Empty),
  },
);
