// The ways one scene gives way to the next.

import * as Proto from "#base/proto/proto.ts";

/**
 * The direction and origin utilities are constants declared below this one. They are read inside
 * the callback, after the module has loaded, so the order of declarations does not matter as long
 * as they are not moved out of it.
 */
export const TimelineTransition = Proto.createOneof("type", () => {
  // Gives every transition a required durationUs, including the variants with no settings of their
  // own. Code can read the duration without narrowing on type first; style may be undefined.
  const common = {
    style: Proto.optionalString(1),
    durationUs: Proto.requiredInt64(2),
  };
  // The type numbers run from 27 to 46, and the variants' own fields also start at 27. The two do
  // not compete: SLIDE is type 28 with its direction at 27, while CHOP is type 32 with its origin
  // at 27 and direction at 28. The twelve RESERVED entries are real members of the inferred union,
  // so an exhaustive switch on type has to deal with them.
  return [
    { type: Proto.constantString(27, "CROSS_DISSOLVE"), ...common },
    {
      type: Proto.constantString(28, "SLIDE"),
      ...common,
      direction: Proto.requiredStringEnum(27, TimelineSlideDirectionUtil),
    },
    {
      type: Proto.constantString(29, "WIPE_CIRCLE"),
      ...common,
      direction: Proto.requiredStringEnum(27, TimelineWipeCircleDirectionUtil),
    },
    {
      type: Proto.constantString(30, "WIPE_LINE"),
      ...common,
      direction: Proto.requiredStringEnum(27, TimelineWipeLineDirectionUtil),
    },
    {
      type: Proto.constantString(31, "STACK"),
      ...common,
      direction: Proto.requiredStringEnum(27, TimelineStackDirectionUtil),
    },
    {
      type: Proto.constantString(32, "CHOP"),
      ...common,
      origin: Proto.requiredStringEnum(27, TimelineChopOriginUtil),
      direction: Proto.requiredStringEnum(28, TimelineChopDirectionUtil),
    },
    { type: Proto.constantString(33, "FLOW"), ...common },
    { type: Proto.constantString(34, "COLOR_WIPE"), ...common },
    { type: Proto.constantString(35, "RESERVED_35"), ...common },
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
export type TimelineTransition = Proto.Infer<typeof TimelineTransition>;

/**
 * Each direction has its own utility and type, even where the arguments are equal, as for slide,
 * line wipe and stack. Pass a value only to the transition it belongs to, because the circle wipe
 * and chop directions are built with 2 instead of 4.
 */
export const TimelineSlideDirectionUtil = Proto.createEnumUtil(4, { offset: 1 });
export type TimelineSlideDirection = Proto.Infer<typeof TimelineSlideDirectionUtil>;

export const TimelineWipeCircleDirectionUtil = Proto.createEnumUtil(2, { offset: 1 });
export type TimelineWipeCircleDirection = Proto.Infer<typeof TimelineWipeCircleDirectionUtil>;

export const TimelineWipeLineDirectionUtil = Proto.createEnumUtil(4, { offset: 1 });
export type TimelineWipeLineDirection = Proto.Infer<typeof TimelineWipeLineDirectionUtil>;

export const TimelineStackDirectionUtil = Proto.createEnumUtil(4, { offset: 1 });
export type TimelineStackDirection = Proto.Infer<typeof TimelineStackDirectionUtil>;

/**
 * CHOP is the one transition that needs two choices, and they differ in size: its origin utility
 * is built with 4, its direction utility with 2.
 */
export const TimelineChopOriginUtil = Proto.createEnumUtil(4, { offset: 1 });
export type TimelineChopOrigin = Proto.Infer<typeof TimelineChopOriginUtil>;

export const TimelineChopDirectionUtil = Proto.createEnumUtil(2, { offset: 1 });
export type TimelineChopDirection = Proto.Infer<typeof TimelineChopDirectionUtil>;
