// Effects that play over a stretch of a scene's timeline.

import * as Proto from "#base/proto/proto.ts";
import { TimelineTransform } from "./geometry.ts";

/**
 * A tagged union keyed on effect. The number in constantString identifies the case and does not
 * compete with field numbers: ALPHA_MASK_VIDEO_ANIMATION is case 11 and its progress is field 11.
 * The fields are built inside a callback because they refer to enum utils declared further down as
 * const. Running the callback while this line is evaluated would throw a ReferenceError, since
 * those constants are not yet initialised, so it must not be turned into a plain array.
 */
export const TimelineTimedEffect = Proto.createOneof("effect", () => {
  // These two fields are spread into every case, reserved ones included, so timing can be read
  // without knowing which effect it is. They take numbers 1 and 2, and the fields belonging to a
  // single case start at 11, which leaves 3 to 10 free for further shared fields. As the names
  // give microseconds, a startUs of 1500000 with a durationUs of 500000 describes half a second
  // ending at 2000000.
  const common = {
    startUs: Proto.requiredInt64(1),
    durationUs: Proto.requiredInt64(2),
  };
  // Case numbers run from 11 to 47 without a gap. Cases 11 to 20 share a progress transform in
  // field 11; cases 21 to 37 have no progress and expose their own parameters as transforms. Field
  // numbers have meaning just within a case: 12 is a string in ALPHA_MASK_VIDEO_ANIMATION, an enum
  // in BRUSH_SLIDE_ANIMATION and a double in SHAKE_ZOOM_ANIMATION. Cases 38 to 47 hold timing
  // alone, so code that switches on effect should expect them to have nothing else to read.
  return [
    {
      effect: Proto.constantString(11, "ALPHA_MASK_VIDEO_ANIMATION"),
      ...common,
      progress: Proto.requiredObject(11, TimelineTransform),
      video: Proto.requiredString(12),
    },
    {
      effect: Proto.constantString(12, "BRUSH_SLIDE_ANIMATION"),
      ...common,
      progress: Proto.requiredObject(11, TimelineTransform),
      direction: Proto.requiredStringEnum(12, BrushSlideDirectionUtil),
    },
    {
      effect: Proto.constantString(13, "SHAKE_ZOOM_ANIMATION"),
      ...common,
      progress: Proto.requiredObject(11, TimelineTransform),
      intensity: Proto.requiredDouble(12),
    },
    {
      effect: Proto.constantString(14, "OLD_TV_ANIMATION"),
      ...common,
      progress: Proto.requiredObject(11, TimelineTransform),
    },
    {
      effect: Proto.constantString(15, "CHROMA_WAVE_ANIMATION"),
      ...common,
      progress: Proto.requiredObject(11, TimelineTransform),
    },
    {
      effect: Proto.constantString(16, "PULSE_ANIMATION"),
      ...common,
      progress: Proto.requiredObject(11, TimelineTransform),
      intensity: Proto.requiredDouble(12),
    },
    {
      effect: Proto.constantString(17, "S_MOVEMENT_ANIMATION"),
      ...common,
      progress: Proto.requiredObject(11, TimelineTransform),
      intensity: Proto.requiredDouble(12),
      direction: Proto.requiredStringEnum(13, SMovementDirectionUtil),
    },
    {
      effect: Proto.constantString(18, "GLITCH_ANIMATION"),
      ...common,
      progress: Proto.requiredObject(11, TimelineTransform),
      intensity: Proto.requiredDouble(12),
      direction: Proto.requiredStringEnum(13, GlitchDirectionUtil),
    },
    {
      effect: Proto.constantString(19, "BOKEH_BLUR_ANIMATION"),
      ...common,
      progress: Proto.requiredObject(11, TimelineTransform),
      intensity: Proto.requiredDouble(12),
    },
    {
      effect: Proto.constantString(20, "OLD_FILM_ANIMATION"),
      ...common,
      progress: Proto.requiredObject(11, TimelineTransform),
      intensity: Proto.requiredDouble(12),
    },
    {
      effect: Proto.constantString(21, "BRIGHTNESS_PRIMITIVE_EFFECT"),
      ...common,
      brightness: Proto.requiredObject(11, TimelineTransform),
    },
    {
      effect: Proto.constantString(22, "SATURATION_PRIMITIVE_EFFECT"),
      ...common,
      saturation: Proto.requiredObject(11, TimelineTransform),
    },
    {
      effect: Proto.constantString(23, "CHROMATIC_ABERRATION_PRIMITIVE_EFFECT"),
      ...common,
      shiftAmount: Proto.requiredObject(11, TimelineTransform),
      angle: Proto.requiredObject(12, TimelineTransform),
      centerX: Proto.requiredObject(13, TimelineTransform),
      centerY: Proto.requiredObject(14, TimelineTransform),
      circular: Proto.requiredObject(15, TimelineTransform),
      radialFalloff: Proto.requiredObject(16, TimelineTransform),
      redOffset: Proto.requiredObject(17, TimelineTransform),
      greenOffset: Proto.requiredObject(18, TimelineTransform),
      blueOffset: Proto.requiredObject(19, TimelineTransform),
      type: Proto.requiredStringEnum(20, ChromaticAberrationKindUtil),
    },
    {
      effect: Proto.constantString(24, "FISHEYE_PRIMITIVE_EFFECT"),
      ...common,
      radius: Proto.requiredObject(11, TimelineTransform),
      centerX: Proto.requiredObject(12, TimelineTransform),
      centerY: Proto.requiredObject(13, TimelineTransform),
      intensity: Proto.requiredObject(14, TimelineTransform),
      circular: Proto.requiredObject(15, TimelineTransform),
      method: Proto.requiredStringEnum(16, FisheyeMethodUtil),
      skipIfOutsideRadius: Proto.requiredBoolean(17),
    },
    {
      effect: Proto.constantString(25, "VIGNETTE_PRIMITIVE_EFFECT"),
      ...common,
      radius: Proto.requiredObject(11, TimelineTransform),
      centerX: Proto.requiredObject(12, TimelineTransform),
      centerY: Proto.requiredObject(13, TimelineTransform),
      opacity: Proto.requiredObject(14, TimelineTransform),
      softness: Proto.requiredObject(15, TimelineTransform),
      linearColorR: Proto.requiredObject(16, TimelineTransform),
      linearColorG: Proto.requiredObject(17, TimelineTransform),
      linearColorB: Proto.requiredObject(18, TimelineTransform),
      circular: Proto.requiredObject(19, TimelineTransform),
      replaceIfOutsideRadius: Proto.requiredBoolean(20),
    },
    {
      effect: Proto.constantString(26, "BITMAP_TEXT_PRIMITIVE_EFFECT"),
      ...common,
      basePositionX: Proto.requiredObject(11, TimelineTransform),
      basePositionY: Proto.requiredObject(12, TimelineTransform),
      charWidth: Proto.requiredObject(13, TimelineTransform),
      charHeight: Proto.requiredObject(14, TimelineTransform),
      charSpacing: Proto.requiredObject(15, TimelineTransform),
      scale: Proto.requiredObject(16, TimelineTransform),
      opacity: Proto.requiredObject(17, TimelineTransform),
      textColorR: Proto.requiredObject(18, TimelineTransform),
      textColorG: Proto.requiredObject(19, TimelineTransform),
      textColorB: Proto.requiredObject(20, TimelineTransform),
      pixelSize: Proto.requiredObject(21, TimelineTransform),
      alignmentX: Proto.requiredObject(22, TimelineTransform),
      alignmentY: Proto.requiredObject(23, TimelineTransform),
      anchorFromBottom: Proto.requiredObject(24, TimelineTransform),
      softness: Proto.requiredObject(25, TimelineTransform),
      shadowOffsetX: Proto.requiredObject(26, TimelineTransform),
      shadowOffsetY: Proto.requiredObject(27, TimelineTransform),
      shadowOpacity: Proto.requiredObject(28, TimelineTransform),
      shadowColorR: Proto.requiredObject(29, TimelineTransform),
      shadowColorG: Proto.requiredObject(30, TimelineTransform),
      shadowColorB: Proto.requiredObject(31, TimelineTransform),
      shadowSoftness: Proto.requiredObject(32, TimelineTransform),
      text: Proto.requiredString(33),
      fontType: Proto.requiredStringEnum(34, BitmapTextFontTypeUtil),
    },
    {
      effect: Proto.constantString(27, "BITMAP_TIME_COUNTER_PRIMITIVE_EFFECT"),
      ...common,
      timeMs: Proto.requiredObject(11, TimelineTransform),
      basePositionX: Proto.requiredObject(12, TimelineTransform),
      basePositionY: Proto.requiredObject(13, TimelineTransform),
      charWidth: Proto.requiredObject(14, TimelineTransform),
      charHeight: Proto.requiredObject(15, TimelineTransform),
      charSpacing: Proto.requiredObject(16, TimelineTransform),
      scale: Proto.requiredObject(17, TimelineTransform),
      opacity: Proto.requiredObject(18, TimelineTransform),
      textColorR: Proto.requiredObject(19, TimelineTransform),
      textColorG: Proto.requiredObject(20, TimelineTransform),
      textColorB: Proto.requiredObject(21, TimelineTransform),
      pixelSize: Proto.requiredObject(22, TimelineTransform),
      alignmentX: Proto.requiredObject(23, TimelineTransform),
      alignmentY: Proto.requiredObject(24, TimelineTransform),
      anchorFromBottom: Proto.requiredObject(25, TimelineTransform),
      softness: Proto.requiredObject(26, TimelineTransform),
      shadowOffsetX: Proto.requiredObject(27, TimelineTransform),
      shadowOffsetY: Proto.requiredObject(28, TimelineTransform),
      shadowOpacity: Proto.requiredObject(29, TimelineTransform),
      shadowColorR: Proto.requiredObject(30, TimelineTransform),
      shadowColorG: Proto.requiredObject(31, TimelineTransform),
      shadowColorB: Proto.requiredObject(32, TimelineTransform),
      shadowSoftness: Proto.requiredObject(33, TimelineTransform),
      format: Proto.requiredStringEnum(34, BitmapCounterFormatUtil),
      fontType: Proto.requiredStringEnum(35, BitmapCounterFontTypeUtil),
    },
    {
      effect: Proto.constantString(28, "FILM_ARTIFACTS_PRIMITIVE_EFFECT"),
      ...common,
      timeOffset: Proto.requiredObject(11, TimelineTransform),
      intensity: Proto.requiredObject(12, TimelineTransform),
      linearColorR: Proto.requiredObject(13, TimelineTransform),
      linearColorG: Proto.requiredObject(14, TimelineTransform),
      linearColorB: Proto.requiredObject(15, TimelineTransform),
      scale: Proto.requiredObject(16, TimelineTransform),
      frequency: Proto.requiredObject(17, TimelineTransform),
      seed: Proto.requiredInt32(18),
    },
    {
      effect: Proto.constantString(29, "FILM_BORDER_PRIMITIVE_EFFECT"),
      ...common,
      frameRadius: Proto.requiredObject(11, TimelineTransform),
      softness: Proto.requiredObject(12, TimelineTransform),
      jaggedness: Proto.requiredObject(13, TimelineTransform),
      jaggedScale: Proto.requiredObject(14, TimelineTransform),
      randomSeed: Proto.requiredObject(15, TimelineTransform),
      opacity: Proto.requiredObject(16, TimelineTransform),
      linearColorR: Proto.requiredObject(17, TimelineTransform),
      linearColorG: Proto.requiredObject(18, TimelineTransform),
      linearColorB: Proto.requiredObject(19, TimelineTransform),
      cornerRadius: Proto.requiredObject(20, TimelineTransform),
      aspectRatioMode: Proto.requiredObject(21, TimelineTransform),
      borderMode: Proto.requiredStringEnum(22, FilmBorderModeUtil),
    },
    {
      effect: Proto.constantString(30, "FILM_GRAIN_PRIMITIVE_EFFECT"),
      ...common,
      intensity: Proto.requiredObject(11, TimelineTransform),
      grainSize: Proto.requiredObject(12, TimelineTransform),
      colorNoise: Proto.requiredObject(13, TimelineTransform),
      softness: Proto.requiredObject(14, TimelineTransform),
      randomSeed: Proto.requiredObject(15, TimelineTransform),
      opacity: Proto.requiredObject(16, TimelineTransform),
    },
    {
      effect: Proto.constantString(31, "LIGHT_LEAK_PRIMITIVE_EFFECT"),
      ...common,
      intensity: Proto.requiredObject(11, TimelineTransform),
      exposure: Proto.requiredObject(12, TimelineTransform),
      angle: Proto.requiredObject(13, TimelineTransform),
      stretch: Proto.requiredObject(14, TimelineTransform),
      primaryColorR: Proto.requiredObject(15, TimelineTransform),
      primaryColorG: Proto.requiredObject(16, TimelineTransform),
      primaryColorB: Proto.requiredObject(17, TimelineTransform),
      secondaryColorR: Proto.requiredObject(18, TimelineTransform),
      secondaryColorG: Proto.requiredObject(19, TimelineTransform),
      secondaryColorB: Proto.requiredObject(20, TimelineTransform),
      timeOffset: Proto.requiredObject(21, TimelineTransform),
      seed: Proto.requiredInt32(22),
    },
    {
      effect: Proto.constantString(32, "NOISE_WARP_PRIMITIVE_EFFECT"),
      ...common,
      randomSeed: Proto.requiredObject(11, TimelineTransform),
      strength: Proto.requiredObject(12, TimelineTransform),
      thickness: Proto.requiredObject(13, TimelineTransform),
    },
    {
      effect: Proto.constantString(33, "SCANLINES_PRIMITIVE_EFFECT"),
      ...common,
      lineWidth: Proto.requiredObject(11, TimelineTransform),
      gapWidth: Proto.requiredObject(12, TimelineTransform),
      offset: Proto.requiredObject(13, TimelineTransform),
      intensity: Proto.requiredObject(14, TimelineTransform),
      interlaceOffset: Proto.requiredObject(15, TimelineTransform),
      linearColorR: Proto.requiredObject(16, TimelineTransform),
      linearColorG: Proto.requiredObject(17, TimelineTransform),
      linearColorB: Proto.requiredObject(18, TimelineTransform),
      softness: Proto.requiredObject(19, TimelineTransform),
      angle: Proto.optionalObject(48, TimelineTransform),
    },
    {
      effect: Proto.constantString(34, "STATIC_NOISE_PRIMITIVE_EFFECT"),
      ...common,
      redOffset: Proto.requiredObject(11, TimelineTransform),
      greenOffset: Proto.requiredObject(12, TimelineTransform),
      randomness: Proto.requiredObject(13, TimelineTransform),
    },
    {
      effect: Proto.constantString(35, "TEAR_LINES_PRIMITIVE_EFFECT"),
      ...common,
      lineDensity: Proto.requiredObject(11, TimelineTransform),
      lineThickness: Proto.requiredObject(12, TimelineTransform),
      lineOpacity: Proto.requiredObject(13, TimelineTransform),
      lineLength: Proto.requiredObject(14, TimelineTransform),
      randomSeed: Proto.requiredObject(15, TimelineTransform),
      colorR: Proto.requiredObject(16, TimelineTransform),
      colorG: Proto.requiredObject(17, TimelineTransform),
      colorB: Proto.requiredObject(18, TimelineTransform),
      lineAngle: Proto.requiredObject(19, TimelineTransform),
    },
    {
      effect: Proto.constantString(36, "TRANSFORM_PRIMITIVE_EFFECT"),
      ...common,
      translateX: Proto.requiredObject(11, TimelineTransform),
      translateY: Proto.requiredObject(12, TimelineTransform),
      rotation: Proto.requiredObject(13, TimelineTransform),
      transformOriginX: Proto.requiredObject(14, TimelineTransform),
      transformOriginY: Proto.requiredObject(15, TimelineTransform),
      scaleX: Proto.requiredObject(16, TimelineTransform),
      scaleY: Proto.requiredObject(17, TimelineTransform),
      uniformScale: Proto.requiredObject(18, TimelineTransform),
      fillColorR: Proto.requiredObject(20, TimelineTransform),
      fillColorG: Proto.requiredObject(21, TimelineTransform),
      fillColorB: Proto.requiredObject(22, TimelineTransform),
      fillColorA: Proto.requiredObject(23, TimelineTransform),
      fillModeX: Proto.requiredStringEnum(24, TransformFillModeUtil),
      fillModeY: Proto.requiredStringEnum(25, TransformFillModeUtil),
    },
    {
      effect: Proto.constantString(37, "VHS_TRACKING_BAND_PRIMITIVE_EFFECT"),
      ...common,
      offset: Proto.requiredObject(11, TimelineTransform),
      height: Proto.requiredObject(12, TimelineTransform),
      warpFactor: Proto.requiredObject(13, TimelineTransform),
      choppiness: Proto.requiredObject(14, TimelineTransform),
      linearColorR: Proto.requiredObject(15, TimelineTransform),
      linearColorG: Proto.requiredObject(16, TimelineTransform),
      linearColorB: Proto.requiredObject(17, TimelineTransform),
      colorTintOpacity: Proto.requiredObject(18, TimelineTransform),
    },
    { effect: Proto.constantString(38, "RESERVED_38_TIMED_EFFECT"), ...common },
    { effect: Proto.constantString(39, "RESERVED_39_TIMED_EFFECT"), ...common },
    { effect: Proto.constantString(40, "RESERVED_40_TIMED_EFFECT"), ...common },
    { effect: Proto.constantString(41, "RESERVED_41_TIMED_EFFECT"), ...common },
    { effect: Proto.constantString(42, "RESERVED_42_TIMED_EFFECT"), ...common },
    { effect: Proto.constantString(43, "RESERVED_43_TIMED_EFFECT"), ...common },
    { effect: Proto.constantString(44, "RESERVED_44_TIMED_EFFECT"), ...common },
    { effect: Proto.constantString(45, "RESERVED_45_TIMED_EFFECT"), ...common },
    { effect: Proto.constantString(46, "RESERVED_46_TIMED_EFFECT"), ...common },
    { effect: Proto.constantString(47, "RESERVED_47_TIMED_EFFECT"), ...common },
  ];
});
/**
 * Narrow on effect before using a field, because the same name can have different types. In the
 * animation cases that have it, intensity is one number for the whole effect; in primitives such
 * as FILM_GRAIN_PRIMITIVE_EFFECT it is a transform that can change over time. Likewise seed is a
 * fixed integer, while randomSeed is a transform. The angle of SCANLINES_PRIMITIVE_EFFECT is the
 * one optional field in the union, numbered 48 instead of following 19, so it needs a check for
 * absence.
 */
export type TimelineTimedEffect = Proto.Infer<typeof TimelineTimedEffect>;

/**
 * The id takes number 1, which moves startUs and durationUs to 2 and 3. They are therefore not
 * interchangeable with the shared timing fields of TimelineTimedEffect, where the same names are 1
 * and 2. This message is also distinct from the ALPHA_MASK_VIDEO_ANIMATION case, which refers to
 * its video by a string and has no id.
 */
export const TimelineAlphaMask = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  startUs: Proto.requiredInt64(2),
  durationUs: Proto.requiredInt64(3),
}));
export type TimelineAlphaMask = Proto.Infer<typeof TimelineAlphaMask>;

/**
 * The one enum util here that is created without an offset; the other nine pass an offset of 1.
 * That difference is part of the definition, so do not add the option merely to match its
 * neighbours. Like the utils below, it is read from inside the callback of TimelineTimedEffect,
 * which is why it can be declared after its use.
 */
export const BrushSlideDirectionUtil = Proto.createEnumUtil(2);
export type BrushSlideDirection = Proto.Infer<typeof BrushSlideDirectionUtil>;

/**
 * Used for the direction of S_MOVEMENT_ANIMATION. There it is field 13, because intensity occupies
 * 12; in BRUSH_SLIDE_ANIMATION, which has no intensity, direction is field 12.
 */
export const SMovementDirectionUtil = Proto.createEnumUtil(4, { offset: 1 });
export type SMovementDirection = Proto.Infer<typeof SMovementDirectionUtil>;

/**
 * GLITCH_ANIMATION has the same fields and numbers as S_MOVEMENT_ANIMATION, but its direction uses
 * this separate, smaller enum. Code that handles both cases together must not pass a direction
 * from one to the other.
 */
export const GlitchDirectionUtil = Proto.createEnumUtil(2, { offset: 1 });
export type GlitchDirection = Proto.Infer<typeof GlitchDirectionUtil>;

/**
 * Fills the field called type in CHROMATIC_ABERRATION_PRIMITIVE_EFFECT, numbered 20 after nine
 * transforms at 11 to 19. The kind is therefore fixed for the whole effect while the other
 * parameters can vary. Note that circular is one of those transforms, so it yields a number and
 * not a boolean.
 */
export const ChromaticAberrationKindUtil = Proto.createEnumUtil(2, { offset: 1 });
export type ChromaticAberrationKind = Proto.Infer<typeof ChromaticAberrationKindUtil>;

/**
 * Used for method in FISHEYE_PRIMITIVE_EFFECT. Together with the boolean skipIfOutsideRadius it is
 * constant over the effect, while radius, centre and intensity are transforms. The vignette has a
 * similar boolean under another name, replaceIfOutsideRadius, and no method.
 */
export const FisheyeMethodUtil = Proto.createEnumUtil(3, { offset: 1 });
export type FisheyeMethod = Proto.Infer<typeof FisheyeMethodUtil>;

/**
 * Used for the fontType of BITMAP_TEXT_PRIMITIVE_EFFECT, where it is field 34, directly after the
 * required text in field 33.
 */
export const BitmapTextFontTypeUtil = Proto.createEnumUtil(3, { offset: 1 });
export type BitmapTextFontType = Proto.Infer<typeof BitmapTextFontTypeUtil>;

/**
 * Declared apart from the text font enum although both are created with the same arguments, so
 * either can change alone. In BITMAP_TIME_COUNTER_PRIMITIVE_EFFECT the leading timeMs takes field
 * 11 and pushes the layout fields up by one compared with the text effect: basePositionX goes from
 * 11 to 12 and shadowSoftness from 32 to 33. Field numbers must not be copied between the two.
 */
export const BitmapCounterFontTypeUtil = Proto.createEnumUtil(3, { offset: 1 });
export type BitmapCounterFontType = Proto.Infer<typeof BitmapCounterFontTypeUtil>;

/**
 * The counter has no text field; it carries timeMs and this format instead. Since timeMs is a
 * transform, the displayed time is itself keyframed: going by the unit suffixes, a value of 0 at
 * timeUs 0 and 2000 at timeUs 2000000 counts in real time. Format is field 34 here, the number
 * that fontType has in the text effect.
 */
export const BitmapCounterFormatUtil = Proto.createEnumUtil(8, { offset: 1 });
export type BitmapCounterFormat = Proto.Infer<typeof BitmapCounterFormatUtil>;

/**
 * Used for borderMode, field 22 of FILM_BORDER_PRIMITIVE_EFFECT. The neighbouring aspectRatioMode
 * has a similar name but is a transform, so it holds keyframed numbers and not an enum value.
 */
export const FilmBorderModeUtil = Proto.createEnumUtil(2, { offset: 1 });
export type FilmBorderMode = Proto.Infer<typeof FilmBorderModeUtil>;

/**
 * TRANSFORM_PRIMITIVE_EFFECT uses this twice, as fillModeX and fillModeY, so the two axes can
 * differ. The fill colour beside them has an alpha component, unlike the other colours in the
 * union. Number 19 is skipped between uniformScale at 18 and fillColorR at 20, so the fields there
 * cannot be numbered by counting.
 */
export const TransformFillModeUtil = Proto.createEnumUtil(4, { offset: 1 });
export type TransformFillMode = Proto.Infer<typeof TransformFillModeUtil>;
