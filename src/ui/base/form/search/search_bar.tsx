/*
 * Shows a search field bound to an observable store, with an optional cancel button. Typing writes
 * the raw text and the query to the store, while Enter, Escape and the vertical arrows are caught
 * on the wrapper and passed to the owner's callbacks. As an observer, the bar renders again when
 * the query or the custom size selection it reads changes.
 */
import * as stylex from "@stylexjs/stylex";
import { action } from "mobx";
import { observer } from "mobx-react-lite";
import type { Ref } from "react";
import { defineMessages } from "#services/i18n/define_messages.ts";
import { Button } from "#ui/base/button/button.tsx";
import { useKeyboardShortcuts } from "#ui/base/interaction/key_combinations/use_keyboard_shortcuts.ts";
import { mergeStyleProps, type StyleProps } from "#ui/base/styles/style_list.ts";
import { space } from "#ui/base/tokens/shape.stylex.ts";
import { SearchBox } from "./search_box.tsx";
import type { SearchInputProps } from "./search_input.tsx";

const Messages = defineMessages({
  placeholder: ["2dEPxQ", "What would you like to create?"],
  customSize: ["j2TxUA", "Custom size"],
  cancel: ["6ZTyeA", "Cancel"],
});

const styles = stylex.create({
  bar: { display: "flex", alignItems: "center", gap: space.u1_5 },
  field: { flexGrow: 1, minWidth: 0 },
});

/** The observable state that a `SearchBar` shows and edits. */
export interface SearchBarStore {
  /** The text as it was typed. */
  rawText: string;
  /**
   * Written by the bar right after `setQuery` and before `onQueryChanged`, which can therefore
   * rely on it.
   */
  hasQuery: boolean;
  readonly query: string;
  readonly customSizeSelected: boolean;
  /**
   * While this is true, the arrow keys do not reach `onMoveDown` and `onMoveUp`.
   */
  readonly noResults: boolean;
  setQuery(query: string): void;
  onQueryChanged(): void;
  setCustomSizeSelected(isSelected: boolean): void;
}

export interface SearchBarProps extends StyleProps, Pick<SearchInputProps, "autoFocus" | "placeholder"> {
  store: SearchBarStore;
  inputRef?: Ref<HTMLInputElement>;
  /** There are no results to move through yet. */
  loading?: boolean;
  showCancel?: boolean;
  /** Outlines the field, as it always is beside the cancel button. */
  bordered?: boolean;
  onSubmit?: () => void;
  /**
   * Called on every edit and on clearing, even when the query stays the same.
   */
  onTextChange?: () => void;
  onMoveDown?: () => void;
  onMoveUp?: () => void;
  /**
   * Escape calls this too, whether or not the cancel button shows.
   */
  onCancel?: () => void;
}

/** The search field of the menu that creates designs. The arrow keys move through its owner's results. */
export const SearchBar = observer(function SearchBar({
  store,
  autoFocus = "on-desktop",
  placeholder = Messages.placeholder(),
  ...props
}: SearchBarProps) {
  // One MobX action, so that observers react once to the query, its flag and the selection
  // together.
  const search = action((query: string) => {
    if (query !== store.query) {
      store.setQuery(query);
      store.hasQuery = query !== "";
      store.onQueryChanged();
    }
    // Outside the condition, since an edit that leaves the query as it was must still end the
    // custom size, whose label would otherwise go on covering the query.
    store.setCustomSizeSelected(false);
    props.onTextChange?.();
  });

  const onChange = action((text: string) => {
    store.rawText = text;
    search(text);
  });

  function submit(event: KeyboardEvent): void {
    // Enter on the clear button is that button's.
    if (!(event.target instanceof HTMLInputElement)) return;
    // Enter would otherwise also submit a form around the field.
    event.preventDefault();
    props.onSubmit?.();
  }

  function cancel(event: KeyboardEvent): void {
    // The browser would empty the field, as if the user had.
    event.preventDefault();
    // Brings the query back into the field, since Escape itself leaves the query alone.
    if (store.customSizeSelected) store.setCustomSizeSelected(false);
    props.onCancel?.();
  }

  // The default is prevented before the test, so the caret does not jump to an end of the text
  // even when there is nothing to move through.
  const move = (onMove?: () => void) => (event: KeyboardEvent) => {
    event.preventDefault();
    if (!props.loading && !store.noResults) onMove?.();
  };

  // These keys are pressed inside a text input, so the shortcuts must be allowed in editable
  // targets.
  const { ref } = useKeyboardShortcuts(
    [
      ["Enter", submit],
      ["Escape", cancel],
      ["ArrowDown", move(props.onMoveDown)],
      ["ArrowUp", move(props.onMoveUp)],
    ],
    { allowInEditableTargets: true },
  );

  // While the custom size is selected, its label is the field's value, so an edit starts from that
  // label: with the query "cat" behind it, deleting the label's last letter makes the rest of the
  // label the new query.
  return (
    <div ref={ref} {...mergeStyleProps(props, styles.bar, props.styles)}>
      <div {...stylex.props(styles.field)}>
        <SearchBox
          ref={props.inputRef}
          value={store.customSizeSelected ? Messages.customSize() : store.query}
          placeholder={placeholder}
          ariaLabel={placeholder}
          autoFocus={autoFocus}
          autoComplete="on"
          disableSpellCheck
          border={props.bordered || props.showCancel ? "solid" : undefined}
          onChange={onChange}
          onClear={() => search("")}
        />
      </div>
      {props.showCancel && (
        <Button variant="subtleLinkButton" onClick={props.onCancel}>
          {Messages.cancel()}
        </Button>
      )}
    </div>
  );
});
