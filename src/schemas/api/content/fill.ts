// What paints an area or an outline: colours, gradients, images and video.

import * as Proto from "#base/proto/proto.ts";
import { VideoEffect } from "./effects.ts";
import { ElementAnimation, RepeatingAnimations } from "./element/animation.ts";
import { AudioEffect, AudioFades } from "./page/page_audio.ts";
import { PageTransition } from "./page/page_transition.ts";
import { AltText, LoopMode, LoopModeUtil, Position, ResolvableRef, VariableRef } from "./primitives.ts";

/**
 * Models the paint of an area and the outline that uses it. Fill is the hub: it may carry an
 * image, a video, a gradient or a plain colour, plus locking, animation and variable references.
 * The four paints are separate optional fields and not a oneof, so the schema lets several be set
 * and the reader has to decide which one to use. Stroke may in turn hold a Fill, and FillList
 * holds several. Numbers, not source order, identify stored fields, so a new field needs one that
 * its message does not use yet.
 */
export const Fill = Proto.createMessage(() => ({
  dropTarget: Proto.optionalBoolean(1),
  image: Proto.optionalObject(2, ImageFill),
  video: Proto.optionalObject(9, VideoFill),
  gradient: Proto.optionalObject(11, Gradient),
  color: Proto.optionalString(3),
  transparency: Proto.requiredDouble(4),
  locked: Proto.requiredBoolean(6),
  preventUnlock: Proto.requiredBoolean(10),
  contentRole: Proto.optionalString(5),
  datasetFieldId: Proto.optionalString(12),
  durationUs: Proto.optionalInt64(14),
  transition: Proto.optionalObject(13, PageTransition),
  flipX: Proto.requiredBoolean(7),
  flipY: Proto.requiredBoolean(8),
  variableReferences: Proto.optionalObject(15, FillVariableReferences),
  animation: Proto.optionalObject(16, ElementAnimation),
  repeatingAnimations: Proto.optionalObject(17, RepeatingAnimations),
  placeholderConfig: Proto.optionalObject(18, FillPlaceholderConfig),
}));
export type Fill = Proto.Infer<typeof Fill>;

/**
 * Image and video fills share field names but not numbers: transparency is 5 here and 3 in
 * VideoFill, recoloring 3 here and 10 there. A field line copied from one to the other would land
 * on the wrong number. imageBox may be absent here, while a video must have one.
 */
export const ImageFill = Proto.createMessage(() => ({
  media: Proto.requiredObject(1, ResolvableRef),
  derivedMedia: Proto.optionalObject(9, ResolvableRef),
  imageBox: Proto.optionalObject(2, ImageBox),
  transparency: Proto.requiredDouble(5),
  recoloring: Proto.stringStringMap(3),
  filter: Proto.optionalObject(4, ImageFilter),
  altText: Proto.optionalObject(10, AltText),
}));
export type ImageFill = Proto.Infer<typeof ImageFill>;

/**
 * Three fields pass a default of their own: LoopMode.NONE for presentationLoop, true for autoplay
 * and 1 for volume. These are part of the format, since changing one changes how a record that
 * leaves the field out is read.
 */
export const VideoFill = Proto.createMessage(() => ({
  video: Proto.requiredString(1),
  id: Proto.optionalString(13),
  imageBox: Proto.requiredObject(2, ImageBox),
  transparency: Proto.requiredDouble(3),
  recoloring: Proto.stringStringMap(10),
  filter: Proto.optionalObject(4, ImageFilter),
  videoEffects: Proto.repeatedObject(14, VideoEffect),
  videoEffectTombstones: Proto.repeatedInt32(15),
  audioEffects: Proto.repeatedObject(17, AudioEffect),
  audioEffectTombstones: Proto.repeatedInt32(18),
  trim: Proto.optionalObject(5, VideoTrim),
  presentationLoop: Proto.requiredStringEnum(6, LoopModeUtil, LoopMode.NONE),
  autoplay: Proto.requiredBoolean(9, true),
  playbackRate: Proto.optionalDouble(11),
  volume: Proto.requiredDouble(7, 1),
  altText: Proto.optionalObject(12, AltText),
  audioFade: Proto.optionalObject(16, AudioFades),
}));
export type VideoFill = Proto.Infer<typeof VideoFill>;

/**
 * width is 4 and height is 3, the reverse of their source order. Renumbering by position would
 * swap the two in stored boxes: 200 wide by 100 high would be read as 100 by 200.
 */
export const ImageBox = Proto.createMessage(() => ({
  top: Proto.requiredDouble(1),
  left: Proto.requiredDouble(2),
  width: Proto.requiredDouble(4),
  height: Proto.requiredDouble(3),
  rotation: Proto.requiredDouble(5),
}));
export type ImageBox = Proto.Infer<typeof ImageBox>;

export const ImageFilter = Proto.createMessage(() => ({
  preset: Proto.optionalObject(9, FilterPreset),
  brightness: Proto.requiredDouble(1),
  contrast: Proto.requiredDouble(2),
  saturation: Proto.requiredDouble(3),
  tint: Proto.requiredDouble(4),
  tintAmount: Proto.requiredDouble(5),
  blur: Proto.requiredDouble(6),
  xpro: Proto.requiredDouble(8),
  warmth: Proto.requiredDouble(10),
  clarity: Proto.requiredDouble(11),
  vibrance: Proto.requiredDouble(12),
  highlights: Proto.requiredDouble(13),
  shadows: Proto.requiredDouble(14),
  vignette: Proto.requiredDouble(7),
  fade: Proto.requiredDouble(15),
}));
export type ImageFilter = Proto.Infer<typeof ImageFilter>;

export const FilterPreset = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  intensity: Proto.requiredDouble(2),
}));
export type FilterPreset = Proto.Infer<typeof FilterPreset>;

export const VideoTrim = Proto.createMessage(() => ({
  startUs: Proto.requiredDouble(1),
  endUs: Proto.requiredDouble(2),
}));
export type VideoTrim = Proto.Infer<typeof VideoTrim>;

/**
 * Number 2 is a double in LINEAR and a Position in RADIAL, so type has to be known before it is
 * read. The numbers in constantString mark cases and may repeat field numbers: LINEAR is case 1
 * while its stops are field 1.
 */
export const Gradient = Proto.createOneof("type", () => [
  {
    type: Proto.constantString(1, "LINEAR"),
    stops: Proto.repeatedObject(1, GradientStop),
    rotation: Proto.requiredDouble(2),
  },
  {
    type: Proto.constantString(2, "RADIAL"),
    stops: Proto.repeatedObject(1, GradientStop),
    center: Proto.requiredObject(2, Position),
  },
]);
export type Gradient = Proto.Infer<typeof Gradient>;

export const GradientStop = Proto.createMessage(() => ({
  color: Proto.requiredString(1),
  transparency: Proto.requiredDouble(2),
  position: Proto.requiredDouble(3),
}));
export type GradientStop = Proto.Infer<typeof GradientStop>;

/**
 * One reference covers two kinds of paint. Numbers 2 and 3 match image and color in Fill, where
 * video and gradient have 9 and 11.
 */
export const FillVariableReferences = Proto.createMessage(() => ({
  imageOrVideo: Proto.optionalObject(2, VariableRef),
  colorOrGradient: Proto.optionalObject(3, VariableRef),
}));
export type FillVariableReferences = Proto.Infer<typeof FillVariableReferences>;

export const FillPlaceholderConfig = Proto.createMessage(() => ({ replaceableId: Proto.requiredString(1) }));
export type FillPlaceholderConfig = Proto.Infer<typeof FillPlaceholderConfig>;

export const Stroke = Proto.createMessage(() => ({
  weight: Proto.requiredDouble(1),
  color: Proto.optionalString(2),
  fill: Proto.optionalObject(5, Fill),
  dashPattern: Proto.repeatedInt32(3),
  flatCaps: Proto.requiredBoolean(32),
}));
export type Stroke = Proto.Infer<typeof Stroke>;

/**
 * Putting the list in a message lets an optional field that holds it be absent, which a bare
 * repeated field could not tell from empty.
 */
export const FillList = Proto.createMessage(() => ({
  fills: Proto.repeatedObject(1, Fill),
  fillTombstones: Proto.repeatedInt32(2),
}));
export type FillList = Proto.Infer<typeof FillList>;
