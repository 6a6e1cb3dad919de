/*
 * Switches an input between its usual type and readable text. The local flag picks the icon and
 * label, and an effect carries it over to the input through the shared controls.
 */
import { useLayoutEffect, useState } from "react";
import { defineMessages } from "#services/i18n/define_messages.ts";
import { EyeIcon, EyeSlashIcon } from "#ui/base/icons/icons.ts";
import { useInputControls } from "../input_controls.ts";
import { InputIconButton } from "./input_icon_button.tsx";

const Messages = defineMessages({
  show: ["DA8d4w", "Show"],
  hide: ["TxrGbw", "Hide"],
});

export interface PasswordVisibilityButtonProps {
  initiallyVisible?: boolean;
  onShow?: () => void;
  onHide?: () => void;
}

export function PasswordVisibilityButton({
  initiallyVisible = false,
  onShow,
  onHide,
}: PasswordVisibilityButtonProps) {
  const controls = useInputControls();
  const [isVisible, setIsVisible] = useState(initiallyVisible);

  // A layout effect changes the type before the browser paints, together with the icon. Its
  // cleanup also runs on unmount, so the override does not outlive the button.
  useLayoutEffect(() => {
    if (!isVisible) return;
    controls.setType("text");
    return () => controls.setType(undefined);
  }, [isVisible, controls]);

  function toggle(): void {
    setIsVisible(!isVisible);
    controls.focus();
    // `isVisible` still holds the value from before the click, so true means the text is now being
    // hidden.
    (isVisible ? onHide : onShow)?.();
  }

  return (
    <InputIconButton
      icon={isVisible ? EyeSlashIcon : EyeIcon}
      label={isVisible ? Messages.hide() : Messages.show()}
      onClick={toggle}
    />
  );
}
