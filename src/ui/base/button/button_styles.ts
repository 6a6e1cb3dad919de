/*
 * Turns a settled button layout and its current state into ordered lists of StyleX styles, for the
 * button itself, its loading shimmer and the backing behind it. Order carries meaning throughout:
 * where two styles set the same property the later one wins, so general looks come first and
 * exceptions after them. Heights and widths pass through the custom property --buttonSide, which
 * the size tables set and the shared shape styles read.
 */
import * as stylex from "@stylexjs/stylex";
import { shimmerStyles } from "../feedback/skeleton/shimmer_styles.ts";
import { type ColorState, slotColorStyles } from "../interaction/pressable/color_slots.ts";
import { focusRing } from "../styles/focus_ring.ts";
import type { StyleList } from "../styles/style_list.ts";
import { color } from "../tokens/color.stylex.ts";
import { fontSize, fontWeight, lineHeight } from "../tokens/font.stylex.ts";
import { radius, shadow, space, unit } from "../tokens/shape.stylex.ts";
import { buttonColorSlots } from "./button_colors.ts";
import type { ButtonLayout, ButtonVariant } from "./button_layout.ts";

/**
 * The size tables give --buttonSide as a bare number, so medium comes to 40 times unit.px. Use it
 * only beside a size style, since nothing else here sets the variable.
 */
const SIDE = `calc(${unit.px} * var(--buttonSide))`;

/**
 * In touchTarget the inset is half of what the button lacks. With a minimum of 44 pixels, a box of
 * 24 gives (24 - 44) / 2 = -10, so the pseudo-element reaches 10 pixels out on each side; a box of
 * 64 gives a positive value, and min() keeps 0. It is placed against the button because reset
 * makes that position: relative.
 */
const styles = stylex.create({
  reset: {
    position: "relative",
    margin: 0,
    padding: 0,
    borderWidth: 0,
    textDecoration: "none",
    cursor: "pointer",
    outlineOffset: 2,
  },
  basic: {
    width: "100%",
    height: "100%",
    backgroundColor: "transparent",
    color: "inherit",
    font: "inherit",
    textAlign: "inherit",
  },
  drawn: {
    display: "inline-flex",
    alignItems: "center",
    maxWidth: "100%",
    // Clear for most variants. It is also what shows the button in forced colours.
    borderStyle: "solid",
    borderWidth: 1,
    fontFamily: "inherit",
    fontSize: fontSize.medium,
    fontWeight: fontWeight.bold,
    lineHeight: lineHeight.medium,
    verticalAlign: "middle",
    userSelect: "none",
  },
  sized: { height: SIDE },
  square: { flexShrink: 0, width: SIDE, minWidth: 0, maxWidth: "none", paddingInline: 0 },
  block: { display: "flex" },
  stretch: { display: "flex", width: "100%" },
  column: {
    flexDirection: "column",
    height: "auto",
    minWidth: 64,
    paddingBlock: space.u1,
    fontSize: fontSize.small,
    fontWeight: fontWeight.medium,
    lineHeight: lineHeight.small,
  },
  // The ring has the colour of a primary button, and needs more room to be told from it.
  distantRing: { outlineOffset: 3 },
  link: { minWidth: 0 },
  subtleLink: { paddingInline: space.u0_25, fontWeight: fontWeight.medium },
  underline: { textDecoration: { default: "none", ":hover": "underline" }, textUnderlineOffset: 3 },
  animated: {
    transitionProperty: "background-color, border-color, color, box-shadow, scale",
    transitionDuration: "100ms, 100ms, 100ms, 100ms, 70ms",
  },
  unanimated: { transitionProperty: "none" },
  disabled: { cursor: "not-allowed" },
  busy: { cursor: "progress" },
  touchTarget: {
    "::before": {
      content: '""',
      position: "absolute",
      inset: `min(0px, (100% - ${unit.minTouchableArea}) / 2)`,
      borderRadius: "inherit",
    },
  },
  backing: { display: "inline-flex", maxWidth: "100%", verticalAlign: "middle" },
});

// Paddings leave one pixel to the border.
const sizes = stylex.create({
  tiny: { "--buttonSide": 24, paddingInline: 7, fontSize: fontSize.small, lineHeight: lineHeight.small },
  xsmall: { "--buttonSide": 28, paddingInline: 11 },
  small: { "--buttonSide": 32, paddingInline: 7 },
  medium: { "--buttonSide": 40, minWidth: 80, paddingInline: 15 },
  large: {
    "--buttonSide": 48,
    minWidth: 80,
    paddingInline: 19,
    fontSize: fontSize.large,
    lineHeight: lineHeight.large,
  },
  xlarge: {
    "--buttonSide": 64,
    minWidth: 80,
    paddingInline: 23,
    fontSize: fontSize.large,
    lineHeight: lineHeight.large,
  },
});

/**
 * Applied after the plain sizes to replace their --buttonSide: a medium circle goes from 40 to 48,
 * while tiny and xlarge stay as they were.
 */
const circleSizes = stylex.create({
  tiny: { "--buttonSide": 24 },
  xsmall: { "--buttonSide": 32 },
  small: { "--buttonSide": 40 },
  medium: { "--buttonSide": 48 },
  large: { "--buttonSide": 56 },
  xlarge: { "--buttonSide": 64 },
});

/**
 * Overrides the inline padding from the plain sizes for linkButton, such as 9 instead of 15 at
 * medium.
 */
const linkPaddings = stylex.create({
  tiny: { paddingInline: 7 },
  xsmall: { paddingInline: 9 },
  small: { paddingInline: 5 },
  medium: { paddingInline: 9 },
  large: { paddingInline: 9 },
  xlarge: { paddingInline: 11 },
});

const corners = stylex.create({
  tiny: { borderRadius: radius.elementSharpest },
  xsmall: { borderRadius: radius.elementSharpest },
  small: { borderRadius: radius.elementSharp },
  medium: { borderRadius: radius.elementStandard },
  large: { borderRadius: radius.elementSoft },
  xlarge: { borderRadius: radius.elementSoft },
  circle: { borderRadius: radius.elementRound },
});

const alignments = stylex.create({
  start: { justifyContent: "flex-start" },
  center: { justifyContent: "center" },
  end: { justifyContent: "flex-end" },
});

/**
 * Only an elevated button shrinks to 99 per cent while it is held down.
 */
const elevations = stylex.create({
  none: {},
  resting: { boxShadow: shadow.surfaceResting, scale: { default: null, ":active": 0.99 } },
  raised: { boxShadow: shadow.surfaceRaised, scale: { default: null, ":active": 0.99 } },
});

/**
 * There is no entry for "none", so that case has to be ruled out before the lookup.
 */
const backings = stylex.create({
  resting: { backgroundColor: color.surface },
  raised: { backgroundColor: color.surfaceRaised },
});

export interface ButtonState extends ColorState {
  selected: boolean;
  animated: boolean;
}

/**
 * A subtleLinkButton has no size and falls back to the medium corners; a circle ignores its size.
 */
const cornersOf = ({ isCircle, size = "medium" }: ButtonLayout) => corners[isCircle ? "circle" : size];

/**
 * Later entries correct earlier ones. A link drops the minimum width of its size, and an icon on
 * top turns the fixed height into auto. The square then repeats styles.sized to bring the height
 * back, so a lone icon stays square even with iconPosition "top". A medium circle first gets 40
 * from sizes, then 48 from circleSizes, and both its sides follow the latter.
 */
function shapeStyles(layout: ButtonLayout): StyleList {
  const { variant, size, isCircle } = layout;
  return [
    layout.isBlock && styles.block,
    layout.stretch && styles.stretch,
    size && [styles.sized, sizes[size]],
    size && variant === "linkButton" && [styles.link, linkPaddings[size]],
    variant === "subtleLinkButton" && styles.subtleLink,
    layout.iconPosition === "top" && styles.column,
    size && (layout.isIconOnly || isCircle) && [styles.square, styles.sized, isCircle && circleSizes[size]],
    layout.expandTouchTarget && styles.touchTarget,
  ];
}

export function buttonVariantStyles(layout: ButtonLayout, state: ButtonState): StyleList {
  const { variant } = layout;
  // On touch screens :hover can linger after a tap, so the underline also requires a pointer that
  // can hover.
  const respondsToHover = state.canHover && !state.disabled && !state.busy;
  // A basic button skips colours, corners and transitions, but still goes through shapeStyles, so
  // a size given to it counts. The disabled cursor comes after the busy one and wins if both hold.
  // Disabling also drops shadow and press scale, whereas a button that is merely busy keeps them.
  return [
    focusRing.keyboardModeOnly,
    styles.reset,
    variant === "basic"
      ? [styles.basic, layout.isCircle && corners.circle]
      : [
          styles.drawn,
          cornersOf(layout),
          alignments[layout.alignment],
          slotColorStyles(state, buttonColorSlots(variant, state.selected)),
          state.animated ? styles.animated : styles.unanimated,
        ],
    shapeStyles(layout),
    variant === "primary" && styles.distantRing,
    variant === "linkButton" && respondsToHover && styles.underline,
    state.busy && styles.busy,
    state.disabled ? styles.disabled : elevations[layout.elevation],
  ];
}

export function buttonShimmerStyles(
  variant: ButtonVariant,
  disabled: boolean,
  staticTint: boolean,
): StyleList {
  // A disabled contrast button keeps the shimmer of an enabled one.
  return shimmerStyles({
    disabled: disabled && variant !== "contrast",
    saturated: variant === "primary" || variant === "contrast" || variant === "critical",
    staticTint,
  });
}

/** Nothing for a button that needs no backing. */
export function buttonBackingStyles(layout: ButtonLayout): StyleList {
  const { variant, elevation } = layout;
  // ButtonElevation takes undefined as a sign to add no wrapper. Both variants that can have a
  // backing default to elevation "none", so one appears only when the caller asks for elevation.
  if (elevation === "none" || (variant !== "secondary" && variant !== "tertiary")) return undefined;
  // Corners, block and stretch repeat those of the button, so that the backing has the same
  // outline. Without stretch here, the button's full width would be measured against a span that
  // shrinks to its content.
  return [
    styles.backing,
    backings[elevation],
    cornersOf(layout),
    layout.isBlock && styles.block,
    layout.stretch && styles.stretch,
  ];
}
