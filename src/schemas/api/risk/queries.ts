// Queries over past risk data, and the attributes kept about a subject.

import * as Proto from "#base/proto/proto.ts";

export const RiskQueryStatusUtil = Proto.createEnumUtil(3);
export type RiskQueryStatus = Proto.Infer<typeof RiskQueryStatusUtil>;

/**
 * Both ends of the time range are required, so an open-ended query can't be expressed. Pages are
 * chosen by number here, unlike the continuation strings used for the risk lists, so a caller
 * moves on by changing page and keeping the other values the same.
 */
export const RiskQueryParameters = Proto.createMessage(() => ({
  startTime: Proto.requiredInt64(1),
  endTime: Proto.requiredInt64(2),
  limit: Proto.requiredInt32(3, 100),
  page: Proto.requiredInt32(4),
}));
export type RiskQueryParameters = Proto.Infer<typeof RiskQueryParameters>;

/**
 * These timestamps belong to the device as a whole and are required. Number 4 is not used between
 * platform and firstSeen.
 */
export const SeenDevice = Proto.createMessage(() => ({
  deviceId: Proto.requiredString(1),
  userAgent: Proto.requiredString(2),
  platform: Proto.requiredString(3),
  firstSeen: Proto.requiredInt64(5),
  lastSeen: Proto.requiredInt64(6),
}));
export type SeenDevice = Proto.Infer<typeof SeenDevice>;

/**
 * There are two pairs of timestamps, and they are easy to mix up. The device's own pair spans its
 * whole history, while the outer pair is about this user: a device seen from 100 to 900 may have
 * been seen with this user just from 300 to 400. The outer pair is optional, so check for it
 * before comparing.
 */
export const UserDeviceRelationship = Proto.createMessage(() => ({
  userId: Proto.requiredString(1),
  device: Proto.requiredObject(2, SeenDevice),
  firstSeen: Proto.optionalInt64(3),
  lastSeen: Proto.optionalInt64(4),
}));
export type UserDeviceRelationship = Proto.Infer<typeof UserDeviceRelationship>;

export const SeenIpAddress = Proto.createMessage(() => ({
  ip: Proto.requiredString(1),
  asn: Proto.requiredString(2),
  isp: Proto.requiredString(3),
  country: Proto.requiredString(4),
}));
export type SeenIpAddress = Proto.Infer<typeof SeenIpAddress>;

/**
 * SeenIpAddress has no timestamps of its own, so when the outer pair is absent there is nothing to
 * fall back on, unlike with a device.
 */
export const UserIpRelationship = Proto.createMessage(() => ({
  userId: Proto.requiredString(1),
  ip: Proto.requiredObject(2, SeenIpAddress),
  firstSeen: Proto.optionalInt64(3),
  lastSeen: Proto.optionalInt64(4),
}));
export type UserIpRelationship = Proto.Infer<typeof UserIpRelationship>;

/**
 * Queries run in two steps: a create request returns a queryId, and a get request takes that id
 * and returns a status with the results. The range and page are fixed at creation, and the get
 * request carries nothing but the id, so another page means creating another query.
 */
export const CreateDeviceUsersQueryRequest = Proto.createMessage(() => ({
  deviceId: Proto.requiredString(1),
  createQueryParameters: Proto.requiredObject(2, RiskQueryParameters),
}));
export type CreateDeviceUsersQueryRequest = Proto.Infer<typeof CreateDeviceUsersQueryRequest>;

export const CreateDeviceUsersQueryResponse = Proto.createMessage(() => ({
  queryId: Proto.requiredString(1),
}));
export type CreateDeviceUsersQueryResponse = Proto.Infer<typeof CreateDeviceUsersQueryResponse>;

export const GetDeviceUsersQueryRequest = Proto.createMessage(() => ({ queryId: Proto.requiredString(1) }));
export type GetDeviceUsersQueryRequest = Proto.Infer<typeof GetDeviceUsersQueryRequest>;

/**
 * Look at status before userIds. The list can be empty because nothing matched or because the
 * query has no results to give yet, and the list alone doesn't tell which.
 */
export const GetDeviceUsersQueryResponse = Proto.createMessage(() => ({
  status: Proto.requiredStringEnum(1, RiskQueryStatusUtil),
  userIds: Proto.repeatedString(2),
}));
export type GetDeviceUsersQueryResponse = Proto.Infer<typeof GetDeviceUsersQueryResponse>;

/**
 * includeUserSeenTimestamps must be stated either way. It concerns the optional outer timestamps
 * of UserDeviceRelationship, as the device's own pair is required in any case.
 */
export const CreateUserDevicesQueryRequest = Proto.createMessage(() => ({
  userId: Proto.requiredString(1),
  includeUserSeenTimestamps: Proto.requiredBoolean(2),
  createQueryParameters: Proto.requiredObject(3, RiskQueryParameters),
}));
export type CreateUserDevicesQueryRequest = Proto.Infer<typeof CreateUserDevicesQueryRequest>;

export const CreateUserDevicesQueryResponse = Proto.createMessage(() => ({
  queryId: Proto.requiredString(1),
}));
export type CreateUserDevicesQueryResponse = Proto.Infer<typeof CreateUserDevicesQueryResponse>;

export const GetUserDevicesQueryRequest = Proto.createMessage(() => ({ queryId: Proto.requiredString(1) }));
export type GetUserDevicesQueryRequest = Proto.Infer<typeof GetUserDevicesQueryRequest>;

/**
 * Each result is a relationship that holds the whole device, so no second query is needed to learn
 * its user agent or platform.
 */
export const GetUserDevicesQueryResponse = Proto.createMessage(() => ({
  status: Proto.requiredStringEnum(1, RiskQueryStatusUtil),
  deviceRelationships: Proto.repeatedObject(2, UserDeviceRelationship),
}));
export type GetUserDevicesQueryResponse = Proto.Infer<typeof GetUserDevicesQueryResponse>;

/**
 * The fields and numbers match those of CreateUserDevicesQueryRequest, so a change to one usually
 * calls for a look at the other.
 */
export const CreateUserIpsQueryRequest = Proto.createMessage(() => ({
  userId: Proto.requiredString(1),
  includeUserSeenTimestamps: Proto.requiredBoolean(2),
  createQueryParameters: Proto.requiredObject(3, RiskQueryParameters),
}));
export type CreateUserIpsQueryRequest = Proto.Infer<typeof CreateUserIpsQueryRequest>;

export const CreateUserIpsQueryResponse = Proto.createMessage(() => ({ queryId: Proto.requiredString(1) }));
export type CreateUserIpsQueryResponse = Proto.Infer<typeof CreateUserIpsQueryResponse>;

export const GetUserIpsQueryRequest = Proto.createMessage(() => ({ queryId: Proto.requiredString(1) }));
export type GetUserIpsQueryRequest = Proto.Infer<typeof GetUserIpsQueryRequest>;

export const GetUserIpsQueryResponse = Proto.createMessage(() => ({
  status: Proto.requiredStringEnum(1, RiskQueryStatusUtil),
  ipRelationships: Proto.repeatedObject(2, UserIpRelationship),
}));
export type GetUserIpsQueryResponse = Proto.Infer<typeof GetUserIpsQueryResponse>;

/**
 * One request type covers four kinds of subject, and type says which id field is present: "BY_IP"
 * comes with ip and has no userId. Reading an id before checking type would not work for the other
 * three kinds.
 */
export const CreateEntityQueryRequest = Proto.createOneof("type", () => {
  // The shared field is spread into each variant, so the four can't drift apart. It takes number
  // 5, clear of the 1 that each variant uses for its own id; a further shared field must avoid
  // both numbers.
  const common = { createQueryParameters: Proto.requiredObject(5, RiskQueryParameters) };
  return [
    { type: Proto.constantString(1, "BY_USER_ID"), ...common, userId: Proto.requiredString(1) },
    { type: Proto.constantString(2, "BY_BRAND_ID"), ...common, brandId: Proto.requiredString(1) },
    { type: Proto.constantString(3, "BY_DEVICE_ID"), ...common, deviceId: Proto.requiredString(1) },
    { type: Proto.constantString(4, "BY_IP"), ...common, ip: Proto.requiredString(1) },
  ];
});
export type CreateEntityQueryRequest = Proto.Infer<typeof CreateEntityQueryRequest>;

export const CreateEntityQueryResponse = Proto.createMessage(() => ({ queryId: Proto.requiredString(1) }));
export type CreateEntityQueryResponse = Proto.Infer<typeof CreateEntityQueryResponse>;

export const GetEntityQueryRequest = Proto.createMessage(() => ({ queryId: Proto.requiredString(1) }));
export type GetEntityQueryRequest = Proto.Infer<typeof GetEntityQueryRequest>;

/**
 * Column values are strings whatever they stand for, so numbers and times have to be parsed by the
 * reader. The columns aren't fixed by the schema, so a lookup by name may find nothing.
 */
export const EntityQueryRow = Proto.createMessage(() => ({ columns: Proto.stringStringMap(1) }));
export type EntityQueryRow = Proto.Infer<typeof EntityQueryRow>;

export const GetEntityQueryResponse = Proto.createMessage(() => ({
  status: Proto.requiredStringEnum(1, RiskQueryStatusUtil),
  rows: Proto.repeatedObject(2, EntityQueryRow),
}));
export type GetEntityQueryResponse = Proto.Infer<typeof GetEntityQueryResponse>;

/**
 * Lookup by id takes no RiskQueryParameters, so there is no time range and no paging; the list of
 * ids is what bounds the result.
 */
export const CreateDevicesQueryRequest = Proto.createMessage(() => ({ deviceIds: Proto.repeatedString(1) }));
export type CreateDevicesQueryRequest = Proto.Infer<typeof CreateDevicesQueryRequest>;

export const CreateDevicesQueryResponse = Proto.createMessage(() => ({ queryId: Proto.requiredString(1) }));
export type CreateDevicesQueryResponse = Proto.Infer<typeof CreateDevicesQueryResponse>;

export const GetDevicesQueryRequest = Proto.createMessage(() => ({ queryId: Proto.requiredString(1) }));
export type GetDevicesQueryRequest = Proto.Infer<typeof GetDevicesQueryRequest>;

/**
 * Match devices to the request by deviceId and not by position. There is no list of failures, so
 * an id that was not found shows up, if at all, as a missing entry.
 */
export const GetDevicesQueryResponse = Proto.createMessage(() => ({
  status: Proto.requiredStringEnum(1, RiskQueryStatusUtil),
  devices: Proto.repeatedObject(2, SeenDevice),
}));
export type GetDevicesQueryResponse = Proto.Infer<typeof GetDevicesQueryResponse>;

/**
 * Like the device lookup, this sends a list of addresses without a range or page, and the results
 * come back under the queryId.
 */
export const CreateIpsQueryRequest = Proto.createMessage(() => ({ ipAddresses: Proto.repeatedString(1) }));
export type CreateIpsQueryRequest = Proto.Infer<typeof CreateIpsQueryRequest>;

export const CreateIpsQueryResponse = Proto.createMessage(() => ({ queryId: Proto.requiredString(1) }));
export type CreateIpsQueryResponse = Proto.Infer<typeof CreateIpsQueryResponse>;

export const GetIpsQueryRequest = Proto.createMessage(() => ({ queryId: Proto.requiredString(1) }));
export type GetIpsQueryRequest = Proto.Infer<typeof GetIpsQueryRequest>;

export const GetIpsQueryResponse = Proto.createMessage(() => ({
  status: Proto.requiredStringEnum(1, RiskQueryStatusUtil),
  ips: Proto.repeatedObject(2, SeenIpAddress),
}));
export type GetIpsQueryResponse = Proto.Infer<typeof GetIpsQueryResponse>;

export const RiskAttributeUtil = Proto.createEnumUtil(6, { numbers: [0, 1, 2, 3, 4, 5] });
export type RiskAttribute = Proto.Infer<typeof RiskAttributeUtil>;

/**
 * An entry has a required endTime but an optional startTime, so it can lack a stated beginning but
 * not an end. An absent remainingUses means no count was given, which must not be confused with 0,
 * a count that is used up. The actions list may also be empty, so code shouldn't assume a first
 * element.
 */
export const RiskAttributeEntry = Proto.createMessage(() => ({
  attribute: Proto.requiredStringEnum(1, RiskAttributeUtil),
  value: Proto.requiredString(2),
  actions: Proto.repeatedString(3),
  remainingUses: Proto.optionalInt32(4),
  startTime: Proto.optionalInt64(5),
  endTime: Proto.requiredInt64(6),
  createdBy: Proto.optionalString(7),
  reason: Proto.optionalString(8),
}));
export type RiskAttributeEntry = Proto.Infer<typeof RiskAttributeEntry>;

/**
 * This mirrors RiskAttributeEntry without createdBy, so the caller can't state who made the entry.
 * The reason is number 7 here but 8 in the entry, where 7 is createdBy; encoded bytes of one must
 * not be decoded as the other.
 */
export const CreateRiskAttributeEntryRequest = Proto.createMessage(() => ({
  attribute: Proto.requiredStringEnum(1, RiskAttributeUtil),
  value: Proto.requiredString(2),
  actions: Proto.repeatedString(3),
  remainingUses: Proto.optionalInt32(4),
  startTime: Proto.optionalInt64(5),
  endTime: Proto.requiredInt64(6),
  reason: Proto.optionalString(7),
}));
export type CreateRiskAttributeEntryRequest = Proto.Infer<typeof CreateRiskAttributeEntryRequest>;

/**
 * On success the stored entry comes back, including createdBy if it is set, so the caller needn't
 * fetch it again. Variant numbers and field numbers are separate: entry and message can both be 1
 * because they sit in different variants.
 */
export const CreateRiskAttributeEntryResult = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "SUCCESS"), entry: Proto.requiredObject(1, RiskAttributeEntry) },
  { type: Proto.constantString(2, "ERROR"), message: Proto.requiredString(1) },
]);
export type CreateRiskAttributeEntryResult = Proto.Infer<typeof CreateRiskAttributeEntryResult>;

/**
 * An entry is addressed by attribute and value together. Actions and times are not part of the
 * key, so two entries that differ just in those can't be told apart by this request.
 */
export const RiskAttributeEntryKeyRequest = Proto.createMessage(() => ({
  attribute: Proto.requiredStringEnum(1, RiskAttributeUtil),
  value: Proto.requiredString(2),
}));
export type RiskAttributeEntryKeyRequest = Proto.Infer<typeof RiskAttributeEntryKeyRequest>;

/**
 * Success returns no entry here, in contrast to creation, so a caller that needs the data has to
 * have read it beforehand.
 */
export const RiskAttributeEntryKeyResult = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "SUCCESS") },
  { type: Proto.constantString(2, "ERROR"), message: Proto.requiredString(1) },
]);
export type RiskAttributeEntryKeyResult = Proto.Infer<typeof RiskAttributeEntryKeyResult>;

export const ListRiskAttributeEntriesRequest = Proto.createMessage(() => ({}));
export type ListRiskAttributeEntriesRequest = Proto.Infer<typeof ListRiskAttributeEntriesRequest>;

/**
 * Neither the request nor this response has a limit or continuation, so the entries arrive in one
 * message and its size grows with their number.
 */
export const ListRiskAttributeEntriesResponse = Proto.createMessage(() => ({
  entries: Proto.repeatedObject(1, RiskAttributeEntry),
}));
export type ListRiskAttributeEntriesResponse = Proto.Infer<typeof ListRiskAttributeEntriesResponse>;
