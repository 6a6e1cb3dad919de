// Calls that create, read and change blueprint sets.

import * as Proto from "#base/proto/proto.ts";
import {
  Blueprint,
  BlueprintDestination,
  BlueprintRef,
  BlueprintSet,
  ElementVariableAspects,
} from "./blueprint.ts";

/**
 * The variableAspects object is required although most of its own fields are optional, so the
 * least a caller can send is one with contentUnlocked set. Destination is listed last but has
 * number 7, below the 8 and 9 before it.
 */
export const CreateBlueprintSetRequest = Proto.createMessage(() => ({
  documentId: Proto.requiredString(1),
  extension: Proto.optionalString(2),
  elementPath: Proto.repeatedString(3),
  label: Proto.requiredString(4),
  brandId: Proto.requiredString(5),
  description: Proto.optionalString(6),
  preventDetach: Proto.optionalBoolean(8),
  variableAspects: Proto.requiredObject(9, ElementVariableAspects),
  destination: Proto.requiredObject(7, BlueprintDestination),
}));
export type CreateBlueprintSetRequest = Proto.Infer<typeof CreateBlueprintSetRequest>;

/**
 * Callers must check "type" before reading anything else, since field 1 is the blueprint set in
 * SUCCESS and the error code in ERROR. The version is available twice on success, as
 * defaultBlueprintVersion and inside defaultBlueprint. Field number 2 is unused in the SUCCESS
 * variant.
 */
export const CreateBlueprintSetResponse = Proto.createOneof("type", () => [
  {
    type: Proto.constantString(1, "SUCCESS"),
    blueprintSet: Proto.requiredObject(1, BlueprintSet),
    defaultBlueprintVersion: Proto.requiredInt32(3),
    defaultBlueprintTemplateId: Proto.optionalString(4),
    defaultBlueprint: Proto.requiredObject(5, Blueprint),
  },
  {
    type: Proto.constantString(2, "ERROR"),
    code: Proto.requiredStringEnum(1, CreateBlueprintSetErrorCodeUtil),
    message: Proto.optionalString(2),
  },
]);
export type CreateBlueprintSetResponse = Proto.Infer<typeof CreateBlueprintSetResponse>;

/**
 * Both ways of creating a set report their errors with this enum, so a new code has to be handled
 * by callers of either one. It is declared below its first use, which works because the response
 * builds its variants inside an arrow function.
 */
export const CreateBlueprintSetErrorCodeUtil = Proto.createEnumUtil(6);
export type CreateBlueprintSetErrorCode = Proto.Infer<typeof CreateBlueprintSetErrorCodeUtil>;

/**
 * This request takes a documentBlueprintId where CreateBlueprintSetRequest takes an element path.
 * It has no description, preventDetach or variableAspects, so those cannot be chosen through this
 * call.
 */
export const CreateBlueprintSetFromBlueprintRequest = Proto.createMessage(() => ({
  documentId: Proto.requiredString(1),
  extension: Proto.optionalString(2),
  documentBlueprintId: Proto.requiredString(3),
  label: Proto.requiredString(4),
  brandId: Proto.requiredString(5),
  destination: Proto.requiredObject(6, BlueprintDestination),
}));
export type CreateBlueprintSetFromBlueprintRequest = Proto.Infer<
  typeof CreateBlueprintSetFromBlueprintRequest
>;

/**
 * The SUCCESS variant resembles the one in CreateBlueprintSetResponse but is numbered differently:
 * the version is field 2 here and 3 there, and the blueprint is 3 here and 5 there. The two
 * literals therefore cannot be merged into one shared object without changing the numbers of one
 * message.
 */
export const CreateBlueprintSetFromBlueprintResponse = Proto.createOneof("type", () => [
  {
    type: Proto.constantString(1, "SUCCESS"),
    blueprintSet: Proto.requiredObject(1, BlueprintSet),
    defaultBlueprintVersion: Proto.requiredInt32(2),
    defaultBlueprint: Proto.requiredObject(3, Blueprint),
  },
  {
    type: Proto.constantString(2, "ERROR"),
    code: Proto.requiredStringEnum(1, CreateBlueprintSetErrorCodeUtil),
    message: Proto.optionalString(2),
  },
]);
export type CreateBlueprintSetFromBlueprintResponse = Proto.Infer<
  typeof CreateBlueprintSetFromBlueprintResponse
>;

export const GetBlueprintSetRequest = Proto.createMessage(() => ({
  blueprintSetId: Proto.requiredString(1),
}));
export type GetBlueprintSetRequest = Proto.Infer<typeof GetBlueprintSetRequest>;

/**
 * There is no ERROR variant, unlike in the create and update responses, so a failed lookup cannot
 * be expressed in this message and callers need to handle it elsewhere.
 */
export const GetBlueprintSetResponse = Proto.createMessage(() => ({
  blueprintSet: Proto.requiredObject(1, BlueprintSet),
}));
export type GetBlueprintSetResponse = Proto.Infer<typeof GetBlueprintSetResponse>;

/**
 * Only blueprintId is required, so a caller can send a new label without repeating the
 * description.
 */
export const UpdateBlueprintRequest = Proto.createMessage(() => ({
  blueprintId: Proto.requiredString(1),
  label: Proto.optionalString(2),
  description: Proto.optionalString(3),
  elementPath: Proto.repeatedString(4),
}));
export type UpdateBlueprintRequest = Proto.Infer<typeof UpdateBlueprintRequest>;

/**
 * SUCCESS returns the whole Blueprint, so a caller can replace its copy without a second read.
 */
export const UpdateBlueprintResponse = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "SUCCESS"), blueprint: Proto.requiredObject(1, Blueprint) },
  {
    type: Proto.constantString(2, "ERROR"),
    code: Proto.requiredStringEnum(1, UpdateBlueprintErrorCodeUtil),
    message: Proto.optionalString(2),
  },
]);
export type UpdateBlueprintResponse = Proto.Infer<typeof UpdateBlueprintResponse>;

/**
 * The enum has a single value, yet the response still carries it as a required code, so ERROR has
 * the same shape as in the other calls.
 */
export const UpdateBlueprintErrorCodeUtil = Proto.createEnumUtil(1);
export type UpdateBlueprintErrorCode = Proto.Infer<typeof UpdateBlueprintErrorCodeUtil>;

/**
 * The target is named by editingDocumentId, not by the set's id. BlueprintSet carries a field of
 * that name, so a caller holding a set can take it from there.
 */
export const UpdateBlueprintSetRequest = Proto.createMessage(() => ({
  editingDocumentId: Proto.requiredString(1),
  extension: Proto.optionalString(2),
  label: Proto.optionalString(3),
  description: Proto.optionalString(4),
  preventDetach: Proto.optionalBoolean(5),
}));
export type UpdateBlueprintSetRequest = Proto.Infer<typeof UpdateBlueprintSetRequest>;

/**
 * The separate defaultBlueprintVersion is optional here though required in the create responses.
 * Code that needs a version can read defaultBlueprint.version, which is required.
 */
export const UpdateBlueprintSetResponse = Proto.createOneof("type", () => [
  {
    type: Proto.constantString(1, "SUCCESS"),
    blueprintSet: Proto.requiredObject(1, BlueprintSet),
    defaultBlueprintVersion: Proto.optionalInt32(3),
    defaultBlueprint: Proto.requiredObject(4, Blueprint),
  },
  {
    type: Proto.constantString(2, "ERROR"),
    code: Proto.requiredStringEnum(1, UpdateBlueprintSetErrorCodeUtil),
    message: Proto.optionalString(2),
  },
]);
export type UpdateBlueprintSetResponse = Proto.Infer<typeof UpdateBlueprintSetResponse>;

export const UpdateBlueprintSetErrorCodeUtil = Proto.createEnumUtil(6);
export type UpdateBlueprintSetErrorCode = Proto.Infer<typeof UpdateBlueprintSetErrorCodeUtil>;

export const DeleteBlueprintRequest = Proto.createMessage(() => ({ blueprintId: Proto.requiredString(1) }));
export type DeleteBlueprintRequest = Proto.Infer<typeof DeleteBlueprintRequest>;

/**
 * SUCCESS has no fields, so the caller gets no updated Blueprint back and must read it again to
 * see its deleted or deletionStatus values.
 */
export const DeleteBlueprintResponse = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "SUCCESS") },
  {
    type: Proto.constantString(2, "ERROR"),
    code: Proto.requiredStringEnum(1, DeleteBlueprintErrorCodeUtil),
    message: Proto.optionalString(2),
  },
]);
export type DeleteBlueprintResponse = Proto.Infer<typeof DeleteBlueprintResponse>;

export const DeleteBlueprintErrorCodeUtil = Proto.createEnumUtil(3);
export type DeleteBlueprintErrorCode = Proto.Infer<typeof DeleteBlueprintErrorCodeUtil>;

/**
 * Mode is set through its own call, and Blueprint has no mode field, so the value cannot be read
 * back from that message.
 */
export const SetBlueprintModeRequest = Proto.createMessage(() => ({
  blueprintId: Proto.requiredString(1),
  mode: Proto.requiredStringEnum(2, BlueprintModeUtil),
}));
export type SetBlueprintModeRequest = Proto.Infer<typeof SetBlueprintModeRequest>;

export const SetBlueprintModeResponse = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "SUCCESS") },
  {
    type: Proto.constantString(2, "ERROR"),
    code: Proto.requiredStringEnum(1, SetBlueprintModeErrorCodeUtil),
    message: Proto.optionalString(2),
  },
]);
export type SetBlueprintModeResponse = Proto.Infer<typeof SetBlueprintModeResponse>;

/**
 * This enum passes an offset of 1, which the error code enums in this module do not. Keep it when
 * adding a mode, since dropping it changes how the values are set up.
 */
export const BlueprintModeUtil = Proto.createEnumUtil(2, { offset: 1 });
export type BlueprintMode = Proto.Infer<typeof BlueprintModeUtil>;

export const SetBlueprintModeErrorCodeUtil = Proto.createEnumUtil(4);
export type SetBlueprintModeErrorCode = Proto.Infer<typeof SetBlueprintModeErrorCodeUtil>;

export const RestoreBlueprintRequest = Proto.createMessage(() => ({ blueprintId: Proto.requiredString(1) }));
export type RestoreBlueprintRequest = Proto.Infer<typeof RestoreBlueprintRequest>;

/**
 * As with deletion, success is a bare marker without the restored blueprint. The error codes come
 * from a separate enum, so delete and restore codes must not be compared with each other.
 */
export const RestoreBlueprintResponse = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "SUCCESS") },
  {
    type: Proto.constantString(2, "ERROR"),
    code: Proto.requiredStringEnum(1, RestoreBlueprintErrorCodeUtil),
    message: Proto.optionalString(2),
  },
]);
export type RestoreBlueprintResponse = Proto.Infer<typeof RestoreBlueprintResponse>;

export const RestoreBlueprintErrorCodeUtil = Proto.createEnumUtil(2);
export type RestoreBlueprintErrorCode = Proto.Infer<typeof RestoreBlueprintErrorCodeUtil>;

/**
 * The version may be left out, but includeContent is required, so each caller has to decide
 * whether it wants the content.
 */
export const GetBlueprintRequest = Proto.createMessage(() => ({
  blueprintId: Proto.requiredString(1),
  version: Proto.optionalInt32(2),
  includeContent: Proto.requiredBoolean(3),
}));
export type GetBlueprintRequest = Proto.Infer<typeof GetBlueprintRequest>;

export const GetBlueprintResponse = Proto.createMessage(() => ({
  blueprint: Proto.requiredObject(1, Blueprint),
}));
export type GetBlueprintResponse = Proto.Infer<typeof GetBlueprintResponse>;

/**
 * Each variant looks a blueprint up by a different key, always in field 2. A lookup by template
 * "t1" without content is variant 3 with includeContent false in field 1 and templateId "t1" in
 * field 2. Since field 2 means something else in each variant, the variant must be known before
 * the key can be read.
 */
export const FindBlueprintRequest = Proto.createOneof("type", () => {
  // This is spread into all three variants, so its number 1 must stay clear of the key's number 2.
  const common = { includeContent: Proto.requiredBoolean(1) };
  return [
    { type: Proto.constantString(2, "BY_ID"), ...common, blueprintId: Proto.requiredString(2) },
    { type: Proto.constantString(3, "BY_TEMPLATE_ID"), ...common, templateId: Proto.requiredString(2) },
    {
      type: Proto.constantString(4, "BY_EDITING_DOCUMENT_ID"),
      ...common,
      editingDocumentId: Proto.requiredString(2),
    },
  ];
});
export type FindBlueprintRequest = Proto.Infer<typeof FindBlueprintRequest>;

export const FindBlueprintResponse = Proto.createMessage(() => ({
  blueprint: Proto.requiredObject(1, Blueprint),
}));
export type FindBlueprintResponse = Proto.Infer<typeof FindBlueprintResponse>;

/**
 * Field 1 is a list of plain strings in BY_IDS but a list of BlueprintRef objects in BY_REFS. Only
 * BY_REFS lets the caller ask for particular versions, for example version 3 of one blueprint and
 * version 5 of another.
 */
export const GetBlueprintsRequest = Proto.createOneof("type", () => {
  // The flag is field 3 here but field 1 in FindBlueprintRequest, so the two common objects are
  // not interchangeable.
  const common = { includeContent: Proto.requiredBoolean(3) };
  return [
    { type: Proto.constantString(1, "BY_IDS"), ...common, blueprintIds: Proto.repeatedString(1) },
    {
      type: Proto.constantString(2, "BY_REFS"),
      ...common,
      blueprintRefs: Proto.repeatedObject(1, BlueprintRef),
    },
  ];
});
export type GetBlueprintsRequest = Proto.Infer<typeof GetBlueprintsRequest>;

/**
 * Nothing in the message ties a result to its place in the request or reports an id that was not
 * found. Callers should match results by blueprintId, and by version as well when they asked by
 * reference.
 */
export const GetBlueprintsResponse = Proto.createMessage(() => ({
  blueprints: Proto.repeatedObject(1, Blueprint),
}));
export type GetBlueprintsResponse = Proto.Infer<typeof GetBlueprintsResponse>;
