/*
 * Builds the controls for a size: a number field for a length, the unit picker and the aspect
 * ratio lock. None of them keeps a value; values come in as props and changes go out through
 * callbacks. The field and the picker get their label from a wrapper that makes an id and hands it
 * to a render function, so that label and control share it. Longer explanations are hidden texts
 * that a control refers to by id.
 */
import * as stylex from "@stylexjs/stylex";
import { type ReactNode, useId, useMemo } from "react";
import { DimensionUnit } from "#schemas/api/document/page_dimensions.ts";
import { Button } from "#ui/base/button/button.tsx";
import { FormFieldLabel } from "#ui/base/form/form_field/form_field_label.tsx";
import { Select } from "#ui/base/form/select/select.tsx";
import { TextInput, type TextInputProps } from "#ui/base/form/text_input.tsx";
import { visuallyHiddenStyle } from "#ui/base/styles/visually_hidden.ts";
import { space } from "#ui/base/tokens/shape.stylex.ts";
import { LockClosedIcon, LockOpenIcon } from "../icons.ts";
import { unitLabel } from "./lengths.ts";
import { CustomSizeMessages as Messages } from "./messages.ts";
import { isNumericKeyAllowed } from "./numeric_keys.ts";

/**
 * The picker offers the units in this order.
 */
const UNITS = [
  DimensionUnit.PIXELS,
  DimensionUnit.INCHES,
  DimensionUnit.MILLIMETERS,
  DimensionUnit.CENTIMETERS,
];

const styles = stylex.create({
  field: { display: "grid", gridTemplateColumns: "minmax(0, 1fr)", gap: space.u0_5 },
});

export function DimensionField({
  label,
  units,
  ...input
}: TextInputProps & { label: string; units: DimensionUnit }) {
  // Asks touch keyboards for digits alone in pixels and for a decimal point in the other units.
  // The key filter does not know the unit, so it lets a point through in pixels too.
  const keyboard: TextInputProps =
    units === DimensionUnit.PIXELS
      ? { inputMode: "numeric", pattern: "\\d*" }
      : { inputMode: "decimal", pattern: "[\\.\\d]*" };
  return <Labelled label={label}>{(id) => <NumericInput {...input} {...keyboard} id={id} />}</Labelled>;
}

function NumericInput(props: TextInputProps) {
  // The caller's props are spread first, so the type, the step and both handlers set here win over
  // them. Without the step of "any" the browser would count fractions such as 8.5 as invalid.
  return (
    <TextInput
      {...props}
      type="number"
      step="any"
      onKeyDown={(event) => {
        // Keydown comes before the change, so the value is the one without this key, and
        // cancelling keeps the character out.
        if (!isNumericKeyAllowed(event, event.currentTarget.value)) event.preventDefault();
      }}
      onPaste={(event) => {
        // A paste is taken whole or not at all: "12.5" goes in, "12px" is cancelled.
        if (Number.isNaN(Number(event.clipboardData.getData("text")))) event.preventDefault();
      }}
    />
  );
}

export function UnitsField({
  units,
  convertsSize,
  onChange,
}: {
  units: DimensionUnit;
  /**
   * Adds the hint about conversion and nothing more; converting is up to whoever handles onChange.
   */
  convertsSize: boolean;
  onChange(units: DimensionUnit): void;
}) {
  const hintId = useId();
  // Depends on no prop, so one array serves every render.
  const options = useMemo(() => UNITS.map((value) => ({ value, label: unitLabel(value) })), []);
  return (
    <Labelled label={Messages.units()}>
      {(id) => (
        <>
          <Select
            id={id}
            stretch
            options={options}
            value={units}
            ariaLabel={Messages.unitsName(unitLabel(units))}
            ariaDescribedBy={convertsSize ? hintId : undefined}
            onChange={onChange}
          />
          {convertsSize && <Hint id={hintId}>{Messages.unitsHint()}</Hint>}
        </>
      )}
    </Labelled>
  );
}

export function AspectRatioLockButton({
  isLocked,
  hintId,
  ...button
}: {
  isLocked: boolean;
  /** The id of the text that explains the lock while it is closed. */
  hintId: string;
  disabled: boolean;
  onClick(): void;
}) {
  // The name tells what a press will do, while the icon shows the present state: a closed lock is
  // named "Unlock the aspect ratio".
  const name = isLocked ? Messages.unlock() : Messages.lock();
  return (
    <div>
      <Button
        {...button}
        variant="tertiary"
        icon={isLocked ? LockClosedIcon : LockOpenIcon}
        ariaLabel={name}
        tooltipLabel={name}
        ariaDescribedBy={isLocked ? hintId : undefined}
      />
      {isLocked && <Hint id={hintId}>{Messages.lockHint()}</Hint>}
    </div>
  );
}

/**
 * The children are a function because the id is made in here and the control needs it as well as
 * the label.
 */
function Labelled({ label, children }: { label: string; children(controlId: string): ReactNode }) {
  const id = useId();
  return (
    <div {...stylex.props(styles.field)}>
      <FormFieldLabel htmlFor={id} size="small">
        {label}
      </FormFieldLabel>
      {children(id)}
    </div>
  );
}

/** Describes a control to those who cannot see it. */
export function Hint(props: { id: string; children: string }) {
  return <span {...props} {...stylex.props(visuallyHiddenStyle)} />;
}
