/*
 * Renders width, height, units and lock over a store, with at most one error message under them.
 * The store owns the texts, the units and the validity; the component itself only remembers
 * whether errors may be shown and which input was last in use. Typing goes into the store, and the
 * observer renders the result back into the fields. Focus and blur decide when errors become
 * visible, and the link in the area message has the store correct the size.
 */
import * as stylex from "@stylexjs/stylex";
import { observer } from "mobx-react-lite";
import { type ReactNode, useId, useRef, useState } from "react";
import { UnhandledCaseError } from "#base/preconditions.ts";
import { escapeHtml } from "#services/i18n/escape_html.ts";
import { FieldMessage } from "#ui/base/form/field_message.tsx";
import type { TextInputProps } from "#ui/base/form/text_input.tsx";
import { space } from "#ui/base/tokens/shape.stylex.ts";
import { HtmlTextWithAnchors } from "#ui/base/typography/html_message/html_text.tsx";
import { type CustomDimensionsStore, DimensionErrorCode, SIDES } from "./custom_dimensions_store.ts";
import { formatDimension, roundToThousandths, unitLabel } from "./lengths.ts";
import { CustomSizeMessages as Messages } from "./messages.ts";
import { AspectRatioLockButton, DimensionField, UnitsField } from "./size_fields.tsx";

const styles = stylex.create({
  inputs: { display: "grid", gap: space.u1 },
  row: {
    "--iconInset": space.u0_25,
    display: "grid",
    gridTemplateColumns: "repeat(2, minmax(0, 1fr)) 80px auto",
    alignItems: "end",
    gap: space.u1,
  },
});

export interface SizeInputsOptions {
  /** Of the width field. */
  autoFocus?: TextInputProps["autoFocus"] | "never";
  /** Called whenever a field is left. */
  onValidated?(errors: readonly DimensionErrorCode[]): void;
}

/** Width, height, units and lock. A size is not found fault with while it is first being typed. */
export const SizeInputs = observer(function SizeInputs({
  store,
  autoFocus = "always",
  onValidated,
}: SizeInputsOptions & { store: CustomDimensionsStore }) {
  // A size that is already invalid on mount goes unmarked until a field is entered or left.
  const [showErrors, setShowErrors] = useState(store.valid);
  // Follows store.lastEdited from one field to the other, because only that side is given the ref.
  const lastEditedInput = useRef<HTMLInputElement>(null);
  const lockHintId = useId();
  const errorId = useId();

  const isLocked = store.aspectRatio !== undefined;
  // Only the first error gets a message, which both fields share. Which field is marked is decided
  // apart from this, by isSideValid.
  const error = showErrors ? store.errors[0] : undefined;
  // Names only texts that are on the page: the lock hint is rendered just while locked and the
  // message just while there is an error. With neither, the result is an empty string, which the
  // fields turn into undefined.
  const describedBy = [isLocked && lockHintId, error && errorId].filter(Boolean).join(" ");

  function fixArea(): void {
    store.fixArea();
    // The link that has the focus goes with the message.
    lastEditedInput.current?.focus();
  }

  return (
    <div {...stylex.props(styles.inputs)}>
      <div {...stylex.props(styles.row)}>
        {SIDES.map((side) => (
          <DimensionField
            key={side}
            ref={side === store.lastEdited ? lastEditedInput : undefined}
            label={Messages[side]()}
            value={store[`${side}Text`]}
            units={store.units}
            error={showErrors && !store.isSideValid(side)}
            ariaDescribedBy={describedBy || undefined}
            autoFocus={side === "width" && autoFocus !== "never" ? autoFocus : undefined}
            onChange={(text) => store.typeSide(side, text)}
            onFocus={() => {
              // Also moves lastEditedInput to this field at the next render.
              store.setLastEdited(side);
              // A size that was valid on entry can be retyped without a message until the field is
              // left, while one that was invalid keeps its message during the correction.
              setShowErrors(!store.valid);
            }}
            onBlur={() => {
              setShowErrors(true);
              onValidated?.(store.errors);
            }}
          />
        ))}
        <UnitsField
          units={store.units}
          convertsSize={store.options.convertsUnits}
          onChange={store.setUnits}
        />
        <AspectRatioLockButton
          isLocked={isLocked}
          hintId={lockHintId}
          disabled={!store.canToggleLock}
          onClick={store.toggleAspectRatioLock}
        />
      </div>
      {error && (
        <FieldMessage id={errorId} tone="critical">
          {describeError(error, store, fixArea)}
        </FieldMessage>
      )}
    </div>
  );
});

function describeError(code: DimensionErrorCode, store: CustomDimensionsStore, onFix: () => void): ReactNode {
  // The unit is the current one, so the text changes along with the picker.
  const unit = unitLabel(store.units);
  switch (code) {
    case DimensionErrorCode.SIDE_OUT_OF_RANGE:
      // The arguments follow the slots of the message: lower limit, upper limit, unit.
      return Messages.sideOutOfRange(
        roundToThousandths(store.minSide),
        roundToThousandths(store.maxSide),
        unit,
      );
    case DimensionErrorCode.AREA_OUT_OF_RANGE:
      // This message is HTML with a link in it, hence the escaped unit and the component that
      // reports clicks on anchors.
      return (
        <HtmlTextWithAnchors
          message={Messages.areaOutOfRange(formatDimension(store.fixValue), escapeHtml(unit))}
          onAnchorClick={(_, event) => {
            // The link's address is "#", which the browser would otherwise follow by changing the
            // page's address and scrolling.
            event.preventDefault();
            onFix();
          }}
        />
      );
    case DimensionErrorCode.NOT_WHOLE_PIXELS:
      return Messages.notWholePixels();
    default:
      // A new error code needs a case of its own above, or rendering throws as soon as that code
      // is the first error.
      throw new UnhandledCaseError(code);
  }
}
