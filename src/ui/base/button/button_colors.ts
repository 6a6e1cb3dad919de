/*
 * Chooses a button's colours by filling CSS custom properties, such as `--fill` and `--ink`,
 * instead of styling the element directly. A variant and its selected state lead to a list of such
 * slots, in which later entries override earlier ones. The "basic" variant is left out of the
 * table, so callers must handle it before asking for colours.
 */
import * as stylex from "@stylexjs/stylex";
import { toneSlots } from "../interaction/pressable/color_slots.ts";
import type { StyleList } from "../styles/style_list.ts";
import { color } from "../tokens/color.stylex.ts";
import type { ButtonVariant } from "./button_layout.ts";

/**
 * In the eight-digit values the last pair is the opacity: 26 is about 15%, 33 is 20%, CC is 80%
 * and E5 about 90%. A group sets only the slots it names; `tertiaryNeutral`, for one, gives no
 * `--fill` for its resting state.
 */
const slots = stylex.create({
  link: { "--ink": color.link, "--inkHover": color.linkHover, "--inkDisabled": color.actionDisabledFg },
  subtleLink: {
    "--ink": { default: color.contentSubtle, ":focus-visible": color.content },
    "--inkHover": color.content,
    "--inkDisabled": color.actionDisabledFg,
  },
  // The neutral variants lie on pictures, so they are alike in both themes.
  primaryNeutral: {
    "--fill": "#FFFFFFE5",
    "--fillHover": "#FFFFFF",
    "--fillPressed": "#FFFFFFCC",
    "--fillDisabled": "#FFFFFFB2",
    "--ink": "#0F1015",
    "--inkDisabled": "#101219B2",
  },
  secondaryNeutral: {
    "--fill": "#FFFFFF26",
    "--fillHover": "#FFFFFF26",
    "--fillPressed": "#FFFFFF33",
    "--fillDisabled": "#FFFFFF26",
    "--ink": "#FFFFFF",
    "--inkDisabled": "#FFFFFFB2",
  },
  tertiaryNeutral: {
    "--fillHover": "#FFFFFF26",
    "--fillPressed": "#FFFFFF26",
    "--ink": "#FFFFFF",
    "--inkDisabled": "#FFFFFFB2",
  },
  latched: { "--fill": "var(--fillPressed)" },
  noEdge: { "--edge": "transparent", "--edgeDisabled": "transparent" },
});

/** Unless a variant has colours for it, being selected looks like staying pressed. */
const buttonColors: Record<Exclude<ButtonVariant, "basic">, { default: StyleList; selected?: StyleList }> = {
  primary: { default: toneSlots.primary },
  secondary: { default: toneSlots.secondary, selected: toneSlots.selected },
  tertiary: { default: toneSlots.tertiary, selected: [toneSlots.selected, slots.noEdge] },
  contrast: { default: toneSlots.contrast },
  critical: { default: toneSlots.critical },
  linkButton: { default: slots.link },
  subtleLinkButton: { default: slots.subtleLink },
  primaryNeutral: { default: slots.primaryNeutral },
  secondaryNeutral: { default: slots.secondaryNeutral },
  tertiaryNeutral: { default: slots.tertiaryNeutral },
};

/**
 * The key type leaves out "basic", so the lookup finds an entry for any variant the types let
 * through.
 */
export function buttonColorSlots(variant: keyof typeof buttonColors, isSelected: boolean): StyleList {
  const colors = buttonColors[variant];
  // The latch must come after the default colours to replace their `--fill`. A selected
  // `primaryNeutral` thus goes from #FFFFFFE5 to its pressed #FFFFFFCC, while `secondary` uses its
  // own selected list and no latch.
  return isSelected ? (colors.selected ?? [colors.default, slots.latched]) : colors.default;
}
