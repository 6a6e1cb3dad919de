/*
 * Joins the parts of a select. A store supplies the open state, value and query; the options are
 * filtered by that query; the key handling tracks the active row; and `SelectView` draws the
 * outcome. Clicks and keys both end in `choose`, which hands the option to `onSelectOption` or
 * else stores and reports it. Row indexes are positions in `visible`, the options left by the
 * query, and not in the full list.
 */
import { useId, useState } from "react";
import { useObserved } from "#ui/base/hooks/use_observed.ts";
import { useStableCallback } from "#ui/base/hooks/use_stable_callback.ts";
import { useIsSmallScreen } from "#ui/base/responsive/device_capabilities/screen_size.ts";
import type { ListScrollProps } from "../listbox/menu_header_footer.tsx";
import { getOptionId, type SelectOption } from "../listbox/options.ts";
import {
  chooseSelectContainer,
  MAX_POPOVER_OPTIONS,
  type SelectContainerRenderer,
} from "./select_container.tsx";
import { SelectEmptyState, SelectSearchField, type SelectSearchOptions } from "./select_search.tsx";
import { SelectPresenter, SelectStore } from "./select_store.ts";
import { type SelectLook, SelectView } from "./select_view.tsx";
import { useSelectKeys } from "./use_select_keys.ts";
import { type SelectOptionsInput, useSelectOptions } from "./use_select_options.ts";

interface SelectStateProps<Value> {
  /** Goes before the store's, as `value` does. */
  open?: boolean;
  store?: SelectStore<Value>;
  presenter?: SelectPresenter;
  onOpen?: () => void;
  onClose?: () => void;
  /** Not called for an option that is selected already. */
  onChange?: (value: Value, option: SelectOption<Value>) => void;
  /** Takes the place of storing the value and `onChange`, and so can deselect as well. */
  onSelectOption?: (option: SelectOption<Value>) => void;
}

export interface SelectProps<Value>
  extends SelectOptionsInput<Value>,
    SelectStateProps<Value>,
    SelectLook<Value> {
  /** By default Enter and a click close the list, and Space leaves it open. */
  closeOnSelect?: boolean;
  /**
   * `true` gives a search field with the default options.
   */
  search?: boolean | SelectSearchOptions<Value>;
  renderContainer?: SelectContainerRenderer;
}

/** A button that opens a list of options to choose from. */
export function Select<Value>({
  value,
  closeOnSelect,
  search,
  renderContainer,
  ...props
}: SelectProps<Value>) {
  const listId = useId();
  const isSmallScreen = useIsSmallScreen();
  const state = useSelectState(props);
  const { isOpen, setOpen } = state;

  const searchOptions = search === true ? {} : search || undefined;
  // Without a search field, a query left in the store is ignored, as it would hide options with no
  // way to clear it.
  const query = search ? state.query : "";
  // Only undefined hands over to the store; null counts as a value set by the caller.
  const selection = value === undefined ? state.value : value;
  const { count, groups, visible, selected } = useSelectOptions(
    { ...props, value: selection },
    query,
    searchOptions?.filterFn,
  );

  // The answer tells the key handling whether it may close the list. A missing or disabled option
  // gives false, so Enter leaves the list open. An option that is selected already gives true
  // without being stored again, so Enter still closes.
  function choose(index: number): boolean {
    const option = visible[index];
    if (!option || option.disabled) return false;
    if (props.onSelectOption) props.onSelectOption(option);
    else if (!selected.includes(option)) state.select(option);
    return true;
  }

  // Has to agree with `chooseSelectContainer`: on a small screen 6 options stay in a popover and 7
  // go into a sheet. `count` is taken before filtering, so typing a query does not change the
  // answer. A custom container on a small screen is taken to cover the trigger.
  const coversTrigger = isSmallScreen && (renderContainer !== undefined || count > MAX_POPOVER_OPTIONS);
  const withoutSearch = coversTrigger ? "list" : "trigger";
  const focusHolder = search ? "search" : withoutSearch;
  // The list opens at the first visible option that is selected, compared by identity, or gets -1
  // if there is none.
  const active = useSelectKeys({
    count: visible.length,
    selectedIndex: visible.findIndex((option) => selected.includes(option)),
    listTakesFocus: focusHolder !== "trigger",
    disabled: props.disabled,
    isOpen,
    closeOnSelect,
    setOpen,
    choose,
  });
  // Undefined while the list is closed or the index has no row, as with -1 in an empty list, so
  // that no id of an absent row is announced.
  const activeOptionId = isOpen && visible[active.index] ? getOptionId(listId, active.index) : undefined;

  const onOptionClick = useStableCallback((index: number) => {
    // The rows can still be pressed while the list fades.
    if (!isOpen) return;
    if (closeOnSelect !== false) setOpen(false);
    choose(index);
  });

  // The caller hears the text as typed, while the query loses its leading blanks: "  ab" filters
  // as "ab", and blanks alone count as no query. The active row goes back to the first, since the
  // old index may now belong to another option.
  function onSearch(text: string): void {
    searchOptions?.onChange?.(text);
    state.setQuery(text.trimStart());
    active.moveToFirst();
  }

  const renderSearchField = (list: ListScrollProps) => (
    <SelectSearchField
      {...searchOptions}
      {...list}
      {...{ query, listId, activeOptionId }}
      onChange={onSearch}
    />
  );

  return (
    <SelectView
      look={props}
      list={{
        id: listId,
        groups,
        selectedOptions: selected,
        multiple: Array.isArray(selection),
        activeIndex: active.index,
        onOptionClick,
        onOptionHover: active.moveTo,
        layout: isSmallScreen ? "fill" : "fixed",
        header: search ? renderSearchField : undefined,
        children: visible.length === 0 && <SelectEmptyState query={query} />,
      }}
      open={isOpen}
      onOpenChange={setOpen}
      activeOptionId={activeOptionId}
      focusHolder={focusHolder}
      keysRef={active.ref}
      renderContainer={renderContainer ?? chooseSelectContainer(count, Boolean(search))}
    />
  );
}

/**
 * The fallback store and presenter are made once and last as long as the component; those passed
 * in take their place.
 */
function useSelectState<Value>(props: SelectStateProps<Value> & { disabled?: boolean }) {
  const [own] = useState(() => ({ store: new SelectStore<Value>(), presenter: new SelectPresenter() }));
  const { store = own.store, presenter = own.presenter } = props;
  const storedOpen = useObserved(store, "open");
  const { open: isOpen = storedOpen } = props;

  return {
    isOpen,
    value: useObserved(store, "value"),
    query: useObserved(store, "query"),
    setQuery: (query: string) => presenter.setQuery(store, query),
    setOpen(open: boolean): void {
      // Asking for the state that already holds calls neither `onOpen` nor `onClose`. A disabled
      // select cannot be opened, but one that is open can still be closed.
      if (open === isOpen || (open && props.disabled)) return;
      presenter.toggle(store, open);
      (open ? props.onOpen : props.onClose)?.();
    },
    // Stores first, so that an `onChange` handler that reads the store finds the new value.
    select(option: SelectOption<Value>): void {
      presenter.setValue(store, option.value);
      props.onChange?.(option.value, option);
    },
  };
}
