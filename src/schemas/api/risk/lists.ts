// Keyed lists that risk rules look subjects up in.

import * as Proto from "#base/proto/proto.ts";

/**
 * The order of keyNames matters, because a RiskListKey carries values without names. With names
 * ["country", "city"], the values ["FR", "Paris"] line up by position, so reordering the names
 * would change what existing keys mean.
 */
export const RiskListKeySchema = Proto.createMessage(() => ({ keyNames: Proto.repeatedString(1) }));
export type RiskListKeySchema = Proto.Infer<typeof RiskListKeySchema>;

export const RiskListKey = Proto.createMessage(() => ({ keyValues: Proto.repeatedString(1) }));
export type RiskListKey = Proto.Infer<typeof RiskListKey>;

/**
 * defaultAutoArchiveAfterMs is a length of time, while autoArchiveAtMs on an item is a point in
 * time. A default of 86,400,000 is one day; copied unchanged into an item, it would be a moment
 * and not a delay.
 */
export const RiskList = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  name: Proto.requiredString(2),
  defaultAutoArchiveAfterMs: Proto.optionalInt64(3),
  keySchema: Proto.requiredObject(4, RiskListKeySchema),
  description: Proto.optionalString(5),
}));
export type RiskList = Proto.Infer<typeof RiskList>;

export const RiskListItem = Proto.createMessage(() => ({
  key: Proto.requiredObject(1, RiskListKey),
  reason: Proto.requiredString(2),
  autoArchiveAtMs: Proto.optionalInt64(3),
}));
export type RiskListItem = Proto.Infer<typeof RiskListItem>;

/**
 * The fields are those of RiskList without the id, each numbered one lower: name is 1 here and 2
 * there.
 */
export const CreateRiskListRequest = Proto.createMessage(() => ({
  name: Proto.requiredString(1),
  defaultAutoArchiveAfterMs: Proto.optionalInt64(2),
  keySchema: Proto.requiredObject(3, RiskListKeySchema),
  description: Proto.optionalString(4),
}));
export type CreateRiskListRequest = Proto.Infer<typeof CreateRiskListRequest>;

export const CreateRiskListResponse = Proto.createMessage(() => ({ listId: Proto.requiredString(1) }));
export type CreateRiskListResponse = Proto.Infer<typeof CreateRiskListResponse>;

/**
 * Paging works by handing the continuation from one response to the next request. The first
 * request has none to send, which is why the field is optional.
 */
export const FindRiskListsRequest = Proto.createMessage(() => ({
  limit: Proto.requiredInt32(1, 100),
  continuation: Proto.optionalString(2),
}));
export type FindRiskListsRequest = Proto.Infer<typeof FindRiskListsRequest>;

export const FindRiskListsResponse = Proto.createMessage(() => ({
  lists: Proto.repeatedObject(1, RiskList),
  continuation: Proto.optionalString(2),
}));
export type FindRiskListsResponse = Proto.Infer<typeof FindRiskListsResponse>;

export const DeleteRiskListRequest = Proto.createMessage(() => ({ listId: Proto.requiredString(1) }));
export type DeleteRiskListRequest = Proto.Infer<typeof DeleteRiskListRequest>;

export const DeleteRiskListResponse = Proto.createMessage(() => ({}));
export type DeleteRiskListResponse = Proto.Infer<typeof DeleteRiskListResponse>;

export const AddRiskListItemsRequest = Proto.createMessage(() => ({
  listId: Proto.requiredString(1),
  items: Proto.repeatedObject(2, RiskListItem),
}));
export type AddRiskListItemsRequest = Proto.Infer<typeof AddRiskListItemsRequest>;

export const AddRiskListItemsResponse = Proto.createMessage(() => ({}));
export type AddRiskListItemsResponse = Proto.Infer<typeof AddRiskListItemsResponse>;

/**
 * Removal needs just the keys, whereas adding takes whole items with a reason.
 */
export const RemoveRiskListItemsRequest = Proto.createMessage(() => ({
  listId: Proto.requiredString(1),
  itemKeys: Proto.repeatedObject(2, RiskListKey),
}));
export type RemoveRiskListItemsRequest = Proto.Infer<typeof RemoveRiskListItemsRequest>;

export const RemoveRiskListItemsResponse = Proto.createMessage(() => ({}));
export type RemoveRiskListItemsResponse = Proto.Infer<typeof RemoveRiskListItemsResponse>;

/**
 * The prefix reuses RiskListKey, holding the leading values alone. With names ["country", "city"],
 * the prefix ["FR"] covers the items under that country; there is no way to ask for a city by
 * itself, since values are matched by position.
 */
export const FindRiskListItemsRequest = Proto.createMessage(() => ({
  listId: Proto.requiredString(1),
  limit: Proto.requiredInt32(2, 100),
  continuation: Proto.optionalString(3),
  keyPrefix: Proto.optionalObject(4, RiskListKey),
}));
export type FindRiskListItemsRequest = Proto.Infer<typeof FindRiskListItemsRequest>;

export const FindRiskListItemsResponse = Proto.createMessage(() => ({
  listItems: Proto.repeatedObject(1, RiskListItem),
  continuation: Proto.optionalString(2),
}));
export type FindRiskListItemsResponse = Proto.Infer<typeof FindRiskListItemsResponse>;
