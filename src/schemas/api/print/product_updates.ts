// Calls that create and change print products.

import * as Proto from "#base/proto/proto.ts";
import { PrintRuleSet } from "./assets_and_rules.ts";
import { PrintParameterDisplayStyleUtil } from "./parameter.ts";
import {
  PrintDocumentFormat,
  PrintOptionSpec,
  PrintPageRole,
  PrintPhysicalSize,
  PrintProduct,
  PrintProductDetails,
  PrintProductOverview,
  PrintProductRecord,
  PrintProductStatusUtil,
  PrintProofingRequirements,
  PrintResizeConstraints,
  PrintSizeChoiceDetail,
  PrintSizeDetail,
} from "./product.ts";
import { PrintDimensions, PrintDynamicProperty } from "./product_properties.ts";

/**
 * Covers in one request what UpdatePrintProductRequest splits over its BODY, METADATA and
 * DOCUMENT_FORMATS branches. Numbers are out of order and have gaps, with id at 8 and regions at
 * 9, so pick a new number by looking through the whole list. Parameters, options and dynamic
 * properties have no field here and are set through the separate requests below.
 */
export const CreatePrintProductRequest = Proto.createMessage(() => ({
  id: Proto.optionalString(8),
  internalName: Proto.requiredString(2),
  typeId: Proto.requiredString(3),
  documentFormats: Proto.repeatedObject(4, PrintDocumentFormatInput),
  thumbnailAsset: Proto.requiredString(5),
  overviewInfo: Proto.optionalObject(10, PrintProductOverview),
  detailedInfo: Proto.optionalObject(11, PrintProductDetails),
  proofingRequirements: Proto.optionalObject(12, PrintProofingRequirements),
  resizeConstraints: Proto.optionalObject(13, PrintResizeConstraints),
  physicalSize: Proto.optionalObject(16, PrintPhysicalSize),
  regions: Proto.repeatedString(9),
}));
export type CreatePrintProductRequest = Proto.Infer<typeof CreatePrintProductRequest>;

/**
 * Has the same field names as PrintDocumentFormatUpdate but mostly other numbers: id is 5 here and
 * 1 there, labelId is 1 here and 2 there. The inferred types look alike, so TypeScript may accept
 * one for the other, but each must be encoded with its own schema.
 */
export const PrintDocumentFormatInput = Proto.createMessage(() => ({
  id: Proto.optionalString(5),
  labelId: Proto.requiredString(1),
  doctype: Proto.requiredString(2),
  category: Proto.requiredString(3),
  thumbnailAsset: Proto.requiredString(4),
  iconAsset: Proto.requiredString(6),
}));
export type PrintDocumentFormatInput = Proto.Infer<typeof PrintDocumentFormatInput>;

/**
 * Returns a PrintProductRecord, as UpdatePrintProductResponse does, while the responses for
 * setting associations, options and dynamic properties return a PrintProduct.
 */
export const CreatePrintProductResponse = Proto.createMessage(() => ({
  product: Proto.requiredObject(2, PrintProductRecord),
}));
export type CreatePrintProductResponse = Proto.Infer<typeof CreatePrintProductResponse>;

/**
 * Sets the product's own name together with a map of alias names. The name is required, so a
 * caller that changes just an alias must still send the current internalName.
 */
export const PrintProductNamesRequest = Proto.createMessage(() => ({
  printProductId: Proto.requiredString(1),
  internalName: Proto.requiredString(2),
  aliasInternalNames: Proto.stringStringMap(3),
}));
export type PrintProductNamesRequest = Proto.Infer<typeof PrintProductNamesRequest>;

/**
 * The single field has number 2, not the 1 it has in PrintProductNamesRequest.
 */
export const PrintProductIdResponse = Proto.createMessage(() => ({
  printProductId: Proto.requiredString(2),
}));
export type PrintProductIdResponse = Proto.Infer<typeof PrintProductIdResponse>;

/**
 * The product is named once for the whole list, so associations of two products need two requests.
 * There is no version field, in contrast to the PARAMETER_ASSOCIATIONS branch of
 * UpdatePrintProductRequest.
 */
export const SetPrintParameterAssociationsRequest = Proto.createMessage(() => ({
  product: Proto.requiredString(1),
  associations: Proto.repeatedObject(2, PrintParameterAssociationInput),
}));
export type SetPrintParameterAssociationsRequest = Proto.Infer<typeof SetPrintParameterAssociationsRequest>;

/**
 * The order is an explicit number, separate from the entry's position in the list. When entries
 * are inserted or moved, this value has to be set as well.
 */
export const PrintParameterAssociationInput = Proto.createMessage(() => ({
  parameter: Proto.requiredString(1),
  associationSpec: Proto.requiredObject(2, PrintAssociationSpecInput),
  order: Proto.requiredInt32(3),
}));
export type PrintParameterAssociationInput = Proto.Infer<typeof PrintParameterAssociationInput>;

/**
 * What must be supplied depends on the kind of parameter, from nothing for DOCUMENT to a full list
 * of sizes for PRODUCT_SIZE. Size defaults are given as int32 indices, since a choice may not have
 * an id yet. Reordering choices without adjusting defaultChoiceIndices would thus point the
 * defaults at other sizes. SINGLE_SELECT, by contrast, names its default by string.
 */
export const PrintAssociationSpecInput = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "DOCUMENT") },
  {
    type: Proto.constantString(2, "PRODUCT_SIZE"),
    choices: Proto.repeatedObject(1, PrintSizeChoiceInput),
    defaultChoiceIndices: Proto.repeatedInt32(4),
    displayStyle: Proto.requiredStringEnum(3, PrintParameterDisplayStyleUtil),
    detail: Proto.optionalObject(5, PrintSizeDetail),
  },
  { type: Proto.constantString(3, "PAGE_SELECT"), pageRoles: Proto.repeatedObject(1, PrintPageRole) },
  { type: Proto.constantString(4, "SINGLE_SELECT"), defaultChoice: Proto.requiredString(2) },
  {
    type: Proto.constantString(5, "QUANTITY"),
    choices: Proto.repeatedInt32(1),
    defaultChoice: Proto.requiredInt32(2),
  },
  { type: Proto.constantString(6, "ADD_ON"), includedByDefault: Proto.requiredBoolean(1) },
  { type: Proto.constantString(7, "ELEMENT_SINGLE_SELECT"), defaultChoice: Proto.requiredString(1) },
]);
export type PrintAssociationSpecInput = Proto.Infer<typeof PrintAssociationSpecInput>;

/**
 * The id is optional, so a choice can be described before it has one. Number 8 for id and 1 for
 * the dimensions differ from PrintSizeChoiceUpdate, where they are 1 and 2. Just configValue,
 * number 9, is the same in both.
 */
export const PrintSizeChoiceInput = Proto.createMessage(() => ({
  id: Proto.optionalString(8),
  printAreaDimensions: Proto.requiredObject(1, PrintDimensions),
  documentFormat: Proto.requiredString(2),
  labelId: Proto.requiredString(3),
  abbreviationId: Proto.optionalString(4),
  imageAsset: Proto.optionalString(5),
  order: Proto.requiredInt32(6),
  detail: Proto.optionalObject(7, PrintSizeChoiceDetail),
  configValue: Proto.requiredString(9),
}));
export type PrintSizeChoiceInput = Proto.Infer<typeof PrintSizeChoiceInput>;

export const SetPrintParameterAssociationsResponse = Proto.createMessage(() => ({
  printProduct: Proto.requiredObject(1, PrintProduct),
}));
export type SetPrintParameterAssociationsResponse = Proto.Infer<typeof SetPrintParameterAssociationsResponse>;

/**
 * Options form one flat list for the product. Each entry names its own parameter, so options of
 * several parameters can be sent together.
 */
export const SetPrintParameterOptionsRequest = Proto.createMessage(() => ({
  product: Proto.requiredString(1),
  options: Proto.repeatedObject(2, PrintParameterOptionInput),
}));
export type SetPrintParameterOptionsRequest = Proto.Infer<typeof SetPrintParameterOptionsRequest>;

/**
 * The parameter is named per option because the request has no grouping by parameter.
 * PrintOptionSpec is shared with PrintParameterOptionUpdate, so a change to it reaches both ways
 * of writing options.
 */
export const PrintParameterOptionInput = Proto.createMessage(() => ({
  id: Proto.optionalString(4),
  parameter: Proto.requiredString(1),
  internalName: Proto.requiredString(2),
  optionSpec: Proto.requiredObject(3, PrintOptionSpec),
}));
export type PrintParameterOptionInput = Proto.Infer<typeof PrintParameterOptionInput>;

export const SetPrintParameterOptionsResponse = Proto.createMessage(() => ({
  printProduct: Proto.requiredObject(1, PrintProduct),
}));
export type SetPrintParameterOptionsResponse = Proto.Infer<typeof SetPrintParameterOptionsResponse>;

/**
 * Uses PrintDynamicProperty itself, with no separate input type, and so does the
 * DYNAMIC_PROPERTIES branch of the update. What is sent has the same shape in both calls.
 */
export const SetPrintDynamicPropertiesRequest = Proto.createMessage(() => ({
  product: Proto.requiredString(1),
  dynamicProperties: Proto.repeatedObject(2, PrintDynamicProperty),
}));
export type SetPrintDynamicPropertiesRequest = Proto.Infer<typeof SetPrintDynamicPropertiesRequest>;

/**
 * The product is under the name product here, while the association and option responses call it
 * printProduct, so a shared handler cannot read one property for all three.
 */
export const SetPrintDynamicPropertiesResponse = Proto.createMessage(() => ({
  product: Proto.requiredObject(1, PrintProduct),
}));
export type SetPrintDynamicPropertiesResponse = Proto.Infer<typeof SetPrintDynamicPropertiesResponse>;

/**
 * A request changes one area of a product, chosen by type. Changing the name and the regions, for
 * example, takes one BODY request and one METADATA request.
 */
export const UpdatePrintProductRequest = Proto.createOneof("type", () => {
  // Spread into every branch, so no update can be written without naming the product and a
  // version. A caller needs to know a version number before it can send a change. Numbers 1 and 2
  // are taken by these fields, and the branches' own fields start at 6, which keeps them apart.
  const common = {
    product: Proto.requiredString(1),
    version: Proto.requiredInt32(2),
  };
  // Branch numbers and field numbers are counted separately: BODY is branch 7 and also has a
  // typeId field with number 7. Field number 6 recurs with different meanings, as a string in
  // BODY, a list in DOCUMENT_FORMATS and an enum in UPDATE_STATUS. When adding a branch, choose an
  // unused branch number. The existing ones are 6 to 10, 12 to 15 and 31, and they are not in
  // order. FINALIZE has no fields beyond the shared two.
  return [
    {
      type: Proto.constantString(7, "BODY"),
      ...common,
      internalName: Proto.requiredString(6),
      typeId: Proto.requiredString(7),
      thumbnailAsset: Proto.requiredString(8),
      overviewInfo: Proto.optionalObject(22, PrintProductOverview),
      detailedInfo: Proto.optionalObject(23, PrintProductDetails),
      proofingRequirements: Proto.optionalObject(24, PrintProofingRequirements),
      resizeConstraints: Proto.optionalObject(25, PrintResizeConstraints),
      physicalSize: Proto.optionalObject(28, PrintPhysicalSize),
    },
    { type: Proto.constantString(13, "METADATA"), ...common, regions: Proto.repeatedString(21) },
    {
      type: Proto.constantString(8, "DOCUMENT_FORMATS"),
      ...common,
      documentFormats: Proto.repeatedObject(6, PrintDocumentFormatUpdate),
    },
    {
      type: Proto.constantString(9, "PARAMETER_ASSOCIATIONS"),
      ...common,
      parameterAssociations: Proto.repeatedObject(6, PrintParameterAssociationUpdate),
    },
    {
      type: Proto.constantString(10, "PARAMETER_OPTIONS"),
      ...common,
      options: Proto.repeatedObject(6, PrintParameterOptionUpdate),
    },
    {
      type: Proto.constantString(12, "DYNAMIC_PROPERTIES"),
      ...common,
      dynamicProperties: Proto.repeatedObject(6, PrintDynamicProperty),
    },
    {
      type: Proto.constantString(14, "ALIASES"),
      ...common,
      aliases: Proto.repeatedObject(30, PrintProductAliasInput),
    },
    { type: Proto.constantString(6, "FINALIZE"), ...common },
    {
      type: Proto.constantString(15, "UPDATE_STATUS"),
      ...common,
      newStatus: Proto.requiredStringEnum(6, PrintProductStatusUtil),
    },
    {
      type: Proto.constantString(31, "AVAILABILITY_RULES"),
      ...common,
      spec: Proto.requiredObject(32, PrintAvailabilityRulesSpec),
      dryRun: Proto.optionalBoolean(33),
    },
  ];
});
export type UpdatePrintProductRequest = Proto.Infer<typeof UpdatePrintProductRequest>;

/**
 * Nothing but the optional id may be left out. To change one asset of a format, the caller still
 * has to send the label, doctype, category and the other asset.
 */
export const PrintDocumentFormatUpdate = Proto.createMessage(() => ({
  id: Proto.optionalString(1),
  labelId: Proto.requiredString(2),
  doctype: Proto.requiredString(3),
  category: Proto.requiredString(4),
  thumbnailAsset: Proto.requiredString(5),
  iconAsset: Proto.requiredString(6),
}));
export type PrintDocumentFormatUpdate = Proto.Infer<typeof PrintDocumentFormatUpdate>;

/**
 * Matches PrintParameterAssociationInput in names and numbers, but its associationSpec is the
 * update version, whose size choices and defaults are numbered differently.
 */
export const PrintParameterAssociationUpdate = Proto.createMessage(() => ({
  parameter: Proto.requiredString(1),
  associationSpec: Proto.requiredObject(2, PrintAssociationSpecUpdate),
  order: Proto.requiredInt32(3),
}));
export type PrintParameterAssociationUpdate = Proto.Infer<typeof PrintParameterAssociationUpdate>;

/**
 * Offers the same seven kinds as PrintAssociationSpecInput, with different field numbers in two of
 * them. For PRODUCT_SIZE, defaultChoiceIndices is 2 here and 4 there, and detail is 4 here and 5
 * there. For SINGLE_SELECT, defaultChoice is 1 here and 2 there. A new kind must be added to both
 * if it is to be usable on both paths.
 */
export const PrintAssociationSpecUpdate = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "DOCUMENT") },
  {
    type: Proto.constantString(2, "PRODUCT_SIZE"),
    choices: Proto.repeatedObject(1, PrintSizeChoiceUpdate),
    defaultChoiceIndices: Proto.repeatedInt32(2),
    displayStyle: Proto.requiredStringEnum(3, PrintParameterDisplayStyleUtil),
    detail: Proto.optionalObject(4, PrintSizeDetail),
  },
  { type: Proto.constantString(3, "PAGE_SELECT"), pageRoles: Proto.repeatedObject(1, PrintPageRole) },
  { type: Proto.constantString(4, "SINGLE_SELECT"), defaultChoice: Proto.requiredString(1) },
  {
    type: Proto.constantString(5, "QUANTITY"),
    choices: Proto.repeatedInt32(1),
    defaultChoice: Proto.requiredInt32(2),
  },
  { type: Proto.constantString(6, "ADD_ON"), includedByDefault: Proto.requiredBoolean(1) },
  { type: Proto.constantString(7, "ELEMENT_SINGLE_SELECT"), defaultChoice: Proto.requiredString(1) },
]);
export type PrintAssociationSpecUpdate = Proto.Infer<typeof PrintAssociationSpecUpdate>;

/**
 * Because id is optional, one list can mix choices that carry an id with choices that do not. The
 * order field is separate from list position, while defaultChoiceIndices in the enclosing spec
 * counts by position, so sorting the list by order calls for updating those indices.
 */
export const PrintSizeChoiceUpdate = Proto.createMessage(() => ({
  id: Proto.optionalString(1),
  printAreaDimensions: Proto.requiredObject(2, PrintDimensions),
  documentFormat: Proto.requiredString(3),
  labelId: Proto.requiredString(4),
  abbreviationId: Proto.optionalString(5),
  imageAsset: Proto.optionalString(6),
  order: Proto.requiredInt32(7),
  detail: Proto.optionalObject(8, PrintSizeChoiceDetail),
  configValue: Proto.requiredString(9),
}));
export type PrintSizeChoiceUpdate = Proto.Infer<typeof PrintSizeChoiceUpdate>;

/**
 * Has the fields of PrintParameterOptionInput, but id moves from number 4 to 1 and the others
 * shift up by one.
 */
export const PrintParameterOptionUpdate = Proto.createMessage(() => ({
  id: Proto.optionalString(1),
  parameter: Proto.requiredString(2),
  internalName: Proto.requiredString(3),
  optionSpec: Proto.requiredObject(4, PrintOptionSpec),
}));
export type PrintParameterOptionUpdate = Proto.Infer<typeof PrintParameterOptionUpdate>;

/**
 * Availability can be given as rules or as a list of combinations, never both in one request. Each
 * form has its own optional switch under number 2, simplify for rules and additive for
 * combinations, so neither can be set with the other form. The dryRun flag is outside this union,
 * in the AVAILABILITY_RULES branch, and can go with either.
 */
export const PrintAvailabilityRulesSpec = Proto.createOneof("type", () => [
  {
    type: Proto.constantString(1, "RULE_SET"),
    rules: Proto.requiredObject(1, PrintRuleSet),
    simplify: Proto.optionalBoolean(2),
  },
  {
    type: Proto.constantString(2, "COMBINATIONS"),
    combinations: Proto.requiredObject(1, PrintConfigCombinations),
    additive: Proto.optionalBoolean(2),
  },
]);
export type PrintAvailabilityRulesSpec = Proto.Infer<typeof PrintAvailabilityRulesSpec>;

export const PrintConfigCombinations = Proto.createMessage(() => ({
  combinations: Proto.repeatedObject(1, PrintConfigCombination),
}));
export type PrintConfigCombinations = Proto.Infer<typeof PrintConfigCombinations>;

/**
 * One combination maps each config key to a single value. Allowing two values for a key therefore
 * takes two entries: sizes A and B on paper X become size A with paper X, and size B with paper X.
 * Two sizes and three papers in full need 2 × 3 = 6 entries.
 */
export const PrintConfigCombination = Proto.createMessage(() => ({ configValues: Proto.stringStringMap(1) }));
export type PrintConfigCombination = Proto.Infer<typeof PrintConfigCombination>;

/**
 * An alias has its own name, type and key, while its thumbnail, overview and details may be
 * absent. Document formats can appear in two maps with different value types: documentFormats
 * holds PrintDocumentFormat, and documentFormatRequests holds the PrintDocumentFormatUpdate shape
 * also used by the DOCUMENT_FORMATS branch. Put a value in the map that fits its type, as the two
 * are not interchangeable.
 */
export const PrintProductAliasInput = Proto.createMessage(() => ({
  id: Proto.optionalString(1),
  internalName: Proto.requiredString(2),
  productType: Proto.requiredString(3),
  productKey: Proto.requiredString(4),
  thumbnailAsset: Proto.optionalString(8),
  overviewInfo: Proto.optionalObject(5, PrintProductOverview),
  detailedInfo: Proto.optionalObject(6, PrintProductDetails),
  documentFormats: Proto.stringObjectMap(7, PrintDocumentFormat),
  documentFormatRequests: Proto.stringObjectMap(9, PrintDocumentFormatUpdate),
}));
export type PrintProductAliasInput = Proto.Infer<typeof PrintProductAliasInput>;

/**
 * Every kind of update answers with the same record field, so a caller can handle the reply
 * without knowing which branch it sent. The field has number 2.
 */
export const UpdatePrintProductResponse = Proto.createMessage(() => ({
  updatedProduct: Proto.requiredObject(2, PrintProductRecord),
}));
export type UpdatePrintProductResponse = Proto.Infer<typeof UpdatePrintProductResponse>;
