// The tracks and segments of a video page.

import * as Proto from "#base/proto/proto.ts";
import { AssetEffect, TimedAssetEffect } from "../effects.ts";
import { DesignElement } from "../element/design_element.ts";
import { PageTransition, TickDuration, TickTimebase, TickTrim } from "./page_transition.ts";

/**
 * Durations below are bare tick counts, so the required timebase is what gives them a real length:
 * at 1000 ticksPerSecond, 2500 ticks last 2.5 seconds. Keep the two together when copying tracks
 * to another timeline.
 */
export const PageTimeline = Proto.createMessage(() => ({
  timebase: Proto.requiredObject(1, TickTimebase),
  visualTracks: Proto.repeatedObject(2, VisualTrack),
  visualTrackTombstones: Proto.repeatedInt32(3),
  audioTracks: Proto.repeatedObject(4, AudioTimelineTrack),
  audioTrackTombstones: Proto.repeatedInt32(5),
}));
export type PageTimeline = Proto.Infer<typeof PageTimeline>;

/**
 * Both cases call their list segments, but the item types and numbers differ: 200 holds video
 * segments, 300 holds adjustment segments. Narrow on type before touching the list.
 */
export const VisualTrack = Proto.createOneof("type", () => {
  const common = { id: Proto.requiredString(1) };
  return [
    {
      type: Proto.constantString(2, "VIDEO"),
      ...common,
      segments: Proto.repeatedObject(200, VideoTrackSegment),
      segmentTombstones: Proto.repeatedInt32(201),
    },
    {
      type: Proto.constantString(3, "ADJUSTMENT"),
      ...common,
      segments: Proto.repeatedObject(300, AdjustmentTrackSegment),
      segmentTombstones: Proto.repeatedInt32(301),
    },
  ];
});
export type VisualTrack = Proto.Infer<typeof VisualTrack>;

/**
 * Payload numbers are grouped by case: 200 for GAP, 300 to 303 for ELEMENT, 400 for TRANSITION. A
 * GAP holds only its length, not where it begins, so its place in the segments list matters and
 * reordering the list loses information.
 */
export const VideoTrackSegment = Proto.createOneof("type", () => {
  const common = { id: Proto.requiredString(1) };
  return [
    { type: Proto.constantString(2, "GAP"), ...common, duration: Proto.requiredObject(200, TickDuration) },
    {
      type: Proto.constantString(3, "ELEMENT"),
      ...common,
      trimTime: Proto.requiredObject(300, TickTrim),
      element: Proto.requiredObject(301, DesignElement),
      assetEffects: Proto.repeatedObject(302, TimedAssetEffect),
      assetEffectTombstones: Proto.repeatedInt32(303),
    },
    {
      type: Proto.constantString(4, "TRANSITION"),
      ...common,
      transitionConfig: Proto.requiredObject(400, SegmentTransition),
    },
  ];
});
export type VideoTrackSegment = Proto.Infer<typeof VideoTrackSegment>;

/**
 * The in and out times are tick counts, while the nested PageTransition has its own durationUs as
 * a double, so the two need converting before they are compared. Number 3 is a PageTransition in
 * one case and an AssetEffect in the other.
 */
export const SegmentTransition = Proto.createOneof("type", () => [
  {
    type: Proto.constantString(400, "INLINE_TRANSITION"),
    transitionInTime: Proto.requiredObject(1, TickDuration),
    transitionOutTime: Proto.requiredObject(2, TickDuration),
    transition: Proto.requiredObject(3, PageTransition),
  },
  {
    type: Proto.constantString(401, "EFFECT_TRANSITION"),
    transitionInTime: Proto.requiredObject(1, TickDuration),
    transitionOutTime: Proto.requiredObject(2, TickDuration),
    assetEffect: Proto.requiredObject(3, AssetEffect),
  },
]);
export type SegmentTransition = Proto.Infer<typeof SegmentTransition>;

/**
 * An EFFECT states a plain duration where a video ELEMENT has a trim. Number 301 is the effect
 * list here but the element itself in VideoTrackSegment, so the two segment kinds cannot stand in
 * for each other.
 */
export const AdjustmentTrackSegment = Proto.createOneof("type", () => {
  const common = { id: Proto.requiredString(1) };
  return [
    { type: Proto.constantString(2, "GAP"), ...common, duration: Proto.requiredObject(200, TickDuration) },
    {
      type: Proto.constantString(3, "EFFECT"),
      ...common,
      duration: Proto.requiredObject(300, TickDuration),
      assetEffects: Proto.repeatedObject(301, TimedAssetEffect),
      assetEffectTombstones: Proto.repeatedInt32(302),
    },
  ];
});
export type AdjustmentTrackSegment = Proto.Infer<typeof AdjustmentTrackSegment>;

/**
 * A single message rather than a union, so there is no type to narrow on, unlike VisualTrack.
 */
export const AudioTimelineTrack = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  segments: Proto.repeatedObject(200, AudioTrackSegment),
  segmentTombstones: Proto.repeatedInt32(201),
}));
export type AudioTimelineTrack = Proto.Infer<typeof AudioTimelineTrack>;

/**
 * A CLIP carries two trims: trimTime on the segment and assetTrim inside the clip. Both are
 * required, and editing one leaves the other as it was.
 */
export const AudioTrackSegment = Proto.createOneof("type", () => {
  const common = { id: Proto.requiredString(1) };
  return [
    { type: Proto.constantString(2, "GAP"), ...common, duration: Proto.requiredObject(200, TickDuration) },
    {
      type: Proto.constantString(3, "CLIP"),
      ...common,
      trimTime: Proto.requiredObject(300, TickTrim),
      clip: Proto.requiredObject(301, AudioClip),
    },
  ];
});
export type AudioTrackSegment = Proto.Infer<typeof AudioTrackSegment>;

/**
 * volume is a nested message with no default, whereas PageAudioTrack has a plain number defaulting
 * to 1, so code that builds a clip must supply it.
 */
export const AudioClip = Proto.createMessage(() => ({
  audio: Proto.requiredString(1),
  assetTrim: Proto.requiredObject(2, TickTrim),
  volume: Proto.requiredObject(3, ClipVolume),
}));
export type AudioClip = Proto.Infer<typeof AudioClip>;

export const ClipVolume = Proto.createMessage(() => ({ volume: Proto.requiredDouble(1) }));
export type ClipVolume = Proto.Infer<typeof ClipVolume>;
