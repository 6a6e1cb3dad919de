// Calls that read print products, their variants and where they are available.

import * as Proto from "#base/proto/proto.ts";
import { PrintProductAsset, PrintProductVariant } from "./assets_and_rules.ts";
import { PrintParameter, PrintParameterTypeUtil } from "./parameter.ts";
import { PrintProduct, PrintProductRecord, PrintProductStatusUtil, PrintProductSummary } from "./product.ts";
import { PrintProductSelection } from "./product_selection.ts";

/**
 * The fields are wrapped in an arrow function because PrintProductProjectionUtil is a const
 * declared further down. It is read when the function runs, not while the module is being
 * evaluated from top to bottom. With a plain object literal here, loading the module would throw a
 * ReferenceError. The same holds for the other messages that name a later schema, so keep the
 * wrapper when adding fields.
 */
export const GetPrintProductRequest = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  projection: Proto.repeatedStringEnum(2, PrintProductProjectionUtil),
  locale: Proto.optionalString(3),
  currency: Proto.optionalString(4),
}));
/**
 * The type shares its name with the const above, which TypeScript allows because values and types
 * live in separate namespaces. One import therefore gives both the runtime schema and the static
 * type. Since the type is inferred from the schema, a field is added or changed in the const alone
 * and the type follows.
 */
export type GetPrintProductRequest = Proto.Infer<typeof GetPrintProductRequest>;

/**
 * The first argument equals the length of the numbers list, 16 entries, so a new value needs both
 * changed together. The list is neither sorted nor without gaps: 18 stands between 4 and 5, and 8
 * does not occur. Keep existing entries in place and do not derive a number from its position.
 * Both entries of unproducible, 6 and 16, also appear in numbers.
 */
export const PrintProductProjectionUtil = Proto.createEnumUtil(16, {
  numbers: [2, 3, 4, 18, 5, 6, 7, 9, 12, 15, 10, 11, 13, 16, 22, 23],
  unproducible: [6, 16],
});
export type PrintProductProjection = Proto.Infer<typeof PrintProductProjectionUtil>;

/**
 * Parameters, translations and assets travel beside the product instead of inside this message's
 * product field. Field number 2 is not used, so the numbers run 1, 3, 4, 5. Go by the number
 * written at the field, not by its place in the list.
 */
export const GetPrintProductResponse = Proto.createMessage(() => ({
  printProduct: Proto.requiredObject(1, PrintProduct),
  parameters: Proto.repeatedObject(3, PrintParameter),
  translations: Proto.stringStringMap(4),
  assets: Proto.repeatedObject(5, PrintProductAsset),
}));
export type GetPrintProductResponse = Proto.Infer<typeof GetPrintProductResponse>;

/**
 * The type string selects one of three ways to list, and the fields a caller may set depend on it.
 * Narrow on type before reading fields such as ids, which exist in a single branch.
 */
export const ListPrintProductsRequest = Proto.createOneof("type", () => {
  // These fields are spread into the three branches below, so paging, projection and locale work
  // alike whichever type is chosen. Their numbers, 11 to 16, must stay clear of the branches' own
  // numbers, which are 1 to 5 and 21 to 23. A new shared field has to avoid both sets.
  const common = {
    projection: Proto.repeatedStringEnum(11, PrintProductProjectionUtil),
    includeUnfinalized: Proto.requiredBoolean(16),
    locale: Proto.optionalString(12),
    currency: Proto.optionalString(15),
    limit: Proto.requiredInt32(13, 20),
    continuation: Proto.optionalString(14),
  };
  // The number given to constantString identifies the branch and is separate from the field
  // numbers. ENABLED_PRODUCTS shows this: its type has number 4 and so does its productType field,
  // without a clash. The country also differs by branch: it is optional under number 22 for
  // ALL_PRODUCTS but required under number 3 for ENABLED_PRODUCTS, so code that moves between the
  // two must supply one.
  return [
    {
      type: Proto.constantString(1, "ALL_PRODUCTS"),
      ...common,
      productKeys: Proto.repeatedString(23),
      statusFilter: Proto.repeatedStringEnum(21, PrintProductStatusUtil),
      countryCode: Proto.optionalString(22),
    },
    { type: Proto.constantString(3, "BY_IDS"), ...common, ids: Proto.repeatedString(1) },
    {
      type: Proto.constantString(4, "ENABLED_PRODUCTS"),
      ...common,
      doctype: Proto.optionalString(1),
      category: Proto.optionalString(2),
      productType: Proto.optionalString(4),
      productKey: Proto.optionalString(5),
      countryCode: Proto.requiredString(3),
    },
  ];
});
export type ListPrintProductsRequest = Proto.Infer<typeof ListPrintProductsRequest>;

/**
 * Translations, assets and parameters are held once for the whole page, not per product, so a
 * consumer that passes on a single product must take along the entries it needs. The continuation
 * is optional and has a counterpart in the request, which lets a caller send it back to go on with
 * the listing. Assets have number 4 here but 5 in GetPrintProductResponse.
 */
export const ListPrintProductsResponse = Proto.createMessage(() => ({
  products: Proto.repeatedObject(1, PrintProduct),
  translations: Proto.stringStringMap(2),
  assets: Proto.repeatedObject(4, PrintProductAsset),
  parameters: Proto.repeatedObject(5, PrintParameter),
  continuation: Proto.optionalString(3),
}));
export type ListPrintProductsResponse = Proto.Infer<typeof ListPrintProductsResponse>;

/**
 * One country applies to the whole batch of products. A caller with products for two countries
 * needs two requests.
 */
export const PrintProductLookupRequest = Proto.createMessage(() => ({
  products: Proto.repeatedString(1),
  countryCode: Proto.requiredString(2),
}));
export type PrintProductLookupRequest = Proto.Infer<typeof PrintProductLookupRequest>;

/**
 * Each result repeats the product string it is about, so a caller can match answers by that value
 * and need not rely on list order.
 */
export const PrintProductLookupResponse = Proto.createMessage(() => ({
  responses: Proto.repeatedObject(1, PrintProductLookupResult),
}));
export type PrintProductLookupResponse = Proto.Infer<typeof PrintProductLookupResponse>;

/**
 * Created with a count alone, unlike PrintProductProjectionUtil, which lists its numbers
 * explicitly.
 */
export const PrintProductLookupStatusUtil = Proto.createEnumUtil(2);
export type PrintProductLookupStatus = Proto.Infer<typeof PrintProductLookupStatusUtil>;

/**
 * The product is always named, whatever the status, while newProduct may be absent. Check for it
 * before use instead of assuming that a given status implies it.
 */
export const PrintProductLookupResult = Proto.createMessage(() => ({
  status: Proto.requiredStringEnum(1, PrintProductLookupStatusUtil),
  product: Proto.requiredString(2),
  newProduct: Proto.optionalString(3),
}));
export type PrintProductLookupResult = Proto.Infer<typeof PrintProductLookupResult>;

/**
 * Both parts are required, so a reference without a country cannot be expressed.
 */
export const PrintProductCountryRef = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  countryCode: Proto.requiredString(2),
}));
export type PrintProductCountryRef = Proto.Infer<typeof PrintProductCountryRef>;

/**
 * The override is optional, so an empty request is valid. It has number 1 here but number 2 in
 * PrintProductAiContextRequest, where productKey takes number 1.
 */
export const PrintAiContextRequest = Proto.createMessage(() => ({ localeOverride: Proto.optionalString(1) }));
export type PrintAiContextRequest = Proto.Infer<typeof PrintAiContextRequest>;

export const PrintAiContextResponse = Proto.createMessage(() => ({ aiContext: Proto.requiredString(1) }));
export type PrintAiContextResponse = Proto.Infer<typeof PrintAiContextResponse>;

export const PrintProductAiContextRequest = Proto.createMessage(() => ({
  productKey: Proto.requiredString(1),
  localeOverride: Proto.optionalString(2),
}));
export type PrintProductAiContextRequest = Proto.Infer<typeof PrintProductAiContextRequest>;

/**
 * Has the same single field under the same number as PrintAiContextResponse, yet is declared
 * separately, so a field added to one does not appear in the other.
 */
export const PrintProductAiContextResponse = Proto.createMessage(() => ({
  aiContext: Proto.requiredString(1),
}));
export type PrintProductAiContextResponse = Proto.Infer<typeof PrintProductAiContextResponse>;

/**
 * Takes an id alone. Unlike GetPrintProductRequest it offers no projection, locale or currency, so
 * a caller cannot narrow or localize the record through this message.
 */
export const GetPrintProductRecordRequest = Proto.createMessage(() => ({ id: Proto.requiredString(1) }));
export type GetPrintProductRecordRequest = Proto.Infer<typeof GetPrintProductRecordRequest>;

/**
 * Carries a PrintProductRecord where GetPrintProductResponse carries a PrintProduct. The companion
 * lists have the same names but other numbers: parameters are 2 here and 3 there, assets 3 here
 * and 5 there. Do not copy field lines between the two without checking the numbers.
 */
export const GetPrintProductRecordResponse = Proto.createMessage(() => ({
  printProduct: Proto.requiredObject(1, PrintProductRecord),
  parameters: Proto.repeatedObject(2, PrintParameter),
  assets: Proto.repeatedObject(3, PrintProductAsset),
  translations: Proto.stringStringMap(4),
}));
export type GetPrintProductRecordResponse = Proto.Infer<typeof GetPrintProductRecordResponse>;

/**
 * Offers two branches, with no counterpart to ENABLED_PRODUCTS. The sort enums it refers to are
 * declared below, which works because the function body runs later.
 */
export const ListPrintProductRecordsRequest = Proto.createOneof("type", () => {
  // The paging fields have numbers 11 and 12 here, but 13 and 14 in ListPrintProductsRequest,
  // where 11 and 12 belong to projection and locale. Pasting that block here would change the
  // numbers of existing fields.
  const common = {
    limit: Proto.requiredInt32(11, 20),
    continuation: Proto.optionalString(12),
  };
  // Filtering by name, status or product key, as well as sorting, exists in ALL_PRODUCTS alone.
  // BY_IDS accepts just the ids and paging, so a caller that wants ids in a given order or status
  // has to arrange that itself.
  return [
    {
      type: Proto.constantString(1, "ALL_PRODUCTS"),
      ...common,
      internalNameQuery: Proto.optionalString(21),
      statusFilter: Proto.repeatedStringEnum(2, PrintProductStatusUtil),
      productKeyFilter: Proto.repeatedString(22),
      sortBy: Proto.optionalStringEnum(23, PrintProductSortByUtil),
      sortOrder: Proto.optionalStringEnum(24, PrintProductSortOrderUtil),
    },
    { type: Proto.constantString(3, "BY_IDS"), ...common, ids: Proto.repeatedString(1) },
  ];
});
export type ListPrintProductRecordsRequest = Proto.Infer<typeof ListPrintProductRecordsRequest>;

/**
 * Shared by the record and summary listings, so a change to this enum affects both requests.
 */
export const PrintProductSortByUtil = Proto.createEnumUtil(2);
export type PrintProductSortBy = Proto.Infer<typeof PrintProductSortByUtil>;

export const PrintProductSortOrderUtil = Proto.createEnumUtil(2);
export type PrintProductSortOrder = Proto.Infer<typeof PrintProductSortOrderUtil>;

/**
 * The same page layout as ListPrintProductsResponse, with records in place of products and other
 * numbers: the continuation is 4 here and 3 there.
 */
export const ListPrintProductRecordsResponse = Proto.createMessage(() => ({
  products: Proto.repeatedObject(1, PrintProductRecord),
  assets: Proto.repeatedObject(2, PrintProductAsset),
  parameters: Proto.repeatedObject(3, PrintParameter),
  continuation: Proto.optionalString(4),
  translations: Proto.stringStringMap(5),
}));
export type ListPrintProductRecordsResponse = Proto.Infer<typeof ListPrintProductRecordsResponse>;

/**
 * Mirrors ListPrintProductRecordsRequest field by field, but is a schema of its own. A filter
 * added to one listing must be added to the other by hand if both should have it.
 */
export const ListPrintProductSummariesRequest = Proto.createOneof("type", () => {
  const common = {
    limit: Proto.requiredInt32(11, 20),
    continuation: Proto.optionalString(12),
  };
  // BY_IDS is branch number 2 here and number 3 in the record listing. The branches look identical
  // otherwise, so take care not to align the numbers when editing them side by side.
  return [
    {
      type: Proto.constantString(1, "ALL_PRODUCTS"),
      ...common,
      internalNameQuery: Proto.optionalString(21),
      statusFilter: Proto.repeatedStringEnum(2, PrintProductStatusUtil),
      productKeyFilter: Proto.repeatedString(22),
      sortBy: Proto.optionalStringEnum(23, PrintProductSortByUtil),
      sortOrder: Proto.optionalStringEnum(24, PrintProductSortOrderUtil),
    },
    { type: Proto.constantString(2, "BY_IDS"), ...common, ids: Proto.repeatedString(1) },
  ];
});
export type ListPrintProductSummariesRequest = Proto.Infer<typeof ListPrintProductSummariesRequest>;

/**
 * Summaries come without assets, parameters or translations, unlike the record and product
 * listings. A screen that needs those must use one of the other calls.
 */
export const ListPrintProductSummariesResponse = Proto.createMessage(() => ({
  products: Proto.repeatedObject(1, PrintProductSummary),
  continuation: Proto.optionalString(2),
}));
export type ListPrintProductSummariesResponse = Proto.Infer<typeof ListPrintProductSummariesResponse>;

/**
 * A union with a single branch, so type must still be set to PRODUCT_KEY. The shared country has
 * number 11 and is optional here, whereas the PRODUCT_KEY branch of GetPrintVariantsRequest
 * requires one.
 */
export const GetPrintAvailabilityRequest = Proto.createOneof("type", () => {
  const common = { countryCode: Proto.optionalString(11) };
  return [{ type: Proto.constantString(1, "PRODUCT_KEY"), ...common, productKey: Proto.requiredString(31) }];
});
export type GetPrintAvailabilityRequest = Proto.Infer<typeof GetPrintAvailabilityRequest>;

export const GetPrintAvailabilityResponse = Proto.createMessage(() => ({
  availability: Proto.repeatedObject(1, PrintProductVariant),
}));
export type GetPrintAvailabilityResponse = Proto.Infer<typeof GetPrintAvailabilityResponse>;

/**
 * The two branches differ in more than the identifier. PRODUCT_KEY takes exactly one country and
 * can filter by status, while PRODUCT_ID takes a list of countries and has no status filter. Their
 * field numbers do not overlap: 21 to 23 for the first, 24 and 25 for the second.
 */
export const GetPrintVariantsRequest = Proto.createOneof("type", () => [
  {
    type: Proto.constantString(1, "PRODUCT_KEY"),
    productKey: Proto.requiredString(21),
    countryCode: Proto.requiredString(22),
    statusFilter: Proto.repeatedStringEnum(23, PrintProductStatusUtil),
  },
  {
    type: Proto.constantString(2, "PRODUCT_ID"),
    productId: Proto.requiredString(24),
    countryCodes: Proto.repeatedString(25),
  },
]);
export type GetPrintVariantsRequest = Proto.Infer<typeof GetPrintVariantsRequest>;

/**
 * The two lists are independent, and the schema does not require equal lengths, so do not pair a
 * variant with a quantity by index. This message also does not group variants by country, even
 * when a PRODUCT_ID request named several. Use GetPrintCountryVariantsResponse where that grouping
 * matters.
 */
export const GetPrintVariantsResponse = Proto.createMessage(() => ({
  variants: Proto.repeatedObject(1, PrintProductVariant),
  availableQuantities: Proto.repeatedInt32(2),
}));
export type GetPrintVariantsResponse = Proto.Infer<typeof GetPrintVariantsResponse>;

/**
 * Differs from the PRODUCT_KEY branch of GetPrintVariantsRequest in taking many countries. Number
 * 22 is therefore a repeated string here and a single required string there.
 */
export const GetPrintCountryVariantsRequest = Proto.createOneof("type", () => [
  {
    type: Proto.constantString(1, "PRODUCT_KEY"),
    productKey: Proto.requiredString(21),
    countryCodes: Proto.repeatedString(22),
    statusFilter: Proto.repeatedStringEnum(23, PrintProductStatusUtil),
  },
]);
export type GetPrintCountryVariantsRequest = Proto.Infer<typeof GetPrintCountryVariantsRequest>;

export const GetPrintCountryVariantsResponse = Proto.createMessage(() => ({
  countryVariants: Proto.repeatedObject(1, PrintCountryVariants),
}));
export type GetPrintCountryVariantsResponse = Proto.Infer<typeof GetPrintCountryVariantsResponse>;

/**
 * Keeps the variants and quantities of one country together under its code. For two countries the
 * response can hold two of these entries, each with its own quantities, instead of one merged
 * list.
 */
export const PrintCountryVariants = Proto.createMessage(() => ({
  countryCode: Proto.requiredString(1),
  variants: Proto.repeatedObject(2, PrintProductVariant),
  availableQuantities: Proto.repeatedInt32(3),
}));
export type PrintCountryVariants = Proto.Infer<typeof PrintCountryVariants>;

/**
 * Both lists may be empty as far as the schema goes, but forceRepeat is required, so a caller has
 * to decide on it explicitly.
 */
export const PrintPluginValidationRequest = Proto.createMessage(() => ({
  productIds: Proto.repeatedString(1),
  targetPlugins: Proto.repeatedString(2),
  forceRepeat: Proto.requiredBoolean(3),
}));
export type PrintPluginValidationRequest = Proto.Infer<typeof PrintPluginValidationRequest>;

/**
 * Has no fields, so it tells the caller nothing about the outcome of a validation, just that a
 * reply was made.
 */
export const PrintPluginValidationAck = Proto.createMessage(() => ({}));
export type PrintPluginValidationAck = Proto.Infer<typeof PrintPluginValidationAck>;

export const UpgradePrintSelectionsRequest = Proto.createMessage(() => ({
  configurations: Proto.repeatedObject(1, PrintProductSelection),
  countryCode: Proto.requiredString(2),
}));
export type UpgradePrintSelectionsRequest = Proto.Infer<typeof UpgradePrintSelectionsRequest>;

/**
 * A result does not name the selection it answers: PRODUCT_UNAVAILABLE carries nothing but its
 * type. With this shape a caller can link results to the submitted configurations only by
 * position, so code that fills the list should keep the request's order and drop no entry.
 */
export const UpgradePrintSelectionsResponse = Proto.createMessage(() => ({
  responses: Proto.repeatedObject(1, PrintSelectionUpgradeResult),
}));
export type UpgradePrintSelectionsResponse = Proto.Infer<typeof UpgradePrintSelectionsResponse>;

/**
 * Number 21 is used twice with different types, as a string in UPGRADE_FAILED and as an object in
 * UPGRADE_SUCCESS. That works because a value belongs to one branch at a time. On success the new
 * configuration comes with three separate key lists, so a caller can report what was removed,
 * added or changed without comparing the selections itself.
 */
export const PrintSelectionUpgradeResult = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "PRODUCT_UNAVAILABLE") },
  { type: Proto.constantString(2, "UPGRADE_FAILED"), enabledProductId: Proto.requiredString(21) },
  {
    type: Proto.constantString(3, "UPGRADE_SUCCESS"),
    configuration: Proto.requiredObject(21, PrintProductSelection),
    configKeysRemoved: Proto.repeatedString(22),
    configKeysAdded: Proto.repeatedString(23),
    configKeysChanged: Proto.repeatedString(24),
  },
]);
export type PrintSelectionUpgradeResult = Proto.Infer<typeof PrintSelectionUpgradeResult>;

/**
 * Same fields and numbers as UpgradePrintSelectionsRequest, including one country for the whole
 * batch, so a batch can be validated and then upgraded with the same data.
 */
export const ValidatePrintSelectionsRequest = Proto.createMessage(() => ({
  configurations: Proto.repeatedObject(1, PrintProductSelection),
  countryCode: Proto.requiredString(2),
}));
export type ValidatePrintSelectionsRequest = Proto.Infer<typeof ValidatePrintSelectionsRequest>;

export const ValidatePrintSelectionsResponse = Proto.createMessage(() => ({
  responses: Proto.repeatedObject(1, PrintSelectionValidationResult),
}));
export type ValidatePrintSelectionsResponse = Proto.Infer<typeof ValidatePrintSelectionsResponse>;

/**
 * A valid result returns a configuration, while an invalid one returns at most the id of an
 * enabled product. INVALID does not repeat the rejected selection or state a reason, so the caller
 * must keep its own copy of what it sent.
 */
export const PrintSelectionValidationResult = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "VALID"), configuration: Proto.requiredObject(1, PrintProductSelection) },
  { type: Proto.constantString(2, "INVALID"), enabledProductId: Proto.optionalString(3) },
]);
export type PrintSelectionValidationResult = Proto.Infer<typeof PrintSelectionValidationResult>;

/**
 * Three questions share one answer type, a plain list of strings. The configKey field has number
 * 32 in ENABLED_PRODUCT_VALUES and 34 in SINGLE_SELECT_VALUES, so the equal name does not mean an
 * equal number.
 */
export const PrintConfigStringsRequest = Proto.createOneof("type", () => [
  {
    type: Proto.constantString(1, "PARAMETER_TYPE_KEYS"),
    parameterType: Proto.requiredStringEnum(31, PrintParameterTypeUtil),
  },
  {
    type: Proto.constantString(2, "ENABLED_PRODUCT_VALUES"),
    configKey: Proto.requiredString(32),
    productKey: Proto.requiredString(33),
  },
  { type: Proto.constantString(3, "SINGLE_SELECT_VALUES"), configKey: Proto.requiredString(34) },
]);
export type PrintConfigStringsRequest = Proto.Infer<typeof PrintConfigStringsRequest>;

/**
 * The reply does not say which branch was asked, so the strings may be keys or values. The caller
 * must remember its request to interpret them.
 */
export const PrintConfigStringsResponse = Proto.createMessage(() => ({
  configStrings: Proto.repeatedString(1),
}));
export type PrintConfigStringsResponse = Proto.Infer<typeof PrintConfigStringsResponse>;
