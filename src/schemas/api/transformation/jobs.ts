// Jobs that carry out image edits, and their results.

import * as Proto from "#base/proto/proto.ts";
import {
  EncodedPoints,
  MaskSelectionMask,
  SegmentationMask,
  SegmentationQuantityUtil,
  TransformationMask,
} from "./mask.ts";
import {
  MediaTransformation,
  MediaVersionRef,
  TransformationBoundingBox,
  TransformationPrompt,
} from "./transformation.ts";
import {
  ComponentMediaAccess,
  IdempotencyOwner,
  TransformationAccessContext,
  TransformationDocumentAccess,
} from "./transformation_requests.ts";

/**
 * The type decides what kind of work is requested, and with it which result to expect: an edited
 * image, masks or image metadata. The answer arrives as a CreateTransformationJobResponse, which
 * may already hold the result or may hold only a job id to ask about later.
 */
export const CreateTransformationJobRequest = Proto.createOneof("type", () => {
  // Every kind of job names its source and carries a list of transformations, mask jobs included.
  // The repeated fields are lists that can be empty, while the optional ones can be undefined. For
  // the two quota booleans, undefined and false are therefore distinct inputs, and a caller that
  // means false should say so.
  const common = {
    sourceMedia: Proto.requiredObject("sourceMedia", 1, MediaVersionRef),
    transformations: Proto.repeatedObject("transformations", 2, MediaTransformation),
    idempotencyOwner: Proto.optionalObject("idempotencyOwner", 20, IdempotencyOwner),
    maxLongestEdge: Proto.optionalInt32("maxLongestEdge", 3),
    accessContext: Proto.optionalObject("accessContext", 12, TransformationAccessContext),
    updateQuotaUsageForCachedResult: Proto.optionalBoolean("updateQuotaUsageForCachedResult", 13),
    componentMediaAccess: Proto.repeatedObject("componentMediaAccess", 18, ComponentMediaAccess),
    documentAccess: Proto.repeatedObject("documentAccess", 23, TransformationDocumentAccess),
    skipUsageQuota: Proto.optionalBoolean("skipUsageQuota", 22),
  };
  // Most variants differ only in type, so the kind of mask wanted is told by the type alone. Where
  // more input is needed its strictness varies: maskId and brushMask must be present, but
  // SEGMENTATION_MASK can be sent with neither a mask nor a quantity. The quantity is optional
  // here although SegmentationMask requires its own.
  return [
    {
      type: Proto.constantString("type", "TRANSFORMATION_REQUEST", 5, "TRANSFORMATION_REQUEST"),
      ...common,
      transactionId: Proto.optionalString("transactionId", 20),
    },
    { type: Proto.constantString("type", "DEPTHMAP_MASK", 6, "DEPTHMAP_MASK"), ...common },
    {
      type: Proto.constantString("type", "FOREGROUND_BACKGROUND_MASK", 7, "FOREGROUND_BACKGROUND_MASK"),
      ...common,
    },
    {
      type: Proto.constantString("type", "MASK_SELECTION_RASTER", 10, "MASK_SELECTION_RASTER"),
      ...common,
      maskId: Proto.requiredString("maskId", 1),
    },
    { type: Proto.constantString("type", "FACE_SEGMENTATION_MASK", 16, "FACE_SEGMENTATION_MASK"), ...common },
    {
      type: Proto.constantString("type", "SEGMENTATION_MASK", 17, "SEGMENTATION_MASK"),
      ...common,
      segmentationMask: Proto.optionalObject("segmentationMask", 1, SegmentationMask),
      segmentationQuantity: Proto.optionalStringEnum("segmentationQuantity", 4, SegmentationQuantityUtil),
    },
    {
      type: Proto.constantString("type", "ADAPTIVE_BRUSH_MASK", 19, "ADAPTIVE_BRUSH_MASK"),
      ...common,
      brushMask: Proto.requiredObject("brushMask", 8, MaskSelectionMask),
    },
    {
      type: Proto.constantString("type", "IMAGE_UNDERSTANDING", 21, "IMAGE_UNDERSTANDING"),
      ...common,
      intent: Proto.requiredStringEnum("intent", 106, ImageUnderstandingIntentUtil),
      requestData: Proto.repeatedObject("requestData", 107, ImageUnderstandingRequestData),
    },
  ];
});
export type CreateTransformationJobRequest = Proto.Infer<typeof CreateTransformationJobRequest>;

/**
 * DESCRIBE_REGION takes the value 2 by counting on from CROP. Add new members at the end or give
 * them explicit values, since inserting one in between would shift the numbers that follow.
 */
export enum ImageUnderstandingIntent {
  CROP = 1,
  DESCRIBE_REGION,
}
/**
 * Runs as the module loads, unlike the schema callbacks, so the enum has to be declared above it.
 */
export const ImageUnderstandingIntentUtil = Proto.createEnumUtil(ImageUnderstandingIntent, {
  jsonNames: true,
});

/**
 * Requests hold a list of these, so a prompt and a mask can be sent together as two entries. Each
 * entry carries exactly one of them, selected by type.
 */
export const ImageUnderstandingRequestData = Proto.createOneof("type", () => [
  {
    type: Proto.constantString("type", "PROMPT_DATA", 126, "PROMPT_DATA"),
    prompt: Proto.requiredObject("prompt", 146, TransformationPrompt),
  },
  {
    type: Proto.constantString("type", "MASK_DATA", 127, "MASK_DATA"),
    mask: Proto.requiredObject("mask", 147, TransformationMask),
  },
]);
export type ImageUnderstandingRequestData = Proto.Infer<typeof ImageUnderstandingRequestData>;

/**
 * Only the JOB variant carries a jobId; the others are final answers with nothing to poll for.
 * Each cached variant has the same fields as a finished status in TransformationJobStatusResponse,
 * so both can share handling once the type is mapped. Map by name and not by number: image
 * understanding is 6 here but 5 there, because 5 here is JOB_CREATION_FAILED_RESPONSE. That
 * failure also differs from the cached one in having no failureMessage.
 */
export const CreateTransformationJobResponse = Proto.createOneof("type", () => [
  { type: Proto.constantString("type", "JOB", 1, "JOB"), jobId: Proto.requiredString("jobId", 1) },
  {
    type: Proto.constantString("type", "JOB_CREATION_FAILED_RESPONSE", 5, "JOB_CREATION_FAILED_RESPONSE"),
    failedStep: Proto.requiredString("failedStep", 1),
    error: Proto.requiredObject("error", 2, TransformationError),
  },
  {
    type: Proto.constantString(
      "type",
      "CACHED_TRANSFORMATION_SUCCEEDED_RESPONSE",
      2,
      "CACHED_TRANSFORMATION_SUCCEEDED_RESPONSE",
    ),
    url: Proto.requiredString("url", 1),
    warning: Proto.optionalObject("warning", 2, TransformationWarning),
  },
  {
    type: Proto.constantString("type", "CACHED_MASK_SUCCEEDED_RESPONSE", 4, "CACHED_MASK_SUCCEEDED_RESPONSE"),
    masks: Proto.repeatedObject("masks", 1, MaskResult),
  },
  {
    type: Proto.constantString(
      "type",
      "CACHED_IMAGE_UNDERSTANDING_RESPONSE",
      6,
      "CACHED_IMAGE_UNDERSTANDING_RESPONSE",
    ),
    imageMetadata: Proto.repeatedObject("imageMetadata", 1, ImageMetadata),
  },
  {
    type: Proto.constantString("type", "CACHED_FAILED_RESPONSE", 3, "CACHED_FAILED_RESPONSE"),
    failedStep: Proto.requiredString("failedStep", 1),
    failureMessage: Proto.optionalString("failureMessage", 2),
    error: Proto.requiredObject("error", 3, TransformationError),
  },
]);
export type CreateTransformationJobResponse = Proto.Infer<typeof CreateTransformationJobResponse>;

/**
 * The id comes from the JOB variant of CreateTransformationJobResponse. A caller that received a
 * cached result or a creation failure has no id to send.
 */
export const TransformationJobStatusRequest = Proto.createMessage(() => ({
  jobId: Proto.requiredString("jobId", 1),
}));
export type TransformationJobStatusRequest = Proto.Infer<typeof TransformationJobStatusRequest>;

/**
 * CREATED is the only state without a result or an error, so it is the one on which a caller keeps
 * asking. The success variant follows the kind of job: one url for an edit, a list of masks for
 * mask jobs, a list of metadata for image understanding. A successful edit can still carry a
 * warning, so finding a url does not mean there is nothing to report.
 */
export const TransformationJobStatusResponse = Proto.createOneof("type", () => [
  { type: Proto.constantString("type", "CREATED", 1, "CREATED") },
  {
    type: Proto.constantString("type", "TRANSFORMATION_SUCCEEDED", 2, "TRANSFORMATION_SUCCEEDED"),
    url: Proto.requiredString("url", 1),
    warning: Proto.optionalObject("warning", 2, TransformationWarning),
  },
  {
    type: Proto.constantString("type", "MASK_SUCCEEDED", 4, "MASK_SUCCEEDED"),
    masks: Proto.repeatedObject("masks", 1, MaskResult),
  },
  {
    type: Proto.constantString("type", "IMAGE_UNDERSTANDING_SUCCEEDED", 5, "IMAGE_UNDERSTANDING_SUCCEEDED"),
    imageMetadata: Proto.repeatedObject("imageMetadata", 1, ImageMetadata),
  },
  {
    type: Proto.constantString("type", "FAILED", 3, "FAILED"),
    failedStep: Proto.requiredString("failedStep", 1),
    failureMessage: Proto.optionalString("failureMessage", 2),
    error: Proto.requiredObject("error", 3, TransformationError),
  },
]);
export type TransformationJobStatusResponse = Proto.Infer<typeof TransformationJobStatusResponse>;

/**
 * Job statuses and cached responses both return lists of these, so a change here affects both
 * paths.
 */
export const MaskResult = Proto.createOneof("type", () => {
  // Every kind of mask is delivered by url, which can be read before narrowing on type. What the
  // variants add explains how to interpret the image behind it.
  const common = { url: Proto.requiredString("url", 1) };
  return [
    {
      type: Proto.constantString("type", "SIMPLE_MASK_RESPONSE", 2, "SIMPLE_MASK_RESPONSE"),
      ...common,
      label: Proto.requiredStringEnum("label", 2, SimpleMaskLabelUtil),
    },
    {
      type: Proto.constantString("type", "DEPTHMAP_RESPONSE", 3, "DEPTHMAP_RESPONSE"),
      ...common,
      focalPoint: Proto.requiredDouble("focalPoint", 2),
    },
    {
      type: Proto.constantString("type", "FACE_SEGMENTATION_RESPONSE", 5, "FACE_SEGMENTATION_RESPONSE"),
      ...common,
      faceSegmentations: Proto.repeatedObject("faceSegmentations", 1, FaceSegmentationResult),
    },
    {
      type: Proto.constantString("type", "SEGMENTATION_RESPONSE", 6, "SEGMENTATION_RESPONSE"),
      ...common,
      segmentations: Proto.repeatedObject("segmentations", 1, SegmentResult),
      textBoundingBoxes: Proto.repeatedObject("textBoundingBoxes", 8, TextBoundingBox),
    },
    {
      type: Proto.constantString("type", "ADAPTIVE_BRUSH_MASK_RESPONSE", 7, "ADAPTIVE_BRUSH_MASK_RESPONSE"),
      ...common,
      unsafeForPromptInpainting: Proto.requiredBoolean("unsafeForPromptInpainting", 4),
    },
  ];
});
export type MaskResult = Proto.Infer<typeof MaskResult>;

/**
 * There is one variant today, but callers receive a list of them and should still check type
 * before reading boundingBox, so that another variant would not be mistaken for a box.
 */
export const ImageMetadata = Proto.createOneof("type", () => [
  {
    type: Proto.constantString("type", "BOUNDING_BOX", 10, "BOUNDING_BOX"),
    boundingBox: Proto.requiredObject("boundingBox", 11, TransformationBoundingBox),
  },
]);
export type ImageMetadata = Proto.Infer<typeof ImageMetadata>;

/**
 * Describes one face: where it is, and which colour stands for which part of it. A mask response
 * can hold several, so look up a colour within the entry of the face concerned.
 */
export const FaceSegmentationResult = Proto.createMessage(() => ({
  boundingBox: Proto.requiredObject("boundingBox", 1, TransformationBoundingBox),
  faceSegmentColours: Proto.repeatedObject("faceSegmentColours", 2, FaceSegmentColour),
}));
export type FaceSegmentationResult = Proto.Infer<typeof FaceSegmentationResult>;

/**
 * One row of a colour legend, tying a colour in the mask image to a part of the face. Use the
 * legend that came with the result instead of assuming fixed colours.
 */
export const FaceSegmentColour = Proto.createMessage(() => ({
  colorHex: Proto.requiredString("colorHex", 1),
  faceSegment: Proto.requiredStringEnum("faceSegment", 2, FaceSegmentUtil),
}));
export type FaceSegmentColour = Proto.Infer<typeof FaceSegmentColour>;

/**
 * Built from a number and without an offset, whereas the timeline direction utilities pass an
 * offset of 1. Do not assume that both number their members alike.
 */
export const FaceSegmentUtil = Proto.createEnumUtil(10);
export type FaceSegment = Proto.Infer<typeof FaceSegmentUtil>;

/**
 * The outline is a set of encoded vertices, not a TransformationBoundingBox as faces have, so the
 * two kinds of box need different reading code.
 */
export const TextBoundingBox = Proto.createMessage(() => ({
  vertices: Proto.requiredObject("vertices", 1, EncodedPoints),
}));
export type TextBoundingBox = Proto.Infer<typeof TextBoundingBox>;

/**
 * The inpainting flag is given for each segment, so one image can mix segments that are flagged
 * with others that are not. ADAPTIVE_BRUSH_MASK_RESPONSE has a single flag for its whole mask.
 */
export const SegmentResult = Proto.createMessage(() => ({
  color: Proto.requiredString("color", 1),
  unsafeForPromptInpainting: Proto.requiredBoolean("unsafeForPromptInpainting", 2),
}));
export type SegmentResult = Proto.Infer<typeof SegmentResult>;

/**
 * Tells apart the two masks that share SIMPLE_MASK_RESPONSE. The names match the
 * FOREGROUND_BACKGROUND_MASK and MASK_SELECTION_RASTER requests, with the values 1 and 2.
 */
export enum SimpleMaskLabel {
  FOREGROUND_BACKGROUND = 1,
  MASK_SELECTION_RASTER,
}
export const SimpleMaskLabelUtil = Proto.createEnumUtil(SimpleMaskLabel, { jsonNames: true });

/**
 * Travels with a successful result and does not replace it. The refusing counterpart is
 * UNSAFE_OBJECT_MODIFICATION_NOT_SUPPORTED in TransformationError, which uses the same object
 * types but names its field unsafeObject instead of objectType.
 */
export const TransformationWarning = Proto.createOneof("type", () => [
  {
    type: Proto.constantString("type", "UNSAFE_MODIFICATION", 1, "UNSAFE_MODIFICATION"),
    objectType: Proto.requiredStringEnum("objectType", 1, UnsafeObjectTypeUtil),
  },
]);
export type TransformationWarning = Proto.Infer<typeof TransformationWarning>;

/**
 * Values count up from FACE at 1 to PERSON at 6. Since the warning and the error both encode them,
 * a new member belongs at the end, where it leaves the existing numbers alone.
 */
export enum UnsafeObjectType {
  FACE = 1,
  HAND,
  LEG,
  TEXT,
  FLAG,
  PERSON,
}
export const UnsafeObjectTypeUtil = Proto.createEnumUtil(UnsafeObjectType, { jsonNames: true });

/**
 * Shared by failed creation, cached failure and failed status, each of which adds the failedStep
 * around it. Many variants consist of the type alone, so a message for the user has to be chosen
 * from the type; only UNSPECIFIED brings its own text. The size and resolution limits are optional
 * strings, so wording must work without them and they should not be used as numbers.
 * MEDIA_FORBIDDEN_ERROR may name the style media, the source media, both or neither.
 */
export const TransformationError = Proto.createOneof("type", () => [
  {
    type: Proto.constantString("type", "UNSPECIFIED", 1, "UNSPECIFIED"),
    message: Proto.requiredString("message", 1),
  },
  {
    type: Proto.constantString("type", "IMAGE_TOO_SMALL", 2, "IMAGE_TOO_SMALL"),
    minimumSupportedSize: Proto.optionalString("minimumSupportedSize", 1),
  },
  {
    type: Proto.constantString("type", "IMAGE_TOO_BIG", 3, "IMAGE_TOO_BIG"),
    maximumSupportedSize: Proto.optionalString("maximumSupportedSize", 1),
  },
  {
    type: Proto.constantString("type", "IMAGE_RESOLUTION_TOO_HIGH", 4, "IMAGE_RESOLUTION_TOO_HIGH"),
    maximumSupportedResolution: Proto.optionalString("maximumSupportedResolution", 1),
  },
  { type: Proto.constantString("type", "INPUT_MODERATION", 5, "INPUT_MODERATION") },
  { type: Proto.constantString("type", "OUTPUT_MODERATION", 6, "OUTPUT_MODERATION") },
  { type: Proto.constantString("type", "USAGE_LIMIT_REACHED", 7, "USAGE_LIMIT_REACHED") },
  { type: Proto.constantString("type", "NO_FOREGROUND_FOUND", 8, "NO_FOREGROUND_FOUND") },
  { type: Proto.constantString("type", "NO_DEPTH_FOUND", 9, "NO_DEPTH_FOUND") },
  { type: Proto.constantString("type", "NO_FACES_FOUND", 10, "NO_FACES_FOUND") },
  { type: Proto.constantString("type", "NO_SEGMENTS_FOUND", 11, "NO_SEGMENTS_FOUND") },
  {
    type: Proto.constantString(
      "type",
      "FACE_MODIFICATION_NOT_SUPPORTED",
      12,
      "FACE_MODIFICATION_NOT_SUPPORTED",
    ),
  },
  {
    type: Proto.constantString(
      "type",
      "UNSAFE_OBJECT_MODIFICATION_NOT_SUPPORTED",
      13,
      "UNSAFE_OBJECT_MODIFICATION_NOT_SUPPORTED",
    ),
    unsafeObject: Proto.requiredStringEnum("unsafeObject", 1, UnsafeObjectTypeUtil),
  },
  { type: Proto.constantString("type", "TOO_MANY_JOBS", 14, "TOO_MANY_JOBS") },
  { type: Proto.constantString("type", "TOO_MANY_TRANSFORMATIONS", 15, "TOO_MANY_TRANSFORMATIONS") },
  {
    type: Proto.constantString("type", "MEDIA_FORBIDDEN_ERROR", 16, "MEDIA_FORBIDDEN_ERROR"),
    targetStyleMedia: Proto.optionalObject("targetStyleMedia", 1, MediaVersionRef),
    sourceMedia: Proto.optionalObject("sourceMedia", 2, MediaVersionRef),
  },
]);
export type TransformationError = Proto.Infer<typeof TransformationError>;
