// Time counted in ticks, and the transitions between pages.

import * as Proto from "#base/proto/proto.ts";

/**
 * All three rates are whole numbers, so a tick has to divide both a frame and a sample evenly. At
 * 30 frames and 48000 samples a second, 240000 ticksPerSecond gives 8000 ticks per frame and 5 per
 * sample. The schema does not check that the three agree.
 */
export const TickTimebase = Proto.createMessage(() => ({
  ticksPerVideoFrame: Proto.requiredInt64(1),
  ticksPerAudioSample: Proto.requiredInt64(2),
  ticksPerSecond: Proto.requiredInt64(3),
}));
export type TickTimebase = Proto.Infer<typeof TickTimebase>;

export const TickDuration = Proto.createMessage(() => ({ ticks: Proto.requiredInt64(1) }));
export type TickDuration = Proto.Infer<typeof TickDuration>;

/**
 * Holds a start and a length, so the end must be computed: startTicks 100 with a duration of 50
 * ends at 150. AudioTrim stores its end directly instead.
 */
export const TickTimeRange = Proto.createMessage(() => ({
  startTicks: Proto.requiredInt64(1),
  duration: Proto.requiredObject(2, TickDuration),
}));
export type TickTimeRange = Proto.Infer<typeof TickTimeRange>;

export const TickTrim = Proto.createMessage(() => ({ timeRange: Proto.requiredObject(1, TickTimeRange) }));
export type TickTrim = Proto.Infer<typeof TickTrim>;

/**
 * Payload numbers are reused from case to case: 27 is direction in SLIDE, origin in CHOP and
 * colors in COLOR_WIPE. The RESERVED cases are full members of the union with only a duration, so
 * an exhaustive switch on type has to deal with them too.
 */
export const PageTransition = Proto.createOneof("type", () => {
  // Spread into every case, which lets code read durationUs without narrowing on type first.
  // Number 2 is therefore taken throughout the union.
  const common = { durationUs: Proto.requiredDouble(2) };
  return [
    { type: Proto.constantString(27, "CROSS_DISSOLVE"), ...common },
    {
      type: Proto.constantString(28, "SLIDE"),
      ...common,
      direction: Proto.requiredStringEnum(27, SlideDirectionUtil),
    },
    {
      type: Proto.constantString(29, "WIPE_CIRCLE"),
      ...common,
      direction: Proto.requiredStringEnum(27, CircleWipeDirectionUtil),
    },
    {
      type: Proto.constantString(30, "WIPE_LINE"),
      ...common,
      direction: Proto.requiredStringEnum(27, LineWipeDirectionUtil),
    },
    { type: Proto.constantString(31, "MATCH"), ...common },
    {
      type: Proto.constantString(32, "STACK"),
      ...common,
      direction: Proto.requiredStringEnum(27, StackDirectionUtil),
    },
    {
      type: Proto.constantString(33, "CHOP"),
      ...common,
      origin: Proto.requiredStringEnum(27, ChopOriginUtil),
      direction: Proto.requiredStringEnum(28, ChopDirectionUtil),
    },
    {
      type: Proto.constantString(34, "COLOR_WIPE"),
      ...common,
      colors: Proto.repeatedString(27),
      direction: Proto.requiredStringEnum(28, ColorWipeDirectionUtil),
    },
    {
      type: Proto.constantString(35, "FLOW"),
      ...common,
      direction: Proto.requiredStringEnum(27, FlowDirectionUtil),
    },
    { type: Proto.constantString(36, "RESERVED_36"), ...common },
    { type: Proto.constantString(37, "RESERVED_37"), ...common },
    { type: Proto.constantString(38, "RESERVED_38"), ...common },
    { type: Proto.constantString(39, "RESERVED_39"), ...common },
    { type: Proto.constantString(40, "RESERVED_40"), ...common },
    { type: Proto.constantString(41, "RESERVED_41"), ...common },
    { type: Proto.constantString(42, "RESERVED_42"), ...common },
    { type: Proto.constantString(43, "RESERVED_43"), ...common },
    { type: Proto.constantString(44, "RESERVED_44"), ...common },
    { type: Proto.constantString(45, "RESERVED_45"), ...common },
    { type: Proto.constantString(46, "RESERVED_46"), ...common },
  ];
});
export type PageTransition = Proto.Infer<typeof PageTransition>;

/**
 * Built after PageTransition names it, which works because the case list there is a function. The
 * offset is part of this enum's numbering, so dropping it would change the numbering.
 */
export const SlideDirectionUtil = Proto.createEnumUtil(4, { offset: 1 });
export type SlideDirection = Proto.Infer<typeof SlideDirectionUtil>;

export const CircleWipeDirectionUtil = Proto.createEnumUtil(2, { offset: 1 });
export type CircleWipeDirection = Proto.Infer<typeof CircleWipeDirectionUtil>;

/**
 * Has the same count and offset as SlideDirectionUtil but stays a separate enum, so each can gain
 * members alone.
 */
export const LineWipeDirectionUtil = Proto.createEnumUtil(4, { offset: 1 });
export type LineWipeDirection = Proto.Infer<typeof LineWipeDirectionUtil>;

/**
 * Has four members like SlideDirectionUtil, but no offset, so numbers must not be carried over
 * from one to the other.
 */
export const StackDirectionUtil = Proto.createEnumUtil(4);
export type StackDirection = Proto.Infer<typeof StackDirectionUtil>;

export const ChopOriginUtil = Proto.createEnumUtil(4);
export type ChopOrigin = Proto.Infer<typeof ChopOriginUtil>;

/**
 * CHOP takes this two-member enum together with the four-member ChopOriginUtil, and both values
 * are required.
 */
export const ChopDirectionUtil = Proto.createEnumUtil(2);
export type ChopDirection = Proto.Infer<typeof ChopDirectionUtil>;

export const ColorWipeDirectionUtil = Proto.createEnumUtil(8);
export type ColorWipeDirection = Proto.Infer<typeof ColorWipeDirectionUtil>;

export const FlowDirectionUtil = Proto.createEnumUtil(4);
export type FlowDirection = Proto.Infer<typeof FlowDirectionUtil>;
