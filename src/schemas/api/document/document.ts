// A stored design: its record, sessions, revisions and content payload.

import * as Proto from "#base/proto/proto.ts";
import { AccessLevelUtil } from "../access/access_level.ts";
import { AclPrincipal, DocumentAcl } from "../access/document_acl.ts";
import { AudioFile } from "../media/audio_files.ts";
import { EmbedRecord } from "../media/embed.ts";
import { MediaFileSet } from "../media/media_files.ts";
import { BlueprintFile, CodeletFile, MotionGraphicFile, SceneFile } from "../media/resource_files.ts";
import { ByteRange, VideoFile } from "../media/video_files.ts";
import { DocumentContentSummary } from "./content_summary.ts";
import { FontResourceRef } from "./document_resources.ts";

/**
 * Declares the message shapes for a design as stored, as edited in a session and as delivered.
 * Schemas take a function that returns their fields, so DocumentRecord can name DocumentDraft,
 * which is declared further down; those functions must not run before the module's constants are
 * initialised. The record leads to its draft, then to image sets and page images, while the full
 * content travels apart in DocumentContentPayload. Record and draft each carry a version of their
 * own. The exported types are inferred from the schemas, so a shape is edited in one place.
 */
export const DocumentRecord = Proto.createMessage(() => ({
  id: Proto.requiredString("id", 1),
  owningBrand: Proto.requiredString("owningBrand", 10),
  createdByUser: Proto.optionalString("createdByUser", 14),
  creationDate: Proto.requiredInt64("creationDate", 2),
  origin: Proto.optionalObject("origin", 9, DocumentOriginRef),
  extensions: Proto.optionalObject("extensions", 3, DocumentExtensions),
  tags: Proto.repeatedString("tags", 5),
  acl: Proto.requiredObject("acl", 6, DocumentAcl),
  brandTemplate: Proto.requiredBoolean("brandTemplate", 13),
  draft: Proto.requiredObject("draft", 4, DocumentDraft),
  version: Proto.requiredInt32("version", 7),
  timestamp: Proto.optionalInt64("timestamp", 8),
  trashed: Proto.optionalObject("trashed", 11, TrashedState),
  contributions: Proto.repeatedObject("contributions", 16, DocumentContribution),
}));
export type DocumentRecord = Proto.Infer<typeof DocumentRecord>;

/**
 * The four entries are independent and optional, and the object itself is optional on
 * DocumentRecord, so a reader has to handle both an absent object and an absent entry.
 */
export const DocumentExtensions = Proto.createMessage(() => ({
  default: Proto.optionalString("default", 1),
  view: Proto.optionalString("view", 2),
  remix: Proto.optionalString("remix", 3),
  edit: Proto.optionalString("edit", 4),
}));
export type DocumentExtensions = Proto.Infer<typeof DocumentExtensions>;

/**
 * Id and version are both required, so an origin points at one version of a design and not just at
 * the design.
 */
export const DocumentOriginRef = Proto.createMessage(() => ({
  id: Proto.requiredString("id", 1),
  version: Proto.requiredInt32("version", 2),
}));
export type DocumentOriginRef = Proto.Infer<typeof DocumentOriginRef>;

/**
 * DocumentRecord has no separate trashed flag: the presence of this object marks the state, and
 * the required timestamp means a trashed record has a time with it.
 */
export const TrashedState = Proto.createMessage(() => ({ timestamp: Proto.requiredInt64("timestamp", 1) }));
export type TrashedState = Proto.Infer<typeof TrashedState>;

/**
 * Shared by DocumentRecord.contributions and DocumentRevision.contributors, so a field changed
 * here changes both.
 */
export const DocumentContribution = Proto.createMessage(() => ({
  principal: Proto.requiredObject(1, AclPrincipal),
  timestamp: Proto.requiredInt64(2),
  coAuthors: Proto.repeatedString(3),
}));
export type DocumentContribution = Proto.Infer<typeof DocumentContribution>;

/**
 * The version and timestamp belong to the draft and must not be swapped with the fields of the
 * same names on DocumentRecord. Only a summary of the content is held here. pageCount is stored in
 * its own right, not derived from pageHashes.
 */
export const DocumentDraft = Proto.createMessage(() => ({
  content: Proto.requiredObject("content", 1, DocumentContentSummary),
  contentSchema: Proto.requiredStringEnum("contentSchema", 15, DraftContentSchemaUtil),
  version: Proto.requiredInt32("version", 2),
  timestamp: Proto.requiredInt64("timestamp", 3),
  untouched: Proto.requiredBoolean("untouched", 13),
  pageCount: Proto.requiredInt32("pageCount", 5),
  imageSets: Proto.requiredObject("imageSets", 8, DraftImageSets),
  associatedMedia: Proto.optionalString("associatedMedia", 9),
  pageHashes: Proto.repeatedInt32("pageHashes", 16),
}));
export type DocumentDraft = Proto.Infer<typeof DocumentDraft>;

export const DraftContentSchemaUtil = Proto.createEnumUtil(2);
export type DraftContentSchema = Proto.Infer<typeof DraftContentSchemaUtil>;

/**
 * A draft must have imageSets and these must have a thumbnail set, but preview may be absent and
 * needs a check before use.
 */
export const DraftImageSets = Proto.createMessage(() => ({
  thumbnail: Proto.requiredObject("thumbnail", 1, DraftImageSet),
  preview: Proto.optionalObject("preview", 2, DraftImageSet),
}));
export type DraftImageSets = Proto.Infer<typeof DraftImageSets>;

/**
 * Height is number 1 and width number 2, the reverse of ImageVariant, so the two field lists can't
 * be copied across.
 */
export const DraftImageSet = Proto.createMessage(() => ({
  height: Proto.requiredInt32("height", 1),
  width: Proto.requiredInt32("width", 2),
  version: Proto.requiredInt32("version", 3),
  images: Proto.repeatedObject("images", 4, DraftPageImage),
}));
export type DraftImageSet = Proto.Infer<typeof DraftImageSet>;

/**
 * Bucket and key are required while url is optional, so code that needs an address can't count on
 * url. The page field ties an image to its page, so list position need not. Numbers stay with
 * their fields: url is declared last but keeps 4.
 */
export const DraftPageImage = Proto.createMessage(() => ({
  bucket: Proto.requiredString("bucket", 1),
  key: Proto.requiredString("key", 2),
  page: Proto.requiredInt32("page", 3),
  pageHash: Proto.optionalInt32("pageHash", 5),
  height: Proto.optionalInt32("height", 6),
  width: Proto.optionalInt32("width", 7),
  url: Proto.optionalString("url", 4),
}));
export type DraftPageImage = Proto.Infer<typeof DraftPageImage>;

/**
 * The opposite guarantee to DraftPageImage: url is required here and there is no bucket or key to
 * fall back on.
 */
export const ImageVariant = Proto.createMessage(() => ({
  width: Proto.optionalInt32("width", 1),
  height: Proto.optionalInt32("height", 2),
  url: Proto.requiredString("url", 3),
}));
export type ImageVariant = Proto.Infer<typeof ImageVariant>;

/**
 * Images are held in a map, so a key has one variant at most; type is a plain string, not a
 * checked enum.
 */
export const ImageVariantSet = Proto.createMessage(() => ({
  id: Proto.requiredString("id", 1),
  version: Proto.requiredInt32("version", 2),
  type: Proto.requiredString("type", 3),
  images: Proto.stringObjectMap("images", 4, ImageVariant),
}));
export type ImageVariantSet = Proto.Infer<typeof ImageVariantSet>;

/**
 * No design id is included, so a revision has to be kept together with the design it came from.
 */
export const DocumentRevision = Proto.createMessage(() => ({
  timestamp: Proto.requiredInt64(2),
  version: Proto.requiredInt32(3),
  reason: Proto.optionalString(5),
  pinnedBy: Proto.repeatedString(6),
  contributors: Proto.repeatedObject(7, DocumentContribution),
  revisionTitle: Proto.optionalString(8),
  revisionSummary: Proto.optionalString(9),
}));
export type DocumentRevision = Proto.Infer<typeof DocumentRevision>;

export const CoAuthorList = Proto.createMessage(() => ({ coAuthors: Proto.repeatedString(1) }));
export type CoAuthorList = Proto.Infer<typeof CoAuthorList>;

export const DocumentSession = Proto.createMessage(() => ({
  document: Proto.requiredObject("document", 1, SessionDocument),
  session: Proto.requiredInt32("session", 2),
  sessionExpiresAt: Proto.requiredInt64("sessionExpiresAt", 4),
  token: Proto.requiredString("token", 5),
}));
export type DocumentSession = Proto.Infer<typeof DocumentSession>;

/**
 * Not a cut-down copy of DocumentRecord on the wire: draft is number 1 and id number 2 here,
 * against 4 and 1 there.
 */
export const SessionDocument = Proto.createMessage(() => ({
  id: Proto.requiredString("id", 2),
  draft: Proto.requiredObject("draft", 1, SessionDraft),
  version: Proto.requiredInt32("version", 3),
}));
export type SessionDocument = Proto.Infer<typeof SessionDocument>;

export const SessionDraft = Proto.createMessage(() => ({
  version: Proto.requiredInt32("version", 1),
  timestamp: Proto.requiredInt64("timestamp", 2),
}));
export type SessionDraft = Proto.Infer<typeof SessionDraft>;

/**
 * Only the first value is written out; the rest count up, giving GZ_PB 2, RAW 3 and JSON 4. A
 * member inserted in the middle would renumber those after it.
 */
export enum ContentEncoding {
  GZ_JSON = 1,
  GZ_PB,
  RAW,
  JSON,
}
export const ContentEncodingUtil = Proto.createEnumUtil(ContentEncoding, { jsonNames: true });

export const DocumentContentPayload = Proto.createOneof("type", () => {
  // Spread into all three variants, so even NO_CONTENT must state an encoding. Number 50 stays
  // clear of the variants' own low numbers.
  const common = { encoding: Proto.requiredStringEnum(50, ContentEncodingUtil) };
  // The type has to be known before the low numbers can be read: 1 is bytes in INLINE but the url
  // string in LINK, and 2 is a boolean in one and a timestamp in the other.
  return [
    { type: Proto.constantString(51, "NO_CONTENT"), ...common },
    {
      type: Proto.constantString(52, "INLINE"),
      ...common,
      encodedContent: Proto.requiredBytes(1),
      adapted: Proto.requiredBoolean(2),
    },
    {
      type: Proto.constantString(53, "LINK"),
      ...common,
      url: Proto.requiredString(1),
      expiryTimestamp: Proto.requiredInt64(2),
      byteRange: Proto.optionalObject(3, ByteRange),
    },
  ];
});
export type DocumentContentPayload = Proto.Infer<typeof DocumentContentPayload>;

export const ContentLocation = Proto.createOneof("type", () => {
  // Unlike in DocumentContentPayload, numbers 1 to 7 are each used for one purpose across both
  // variants, with encoding at 3.
  const common = { encoding: Proto.requiredStringEnum("encoding", 3, ContentEncodingUtil) };
  // An archive location requires a byte range, whereas a single-content location has no range
  // field and is addressed by bucket and key alone.
  return [
    {
      type: Proto.constantString("type", "SINGLE_CONTENT", 4, "SINGLE_CONTENT"),
      ...common,
      bucket: Proto.requiredString("bucket", 1),
      key: Proto.requiredString("key", 2),
    },
    {
      type: Proto.constantString("type", "ARCHIVE_CONTENT", 5, "ARCHIVE_CONTENT"),
      ...common,
      cirrelUri: Proto.requiredString("cirrelUri", 6),
      byteRange: Proto.requiredObject("byteRange", 7, ByteRange),
    },
  ];
});
export type ContentLocation = Proto.Infer<typeof ContentLocation>;

/**
 * Fonts are listed as id and version references, while media, videos and audio use file messages.
 * isApiDocument is optional, so absent is a third state beside true and false.
 */
export const DocumentDerivedMetadata = Proto.createMessage(() => ({
  region: Proto.requiredString(1),
  accessRole: Proto.requiredStringEnum(2, AccessLevelUtil),
  fonts: Proto.repeatedObject(3, FontResourceRef),
  media: Proto.repeatedObject(4, MediaFileSet),
  videos: Proto.repeatedObject(5, VideoFile),
  audio: Proto.repeatedObject(7, AudioFile),
  embeds: Proto.repeatedObject(8, EmbedRecord),
  codelets: Proto.repeatedObject(13, CodeletFile),
  scenes: Proto.repeatedObject(9, SceneFile),
  motionGraphics: Proto.repeatedObject(12, MotionGraphicFile),
  blueprints: Proto.repeatedObject(10, BlueprintFile),
  isApiDocument: Proto.optionalBoolean(11),
}));
export type DocumentDerivedMetadata = Proto.Infer<typeof DocumentDerivedMetadata>;

export enum WebClientKind {
  WEB_APP = 1,
}
/**
 * Both lists have one entry for the one enum member, so a second member needs an entry in each.
 * The member's value in code is 1, while the number listed for it is 7.
 */
export const WebClientKindUtil = Proto.createEnumUtil(WebClientKind, {
  numbers: [7],
  jsonNames: ["web-app"],
});
