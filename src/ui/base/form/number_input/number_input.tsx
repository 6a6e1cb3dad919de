/*
 * Renders a text field for numbers, with optional minus and plus buttons at its ends.
 * `useNumberInput` holds the text and supplies the field's props, and the buttons call its
 * `decrement` and `increment`, so a press and an arrow key go through the same step and commit.
 */
import { Button } from "#ui/base/button/button.tsx";
import { MinusIcon, PlusIcon } from "#ui/base/icons/icons.ts";
import { TextField, type TextFieldProps } from "../text_field.tsx";
import type { StepDirection } from "./stepping.ts";
import { type NumberInputOptions, useNumberInput } from "./use_number_input.ts";
import { usePressAndHold } from "./use_press_and_hold.ts";

export interface NumberInputProps extends NumberInputOptions, Omit<TextFieldProps, keyof NumberInputOptions> {
  showStepButtons?: boolean;
  decrementLabel?: string;
  incrementLabel?: string;
}

/** A text field for a number, which the arrow keys and the optional buttons step. */
export function NumberInput(props: NumberInputProps) {
  const { enabled, increment, decrement, inputProps } = useNumberInput(props);
  // Taken out so that `fieldProps`, which is spread last, cannot put the caller's versions over
  // those in `inputProps`: the caller's `onChange` expects a number, the field's gets text.
  const { value, defaultValue, onChange, onCommit, onKeyDown, min, max, step, ...fieldProps } = props;
  const stepButtons = props.showStepButtons && {
    centered: true,
    start: (
      <StepperButton operation="-" ariaLabel={props.decrementLabel} disabled={!enabled} onClick={decrement} />
    ),
    end: (
      <StepperButton operation="+" ariaLabel={props.incrementLabel} disabled={!enabled} onClick={increment} />
    ),
  };
  // Later spreads win, so a caller's own `start` or `end` takes the place of a step button.
  return <TextField type="text" {...inputProps} {...stepButtons} {...fieldProps} />;
}

interface StepperButtonProps {
  operation: StepDirection;
  ariaLabel?: string;
  disabled: boolean;
  onClick: () => void;
}

/** For the pointer alone: the keyboard steps with the arrow keys. */
function StepperButton({ operation, ariaLabel, disabled, onClick }: StepperButtonProps) {
  // At this speed the hook returns no `onClick`, so the click event that follows a press does not
  // step once more.
  return (
    <Button
      {...usePressAndHold({ speed: "slow", disabled, onClick })}
      variant="tertiary"
      size="small"
      icon={operation === "+" ? PlusIcon : MinusIcon}
      iconSize="small"
      ariaLabel={ariaLabel}
      tabIndex={-1}
      disabled={disabled}
    />
  );
}
