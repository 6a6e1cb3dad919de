// Calls that create, read, find and trash designs, and fetch their page images.

import * as Proto from "#base/proto/proto.ts";
import { AccessLevelUtil, DocumentActionUtil } from "../access/access_level.ts";
import { AclPrincipal } from "../access/document_acl.ts";
import { SideChannel } from "../common/references.ts";
import { MediaQualityUtil } from "../media/media_files.ts";
import {
  ContentEncodingUtil,
  DocumentContentPayload,
  DocumentDerivedMetadata,
  DocumentRecord,
  DraftPageImage,
} from "./document.ts";

/**
 * Declares the request and response messages for working with designs, from reading content to
 * searching, trashing, deleting and fetching page images. A content read names its design through
 * DocumentContentRef, which makes the caller choose a version and state whether there is a token;
 * the response joins the stored record, derived metadata and a payload from the document schemas.
 * Searches and page image calls carry a continuation string in both request and response, which
 * links one page of results to the next. Lighter calls take a plain design id with optional
 * extras.
 */
export const DocumentContentRef = Proto.createMessage(() => ({
  docId: Proto.requiredString(1),
  contentVersion: Proto.requiredObject(2, ContentVersionSelector),
  accessToken: Proto.requiredObject(3, AccessTokenOption),
}));
export type DocumentContentRef = Proto.Infer<typeof DocumentContentRef>;

/**
 * The tag decides how a version is meant, so a number is never read alone: version 12 under
 * CURRENT_EXACT and version 12 under REVISION are different selections. CURRENT carries no
 * version, and the other two require one.
 */
export const ContentVersionSelector = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "CURRENT") },
  { type: Proto.constantString(2, "CURRENT_EXACT"), version: Proto.requiredInt32(1) },
  { type: Proto.constantString(3, "REVISION"), version: Proto.requiredInt32(1) },
]);
export type ContentVersionSelector = Proto.Infer<typeof ContentVersionSelector>;

/**
 * Having no token is stated as a variant of its own, so a message that requires this option can't
 * leave the question open by omission. The trash and delete requests use a plain optional string
 * instead.
 */
export const AccessTokenOption = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "NO_TOKEN") },
  { type: Proto.constantString(2, "TOKEN"), token: Proto.requiredString(1) },
]);
export type AccessTokenOption = Proto.Infer<typeof AccessTokenOption>;

/**
 * Five values are declared with five explicit numbers, and these are not in rising order: the
 * third is 5, followed by 3 and 4. A value's position therefore can't be taken as its number.
 */
export const ContentReadModeUtil = Proto.createEnumUtil(5, { numbers: [1, 2, 5, 3, 4] });
export type ContentReadMode = Proto.Infer<typeof ContentReadModeUtil>;

/**
 * The object is required on a content read, and so are resourceMode and includePageSummaries
 * within it. An empty quality list and an absent limit override are both valid.
 */
export const ContentProjections = Proto.createMessage(() => ({
  resourceMode: Proto.requiredStringEnum(1, ResourceModeUtil, 1),
  resolvedMediaQualities: Proto.repeatedStringEnum(2, MediaQualityUtil),
  includePageSummaries: Proto.requiredBoolean(3),
  imagesetsLimitOverride: Proto.optionalInt32(4),
}));
export type ContentProjections = Proto.Infer<typeof ContentProjections>;

/**
 * ContentProjections refers to this constant above its declaration, which works because the field
 * function there runs later. Calling that function while the module loads would fail.
 */
export const ResourceModeUtil = Proto.createEnumUtil(3);
export type ResourceMode = Proto.Infer<typeof ResourceModeUtil>;

/**
 * The transcodeTo field uses the same enum as the encoding on the returned payload. Since the
 * payload states its own encoding, a client can decode by that value and needn't assume that it
 * matches the request.
 */
export const ReadDocumentContentRequest = Proto.createMessage(() => ({
  docRef: Proto.requiredObject(1, DocumentContentRef),
  mode: Proto.requiredStringEnum(2, ContentReadModeUtil),
  actions: Proto.repeatedStringEnum(3, DocumentActionUtil),
  projections: Proto.requiredObject(4, ContentProjections),
  transcodeTo: Proto.optionalStringEnum(5, ContentEncodingUtil),
  sideChannel: Proto.optionalObject(6, SideChannel),
  brandId: Proto.optionalString(7),
}));
export type ReadDocumentContentRequest = Proto.Infer<typeof ReadDocumentContentRequest>;

/**
 * All three parts are required, so a design without content is expressed by the NO_CONTENT payload
 * and not by leaving content out. Despite its name, summary is a complete DocumentRecord.
 */
export const ReadDocumentContentResponse = Proto.createMessage(() => ({
  summary: Proto.requiredObject(1, DocumentRecord),
  derivedMetadata: Proto.requiredObject(2, DocumentDerivedMetadata),
  content: Proto.requiredObject(3, DocumentContentPayload),
}));
export type ReadDocumentContentResponse = Proto.Infer<typeof ReadDocumentContentResponse>;

/**
 * Version and revision are separate optional fields, so this shape accepts both, one or neither.
 * ContentVersionSelector, by contrast, admits a single choice.
 */
export const DocumentVersionRef = Proto.createMessage(() => ({
  doc: Proto.requiredString(1),
  version: Proto.optionalInt32(2),
  accessToken: Proto.optionalString(3),
  revision: Proto.optionalInt32(4),
}));
export type DocumentVersionRef = Proto.Infer<typeof DocumentVersionRef>;

/**
 * A revision can be asked for, but there is no field for a version or an access token. The reply
 * holds the record and not the content payload, which takes a ReadDocumentContentRequest.
 */
export const GetDocumentRequest = Proto.createMessage(() => ({
  doc: Proto.requiredString("doc", 1),
  extension: Proto.optionalString("extension", 2),
  revision: Proto.optionalInt32("revision", 4),
  actions: Proto.repeatedStringEnum("actions", 5, DocumentActionUtil),
  imagesetsLimit: Proto.optionalInt32("imagesetsLimit", 6),
  includePageSummaries: Proto.optionalBoolean("includePageSummaries", 7),
  sideChannel: Proto.optionalObject("sideChannel", 8, SideChannel),
  brandId: Proto.optionalString("brandId", 9),
}));
export type GetDocumentRequest = Proto.Infer<typeof GetDocumentRequest>;

/**
 * The grantedActions list uses the same enum as actions in the request, so the two can be compared
 * directly. Region is optional here although DocumentDerivedMetadata requires it.
 */
export const GetDocumentResponse = Proto.createMessage(() => ({
  document: Proto.requiredObject("document", 1, DocumentRecord),
  accessRole: Proto.requiredStringEnum("accessRole", 3, AccessLevelUtil),
  grantedActions: Proto.repeatedStringEnum("grantedActions", 5, DocumentActionUtil),
  region: Proto.optionalString("region", 4),
}));
export type GetDocumentResponse = Proto.Infer<typeof GetDocumentResponse>;

export const FindDocumentsRequest = Proto.createMessage(() => ({
  refs: Proto.repeatedObject("refs", 21, DocumentRef),
  owningBrand: Proto.optionalString("owningBrand", 2),
  principal: Proto.optionalObject("principal", 3, AclPrincipal),
  principalRoles: Proto.repeatedStringEnum("principalRoles", 4, AccessLevelUtil),
  excludeEmpty: Proto.requiredBoolean("excludeEmpty", 7),
  public: Proto.requiredBoolean("public", 8),
  trashed: Proto.requiredBoolean("trashed", 9),
  withTags: Proto.repeatedString("withTags", 10),
  withoutTags: Proto.repeatedString("withoutTags", 11),
  origins: Proto.repeatedString("origins", 12),
  modifiedBefore: Proto.optionalInt64("modifiedBefore", 13),
  actions: Proto.repeatedStringEnum("actions", 14, DocumentActionUtil),
  excludeApiDocuments: Proto.requiredBoolean("excludeApiDocuments", 15),
  orderBy: Proto.requiredStringEnum("orderBy", 16, DocumentOrderUtil, DocumentOrder.TIMESTAMP),
  ignoreForbidden: Proto.requiredBoolean("ignoreForbidden", 17),
  continuation: Proto.optionalString("continuation", 18),
  limit: Proto.requiredInt32("limit", 19, 25),
  allowEventualConsistency: Proto.optionalBoolean("allowEventualConsistency", 25),
  includePageSummaries: Proto.optionalBoolean("includePageSummaries", 24),
  sideChannel: Proto.optionalObject("sideChannel", 26, SideChannel),
}));
export type FindDocumentsRequest = Proto.Infer<typeof FindDocumentsRequest>;

/**
 * Only doc is required. Revision has number 3 here but 4 in DocumentVersionRef and
 * GetDocumentRequest, so these shapes are not interchangeable once encoded.
 */
export const DocumentRef = Proto.createMessage(() => ({
  brand: Proto.optionalString("brand", 4),
  doc: Proto.requiredString("doc", 1),
  extension: Proto.optionalString("extension", 2),
  revision: Proto.optionalInt32("revision", 3),
}));
export type DocumentRef = Proto.Infer<typeof DocumentRef>;

/**
 * Values start at 1, which makes TIMESTAMP 2.
 */
export enum DocumentOrder {
  ANY = 1,
  TIMESTAMP,
}
export const DocumentOrderUtil = Proto.createEnumUtil(DocumentOrder, { jsonNames: true });

/**
 * Access roles and regions sit in maps beside the records, not inside them, so a reader has to
 * join them by key and allow for a key with no entry.
 */
export const FindDocumentsResponse = Proto.createMessage(() => ({
  documents: Proto.repeatedObject("documents", 1, DocumentRecord),
  accessRoles: Proto.stringStringEnumMap("accessRoles", 3, AccessLevelUtil),
  regions: Proto.stringStringMap("regions", 4),
  continuation: Proto.optionalString("continuation", 2),
}));
export type FindDocumentsResponse = Proto.Infer<typeof FindDocumentsResponse>;

/**
 * Designs can be named in two ways: ids takes bare strings, while refs can add a brand to each id.
 * Brand and user are also available as separate optional fields for the whole request.
 */
export const FindDeletedDocumentsRequest = Proto.createMessage(() => ({
  refs: Proto.repeatedObject(7, DeletedDocumentRef),
  ids: Proto.repeatedString(1),
  brand: Proto.optionalString(2),
  user: Proto.optionalString(3),
  continuation: Proto.optionalString(4),
  limit: Proto.requiredInt32(5, 25),
  sideChannel: Proto.optionalObject(6, SideChannel),
}));
export type FindDeletedDocumentsRequest = Proto.Infer<typeof FindDeletedDocumentsRequest>;

/**
 * Unlike DocumentRef, this has no extension or revision, so it names a deleted design as a whole.
 */
export const DeletedDocumentRef = Proto.createMessage(() => ({
  doc: Proto.requiredString(1),
  brand: Proto.optionalString(2),
}));
export type DeletedDocumentRef = Proto.Infer<typeof DeletedDocumentRef>;

export const FindDeletedDocumentsResponse = Proto.createMessage(() => ({
  documents: Proto.repeatedObject(1, DeletedDocument),
  continuation: Proto.optionalString(2),
}));
export type FindDeletedDocumentsResponse = Proto.Infer<typeof FindDeletedDocumentsResponse>;

/**
 * The soft deletion time is required and the hard deletion time optional, so an entry may carry
 * the first without the second. Whether it can be restored is sent as its own flag, so readers
 * needn't work it out from the timestamps.
 */
export const DeletedDocument = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  owner: Proto.requiredObject(2, AclPrincipal),
  origin: Proto.requiredStringEnum(3, DeletedDocumentOriginUtil),
  softDeletedTimestamp: Proto.requiredInt64(4),
  hardDeletedTimestamp: Proto.optionalInt64(7),
  reason: Proto.optionalString(5),
  canRestore: Proto.requiredBoolean(6),
}));
export type DeletedDocument = Proto.Infer<typeof DeletedDocument>;

/**
 * Here origin is one of two enum values, unlike DocumentRecord.origin, which is a reference to
 * another design.
 */
export const DeletedDocumentOriginUtil = Proto.createEnumUtil(2);
export type DeletedDocumentOrigin = Proto.Infer<typeof DeletedDocumentOriginUtil>;

export const TrashDocumentRequest = Proto.createMessage(() => ({
  document: Proto.requiredString("document", 1),
  accessToken: Proto.optionalString("accessToken", 2),
  sideChannel: Proto.optionalObject("sideChannel", 4, SideChannel),
  brandId: Proto.optionalString("brandId", 5),
}));
export type TrashDocumentRequest = Proto.Infer<typeof TrashDocumentRequest>;

/**
 * Returns a flag and not the updated record, so a caller that needs the new state has to obtain it
 * separately.
 */
export const TrashDocumentResponse = Proto.createMessage(() => ({
  modified: Proto.requiredBoolean("modified", 1),
}));
export type TrashDocumentResponse = Proto.Infer<typeof TrashDocumentResponse>;

/**
 * The fields match TrashDocumentRequest but the numbers don't: 4 is brandId here and sideChannel
 * there. One can't be encoded in place of the other.
 */
export const UntrashDocumentRequest = Proto.createMessage(() => ({
  document: Proto.requiredString("document", 1),
  accessToken: Proto.optionalString("accessToken", 2),
  sideChannel: Proto.optionalObject("sideChannel", 3, SideChannel),
  brandId: Proto.optionalString("brandId", 4),
}));
export type UntrashDocumentRequest = Proto.Infer<typeof UntrashDocumentRequest>;

export const UntrashDocumentResponse = Proto.createMessage(() => ({
  modified: Proto.requiredBoolean("modified", 1),
}));
export type UntrashDocumentResponse = Proto.Infer<typeof UntrashDocumentResponse>;

/**
 * The design is named by doc here, not by document as in the trash and untrash requests. The
 * optional reason takes number 3, which moves sideChannel and brandId to 4 and 5.
 */
export const DeleteDocumentRequest = Proto.createMessage(() => ({
  doc: Proto.requiredString("doc", 1),
  accessToken: Proto.optionalString("accessToken", 2),
  reason: Proto.optionalString("reason", 3),
  sideChannel: Proto.optionalObject("sideChannel", 4, SideChannel),
  brandId: Proto.optionalString("brandId", 5),
}));
export type DeleteDocumentRequest = Proto.Infer<typeof DeleteDocumentRequest>;

export const DeleteDocumentResponse = Proto.createMessage(() => ({
  doc: Proto.requiredString("doc", 1),
  modified: Proto.requiredBoolean("modified", 2),
}));
export type DeleteDocumentResponse = Proto.Infer<typeof DeleteDocumentResponse>;

/**
 * Has no access token field, unlike the trash and delete requests, so it can't serve a call that
 * must pass one.
 */
export const DocumentIdOnlyRequest = Proto.createMessage(() => ({
  doc: Proto.requiredString(1),
  sideChannel: Proto.optionalObject(2, SideChannel),
  brandId: Proto.optionalString(3),
}));
export type DocumentIdOnlyRequest = Proto.Infer<typeof DocumentIdOnlyRequest>;

export const DocumentIdOnlyResponse = Proto.createMessage(() => ({}));
export type DocumentIdOnlyResponse = Proto.Infer<typeof DocumentIdOnlyResponse>;

/**
 * One limit and one continuation cover the whole request, not each design in refs, so the images
 * of one design may be split between two responses.
 */
export const GetPageImagesRequest = Proto.createMessage(() => ({
  refs: Proto.repeatedObject(1, DocumentPagesRef),
  type: Proto.requiredStringEnum(2, PageImageKindUtil),
  urlVisibility: Proto.optionalStringEnum(6, PageImageUrlVisibilityUtil),
  forceDynamic: Proto.requiredBoolean(7),
  continuation: Proto.optionalString(3),
  limit: Proto.requiredInt32(4, 25),
  sideChannel: Proto.optionalObject(5, SideChannel),
}));
export type GetPageImagesRequest = Proto.Infer<typeof GetPageImagesRequest>;

/**
 * The isTrashed flag is set per design, so one request can mix trashed and live designs, but the
 * caller has to know the state of each beforehand.
 */
export const DocumentPagesRef = Proto.createMessage(() => ({
  doc: Proto.requiredString(1),
  extension: Proto.optionalString(2),
  pages: Proto.repeatedInt32(3),
  isTrashed: Proto.requiredBoolean(4),
  brandId: Proto.optionalString(5),
}));
export type DocumentPagesRef = Proto.Infer<typeof DocumentPagesRef>;

export const PageImageKindUtil = Proto.createEnumUtil(2);
export type PageImageKind = Proto.Infer<typeof PageImageKindUtil>;

/**
 * Optional in the request, unlike the image kind, so code that handles the request needs a path
 * for an absent value.
 */
export const PageImageUrlVisibilityUtil = Proto.createEnumUtil(2);
export type PageImageUrlVisibility = Proto.Infer<typeof PageImageUrlVisibilityUtil>;

export const GetPageImagesResponse = Proto.createMessage(() => ({
  images: Proto.repeatedObject(1, DocumentPageImage),
  continuation: Proto.optionalString(2),
}));
export type GetPageImagesResponse = Proto.Infer<typeof GetPageImagesResponse>;

/**
 * Images from several designs come back in one flat list, so each entry repeats its design id.
 * With page 1 requested from two designs, the page field is 1 in both entries and doc tells them
 * apart.
 */
export const DocumentPageImage = Proto.createMessage(() => ({
  doc: Proto.requiredString(1),
  image: Proto.requiredObject(2, DraftPageImage),
}));
export type DocumentPageImage = Proto.Infer<typeof DocumentPageImage>;
