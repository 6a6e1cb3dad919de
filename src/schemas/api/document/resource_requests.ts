// Background jobs, resource listings and subscriptions of a design.

import * as Proto from "#base/proto/proto.ts";
import { DocumentActionUtil } from "../access/access_level.ts";
import { BlueprintRef } from "../blueprint/blueprint.ts";
import { SideChannel } from "../common/references.ts";
import { ResourceAccessToken } from "../media/audio_files.ts";
import { MediaRef } from "../media/media_files.ts";
import { AccessTokenOption, DocumentContentRef } from "./document_requests.ts";
import {
  AudioRef,
  AudioResourceEntry,
  BlueprintResourceEntry,
  CodeletRef,
  CodeletResourceEntry,
  DocumentResourceRefs,
  EmbedResourceEntry,
  FontResourceEntry,
  FontResourceRef,
  MediaResourceEntry,
  MotionGraphicRef,
  MotionGraphicResourceEntry,
  ResourceOrigin,
  SceneRef,
  SceneResourceEntry,
  VideoRef,
  VideoResourceEntry,
} from "./document_resources.ts";

/**
 * Declares the messages for background jobs on a design, for listing and checking the resources it
 * uses, for subscriptions to it, and for a brand's data jurisdictions. Resource calls build on the
 * shared references and entries: listing requests choose kinds by flags, and access requests name
 * exact resources. Newer-style calls reuse DocumentContentRef or AccessTokenOption to identify the
 * design or token, while others take a plain doc string. Several responses are empty messages, so
 * they carry no result beyond the reply itself.
 */
export const DocumentJobRequest = Proto.createMessage(() => ({
  doc: Proto.requiredString("doc", 1),
  extension: Proto.optionalString("extension", 5),
  priority: Proto.requiredStringEnum("priority", 3, DocumentJobPriorityUtil),
  force: Proto.optionalBoolean("force", 4),
  sideChannel: Proto.optionalObject("sideChannel", 6, SideChannel),
  brandId: Proto.optionalString("brandId", 7),
}));
export type DocumentJobRequest = Proto.Infer<typeof DocumentJobRequest>;

/**
 * Only LOW is given a value, so MEDIUM becomes 2. Add new members at the end, since one placed
 * between them would renumber MEDIUM.
 */
export enum DocumentJobPriority {
  LOW = 1,
  MEDIUM,
}
export const DocumentJobPriorityUtil = Proto.createEnumUtil(DocumentJobPriority, { jsonNames: true });

/**
 * Has no fields, so the caller gets neither a job id nor an outcome from this reply.
 */
export const DocumentJobResponse = Proto.createMessage(() => ({}));
export type DocumentJobResponse = Proto.Infer<typeof DocumentJobResponse>;

/**
 * Version is required here, unlike in the resource listing below. Media is an optional plain
 * string and not a MediaRef, so it can't carry a reference object.
 */
export const DocumentVersionMediaRequest = Proto.createMessage(() => ({
  doc: Proto.requiredString("doc", 1),
  version: Proto.requiredInt32("version", 2),
  media: Proto.optionalString("media", 3),
  sideChannel: Proto.optionalObject("sideChannel", 4, SideChannel),
  brandId: Proto.optionalString("brandId", 5),
}));
export type DocumentVersionMediaRequest = Proto.Infer<typeof DocumentVersionMediaRequest>;

export const DocumentVersionMediaResponse = Proto.createMessage(() => ({}));
export type DocumentVersionMediaResponse = Proto.Infer<typeof DocumentVersionMediaResponse>;

export const DocumentServiceEmptyMessage = Proto.createMessage(() => ({}));
export type DocumentServiceEmptyMessage = Proto.Infer<typeof DocumentServiceEmptyMessage>;

/**
 * Each resource kind appears twice, as a required include flag and as a list of specific
 * references, so a new kind needs both. The numbers are scattered because they don't follow
 * declaration order, but 1 to 29 are all taken, which makes 30 the next one after them. In limit,
 * 7 is the field number and 100 a further argument.
 */
export const ListDocumentResourcesRequest = Proto.createMessage(() => ({
  doc: Proto.requiredString("doc", 1),
  extension: Proto.optionalString("extension", 17),
  version: Proto.optionalInt32("version", 2),
  revision: Proto.optionalInt32("revision", 18),
  pages: Proto.repeatedInt32("pages", 3),
  urlVisibility: Proto.optionalStringEnum("urlVisibility", 23, ResourceUrlVisibilityUtil),
  includeFonts: Proto.requiredBoolean("includeFonts", 4),
  includeMedia: Proto.requiredBoolean("includeMedia", 5),
  includeVideos: Proto.requiredBoolean("includeVideos", 8),
  includeAudio: Proto.requiredBoolean("includeAudio", 9),
  includeEmbeds: Proto.requiredBoolean("includeEmbeds", 15),
  includeCodelets: Proto.requiredBoolean("includeCodelets", 27),
  includeScenes: Proto.requiredBoolean("includeScenes", 19),
  includeMotionGraphics: Proto.requiredBoolean("includeMotionGraphics", 25),
  includeBlueprints: Proto.requiredBoolean("includeBlueprints", 20),
  includeOrphaned: Proto.requiredBoolean("includeOrphaned", 14),
  fonts: Proto.repeatedObject("fonts", 10, FontResourceRef),
  media: Proto.repeatedObject("media", 11, MediaRef),
  videos: Proto.repeatedObject("videos", 12, VideoRef),
  audio: Proto.repeatedObject("audio", 13, AudioRef),
  embeds: Proto.repeatedString("embeds", 16),
  codelets: Proto.repeatedObject("codelets", 28, CodeletRef),
  scenes: Proto.repeatedObject("scenes", 21, SceneRef),
  motionGraphics: Proto.repeatedObject("motionGraphics", 26, MotionGraphicRef),
  blueprints: Proto.repeatedObject("blueprints", 22, BlueprintRef),
  continuation: Proto.optionalString("continuation", 6),
  limit: Proto.requiredInt32("limit", 7, 100),
  sideChannel: Proto.optionalObject("sideChannel", 24, SideChannel),
  brandId: Proto.optionalString("brandId", 29),
}));
export type ListDocumentResourcesRequest = Proto.Infer<typeof ListDocumentResourcesRequest>;

/**
 * The explicit numbers start at 0, so a check that treats zero as "not set" would lose the first
 * value. Absence is expressed by the optional field that uses this enum.
 */
export const ResourceUrlVisibilityUtil = Proto.createEnumUtil(2, { numbers: [0, 1] });
export type ResourceUrlVisibility = Proto.Infer<typeof ResourceUrlVisibilityUtil>;

/**
 * Differs from ListDocumentResourcesRequest in that the flags are grouped in one object and there
 * are no lists of specific references. The design, version and token all come through docRef.
 */
export const ListResourceRefsRequest = Proto.createMessage(() => ({
  docRef: Proto.requiredObject(1, DocumentContentRef),
  actions: Proto.repeatedStringEnum(2, DocumentActionUtil),
  include: Proto.requiredObject(3, ResourceKindSelection),
  pages: Proto.repeatedInt32(4),
  continuation: Proto.optionalString(5),
  limit: Proto.requiredInt32(6, 1000),
  includeOrphaned: Proto.requiredBoolean(7),
}));
export type ListResourceRefsRequest = Proto.Infer<typeof ListResourceRefsRequest>;

/**
 * The flags have the same numbers as the matching lists in DocumentResourceRefs, for example 9 for
 * codelets and 6 for scenes; keep the pairs aligned when adding a kind. All nine are required, so
 * a caller states false for the kinds it doesn't want.
 */
export const ResourceKindSelection = Proto.createMessage(() => ({
  includeFonts: Proto.requiredBoolean(1),
  includeMedia: Proto.requiredBoolean(2),
  includeVideos: Proto.requiredBoolean(3),
  includeAudio: Proto.requiredBoolean(4),
  includeEmbeds: Proto.requiredBoolean(5),
  includeCodelets: Proto.requiredBoolean(9),
  includeScenes: Proto.requiredBoolean(6),
  includeMotionGraphics: Proto.requiredBoolean(8),
  includeBlueprints: Proto.requiredBoolean(7),
}));
export type ResourceKindSelection = Proto.Infer<typeof ResourceKindSelection>;

/**
 * Version is required because the request may have selected CURRENT, which names none. A caller
 * that follows the continuation can compare versions between pages to see whether they describe
 * the same one.
 */
export const ListResourceRefsResponse = Proto.createMessage(() => ({
  refs: Proto.requiredObject(1, DocumentResourceRefs),
  continuation: Proto.optionalString(2),
  version: Proto.requiredInt32(3),
}));
export type ListResourceRefsResponse = Proto.Infer<typeof ListResourceRefsResponse>;

/**
 * Resources are named one by one, with no include flags, limit or continuation. Fonts and media
 * have numbers 3 and 2 here against 1 and 2 in DocumentResourceRefs, so the lists have to be
 * copied field by field.
 */
export const ResourceAccessRequest = Proto.createMessage(() => ({
  doc: Proto.requiredString(1),
  extension: Proto.optionalString(8),
  fonts: Proto.repeatedObject(3, FontResourceRef),
  media: Proto.repeatedObject(2, MediaRef),
  videos: Proto.repeatedObject(4, VideoRef),
  audio: Proto.repeatedObject(5, AudioRef),
  embeds: Proto.repeatedString(9),
  codelets: Proto.repeatedObject(15, CodeletRef),
  scenes: Proto.repeatedObject(11, SceneRef),
  motionGraphics: Proto.repeatedObject(14, MotionGraphicRef),
  blueprints: Proto.repeatedObject(12, BlueprintRef),
  resourceOrigins2: Proto.repeatedObject(10, ResourceOrigin),
  resourceAccessTokens: Proto.repeatedObject(13, ResourceAccessToken),
}));
export type ResourceAccessRequest = Proto.Infer<typeof ResourceAccessRequest>;

/**
 * Repeats the fields and numbers of ResourceEntrySet directly instead of nesting one, so the two
 * have to be edited together. The request's audio list corresponds to audios here.
 */
export const ResourceAccessResponse = Proto.createMessage(() => ({
  fonts: Proto.repeatedObject(1, FontResourceEntry),
  media: Proto.repeatedObject(2, MediaResourceEntry),
  videos: Proto.repeatedObject(3, VideoResourceEntry),
  audios: Proto.repeatedObject(4, AudioResourceEntry),
  embeds: Proto.repeatedObject(5, EmbedResourceEntry),
  codelets: Proto.repeatedObject(9, CodeletResourceEntry),
  scenes: Proto.repeatedObject(6, SceneResourceEntry),
  motionGraphics: Proto.repeatedObject(8, MotionGraphicResourceEntry),
  blueprints: Proto.repeatedObject(7, BlueprintResourceEntry),
}));
export type ResourceAccessResponse = Proto.Infer<typeof ResourceAccessResponse>;

export const DocumentSubscriptionRequest = Proto.createOneof("operation", () => {
  // Spread into both operations, so creating and removing alike require a design id and an
  // explicit token choice. Numbers 2 and 3 are the operation tags and 5 and 6 belong to creation,
  // which is why the shared fields use 1, 4 and 7.
  const common = {
    documentId: Proto.requiredString(1),
    sideChannel: Proto.optionalObject(4, SideChannel),
    accessToken: Proto.requiredObject(7, AccessTokenOption),
  };
  // Creation requires metadata but may omit expiresAt, so a subscription without a stated end is
  // valid input. Removal adds nothing to the shared fields: it identifies its target by design,
  // not by a subscription id.
  return [
    {
      operation: Proto.constantString(2, "CREATE_SUBSCRIPTION"),
      ...common,
      metadata: Proto.requiredString(5),
      expiresAt: Proto.optionalInt64(6),
    },
    { operation: Proto.constantString(3, "REMOVE_SUBSCRIPTION"), ...common },
  ];
});
export type DocumentSubscriptionRequest = Proto.Infer<typeof DocumentSubscriptionRequest>;

/**
 * Returns no subscription id, which fits with removal not asking for one.
 */
export const DocumentSubscriptionResponse = Proto.createMessage(() => ({}));
export type DocumentSubscriptionResponse = Proto.Infer<typeof DocumentSubscriptionResponse>;

/**
 * Built from a count of five, without a TypeScript enum, so the type comes from the util. Both the
 * set and get messages use it, and a change reaches both.
 */
export const DataJurisdictionUtil = Proto.createEnumUtil(5);
export type DataJurisdiction = Proto.Infer<typeof DataJurisdictionUtil>;

/**
 * Takes exactly one jurisdiction for a brand, although the matching get response can list several.
 */
export const SetBrandJurisdictionRequest = Proto.createMessage(() => ({
  brandId: Proto.requiredString(1),
  jurisdiction: Proto.requiredStringEnum(2, DataJurisdictionUtil),
}));
export type SetBrandJurisdictionRequest = Proto.Infer<typeof SetBrandJurisdictionRequest>;

export const SetBrandJurisdictionResponse = Proto.createMessage(() => ({}));
export type SetBrandJurisdictionResponse = Proto.Infer<typeof SetBrandJurisdictionResponse>;

export const GetBrandJurisdictionsRequest = Proto.createMessage(() => ({ brandId: Proto.requiredString(1) }));
export type GetBrandJurisdictionsRequest = Proto.Infer<typeof GetBrandJurisdictionsRequest>;

/**
 * The target is a single required value, while the list may hold several or none. They are
 * separate fields, so don't assume that the target appears in the list.
 */
export const GetBrandJurisdictionsResponse = Proto.createMessage(() => ({
  brandId: Proto.requiredString(1),
  targetJurisdiction: Proto.requiredStringEnum(2, DataJurisdictionUtil),
  jurisdictions: Proto.repeatedStringEnum(3, DataJurisdictionUtil),
}));
export type GetBrandJurisdictionsResponse = Proto.Infer<typeof GetBrandJurisdictionsResponse>;
