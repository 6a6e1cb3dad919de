/*
 * Empties the surrounding input through its shared controls. The input's text comes from a context
 * and decides whether the button shows at all, while the disabled state comes from the input's
 * wrapper.
 */
import * as stylex from "@stylexjs/stylex";
import { use } from "react";
import { defineMessages } from "#services/i18n/define_messages.ts";
import { ClearIcon } from "#ui/base/icons/icons.ts";
import { Divider } from "#ui/base/layout/divider.tsx";
import { space } from "#ui/base/tokens/shape.stylex.ts";
import { InputValueContext, useInputControls } from "../input_controls.ts";
import { useInputWrapperContext } from "../input_wrapper.tsx";
import { InputIconButton } from "./input_icon_button.tsx";

const Messages = defineMessages({ clear: ["nTW0FQ", "Clear"] });

const styles = stylex.create({
  separator: { display: "flex", alignSelf: "stretch", paddingInline: space.u0_5 },
});

export interface ClearInputButtonProps {
  when?: "not-empty" | "always";
  label?: string;
  round?: boolean;
  /** Draws a line after the button. */
  separator?: boolean;
  onClear?: () => void;
}

export function ClearInputButton({
  when = "not-empty",
  label = Messages.clear(),
  round,
  separator,
  onClear,
}: ClearInputButtonProps) {
  const controls = useInputControls();
  const { disabled } = useInputWrapperContext();
  // Returning here drops the separator along with the button. With "always" the button stays even
  // when there is nothing to clear.
  if (use(InputValueContext) === "" && when === "not-empty") return null;

  function clear(): void {
    controls.setValue("");
    // Once the value is empty the button may disappear, and the focus with it, so focus moves to
    // the input. `onClear` runs after both steps.
    controls.focus();
    onClear?.();
  }

  return (
    <>
      <InputIconButton icon={ClearIcon} label={label} round={round} disabled={disabled} onClick={clear} />
      {separator && (
        <div {...stylex.props(styles.separator)}>
          <Divider role="none" direction="vertical" inset="1u" />
        </div>
      )}
    </>
  );
}
