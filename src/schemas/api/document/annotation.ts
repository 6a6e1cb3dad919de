// Annotations on content, and the calls that write and read them.

import * as Proto from "#base/proto/proto.ts";

/**
 * The field lists in this module are functions because they name formats that are declared further
 * down, here AnnotationRef, AnnotationAttachment and BrandVisibilityContext. Built while the
 * module loads, the list would read those constants before they are initialized and throw. The
 * data is a plain string whose inner format isn't described here.
 */
export const ContentAnnotation = Proto.createMessage(() => ({
  ref: Proto.requiredObject(1, AnnotationRef),
  data: Proto.requiredString(2),
  attachments: Proto.repeatedObject(3, AnnotationAttachment),
  lastModified: Proto.requiredInt64(4),
  context: Proto.optionalObject(5, BrandVisibilityContext),
}));
export type ContentAnnotation = Proto.Infer<typeof ContentAnnotation>;

/**
 * Provenance is part of the full reference. The lookups below leave it out and say with a read
 * mode which one they mean.
 */
export const AnnotationRef = Proto.createMessage(() => ({
  domain: Proto.requiredString(1),
  domainId: Proto.requiredString(2),
  annotationId: Proto.requiredString(3),
  provenance: Proto.requiredString(4),
}));
export type AnnotationRef = Proto.Infer<typeof AnnotationRef>;

export const AnnotationAttachment = Proto.createMessage(() => ({
  key: Proto.requiredString(1),
  storedFileUrl: Proto.requiredString(2),
}));
export type AnnotationAttachment = Proto.Infer<typeof AnnotationAttachment>;

/**
 * Has the same fields and numbers as FindAnnotationsResponse, but is a format of its own, so a
 * change to one doesn't reach the other.
 */
export const AnnotationData = Proto.createMessage(() => ({
  annotations: Proto.repeatedObject(1, ContentAnnotation),
  continuation: Proto.optionalString(2),
}));
export type AnnotationData = Proto.Infer<typeof AnnotationData>;

/**
 * ENUMERATION is the one case without an annotationId, so code has to check the type before it
 * reads that field. EXACT alone also takes a provenance, as in type "EXACT", annotationId "a",
 * provenance "p".
 */
export const AnnotationSelector = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "DEFAULT"), annotationId: Proto.requiredString(25) },
  {
    type: Proto.constantString(2, "EXACT"),
    annotationId: Proto.requiredString(25),
    provenance: Proto.requiredString(26),
  },
  { type: Proto.constantString(3, "LATEST"), annotationId: Proto.requiredString(25) },
  { type: Proto.constantString(4, "ACTIVE"), annotationId: Proto.requiredString(25) },
  { type: Proto.constantString(5, "ENUMERATION") },
]);
export type AnnotationSelector = Proto.Infer<typeof AnnotationSelector>;

/**
 * Every field is optional, so an empty context is valid and differs from leaving the context out.
 */
export const BrandVisibilityContext = Proto.createMessage(() => ({
  brand: Proto.optionalString(1),
  visibility: Proto.optionalStringEnum(2, BrandVisibilityUtil),
  process: Proto.optionalStringEnum(3, BrandProcessKindUtil),
}));
export type BrandVisibilityContext = Proto.Infer<typeof BrandVisibilityContext>;

/**
 * Built from a bare number instead of an enum, so its values have no names in this module. The
 * same goes for BrandProcessKindUtil.
 */
export const BrandVisibilityUtil = Proto.createEnumUtil(2);
export type BrandVisibility = Proto.Infer<typeof BrandVisibilityUtil>;

export const BrandProcessKindUtil = Proto.createEnumUtil(2);
export type BrandProcessKind = Proto.Infer<typeof BrandProcessKindUtil>;

/**
 * The brand is number 4 although it stands second, so the numbers don't follow the lines. This
 * top-level brand is separate from the one inside context, and nothing here keeps the two in step.
 */
export const AnnotationWriteRequest = Proto.createMessage(() => ({
  ref: Proto.requiredObject(1, AnnotationRef),
  brand: Proto.optionalString(4),
  data: Proto.requiredString(2),
  attachments: Proto.repeatedObject(3, AnnotationAttachment),
  context: Proto.optionalObject(5, BrandVisibilityContext),
}));
export type AnnotationWriteRequest = Proto.Infer<typeof AnnotationWriteRequest>;

/**
 * Empty, so a writer that needs the new lastModified has to read the annotation again.
 */
export const AnnotationWriteResponse = Proto.createMessage(() => ({}));
export type AnnotationWriteResponse = Proto.Infer<typeof AnnotationWriteResponse>;

/**
 * The entries are complete write requests with their own ref, brand and context, so one batch can
 * span several domains.
 */
export const AnnotationBatchWriteRequest = Proto.createMessage(() => ({
  requests: Proto.repeatedObject(1, AnnotationWriteRequest),
}));
export type AnnotationBatchWriteRequest = Proto.Infer<typeof AnnotationBatchWriteRequest>;

/**
 * Has no room for a result per entry, so it can't tell which of the writes took effect.
 */
export const AnnotationBatchWriteResponse = Proto.createMessage(() => ({}));
export type AnnotationBatchWriteResponse = Proto.Infer<typeof AnnotationBatchWriteResponse>;

/**
 * Repeats the fields and numbers of AnnotationWriteRequest. A field that both calls need has to be
 * added in both places.
 */
export const AnnotationPutRequest = Proto.createMessage(() => ({
  ref: Proto.requiredObject(1, AnnotationRef),
  brand: Proto.optionalString(4),
  data: Proto.requiredString(2),
  attachments: Proto.repeatedObject(3, AnnotationAttachment),
  context: Proto.optionalObject(5, BrandVisibilityContext),
}));
export type AnnotationPutRequest = Proto.Infer<typeof AnnotationPutRequest>;

export const AnnotationPutResponse = Proto.createMessage(() => ({}));
export type AnnotationPutResponse = Proto.Infer<typeof AnnotationPutResponse>;

/**
 * Names the annotation without its provenance. With a mode of type "EXACT" and a provenance, it
 * gives the same four values as an AnnotationRef. The mode may be left out, and this declaration
 * sets no fallback for that.
 */
export const GetAnnotationRequest = Proto.createMessage(() => ({
  domain: Proto.requiredString(1),
  domainId: Proto.requiredString(2),
  annotationId: Proto.requiredString(3),
  mode: Proto.optionalObject(4, AnnotationReadMode),
  urlVisibility: Proto.optionalStringEnum(18, AnnotationUrlVisibilityUtil),
}));
export type GetAnnotationRequest = Proto.Infer<typeof GetAnnotationRequest>;

/**
 * The numbers of the cases differ from those in AnnotationSelector, where EXACT is 2, LATEST 3 and
 * ACTIVE 4, so the two unions aren't interchangeable despite the shared names.
 */
export const AnnotationReadMode = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "EXACT"), provenance: Proto.requiredString(4) },
  { type: Proto.constantString(2, "LATEST") },
  { type: Proto.constantString(3, "ACTIVE") },
]);
export type AnnotationReadMode = Proto.Infer<typeof AnnotationReadMode>;

/**
 * The annotation is required, so this message has no form for one that wasn't found.
 */
export const GetAnnotationResponse = Proto.createMessage(() => ({
  annotation: Proto.requiredObject(1, ContentAnnotation),
}));
export type GetAnnotationResponse = Proto.Infer<typeof GetAnnotationResponse>;

/**
 * The number of a case is independent of its field numbers: REFS is 1 and so is its refs field,
 * and DOMAIN_ID is 2 and so is its domainId.
 */
export const FindAnnotationsRequest = Proto.createOneof("type", () => {
  // Spread into both cases so that they agree on the number, 20, which stays clear of the fields
  // that belong to one case.
  const common = { urlVisibility: Proto.optionalStringEnum(20, AnnotationUrlVisibilityUtil) };
  return [
    { type: Proto.constantString(1, "REFS"), ...common, refs: Proto.repeatedObject(1, AnnotationLookup) },
    {
      type: Proto.constantString(2, "DOMAIN_ID"),
      ...common,
      domain: Proto.requiredString(1),
      domainId: Proto.requiredString(2),
      continuation: Proto.optionalString(3),
      limit: Proto.optionalInt32(4),
    },
  ];
});
export type FindAnnotationsRequest = Proto.Infer<typeof FindAnnotationsRequest>;

/**
 * The continuation can be handed back only in a DOMAIN_ID request, since the REFS case has no
 * field for it.
 */
export const FindAnnotationsResponse = Proto.createMessage(() => ({
  annotations: Proto.repeatedObject(1, ContentAnnotation),
  continuation: Proto.optionalString(2),
}));
export type FindAnnotationsResponse = Proto.Infer<typeof FindAnnotationsResponse>;

/**
 * Matches GetAnnotationRequest without urlVisibility, which FindAnnotationsRequest states once for
 * its whole list. Each entry has its own mode, so one request can mix exact and latest reads.
 */
export const AnnotationLookup = Proto.createMessage(() => ({
  domain: Proto.requiredString(1),
  domainId: Proto.requiredString(2),
  annotationId: Proto.requiredString(3),
  mode: Proto.optionalObject(4, AnnotationReadMode),
}));
export type AnnotationLookup = Proto.Infer<typeof AnnotationLookup>;

/**
 * The field called type holds a whole AnnotationUpdate, whose own discriminator is also called
 * type. A reader thus tests request.type.type for "ACTIVE_PROVENANCE".
 */
export const UpdateAnnotationRequest = Proto.createMessage(() => ({
  domain: Proto.requiredString(1),
  domainId: Proto.requiredString(2),
  annotationId: Proto.requiredString(3),
  type: Proto.requiredObject(4, AnnotationUpdate),
}));
export type UpdateAnnotationRequest = Proto.Infer<typeof UpdateAnnotationRequest>;

/**
 * A union with a single case, so another kind of update can be added without changing the request.
 * The provenance is optional, and code must handle an update that names none.
 */
export const AnnotationUpdate = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "ACTIVE_PROVENANCE"), provenance: Proto.optionalString(1) },
]);
export type AnnotationUpdate = Proto.Infer<typeof AnnotationUpdate>;

export const UpdateAnnotationResponse = Proto.createMessage(() => ({}));
export type UpdateAnnotationResponse = Proto.Infer<typeof UpdateAnnotationResponse>;

/**
 * Takes the full reference, so the caller must know the provenance and can't ask for the latest or
 * active one.
 */
export const AnnotationRefRequest = Proto.createMessage(() => ({
  ref: Proto.requiredObject(1, AnnotationRef),
}));
export type AnnotationRefRequest = Proto.Infer<typeof AnnotationRefRequest>;

export const AnnotationRefResponse = Proto.createMessage(() => ({}));
export type AnnotationRefResponse = Proto.Infer<typeof AnnotationRefResponse>;

/**
 * Declared last although requests above refer to it, which works because their field lists run
 * after the module has loaded. It states its numbers, 0 and 1, where the brand enums leave them
 * out.
 */
export const AnnotationUrlVisibilityUtil = Proto.createEnumUtil(2, { numbers: [0, 1] });
export type AnnotationUrlVisibility = Proto.Infer<typeof AnnotationUrlVisibilityUtil>;
