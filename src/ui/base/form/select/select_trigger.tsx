/*
 * Draws the button that shows what is selected and carries the chevron. `SelectTrigger` works out
 * the frame, the icon and the ids that name and describe the button, while `SelectValue` fills in
 * the placeholder or the labels of the selected options. Children passed by the caller take the
 * place of `SelectValue`. Both parts use the same placeholder id, so the description set on the
 * button finds the text drawn inside it.
 */
import * as stylex from "@stylexjs/stylex";
import { Children, type ReactNode, useId } from "react";
import { LiveRegion } from "#ui/base/a11y/live_region.tsx";
import type { Icon } from "#ui/base/icons/create_icon.tsx";
import { ChevronDownIcon } from "#ui/base/icons/icons.ts";
import { PressableButton } from "#ui/base/interaction/pressable/pressable_elements.tsx";
import type { PressProps } from "#ui/base/interaction/pressable/pressable_props.ts";
import type { PressableTooltipProps } from "#ui/base/interaction/pressable/with_pressable_tooltip.tsx";
import { kitTestId } from "#ui/base/provider/test_ids.ts";
import { color } from "#ui/base/tokens/color.stylex.ts";
import { space } from "#ui/base/tokens/shape.stylex.ts";
import { Text } from "#ui/base/typography/text.tsx";
import { TruncatedList } from "#ui/base/typography/truncated_list/truncated_list.tsx";
import { type InputSize, inputSizeStyles } from "../input_wrapper.tsx";
import { getOptionLabel, type SelectOption } from "../listbox/options.ts";
import { SelectMessages } from "./messages.ts";

// It wears the colours and sizes of a text input, which it usually stands beside.
const styles = stylex.create({
  trigger: {
    "--fill": color.control,
    "--fillHover": color.control,
    "--fillPressed": color.control,
    "--fillDisabled": color.controlDisabled,
    "--edge": color.borderControl,
    "--edgeHover": color.borderControlHover,
    "--edgePressed": color.borderControlFocus,
    "--iconInset": space.u0_25,
    position: "relative",
    maxWidth: "100%",
    outlineOffset: -1,
  },
  error: { "--edge": color.borderControlCritical, "--edgeHover": color.borderControlCritical },
  value: { flexGrow: 1, minWidth: 0 },
  placeholder: { color: color.contentPlaceholder },
  chevron: { marginInlineEnd: `calc(${space.u0_5} * -1)` },
});

export interface SelectTriggerLook<Value> extends PressableTooltipProps {
  placeholder?: string;
  size?: InputSize;
  error?: boolean;
  /** Takes the full width. */
  stretch?: boolean;
  getOptionLabel?: (option: SelectOption<Value>) => ReactNode;
}

/** A `Button` takes these as well, and then works as the trigger. */
export interface SelectTriggerProps<Value> extends PressProps, SelectTriggerLook<Value> {
  selectedOptions: readonly SelectOption<Value>[];
}

export function SelectTrigger<Value>({
  size = "medium",
  icon = "auto",
  children,
  ...props
}: SelectTriggerProps<Value> & { icon?: "auto" | "none" | Icon }) {
  const { selectedOptions, disabled } = props;
  const valueId = useId();
  const placeholderId = `${valueId}--placeholder`;
  // Children replace the placeholder too, and then its id must not be referred to.
  const showsPlaceholder = selectedOptions.length === 0 && children === undefined;
  // With "auto" and several selected options, the icon is that of the first; "none" ends up as
  // false and draws nothing.
  const ValueIcon = icon === "auto" ? selectedOptions[0]?.icon : icon !== "none" && icon;
  // A caller's "hint" and a value id of "v" give "hint v--placeholder". Entries that do not apply
  // are dropped below, and if none remain the attribute is left off instead of being empty.
  const describedBy = [props.ariaDescribedBy, showsPlaceholder && !disabled && placeholderId];

  // The button is named by its own value text only if the caller gives no name. The value's id
  // must stay out when there is an `ariaLabel`, because `aria-labelledby` takes precedence over
  // `aria-label` and would silence it.
  return (
    <PressableButton
      {...props}
      testId={props.testId ?? kitTestId("select-trigger")}
      ariaLabelledBy={props.ariaLabelledBy ?? (props.ariaLabel ? undefined : valueId)}
      ariaDescribedBy={describedBy.filter(Boolean).join(" ") || undefined}
      tone="secondary"
      border="control"
      borderRadius={size === "large" ? "elementSoft" : "elementStandard"}
      display={props.stretch ? "flex" : "inline-flex"}
      width={props.stretch ? "full" : undefined}
      alignItems="center"
      gap="1u"
      styles={[styles.trigger, inputSizeStyles[size], props.error && styles.error, props.styles]}
    >
      {ValueIcon && <ValueIcon size="medium" />}
      <Text
        id={valueId}
        tagName="span"
        size={size}
        tone="inheritColor"
        lineClamp={1}
        styles={[styles.value, showsPlaceholder && !disabled && styles.placeholder]}
      >
        {children ?? <SelectValue {...props} placeholderId={placeholderId} />}
      </Text>
      <ChevronDownIcon size="medium" styles={styles.chevron} />
    </PressableButton>
  );
}

function SelectValue<Value>({
  selectedOptions,
  placeholderId,
  ...props
}: SelectTriggerProps<Value> & { placeholderId: string }) {
  // Two texts for two audiences: the live region tells assistive technology that nothing is
  // selected or that the select is unavailable, while the visible placeholder is hidden from it
  // and serves only as the button's description.
  if (selectedOptions.length === 0) {
    return (
      <>
        <LiveRegion tagName="span">
          {props.disabled ? SelectMessages.unavailable() : SelectMessages.nothingSelected()}
        </LiveRegion>
        <span id={placeholderId} aria-hidden>
          {props.placeholder ?? SelectMessages.placeholder()}
        </span>
      </>
    );
  }
  const labels = selectedOptions.map((option) => (props.getOptionLabel ?? getOptionLabel)(option));
  // Only plain strings go to the truncated list. A single label, or a set with even one element
  // from `getOptionLabel` in it, is drawn below.
  if (labels.length > 1 && labels.every((label) => typeof label === "string"))
    return <TruncatedList items={labels} />;
  // `Children.map` gives the fragments their keys. Labels A, B and C come out as "A, B, C".
  return Children.map(labels, (label, index) => (
    <>
      {index > 0 && ", "}
      {label}
    </>
  ));
}
