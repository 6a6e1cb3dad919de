// The print product and options that a user has chosen.

import * as Proto from "#base/proto/proto.ts";

/**
 * Holds choices in two maps: parameterValues has typed values that must be narrowed by type, and
 * configValues has plain strings. As maps they keep at most one value per key.
 */
export const PrintProductSelection = Proto.createMessage(() => ({
  product: Proto.requiredString(1),
  parameterValues: Proto.stringObjectMap(2, PrintParameterValue),
  configValues: Proto.stringStringMap(3),
  variantHash: Proto.optionalString(4),
}));
export type PrintProductSelection = Proto.Infer<typeof PrintProductSelection>;

/**
 * The branches reuse field number 1 for different types, such as a string for PRODUCT_SIZE and an
 * int32 for QUANTITY, so type must be known before the value can be read. In DOCUMENT the
 * reference is optional, so handle a document value without one.
 */
export const PrintParameterValue = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "DOCUMENT"), documentRef: Proto.optionalObject(1, PrintDocumentRef) },
  { type: Proto.constantString(2, "PRODUCT_SIZE"), choice: Proto.requiredString(1) },
  { type: Proto.constantString(3, "PAGE_SELECT"), selections: Proto.repeatedObject(1, PrintPageSelection) },
  { type: Proto.constantString(4, "SINGLE_SELECT"), choice: Proto.requiredString(1) },
  { type: Proto.constantString(5, "QUANTITY"), value: Proto.requiredInt32(1) },
  { type: Proto.constantString(6, "ADD_ON"), addOnIncluded: Proto.requiredBoolean(1) },
  {
    type: Proto.constantString(7, "ELEMENT_SINGLE_SELECT"),
    selections: Proto.repeatedObject(1, PrintElementSelection),
  },
]);
export type PrintParameterValue = Proto.Infer<typeof PrintParameterValue>;

export const PrintDocumentRef = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  version: Proto.requiredInt32(2),
}));
export type PrintDocumentRef = Proto.Infer<typeof PrintDocumentRef>;

export const PrintPageSelection = Proto.createMessage(() => ({
  pageRole: Proto.requiredString(1),
  pageNumbers: Proto.repeatedInt32(2),
}));
export type PrintPageSelection = Proto.Infer<typeof PrintPageSelection>;

/**
 * The page role is optional here but required in PrintPageSelection. Its number is 3 although it
 * stands second.
 */
export const PrintElementSelection = Proto.createMessage(() => ({
  choice: Proto.requiredString(1),
  pageRole: Proto.optionalString(3),
  elementIds: Proto.repeatedString(2),
}));
export type PrintElementSelection = Proto.Infer<typeof PrintElementSelection>;
