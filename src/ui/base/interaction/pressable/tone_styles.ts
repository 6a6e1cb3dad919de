/*
 * Turns a tone, a border and a caller's colours into values for the colour slots, and has
 * `slotColorStyles` paint from them. The tone and border come first and the caller's colours after
 * them, so a single state can be overridden while the others keep the tone.
 */
import * as stylex from "@stylexjs/stylex";
import type { AriaRole } from "react";
import type { BoxBorder } from "#ui/base/layout/box/box_styles.ts";
import type { StyleList } from "#ui/base/styles/style_list.ts";
import { color } from "#ui/base/tokens/color.stylex.ts";
import { type ColorState, type PressableTone, slotColorStyles, toneSlots } from "./color_slots.ts";

const styles = stylex.create({
  inherit: { color: "inherit" },
});

/**
 * No `--edgePressed` is written, so a pressed edge falls back to the hovered one, or to the
 * resting one for `controlCritical`.
 */
const borderSlots = stylex.create({
  control: {
    "--edge": color.borderControl,
    "--edgeHover": color.borderControlHover,
    "--edgeDisabled": color.borderControlDisabled,
  },
  controlCritical: { "--edge": color.borderControlCritical, "--edgeDisabled": color.borderControlDisabled },
  ui: { "--edge": color.borderUi, "--edgeHover": color.borderUiStrong, "--edgeDisabled": color.borderUi },
});

/**
 * These are functions because a caller's colours are known only at run time. Their keys must match
 * `STATES`, by which `stateColorStyles` looks them up.
 */
const fillWriters = stylex.create({
  default: (value: string) => ({ "--fill": value }),
  hover: (value: string) => ({ "--fillHover": value }),
  pressed: (value: string) => ({ "--fillPressed": value }),
  disabled: (value: string) => ({ "--fillDisabled": value }),
});

const inkWriters = stylex.create({
  default: (value: string) => ({ "--ink": value }),
  hover: (value: string) => ({ "--inkHover": value }),
  pressed: (value: string) => ({ "--inkPressed": value }),
  disabled: (value: string) => ({ "--inkDisabled": value }),
});

const edgeWriters = stylex.create({
  default: (value: string) => ({ "--edge": value }),
  hover: (value: string) => ({ "--edgeHover": value }),
  pressed: (value: string) => ({ "--edgePressed": value }),
  disabled: (value: string) => ({ "--edgeDisabled": value }),
});

const STATES = ["default", "hover", "pressed", "disabled"] as const;
type State = (typeof STATES)[number];

export type StateColors = Partial<Record<State, string>>;

export interface ToneProps {
  tone?: PressableTone;
  border?: BoxBorder;
  color?: string | StateColors;
  backgroundColor?: string | StateColors;
  borderColor?: string | StateColors;
}

/** Writes a caller's colour. The states that it does not name keep the tone's colour, if there is a tone. */
function stateColorStyles(
  value: string | StateColors | undefined,
  writers: Record<State, (value: string) => StyleList>,
  hasTone: boolean,
): StyleList {
  if (value === undefined) return null;
  // A plain string stands for the resting and the disabled state. An object is copied, since the
  // lines below fill in gaps and must not change the caller's own.
  const colors: StateColors = typeof value === "string" ? { default: value, disabled: value } : { ...value };
  // Without a tone, "red" also becomes the hovered and pressed colour, and a resting "red" with a
  // hovered "blue" gives a pressed "blue". A missing disabled colour is not filled in.
  if (!hasTone) {
    colors.hover ??= colors.default;
    colors.pressed ??= colors.hover;
  }
  return STATES.map((state) => colors[state] !== undefined && writers[state](colors[state]));
}

/** A pressable's colours in every state. Without a tone, a border or a colour it merely inherits its ink. */
export function buttonToneStyles(
  props: ToneProps & ColorState & { selected?: boolean; role?: AriaRole },
): StyleList {
  const { tone, border = "none", role } = props;
  if (border === "none" && !(tone ?? props.color ?? props.backgroundColor ?? props.borderColor))
    return styles.inherit;

  // Rows of a menu show their selection with a check mark.
  const isToggleOn =
    props.selected &&
    (tone === "secondary" || tone === "tertiary") &&
    role !== "menuitemcheckbox" &&
    role !== "menuitemradio";
  // An active toggle drops both tone and border slots for `selected`. Otherwise the tone follows
  // the border and wins where both write an edge, as with secondary. Ink is treated as having no
  // tone, so that a caller's text colour holds on hover and press instead of giving way to the
  // tone's.
  return slotColorStyles(props, [
    isToggleOn ? toneSlots.selected : [border !== "none" && borderSlots[border], tone && toneSlots[tone]],
    stateColorStyles(props.backgroundColor, fillWriters, tone !== undefined),
    stateColorStyles(props.color, inkWriters, false),
    stateColorStyles(props.borderColor, edgeWriters, tone !== undefined || props.border !== undefined),
  ]);
}
