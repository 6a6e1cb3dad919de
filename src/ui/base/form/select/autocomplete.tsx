/*
 * Turns a `Select` into a text field with suggestions, where the select's value and the text of
 * the field are the same string. An edit runs through `type`, which filters the options, opens or
 * closes the list and stores the text. Accepting a suggestion takes the same path and then closes
 * the list. The `Select` below gets the filtered rows as its options, so it does no filtering
 * itself.
 */
import { action, observableRef } from "mobx";
import { type ChangeEvent, useState } from "react";
import { makeObservable } from "#base/observable/make_observable.ts";
import { createElementHandle } from "#ui/base/hooks/handles.ts";
import { useHandleRef } from "#ui/base/hooks/use_handle_ref.ts";
import { useObserved } from "#ui/base/hooks/use_observed.ts";
import { filterSuggestions, type SuggestionFilter } from "../listbox/option_filters.ts";
import { OptionRow, type OptionRowProps } from "../listbox/option_row.tsx";
import { flattenOptions, type SelectOption } from "../listbox/options.ts";
import { ClearableTextField } from "../text_field.tsx";
import { Select, type SelectProps } from "./select.tsx";
import { chooseSelectContainer } from "./select_container.tsx";
import { SelectPresenter, SelectStore } from "./select_store.ts";

export class AutocompleteStore extends SelectStore<string> {
  /**
   * Replaced as a whole and not edited in place, because only the reference is observed.
   */
  suggestions: readonly SelectOption<string>[] = [];

  constructor() {
    super();
    makeObservable<AutocompleteStore>(this, { suggestions: observableRef });
  }
}

export class AutocompletePresenter extends SelectPresenter {
  constructor() {
    super();
    makeObservable<AutocompletePresenter>(this, { updateSuggestions: action });
  }

  /**
   * Opens the list exactly when the filter leaves something. If "be" matches three options, those
   * three become the rows; if "bex" then matches none, `open` turns false and the three stay
   * stored.
   */
  updateSuggestions(
    store: AutocompleteStore,
    text: string,
    options: readonly SelectOption<string>[],
    filter: SuggestionFilter,
  ): void {
    const suggestions = filter(text, options);
    store.open = suggestions.length > 0;
    // A list that closes keeps its rows while it fades.
    if (store.open) store.suggestions = suggestions;
  }
}

export interface AutocompleteProps
  extends Omit<
    SelectProps<string>,
    "search" | "value" | "onChange" | "store" | "presenter" | "flatOptions" | "groups"
  > {
  /** The text of the input. */
  value?: string;
  /**
   * `event` is missing when the text comes from an accepted suggestion.
   */
  onChange?: (text: string, event?: ChangeEvent<HTMLInputElement>) => void;
  filterFn?: SuggestionFilter;
  store?: AutocompleteStore;
  presenter?: AutocompletePresenter;
}

function SuggestionRow(row: OptionRowProps<string>) {
  return <OptionRow {...row} end={false} />;
}

/** A text field that suggests options while the user types. */
export function Autocomplete({
  options,
  filterFn = filterSuggestions,
  onChange,
  ...props
}: AutocompleteProps) {
  const [own] = useState(() => ({ store: new AutocompleteStore(), presenter: new AutocompletePresenter() }));
  const { store = own.store, presenter = own.presenter } = props;
  const storedText = useObserved(store, "value");
  const suggestions = useObserved(store, "suggestions");
  const inputRef = useHandleRef(props.triggerRef, createElementHandle);
  // An empty string from the owner is kept, since `??` passes over only null and undefined. The
  // last fallback keeps the input controlled before anything has been typed.
  const text = props.value ?? storedText ?? "";

  function type(typed: string, event?: ChangeEvent<HTMLInputElement>): void {
    presenter.updateSuggestions(store, typed, flattenOptions(options), filterFn);
    presenter.setValue(store, typed);
    onChange?.(typed, event);
  }

  // Given to `Select` as `onSelectOption`, so the select itself neither stores the value nor
  // reports it; `type` does both.
  function accept({ value }: SelectOption<string>): void {
    type(value);
    // The accepted text matches its own suggestion, which is no reason to show it again.
    presenter.toggle(store, false);
  }

  // Props before the spread are defaults that a caller can replace, and those after it are fixed.
  // The trigger drops the `onClick` it is offered, so a click in the field does not toggle the
  // list.
  return (
    <Select
      onSelectOption={accept}
      renderContainer={chooseSelectContainer(suggestions.length, true)}
      optionComponent={SuggestionRow}
      renderTrigger={({ ref, onClick, active, ...field }) => (
        <ClearableTextField
          {...field}
          ref={inputRef}
          value={text}
          onChange={type}
          autoComplete="off"
          ariaAutoComplete="list"
          ariaExpanded={active}
        />
      )}
      {...props}
      store={store}
      presenter={presenter}
      options={suggestions}
      value={text}
    />
  );
}
