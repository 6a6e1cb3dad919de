import * as stylex from "@stylexjs/stylex";
import { type MouseEvent, memo, type ReactNode, type Ref } from "react";
import { CheckIcon } from "#ui/base/icons/icons.ts";
import { renderSlot, type Slot } from "#ui/base/layout/slot.ts";
import { MenuItem } from "#ui/base/menu/menu_item.tsx";
import { useKitSettings } from "#ui/base/provider/kit_settings.ts";
import { color } from "#ui/base/tokens/color.stylex.ts";
import { space } from "#ui/base/tokens/shape.stylex.ts";
import { Text } from "#ui/base/typography/text.tsx";
import { CheckboxBox } from "../checkbox/checkbox_box.tsx";
import { getOptionLabel, type SelectOption } from "./options.ts";

const styles = stylex.create({
  // The pointer makes a row active, so hovering needs no look of its own, which would mark two rows at once.
  row: { "--fillHover": "transparent", boxShadow: "none", transitionDuration: "0s" },
  active: {
    "--fill": color.actionTertiaryHover,
    "--fillHover": color.actionTertiaryHover,
    "--fillDisabled": color.neutralSubtle,
    outlineStyle: {
      default: "none",
      ':is([data-access-mode="keyboard"] *)': "solid",
      "@media (forced-colors: active)": "solid",
    },
  },
  activeWithHighContrast: { boxShadow: `inset 0 0 0 1px ${color.borderControl}` },
  check: { marginInlineStart: space.u1, color: color.actionSelectedFg },
  unchecked: { visibility: "hidden" },
});

/** Rows are told apart by their index among the visible options. */
export interface OptionHandlers {
  onOptionClick: (index: number, event: MouseEvent) => void;
  onOptionHover: (index: number) => void;
}

export interface OptionRowProps<Value> extends OptionHandlers {
  id: string;
  option: SelectOption<Value>;
  index: number;
  selected: boolean;
  active: boolean;
  multiple: boolean;
  elementRef?: Ref<HTMLElement>;
  /** Takes the place of the option's icon. */
  start?: Slot;
  /** Takes the place of the check mark. */
  end?: Slot;
  children?: ReactNode;
}

function OptionRowView({ option, index, selected, multiple, children, ...props }: OptionRowProps<unknown>) {
  const { icon: OptionIcon, description, disabled = false } = option;
  const { enableHighColorContrast } = useKitSettings();
  const label = getOptionLabel(option);
  const isPlain = children === undefined && typeof label === "string" && !description;
  return (
    <MenuItem
      id={props.id}
      elementRef={props.elementRef}
      tabIndex={-1}
      ariaSelected={selected}
      disabled={disabled}
      label={isPlain ? label : undefined}
      lineClamp={1}
      onClick={(event) => props.onOptionClick(index, event)}
      // Not on entering, which also happens when the keys scroll the list under a resting pointer.
      onPointerMove={() => props.onOptionHover(index)}
      start={
        <>
          {multiple && <CheckboxBox checked={selected} disabled={disabled} />}
          {renderSlot(props.start) ?? (OptionIcon && <OptionIcon size="medium" />)}
        </>
      }
      end={props.end ?? (!multiple && <CheckIcon styles={[styles.check, !selected && styles.unchecked]} />)}
      styles={[
        styles.row,
        props.active && [styles.active, enableHighColorContrast && styles.activeWithHighContrast],
      ]}
    >
      {children ?? (isPlain ? undefined : <OptionText option={option} />)}
    </MenuItem>
  );
}

/** Both lines are the option's name: a description is often all that tells two options apart. */
function OptionText({ option }: { option: SelectOption<unknown> }) {
  const label = getOptionLabel(option);
  return (
    <>
      {typeof label === "string" ? (
        <Text tagName="span" tone="inheritColor" lineClamp={1}>
          {label}
        </Text>
      ) : (
        label
      )}
      <Text tagName="span" size="small" tone={option.disabled ? "inheritColor" : "subtlest"}>
        {option.description}
      </Text>
    </>
  );
}

/** Memoised, so that a move through a long list renders two rows. */
export const OptionRow = memo(OptionRowView);
