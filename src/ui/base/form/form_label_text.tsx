/*
 * Draws a control's name through `Text`, in a paragraph, or in a `div` where the children are an
 * object such as an element or array.
 */
import { Text, type TextProps } from "../typography/text.tsx";

export interface FormLabelTextProps
  extends Pick<TextProps, "id" | "className" | "styles" | "weight" | "children"> {
  disabled?: boolean;
}

/** The text that names a control. */
export function FormLabelText({ disabled, ...props }: FormLabelTextProps) {
  return (
    <Text
      {...props}
      tagName={typeof props.children === "object" ? "div" : "p"}
      tone={disabled ? "subtlest" : "content"}
    />
  );
}
