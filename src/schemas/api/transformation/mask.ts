// The masks and selections that confine an edit, and the edits stored with a media item.

import * as Proto from "#base/proto/proto.ts";
import { MediaTransformation } from "./transformation.ts";

/**
 * A function, not a shared constant, because MaskTransformation is declared further down: each
 * schema callback calls it after the module has loaded, when that name can be read. An undefined
 * inputTransformationIndex differs from index 0, so test for undefined and not for truthiness.
 */
const transformationMaskFields = () => ({
  inputTransformationIndex: Proto.optionalInt32("inputTransformationIndex", 4),
  maskTransformations: Proto.repeatedObject("maskTransformations", 1, MaskTransformation),
  uniqueOutputReference: Proto.optionalInt32("uniqueOutputReference", 9),
});

/**
 * Usable in two ways: on its own, as the brush or erase and restore mask of another schema, and as
 * a variant of TransformationMask. The constant maskType is what lets it fit into that union.
 */
export const MaskSelectionMask = Proto.createMessage(() => ({
  maskType: Proto.constantString("maskType", "MASK_SELECTION", 5, "MASK_SELECTION"),
  ...transformationMaskFields(),
  maskId: Proto.requiredString("maskId", 1),
}));
export type MaskSelectionMask = Proto.Infer<typeof MaskSelectionMask>;

export const FaceSegmentationMask = Proto.createMessage(() => ({
  maskType: Proto.constantString("maskType", "FACE_SEGMENTATION", 6, "FACE_SEGMENTATION"),
  ...transformationMaskFields(),
}));
export type FaceSegmentationMask = Proto.Infer<typeof FaceSegmentationMask>;

/**
 * Points and eraseRestoreMask are both optional, so a mask can be described by its flags and
 * quantity alone. The nested mask is a full MaskSelectionMask with its own maskTransformations,
 * separate from those of this mask.
 */
export const SegmentationMask = Proto.createMessage(() => ({
  maskType: Proto.constantString("maskType", "SEGMENTATION_MASK", 7, "SEGMENTATION_MASK"),
  ...transformationMaskFields(),
  points: Proto.optionalObject("points", 1, EncodedPoints),
  eraseRestoreMask: Proto.optionalObject("eraseRestoreMask", 4, MaskSelectionMask),
  refined: Proto.requiredBoolean("refined", 2),
  binary: Proto.requiredBoolean("binary", 3),
  segmentationQuantity: Proto.requiredStringEnum("segmentationQuantity", 8, SegmentationQuantityUtil),
}));
export type SegmentationMask = Proto.Infer<typeof SegmentationMask>;

/**
 * Mixes inline variants with the three messages defined above. Those are listed by reference, so a
 * change to one of them alters both this union and the places that use the message directly. The
 * discriminator is maskType, not type as in the other unions here.
 */
export const TransformationMask = Proto.createOneof("maskType", () => [
  {
    maskType: Proto.constantString("maskType", "FOREGROUND_BACKGROUND", 2, "FOREGROUND_BACKGROUND"),
    ...transformationMaskFields(),
  },
  { maskType: Proto.constantString("maskType", "DEPTHMAP", 3, "DEPTHMAP"), ...transformationMaskFields() },
  MaskSelectionMask,
  FaceSegmentationMask,
  SegmentationMask,
  {
    maskType: Proto.constantString("maskType", "ADAPTIVE_BRUSH_MASK", 10, "ADAPTIVE_BRUSH_MASK"),
    ...transformationMaskFields(),
    brushMask: Proto.requiredObject("brushMask", 11, MaskSelectionMask),
  },
]);
export type TransformationMask = Proto.Infer<typeof TransformationMask>;

/**
 * Masks hold a list of these, so the same kind of step can occur more than once. SEGMENT takes
 * several colours in one step, while INVERT and REFINE take no settings.
 */
export const MaskTransformation = Proto.createOneof("type", () => [
  { type: Proto.constantString("type", "BLUR", 1, "BLUR"), intensity: Proto.requiredDouble("intensity", 1) },
  { type: Proto.constantString("type", "INVERT", 2, "INVERT") },
  { type: Proto.constantString("type", "REFINE", 3, "REFINE") },
  {
    type: Proto.constantString("type", "SEGMENT", 4, "SEGMENT"),
    selectedSegmentColors: Proto.repeatedString("selectedSegmentColors", 1),
  },
]);
export type MaskTransformation = Proto.Infer<typeof MaskTransformation>;

/**
 * Numbered 1 to 3 by counting on from STANDARD, so no member is 0 and a valid value is never
 * falsy.
 */
export enum SegmentationQuantity {
  STANDARD = 1,
  MORE,
  MORE_TEXT,
}
export const SegmentationQuantityUtil = Proto.createEnumUtil(SegmentationQuantity, { jsonNames: true });

/**
 * A number means the same thing in each variant that has it: points is 1, normalizedSize 2, color
 * 3. RECTANGLE_SET has no size and leaves 2 unused instead of moving color down, and a new variant
 * should keep to this scheme.
 */
export const MaskSelectionShape = Proto.createOneof("type", () => [
  {
    type: Proto.constantString(1, "BEZIER"),
    points: Proto.requiredObject(1, EncodedPoints),
    normalizedSize: Proto.requiredDouble(2),
    color: Proto.requiredString(3),
  },
  {
    type: Proto.constantString(2, "RECTANGLE_SET"),
    points: Proto.requiredObject(1, EncodedPoints),
    color: Proto.requiredString(3),
  },
  {
    type: Proto.constantString(3, "BLOB"),
    points: Proto.requiredObject(1, EncodedPoints),
    normalizedSize: Proto.requiredDouble(2),
    color: Proto.requiredString(3),
    hardness: Proto.requiredDouble(4),
    minimumValue: Proto.requiredDouble(5),
  },
]);
export type MaskSelectionShape = Proto.Infer<typeof MaskSelectionShape>;

export const MaskSelection = Proto.createMessage(() => ({
  selections: Proto.repeatedObject(1, MaskSelectionShape),
}));
export type MaskSelection = Proto.Infer<typeof MaskSelection>;

/**
 * The x and y coordinates are held in separate strings, so a point exists only by matching
 * positions. Both have to be produced from the same points in the same order.
 */
export const EncodedPoints = Proto.createMessage(() => ({
  xs: Proto.requiredString(1),
  ys: Proto.requiredString(2),
}));
export type EncodedPoints = Proto.Infer<typeof EncodedPoints>;

/**
 * The references point into an edit history by index, so the order of transformations carries
 * meaning. Inserting or removing an entry means the stored indexes have to be revisited.
 */
export const MediaTransformationsData = Proto.createMessage(() => ({
  transformations: Proto.repeatedObject("transformations", 1, MediaTransformation),
  idempotentReferences: Proto.repeatedObject("idempotentReferences", 2, IdempotentOutputReference),
  parentComponentMediaIds: Proto.repeatedString("parentComponentMediaIds", 3),
}));
export type MediaTransformationsData = Proto.Infer<typeof MediaTransformationsData>;

/**
 * Ties one output to a record id, so the output can be found again by that record.
 */
export const IdempotentOutputReference = Proto.createMessage(() => ({
  outputReference: Proto.requiredObject("outputReference", 1, TransformationOutputReference),
  idempotentRecordId: Proto.requiredString("idempotentRecordId", 2),
}));
export type IdempotentOutputReference = Proto.Infer<typeof IdempotentOutputReference>;

/**
 * An edit can yield several kinds of output, so the index alone is not enough: type says whether
 * the edited image or one of its masks is meant.
 */
export const TransformationOutputReference = Proto.createMessage(() => ({
  type: Proto.requiredStringEnum("type", 1, TransformationOutputTypeUtil),
  transformationIndex: Proto.requiredInt32("transformationIndex", 2),
  uniqueOutputReference: Proto.optionalInt32("uniqueOutputReference", 3),
}));
export type TransformationOutputReference = Proto.Infer<typeof TransformationOutputReference>;

/**
 * The first member stands for the edit's own result and the other five for masks. Values run from
 * 1 to 6 in the order written, so append new members at the end.
 */
export enum TransformationOutputType {
  TRANSFORMATION = 1,
  FOREGROUND_MASK,
  DEPTHMAP_MASK,
  FACE_SEGMENTATION_MASK,
  SEGMENTATION_MASK,
  ADAPTIVE_BRUSH_MASK,
}
export const TransformationOutputTypeUtil = Proto.createEnumUtil(TransformationOutputType, {
  jsonNames: true,
});
