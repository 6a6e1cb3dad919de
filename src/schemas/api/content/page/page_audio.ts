// The sound of a page: tracks, fades and effects.

import * as Proto from "#base/proto/proto.ts";
import { EffectInterpolationModeUtil, StrengthKeyframe } from "../effects.ts";
import { LoopMode, LoopModeUtil } from "../primitives.ts";

/**
 * The field list sits in an arrow function because PageAudioTrack is a const declared further
 * down; reading it while the module loads would throw a ReferenceError.
 */
export const PageAudio = Proto.createMessage(() => ({
  tracks: Proto.repeatedObject(1, PageAudioTrack),
  trackTombstones: Proto.repeatedInt32(2),
}));
export type PageAudio = Proto.Infer<typeof PageAudio>;

/**
 * Only loop and volume carry defaults, REPEAT and 1. Numbers do not follow listing order: id is 9
 * and the highest in use is 11, so a new field can start at 12.
 */
export const PageAudioTrack = Proto.createMessage(() => ({
  audio: Proto.requiredString(1),
  id: Proto.optionalString(9),
  trim: Proto.optionalObject(2, AudioTrim),
  loop: Proto.requiredStringEnum(3, LoopModeUtil, LoopMode.REPEAT),
  volume: Proto.requiredDouble(4, 1),
  startUs: Proto.optionalDouble(5),
  durationUs: Proto.optionalDouble(6),
  fadeIn: Proto.optionalObject(7, AudioFade),
  fadeOut: Proto.optionalObject(8, AudioFade),
  audioEffects: Proto.repeatedObject(10, AudioEffect),
  audioEffectTombstones: Proto.repeatedInt32(11),
}));
export type PageAudioTrack = Proto.Infer<typeof PageAudioTrack>;

/**
 * Stores two end points, not a start and a length: 2000000 to 5000000 spans 3000000. The schema
 * does not check that endUs comes after startUs.
 */
export const AudioTrim = Proto.createMessage(() => ({
  startUs: Proto.requiredDouble(1),
  endUs: Proto.requiredDouble(2),
}));
export type AudioTrim = Proto.Infer<typeof AudioTrim>;

export const AudioFade = Proto.createMessage(() => ({
  durationUs: Proto.requiredDouble(1),
  easing: Proto.requiredObject(2, FadeEasing),
}));
export type AudioFade = Proto.Infer<typeof AudioFade>;

export const FadeEasing = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "LOGISTIC_SIGMOID") },
]);
export type FadeEasing = Proto.Infer<typeof FadeEasing>;

export const AudioFades = Proto.createMessage(() => ({
  fadeIn: Proto.optionalObject(1, AudioFade),
  fadeOut: Proto.optionalObject(2, AudioFade),
}));
export type AudioFades = Proto.Infer<typeof AudioFades>;

/**
 * Number 51 is maxGainDb in a GAIN but attenuationDb in a DUCKING, so it has a meaning only once
 * type is known.
 */
export const AudioEffect = Proto.createOneof("type", () => {
  // Spread into both cases, so numbers 1 to 3 are taken in each. Times here are int64, while
  // tracks and fades use doubles.
  const common = {
    startUs: Proto.requiredInt64(1),
    durationUs: Proto.optionalInt64(2),
    strengthKeyframes: Proto.int64ObjectMap(3, StrengthKeyframe),
  };
  return [
    { type: Proto.constantString(4, "GAIN"), ...common, maxGainDb: Proto.requiredDouble(51) },
    {
      type: Proto.constantString(5, "DUCKING"),
      ...common,
      attenuationDb: Proto.requiredDouble(51),
      attackDurationUs: Proto.requiredInt64(52),
      releaseDurationUs: Proto.requiredInt64(53),
      holdDurationUs: Proto.requiredInt64(54),
      interpolationMode: Proto.requiredStringEnum(55, EffectInterpolationModeUtil),
    },
  ];
});
export type AudioEffect = Proto.Infer<typeof AudioEffect>;
