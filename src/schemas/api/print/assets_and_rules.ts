// Product assets, rules between options, and availability checks.

import * as Proto from "#base/proto/proto.ts";

/**
 * As in Protocol Buffers, the numbers identify the fields, not the order of the properties, so
 * renumbering one breaks data already encoded. Width and height are optional separately, and code
 * that needs an aspect ratio has to handle either being absent.
 */
export const PrintProductAsset = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  vendor: Proto.optionalString(2),
  internalName: Proto.requiredString(6),
  url: Proto.requiredString(4),
  widthPx: Proto.optionalInt32(7),
  heightPx: Proto.optionalInt32(8),
  altTextId: Proto.optionalString(5),
}));
export type PrintProductAsset = Proto.Infer<typeof PrintProductAsset>;

/**
 * Size and alt text keep the numbers they have in PrintProductAsset, but others differ: 6 is
 * internalName there and id here, and 4 is url there and internalName here. Encoded bytes of one
 * can't be read as the other.
 */
export const CreatePrintAssetRequest = Proto.createMessage(() => ({
  id: Proto.optionalString(6),
  uploadKey: Proto.requiredString(3),
  internalName: Proto.requiredString(4),
  widthPx: Proto.optionalInt32(7),
  heightPx: Proto.optionalInt32(8),
  altTextId: Proto.optionalString(5),
}));
export type CreatePrintAssetRequest = Proto.Infer<typeof CreatePrintAssetRequest>;

export const CreatePrintAssetResponse = Proto.createMessage(() => ({ assetId: Proto.requiredString(1) }));
export type CreatePrintAssetResponse = Proto.Infer<typeof CreatePrintAssetResponse>;

export const PrintAssetUploadRequest = Proto.createMessage(() => ({ fileName: Proto.requiredString(1) }));
export type PrintAssetUploadRequest = Proto.Infer<typeof PrintAssetUploadRequest>;

export const PrintAssetUploadForm = Proto.createMessage(() => ({
  postUrl: Proto.requiredString(1),
  formFields: Proto.stringStringMap(2),
  bucket: Proto.requiredString(3),
  key: Proto.requiredString(4),
}));
export type PrintAssetUploadForm = Proto.Infer<typeof PrintAssetUploadForm>;

/**
 * continuation is optional, so a first request can be made without one. The response has a field
 * of the same name and type to pass into the next call.
 */
export const ListPrintAssetsRequest = Proto.createMessage(() => ({
  limit: Proto.requiredInt32(1, 100),
  continuation: Proto.optionalString(2),
  ids: Proto.repeatedString(3),
}));
export type ListPrintAssetsRequest = Proto.Infer<typeof ListPrintAssetsRequest>;

export const ListPrintAssetsResponse = Proto.createMessage(() => ({
  assets: Proto.repeatedObject(1, PrintProductAsset),
  continuation: Proto.optionalString(2),
}));
export type ListPrintAssetsResponse = Proto.Infer<typeof ListPrintAssetsResponse>;

/**
 * The field list is a function because it names PrintRule and PrintRuleOutcome, constants declared
 * further down. Running it while this statement is evaluated would throw a ReferenceError, so it
 * has to wait until they exist. defaultOutcome is required, which means that a set with no rules
 * still carries a decision.
 */
export const PrintRuleSet = Proto.createMessage(() => ({
  defaultOutcome: Proto.requiredObject(1, PrintRuleOutcome),
  rules: Proto.repeatedObject(2, PrintRule),
  schemaVersion: Proto.optionalInt32(3),
}));
export type PrintRuleSet = Proto.Infer<typeof PrintRuleSet>;

export const PrintRule = Proto.createMessage(() => ({
  predicates: Proto.repeatedObject(1, PrintRulePredicate),
  outcome: Proto.requiredObject(2, PrintRuleOutcome),
  note: Proto.optionalString(3),
}));
export type PrintRule = Proto.Infer<typeof PrintRule>;

/**
 * Pairs one key with a list of values, so paper being matte or gloss fits in a single predicate,
 * whereas a test on two keys takes two. Both sides are plain strings, so a misspelt key still fits
 * the schema.
 */
export const PrintRulePredicate = Proto.createMessage(() => ({
  configKey: Proto.requiredString(1),
  configValues: Proto.repeatedString(2),
}));
export type PrintRulePredicate = Proto.Infer<typeof PrintRulePredicate>;

export const PrintRuleOutcome = Proto.createMessage(() => ({
  decision: Proto.requiredStringEnum(1, PrintRuleDecisionUtil),
}));
export type PrintRuleOutcome = Proto.Infer<typeof PrintRuleOutcome>;

export const PrintRuleDecisionUtil = Proto.createEnumUtil(2);
export type PrintRuleDecision = Proto.Infer<typeof PrintRuleDecisionUtil>;

export const PrintRuleSourceOfTruthUtil = Proto.createEnumUtil(2);
export type PrintRuleSourceOfTruth = Proto.Infer<typeof PrintRuleSourceOfTruthUtil>;

export const PrintProductVariant = Proto.createMessage(() => ({
  hash: Proto.requiredString(1),
  values: Proto.stringStringMap(2),
  doctypeId: Proto.requiredString(3),
  sku: Proto.optionalString(4),
  addOnSku: Proto.optionalString(5),
  pageRoles: Proto.repeatedObject(7, PrintVariantPageRole),
}));
export type PrintProductVariant = Proto.Infer<typeof PrintProductVariant>;

/**
 * Both limits are required, but the shape sets no relation between them: a minPages of 10 with a
 * maxPages of 4 would fit.
 */
export const PrintVariantPageRole = Proto.createMessage(() => ({
  name: Proto.requiredString(1),
  minPages: Proto.requiredInt32(2),
  maxPages: Proto.requiredInt32(3),
}));
export type PrintVariantPageRole = Proto.Infer<typeof PrintVariantPageRole>;

export const PrintCountryAvailability = Proto.createMessage(() => ({
  productKey: Proto.requiredString(1),
  country: Proto.requiredString(2),
  availability: Proto.repeatedObject(3, PrintProductVariant),
}));
export type PrintCountryAvailability = Proto.Infer<typeof PrintCountryAvailability>;

export const PrintCountryAvailabilityAck = Proto.createMessage(() => ({}));
export type PrintCountryAvailabilityAck = Proto.Infer<typeof PrintCountryAvailabilityAck>;

/**
 * Has the same three fields as PrintCountryAvailability under other numbers: availability is 1
 * here and 3 there, productKey 2 against 1, country 3 against 2. Convert field by field when
 * moving between them.
 */
export const PrintCountryAvailabilityCheck = Proto.createMessage(() => ({
  productKey: Proto.requiredString(2),
  country: Proto.requiredString(3),
  availability: Proto.repeatedObject(1, PrintProductVariant),
}));
export type PrintCountryAvailabilityCheck = Proto.Infer<typeof PrintCountryAvailabilityCheck>;

/**
 * The flag and the error list are independent fields, so the producer has to keep them in
 * agreement.
 */
export const PrintAvailabilityValidationResult = Proto.createMessage(() => ({
  allVariantsSatisfied: Proto.requiredBoolean(1),
  validationErrors: Proto.repeatedString(2),
}));
export type PrintAvailabilityValidationResult = Proto.Infer<typeof PrintAvailabilityValidationResult>;

export const PrintPluginValidationTarget = Proto.createMessage(() => ({
  productId: Proto.requiredString(1),
  pluginName: Proto.requiredString(3),
  countries: Proto.repeatedString(4),
}));
export type PrintPluginValidationTarget = Proto.Infer<typeof PrintPluginValidationTarget>;
