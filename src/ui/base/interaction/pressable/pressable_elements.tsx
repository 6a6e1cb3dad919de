/*
 * Builds a button and an anchor on one shared hook. Each component first splits off the attributes
 * that only its own element has, and `usePressable` turns the rest into attributes, styles, ref
 * and children. The tooltip wrapper goes around the outside, so the hook does not deal with the
 * tooltip properties.
 */
import * as stylex from "@stylexjs/stylex";
import { useCanHover } from "#ui/base/a11y/pointer_input_state.ts";
import { createElementHandle } from "#ui/base/hooks/handles.ts";
import { useHandleRef } from "#ui/base/hooks/use_handle_ref.ts";
import { type BoxStyleProps, getBoxStyles } from "#ui/base/layout/box/box_styles.ts";
import { kitTestId } from "#ui/base/provider/test_ids.ts";
import { mergeStyleProps } from "#ui/base/styles/style_list.ts";
import { useInitialValueUntilMounted } from "./disabled_guard.ts";
import {
  getPressAttributes,
  type NativeAnchorProps,
  type NativeButtonProps,
  type PressProps,
} from "./pressable_props.ts";
import { buttonToneStyles, type ToneProps } from "./tone_styles.ts";
import { type PressableTooltipProps, withPressableTooltip } from "./with_pressable_tooltip.tsx";

const styles = stylex.create({
  base: {
    font: "inherit",
    textAlign: "inherit",
    textDecoration: "none",
    cursor: "pointer",
    outlineOffset: 3,
  },
  disabled: { cursor: "not-allowed" },
});

const ELEVATION_SHADOWS = { resting: "surfaceResting", raised: "surfaceRaised" } as const;

interface BarePressableProps extends PressProps, ToneProps, Omit<BoxStyleProps, "background" | "color"> {
  /** Takes the place of `shadow`, and goes while the control is disabled. */
  elevation?: "none" | "resting" | "raised";
}

/**
 * With `elevation` "raised" the result is "surfaceRaised" whatever `shadow` says, and "none" once
 * disabled. Without an elevation, `shadow` is returned as it is, even for a disabled control.
 */
function shadowOf({ elevation = "none", shadow, disabled }: BarePressableProps): BoxStyleProps["shadow"] {
  if (elevation === "none") return shadow;
  return disabled ? "none" : ELEVATION_SHADOWS[elevation];
}

function usePressable(props: BarePressableProps, tagName: "button" | "a") {
  const { display = "inline-flex", disabled } = props;
  const canHover = useCanHover();

  // `color` is blanked for the box styles because here it holds free CSS colours for each state,
  // which `buttonToneStyles` writes, and not the name of a text colour. The caller's own `styles`
  // come last so that they can override the rest.
  return {
    ...getPressAttributes(props, tagName, kitTestId("pressable")),
    ...mergeStyleProps(
      props,
      getBoxStyles({ ...props, display, shadow: shadowOf(props), color: undefined }),
      styles.base,
      disabled && styles.disabled,
      buttonToneStyles({ ...props, canHover }),
      props.styles,
    ),
    ref: useHandleRef(props.ref, createElementHandle),
    children: props.children,
  };
}

export type PressableButtonProps = BarePressableProps & NativeButtonProps & PressableTooltipProps;
export type PressableAnchorProps = BarePressableProps & NativeAnchorProps & PressableTooltipProps;

/** A button without a look of its own, for whatever can be pressed and is no `Button`. */
export const PressableButton = withPressableTooltip(
  ({ type = "button", form, ...props }: PressableButtonProps) => {
    // A submit button has the real `disabled` attribute until its first effect has run, so it
    // cannot submit the form before React has taken over. The `disabled` property does not reach
    // that attribute; it works through the press guard, which leaves the button focusable.
    const cannotSubmitYet = useInitialValueUntilMounted(type === "submit");
    return <button {...usePressable(props, "button")} type={type} form={form} disabled={cannotSubmitYet} />;
  },
);

/** The same for a link. */
export const PressableAnchor = withPressableTooltip(
  ({ href, target, rel, download, ...props }: PressableAnchorProps) => (
    <a {...usePressable(props, "a")} href={href} target={target} rel={rel} download={download} />
  ),
);
