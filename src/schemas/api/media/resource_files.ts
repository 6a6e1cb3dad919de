// Files of the other things a design can use: codelets, scenes and blueprints.

import * as Proto from "#base/proto/proto.ts";
import { FontFamilyFiles } from "../font/font_files.ts";
import { AudioFile } from "./audio_files.ts";
import { EmbedRecord } from "./embed.ts";
import { MediaFileSet } from "./media_files.ts";
import { VideoFile } from "./video_files.ts";

/**
 * Builds the message schemas, and the types inferred from them, for codelets, scenes, motion
 * graphics and blueprints, ending in a bundle of the resources that a blueprint carries. Schemas
 * are made from callbacks rather than plain objects, so a message can name another that is
 * declared further down; running a callback at once would reach a constant that is not yet
 * initialised. Data nests from a file to its URLs, and from a blueprint to its resources, which
 * may hold further blueprints. Fields are identified by their numbers, so lines may be reordered
 * but numbers must stay put.
 */
export const CodeletFile = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  url: Proto.optionalString(2),
  references: Proto.repeatedObject(3, CodeletReference),
}));
export type CodeletFile = Proto.Infer<typeof CodeletFile>;

export const CodeletReference = Proto.createMessage(() => ({
  elementId: Proto.requiredString(1),
  thumbnailUrl: Proto.optionalString(2),
}));
export type CodeletReference = Proto.Infer<typeof CodeletReference>;

/**
 * Both content and preview are optional, so a scene may arrive with only its id; readers must
 * check each before using its URL.
 */
export const SceneFile = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  content: Proto.optionalObject(2, SceneFileUrl),
  preview: Proto.optionalObject(3, SceneFileUrl),
  recolorableColors: Proto.repeatedObject(4, SceneRecolorableColor),
  sceneImages: Proto.repeatedObject(5, SceneImageSet),
}));
export type SceneFile = Proto.Infer<typeof SceneFile>;

export const SceneFileUrl = Proto.createMessage(() => ({
  url: Proto.requiredString(1),
  urlExpiry: Proto.optionalInt64(2),
}));
export type SceneFileUrl = Proto.Infer<typeof SceneFileUrl>;

export const SceneRecolorableColor = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  color: Proto.requiredString(2),
}));
export type SceneRecolorableColor = Proto.Infer<typeof SceneRecolorableColor>;

/**
 * Groups images under one quality tier. The list may be empty, and nothing in the schema stops two
 * sets of a scene from naming the same tier.
 */
export const SceneImageSet = Proto.createMessage(() => ({
  qualityTier: Proto.requiredStringEnum(1, SceneImageQualityTierUtil),
  files: Proto.repeatedObject(2, SceneImage),
}));
export type SceneImageSet = Proto.Infer<typeof SceneImageSet>;

export const SceneImageQualityTierUtil = Proto.createEnumUtil(6);
export type SceneImageQualityTier = Proto.Infer<typeof SceneImageQualityTierUtil>;

export const SceneImage = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  fileInfo: Proto.requiredObject(2, SceneFileUrl),
  width: Proto.requiredInt32(3),
  height: Proto.requiredInt32(4),
  mimeType: Proto.requiredStringEnum(5, SceneImageMimeTypeUtil),
}));
export type SceneImage = Proto.Infer<typeof SceneImage>;

/**
 * The list gives one number per member, in order, so the first member is sent as 0 and the second
 * as 1. Zero is therefore a real value here, not a sign of absence.
 */
export const SceneImageMimeTypeUtil = Proto.createEnumUtil(2, { numbers: [0, 1] });
export type SceneImageMimeType = Proto.Infer<typeof SceneImageMimeTypeUtil>;

export const MotionGraphicFile = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  content: Proto.optionalObject(2, MotionGraphicFileUrl),
}));
export type MotionGraphicFile = Proto.Infer<typeof MotionGraphicFile>;

export const MotionGraphicFileUrl = Proto.createMessage(() => ({
  url: Proto.requiredString(1),
  urlExpiry: Proto.optionalInt64(2),
}));
export type MotionGraphicFileUrl = Proto.Infer<typeof MotionGraphicFileUrl>;

/**
 * Written by hand because blueprints and their resources contain each other: inferring both types
 * from their schemas would make each depend on itself. Any field change must be made here and in
 * the schema below.
 */
export interface BlueprintFile {
  readonly id: string;
  readonly version: number;
  readonly url?: string | undefined;
  readonly content?: Uint8Array | undefined;
  readonly resources?: BlueprintResourceFiles | undefined;
}
export const BlueprintFile: Proto.MessageType<BlueprintFile> = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  version: Proto.requiredInt32(2),
  url: Proto.optionalString(3),
  content: Proto.optionalBytes(6),
  resources: Proto.optionalObject(4, BlueprintResourceFiles),
}));

/**
 * The last field closes the loop back to blueprints, so code that walks a bundle has to recurse.
 */
export const BlueprintResourceFiles = Proto.createMessage(() => ({
  fonts: Proto.repeatedObject(1, FontFamilyFiles),
  media: Proto.repeatedObject(2, MediaFileSet),
  videos: Proto.repeatedObject(3, VideoFile),
  audio: Proto.repeatedObject(4, AudioFile),
  embeds: Proto.repeatedObject(5, EmbedRecord),
  codelets: Proto.repeatedObject(9, CodeletFile),
  scenes: Proto.repeatedObject(6, SceneFile),
  motionGraphics: Proto.repeatedObject(8, MotionGraphicFile),
  blueprints: Proto.repeatedObject(7, BlueprintFile),
}));
export type BlueprintResourceFiles = Proto.Infer<typeof BlueprintResourceFiles>;
