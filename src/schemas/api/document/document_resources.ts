// The fonts, media and other resources that a design refers to.

import * as Proto from "#base/proto/proto.ts";
import { BlueprintRef } from "../blueprint/blueprint.ts";
import { MediaRef } from "../media/media_files.ts";

/**
 * Models the resources of a design in two parallel families: light references that identify a
 * resource, and entries that wrap a reference and may add detail. DocumentResourceRefs and
 * ResourceEntrySet collect them by kind and give the same field number to the same kind, such as 9
 * for codelets in both. The families meet in BlueprintResourceEntry, which can carry a set of
 * references of its own. A new kind of resource therefore touches both collections.
 */
export const DocumentResourceRefs = Proto.createMessage(() => ({
  fonts: Proto.repeatedObject(1, FontResourceRef),
  media: Proto.repeatedObject(2, MediaRef),
  videos: Proto.repeatedObject(3, VideoRef),
  audio: Proto.repeatedObject(4, AudioRef),
  embeds: Proto.repeatedString(5),
  codelets: Proto.repeatedObject(9, CodeletRef),
  scenes: Proto.repeatedObject(6, SceneRef),
  motionGraphics: Proto.repeatedObject(8, MotionGraphicRef),
  blueprints: Proto.repeatedObject(7, BlueprintRef),
}));
export type DocumentResourceRefs = Proto.Infer<typeof DocumentResourceRefs>;

/**
 * The one reference declared here that has a version, so two fonts with the same id but different
 * versions are different references.
 */
export const FontResourceRef = Proto.createMessage(() => ({
  id: Proto.requiredString("id", 1),
  version: Proto.requiredInt32("version", 2),
}));
export type FontResourceRef = Proto.Infer<typeof FontResourceRef>;

/**
 * Has the same single id field as the audio, codelet, scene and motion graphic references, so the
 * shape alone won't reveal a reference of the wrong kind.
 */
export const VideoRef = Proto.createMessage(() => ({ id: Proto.requiredString("id", 1) }));
export type VideoRef = Proto.Infer<typeof VideoRef>;

export const AudioRef = Proto.createMessage(() => ({ id: Proto.requiredString("id", 1) }));
export type AudioRef = Proto.Infer<typeof AudioRef>;

export const CodeletRef = Proto.createMessage(() => ({ id: Proto.requiredString(1) }));
export type CodeletRef = Proto.Infer<typeof CodeletRef>;

export const SceneRef = Proto.createMessage(() => ({ id: Proto.requiredString(1) }));
export type SceneRef = Proto.Infer<typeof SceneRef>;

export const MotionGraphicRef = Proto.createMessage(() => ({ id: Proto.requiredString(1) }));
export type MotionGraphicRef = Proto.Infer<typeof MotionGraphicRef>;

/**
 * Numbers 1 to 4 depend on the variant: 2 is an extension string for a document origin but a
 * version integer for a template origin. The tags use 10 and 11, clear of that range.
 */
export const ResourceOrigin = Proto.createOneof("type", () => [
  {
    type: Proto.constantString(10, "DOCUMENT_ORIGIN"),
    id: Proto.requiredString(1),
    extension: Proto.optionalString(2),
    revision: Proto.optionalInt32(3),
    brandId: Proto.optionalString(4),
  },
  {
    type: Proto.constantString(11, "TEMPLATE_ORIGIN"),
    id: Proto.requiredString(1),
    version: Proto.optionalInt32(2),
  },
]);
export type ResourceOrigin = Proto.Infer<typeof ResourceOrigin>;

/**
 * This list is called audios, while DocumentResourceRefs calls its own audio, so code that copies
 * between the two by property name would miss it.
 */
export const ResourceEntrySet = Proto.createMessage(() => ({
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
export type ResourceEntrySet = Proto.Infer<typeof ResourceEntrySet>;

export const FontResourceEntry = Proto.createMessage(() => ({
  ref: Proto.requiredObject(1, FontResourceRef),
}));
export type FontResourceEntry = Proto.Infer<typeof FontResourceEntry>;

/**
 * The parent is a plain reference and not another entry, so one entry shows a single step of
 * derivation; going further up needs the parent's own entry.
 */
export const MediaResourceEntry = Proto.createMessage(() => ({
  ref: Proto.requiredObject(1, MediaRef),
  derivationParent: Proto.optionalObject(2, MediaRef),
}));
export type MediaResourceEntry = Proto.Infer<typeof MediaResourceEntry>;

export const VideoResourceEntry = Proto.createMessage(() => ({ ref: Proto.requiredObject(1, VideoRef) }));
export type VideoResourceEntry = Proto.Infer<typeof VideoResourceEntry>;

export const AudioResourceEntry = Proto.createMessage(() => ({ ref: Proto.requiredObject(1, AudioRef) }));
export type AudioResourceEntry = Proto.Infer<typeof AudioResourceEntry>;

/**
 * Embeds are identified by url and have no reference type; in DocumentResourceRefs they are bare
 * strings.
 */
export const EmbedResourceEntry = Proto.createMessage(() => ({ url: Proto.requiredString(1) }));
export type EmbedResourceEntry = Proto.Infer<typeof EmbedResourceEntry>;

export const CodeletResourceEntry = Proto.createMessage(() => ({ ref: Proto.requiredObject(1, CodeletRef) }));
export type CodeletResourceEntry = Proto.Infer<typeof CodeletResourceEntry>;

export const SceneResourceEntry = Proto.createMessage(() => ({ ref: Proto.requiredObject(1, SceneRef) }));
export type SceneResourceEntry = Proto.Infer<typeof SceneResourceEntry>;

export const MotionGraphicResourceEntry = Proto.createMessage(() => ({
  ref: Proto.requiredObject(1, MotionGraphicRef),
}));
export type MotionGraphicResourceEntry = Proto.Infer<typeof MotionGraphicResourceEntry>;

/**
 * Content and resourceRefs are optional independently of each other, so check each one. Since
 * resourceRefs holds references, a blueprint listed there comes without its content and has to be
 * looked up separately.
 */
export const BlueprintResourceEntry = Proto.createMessage(() => ({
  ref: Proto.requiredObject(1, BlueprintRef),
  content: Proto.optionalBytes(2),
  resourceRefs: Proto.optionalObject(3, DocumentResourceRefs),
}));
export type BlueprintResourceEntry = Proto.Infer<typeof BlueprintResourceEntry>;
