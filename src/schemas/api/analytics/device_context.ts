// The machine and the application that an analytics event comes from.

import * as Proto from "#base/proto/proto.ts";

/** Numbered the other way round from `OfflineStatus`. */
export enum NetworkStatus {
  /**
   * The members after this one count up from it, giving ONLINE 2 and UNKNOWN 3. Inserting a member
   * in the middle would renumber those that follow, so add new ones at the end.
   */
  OFFLINE = 1,
  ONLINE,
  UNKNOWN,
}
const NetworkStatusUtil = Proto.createEnumUtil(NetworkStatus, { offset: 1 });

const FormFactorUtil = Proto.createEnumUtil(2, { offset: 1 });

/**
 * Both webview fields are strings despite their flag-like names, so a text such as "false" would
 * still be truthy in a plain condition.
 */
const App = Proto.createMessage(() => ({
  build: Proto.optionalString(1),
  name: Proto.optionalString(2),
  namespace: Proto.optionalString(3),
  store: Proto.optionalString(4),
  variant: Proto.optionalString(5),
  version: Proto.optionalString(6),
  webviewIncompatible: Proto.optionalString(7),
  webviewEnabled: Proto.optionalString(8),
  preinstallManufacturerName: Proto.optionalString(9),
}));

const DeviceInfo = Proto.createMessage(() => ({
  adTrackingEnabled: Proto.optionalBoolean(1),
  advertisingId: Proto.optionalString(2),
  id: Proto.optionalString(3),
  manufacturer: Proto.optionalString(4),
  model: Proto.optionalString(5),
  name: Proto.optionalString(6),
  token: Proto.optionalString(7),
  type: Proto.optionalString(8),
  version: Proto.optionalString(9),
  formFactor: Proto.optionalStringEnum(10, FormFactorUtil),
}));

const Library = Proto.createMessage(() => ({
  name: Proto.requiredString(1),
  version: Proto.requiredString(2),
}));

/**
 * The cellular and wifi flags are independent of each other and of the status, so the schema
 * allows both to be set, or neither.
 */
const Network = Proto.createMessage(() => ({
  carrier: Proto.optionalString(1),
  cellular: Proto.optionalBoolean(2),
  status: Proto.optionalStringEnum(3, NetworkStatusUtil),
  wifi: Proto.optionalBoolean(4),
  nextHopProtocol: Proto.optionalString(5),
}));

const Os = Proto.createMessage(() => ({
  apiLevel: Proto.optionalString(1),
  name: Proto.optionalString(2),
  version: Proto.optionalString(3),
}));

/**
 * The name hides the browser's global Screen type within this module. Sizes are 32-bit integers
 * and density is a double, so a fractional width has to be rounded before it goes in, while a
 * density of 2.5 can stay as it is.
 */
const Screen = Proto.createMessage(() => ({
  density: Proto.optionalDouble(1),
  height: Proto.optionalInt32(2),
  width: Proto.optionalInt32(3),
  logicalWidth: Proto.optionalInt32(4),
  logicalHeight: Proto.optionalInt32(5),
  physicalWidth: Proto.optionalInt32(6),
  physicalHeight: Proto.optionalInt32(7),
}));

/**
 * The library is the one required part, so the smallest valid context is a library with its name
 * and version. Readers must check the other parts before looking inside them.
 */
export const DeviceContext = Proto.createMessage(() => ({
  app: Proto.optionalObject(1, App),
  device: Proto.optionalObject(2, DeviceInfo),
  library: Proto.requiredObject(3, Library),
  network: Proto.optionalObject(4, Network),
  os: Proto.optionalObject(5, Os),
  screen: Proto.optionalObject(6, Screen),
  userAgent: Proto.optionalString(7),
  displayMode: Proto.optionalString(8),
}));
export type DeviceContext = Proto.Infer<typeof DeviceContext>;
