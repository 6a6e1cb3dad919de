import { type KeyboardEvent, useState } from "react";
import { isAndroid, isIOS } from "#ui/base/responsive/device_capabilities/device.ts";
import {
  acceptNumberKey,
  type CharacterTest,
  type NumberKinds,
  numberCharacterTest,
  parseNumberText,
} from "./number_text.ts";
import { type NumberRange, type StepDirection, settleValue, stepValue } from "./stepping.ts";

export interface NumberInputOptions extends NumberRange {
  value?: number;
  defaultValue?: number;
  /** The value is NaN while the text is on its way to a number, as "-" is. */
  onChange?: (value: number | undefined, text: string) => void;
  /** The user has stepped, pressed Enter or left the field. */
  onCommit?: (value: number | undefined) => void;
  onKeyDown?: (event: KeyboardEvent<HTMLInputElement>) => void;
  step?: number | "any";
  /** 0 forbids decimals. */
  maximumFractionDigits?: number;
  isAllowedCharacter?: CharacterTest;
  disabled?: boolean;
  readOnly?: boolean;
}

const toText = (value: number | undefined) => value?.toString() ?? "";

/** The on-screen keyboard that has every key needed. The numeric ones of an iPhone lack the minus sign. */
function inputModeFor({ allowsNegatives, allowsDecimals }: NumberKinds): "text" | "numeric" | "decimal" {
  if (allowsNegatives && /iphone/i.test(navigator.userAgent)) return "text";
  if (allowsNegatives && isAndroid()) return "numeric";
  return allowsDecimals ? "decimal" : "numeric";
}

/** What the user typed, such as "1." or "-", for as long as it means the caller's value; otherwise that value. */
function useNumberText({ value, defaultValue }: NumberInputOptions): [string, (text: string) => void] {
  const [typed, setTyped] = useState(toText(defaultValue));
  const [isControlled, setIsControlled] = useState(false);
  if (value !== undefined && !isControlled) setIsControlled(true);

  const parsed = parseNumberText(typed);
  const meansValue =
    Object.is(parsed, value) || parsed === value || (value === undefined && Number.isNaN(parsed));
  return [isControlled && !meansValue ? toText(value) : typed, setTyped];
}

/** The logic of a numeric field. `inputProps` go to a text input. */
export function useNumberInput(options: NumberInputOptions) {
  const { min, max, step = 1 } = options;
  const enabled = !options.disabled && !options.readOnly;
  const kinds = {
    allowsNegatives: min === undefined || min < 0,
    allowsDecimals: options.maximumFractionDigits !== 0,
  };
  const isAllowed = options.isAllowedCharacter ?? numberCharacterTest(kinds);

  const [text, storeText] = useNumberText(options);
  const value = parseNumberText(text);

  function setText(next: string): void {
    if (next === text) return;
    storeText(next);
    options.onChange?.(parseNumberText(next), next);
  }

  function commit(next: number | undefined): void {
    if (!enabled) return;
    setText(toText(next));
    options.onCommit?.(next);
  }

  function stepOnce(direction: StepDirection): void {
    if (value !== undefined && !Number.isFinite(value)) return;
    commit(stepValue(value, direction, step === "any" ? 1 : step, options));
  }

  function jumpTo(bound: number | undefined, event: KeyboardEvent): void {
    if (!enabled || bound === undefined) return;
    event.preventDefault();
    commit(bound);
  }

  function onKeyDown(event: KeyboardEvent<HTMLInputElement>): void {
    const { selectionStart, selectionEnd } = event.currentTarget;
    const caret = selectionStart ?? 0;
    // What is selected is about to be replaced, so a decimal point in it stands in nobody's way.
    const remainingText = text.slice(0, caret) + text.slice(selectionEnd ?? caret);
    if (!acceptNumberKey(event, isAllowed, remainingText, caret)) {
      event.preventDefault();
      return;
    }
    options.onKeyDown?.(event);

    if (event.key === "ArrowUp") stepOnce("+");
    else if (event.key === "ArrowDown") stepOnce("-");
    else if (event.key === "Home") jumpTo(min, event);
    else if (event.key === "End") jumpTo(max, event);
  }

  return {
    enabled,
    increment: () => stepOnce("+"),
    decrement: () => stepOnce("-"),
    inputProps: {
      value: text,
      inputMode: inputModeFor(kinds),
      // The screen reader of iOS cannot type into a spin button.
      role: isIOS() ? undefined : "spinbutton",
      ariaValueNow: Number.isFinite(value) ? value : undefined,
      ariaValueText: text,
      ariaValueMin: min,
      ariaValueMax: max,
      onChange(typed: string): void {
        const allowed = Array.from(typed).filter((character) => isAllowed(character));
        if (enabled) setText(allowed.join(""));
      },
      onCommit: (typed: string) => commit(settleValue(parseNumberText(typed), options)),
      onKeyDown,
    },
  };
}
