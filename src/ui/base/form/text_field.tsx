/*
 * Adds decorations to a `TextInput`: an icon on one side and, in the clearable variant, a clear
 * button ahead of the caller's `end` content. `ClearableTextField` passes its result through
 * `TextField`, so the rule for icons holds for both.
 */
import { renderSlot } from "../layout/slot.ts";
import type { StyleList } from "../styles/style_list.ts";
import { ClearInputButton } from "./decorations/clear_input_button.tsx";
import { type FieldType, FieldTypeIcon } from "./decorations/field_type_icon.tsx";
import { TextInput, type TextInputProps } from "./text_input.tsx";

export interface TextFieldProps extends TextInputProps {
  /** Shown on its side unless that side has a decoration. */
  icon?: { type: FieldType; align: "start" | "end" };
  iconClassName?: string;
  iconStyles?: StyleList;
}

/** A `TextInput` with an icon that says what goes into it. */
export function TextField({ icon, iconClassName, iconStyles, ...props }: TextFieldProps) {
  const iconAt = (side: "start" | "end") =>
    icon?.align === side && <FieldTypeIcon type={icon.type} className={iconClassName} styles={iconStyles} />;
  // Only null and undefined let the icon through. A side set to false counts as decorated and
  // stays bare.
  return <TextInput {...props} start={props.start ?? iconAt("start")} end={props.end ?? iconAt("end")} />;
}

export interface ClearableTextFieldProps extends TextFieldProps {
  clearButton?: "never" | "when-not-empty";
}

export function ClearableTextField({
  type = "text",
  clearButton = "never",
  ...props
}: ClearableTextFieldProps) {
  // Leaves `end` untouched; the fragment built below is never null and so takes the place of an
  // icon aligned to the end.
  if (clearButton === "never") return <TextField {...props} type={type} />;
  // Rendered first, because the separator is wanted only if something follows the button.
  const others = renderSlot(props.end);
  const end = (
    <>
      <ClearInputButton round={props.borderRadius === "round"} separator={Boolean(others)} />
      {others}
    </>
  );
  return <TextField {...props} type={type} end={end} />;
}
