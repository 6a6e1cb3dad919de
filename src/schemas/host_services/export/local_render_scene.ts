/*
 * Declares a scene as a tree of positioned layers together with its audio tracks, duration and
 * transitions. One function supplies the placement and timing fields that all five kinds of layer
 * share, and each kind adds its own. A group holds further layers of any kind, so group and union
 * refer to each other; this works only because both are declared through callbacks that run later.
 * The group's type is written by hand for the same reason, while the others are inferred.
 */
import * as Proto from "#base/proto/proto.ts";
import { VideoTimeline } from "#schemas/api/media/video_files.ts";
import { TimelineAlphaMask, TimelineTimedEffect } from "#schemas/api/timeline/effects.ts";
import {
  TimelineBox,
  TimelinePoint,
  TimelineSize,
  TimelineTransform,
} from "#schemas/api/timeline/geometry.ts";
import {
  TimelineAudioEffect,
  TimelineAudioTrack,
  TimelineFade,
  TimelineLoopModeUtil,
  TimelineTrim,
  TimelineVideoFilter,
} from "#schemas/api/timeline/playback.ts";
import { TimelineTransition } from "#schemas/api/timeline/transition.ts";

/**
 * Takes up numbers 7 to 19 in every layer, so a kind's own fields must stay clear of those; they
 * start at 27. Being a function, it gives each kind a fresh set of field objects. A field added
 * here reaches all five kinds, including the handwritten `GroupLayer` type, which extends what
 * this returns.
 */
const layerFields = () => ({
  opacity: Proto.requiredDouble(7),
  startUs: Proto.optionalInt64(8),
  durationUs: Proto.optionalInt64(9),
  transformOrigin: Proto.optionalObject(10, TimelinePoint),
  transforms: Proto.stringObjectMap(11, TimelineTransform),
  top: Proto.requiredDouble(12),
  left: Proto.requiredDouble(13),
  width: Proto.requiredDouble(14),
  height: Proto.requiredDouble(15),
  rotation: Proto.requiredDouble(16),
  alphaMasks: Proto.repeatedObject(17, TimelineAlphaMask),
  layerId: Proto.optionalInt64(18),
  timedEffects: Proto.repeatedObject(19, TimelineTimedEffect),
});

// Groups nest, so the compiler cannot derive their type from their declaration.
interface GroupLayer extends Proto.ValueOf<ReturnType<typeof layerFields>> {
  readonly layerType: "GROUP";
  /**
   * Closes the loop: a layer may be a group whose layers are groups again. The schema sets no
   * limit on depth, so code that walks the tree should expect nesting.
   */
  readonly layers: readonly LocalRenderLayer[];
  readonly maskOffset?: TimelinePoint | undefined;
  readonly maskSize?: TimelineSize | undefined;
  readonly maskSpriteId?: string | undefined;
}
/**
 * The explicit annotation is what stops the circular inference. The price is that the group's own
 * fields are listed twice, so a change to one of them belongs in the interface as well.
 * `LocalRenderLayer` is declared further down, and reading it outside the callback would throw
 * while the module loads.
 */
const GroupLayer: Proto.MessageType<GroupLayer> = Proto.createMessage(() => ({
  layerType: Proto.constantString(1, "GROUP"),
  ...layerFields(),
  layers: Proto.repeatedObject(27, LocalRenderLayer),
  maskOffset: Proto.optionalObject(28, TimelinePoint),
  maskSize: Proto.optionalObject(29, TimelineSize),
  maskSpriteId: Proto.optionalString(30),
}));

/**
 * `GroupLayer` goes in as a finished message and so brings its own tag 1, while the other cases
 * are written out. The same key can have different numbers from kind to kind: `maskOffset` is 28
 * in a group, 32 in an image and 34 in a video. Number 27 likewise means `color`, `offset` or `id`
 * depending on the case.
 */
export const LocalRenderLayer = Proto.createOneof("layerType", () => [
  GroupLayer,
  { layerType: Proto.constantString(2, "COLOR"), ...layerFields(), color: Proto.requiredString(27) },
  {
    layerType: Proto.constantString(3, "STATIC"),
    ...layerFields(),
    offset: Proto.requiredObject(27, TimelinePoint),
    spriteId: Proto.optionalString(28),
  },
  {
    layerType: Proto.constantString(4, "IMAGE"),
    ...layerFields(),
    imageDimensions: Proto.optionalObject(27, TimelineSize),
    offset: Proto.requiredObject(28, TimelinePoint),
    maskOffset: Proto.optionalObject(32, TimelinePoint),
    imageBox: Proto.requiredObject(33, TimelineBox),
    maskSize: Proto.optionalObject(34, TimelineSize),
    spriteId: Proto.optionalString(35),
    maskSpriteId: Proto.optionalString(36),
  },
  {
    layerType: Proto.constantString(5, "VIDEO"),
    ...layerFields(),
    id: Proto.requiredString(27),
    flipX: Proto.requiredBoolean(28),
    flipY: Proto.requiredBoolean(29),
    filter: Proto.optionalObject(30, TimelineVideoFilter),
    trim: Proto.optionalObject(31, TimelineTrim),
    loop: Proto.requiredStringEnum(32, TimelineLoopModeUtil),
    volume: Proto.requiredDouble(33),
    maskOffset: Proto.optionalObject(34, TimelinePoint),
    imageBox: Proto.requiredObject(35, TimelineBox),
    recoloring: Proto.stringStringMap(36),
    playbackRate: Proto.optionalDouble(37),
    lutOffset: Proto.optionalObject(38, TimelinePoint),
    audioEffects: Proto.repeatedObject(39, TimelineAudioEffect),
    fadeIn: Proto.optionalObject(40, TimelineFade),
    fadeOut: Proto.optionalObject(41, TimelineFade),
    maskSize: Proto.optionalObject(42, TimelineSize),
    videoTimelines: Proto.repeatedObject(43, VideoTimeline),
    maskSpriteId: Proto.optionalString(44),
    lutSpriteId: Proto.optionalString(45),
    backgroundColor: Proto.optionalString(46),
  },
]);
export type LocalRenderLayer = Proto.Infer<typeof LocalRenderLayer>;

/** A drawn page taken apart into layers, for hosts that encode video. This one only has to accept it. */
export const LocalRenderScene = Proto.createMessage(() => ({
  dimensions: Proto.requiredObject(1, TimelineSize),
  layers: Proto.repeatedObject(2, LocalRenderLayer),
  globalAudioTracks: Proto.repeatedObject(3, TimelineAudioTrack),
  audioTracks: Proto.repeatedObject(4, TimelineAudioTrack),
  durationUs: Proto.requiredInt64(5),
  globalTransitionIn: Proto.optionalObject(6, TimelineTransition),
  globalTransitionOut: Proto.optionalObject(7, TimelineTransition),
  transitionOut: Proto.optionalObject(8, TimelineTransition),
}));
/**
 * `dimensions` and `durationUs` are required, while `layers` is repeated and may be empty, so a
 * blank scene still has a size and a length.
 */
export type LocalRenderScene = Proto.Infer<typeof LocalRenderScene>;
