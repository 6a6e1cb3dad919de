// A pressable's colours are twelve custom properties: fill, ink and edge, each at rest, hovered, pressed and
// disabled. Tones and callers write them, and the few state styles below read them.
import * as stylex from "@stylexjs/stylex";
import type { StyleList } from "#ui/base/styles/style_list.ts";
import { color } from "#ui/base/tokens/color.stylex.ts";
import { duration } from "#ui/base/tokens/motion.stylex.ts";

/**
 * Fills do not fall back on one another: with `--fill` alone, a hovered element turns transparent.
 * Whoever writes a resting fill must therefore write the hovered and pressed ones too.
 */
const FILL = "var(--fill, transparent)";
const FILL_HOVER = "var(--fillHover, transparent)";
const FILL_PRESSED = "var(--fillPressed, transparent)";
const INK = "var(--ink, currentColor)";
/**
 * Ink and edge do form a chain, from pressed to hovered to resting. The primary tone writes
 * `--ink` but neither `--inkHover` nor `--inkPressed`, so its text keeps `actionPrimaryFg` in all
 * three states.
 */
const INK_HOVER = `var(--inkHover, ${INK})`;
const INK_PRESSED = `var(--inkPressed, ${INK_HOVER})`;
const EDGE = "var(--edge, transparent)";
const EDGE_HOVER = `var(--edgeHover, ${EDGE})`;
const EDGE_PRESSED = `var(--edgePressed, ${EDGE_HOVER})`;

/**
 * Custom properties are inherited, and `initial` makes one count as unset, so that `var()` takes
 * its fallback. A slot missing from `empty` would let the value of an outer pressable through.
 */
const states = stylex.create({
  // Keeps out the colours of an enclosing pressable.
  empty: {
    "--fill": "initial",
    "--fillHover": "initial",
    "--fillPressed": "initial",
    "--fillDisabled": "initial",
    "--ink": "initial",
    "--inkHover": "initial",
    "--inkPressed": "initial",
    "--inkDisabled": "initial",
    "--edge": "initial",
    "--edgeHover": "initial",
    "--edgePressed": "initial",
    "--edgeDisabled": "initial",
    transitionProperty: "background-color, border-color, color",
    transitionDuration: duration.fast,
    transitionTimingFunction: "linear",
  },
  still: { backgroundColor: FILL, color: INK, borderColor: EDGE },
  touchable: {
    backgroundColor: { default: FILL, ":active": FILL_PRESSED },
    color: { default: INK, ":active": INK_PRESSED },
    borderColor: { default: EDGE, ":active": EDGE_PRESSED },
  },
  hoverable: {
    backgroundColor: { default: FILL, ":hover": FILL_HOVER, ":active": FILL_PRESSED },
    color: { default: INK, ":hover": INK_HOVER, ":active": INK_PRESSED },
    borderColor: { default: EDGE, ":hover": EDGE_HOVER, ":active": EDGE_PRESSED },
  },
  pressed: { backgroundColor: FILL_PRESSED, color: INK_PRESSED, borderColor: EDGE_PRESSED },
  disabled: {
    backgroundColor: "var(--fillDisabled, transparent)",
    color: "var(--inkDisabled, currentColor)",
    borderColor: "var(--edgeDisabled, transparent)",
  },
});

/**
 * Several flags may be set at once. The order in `slotColorStyles` then decides: disabled beats
 * busy, and busy beats pressed.
 */
export interface ColorState {
  /**
   * When false, the `:hover` rules are left out altogether, because touch browsers tend to keep an
   * element hovered after a tap.
   */
  canHover: boolean;
  pressed?: boolean;
  /** Answers neither hover nor press, but does not look disabled. */
  busy?: boolean;
  disabled?: boolean;
}

/** Paints an element from the slots that the given styles write. */
export function slotColorStyles(
  { canHover, pressed, busy, disabled }: ColorState,
  slots: StyleList,
): StyleList {
  // In StyleX the later style wins, property by property, so this order is the precedence. `empty`
  // has to come before the slots, or it would erase them. The flat values of `pressed`, `still`
  // and `disabled` replace the whole conditional value before them, `:hover` and `:active`
  // included: a control both pressed and busy shows its resting colours and does not react to the
  // pointer.
  return [
    states.empty,
    slots,
    canHover ? states.hoverable : states.touchable,
    pressed && states.pressed,
    busy && states.still,
    disabled && states.disabled,
  ];
}

/**
 * A slot that a tone leaves out takes the fallback of the state style. Tertiary writes no `--fill`
 * and no edge, so it is transparent until hovered or pressed, and a disabled secondary loses its
 * fill but keeps an edge.
 */
export const toneSlots = stylex.create({
  primary: {
    "--fill": color.actionPrimary,
    "--fillHover": color.actionPrimaryHover,
    "--fillPressed": color.actionPrimaryPressed,
    "--fillDisabled": color.actionDisabled,
    "--ink": color.actionPrimaryFg,
    "--inkDisabled": color.actionDisabledFg,
  },
  secondary: {
    "--fill": color.actionSecondary,
    "--fillHover": color.actionSecondaryHover,
    "--fillPressed": color.actionSecondaryPressed,
    "--ink": color.actionSecondaryFg,
    "--inkDisabled": color.actionDisabledFg,
    "--edge": color.borderUiStrong,
    "--edgeDisabled": color.borderControlDisabled,
  },
  tertiary: {
    "--fillHover": color.actionTertiaryHover,
    "--fillPressed": color.actionTertiaryPressed,
    "--ink": color.content,
    "--inkDisabled": color.actionDisabledFg,
  },
  contrast: {
    "--fill": color.actionContrast,
    "--fillHover": color.actionContrastHover,
    "--fillPressed": color.actionContrastPressed,
    "--fillDisabled": "#12141A66",
    "--ink": color.actionContrastFg,
    "--inkDisabled": "#FFFFFF99",
    "--edge": color.actionContrastEdge,
    "--edgeDisabled": color.borderControlDisabled,
  },
  critical: {
    "--fill": color.actionCritical,
    "--fillHover": color.actionCriticalHover,
    "--fillPressed": color.actionCriticalPressed,
    "--fillDisabled": color.actionDisabled,
    "--ink": color.actionCriticalFg,
    "--inkDisabled": color.actionDisabledFg,
  },
  /** A secondary or tertiary toggle that is on. */
  selected: {
    "--fill": color.actionSelected,
    "--fillHover": color.actionSelectedHover,
    "--fillPressed": color.actionSelectedPressed,
    "--fillDisabled": color.actionDisabled,
    "--ink": color.actionSelectedFg,
    "--inkDisabled": color.actionDisabledFg,
    "--edge": color.borderControlFocus,
    "--edgeDisabled": color.borderControlDisabled,
  },
});

/**
 * `selected` is left out because callers do not ask for it by name: `buttonToneStyles` puts it in
 * place of the tone when a toggle is on.
 */
export type PressableTone = Exclude<keyof typeof toneSlots, "selected">;
