/*
 * Renders a field's label as a native label element around a `Text`. `disabled` changes both the
 * label's own colour and the tone of the text, while `marker` appends a muted "(optional)" or an
 * asterisk in the critical tone after the children. The asterisk is marked as hidden from
 * assistive technology, so the control itself has to say that it is required.
 */
import * as stylex from "@stylexjs/stylex";
import type { ReactNode } from "react";
import { defineMessages } from "#services/i18n/define_messages.ts";
import { htmlElements } from "#ui/base/styles/html_elements.ts";
import { color } from "#ui/base/tokens/color.stylex.ts";
import { Text } from "#ui/base/typography/text.tsx";
import type { TextSize } from "#ui/base/typography/type_scale.ts";

const Messages = defineMessages({
  optional: ["lkTH3g", "(optional)"],
});

const styles = stylex.create({
  label: { cursor: "inherit" },
  disabled: { color: color.contentDisabled },
});

export interface FormFieldLabelProps {
  id?: string;
  htmlFor?: string;
  disabled?: boolean;
  variant?: "bold" | "regular";
  size?: TextSize;
  marker?: "none" | "optional" | "required";
  /**
   * Stops the click at the label for React handlers further out. The default isn't prevented, so
   * the browser still activates the labelled control.
   */
  stopClickPropagation?: boolean;
  children?: ReactNode;
}

export function FormFieldLabel({
  id,
  htmlFor,
  disabled,
  variant = "bold",
  size,
  marker,
  stopClickPropagation,
  children,
}: FormFieldLabelProps) {
  // A falsy child, such as an empty string, drops the whole label, its marker included.
  if (!children) return null;
  return (
    <htmlElements.label
      id={id}
      for={htmlFor}
      style={[styles.label, disabled && styles.disabled]}
      onClick={stopClickPropagation ? (event) => event.stopPropagation() : undefined}
    >
      <Text
        tagName={typeof children === "string" ? "span" : "div"}
        size={size}
        weight={variant}
        tone={disabled ? "subtlest" : "content"}
      >
        {children}
        {marker === "optional" && (
          <Text tagName="span" size={size} weight={variant} tone="subtlest">
            {` ${Messages.optional()}`}
          </Text>
        )}
        {marker === "required" && (
          <Text tagName="span" size={size} tone="critical" ariaHidden>
            {" *"}
          </Text>
        )}
      </Text>
    </htmlElements.label>
  );
}
