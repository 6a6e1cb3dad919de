// Edits applied to an image: one case for each kind of edit.

import * as Proto from "#base/proto/proto.ts";
import { FaceSegmentationMask, MaskSelectionMask, SegmentationMask, TransformationMask } from "./mask.ts";

/**
 * Describes the edits that can be applied to an image as message schemas, each paired with a
 * TypeScript type inferred from it. MediaTransformation is the root: its type string selects one
 * case, and the larger cases pull in the smaller messages below it. Field lists sit inside arrow
 * functions, so a schema may name constants declared further down, while the enum utilities are
 * built during module load and so follow their enums. CropAndRotate carries its own type constant
 * because it serves both as a case of the union and as the crop nested in MergeObjectImage.
 */
export const CropAndRotate = Proto.createMessage(() => ({
  type: Proto.constantString("type", "CROP_AND_ROTATE", 6, "CROP_AND_ROTATE"),
  centerX: Proto.requiredDouble("centerX", 1),
  centerY: Proto.requiredDouble("centerY", 2),
  cropWidth: Proto.requiredDouble("cropWidth", 3),
  cropHeight: Proto.requiredDouble("cropHeight", 4),
  rotation: Proto.requiredDouble("rotation", 5),
  flipX: Proto.requiredBoolean("flipX", 6),
  flipY: Proto.requiredBoolean("flipY", 7),
}));
export type CropAndRotate = Proto.Infer<typeof CropAndRotate>;

/**
 * A case has its own number next to its type string, and its fields are numbered separately:
 * CROP_AND_ROTATE is case 6 while its flipX field is also 6. A new case needs a number that no
 * other case holds; 31 is the highest here. List order does not set the numbers, since the first
 * case is 16 and the second is 1. The array has to stay inside the arrow function, because
 * AdjustmentParams, InpaintingTargetUtil and others are constants initialised later, and reading
 * them while this statement runs would throw a ReferenceError.
 */
export const MediaTransformation = Proto.createOneof("type", () => [
  {
    type: Proto.constantString("type", "VECTOR_RASTERIZATION", 16, "VECTOR_RASTERIZATION"),
    recoloring: Proto.stringStringMap("recoloring", 1),
    width: Proto.requiredInt32("width", 2),
    height: Proto.requiredInt32("height", 3),
  },
  {
    type: Proto.constantString("type", "BACKGROUND_REMOVAL", 1, "BACKGROUND_REMOVAL"),
    maskSelectionId: Proto.optionalString("maskSelectionId", 1),
    maskSelectionReference: Proto.optionalObject("maskSelectionReference", 8, MaskSelectionMask),
  },
  {
    type: Proto.constantString(
      "type",
      "SEGMENTATION_BACKGROUND_REMOVAL",
      21,
      "SEGMENTATION_BACKGROUND_REMOVAL",
    ),
    segmentation: Proto.optionalObject("segmentation", 1, SegmentationMask),
    mask: Proto.optionalObject("mask", 27, TransformationMask),
  },
  {
    type: Proto.constantString("type", "LUT", 2, "LUT"),
    intensity: Proto.requiredDouble("intensity", 1),
    name: Proto.requiredString("name", 2),
    samplesPerChannel: Proto.requiredInt32("samplesPerChannel", 3),
    layout: Proto.requiredString("layout", 4),
  },
  {
    type: Proto.constantString("type", "ADJUSTMENT_V3", 12, "ADJUSTMENT_V3"),
    globalParams: Proto.requiredObject("globalParams", 1, AdjustmentParams),
    maskedParams: Proto.repeatedObject("maskedParams", 2, MaskedAdjustment),
    vignetteCenter: Proto.optionalObject("vignetteCenter", 3, VignetteValuePair),
    vignetteRadius: Proto.optionalObject("vignetteRadius", 4, VignetteValuePair),
  },
  {
    type: Proto.constantString("type", "DUOTONE", 5, "DUOTONE"),
    intensity: Proto.requiredDouble("intensity", 1),
    highlightColorHex: Proto.requiredString("highlightColorHex", 2),
    shadowColorHex: Proto.requiredString("shadowColorHex", 3),
  },
  {
    type: Proto.constantString("type", "SHADOWS", 14, "SHADOWS"),
    color: Proto.requiredString("color", 1),
    opacity: Proto.requiredDouble("opacity", 2),
    spread: Proto.requiredDouble("spread", 3),
    blur: Proto.requiredDouble("blur", 4),
    angle: Proto.requiredDouble("angle", 5),
    distance: Proto.requiredDouble("distance", 6),
    curve: Proto.requiredDouble("curve", 51),
    rotation: Proto.requiredDouble("rotation", 52),
    dropShadowDirection: Proto.requiredDouble("dropShadowDirection", 53),
  },
  CropAndRotate,
  {
    type: Proto.constantString("type", "INPAINTING", 9, "INPAINTING"),
    mask: Proto.requiredObject("mask", 2, TransformationMask),
    dilateMask: Proto.requiredBoolean("dilateMask", 3),
    target: Proto.optionalStringEnum("target", 4, InpaintingTargetUtil),
  },
  {
    type: Proto.constantString("type", "PROMPT_EDITING", 17, "PROMPT_EDITING"),
    prompt: Proto.requiredObject("prompt", 1, TransformationPrompt),
    mask: Proto.optionalObject("mask", 2, TransformationMask),
    seed: Proto.requiredInt32("seed", 3),
    promptGuidanceScale: Proto.optionalDouble("promptGuidanceScale", 4),
    imageGuidanceScale: Proto.optionalDouble("imageGuidanceScale", 5),
    protectionStrength: Proto.optionalDouble("protectionStrength", 6),
  },
  {
    type: Proto.constantString("type", "PROMPT_INPAINTING", 13, "PROMPT_INPAINTING"),
    prompt: Proto.requiredObject("prompt", 1, TransformationPrompt),
    mask: Proto.requiredObject("mask", 35, TransformationMask),
    seed: Proto.requiredInt32("seed", 3),
    processingStyle: Proto.requiredStringEnum("processingStyle", 4, PromptInpaintingStyleUtil),
  },
  {
    type: Proto.constantString("type", "AUTOFOCUS", 10, "AUTOFOCUS"),
    focusDepth: Proto.requiredDouble("focusDepth", 1),
    blurIntensity: Proto.requiredDouble("blurIntensity", 2),
    mask: Proto.optionalObject("mask", 3, TransformationMask),
  },
  {
    type: Proto.constantString("type", "GAUSSIAN_BLUR", 11, "GAUSSIAN_BLUR"),
    intensity: Proto.requiredDouble("intensity", 1),
  },
  {
    type: Proto.constantString(
      "type",
      "VARIABLE_INTENSITY_GAUSSIAN_BLUR",
      15,
      "VARIABLE_INTENSITY_GAUSSIAN_BLUR",
    ),
    globalIntensity: Proto.requiredDouble("globalIntensity", 2),
    intensityMask: Proto.requiredObject("intensityMask", 1, TransformationMask),
  },
  {
    type: Proto.constantString("type", "OUTPAINTING", 18, "OUTPAINTING"),
    outpaintedWidth: Proto.requiredDouble("outpaintedWidth", 1),
    outpaintedHeight: Proto.requiredDouble("outpaintedHeight", 2),
    topLeftCornerX: Proto.requiredDouble("topLeftCornerX", 3),
    topLeftCornerY: Proto.requiredDouble("topLeftCornerY", 4),
    seed: Proto.requiredString("seed", 5),
  },
  {
    type: Proto.constantString("type", "HSL_ADJUSTMENT", 19, "HSL_ADJUSTMENT"),
    adjustments: Proto.repeatedObject("adjustments", 1, HslAdjustment),
    numberOfControlPoints: Proto.optionalInt32("numberOfControlPoints", 23),
    maskedAdjustments: Proto.repeatedObject("maskedAdjustments", 26, MaskedHslAdjustment),
  },
  {
    type: Proto.constantString("type", "FACE_RETOUCH", 20, "FACE_RETOUCH"),
    faces: Proto.repeatedObject("faces", 1, RetouchedFace),
  },
  {
    type: Proto.constantString("type", "IMAGE_MERGE", 22, "IMAGE_MERGE"),
    objectImage: Proto.requiredObject("objectImage", 1, MergeObjectImage),
    interpretiveness: Proto.requiredDouble("interpretiveness", 2),
    seed: Proto.requiredInt32("seed", 5),
    removeObjectBackground: Proto.requiredBoolean("removeObjectBackground", 3),
    objectVectorRecoloring: Proto.stringStringMap("objectVectorRecoloring", 4),
  },
  { type: Proto.constantString("type", "INVERT_COLORS", 23, "INVERT_COLORS") },
  {
    type: Proto.constantString("type", "BACKGROUND_GENERATION", 24, "BACKGROUND_GENERATION"),
    prompt: Proto.requiredObject("prompt", 1, TransformationPrompt),
    seed: Proto.requiredInt32("seed", 2),
    detailRestoration: Proto.requiredObject("detailRestoration", 3, DetailRestoration),
    removeObjectBackground: Proto.requiredBoolean("removeObjectBackground", 4),
    inspiredBySeed: Proto.optionalInt32("inspiredBySeed", 25),
  },
  {
    type: Proto.constantString("type", "PERSPECTIVE_TRANSFORM", 25, "PERSPECTIVE_TRANSFORM"),
    horizontalStrength: Proto.requiredDouble("horizontalStrength", 1),
    verticalStrength: Proto.requiredDouble("verticalStrength", 2),
  },
  {
    type: Proto.constantString("type", "STYLE_TRANSFER", 28, "STYLE_TRANSFER"),
    targetStyleMediaRef: Proto.optionalObject("targetStyleMediaRef", 1, MediaVersionRef),
    seed: Proto.requiredInt32("seed", 2),
    targetStyleVectorRecoloring: Proto.stringStringMap("targetStyleVectorRecoloring", 3),
    styleId: Proto.optionalString("styleId", 104),
    editInstructions: Proto.optionalString("editInstructions", 105),
    styleSource: Proto.optionalObject("styleSource", 106, StyleTransferSource),
  },
  {
    type: Proto.constantString("type", "ERASE_RESTORE", 29, "ERASE_RESTORE"),
    mask: Proto.requiredObject("mask", 1, TransformationMask),
    restoreInput: Proto.requiredObject("restoreInput", 2, EraseRestoreInput),
  },
  {
    type: Proto.constantString("type", "EFFECT_CONFIG", 30, "EFFECT_CONFIG"),
    id: Proto.requiredString("id", 101),
    options: Proto.stringObjectMap("options", 102, EffectOptionValue),
    mask: Proto.optionalObject("mask", 103, TransformationMask),
  },
  {
    type: Proto.constantString("type", "UPSCALE", 31, "UPSCALE"),
    scaleFactor: Proto.optionalDouble("scaleFactor", 1),
  },
]);
/**
 * The type shares its name with the schema constant, so one import brings in both. Narrow on type
 * before reading other fields, because the same name can differ between cases: seed is a string in
 * OUTPAINTING but an int32 in PROMPT_EDITING, and mask is required in INPAINTING but optional in
 * AUTOFOCUS.
 */
export type MediaTransformation = Proto.Infer<typeof MediaTransformation>;

/**
 * Only the first member has a written value, so TEXT becomes 2 and SEGMENTATION 3. New members
 * belong at the end: one placed before TEXT would take 2 and move the others up. Starting at 1
 * keeps the members truthy, so a plain truth test can tell a missing target from a set one.
 */
export enum InpaintingTarget {
  FOREGROUND = 1,
  TEXT,
  SEGMENTATION,
}
/**
 * Runs while the module loads, so it must stay below the enum it reads. MediaTransformation can
 * name it from further up only because it does so inside an arrow function.
 */
export const InpaintingTargetUtil = Proto.createEnumUtil(InpaintingTarget, { jsonNames: true });

/**
 * STYLE_3 gets the value 3 from its position, not from its name, so inserting a member above it
 * would part the two. PROMPT_INPAINTING requires a style, whereas the target of INPAINTING may be
 * left out.
 */
export enum PromptInpaintingStyle {
  NORMAL = 1,
  COLOR_HARMONIZED,
  STYLE_3,
}
/**
 * Takes the enum object rather than a count, so a member added above needs no second edit here.
 */
export const PromptInpaintingStyleUtil = Proto.createEnumUtil(PromptInpaintingStyle, { jsonNames: true });

/**
 * Both cases call their content value, but with different types and field numbers: 1 for the
 * double and 3 for the string. Check type first to know which one is held. EFFECT_CONFIG stores
 * these in a map keyed by string.
 */
export const EffectOptionValue = Proto.createOneof("type", () => [
  { type: Proto.constantString("type", "NUMBER", 1, "NUMBER"), value: Proto.requiredDouble("value", 1) },
  { type: Proto.constantString("type", "STRING", 2, "STRING"), value: Proto.requiredString("value", 3) },
]);
export type EffectOptionValue = Proto.Infer<typeof EffectOptionValue>;

/**
 * A union with a single case, which still carries its type constant, so readers can switch on it
 * and a further case can be added with its own number. The list of excluded elements may be empty,
 * while document and page are both needed.
 */
export const StyleTransferSource = Proto.createOneof("type", () => [
  {
    type: Proto.constantString("type", "DOCUMENT_PAGE", 1, "DOCUMENT_PAGE"),
    documentId: Proto.requiredString("documentId", 1),
    pageId: Proto.requiredString("pageId", 2),
    excludeElementIds: Proto.repeatedString("excludeElementIds", 3),
  },
]);
export type StyleTransferSource = Proto.Infer<typeof StyleTransferSource>;

/**
 * BACKGROUND_GENERATION requires this object and the object requires its strength, so a strength
 * of 0 has to be sent as a value and cannot be expressed by leaving the field out.
 */
export const DetailRestoration = Proto.createMessage(() => ({
  restorationStrength: Proto.requiredDouble("restorationStrength", 1),
}));
export type DetailRestoration = Proto.Infer<typeof DetailRestoration>;

/**
 * The optional crop has its own centerX, centerY and rotation, separate from the fields of the
 * same names here, so setting one pair does not set the other. Being a CropAndRotate, the crop
 * also brings its CROP_AND_ROTATE type constant along.
 */
export const MergeObjectImage = Proto.createMessage(() => ({
  mediaRef: Proto.requiredObject("mediaRef", 1, MediaVersionRef),
  crop: Proto.optionalObject("crop", 2, CropAndRotate),
  centerX: Proto.requiredDouble("centerX", 3),
  centerY: Proto.requiredDouble("centerY", 4),
  rotation: Proto.requiredDouble("rotation", 5),
  scale: Proto.requiredDouble("scale", 6),
}));
export type MergeObjectImage = Proto.Infer<typeof MergeObjectImage>;

/**
 * The box is required for each face, but smoothing is not, so an entry may name a face without
 * asking for any smoothing.
 */
export const RetouchedFace = Proto.createMessage(() => ({
  boundingBox: Proto.requiredObject("boundingBox", 1, TransformationBoundingBox),
  skinSmoothing: Proto.optionalObject("skinSmoothing", 2, SkinSmoothing),
}));
export type RetouchedFace = Proto.Infer<typeof RetouchedFace>;

/**
 * Size comes before position in the numbering: width and height are 1 and 2, xPosition and
 * yPosition 3 and 4. The schema sets no unit and no range for them.
 */
export const TransformationBoundingBox = Proto.createMessage(() => ({
  width: Proto.requiredDouble("width", 1),
  height: Proto.requiredDouble("height", 2),
  xPosition: Proto.requiredDouble("xPosition", 3),
  yPosition: Proto.requiredDouble("yPosition", 4),
}));
export type TransformationBoundingBox = Proto.Infer<typeof TransformationBoundingBox>;

/**
 * Takes a FaceSegmentationMask, not the TransformationMask used by the general edits, so the two
 * kinds of mask cannot be swapped here.
 */
export const SkinSmoothing = Proto.createMessage(() => ({
  intensity: Proto.requiredDouble("intensity", 1),
  mask: Proto.requiredObject("mask", 2, FaceSegmentationMask),
}));
export type SkinSmoothing = Proto.Infer<typeof SkinSmoothing>;

/**
 * Shared by PROMPT_EDITING, PROMPT_INPAINTING and BACKGROUND_GENERATION, so a change to it reaches
 * all three. The locale must accompany the text.
 */
export const TransformationPrompt = Proto.createMessage(() => ({
  text: Proto.requiredString("text", 1),
  locale: Proto.requiredString("locale", 2),
}));
export type TransformationPrompt = Proto.Infer<typeof TransformationPrompt>;

/**
 * Fields are declared by number alone, without the name string that the neighbouring messages pass
 * first. ADJUSTMENT_V3 uses this pair for both the vignette centre and the vignette radius.
 */
export const VignetteValuePair = Proto.createMessage(() => ({
  a: Proto.requiredDouble(1),
  b: Proto.requiredDouble(2),
}));
export type VignetteValuePair = Proto.Infer<typeof VignetteValuePair>;

export const TransformationValueTriple = Proto.createMessage(() => ({
  a: Proto.requiredDouble(1),
  b: Proto.requiredDouble(2),
  c: Proto.requiredDouble(3),
}));
export type TransformationValueTriple = Proto.Infer<typeof TransformationValueTriple>;

/**
 * Ties one mask to a full set of the same parameters that ADJUSTMENT_V3 also takes as
 * globalParams, so a parameter added to AdjustmentParams becomes available both globally and per
 * mask.
 */
export const MaskedAdjustment = Proto.createMessage(() => ({
  mask: Proto.requiredObject("mask", 1, TransformationMask),
  params: Proto.requiredObject("params", 2, AdjustmentParams),
}));
export type MaskedAdjustment = Proto.Infer<typeof MaskedAdjustment>;

/**
 * Every value is optional, so an empty object is valid and a missing value can be told apart from
 * an explicit 0. Test for absence rather than truthiness when reading one, or a 0 will be taken as
 * unset.
 */
export const AdjustmentParams = Proto.createMessage(() => ({
  brightness: Proto.optionalDouble("brightness", 1),
  contrast: Proto.optionalDouble("contrast", 2),
  highlights: Proto.optionalDouble("highlights", 3),
  shadows: Proto.optionalDouble("shadows", 4),
  whites: Proto.optionalDouble("whites", 5),
  blacks: Proto.optionalDouble("blacks", 6),
  saturation: Proto.optionalDouble("saturation", 7),
  vibrance: Proto.optionalDouble("vibrance", 8),
  temperature: Proto.optionalDouble("temperature", 9),
  tint: Proto.optionalDouble("tint", 10),
  clarity: Proto.optionalDouble("clarity", 11),
  sharpness: Proto.optionalDouble("sharpness", 12),
  vignette: Proto.optionalDouble("vignette", 13),
}));
export type AdjustmentParams = Proto.Infer<typeof AdjustmentParams>;

/**
 * Unlike AdjustmentParams, all values are required: to change only the hue, a sender must still
 * give luma and chroma.
 */
export const HslAdjustment = Proto.createMessage(() => ({
  selection: Proto.requiredString("selection", 1),
  luma: Proto.requiredDouble("luma", 2),
  chroma: Proto.requiredDouble("chroma", 3),
  hue: Proto.requiredDouble("hue", 4),
}));
export type HslAdjustment = Proto.Infer<typeof HslAdjustment>;

/**
 * One mask covers a whole list of adjustments, which may be empty. HSL_ADJUSTMENT keeps these
 * apart from its own unmasked adjustments list.
 */
export const MaskedHslAdjustment = Proto.createMessage(() => ({
  mask: Proto.requiredObject("mask", 1, TransformationMask),
  adjustments: Proto.repeatedObject("adjustments", 2, HslAdjustment),
}));
export type MaskedHslAdjustment = Proto.Infer<typeof MaskedHslAdjustment>;

/**
 * The case is selected by sourceType, not by type as in the other unions here, so code that
 * switches on type will not work on it. TRANSFORMATION_OUTPUT needs both the index and the type of
 * the transformation it points to; the type is a plain string that the schema does not check
 * against the cases of MediaTransformation.
 */
export const EraseRestoreInput = Proto.createOneof("sourceType", () => [
  { sourceType: Proto.constantString("sourceType", "SOURCE_MEDIA", 1, "SOURCE_MEDIA") },
  {
    sourceType: Proto.constantString("sourceType", "TRANSFORMATION_OUTPUT", 2, "TRANSFORMATION_OUTPUT"),
    transformationIndex: Proto.requiredInt32("transformationIndex", 1),
    transformationType: Proto.requiredString("transformationType", 2),
  },
]);
export type EraseRestoreInput = Proto.Infer<typeof EraseRestoreInput>;

/**
 * Pins a media item to one version, so both parts are needed for a reference to be complete. The
 * request schemas import it as well, which makes a change here reach them too.
 */
export const MediaVersionRef = Proto.createMessage(() => ({
  id: Proto.requiredString("id", 1),
  version: Proto.requiredInt32("version", 2),
}));
export type MediaVersionRef = Proto.Infer<typeof MediaVersionRef>;
