/*
 * Builds a search box around `TextInput`: a back button or type icon leads the caller's `start`
 * content, and a clear button leads the caller's `end` content. It keeps no text of its own, so
 * whether the clear button shows is worked out from `props.value` on each render. The ref made
 * here is merged with the caller's, because clearing has to reach the input as well.
 */
import { useRef } from "react";
import { defineMessages } from "#services/i18n/define_messages.ts";
import { mergeRefs } from "#ui/base/hooks/merge_refs.ts";
import type { Icon } from "#ui/base/icons/create_icon.tsx";
import { ChevronLeftIcon, ClearIcon } from "#ui/base/icons/icons.ts";
import { renderSlot } from "#ui/base/layout/slot.ts";
import { isMobileUserAgent } from "#ui/base/responsive/device_capabilities/device.ts";
import { type FieldType, FieldTypeIcon } from "../decorations/field_type_icon.tsx";
import { InputIconButton } from "../decorations/input_icon_button.tsx";
import type { TextFieldProps } from "../text_field.tsx";
import { TextInput } from "../text_input.tsx";

const Messages = defineMessages({
  back: ["jnKKug", "Back"],
  clear: ["R0JlWg", "Clear"],
});

export interface SearchInputProps extends Omit<TextFieldProps, "type" | "icon"> {
  /** Chooses the icon; "text" has none. */
  type?: FieldType | "text";
  clearMode?: "when-not-empty" | "always";
  /** The clear button only reports: emptying the value is up to its owner. */
  onClear?: () => void;
  refocusOnClear?: boolean;
  /** Puts a back button in the icon's place. */
  showBack?: boolean;
  backIcon?: Icon;
  onBack?: () => void;
}

export function SearchInput({
  type = "search",
  clearMode = "when-not-empty",
  refocusOnClear = true,
  backIcon = ChevronLeftIcon,
  quiet = true,
  blurOnEnter = isMobileUserAgent(),
  ...props
}: SearchInputProps) {
  const input = useRef<HTMLInputElement>(null);

  // The owner hears of the press before the focus returns to the input.
  function clear(): void {
    props.onClear?.();
    if (refocusOnClear) input.current?.focus();
  }

  const round = props.borderRadius === "round";
  // A missing `value` counts as empty, just as "" does. Being disabled hides the button even with
  // "always".
  const canClear = (clearMode === "always" || !!props.value) && !props.disabled;
  const start = (
    <>
      {props.showBack ? (
        <InputIconButton icon={backIcon} label={Messages.back()} round={round} onClick={props.onBack} />
      ) : (
        type !== "text" && (
          <FieldTypeIcon type={type} className={props.iconClassName} styles={props.iconStyles} />
        )
      )}
      {renderSlot(props.start)}
    </>
  );
  const end = (
    <>
      {canClear && (
        <InputIconButton icon={ClearIcon} label={Messages.clear()} round={round} onClick={clear} />
      )}
      {renderSlot(props.end)}
    </>
  );
  // The spread goes first so that the `start`, `end` and `ref` made here win; the caller's own are
  // already part of them.
  return (
    <TextInput
      {...props}
      ref={mergeRefs(input, props.ref)}
      type={type === "search" ? "search" : "text"}
      quiet={quiet}
      blurOnEnter={blurOnEnter}
      start={start}
      end={end}
    />
  );
}
