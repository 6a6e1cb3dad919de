// Properties that follow from a product's options, and how its production files are made.

import * as Proto from "#base/proto/proto.ts";
import { PrintRuleSet, PrintRuleSourceOfTruthUtil } from "./assets_and_rules.ts";

/**
 * Measurements are doubles with a unit, whereas the fields ending in Microns further down are
 * whole numbers. Convert before comparing: 2.5 mm is 2500 microns. Equal widths and heights mean
 * equal sizes only when the units match too.
 */
export const PrintDimensions = Proto.createMessage(() => ({
  width: Proto.requiredDouble(2),
  height: Proto.requiredDouble(3),
  units: Proto.requiredStringEnum(4, PrintDimensionUnitUtil),
}));
export type PrintDimensions = Proto.Infer<typeof PrintDimensions>;

/**
 * By position the second value has number 4, the third 2 and the fourth 3, so a value's place in
 * the list doesn't give its encoded number.
 */
export const PrintDimensionUnitUtil = Proto.createEnumUtil(4, { numbers: [1, 4, 2, 3] });
export type PrintDimensionUnit = Proto.Infer<typeof PrintDimensionUnitUtil>;

/**
 * Each variant pairs a set of parameter options with one value, say a size of a5 with a certain
 * SKU. type is stated here and again inside each variant's value, and nothing in the shape makes
 * them match, so the builder must set both alike.
 */
export const PrintDynamicProperty = Proto.createMessage(() => ({
  type: Proto.requiredStringEnum(1, PrintDynamicPropertyTypeUtil),
  parameters: Proto.repeatedString(2),
  variants: Proto.repeatedObject(3, PrintDynamicPropertyVariant),
}));
export type PrintDynamicProperty = Proto.Infer<typeof PrintDynamicProperty>;

/**
 * These eight numbers are the case numbers of PrintDynamicPropertyValue, in the same order: the
 * fourth is 5, like SKU, and the last is 12, like PHYSICAL_SIZE. A new case needs an entry in both
 * places. Number 2, the case number of PRICE, is the one also listed as unproducible.
 */
export const PrintDynamicPropertyTypeUtil = Proto.createEnumUtil(8, {
  numbers: [1, 2, 3, 5, 6, 8, 11, 12],
  unproducible: [2],
});
export type PrintDynamicPropertyType = Proto.Infer<typeof PrintDynamicPropertyTypeUtil>;

export const PrintDynamicPropertyVariant = Proto.createMessage(() => ({
  parameterOptions: Proto.stringStringMap(1),
  value: Proto.requiredObject(2, PrintDynamicPropertyValue),
}));
export type PrintDynamicPropertyVariant = Proto.Infer<typeof PrintDynamicPropertyVariant>;

/**
 * AVAILABILITY has no field besides type, so it can't hold a yes or no of its own. Prices are
 * doubles in a string-keyed map, and since 0.1 plus 0.2 doesn't give exactly 0.3, sums of them
 * need rounding. That map has number 1 in PRICE and 2 in ADD_ON.
 */
export const PrintDynamicPropertyValue = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "AVAILABILITY") },
  { type: Proto.constantString(2, "PRICE"), unitPrice: Proto.stringDoubleMap(1) },
  {
    type: Proto.constantString(3, "EXPORT_CONFIG"),
    designDimensions: Proto.requiredObject(1, PrintDimensions),
    productFilesSpec: Proto.requiredObject(5, PrintProductFilesSpec),
  },
  { type: Proto.constantString(5, "SKU"), sku: Proto.requiredString(1) },
  {
    type: Proto.constantString(6, "ADD_ON"),
    addOnSku: Proto.requiredString(1),
    unitPrice: Proto.stringDoubleMap(2),
  },
  {
    type: Proto.constantString(8, "REVIEW_REQUIREMENT"),
    priority: Proto.requiredStringEnum(1, PrintReviewPriorityUtil),
  },
  {
    type: Proto.constantString(11, "PROOFING_REQUIREMENT"),
    minimumImageDpi: Proto.requiredInt32(1),
    minimumFontSizePt: Proto.requiredInt32(2),
    dangerZoneSvgPath: Proto.optionalString(13),
  },
  {
    type: Proto.constantString(12, "PHYSICAL_SIZE"),
    physicalSizeValues: Proto.repeatedObject(1, PrintPhysicalSizeValue),
    informationLabelId: Proto.optionalString(13),
  },
]);
export type PrintDynamicPropertyValue = Proto.Infer<typeof PrintDynamicPropertyValue>;

export const PrintReviewPriorityUtil = Proto.createEnumUtil(5);
export type PrintReviewPriority = Proto.Infer<typeof PrintReviewPriorityUtil>;

export const PrintPhysicalSizeValue = Proto.createMessage(() => ({
  value: Proto.requiredDouble(1),
  order: Proto.requiredInt32(2),
}));
export type PrintPhysicalSizeValue = Proto.Infer<typeof PrintPhysicalSizeValue>;

/**
 * productVersion is not the schemaVersion found inside the rule set: this one is required and sits
 * beside the rules, the other is optional and belongs to PrintRuleSet.
 */
export const PrintAvailabilityRules = Proto.createMessage(() => ({
  rules: Proto.requiredObject(1, PrintRuleSet),
  productVersion: Proto.requiredInt32(2),
  sourceOfTruth: Proto.requiredStringEnum(3, PrintRuleSourceOfTruthUtil),
}));
export type PrintAvailabilityRules = Proto.Infer<typeof PrintAvailabilityRules>;

export const PrintProductFilesSpec = Proto.createMessage(() => ({
  fileSpecs: Proto.repeatedObject(1, PrintFileSpec),
}));
export type PrintProductFilesSpec = Proto.Infer<typeof PrintProductFilesSpec>;

/**
 * ADDITIONAL_PROCESSING takes its inputs by integer index, not by role, so inserting or moving a
 * file can shift what an index points at.
 */
export const PrintFileSpec = Proto.createOneof("type", () => {
  // Numbers 11 and 12 keep these shared fields clear of 1 and 2, which both cases use for their
  // own.
  const common = {
    role: Proto.requiredStringEnum(11, PrintFileRoleUtil),
    printArea: Proto.optionalStringEnum(12, PrintAreaKindUtil),
  };
  return [
    {
      type: Proto.constantString(1, "EXPORT"),
      ...common,
      fileTypeSpec: Proto.requiredObject(1, PrintFileTypeSpec),
      pageRoles: Proto.repeatedString(2),
    },
    {
      type: Proto.constantString(2, "ADDITIONAL_PROCESSING"),
      ...common,
      inputFileIndexes: Proto.repeatedInt32(1),
      spec: Proto.requiredObject(2, PrintProcessingSpec),
    },
  ];
});
export type PrintFileSpec = Proto.Infer<typeof PrintFileSpec>;

export const PrintFileRoleUtil = Proto.createEnumUtil(5);
export type PrintFileRole = Proto.Infer<typeof PrintFileRoleUtil>;

export const PrintAreaKindUtil = Proto.createEnumUtil(4);
export type PrintAreaKind = Proto.Infer<typeof PrintAreaKindUtil>;

/**
 * Cases are listed out of number order, JPG as 3 before PDF as 1, and field numbers differ between
 * them: 3 is height in JPG but width in PNG. In both, width and height are optional separately, so
 * one can arrive without the other.
 */
export const PrintFileTypeSpec = Proto.createOneof("type", () => [
  {
    type: Proto.constantString(3, "JPG"),
    quality: Proto.requiredInt32(1),
    width: Proto.optionalInt32(2),
    height: Proto.optionalInt32(3),
  },
  {
    type: Proto.constantString(1, "PDF"),
    bleedMicrons: Proto.requiredInt32(1),
    cropMarks: Proto.requiredBoolean(2),
  },
  {
    type: Proto.constantString(2, "PNG"),
    canvasRemovalExportSpec: Proto.optionalStringEnum(5, PrintCanvasRemovalKindUtil),
    width: Proto.optionalInt32(3),
    height: Proto.optionalInt32(4),
  },
]);
export type PrintFileTypeSpec = Proto.Infer<typeof PrintFileTypeSpec>;

export const PrintCanvasRemovalKindUtil = Proto.createEnumUtil(2);
export type PrintCanvasRemovalKind = Proto.Infer<typeof PrintCanvasRemovalKindUtil>;

/**
 * Mind the edge order: PDF_TRIM_PAGES numbers left, right, top, bottom, whereas PrintEdgeLengths
 * numbers left, top, right, bottom, so 2 is right in one and top in the other. PDF_BOOK_COVER also
 * mixes units, as targetDimension brings its own while the spine trim and wrap lengths are in
 * microns.
 */
export const PrintProcessingSpec = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "MOCKUP") },
  {
    type: Proto.constantString(2, "PAGE_COMBINATION"),
    gapMicrons: Proto.requiredInt32(1),
    orientation: Proto.optionalStringEnum(31, PrintPageCombinationOrientationUtil),
  },
  {
    type: Proto.constantString(3, "WRAP_GENERATION"),
    wrapType: Proto.requiredStringEnum(1, PrintWrapTypeUtil),
    wrapLengthsMicrons: Proto.requiredObject(2, PrintEdgeLengths),
  },
  {
    type: Proto.constantString(5, "PDF_ADD_BLANK_PAGE"),
    targetPageCount: Proto.requiredInt32(1),
    prependPages: Proto.requiredBoolean(2),
  },
  {
    type: Proto.constantString(4, "PDF_BOOK_COVER"),
    includeBlank: Proto.requiredBoolean(1),
    targetDimension: Proto.optionalObject(2, PrintDimensions),
    trimPageLengths: Proto.optionalObject(3, PrintEdgeLengths),
    trimSpineEdgeLengthMicrons: Proto.optionalInt32(6),
    spineConfiguration: Proto.optionalObject(4, PrintSpineConfiguration),
    wrapLengthsMicrons: Proto.requiredObject(5, PrintEdgeLengths),
  },
  {
    type: Proto.constantString(13, "DIE_LINE_GENERATION"),
    radiusSizeMicrons: Proto.requiredInt32(1),
    enableThroughCut: Proto.requiredBoolean(2),
  },
  { type: Proto.constantString(16, "PRINT_EFFECTS"), config: Proto.repeatedObject(1, PrintEffectConfig) },
  { type: Proto.constantString(14, "PDF_ROTATE_PAGE"), pageNumber: Proto.requiredInt32(1) },
  {
    type: Proto.constantString(15, "PDF_TRIM_PAGES"),
    leftTrimMicrons: Proto.requiredInt32(1),
    rightTrimMicrons: Proto.requiredInt32(2),
    topTrimMicrons: Proto.requiredInt32(3),
    bottomTrimMicrons: Proto.requiredInt32(4),
  },
]);
export type PrintProcessingSpec = Proto.Infer<typeof PrintProcessingSpec>;

export const PrintPageCombinationOrientationUtil = Proto.createEnumUtil(2);
export type PrintPageCombinationOrientation = Proto.Infer<typeof PrintPageCombinationOrientationUtil>;

export const PrintWrapTypeUtil = Proto.createEnumUtil(3, { numbers: [3, 1, 2] });
export type PrintWrapType = Proto.Infer<typeof PrintWrapTypeUtil>;

/**
 * The unit comes from the field that holds this object, such as wrapLengthsMicrons. All four edges
 * are required, so an edge with no length is written as 0.
 */
export const PrintEdgeLengths = Proto.createMessage(() => ({
  left: Proto.requiredInt32(1),
  top: Proto.requiredInt32(2),
  right: Proto.requiredInt32(3),
  bottom: Proto.requiredInt32(4),
}));
export type PrintEdgeLengths = Proto.Infer<typeof PrintEdgeLengths>;

export const PrintSpineConfiguration = Proto.createMessage(() => ({
  spineType: Proto.requiredStringEnum(1, PrintSpineTypeUtil),
  strategy: Proto.requiredStringEnum(2, PrintSpineStrategyUtil),
}));
export type PrintSpineConfiguration = Proto.Infer<typeof PrintSpineConfiguration>;

export const PrintSpineTypeUtil = Proto.createEnumUtil(3);
export type PrintSpineType = Proto.Infer<typeof PrintSpineTypeUtil>;

export const PrintSpineStrategyUtil = Proto.createEnumUtil(2);
export type PrintSpineStrategy = Proto.Infer<typeof PrintSpineStrategyUtil>;

/**
 * spotColorName is required whatever the effect, so an EMBOSS entry needs one even though that
 * effect has no foil color.
 */
export const PrintEffectConfig = Proto.createMessage(() => ({
  printEffect: Proto.requiredObject(1, PrintEffect),
  spotColorName: Proto.requiredString(2),
  spotColorCmykAlternative: Proto.optionalString(3),
  enableSeparateSpotColorPage: Proto.requiredBoolean(4),
}));
export type PrintEffectConfig = Proto.Infer<typeof PrintEffectConfig>;

/**
 * color has number 21 in FOIL and 31 in FOIL_RAISED but draws on one enum, so a new foil color
 * becomes available to both. EMBOSS has no color, so check type before reading it.
 */
export const PrintEffect = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "FOIL"), color: Proto.requiredStringEnum(21, PrintFoilColorUtil) },
  { type: Proto.constantString(2, "FOIL_RAISED"), color: Proto.requiredStringEnum(31, PrintFoilColorUtil) },
  { type: Proto.constantString(3, "EMBOSS") },
]);
export type PrintEffect = Proto.Infer<typeof PrintEffect>;

export const PrintFoilColorUtil = Proto.createEnumUtil(2);
export type PrintFoilColor = Proto.Infer<typeof PrintFoilColorUtil>;
