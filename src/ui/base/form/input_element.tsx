/*
 * Builds the attributes of a native text input and ties the input to the frame around it. Error,
 * disabled state and the Enter behaviour come from the wrapper's context, not from props, and the
 * input reports its focus back through `setFocused`. Text leaves by two paths: `onChange` for each
 * edit, and `onCommit` on Enter or on leaving. The finished attributes go to a plain input or to
 * the caller's `render`.
 */
import * as stylex from "@stylexjs/stylex";
import type {
  AriaAttributes,
  ChangeEvent,
  ComponentProps,
  InputHTMLAttributes,
  KeyboardEvent,
  ReactNode,
  Ref,
} from "react";
import { mergeRefs } from "../hooks/merge_refs.ts";
import { isComposing } from "../interaction/key_combinations/key_matching.ts";
import { type CommonProps, getCommonAttributes } from "../layout/box/common_props.ts";
import { kitTestId } from "../provider/test_ids.ts";
import { isMobileUserAgent } from "../responsive/device_capabilities/device.ts";
import { mergeStyleProps, type StyleProps } from "../styles/style_list.ts";
import { color } from "../tokens/color.stylex.ts";
import { useInputWrapperContext } from "./input_wrapper.tsx";

const styles = stylex.create({
  input: {
    flexGrow: 1,
    width: "100%",
    minWidth: 0,
    height: "100%",
    margin: 0,
    padding: 0,
    borderWidth: 0,
    outlineStyle: "none",
    backgroundColor: "transparent",
    color: "inherit",
    font: "inherit",
    // Text in a script of the other direction still starts where the page does.
    textAlign: "-webkit-match-parent",
    textOverflow: "ellipsis",
    cursor: "inherit",
    "::placeholder": { color: color.contentPlaceholder, opacity: 1 },
    // The kit draws its own buttons.
    "::-webkit-search-cancel-button": { display: "none" },
    "::-webkit-inner-spin-button": { display: "none" },
  },
  // An empty input counts as left-to-right, which would put the placeholder on the wrong side.
  empty: { direction: "inherit" },
  centered: { textAlign: "center" },
  number: { fontVariantNumeric: "tabular-nums" },
});

/**
 * These props are copied to the input as they are. `NativeProps` takes its names from this list,
 * so adding one here both admits the prop and forwards it.
 */
const NATIVE_PROPS = [
  "type",
  "name",
  "inputMode",
  "enterKeyHint",
  "autoCapitalize",
  "autoComplete",
  "autoCorrect",
  "pattern",
  "placeholder",
  "readOnly",
  "maxLength",
  "max",
  "min",
  "step",
  "onKeyUp",
  "onClick",
  "onMouseDown",
  "onMouseUp",
  "onContextMenu",
  "onPaste",
] as const;

/**
 * The last three are accepted but kept out of `NATIVE_PROPS`, because `InputElement` wraps each in
 * a handler of its own.
 */
type NativeProps = Pick<
  InputHTMLAttributes<HTMLInputElement>,
  (typeof NATIVE_PROPS)[number] | "onFocus" | "onBlur" | "onKeyDown"
>;

export interface InputElementProps
  extends NativeProps,
    StyleProps,
    Pick<
      CommonProps,
      | "id"
      | "role"
      | "testId"
      | "ariaLabel"
      | "ariaLabelledBy"
      | "ariaDescribedBy"
      | "ariaActiveDescendant"
      | "ariaExpanded"
    > {
  /**
   * With a value the input is controlled, so the owner must store what `onChange` reports. Only an
   * exact "" gets the `empty` style; an undefined value doesn't.
   */
  value?: string;
  onChange?: (text: string, event?: ChangeEvent<HTMLInputElement>) => void;
  /** The user has finished with the text, by Enter or by leaving. */
  onCommit?: (text: string) => void;
  /** "on-desktop" spares phones their keyboard. */
  autoFocus?: "always" | "on-desktop";
  /**
   * Reaches the input as `aria-required`, not through `NATIVE_PROPS`.
   */
  required?: boolean;
  centered?: boolean;
  disableSpellCheck?: boolean;
  ariaRoleDescription?: string;
  ariaAutoComplete?: AriaAttributes["aria-autocomplete"];
  ariaControls?: string;
  ariaHasPopup?: AriaAttributes["aria-haspopup"];
  ariaValueNow?: number;
  ariaValueText?: string;
  ariaValueMin?: number;
  ariaValueMax?: number;
  ref?: Ref<HTMLInputElement>;
  /** Draws the input from its finished attributes, in place of the plain element. */
  render?: (attributes: ComponentProps<"input">) => ReactNode;
}

function getInputAttributes(props: InputElementProps): InputHTMLAttributes<HTMLInputElement> {
  // Later entries win over earlier ones of the same name. Flags that are off become undefined
  // rather than false where the attribute should be absent: `spellCheck` then keeps the browser's
  // default.
  return {
    ...Object.fromEntries(NATIVE_PROPS.map((name) => [name, props[name]])),
    ...getCommonAttributes(props, kitTestId("text-input")),
    dir: "auto",
    spellCheck: props.disableSpellCheck ? false : undefined,
    autoFocus: props.autoFocus === "always" || (props.autoFocus === "on-desktop" && !isMobileUserAgent()),
    "aria-required": props.required || undefined,
    "aria-roledescription": props.ariaRoleDescription,
    "aria-autocomplete": props.ariaAutoComplete,
    "aria-controls": props.ariaControls,
    "aria-haspopup": props.ariaHasPopup,
    "aria-valuenow": props.ariaValueNow,
    "aria-valuetext": props.ariaValueText,
    "aria-valuemin": props.ariaValueMin,
    "aria-valuemax": props.ariaValueMax,
  };
}

/** The native input inside an `InputWrapper`. */
export function InputElement(props: InputElementProps) {
  const { inputRef, setFocused, focusWrapper, blurOnEnter, error, disabled } = useInputWrapperContext();

  function onKeyDown(event: KeyboardEvent<HTMLInputElement>): void {
    // While an input method is composing, Enter and the arrows belong to it. Without this return,
    // the Enter that accepts a candidate would commit half-finished text; stopping the event also
    // keeps it from handlers further out.
    if (isComposing(event)) {
      event.stopPropagation();
      return;
    }
    const isEnter = event.key === "Enter";
    // Moving the focus to the frame blurs the input at once, so `onBlur` commits the text before
    // the caller's `onKeyDown` runs. That is why the commit below is skipped in this case.
    if (isEnter && blurOnEnter) focusWrapper();
    props.onKeyDown?.(event);
    // Here the focus stays, and the commit follows the caller's `onKeyDown`, even if that
    // prevented the default. Leaving the input later commits again, so `onCommit` must bear the
    // same text twice.
    if (isEnter && !blurOnEnter) props.onCommit?.(event.currentTarget.value);
  }

  // `ref`, `disabled` and the handlers come after the spreads so that nothing in them can replace
  // these. The merged ref serves both the wrapper, which focuses the input on a press, and the
  // caller.
  const attributes: ComponentProps<"input"> = {
    ...getInputAttributes(props),
    ...mergeStyleProps(
      props,
      styles.input,
      props.value === "" && styles.empty,
      props.centered && styles.centered,
      props.type === "number" && styles.number,
      props.styles,
    ),
    ref: mergeRefs(inputRef, props.ref),
    value: props.value,
    disabled,
    "aria-invalid": error || undefined,
    onChange: (event) => props.onChange?.(event.target.value, event),
    onKeyDown,
    onFocus(event) {
      props.onFocus?.(event);
      setFocused(true);
    },
    // The caller hears of the blur first, then gets the text, and only then does the frame drop
    // its focused look.
    onBlur(event) {
      props.onBlur?.(event);
      props.onCommit?.(event.target.value);
      setFocused(false);
    },
  };
  // A custom `render` must pass on the ref and handlers, or the frame loses track of the input and
  // its focus.
  return props.render ? props.render(attributes) : <input {...attributes} />;
}
