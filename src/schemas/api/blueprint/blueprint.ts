// Reusable pieces of design, kept in versioned sets.

import * as Proto from "#base/proto/proto.ts";
import { FontFamilyRef } from "../font/font_catalog.ts";
import { MediaRef } from "../media/media_files.ts";

/**
 * An id together with a version pins one exact state of a blueprint. The builders here take the
 * property name as well as the number, so renaming a property means changing both.
 */
export const BlueprintRef = Proto.createMessage(() => ({
  id: Proto.requiredString("id", 1),
  version: Proto.requiredInt32("version", 2),
}));
export type BlueprintRef = Proto.Infer<typeof BlueprintRef>;

/**
 * The set names its default blueprint but holds no list of members. The link runs the other way,
 * through blueprintSetId in BlueprintMetadata.
 */
export const BlueprintSet = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  userId: Proto.requiredString(2),
  brandId: Proto.requiredString(3),
  createdDate: Proto.requiredInt64(4),
  modifiedDate: Proto.optionalInt64(5),
  defaultBlueprintId: Proto.requiredString(6),
  editingDocumentId: Proto.requiredString(7),
  deleted: Proto.requiredBoolean(8),
  deletionStatus: Proto.optionalStringEnum(9, BlueprintDeletionStatusUtil),
}));
export type BlueprintSet = Proto.Infer<typeof BlueprintSet>;

/**
 * Both BlueprintSet and Blueprint use this enum, so a change to it reaches both messages.
 */
export const BlueprintDeletionStatusUtil = Proto.createEnumUtil(5);
export type BlueprintDeletionStatus = Proto.Infer<typeof BlueprintDeletionStatusUtil>;

/**
 * Content is optional, and the read requests have an includeContent flag, so code must cope with a
 * blueprint that lacks it. Property order is not number order: preventDetach is 7 and content
 * after it is 6.
 */
export const Blueprint = Proto.createMessage(() => ({
  blueprintId: Proto.requiredString(1),
  version: Proto.requiredInt32(2),
  metadata: Proto.requiredObject(3, BlueprintMetadata),
  editingDocumentId: Proto.requiredString(4),
  deleted: Proto.optionalBoolean(5),
  preventDetach: Proto.optionalBoolean(7),
  content: Proto.optionalObject(6, BlueprintContent),
  deletionStatus: Proto.optionalStringEnum(8, BlueprintDeletionStatusUtil),
}));
export type Blueprint = Proto.Infer<typeof Blueprint>;

export const BlueprintMetadata = Proto.createMessage(() => ({
  templateId: Proto.requiredString(1),
  elementPath: Proto.repeatedString(2),
  blueprintSetId: Proto.requiredString(3),
  label: Proto.requiredString(4),
  description: Proto.optionalString(5),
}));
export type BlueprintMetadata = Proto.Infer<typeof BlueprintMetadata>;

/**
 * Content is given by URL, not inline. The resourceRefs object is required even when its lists are
 * empty.
 */
export const BlueprintContent = Proto.createMessage(() => ({
  url: Proto.requiredString(1),
  resourceRefs: Proto.requiredObject(2, BlueprintContentResources),
}));
export type BlueprintContent = Proto.Infer<typeof BlueprintContent>;

export const BlueprintContentResources = Proto.createMessage(() => ({
  fonts: Proto.repeatedObject(1, FontFamilyRef),
  media: Proto.repeatedObject(2, MediaRef),
  videos: Proto.repeatedString(3),
  embeds: Proto.repeatedString(5),
}));
export type BlueprintContentResources = Proto.Infer<typeof BlueprintContentResources>;

/**
 * Variant numbers and field numbers are counted separately: BRAND_KIT is variant 1 and its
 * brandKitId is also field 1, while FOLDER is variant 2 with folderId as field 1.
 */
export const BlueprintDestination = Proto.createOneof("type", () => [
  {
    type: Proto.constantString(1, "BRAND_KIT"),
    brandKitId: Proto.requiredString(1),
    ingredientGroupId: Proto.requiredString(2),
  },
  { type: Proto.constantString(2, "FOLDER"), folderId: Proto.requiredString(1) },
]);
export type BlueprintDestination = Proto.Infer<typeof BlueprintDestination>;

/**
 * Only contentUnlocked is a boolean. The other aspects are optional objects, so they are read by
 * presence.
 */
export const ElementVariableAspects = Proto.createMessage(() => ({
  contentUnlocked: Proto.requiredBoolean(1),
  textContentUnlocked: Proto.optionalObject(5, AspectUnlocked),
  textFormattingUnlocked: Proto.optionalObject(2, AspectUnlocked),
  colorUnlocked: Proto.optionalObject(3, AspectUnlocked),
  pathFillColorUnlocked: Proto.optionalObject(7, AspectUnlocked),
  mediaUnlocked: Proto.optionalObject(6, AspectUnlocked),
  effectsUnlocked: Proto.optionalObject(4, AspectUnlocked),
}));
export type ElementVariableAspects = Proto.Infer<typeof ElementVariableAspects>;

/**
 * With no fields, presence is the whole message: colorUnlocked set to an empty object says
 * something that leaving it out does not.
 */
export const AspectUnlocked = Proto.createMessage(() => ({}));
export type AspectUnlocked = Proto.Infer<typeof AspectUnlocked>;
