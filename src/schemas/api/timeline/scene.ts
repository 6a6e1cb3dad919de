// A design flattened into scenes of layers and sprites, ready to be encoded as video.

import * as Proto from "#base/proto/proto.ts";
import { ChartElement } from "../content/element/design_element.ts";
import { VideoTimeline } from "../media/video_files.ts";
import { TimelineAlphaMask, TimelineTimedEffect } from "./effects.ts";
import { TimelineBox, TimelinePoint, TimelineSize, TimelineTransform } from "./geometry.ts";
import {
  TimelineAudioEffect,
  TimelineAudioTrack,
  TimelineFade,
  type TimelineLoopMode,
  TimelineLoopModeUtil,
  TimelineTrim,
  TimelineVideoFilter,
} from "./playback.ts";
import { TimelineTransition } from "./transition.ts";

/**
 * The two audio lists and the transitions come in a global and a plain form that stay separate
 * fields, so code that handles one list has not handled the other. There is a globalTransitionIn
 * but no plain transitionIn; only the way out has both forms. The scene's durationUs is required,
 * while layers and audio tracks may omit theirs.
 */
export const TimelineScene = Proto.createMessage(() => ({
  dimensions: Proto.requiredObject(1, TimelineSize),
  layers: Proto.repeatedObject(2, TimelineLayer),
  globalAudioTracks: Proto.repeatedObject(3, TimelineAudioTrack),
  audioTracks: Proto.repeatedObject(4, TimelineAudioTrack),
  durationUs: Proto.requiredInt64(5),
  globalTransitionIn: Proto.optionalObject(6, TimelineTransition),
  globalTransitionOut: Proto.optionalObject(7, TimelineTransition),
  transitionOut: Proto.optionalObject(8, TimelineTransition),
}));
export type TimelineScene = Proto.Infer<typeof TimelineScene>;

/**
 * Written by hand to mirror the common fields of the TimelineLayer schema below. A field added,
 * removed or made optional in one place has to change in the other as well.
 */
interface TimelineLayerBase {
  /**
   * Carried as a 64-bit integer in the schema but as a plain number here, so values beyond 2^53 -
   * 1 cannot be represented exactly. The same holds for startUs and durationUs.
   */
  readonly layerId?: number | undefined;
  readonly top: number;
  readonly left: number;
  readonly width: number;
  readonly height: number;
  readonly rotation: number;
  readonly opacity: number;
  readonly startUs?: number | undefined;
  readonly durationUs?: number | undefined;
  readonly transformOrigin?: TimelinePoint | undefined;
  /**
   * A Map rather than a plain object: read it with get or by iteration, since bracket access and
   * Object.keys find no entries.
   */
  readonly transforms: ReadonlyMap<string, TimelineTransform>;
  readonly alphaMasks: readonly TimelineAlphaMask[];
  readonly timedEffects: readonly TimelineTimedEffect[];
}

/**
 * Checking layerType narrows a layer to one variant and makes its own fields available. The union
 * is spelled out rather than inferred because a GROUP contains TimelineLayer again, and TypeScript
 * cannot infer a type from an initializer that refers to itself.
 */
export type TimelineLayer = TimelineLayerBase &
  (
    | {
        readonly layerType: "GROUP";
        /**
         * Groups can nest to any depth, so code that must visit every layer of a scene has to
         * recurse here and not just loop over the scene's own list.
         */
        readonly layers: readonly TimelineLayer[];
        /**
         * The mask's offset, size and sprite id are optional independently of one another, so the
         * presence of one does not prove the others are there.
         */
        readonly maskOffset?: TimelinePoint | undefined;
        readonly maskSize?: TimelineSize | undefined;
        readonly maskSpriteId?: string | undefined;
      }
    | { readonly layerType: "COLOR"; readonly color: string }
    | {
        readonly layerType: "STATIC";
        readonly offset: TimelinePoint;
        /**
         * Optional although offset is required, so a layer can have a position without naming a
         * sprite.
         */
        readonly spriteId?: string | undefined;
      }
    | {
        readonly layerType: "IMAGE";
        readonly imageDimensions?: TimelineSize | undefined;
        readonly offset: TimelinePoint;
        readonly maskOffset?: TimelinePoint | undefined;
        readonly maskSize?: TimelineSize | undefined;
        readonly imageBox: TimelineBox;
        readonly spriteId?: string | undefined;
        readonly maskSpriteId?: string | undefined;
      }
    | {
        readonly layerType: "VIDEO";
        readonly id: string;
        readonly flipX: boolean;
        readonly flipY: boolean;
        readonly recoloring: ReadonlyMap<string, string>;
        readonly playbackRate?: number | undefined;
        readonly filter?: TimelineVideoFilter | undefined;
        readonly trim?: TimelineTrim | undefined;
        /**
         * Required like volume, so a video that plays once or is silent must still state both;
         * playbackRate and trim may be left out.
         */
        readonly loop: TimelineLoopMode;
        readonly volume: number;
        readonly maskOffset?: TimelinePoint | undefined;
        readonly maskSize?: TimelineSize | undefined;
        readonly lutOffset?: TimelinePoint | undefined;
        readonly imageBox: TimelineBox;
        readonly audioEffects: readonly TimelineAudioEffect[];
        readonly fadeIn?: TimelineFade | undefined;
        readonly fadeOut?: TimelineFade | undefined;
        /**
         * A video has no spriteId or offset as IMAGE does. Its picture comes through this list,
         * which may be empty as far as the type is concerned.
         */
        readonly videoTimelines: readonly VideoTimeline[];
        readonly maskSpriteId?: string | undefined;
        readonly lutSpriteId?: string | undefined;
        readonly backgroundColor?: string | undefined;
      }
    | {
        readonly layerType: "CHART";
        readonly id: string;
        readonly chartElement: ChartElement;
      }
  );
/**
 * The explicit annotation breaks the circular inference caused by GROUP naming TimelineLayer
 * inside its own definition. The callback matters too: the constant is not yet assigned while
 * createOneof is being called, so the self-reference can only be read later.
 */
export const TimelineLayer: Proto.OneofType<TimelineLayer> = Proto.createOneof("layerType", () => {
  // Spread into every variant below. These fields use numbers from 7 to 19, clear of the type
  // numbers 1 to 6 and of the variants' own fields, which begin at 27. A new common field must
  // avoid all of these.
  const common = {
    layerId: Proto.optionalInt64(18),
    top: Proto.requiredDouble(12),
    left: Proto.requiredDouble(13),
    width: Proto.requiredDouble(14),
    height: Proto.requiredDouble(15),
    rotation: Proto.requiredDouble(16),
    opacity: Proto.requiredDouble(7),
    startUs: Proto.optionalInt64(8),
    durationUs: Proto.optionalInt64(9),
    transformOrigin: Proto.optionalObject(10, TimelinePoint),
    transforms: Proto.stringObjectMap(11, TimelineTransform),
    alphaMasks: Proto.repeatedObject(17, TimelineAlphaMask),
    timedEffects: Proto.repeatedObject(19, TimelineTimedEffect),
  };
  // Numbers from 27 up are reused between variants and mean something only once the type is known:
  // 27 is layers in GROUP, color in COLOR, offset in STATIC, imageDimensions in IMAGE and id in
  // VIDEO and CHART. VIDEO already fills 27 to 46 without a gap, so its next field needs a higher
  // number.
  return [
    {
      layerType: Proto.constantString(1, "GROUP"),
      ...common,
      layers: Proto.repeatedObject(27, TimelineLayer),
      maskOffset: Proto.optionalObject(28, TimelinePoint),
      maskSize: Proto.optionalObject(29, TimelineSize),
      maskSpriteId: Proto.optionalString(30),
    },
    { layerType: Proto.constantString(2, "COLOR"), ...common, color: Proto.requiredString(27) },
    {
      layerType: Proto.constantString(3, "STATIC"),
      ...common,
      offset: Proto.requiredObject(27, TimelinePoint),
      spriteId: Proto.optionalString(28),
    },
    {
      layerType: Proto.constantString(4, "IMAGE"),
      ...common,
      imageDimensions: Proto.optionalObject(27, TimelineSize),
      offset: Proto.requiredObject(28, TimelinePoint),
      maskOffset: Proto.optionalObject(32, TimelinePoint),
      maskSize: Proto.optionalObject(34, TimelineSize),
      imageBox: Proto.requiredObject(33, TimelineBox),
      spriteId: Proto.optionalString(35),
      maskSpriteId: Proto.optionalString(36),
    },
    {
      layerType: Proto.constantString(5, "VIDEO"),
      ...common,
      id: Proto.requiredString(27),
      flipX: Proto.requiredBoolean(28),
      flipY: Proto.requiredBoolean(29),
      recoloring: Proto.stringStringMap(36),
      playbackRate: Proto.optionalDouble(37),
      filter: Proto.optionalObject(30, TimelineVideoFilter),
      trim: Proto.optionalObject(31, TimelineTrim),
      loop: Proto.requiredStringEnum(32, TimelineLoopModeUtil),
      volume: Proto.requiredDouble(33),
      maskOffset: Proto.optionalObject(34, TimelinePoint),
      maskSize: Proto.optionalObject(42, TimelineSize),
      lutOffset: Proto.optionalObject(38, TimelinePoint),
      imageBox: Proto.requiredObject(35, TimelineBox),
      audioEffects: Proto.repeatedObject(39, TimelineAudioEffect),
      fadeIn: Proto.optionalObject(40, TimelineFade),
      fadeOut: Proto.optionalObject(41, TimelineFade),
      videoTimelines: Proto.repeatedObject(43, VideoTimeline),
      maskSpriteId: Proto.optionalString(44),
      lutSpriteId: Proto.optionalString(45),
      backgroundColor: Proto.optionalString(46),
    },
    {
      layerType: Proto.constantString(6, "CHART"),
      ...common,
      id: Proto.requiredString(27),
      chartElement: Proto.requiredObject(38, ChartElement),
    },
  ];
});

/**
 * Describes a rectangle within a spritesheet rather than an image of its own. With an offset of x
 * 100, y 0 and dimensions of 50 by 50, the sprite covers x from 100 to 150 and y from 0 to 50 of
 * the sheet.
 */
export const TimelineSprite = Proto.createMessage(() => ({
  spritesheetId: Proto.requiredString(3),
  offset: Proto.requiredObject(1, TimelinePoint),
  dimensions: Proto.requiredObject(2, TimelineSize),
}));
export type TimelineSprite = Proto.Infer<typeof TimelineSprite>;

/**
 * Every field is optional, so an empty object satisfies the schema. A reader has to test which
 * location it was given before using it.
 */
export const TimelineSpritesheet = Proto.createMessage(() => ({
  bucket: Proto.optionalString(1),
  key: Proto.optionalString(2),
  url: Proto.optionalString(3),
  fileUri: Proto.optionalString(4),
}));
export type TimelineSpritesheet = Proto.Infer<typeof TimelineSpritesheet>;

/**
 * Resolving a sprite takes two lookups: its id in sprites gives the rectangle and a spritesheetId,
 * and that id in spritesheets gives the location. Both maps have to travel together, and dropping
 * a sheet that a sprite still names leaves that sprite without a source.
 */
export const TimelineSpriteSet = Proto.createMessage(() => ({
  sprites: Proto.stringObjectMap(1, TimelineSprite),
  spritesheets: Proto.stringObjectMap(2, TimelineSpritesheet),
}));
export type TimelineSpriteSet = Proto.Infer<typeof TimelineSpriteSet>;
