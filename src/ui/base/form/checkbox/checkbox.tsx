/*
 * Lays a real but transparent input over a drawn box, so that the browser handles clicks, keys and
 * focus while CheckboxBox shows the state. A change goes from the input through the controllable
 * state to `onChange`, together with the caller's `value`. The indeterminate state runs beside
 * this: it counts as unchecked, and is written to the DOM node after each render and each change.
 */
import * as stylex from "@stylexjs/stylex";
import { type InputHTMLAttributes, type ReactNode, type Ref, useId, useLayoutEffect, useRef } from "react";
import { checkArgument } from "#base/preconditions.ts";
import { useIsKeyboardAccessMode } from "#ui/base/a11y/access_mode_state.ts";
import { useCanHover } from "#ui/base/a11y/pointer_input_state.ts";
import { mergeRefs } from "#ui/base/hooks/merge_refs.ts";
import { useControllableState } from "#ui/base/hooks/use_controllable_state.ts";
import { type CommonProps, getCommonAttributes } from "#ui/base/layout/box/common_props.ts";
import { mergeStyleProps, type StyleList } from "#ui/base/styles/style_list.ts";
import { space } from "#ui/base/tokens/shape.stylex.ts";
import { Text } from "#ui/base/typography/text.tsx";
import { FormLabelText } from "../form_label_text.tsx";
import { CheckboxBox, type CheckboxBoxProps, checkboxHostStyles } from "./checkbox_box.tsx";

/**
 * The input is transparent rather than hidden, since a hidden one would take neither clicks nor
 * focus. `holder` is positioned so that the input's `inset: 0` covers the box and not some element
 * further out.
 */
const styles = stylex.create({
  label: { display: "flex", gap: space.u0_5, cursor: "pointer" },
  withText: { paddingBlock: space.u0_5 },
  disabled: { cursor: "not-allowed" },
  holder: { position: "relative", display: "inline-flex", alignSelf: "flex-start" },
  input: {
    position: "absolute",
    inset: 0,
    width: "100%",
    height: "100%",
    margin: 0,
    opacity: 0,
    appearance: "none",
    cursor: "inherit",
  },
  texts: { flexGrow: 1, minWidth: 0 },
});

/** Centres the first line of text on the box. */
const textOffsets = stylex.create({
  small: { paddingTop: space.u0_25 },
  medium: { paddingTop: space.u0_75 },
});

export interface CheckboxProps<Value>
  extends CheckboxBoxProps,
    Pick<CommonProps, "id" | "testId" | "ariaLabel" | "ariaLabelledBy" | "ariaDescribedBy">,
    Pick<InputHTMLAttributes<HTMLInputElement>, "defaultChecked" | "autoComplete" | "onFocus" | "onBlur"> {
  label?: ReactNode;
  description?: ReactNode;
  /** Handed back with each change. */
  value?: Value;
  onChange?: (value: Value | undefined, checked: boolean) => void;
  inputRef?: Ref<HTMLInputElement>;
  labelClassName?: string;
  labelStyles?: StyleList;
}

/**
 * Makes a string for the DOM attribute only; `onChange` gets the original value. Undefined becomes
 * "", 5 stays 5, and { id: 5 } becomes {"id":5}.
 */
function toInputValue(value: unknown = ""): string | number {
  return typeof value === "string" || typeof value === "number" ? value : JSON.stringify(value);
}

export function Checkbox<Value = string>({
  label,
  description,
  disabled,
  size = "small",
  ...props
}: CheckboxProps<Value>) {
  // The description is rendered inside the label's block, so without a label it would not appear
  // while `aria-describedby` still pointed at it.
  checkArgument(!description || !!label, "Provide label to display description in the checkbox");
  const isIndeterminate = props.checked === "indeterminate";
  // "indeterminate" is passed on as false, so the first click on such a box turns the input on and
  // reports true. An undefined `checked` stays undefined, which leaves room for `defaultChecked`.
  const [checked = false, setChecked] = useControllableState({
    value: props.checked === "indeterminate" ? false : props.checked,
    defaultValue: props.defaultChecked,
    onChange: (next) => props.onChange?.(props.value, next),
  });

  const input = useRef<HTMLInputElement>(null);
  // There is no attribute for it, and a click clears it.
  function showIndeterminate(): void {
    if (input.current) input.current.indeterminate = isIndeterminate;
  }
  // There is no dependency list on purpose: a click can clear the DOM property while the prop
  // stays the same, so it has to be set again after every render.
  useLayoutEffect(showIndeterminate);

  // Used only if the caller gives no `ariaDescribedBy`. The description is `aria-hidden` to keep
  // it out of the label's text, but a reference by id can still read it.
  const descriptionId = useId();
  // In the label's styles `hoverable` follows `touchable`, so its preview value replaces the other
  // one. That is why it covers the pressed state as well.
  const canHover = useCanHover();
  const isKeyboardMode = useIsKeyboardAccessMode();

  return (
    <label
      {...mergeStyleProps(
        props,
        styles.label,
        !!label && styles.withText,
        disabled ? styles.disabled : [checkboxHostStyles.touchable, canHover && checkboxHostStyles.hoverable],
        isKeyboardMode && checkboxHostStyles.focusable,
        props.styles,
      )}
    >
      <span {...stylex.props(styles.holder)}>
        <input
          {...getCommonAttributes({
            ...props,
            ariaDescribedBy: props.ariaDescribedBy ?? (description ? descriptionId : undefined),
          })}
          {...stylex.props(styles.input)}
          ref={mergeRefs(input, props.inputRef)}
          type="checkbox"
          checked={checked}
          aria-checked={isIndeterminate ? "mixed" : undefined}
          disabled={disabled}
          value={toInputValue(props.value)}
          autoComplete={props.autoComplete}
          onChange={(event) => {
            setChecked(event.target.checked);
            // If the owner keeps `checked` at "indeterminate", nothing may render after the click,
            // and the layout effect would not run. Setting the property here keeps the DOM in step
            // with the prop even then.
            showIndeterminate();
          }}
          onFocus={props.onFocus}
          onBlur={props.onBlur}
        />
        <CheckboxBox
          checked={isIndeterminate ? "indeterminate" : checked}
          disabled={disabled}
          size={size}
          tone={props.tone}
        />
      </span>
      {!!label && (
        <div {...stylex.props(styles.texts, textOffsets[size])}>
          <FormLabelText disabled={disabled} className={props.labelClassName} styles={props.labelStyles}>
            {label}
          </FormLabelText>
          <Text ariaHidden id={descriptionId} tagName="div" size="small" tone="subtlest">
            {description}
          </Text>
        </div>
      )}
    </label>
  );
}
