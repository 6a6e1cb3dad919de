// Sizes, points and keyframed transforms on a scene's timeline.

import * as Proto from "#base/proto/proto.ts";

export const TimelineSize = Proto.createMessage(() => ({
  width: Proto.requiredDouble(1),
  height: Proto.requiredDouble(2),
}));
export type TimelineSize = Proto.Infer<typeof TimelineSize>;

export const TimelinePoint = Proto.createMessage(() => ({
  x: Proto.requiredDouble(1),
  y: Proto.requiredDouble(2),
}));
export type TimelinePoint = Proto.Infer<typeof TimelinePoint>;

/**
 * Width is number 4 and height is 3, the reverse of their listed order. Keep each number with its
 * name when rearranging.
 */
export const TimelineBox = Proto.createMessage(() => ({
  top: Proto.requiredDouble(1),
  left: Proto.requiredDouble(2),
  width: Proto.requiredDouble(4),
  height: Proto.requiredDouble(3),
  rotation: Proto.requiredDouble(5),
}));
export type TimelineBox = Proto.Infer<typeof TimelineBox>;

/**
 * The callback delays the use of TimelineKeyframe and the timing util, both declared below;
 * evaluating it at once would throw.
 */
export const TimelineTransform = Proto.createMessage(() => ({
  points: Proto.repeatedObject(1, TimelineKeyframe),
  timingFunction: Proto.requiredStringEnum(3, TimelineTimingFunctionUtil, 1),
}));
export type TimelineTransform = Proto.Infer<typeof TimelineTransform>;

/**
 * A keyframe may omit timingFunction, though its transform requires one, so readers must handle
 * the absence.
 */
export const TimelineKeyframe = Proto.createMessage(() => ({
  timeUs: Proto.requiredInt64(1),
  value: Proto.requiredDouble(2),
  timingFunction: Proto.optionalStringEnum(3, TimelineTimingFunctionUtil),
}));
export type TimelineKeyframe = Proto.Infer<typeof TimelineKeyframe>;

export const TimelineTimingFunctionUtil = Proto.createEnumUtil(22, { offset: 1 });
export type TimelineTimingFunction = Proto.Infer<typeof TimelineTimingFunctionUtil>;
