// A printable product with its formats and parameters.

import * as Proto from "#base/proto/proto.ts";
import { PrintParameterDisplayStyleUtil } from "./parameter.ts";
import { PrintAvailabilityRules, PrintDimensions, PrintDynamicProperty } from "./product_properties.ts";

/**
 * The sixteen fields here have the same numbers in PrintProductRecord, so a change to one shape
 * has to be made in the other too. metadata is optional here and required there, and code that
 * serves both must handle its absence.
 */
export const PrintProduct = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  productKey: Proto.requiredString(15),
  vendor: Proto.optionalString(2),
  internalName: Proto.requiredString(3),
  typeId: Proto.requiredString(13),
  thumbnailAsset: Proto.requiredString(7),
  documentFormats: Proto.repeatedObject(8, PrintDocumentFormat),
  parameterAssociations: Proto.repeatedObject(9, PrintParameterAssociation),
  overviewInfo: Proto.optionalObject(17, PrintProductOverview),
  detailedInfo: Proto.optionalObject(18, PrintProductDetails),
  proofingRequirements: Proto.optionalObject(19, PrintProofingRequirements),
  resizeConstraints: Proto.optionalObject(20, PrintResizeConstraints),
  physicalSize: Proto.optionalObject(23, PrintPhysicalSize),
  dynamicProperties: Proto.repeatedObject(10, PrintDynamicProperty),
  metadata: Proto.optionalObject(14, PrintProductMetadata),
  availabilityRules: Proto.optionalObject(27, PrintAvailabilityRules),
}));
export type PrintProduct = Proto.Infer<typeof PrintProduct>;

/**
 * Adds status, aliases and pluginStatuses, numbers 26, 25 and 24, to what PrintProduct has.
 * Turning a record into a PrintProduct means dropping those three. Going the other way needs a
 * status from elsewhere, and metadata as well if the product came without it.
 */
export const PrintProductRecord = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  productKey: Proto.requiredString(15),
  vendor: Proto.optionalString(2),
  internalName: Proto.requiredString(3),
  typeId: Proto.requiredString(13),
  status: Proto.requiredStringEnum(26, PrintProductStatusUtil),
  thumbnailAsset: Proto.requiredString(7),
  documentFormats: Proto.repeatedObject(8, PrintDocumentFormat),
  parameterAssociations: Proto.repeatedObject(9, PrintParameterAssociation),
  overviewInfo: Proto.optionalObject(17, PrintProductOverview),
  detailedInfo: Proto.optionalObject(18, PrintProductDetails),
  proofingRequirements: Proto.optionalObject(19, PrintProofingRequirements),
  resizeConstraints: Proto.optionalObject(20, PrintResizeConstraints),
  physicalSize: Proto.optionalObject(23, PrintPhysicalSize),
  dynamicProperties: Proto.repeatedObject(10, PrintDynamicProperty),
  aliases: Proto.repeatedObject(25, PrintProductAlias),
  metadata: Proto.requiredObject(14, PrintProductMetadata),
  pluginStatuses: Proto.repeatedObject(24, PrintPluginStatus),
  availabilityRules: Proto.optionalObject(27, PrintAvailabilityRules),
}));
export type PrintProductRecord = Proto.Infer<typeof PrintProductRecord>;

/**
 * The numbers list has four entries to go with the count of 4. By position the third value gets
 * number 4 and the fourth gets 3, so declaration order and encoded number disagree there. Sorting
 * the list would swap those two statuses in data already encoded.
 */
export const PrintProductStatusUtil = Proto.createEnumUtil(4, { numbers: [1, 2, 4, 3] });
export type PrintProductStatus = Proto.Infer<typeof PrintProductStatusUtil>;

/**
 * The created and modified dates are required, but finalizedDate can be absent, so code that sorts
 * or compares by it needs a branch for products without one.
 */
export const PrintProductMetadata = Proto.createMessage(() => ({
  version: Proto.requiredInt32(2),
  baseProduct: Proto.optionalString(3),
  createdDate: Proto.requiredInt64(4),
  lastModifiedDate: Proto.requiredInt64(7),
  finalizedDate: Proto.optionalInt64(5),
  regions: Proto.repeatedString(6),
}));
export type PrintProductMetadata = Proto.Infer<typeof PrintProductMetadata>;

/**
 * An entry names one plugin and one region, so the same pluginName can recur with different
 * regionId values. lastValidatedStatus is required but lastValidatedAt is not: an entry can hold a
 * status with no time.
 */
export const PrintPluginStatus = Proto.createMessage(() => ({
  pluginName: Proto.requiredString(1),
  regionId: Proto.requiredString(2),
  lastValidatedAt: Proto.optionalInt64(3),
  lastValidatedStatus: Proto.requiredStringEnum(4, PrintPluginValidationStatusUtil),
  lastValidatedErrorMessages: Proto.repeatedString(5),
}));
export type PrintPluginStatus = Proto.Infer<typeof PrintPluginStatus>;

export const PrintPluginValidationStatusUtil = Proto.createEnumUtil(3);
export type PrintPluginValidationStatus = Proto.Infer<typeof PrintPluginValidationStatusUtil>;

/**
 * documentFormats is a map from string to format here but a list in PrintProduct, so the two can't
 * be walked by the same code. A map holds one format per key, while the list can repeat. The
 * thumbnail is optional, unlike the product's, and a reader has to decide what to show without it.
 */
export const PrintProductAlias = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  internalName: Proto.requiredString(2),
  productType: Proto.requiredString(3),
  productKey: Proto.requiredString(4),
  thumbnailAsset: Proto.optionalString(8),
  overviewInfo: Proto.optionalObject(5, PrintProductOverview),
  detailedInfo: Proto.optionalObject(6, PrintProductDetails),
  documentFormats: Proto.stringObjectMap(7, PrintDocumentFormat),
  pluginStatuses: Proto.repeatedObject(9, PrintPluginStatus),
}));
export type PrintProductAlias = Proto.Infer<typeof PrintProductAlias>;

/**
 * A flatter shape than the record: version, lastModifiedDate and regions stand at the top level
 * instead of inside metadata, and doctypeIds are plain strings in place of whole
 * PrintDocumentFormat objects. Its numbers are its own, with productKey as 2 here and 15 in the
 * record.
 */
export const PrintProductSummary = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  productKey: Proto.requiredString(2),
  typeId: Proto.requiredString(3),
  internalName: Proto.requiredString(4),
  status: Proto.requiredStringEnum(5, PrintProductStatusUtil),
  version: Proto.requiredInt32(6),
  lastModifiedDate: Proto.requiredInt64(7),
  regions: Proto.repeatedString(8),
  doctypeIds: Proto.repeatedString(9),
  aliases: Proto.repeatedObject(10, PrintProductAliasSummary),
}));
export type PrintProductSummary = Proto.Infer<typeof PrintProductSummary>;

export const PrintProductAliasSummary = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  internalName: Proto.requiredString(2),
  productKey: Proto.requiredString(3),
  doctypeIds: Proto.repeatedString(4),
  typeId: Proto.optionalString(5),
}));
export type PrintProductAliasSummary = Proto.Infer<typeof PrintProductAliasSummary>;

export const PrintProductOverview = Proto.createMessage(() => ({
  nameSingularId: Proto.requiredString(1),
  namePluralId: Proto.requiredString(2),
  nameWithQuantityId: Proto.requiredString(3),
  descriptionId: Proto.requiredString(4),
  callToActionId: Proto.requiredString(6),
}));
export type PrintProductOverview = Proto.Infer<typeof PrintProductOverview>;

export const PrintProductDetails = Proto.createMessage(() => ({
  featureDescriptionIds: Proto.repeatedString(1),
  largeImageAssets: Proto.repeatedString(2),
  productDetailSections: Proto.repeatedObject(3, PrintProductDetailSection),
}));
export type PrintProductDetails = Proto.Infer<typeof PrintProductDetails>;

export const PrintProductDetailSection = Proto.createMessage(() => ({
  sectionHeadingId: Proto.requiredString(1),
  sectionDetailIds: Proto.repeatedString(2),
}));
export type PrintProductDetailSection = Proto.Infer<typeof PrintProductDetailSection>;

/**
 * Holds the labels and the unit but no measurements. Those are in the PHYSICAL_SIZE case of
 * PrintDynamicPropertyValue, where they can differ between variants.
 */
export const PrintPhysicalSize = Proto.createMessage(() => ({
  physicalSizeDimensions: Proto.repeatedObject(1, PrintPhysicalSizeDimension),
  unitLabelId: Proto.requiredString(2),
  disclaimerIds: Proto.repeatedString(3),
  showSizeGuide: Proto.requiredBoolean(4),
}));
export type PrintPhysicalSize = Proto.Infer<typeof PrintPhysicalSize>;

/**
 * order is the one field this has in common with PrintPhysicalSizeValue, which leaves it as the
 * only thing to join a label and its measurement on. Repeated order values would make that join
 * ambiguous.
 */
export const PrintPhysicalSizeDimension = Proto.createMessage(() => ({
  labelId: Proto.requiredString(1),
  order: Proto.requiredInt32(2),
  descriptionId: Proto.optionalString(3),
}));
export type PrintPhysicalSizeDimension = Proto.Infer<typeof PrintPhysicalSizeDimension>;

export const PrintDocumentFormat = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  labelId: Proto.requiredString(2),
  doctype: Proto.requiredString(3),
  category: Proto.requiredString(4),
  thumbnailAsset: Proto.requiredString(5),
  mockupTemplateIds: Proto.repeatedString(7),
  iconAsset: Proto.requiredString(6),
}));
export type PrintDocumentFormat = Proto.Infer<typeof PrintDocumentFormat>;

export const PrintProofingRequirements = Proto.createMessage(() => ({
  bleed: Proto.requiredBoolean(1),
  safetyMargin: Proto.requiredBoolean(2),
  proofReview: Proto.requiredBoolean(4),
  proofDownload: Proto.requiredBoolean(5),
}));
export type PrintProofingRequirements = Proto.Infer<typeof PrintProofingRequirements>;

/**
 * A length in whole microns: 1000 is 1 mm, so 500 stands for half a millimeter. Fractions of a
 * micron can't be expressed.
 */
export const PrintResizeConstraints = Proto.createMessage(() => ({ micronError: Proto.requiredInt32(1) }));
export type PrintResizeConstraints = Proto.Infer<typeof PrintResizeConstraints>;

/**
 * Ties one parameter, held as a string, to a product. associationSpec and each option's optionSpec
 * have their own type, and the shape doesn't force them to agree: a QUANTITY option under a
 * SINGLE_SELECT spec would still fit. Whoever builds an association has to keep these types in
 * step with the parameter's own spec.
 */
export const PrintParameterAssociation = Proto.createMessage(() => ({
  parameter: Proto.requiredString(1),
  associationSpec: Proto.requiredObject(2, PrintAssociationSpec),
  options: Proto.repeatedObject(3, PrintParameterOption),
  order: Proto.requiredInt32(4),
}));
export type PrintParameterAssociation = Proto.Infer<typeof PrintParameterAssociation>;

/**
 * Where the choices live depends on the case. PRODUCT_SIZE and QUANTITY list theirs here, while
 * SINGLE_SELECT and ELEMENT_SINGLE_SELECT name only a default, with the choices kept in
 * PrintParameterSpec. Defaults vary too: PRODUCT_SIZE takes a list of strings, QUANTITY one
 * integer, such as 100 out of 50, 100 and 250. The shape does not tie a default to the listed
 * choices.
 */
export const PrintAssociationSpec = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "DOCUMENT") },
  {
    type: Proto.constantString(2, "PRODUCT_SIZE"),
    choices: Proto.repeatedObject(1, PrintSizeChoice),
    defaultChoices: Proto.repeatedString(4),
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
export type PrintAssociationSpec = Proto.Infer<typeof PrintAssociationSpec>;

export const PrintParameterOption = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  internalName: Proto.requiredString(3),
  optionSpec: Proto.requiredObject(2, PrintOptionSpec),
}));
export type PrintParameterOption = Proto.Infer<typeof PrintParameterOption>;

/**
 * SINGLE_SELECT and PRODUCT_SIZE options can cover several choices, ELEMENT_SINGLE_SELECT covers
 * exactly one, and QUANTITY gives the two ends of a range, for example 1 and 500, rather than a
 * list. PAGE_SELECT requires a configValue of its own, since page ranges have no choice record
 * that could supply one.
 */
export const PrintOptionSpec = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "DOCUMENT") },
  { type: Proto.constantString(2, "PRODUCT_SIZE"), choices: Proto.repeatedString(1) },
  {
    type: Proto.constantString(3, "PAGE_SELECT"),
    pageRoles: Proto.repeatedObject(1, PrintPageRoleRange),
    configValue: Proto.requiredString(31),
  },
  { type: Proto.constantString(4, "SINGLE_SELECT"), choices: Proto.repeatedString(1) },
  {
    type: Proto.constantString(5, "QUANTITY"),
    minQuantity: Proto.requiredInt32(1),
    maxQuantity: Proto.requiredInt32(2),
  },
  { type: Proto.constantString(6, "ADD_ON") },
  { type: Proto.constantString(7, "ELEMENT_SINGLE_SELECT"), choice: Proto.requiredString(1) },
]);
export type PrintOptionSpec = Proto.Infer<typeof PrintOptionSpec>;

/**
 * Unlike the choices in parameter.ts, a size carries real measurements with their unit in
 * printAreaDimensions. It refers to its document format by string, so the format itself has to be
 * looked up.
 */
export const PrintSizeChoice = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  printAreaDimensions: Proto.requiredObject(2, PrintDimensions),
  documentFormat: Proto.requiredString(3),
  labelId: Proto.requiredString(4),
  abbreviationId: Proto.optionalString(5),
  imageAsset: Proto.optionalString(6),
  order: Proto.requiredInt32(7),
  detail: Proto.optionalObject(8, PrintSizeChoiceDetail),
  configValue: Proto.requiredString(9),
}));
export type PrintSizeChoice = Proto.Infer<typeof PrintSizeChoice>;

export const PrintSizeChoiceDetail = Proto.createMessage(() => ({
  dimensions: Proto.repeatedObject(1, PrintSectionDimensions),
  productShapeLabelId: Proto.optionalString(2),
}));
export type PrintSizeChoiceDetail = Proto.Infer<typeof PrintSizeChoiceDetail>;

export const PrintSectionDimensions = Proto.createMessage(() => ({
  section: Proto.requiredInt32(1),
  dimensions: Proto.requiredObject(2, PrintDimensions),
}));
export type PrintSectionDimensions = Proto.Infer<typeof PrintSectionDimensions>;

export const PrintSizeDetail = Proto.createMessage(() => ({
  sections: Proto.repeatedObject(1, PrintSizeDetailSection),
  disclaimerIds: Proto.repeatedString(2),
}));
export type PrintSizeDetail = Proto.Infer<typeof PrintSizeDetail>;

export const PrintSizeDetailSection = Proto.createMessage(() => ({
  order: Proto.requiredInt32(1),
  sectionSubheadingId: Proto.optionalString(2),
}));
export type PrintSizeDetailSection = Proto.Infer<typeof PrintSizeDetailSection>;

/**
 * The numbers differ from PrintPageRoleRange: 3 is minPages here and maxPages there, because
 * labelId takes 2. restriction is optional, so its absence is one more state to handle beside the
 * values of its enum.
 */
export const PrintPageRole = Proto.createMessage(() => ({
  role: Proto.requiredString(1),
  labelId: Proto.requiredString(2),
  minPages: Proto.requiredInt32(3),
  maxPages: Proto.requiredInt32(4),
  restriction: Proto.optionalStringEnum(5, PrintPageRoleRestrictionUtil),
}));
export type PrintPageRole = Proto.Infer<typeof PrintPageRole>;

export const PrintPageRoleRestrictionUtil = Proto.createEnumUtil(2);
export type PrintPageRoleRestriction = Proto.Infer<typeof PrintPageRoleRestrictionUtil>;

/**
 * The three numbers and types match PrintVariantPageRole in assets_and_rules.ts, though the first
 * field is role here and name there.
 */
export const PrintPageRoleRange = Proto.createMessage(() => ({
  role: Proto.requiredString(1),
  minPages: Proto.requiredInt32(2),
  maxPages: Proto.requiredInt32(3),
}));
export type PrintPageRoleRange = Proto.Infer<typeof PrintPageRoleRange>;
