/*
 * Renders one group of options as a menu, under the group's label if it has one. For each option
 * it works out the id, the index in the whole list and whether it is active or selected, then
 * hands these to `renderOption`, to `optionComponent` or to the default `OptionRow`, in that order
 * of preference.
 */
import { type ComponentType, Fragment, type ReactNode, type Ref, useId } from "react";
import { Menu, type MenuProps } from "#ui/base/menu/menu.tsx";
import { MenuDivider } from "#ui/base/menu/menu_divider.tsx";
import { type OptionHandlers, OptionRow, type OptionRowProps } from "./option_row.tsx";
import { getOptionId, type OptionGroup, type SelectOption } from "./options.ts";

/** What the rows of all groups share. */
export interface OptionRowsProps<Value> extends OptionHandlers {
  /**
   * Must hold the same objects as the groups do, since rows are matched by identity.
   */
  selectedOptions: readonly SelectOption<Value>[];
  multiple: boolean;
  /**
   * Counts across all groups; an index that no option has leaves every row inactive.
   */
  activeIndex: number;
  optionComponent?: ComponentType<OptionRowProps<Value>>;
  /** Goes before `optionComponent`. */
  renderOption?: (row: OptionRowProps<Value>) => ReactNode;
}

interface OptionMenuProps<Value> extends Omit<MenuProps, "children"> {
  group: OptionGroup<Value>;
  /** How many options the groups before this one have. */
  firstIndex: number;
  rows: OptionRowsProps<Value> & { listId: string; activeRef: Ref<HTMLElement> };
}

/** One group of options under its label. */
export function OptionMenu<Value>({ group, firstIndex, rows, ...menu }: OptionMenuProps<Value>) {
  const labelId = useId();
  const { optionComponent: Row = OptionRow } = rows;
  const { multiple, onOptionClick, onOptionHover, renderOption = (row) => <Row {...row} /> } = rows;
  // The group's label names the menu only if the caller gave no name. A listbox with a single
  // group passes its own name here, and that one wins.
  const isNamedByLabel = Boolean(group.label) && !menu.ariaLabel && !menu.ariaLabelledBy;
  return (
    <Menu
      {...menu}
      variant="compactRounded"
      spacing="0"
      padded
      ariaLabelledBy={isNamedByLabel ? labelId : menu.ariaLabelledBy}
    >
      {group.label && (
        <MenuDivider id={labelId} hideLine>
          {group.label}
        </MenuDivider>
      )}
      {group.options.map((option, position) => {
        // With `firstIndex` 3, the option at position 1 has index 4, and it is active when
        // `activeIndex` is 4.
        const index = firstIndex + position;
        // The id also serves as the key, and it is made from the index. After filtering, a row is
        // therefore reused for whichever option now stands at its place.
        const id = getOptionId(rows.listId, index);
        const active = index === rows.activeIndex;
        // An equal copy of an option doesn't count as selected.
        const selected = rows.selectedOptions.includes(option);
        // Only the active row gets the ref, so it moves to another element as the active index
        // changes.
        const elementRef = active ? rows.activeRef : undefined;
        return (
          <Fragment key={id}>
            {renderOption({
              id,
              option,
              index,
              active,
              selected,
              multiple,
              elementRef,
              onOptionClick,
              onOptionHover,
            })}
          </Fragment>
        );
      })}
    </Menu>
  );
}
