// Calls that save, read and synchronise edited media.

import * as Proto from "#base/proto/proto.ts";
import {
  IdempotentOutputReference,
  MaskSelection,
  MediaTransformationsData,
  TransformationOutputReference,
} from "./mask.ts";
import { MediaTransformation, MediaVersionRef } from "./transformation.ts";

/**
 * Defines the messages exchanged when edited media is saved, processed in bulk, looked up or
 * synchronised, building on the edit and mask schemas it imports. A save sends one media reference
 * with its list of transformations, while a bulk request sends many such operations and gets back
 * an identifier with which their statuses are then requested. Mask selections work in a similar
 * way: creating one yields a maskId that a later request uses to fetch it. Access contexts and
 * idempotency owners are small shared messages nested in these requests. Field numbers do not
 * follow the written order, so a new field needs an unused number, not the next one in the list.
 */
export const SaveTransformedMediaRequest = Proto.createMessage(() => ({
  mediaRef: Proto.requiredObject("mediaRef", 1, MediaVersionRef),
  transformations: Proto.repeatedObject("transformations", 2, MediaTransformation),
  idempotencyOwner: Proto.optionalObject("idempotencyOwner", 12, IdempotencyOwner),
  idempotentRecordsToSave: Proto.repeatedObject("idempotentRecordsToSave", 10, TransformationOutputReference),
  mode: Proto.requiredStringEnum("mode", 3, TransformedMediaSaveModeUtil),
  folderId: Proto.optionalString("folderId", 4),
  mediaTitle: Proto.requiredString("mediaTitle", 5),
  accessContext: Proto.optionalObject("accessContext", 8, TransformationAccessContext),
  componentMediaAccess: Proto.repeatedObject("componentMediaAccess", 11, ComponentMediaAccess),
  documentAccess: Proto.repeatedObject("documentAccess", 13, TransformationDocumentAccess),
}));
export type SaveTransformedMediaRequest = Proto.Infer<typeof SaveTransformedMediaRequest>;

/**
 * Counts up from the written 1, so SAVE_AS is 2 and UNLISTED is 3; append new modes to keep those
 * values. A save must name its mode, as the schema has no default for it.
 */
export enum TransformedMediaSaveMode {
  SAVE = 1,
  SAVE_AS,
  UNLISTED,
}
/**
 * Sits below the enum because the call reads it at module load. The save request above refers to
 * it from within an arrow function and so does not depend on this order.
 */
export const TransformedMediaSaveModeUtil = Proto.createEnumUtil(TransformedMediaSaveMode, {
  jsonNames: true,
});

/**
 * One folder applies to the whole batch and is required, whereas a single save may leave its
 * folderId out. Titles are set per operation.
 */
export const BulkTransformationRequest = Proto.createMessage(() => ({
  operations: Proto.repeatedObject("operations", 1, BulkTransformationOperation),
  folderId: Proto.requiredString("folderId", 2),
}));
export type BulkTransformationRequest = Proto.Infer<typeof BulkTransformationRequest>;

/**
 * Returns only the identifier of the batch, with no results. Pass it on in
 * BulkTransformationStatusRequest to learn how the operations fared.
 */
export const BulkTransformationResponse = Proto.createMessage(() => ({
  bulkTransformationId: Proto.requiredString("bulkTransformationId", 1),
}));
export type BulkTransformationResponse = Proto.Infer<typeof BulkTransformationResponse>;

/**
 * Holds what one item of a batch needs: source, title and edits. It has no mode, access context or
 * idempotency fields, unlike the single save.
 */
export const BulkTransformationOperation = Proto.createMessage(() => ({
  mediaRef: Proto.requiredObject("mediaRef", 1, MediaVersionRef),
  mediaTitle: Proto.requiredString("mediaTitle", 2),
  transformations: Proto.repeatedObject("transformations", 3, MediaTransformation),
}));
export type BulkTransformationOperation = Proto.Infer<typeof BulkTransformationOperation>;

export const BulkTransformationStatusRequest = Proto.createMessage(() => ({
  bulkTransformationId: Proto.requiredString("bulkTransformationId", 1),
}));
export type BulkTransformationStatusRequest = Proto.Infer<typeof BulkTransformationStatusRequest>;

/**
 * Reports per operation, without an overall status, so a caller who wants to know whether the
 * batch is finished has to look through the list for PENDING entries.
 */
export const BulkTransformationStatusResponse = Proto.createMessage(() => ({
  operationStatuses: Proto.repeatedObject("operationStatuses", 1, BulkTransformationOperationStatus),
}));
export type BulkTransformationStatusResponse = Proto.Infer<typeof BulkTransformationStatusResponse>;

/**
 * Repeats the source, title and transformations of the operation, so an entry can be read without
 * the original request. The schema does not tie errorMessage to FAILED or outputMediaId to
 * SUCCEEDED; both are optional, so check that they are present whatever the status is.
 */
export const BulkTransformationOperationStatus = Proto.createMessage(() => ({
  mediaRef: Proto.requiredObject("mediaRef", 1, MediaVersionRef),
  status: Proto.requiredStringEnum("status", 2, BulkTransformationStatusUtil),
  operationId: Proto.requiredString("operationId", 3),
  errorMessage: Proto.optionalString("errorMessage", 4),
  outputMediaId: Proto.optionalString("outputMediaId", 5),
  mediaTitle: Proto.requiredString("mediaTitle", 6),
  transformations: Proto.repeatedObject("transformations", 7, MediaTransformation),
}));
export type BulkTransformationOperationStatus = Proto.Infer<typeof BulkTransformationOperationStatus>;

/**
 * PENDING is 1, SUCCEEDED 2 and FAILED 3. No member is 0, so a 0 never stands for a status.
 */
export enum BulkTransformationStatus {
  PENDING = 1,
  SUCCEEDED,
  FAILED,
}
export const BulkTransformationStatusUtil = Proto.createEnumUtil(BulkTransformationStatus, {
  jsonNames: true,
});

/**
 * Both parts are required, so a token cannot be sent here without its document. Whether the
 * context itself is needed depends on the holder: it is optional in a save and in
 * IdempotencyOwner, but required in ComponentMediaAccess.
 */
export const TransformationAccessContext = Proto.createMessage(() => ({
  sourceMediaAccessToken: Proto.requiredString(1),
  documentId: Proto.requiredString(2),
}));
export type TransformationAccessContext = Proto.Infer<typeof TransformationAccessContext>;

/**
 * Pairs one media version with the context for reaching it. A save takes a list of these, so
 * different components can carry different tokens.
 */
export const ComponentMediaAccess = Proto.createMessage(() => ({
  media: Proto.requiredObject(1, MediaVersionRef),
  accessContext: Proto.requiredObject(2, TransformationAccessContext),
}));
export type ComponentMediaAccess = Proto.Infer<typeof ComponentMediaAccess>;

export const TransformationDocumentAccess = Proto.createMessage(() => ({
  documentId: Proto.requiredString(1),
  documentExtension: Proto.requiredString(2),
}));
export type TransformationDocumentAccess = Proto.Infer<typeof TransformationDocumentAccess>;

/**
 * Names the media version that idempotent records belong to. It is used both when saving and in
 * IdempotentOutputReferenceSet, so the two sides describe an owner in the same form.
 */
export const IdempotencyOwner = Proto.createMessage(() => ({
  owningMedia: Proto.requiredObject("owningMedia", 1, MediaVersionRef),
  accessContext: Proto.optionalObject("accessContext", 2, TransformationAccessContext),
}));
export type IdempotencyOwner = Proto.Infer<typeof IdempotencyOwner>;

/**
 * States the owner once for the whole list of references instead of repeating it in each entry.
 */
export const IdempotentOutputReferenceSet = Proto.createMessage(() => ({
  idempotentReferencesOwner: Proto.requiredObject("idempotentReferencesOwner", 1, IdempotencyOwner),
  idempotentOutputReferences: Proto.repeatedObject(
    "idempotentOutputReferences",
    2,
    IdempotentOutputReference,
  ),
}));
export type IdempotentOutputReferenceSet = Proto.Infer<typeof IdempotentOutputReferenceSet>;

export const GetTransformationsDataRequest = Proto.createMessage(() => ({
  mediaId: Proto.requiredString("mediaId", 1),
}));
export type GetTransformationsDataRequest = Proto.Infer<typeof GetTransformationsDataRequest>;

/**
 * The data is optional, so a reply can arrive without any and callers must handle that. Its field
 * number is 2, not 1.
 */
export const GetTransformationsDataResponse = Proto.createMessage(() => ({
  transformationsData: Proto.optionalObject("transformationsData", 2, MediaTransformationsData),
}));
export type GetTransformationsDataResponse = Proto.Infer<typeof GetTransformationsDataResponse>;

export const TransformedMediaIdRequest = Proto.createMessage(() => ({
  mediaId: Proto.requiredString("mediaId", 1),
}));
export type TransformedMediaIdRequest = Proto.Infer<typeof TransformedMediaIdRequest>;

/**
 * The mask is sent in full once; the response gives a maskId that stands for it afterwards. The
 * token is a bare optional string here, not a TransformationAccessContext, so no document has to
 * be named.
 */
export const CreateMaskSelectionRequest = Proto.createMessage(() => ({
  sourceMedia: Proto.requiredObject("sourceMedia", 1, MediaVersionRef),
  sourceMediaAccessToken: Proto.optionalString("sourceMediaAccessToken", 2),
  mask: Proto.requiredObject("mask", 3, MaskSelection),
}));
export type CreateMaskSelectionRequest = Proto.Infer<typeof CreateMaskSelectionRequest>;

export const CreateMaskSelectionResponse = Proto.createMessage(() => ({
  maskId: Proto.requiredString("maskId", 1),
}));
export type CreateMaskSelectionResponse = Proto.Infer<typeof CreateMaskSelectionResponse>;

export const GetMaskSelectionRequest = Proto.createMessage(() => ({
  maskId: Proto.requiredString("maskId", 1),
  sourceMediaAccessToken: Proto.optionalString("sourceMediaAccessToken", 2),
}));
export type GetMaskSelectionRequest = Proto.Infer<typeof GetMaskSelectionRequest>;

/**
 * The mask is required, so a reply of this form has no way to say that nothing was found.
 */
export const GetMaskSelectionResponse = Proto.createMessage(() => ({
  mask: Proto.requiredObject("mask", 1, MaskSelection),
}));
export type GetMaskSelectionResponse = Proto.Infer<typeof GetMaskSelectionResponse>;

export const SyncTransformationRequest = Proto.createOneof("type", () => {
  // Fields meant for every case of the union, kept in one place. They take numbers 3 and 4, so a
  // case that spreads them must not use those numbers for its own fields.
  const common = {
    toMedia: Proto.requiredObject(3, MediaVersionRef),
    toMediaParent: Proto.optionalObject(4, MediaVersionRef),
  };
  // The spread comes before fromMedia, so a case field with the same name as a shared one would
  // replace it. With the shared fields, this case uses 1, 3 and 4; the 1 beside the type string
  // numbers the case and does not clash with fromMedia.
  return [
    {
      type: Proto.constantString(1, "SYNC_TRANSFORMATION_FROM_EXISTING_MEDIA_REQUEST"),
      ...common,
      fromMedia: Proto.requiredObject(1, MediaVersionRef),
    },
  ];
});
export type SyncTransformationRequest = Proto.Infer<typeof SyncTransformationRequest>;

export const ComponentMediaRefList = Proto.createMessage(() => ({
  componentMediaRefs: Proto.repeatedObject(1, MediaVersionRef),
}));
export type ComponentMediaRefList = Proto.Infer<typeof ComponentMediaRefList>;

/**
 * Each side has its own optional token, so either media can be given with or without one, but the
 * linking document must be named.
 */
export const DerivedMediaLink = Proto.createMessage(() => ({
  sourceMedia: Proto.requiredObject("sourceMedia", 1, MediaVersionRef),
  sourceMediaAccessToken: Proto.optionalString("sourceMediaAccessToken", 2),
  derivedMedia: Proto.requiredObject("derivedMedia", 3, MediaVersionRef),
  derivedMediaAccessToken: Proto.optionalString("derivedMediaAccessToken", 4),
  documentId: Proto.requiredString("documentId", 5),
}));
export type DerivedMediaLink = Proto.Infer<typeof DerivedMediaLink>;

export const TransformedMediaPair = Proto.createMessage(() => ({
  originalMedia: Proto.requiredObject("originalMedia", 1, MediaVersionRef),
  transformedMedia: Proto.requiredObject("transformedMedia", 2, MediaVersionRef),
}));
export type TransformedMediaPair = Proto.Infer<typeof TransformedMediaPair>;

/**
 * The parentheses around the braces matter: without them the arrow function would have an empty
 * body and return undefined instead of an empty field list.
 */
export const TransformedMediaPairAck = Proto.createMessage(() => ({}));
export type TransformedMediaPairAck = Proto.Infer<typeof TransformedMediaPairAck>;

export const OwningMediaRef = Proto.createMessage(() => ({
  owningMediaId: Proto.requiredString("owningMediaId", 1),
}));
export type OwningMediaRef = Proto.Infer<typeof OwningMediaRef>;

/**
 * Also has no fields, yet stays a separate message from TransformedMediaPairAck, so either can
 * gain fields without affecting the other.
 */
export const OwningMediaAck = Proto.createMessage(() => ({}));
export type OwningMediaAck = Proto.Infer<typeof OwningMediaAck>;
