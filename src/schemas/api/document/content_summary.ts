// An outline of a design's pages, without their content.

import * as Proto from "#base/proto/proto.ts";

/**
 * A design may lack a title, but its doctype is required and says either which known type it has
 * or what size it is.
 */
export const DocumentContentSummary = Proto.createMessage(() => ({
  title: Proto.optionalString("title", 2),
  doctype: Proto.requiredObject("doctype", 5, DesignDoctype),
  pages: Proto.repeatedObject("pages", 6, PageSummary),
}));
export type DocumentContentSummary = Proto.Infer<typeof DocumentContentSummary>;

/**
 * Numbers 1 and 2 mean id and version in one case but width and height in the other, so the case
 * must be settled before the fields are read. An inline A4 design would have width 210, height 297
 * and units MILLIMETERS.
 */
export const DesignDoctype = Proto.createOneof("type", () => [
  {
    type: Proto.constantString("type", "REFERENCE", 9, "REFERENCE"),
    id: Proto.requiredString("id", 1),
    version: Proto.requiredInt32("version", 2),
  },
  {
    type: Proto.constantString("type", "INLINE", 10, "INLINE"),
    width: Proto.requiredDouble("width", 1),
    height: Proto.requiredDouble("height", 2),
    units: Proto.requiredStringEnum("units", 3, SummaryDimensionUnitUtil),
  },
]);
export type DesignDoctype = Proto.Infer<typeof DesignDoctype>;

/**
 * Must stay a function: it names PageDoctypeSpec, which is declared further down, and a plain
 * object would read it while the module loads and throw. The shared fields take 4 to 9, and the
 * fields of a single case start at 31.
 */
const pageSummaryFields = () => ({
  id: Proto.optionalString("id", 4),
  spec: Proto.optionalObject("spec", 5, PageDoctypeSpec),
  title: Proto.optionalString("title", 6),
  draft: Proto.requiredBoolean("draft", 7),
  locked: Proto.requiredBoolean("locked", 8),
  preventUnlock: Proto.requiredBoolean("preventUnlock", 9),
});

/**
 * Declared apart from the union because it is used twice, as a case of PageSummary and as the
 * element of a concatenated page. That keeps concatenated pages from nesting in one another.
 */
export const FixedPageSummary = Proto.createMessage(() => ({
  type: Proto.constantString("type", "FIXED", 1, "FIXED"),
  ...pageSummaryFields(),
  dimensions: Proto.optionalObject("dimensions", 31, PageSummaryDimensions),
}));
export type FixedPageSummary = Proto.Infer<typeof FixedPageSummary>;

/**
 * Number 31 holds pages in CONCATENATED_FIXED and dimensions in FIXED and VIDEO. Dimensions are
 * required for a video, optional for a fixed page, and have no field in the other cases.
 */
export const PageSummary = Proto.createOneof("type", () => [
  FixedPageSummary,
  {
    type: Proto.constantString("type", "CONCATENATED_FIXED", 2, "CONCATENATED_FIXED"),
    ...pageSummaryFields(),
    pages: Proto.repeatedObject("pages", 31, FixedPageSummary),
  },
  { type: Proto.constantString("type", "CONTROLLED", 10, "CONTROLLED"), ...pageSummaryFields() },
  { type: Proto.constantString("type", "RESPONSIVE", 3, "RESPONSIVE"), ...pageSummaryFields() },
  {
    type: Proto.constantString("type", "VIDEO", 11, "VIDEO"),
    ...pageSummaryFields(),
    dimensions: Proto.requiredObject("dimensions", 31, PageSummaryDimensions),
  },
]);
export type PageSummary = Proto.Infer<typeof PageSummary>;

/**
 * Unlike in DesignDoctype, the version of a reference may be missing here, and the inline case
 * carries no size.
 */
export const PageDoctypeSpec = Proto.createOneof("type", () => {
  const common = { discoveryCategory: Proto.optionalString("discoveryCategory", 10) };
  return [
    {
      type: Proto.constantString("type", "REFERENCE", 1, "REFERENCE"),
      ...common,
      doctypeId: Proto.requiredString("doctypeId", 31),
      doctypeVersion: Proto.optionalInt32("doctypeVersion", 32),
    },
    { type: Proto.constantString("type", "INLINE", 2, "INLINE"), ...common },
  ];
});
export type PageDoctypeSpec = Proto.Infer<typeof PageDoctypeSpec>;

export const PageSummaryDimensions = Proto.createMessage(() => ({
  width: Proto.requiredDouble("width", 1),
  height: Proto.requiredDouble("height", 2),
  units: Proto.requiredStringEnum("units", 3, SummaryDimensionUnitUtil),
}));
export type PageSummaryDimensions = Proto.Infer<typeof PageSummaryDimensions>;

export enum SummaryDimensionUnit {
  /**
   * The values run from 1 to 4, so 0 is not a unit.
   */
  CENTIMETERS = 1,
  INCHES,
  MILLIMETERS,
  PIXELS,
}
/**
 * Units are written by name, so renaming a member changes the format.
 */
export const SummaryDimensionUnitUtil = Proto.createEnumUtil(SummaryDimensionUnit, { jsonNames: true });
