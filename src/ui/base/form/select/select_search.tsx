/*
 * Draws the search field above a select's options and the message that stands in for them when
 * none are left. Neither part keeps state: the query comes in as a prop, and edits go out through
 * `onChange` for `Select` to store. The field points to the list and its active option by id,
 * because the focus stays in the field while the arrow keys move through the rows.
 */
import { Box } from "#ui/base/layout/box/box.tsx";
import { Text } from "#ui/base/typography/text.tsx";
import { ClearInputButton } from "../decorations/clear_input_button.tsx";
import { type ListScrollProps, MenuStickyArea } from "../listbox/menu_header_footer.tsx";
import type { OptionFilter } from "../listbox/option_filters.ts";
import { TextField } from "../text_field.tsx";
import { SelectMessages } from "./messages.ts";

export interface SelectSearchOptions<Value> {
  /** By default `filterOptionsByLabel`. */
  filterFn?: OptionFilter<Value>;
  onChange?: (text: string) => void;
  placeholder?: string;
  clearButton?: "never" | "not-empty" | "always";
  ariaLabel?: string;
}

interface SelectSearchFieldProps extends ListScrollProps, Omit<SelectSearchOptions<unknown>, "filterFn"> {
  query: string;
  listId: string;
  activeOptionId?: string;
}

export function SelectSearchField({
  layout,
  scrolled,
  clearButton = "never",
  ...props
}: SelectSearchFieldProps) {
  return (
    <MenuStickyArea layout={layout} scrolled={scrolled}>
      <TextField
        type="search"
        icon={{ type: "search", align: "start" }}
        quiet={layout === "fixed"}
        autoFocus="on-desktop"
        autoComplete="off"
        value={props.query}
        onChange={props.onChange}
        placeholder={props.placeholder}
        ariaLabel={props.ariaLabel ?? SelectMessages.search()}
        ariaControls={props.listId}
        ariaActiveDescendant={props.activeOptionId}
        end={clearButton !== "never" && <ClearInputButton when={clearButton} />}
      />
    </MenuStickyArea>
  );
}

/**
 * For the query "xyz" it says that nothing matches ‘xyz’ and suggests another term; with an empty
 * query the select has no options to show at all.
 */
export function SelectEmptyState({ query }: { query: string }) {
  return (
    <Box padding="3u" gap="0.5u">
      {query !== "" && (
        <Text weight="bold" alignment="center">
          {SelectMessages.noResults(query)}
        </Text>
      )}
      <Text tone="subtle" alignment="center">
        {query === "" ? SelectMessages.noOptions() : SelectMessages.tryAnotherTerm()}
      </Text>
    </Box>
  );
}
