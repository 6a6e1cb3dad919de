import { observer } from "mobx-react-lite";
import { type ReactNode, useId } from "react";
import { Rows } from "#ui/base/layout/rows.tsx";
import { FieldMessage, type FieldMessageProps } from "../field_message.tsx";
import type { FieldStore } from "./field_store.ts";
import { FormFieldLabel, type FormFieldLabelProps } from "./form_field_label.tsx";
import { useFieldStore } from "./use_field_store.ts";
import type { ValidationRule } from "./validation.ts";

/** What ties a control to its field. Every input of the kit takes these as they are. */
export interface FieldControlProps<T> {
  id: string;
  ariaLabelledBy?: string;
  ariaDescribedBy?: string;
  error: boolean;
  value: T;
  onBlur?: () => void;
}

export type FieldParts = Record<"label" | "control" | "description" | "error", ReactNode>;

export interface FormFieldProps<T> {
  label?: ReactNode;
  labelSize?: FormFieldLabelProps["size"];
  labelMarker?: FormFieldLabelProps["marker"];
  /** Help under the control, which gives way to an error. */
  description?: ReactNode;
  tone?: FieldMessageProps["tone"];
  /** Shown whatever the rule says. */
  error?: ReactNode;
  control: (props: FieldControlProps<T>) => ReactNode;
  /** Lays out the parts, which are otherwise stacked. */
  children?: (parts: FieldParts) => ReactNode;
  name?: string;
  value?: T;
  validate?: ValidationRule<T>;
  /** A store that the caller holds, in place of `value` and `validate`. */
  store?: FieldStore<T>;
}

export function defaultFieldLayout({ label, control, description, error }: FieldParts): ReactNode {
  return (
    <Rows spacing="1u">
      {label}
      {control}
      {description}
      {error}
    </Rows>
  );
}

/** With a value or a store the control gets a value for sure; without either, the field only labels it. */
function FormFieldView<T>(props: FormFieldProps<T> & ({ value: T } | { store: FieldStore<T> })): ReactNode;
function FormFieldView(props: FormFieldProps<undefined>): ReactNode;
function FormFieldView<T>({
  children: layout = defaultFieldLayout,
  value,
  ...props
}: FormFieldProps<T | undefined>): ReactNode {
  const labelId = useId();
  const controlId = useId();
  const descriptionId = useId();
  const errorId = useId();

  const field = useFieldStore({ ...props, value });
  const error = props.error || field?.error;
  const description = !error && props.description;

  return layout({
    label: (
      <FormFieldLabel id={labelId} htmlFor={controlId} size={props.labelSize} marker={props.labelMarker}>
        {props.label}
      </FormFieldLabel>
    ),
    control: props.control({
      id: controlId,
      ariaLabelledBy: props.label ? labelId : undefined,
      ariaDescribedBy: error ? errorId : description ? descriptionId : undefined,
      error: Boolean(error),
      value: props.store ? props.store.value : value,
      onBlur: field?.markTouched,
    }),
    description: description && (
      <FieldMessage id={descriptionId} tone={props.tone}>
        {description}
      </FieldMessage>
    ),
    error: error && (
      <FieldMessage id={errorId} tone="critical">
        {error}
      </FieldMessage>
    ),
  });
}

/** Ties a label, a control, its description and its error together. */
export const FormField = observer(FormFieldView);
