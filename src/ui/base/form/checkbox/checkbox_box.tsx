/*
 * Draws a checkbox without any input or state of its own. The element around it sets custom
 * properties on hover, press and focus, and the box inherits them for its border, halo, outline
 * and mark. The box therefore answers to the whole surrounding element without event handlers or
 * another render.
 */
import * as stylex from "@stylexjs/stylex";
import { CheckIcon, MinusIcon } from "#ui/base/icons/icons.ts";
import { mergeStyleProps, type StyleProps } from "#ui/base/styles/style_list.ts";
import { color } from "#ui/base/tokens/color.stylex.ts";
import { duration } from "#ui/base/tokens/motion.stylex.ts";
import { radius, space, unit } from "#ui/base/tokens/shape.stylex.ts";

/**
 * Each custom property is read with a fallback. A box whose surroundings set none of them has the
 * plain border, no halo, no outline and, while unchecked, an invisible mark.
 */
const styles = stylex.create({
  box: {
    display: "inline-flex",
    flexShrink: 0,
    alignItems: "center",
    justifyContent: "center",
    margin: space.u0_5,
    borderStyle: "solid",
    borderWidth: 1,
    borderColor: `var(--checkboxEdge, ${color.borderControl})`,
    outlineColor: color.focusRing,
    outlineOffset: 2,
    outlineStyle: "var(--checkboxOutline, none)",
    outlineWidth: 2,
    backgroundColor: color.control,
    boxShadow: `0 0 0 var(--checkboxHalo, 0px) ${color.actionTertiaryPressed}`,
    transitionProperty: "background-color, border-color, box-shadow",
    transitionDuration: duration.fast,
  },
  small: { width: `calc(${unit.u} * 2)`, height: `calc(${unit.u} * 2)`, borderRadius: 4 },
  medium: {
    width: `calc(${unit.u} * 3)`,
    height: `calc(${unit.u} * 3)`,
    borderRadius: radius.elementSharpest,
  },
  disabled: {
    borderColor: color.borderControlDisabled,
    backgroundColor: color.controlDisabled,
    color: color.contentDisabled,
  },
  mark: { width: "100%", height: "100%", transitionProperty: "opacity", transitionDuration: duration.fast },
  preview: { opacity: "var(--checkboxPreview, 0)" },
});

/**
 * These set the border colour outright, so the hover colour from `--checkboxEdge` shows only on an
 * unchecked box. "inherit" leaves the background as it is.
 */
const fills = stylex.create({
  primary: {
    borderColor: color.actionPrimary,
    backgroundColor: color.actionPrimary,
    color: color.actionPrimaryFg,
  },
  inherit: { borderColor: "currentColor" },
});

/** For the element around a box: makes the box answer to that element's hover, press and focus. */
export const checkboxHostStyles = stylex.create({
  touchable: {
    "--checkboxPreview": { default: 0, ":active": 0.6 },
    "--checkboxHalo": { default: "0px", ":active": "4px" },
  },
  hoverable: {
    "--checkboxPreview": { default: 0, ":hover": 0.4, ":active": 0.6 },
    "--checkboxEdge": { default: color.borderControl, ":hover": color.borderControlHover },
  },
  focusable: { "--checkboxOutline": { default: "none", ":focus-within": "solid" } },
});

export interface CheckboxBoxProps extends StyleProps {
  checked?: boolean | "indeterminate";
  disabled?: boolean;
  size?: "small" | "medium";
  /** "inherit" draws with the colour of the surrounding text. */
  tone?: keyof typeof fills;
}

/** The picture of a checkbox, which rows of options show as well. */
export function CheckboxBox({
  checked,
  disabled,
  size = "small",
  tone = "primary",
  ...look
}: CheckboxBoxProps) {
  // An unchecked box gets the check icon too, so that it can be previewed: its opacity is 0 at
  // rest, 0.4 on hover and 0.6 while pressed, if the host sets these.
  const Mark = checked === "indeterminate" ? MinusIcon : CheckIcon;
  // Later styles win: `disabled` comes after the fill, so a checked box that is disabled turns
  // grey but keeps its mark. As the picture is `aria-hidden`, the host has to convey the state
  // itself, as Checkbox does through its input.
  return (
    <span
      aria-hidden
      {...mergeStyleProps(
        look,
        styles.box,
        styles[size],
        checked && fills[tone],
        disabled && styles.disabled,
        look.styles,
      )}
    >
      <Mark size={size === "small" ? "tiny" : "small"} styles={[styles.mark, !checked && styles.preview]} />
    </span>
  );
}
