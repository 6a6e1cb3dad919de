/*
 * Builds the kit's native button by joining three parts: behaviour and attributes from a shared
 * hook, an elevation wrapper, and a tooltip wrapper around the whole. The exported components
 * differ only in the props they fix before handing over to the same inner button.
 */
import type { Ref } from "react";
import { useInitialValueUntilMounted } from "../interaction/pressable/disabled_guard.ts";
import type { NativeButtonProps } from "../interaction/pressable/pressable_props.ts";
import { withPressableTooltip } from "../interaction/pressable/with_pressable_tooltip.tsx";
import { ButtonElevation } from "./button_elevation.tsx";
import { type SharedButtonProps, useButton, useTruncationTooltip } from "./use_button.tsx";

export interface ButtonProps extends SharedButtonProps, NativeButtonProps {
  elementRef?: Ref<HTMLButtonElement>;
}

/**
 * The default type matters, since HTML treats a button inside a form as a submit button when none
 * is given.
 */
const TooltipTriggerButton = withPressableTooltip(({ type = "button", form, ...props }: ButtonProps) => {
  const cannotSubmitYet = useInitialValueUntilMounted(type === "submit");
  // An ordinary `disabled` goes only to the hook, while the submit guard goes there and also onto
  // the native attribute below.
  const { attributes, content, elevation } = useButton(
    { ...props, disabled: props.disabled || cannotSubmitYet },
    "button",
  );
  return (
    <ButtonElevation {...elevation}>
      <button {...attributes} type={type} form={form} disabled={cannotSubmitYet}>
        {content}
      </button>
    </ButtonElevation>
  );
});

export function Button(props: ButtonProps) {
  // The tooltip props are spread last, so they win over props of the same name from the caller.
  return <TooltipTriggerButton {...props} {...useTruncationTooltip(props)} />;
}

/** A button without a look of its own, which fills its box. */
export function BasicButton(props: Omit<ButtonProps, "variant">) {
  // Placed after the spread, the fixed variant holds even if a caller gets another one past the
  // types.
  return <Button {...props} variant="basic" />;
}

export function RoundIconButton(props: Omit<ButtonProps, "shape">) {
  return <Button {...props} shape="circle" />;
}
