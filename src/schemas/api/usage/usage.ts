// The history of what a user has used.

import * as Proto from "#base/proto/proto.ts";
import { DimensionUnit } from "../document/page_dimensions.ts";

/** Known by its number on the wire. */
export type UsageBucket = number;
/**
 * Built from a count of 46 values, without names, so UsageBucket is a plain number and the
 * compiler will not reject one outside that count.
 */
export const UsageBucketUtil = Proto.createEnumUtil(46);
/**
 * A bucket is not an item type: 20 here means dimensions, while 20 in the item list below is CHART
 * and DIMENSIONS is case 9.
 */
export const DIMENSIONS_BUCKET: UsageBucket = 20;

/** One letter further on than the units of a page. */
const UsageUnitUtil = Proto.createEnumUtil(DimensionUnit);

/**
 * Takes number 9, which the list below skips between 8 and 10. It is the one item whose contents
 * are spelled out.
 */
export const DimensionsItem = Proto.createMessage(() => ({
  type: Proto.constantString(9, "DIMENSIONS"),
  width: Proto.requiredDouble(1),
  height: Proto.requiredDouble(2),
  units: Proto.requiredStringEnum(3, UsageUnitUtil),
}));
export type DimensionsItem = Proto.Infer<typeof DimensionsItem>;

/** The cases whose contents are of no use here, with their numbers. */
const OPAQUE_ITEMS = [
  [1, "MEDIA"],
  [2, "SEARCH_QUERY"],
  [3, "DESIGN_SPEC"],
  [4, "EMAIL_ADDRESS"],
  [5, "PHONE_NUMBER"],
  [6, "USER_GROUP"],
  [7, "COLOR"],
  [8, "FONT"],
  [10, "SORVI_RESIZE"],
  [11, "VIDEO"],
  [12, "TEMPLATE"],
  [13, "DOCUMENT_ACCESS"],
  [14, "ENCRYPTED_ITEM"],
  [15, "AUDIO"],
  [16, "STICKER"],
  [17, "STYLE"],
  [18, "FOLDER"],
  [19, "LINE"],
  [20, "CHART"],
  [21, "TABLE"],
  [22, "GRID"],
  [23, "RECORDING"],
  [24, "LAYOUT"],
  [25, "TEMPLATE_ACCESS"],
  [26, "FORM"],
  [27, "APP_ELEMENT"],
  [28, "SIGNATURE_TONE_OF_VOICE"],
  [29, "TEXT_GENERATOR_ONE_CLICK"],
  [30, "SHEET"],
  [31, "DRAW_TOOL"],
  [32, "SCENE"],
  [33, "EDITED_ITEM"],
  [34, "OPENED_ITEM"],
] as const;

/**
 * Turns each number and name pair into a case with only a type. The 33 pairs and DimensionsItem
 * make 34 cases, matching the count in the type filter of FindUsages2Request, so keep the two in
 * step. The list's "as const" keeps the names as literals; without it, number and name would both
 * widen to string or number.
 */
export const UsageItem = Proto.createOneof("type", () => [
  DimensionsItem,
  ...OPAQUE_ITEMS.map(([number, name]) => ({ type: Proto.constantString(number, name) })),
]);
export type UsageItem = Proto.Infer<typeof UsageItem>;

/**
 * Wraps an item of any case with its time and token, all required. The same form is used for
 * reading and recording.
 */
export const Usage = Proto.createMessage(() => ({
  item: Proto.requiredObject(1, UsageItem),
  timestamp: Proto.requiredInt64(2),
  token: Proto.requiredString(3),
}));
export type Usage = Proto.Infer<typeof Usage>;

/**
 * User, brand, bucket and limit are required; the context fields are optional. Several enums are
 * given by count alone, so their values have no names here.
 */
export const FindUsages2Request = Proto.createMessage(() => ({
  user: Proto.requiredString(1),
  brand: Proto.requiredString(2),
  bucket: Proto.requiredStringEnum(3, UsageBucketUtil),
  type: Proto.repeatedStringEnum(10, Proto.createEnumUtil(34)),
  continuation: Proto.optionalString(4),
  limit: Proto.requiredInt32(5),
  contextType: Proto.optionalString(6),
  contextCategoryId: Proto.optionalString(7),
  contextDoctypeId: Proto.optionalString(8),
  contextDoctypeVersion: Proto.optionalInt32(9),
  contextDocumentAccessType: Proto.optionalStringEnum(11, Proto.createEnumUtil(2)),
  contextAccessedContentItemActionType: Proto.optionalStringEnum(16, Proto.createEnumUtil(1)),
  contextFolderAction: Proto.optionalStringEnum(12, Proto.createEnumUtil(4)),
  contextDocumentId: Proto.optionalString(13),
  contextTextGeneratorActionType: Proto.optionalStringEnum(14, Proto.createEnumUtil(2)),
  contextBrandKitId: Proto.optionalString(15),
  contextDrawTool: Proto.optionalStringEnum(17, Proto.createEnumUtil(4)),
}));
export type FindUsages2Request = Proto.Infer<typeof FindUsages2Request>;

/**
 * To page on, copy continuation into the next request, where its number is 4 rather than 2.
 */
export const FindUsages2Response = Proto.createMessage(() => ({
  usages: Proto.repeatedObject(1, Usage),
  continuation: Proto.optionalString(2),
}));
export type FindUsages2Response = Proto.Infer<typeof FindUsages2Response>;

/** It is answered with an empty message. */
export const RecordUsageRequest = Proto.createMessage(() => ({
  usage: Proto.requiredObject(1, Usage),
}));
export type RecordUsageRequest = Proto.Infer<typeof RecordUsageRequest>;
