// How an element enters, leaves and moves.

import * as Proto from "#base/proto/proto.ts";

/**
 * The cases are given through a function because AnimationConfig is a const declared further down:
 * a plain array here would read it before it is initialized and throw. The number on type belongs
 * to the case and is separate from the payload's numbers, so SEQUENCED is case 2 and also has a
 * field 2. SEQUENCED and INDEPENDENT carry the same payload and differ by type alone, while NONE
 * has none, so check type before reading animation.
 */
export const ElementAnimation = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "NONE") },
  {
    type: Proto.constantString(2, "SEQUENCED"),
    animation: Proto.requiredInt32(1),
    animationConfig: Proto.optionalObject(2, AnimationConfig),
  },
  {
    type: Proto.constantString(3, "INDEPENDENT"),
    animation: Proto.requiredInt32(1),
    animationConfig: Proto.optionalObject(2, AnimationConfig),
  },
]);
/**
 * Value and type share one name. The type is inferred from the schema, so a field added above
 * appears here without a second edit.
 */
export type ElementAnimation = Proto.Infer<typeof ElementAnimation>;

/**
 * Order in the object does not follow the numbers: timingMode is 10 yet stands between 5 and 7. As
 * in Protocol Buffers, the number is what identifies a field, so keep it when moving a line. Every
 * field is optional, so an empty config is valid, and an intensity of 0 is not the same as a
 * missing one.
 */
export const AnimationConfig = Proto.createMessage(() => ({
  intensity: Proto.optionalDouble(1),
  scale: Proto.optionalDouble(2),
  direction: Proto.optionalStringEnum(3, AnimationDirectionUtil),
  textUnit: Proto.optionalStringEnum(4, AnimationTextUnitUtil),
  color: Proto.optionalString(5),
  timingMode: Proto.optionalStringEnum(10, AnimationTimingModeUtil),
  intro: Proto.optionalObject(7, AnimationIntro),
  outro: Proto.optionalObject(8, AnimationOutro),
  animationPath: Proto.optionalObject(9, AnimationPath),
}));
export type AnimationConfig = Proto.Infer<typeof AnimationConfig>;

export const AnimationDirectionUtil = Proto.createEnumUtil(5, { offset: 1 });
export type AnimationDirection = Proto.Infer<typeof AnimationDirectionUtil>;

export const AnimationTextUnitUtil = Proto.createEnumUtil(5, { offset: 1 });
export type AnimationTextUnit = Proto.Infer<typeof AnimationTextUnitUtil>;

export const AnimationTimingModeUtil = Proto.createEnumUtil(2, { offset: 1 });
export type AnimationTimingMode = Proto.Infer<typeof AnimationTimingModeUtil>;

export const AnimationIntro = Proto.createMessage(() => ({
  durationUs: Proto.optionalDouble(1),
  mask: Proto.optionalObject(3, AnimationMask),
}));
export type AnimationIntro = Proto.Infer<typeof AnimationIntro>;

/**
 * Fields 1 and 3 match AnimationIntro in number and kind; reverse takes 2, which the intro does
 * not use. Keep the shared numbers equal if code treats both ends alike.
 */
export const AnimationOutro = Proto.createMessage(() => ({
  durationUs: Proto.optionalDouble(1),
  mask: Proto.optionalObject(3, AnimationMask),
  reverse: Proto.optionalBoolean(2),
}));
export type AnimationOutro = Proto.Infer<typeof AnimationOutro>;

export const AnimationMask = Proto.createMessage(() => ({ video: Proto.requiredString(1) }));
export type AnimationMask = Proto.Infer<typeof AnimationMask>;

/**
 * The dxs, dys and dts lists are independent fields, and the schema sets no rule about their
 * lengths, so code that reads them by a common index must check that itself. Here durationUs is an
 * int64, while the intro and outro use a double.
 */
export const AnimationPath = Proto.createMessage(() => ({
  dxs: Proto.repeatedInt32(1),
  dys: Proto.repeatedInt32(2),
  dts: Proto.repeatedInt32(3),
  easing: Proto.requiredStringEnum(4, AnimationPathEasingUtil),
  durationUs: Proto.optionalInt64(5),
  orientToPath: Proto.requiredBoolean(6),
}));
export type AnimationPath = Proto.Infer<typeof AnimationPath>;

/**
 * Created without the offset option that the direction, text unit and timing enums pass, so do not
 * copy one declaration over another.
 */
export const AnimationPathEasingUtil = Proto.createEnumUtil(5);
export type AnimationPathEasing = Proto.Infer<typeof AnimationPathEasingUtil>;

/**
 * Four independent optional fields instead of a oneof, so rotate and pulse, for example, can both
 * be set at once. ElementAnimation, by contrast, holds exactly one case.
 */
export const RepeatingAnimations = Proto.createMessage(() => ({
  rotate: Proto.optionalObject(1, RotateAnimation),
  flicker: Proto.optionalObject(2, FlickerAnimation),
  pulse: Proto.optionalObject(3, PulseAnimation),
  wiggle: Proto.optionalObject(4, WiggleAnimation),
}));
export type RepeatingAnimations = Proto.Infer<typeof RepeatingAnimations>;

export const RotateAnimation = Proto.createMessage(() => ({
  intensity: Proto.requiredDouble(1),
  direction: Proto.requiredStringEnum(2, RotateDirectionUtil),
}));
export type RotateAnimation = Proto.Infer<typeof RotateAnimation>;

export const RotateDirectionUtil = Proto.createEnumUtil(2, { offset: 1 });
export type RotateDirection = Proto.Infer<typeof RotateDirectionUtil>;

export const FlickerAnimation = Proto.createMessage(() => ({
  intensity: Proto.requiredDouble(1),
  randomise: Proto.requiredBoolean(2),
}));
export type FlickerAnimation = Proto.Infer<typeof FlickerAnimation>;

export const PulseAnimation = Proto.createMessage(() => ({
  intensity: Proto.requiredDouble(1),
  direction: Proto.requiredStringEnum(2, PulseDirectionUtil),
}));
export type PulseAnimation = Proto.Infer<typeof PulseAnimation>;

export const PulseDirectionUtil = Proto.createEnumUtil(2, { offset: 1 });
export type PulseDirection = Proto.Infer<typeof PulseDirectionUtil>;

export const WiggleAnimation = Proto.createMessage(() => ({ intensity: Proto.requiredDouble(1) }));
export type WiggleAnimation = Proto.Infer<typeof WiggleAnimation>;

/**
 * All three fields are required, so an entry cannot leave its trigger or consequence open.
 */
export const AnimationSequenceEntry = Proto.createMessage(() => ({
  anchorRef: Proto.requiredString(1),
  trigger: Proto.requiredStringEnum(2, AnimationTriggerUtil),
  consequence: Proto.requiredStringEnum(3, AnimationConsequenceUtil),
}));
export type AnimationSequenceEntry = Proto.Infer<typeof AnimationSequenceEntry>;

export const AnimationTriggerUtil = Proto.createEnumUtil(1);
export type AnimationTrigger = Proto.Infer<typeof AnimationTriggerUtil>;

export const AnimationConsequenceUtil = Proto.createEnumUtil(1);
export type AnimationConsequence = Proto.Infer<typeof AnimationConsequenceUtil>;
