// Adjustments and looks applied to video and other assets.

import * as Proto from "#base/proto/proto.ts";
import { TickTrim } from "./page/page_transition.ts";
import { EffectRef } from "./primitives.ts";

/**
 * Models a timed adjustment to video as one of seventeen variants that share their timing and
 * strength. The first ten, from brightness to tint, have no settings beyond the shared ones, so
 * type alone separates them. The rest add fields numbered 51 to 69, and no number in that span is
 * used by two variants. A new setting should therefore take an unused number instead of borrowing
 * one from another effect.
 */
export const VideoEffect = Proto.createOneof("type", () => {
  // Fields 1 to 3 belong to every variant through the spread. A start is required but a duration
  // is not, so readers must handle an effect without a stated length. strengthKeyframes is a map
  // with int32 keys, which leaves room for one keyframe per key.
  const common = {
    startMs: Proto.requiredInt32(1),
    durationMs: Proto.optionalInt32(2),
    strengthKeyframes: Proto.int32ObjectMap(3, StrengthKeyframe),
  };
  // Similar names don't guarantee the same number type: scanlineLoopDurationMs is an int32 in
  // VHS_EFFECT and a double in OLD_TV_EFFECT, so a fractional value fits only the latter. The
  // scanline direction enum is likewise shared by both, under the names bandDirection and
  // scanlineDirection.
  return [
    { type: Proto.constantString(4, "BRIGHTNESS_EFFECT"), ...common },
    { type: Proto.constantString(5, "CONTRAST_EFFECT"), ...common },
    { type: Proto.constantString(6, "HIGHLIGHTS_EFFECT"), ...common },
    { type: Proto.constantString(7, "SHADOWS_EFFECT"), ...common },
    { type: Proto.constantString(8, "WHITES_EFFECT"), ...common },
    { type: Proto.constantString(9, "BLACKS_EFFECT"), ...common },
    { type: Proto.constantString(10, "SATURATION_EFFECT"), ...common },
    { type: Proto.constantString(11, "VIBRANCE_EFFECT"), ...common },
    { type: Proto.constantString(12, "TEMPERATURE_EFFECT"), ...common },
    { type: Proto.constantString(13, "TINT_EFFECT"), ...common },
    { type: Proto.constantString(14, "LUT_EFFECT"), ...common, lut: Proto.requiredObject(51, LutReference) },
    {
      type: Proto.constantString(15, "FISHEYE_EFFECT"),
      ...common,
      curvatureRadius: Proto.requiredDouble(52),
      backgroundColor: Proto.optionalString(53),
      warpAmount: Proto.requiredDouble(54),
    },
    {
      type: Proto.constantString(16, "VHS_EFFECT"),
      ...common,
      scanlineLoopDurationMs: Proto.requiredInt32(55),
      degradationIntensity: Proto.requiredDouble(56),
      bandDirection: Proto.requiredStringEnum(57, ScanlineDirectionUtil),
      overlayTiming: Proto.optionalStringEnum(58, VhsOverlayTimingUtil),
    },
    {
      type: Proto.constantString(17, "LIGHT_LEAK_EFFECT"),
      ...common,
      colors: Proto.repeatedString(59),
      seed: Proto.requiredInt32(60),
      angle: Proto.requiredDouble(61),
      stretch: Proto.requiredDouble(62),
    },
    {
      type: Proto.constantString(18, "OLD_TV_EFFECT"),
      ...common,
      distortionIntensity: Proto.requiredDouble(63),
      scanlineDirection: Proto.requiredStringEnum(64, ScanlineDirectionUtil),
      scanlineLoopDurationMs: Proto.requiredDouble(65),
    },
    {
      type: Proto.constantString(19, "BLACK_AND_WHITE_FILM_EFFECT"),
      ...common,
      degradationIntensity: Proto.requiredDouble(66),
      cameraShakeIntensity: Proto.requiredDouble(67),
      dustArtifactsColor: Proto.requiredString(68),
    },
    {
      type: Proto.constantString(20, "CRT_EFFECT"),
      ...common,
      distortionIntensity: Proto.requiredDouble(69),
    },
  ];
});
export type VideoEffect = Proto.Infer<typeof VideoEffect>;

/**
 * interpolationMode passes a third argument, 1, which the required enums in VideoEffect do not.
 * Keep it in mind when renumbering EffectInterpolationModeUtil, since it is a bare number and the
 * link is easy to overlook.
 */
export const StrengthKeyframe = Proto.createMessage(() => ({
  interpolationMode: Proto.requiredStringEnum(1, EffectInterpolationModeUtil, 1),
  value: Proto.requiredDouble(2),
}));
export type StrengthKeyframe = Proto.Infer<typeof StrengthKeyframe>;

export const EffectInterpolationModeUtil = Proto.createEnumUtil(4, { numbers: [0, 1, 2, 3] });
export type EffectInterpolationMode = Proto.Infer<typeof EffectInterpolationModeUtil>;

export const ScanlineDirectionUtil = Proto.createEnumUtil(2, { numbers: [0, 1] });
export type ScanlineDirection = Proto.Infer<typeof ScanlineDirectionUtil>;

export const VhsOverlayTimingUtil = Proto.createEnumUtil(2, { numbers: [0, 1] });
export type VhsOverlayTiming = Proto.Infer<typeof VhsOverlayTimingUtil>;

export const LutReference = Proto.createMessage(() => ({ id: Proto.requiredString(1) }));
export type LutReference = Proto.Infer<typeof LutReference>;

/**
 * Pairs a reference to an effect with its parameter values. Params is required, so an effect
 * without settings still carries an AssetEffectParams whose map is empty.
 */
export const AssetEffect = Proto.createMessage(() => ({
  effectRef: Proto.requiredObject(1, EffectRef),
  params: Proto.requiredObject(2, AssetEffectParams),
}));
export type AssetEffect = Proto.Infer<typeof AssetEffect>;

/**
 * Parameters are looked up by string key, and each value states its own type. The schema doesn't
 * know which keys an effect expects, so a wrong key or value type has to be caught by the code
 * that reads the map.
 */
export const AssetEffectParams = Proto.createMessage(() => ({
  params: Proto.stringObjectMap(1, EffectParamValue),
}));
export type AssetEffectParams = Proto.Infer<typeof AssetEffectParams>;

/**
 * Adds optional trimming around an AssetEffect instead of extending it, so the reference is
 * reached through assetEffect.effectRef.
 */
export const TimedAssetEffect = Proto.createMessage(() => ({
  assetEffect: Proto.requiredObject(1, AssetEffect),
  trimTime: Proto.optionalObject(2, TickTrim),
}));
export type TimedAssetEffect = Proto.Infer<typeof TimedAssetEffect>;

/**
 * Written out by hand because the union contains itself through LIST_VALUE and DICT_VALUE;
 * inferring it from a schema that refers to itself would be circular. A variant added here must
 * also be added to the schema below, and the other way round.
 */
export type EffectParamValue =
  | { readonly type: "INT_VALUE"; readonly value: number }
  | { readonly type: "DOUBLE_VALUE"; readonly value: number }
  | { readonly type: "STRING_VALUE"; readonly value: string }
  | { readonly type: "BOOL_VALUE"; readonly value: boolean }
  | {
      /**
       * Items are full tagged values, so one list can mix types and nest. The list 1, "a" becomes
       * values [{ type: "INT_VALUE", value: 1 }, { type: "STRING_VALUE", value: "a" }] with
       * valueTombstones [].
       */
      readonly type: "LIST_VALUE";
      readonly values: readonly EffectParamValue[];
      readonly valueTombstones: readonly number[];
    }
  | { readonly type: "DICT_VALUE"; readonly entries: ReadonlyMap<string, EffectParamValue> }
  | { readonly type: "VEC2I_VALUE"; readonly value: EffectVec2i }
  | { readonly type: "VEC3I_VALUE"; readonly value: EffectVec3i }
  | { readonly type: "VEC4I_VALUE"; readonly value: EffectVec4i }
  | { readonly type: "VEC2F_VALUE"; readonly value: EffectVec2f }
  | { readonly type: "VEC3F_VALUE"; readonly value: EffectVec3f }
  | { readonly type: "VEC4F_VALUE"; readonly value: EffectVec4f }
  | { readonly type: "ENTITY_REF_VALUE"; readonly config: EffectEntityRef };
/**
 * The explicit annotation breaks the cycle that the compiler would otherwise report for a const
 * used in its own initializer. At run time the self-reference works because it is read inside the
 * function, after the const has been assigned. INT_VALUE is an int64 field typed as number, and a
 * number is exact only up to 9007199254740991.
 */
export const EffectParamValue: Proto.OneofType<EffectParamValue> = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "INT_VALUE"), value: Proto.requiredInt64(1) },
  { type: Proto.constantString(2, "DOUBLE_VALUE"), value: Proto.requiredDouble(1) },
  { type: Proto.constantString(3, "STRING_VALUE"), value: Proto.requiredString(1) },
  { type: Proto.constantString(4, "BOOL_VALUE"), value: Proto.requiredBoolean(1) },
  {
    type: Proto.constantString(5, "LIST_VALUE"),
    values: Proto.repeatedObject(1, EffectParamValue),
    valueTombstones: Proto.repeatedInt32(2),
  },
  { type: Proto.constantString(6, "DICT_VALUE"), entries: Proto.stringObjectMap(1, EffectParamValue) },
  { type: Proto.constantString(7, "VEC2I_VALUE"), value: Proto.requiredObject(1, EffectVec2i) },
  { type: Proto.constantString(8, "VEC3I_VALUE"), value: Proto.requiredObject(1, EffectVec3i) },
  { type: Proto.constantString(9, "VEC4I_VALUE"), value: Proto.requiredObject(1, EffectVec4i) },
  { type: Proto.constantString(10, "VEC2F_VALUE"), value: Proto.requiredObject(1, EffectVec2f) },
  { type: Proto.constantString(11, "VEC3F_VALUE"), value: Proto.requiredObject(1, EffectVec3f) },
  { type: Proto.constantString(12, "VEC4F_VALUE"), value: Proto.requiredObject(1, EffectVec4f) },
  { type: Proto.constantString(13, "ENTITY_REF_VALUE"), config: Proto.requiredObject(1, EffectEntityRef) },
]);

/**
 * The integer vectors use int64 components and the float vectors below use doubles. Components are
 * all required, so a zero has to be written out, as in { x: 0, y: 5 }.
 */
export const EffectVec2i = Proto.createMessage(() => ({
  x: Proto.requiredInt64(1),
  y: Proto.requiredInt64(2),
}));
export type EffectVec2i = Proto.Infer<typeof EffectVec2i>;

export const EffectVec3i = Proto.createMessage(() => ({
  x: Proto.requiredInt64(1),
  y: Proto.requiredInt64(2),
  z: Proto.requiredInt64(3),
}));
export type EffectVec3i = Proto.Infer<typeof EffectVec3i>;

export const EffectVec4i = Proto.createMessage(() => ({
  x: Proto.requiredInt64(1),
  y: Proto.requiredInt64(2),
  z: Proto.requiredInt64(3),
  w: Proto.requiredInt64(4),
}));
export type EffectVec4i = Proto.Infer<typeof EffectVec4i>;

/**
 * Has the same component names as EffectVec2i, so the two look alike once unpacked; the
 * VEC2I_VALUE or VEC2F_VALUE tag around them is what keeps whole and fractional vectors apart.
 */
export const EffectVec2f = Proto.createMessage(() => ({
  x: Proto.requiredDouble(1),
  y: Proto.requiredDouble(2),
}));
export type EffectVec2f = Proto.Infer<typeof EffectVec2f>;

export const EffectVec3f = Proto.createMessage(() => ({
  x: Proto.requiredDouble(1),
  y: Proto.requiredDouble(2),
  z: Proto.requiredDouble(3),
}));
export type EffectVec3f = Proto.Infer<typeof EffectVec3f>;

export const EffectVec4f = Proto.createMessage(() => ({
  x: Proto.requiredDouble(1),
  y: Proto.requiredDouble(2),
  z: Proto.requiredDouble(3),
  w: Proto.requiredDouble(4),
}));
export type EffectVec4f = Proto.Infer<typeof EffectVec4f>;

/**
 * A union with a single variant, so readers still check type before using segmentId.
 * EffectParamValue stores it under config, not under value as the scalars and vectors do.
 */
export const EffectEntityRef = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "SEGMENT_ID"), segmentId: Proto.requiredString(1) },
]);
export type EffectEntityRef = Proto.Infer<typeof EffectEntityRef>;
