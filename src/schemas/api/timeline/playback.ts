// How video and audio are filtered, trimmed and faded in a scene.

import * as Proto from "#base/proto/proto.ts";

/**
 * The numbers, not the order of the properties, identify the fields in encoded data: tintAmount
 * stands beside tint yet is 8, while vignette and xpro hold 6 and 7. Renumbering to match the
 * listing would make already encoded filters read back under the wrong fields. Every adjustment is
 * required, so a filter that changes one must still supply the other thirteen.
 */
export const TimelineVideoFilter = Proto.createMessage(() => ({
  blur: Proto.requiredDouble(1),
  brightness: Proto.requiredDouble(2),
  contrast: Proto.requiredDouble(3),
  saturation: Proto.requiredDouble(4),
  tint: Proto.requiredDouble(5),
  tintAmount: Proto.requiredDouble(8),
  vignette: Proto.requiredDouble(6),
  xpro: Proto.requiredDouble(7),
  warmth: Proto.requiredDouble(9),
  clarity: Proto.requiredDouble(10),
  vibrance: Proto.requiredDouble(11),
  highlights: Proto.requiredDouble(12),
  shadows: Proto.requiredDouble(13),
  fade: Proto.requiredDouble(14),
}));
export type TimelineVideoFilter = Proto.Infer<typeof TimelineVideoFilter>;

/**
 * Holds two positions, whereas TimelineAudioTrack pairs its startUs with a durationUs. A trim from
 * 2000000 to 5000000 therefore covers 3000000.
 */
export const TimelineTrim = Proto.createMessage(() => ({
  startUs: Proto.requiredInt64(1),
  endUs: Proto.requiredInt64(2),
}));
export type TimelineTrim = Proto.Infer<typeof TimelineTrim>;

export const TimelineLoopModeUtil = Proto.createEnumUtil(2, { offset: 1 });
export type TimelineLoopMode = Proto.Infer<typeof TimelineLoopModeUtil>;

/**
 * TimelineEasing is a const declared further down. Naming it here works because the fields are
 * built in a callback that runs after the module has loaded; a bare object literal would throw a
 * ReferenceError on import.
 */
export const TimelineFade = Proto.createMessage(() => ({
  durationUs: Proto.requiredInt64(1),
  offsetUs: Proto.optionalInt64(3),
  easing: Proto.requiredObject(2, TimelineEasing),
}));
export type TimelineFade = Proto.Infer<typeof TimelineFade>;

export const TimelineEasing = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "LOGISTIC_SIGMOID") },
  { type: Proto.constantString(2, "LINEAR") },
  { type: Proto.constantString(3, "RESERVED_3") },
  { type: Proto.constantString(4, "RESERVED_4") },
]);
export type TimelineEasing = Proto.Infer<typeof TimelineEasing>;

/**
 * The loop field passes a third argument that the VIDEO layer's loop does not, so the two
 * definitions are not interchangeable even though they share TimelineLoopModeUtil.
 */
export const TimelineAudioTrack = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  trim: Proto.optionalObject(2, TimelineTrim),
  volume: Proto.requiredDouble(3),
  startUs: Proto.requiredInt64(4),
  durationUs: Proto.optionalInt64(5),
  loop: Proto.requiredStringEnum(6, TimelineLoopModeUtil, 2),
  fadeIn: Proto.optionalObject(7, TimelineFade),
  fadeOut: Proto.optionalObject(8, TimelineFade),
  audioEffects: Proto.repeatedObject(9, TimelineAudioEffect),
}));
export type TimelineAudioTrack = Proto.Infer<typeof TimelineAudioTrack>;

/**
 * The DUCKING type and attackDurationUs both carry 11: the number that selects a variant is
 * separate from the numbers of the fields inside it.
 */
export const TimelineAudioEffect = Proto.createOneof("type", () => [
  {
    type: Proto.constantString(11, "DUCKING"),
    attackDurationUs: Proto.requiredInt64(11),
    releaseDurationUs: Proto.requiredInt64(12),
    attenuationDb: Proto.requiredDouble(13),
    easing: Proto.requiredObject(14, TimelineEasing),
    duckingWindows: Proto.repeatedObject(15, DuckingWindow),
  },
]);
export type TimelineAudioEffect = Proto.Infer<typeof TimelineAudioEffect>;

export const DuckingWindow = Proto.createMessage(() => ({
  startUs: Proto.requiredInt64(1),
  endUs: Proto.requiredInt64(2),
}));
export type DuckingWindow = Proto.Infer<typeof DuckingWindow>;
