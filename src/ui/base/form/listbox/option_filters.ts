import { checkArgument } from "#base/preconditions.ts";
import type { Selection, SelectionTest, SelectOption } from "./options.ts";

export type OptionFilter<Value> = (
  query: string,
  options: readonly SelectOption<Value>[],
  selection: Selection<Value>,
  isSelected: SelectionTest<Value>,
) => readonly SelectOption<Value>[];

export type SuggestionFilter = (
  text: string,
  options: readonly SelectOption<string>[],
) => readonly SelectOption<string>[];

const withoutCaseAndAccents = (text: string) =>
  text
    .toLowerCase()
    .normalize("NFD")
    .replace(/[\u0300-\u036f]/g, "");

/** Labels that begin with the query come first. Selected options stay listed, whether they match or not. */
export function filterOptionsByLabel<Value>(
  query: string,
  options: readonly SelectOption<Value>[],
  selection: Selection<Value>,
  isSelected: SelectionTest<Value>,
): readonly SelectOption<Value>[] {
  const wanted = withoutCaseAndAccents(query);
  if (wanted === "") return options;

  const leading: SelectOption<Value>[] = [];
  const others: SelectOption<Value>[] = [];
  for (const option of options) {
    checkArgument(
      typeof option.label === "string",
      "Provide a custom `filterFn` to work with options without labels",
    );
    const position = withoutCaseAndAccents(option.label).indexOf(wanted);
    if (position === 0) leading.push(option);
    else if (position > 0 || isSelected(option, selection)) others.push(option);
  }
  return [...leading, ...others];
}

// Marks count as well: many scripts write their vowels with them.
const wordCharactersOf = (text: string) =>
  text
    .toLocaleLowerCase()
    .normalize()
    .replace(/[^\p{L}\p{M}\p{N}_]/gu, "");

/** The options whose value or label holds the text, whatever its case, spaces and punctuation. */
export const filterSuggestions: SuggestionFilter = (text, options) => {
  if (text === "") return [];
  const wanted = wordCharactersOf(text);
  return options.filter(({ value, label }) =>
    wordCharactersOf(`${value} ${typeof label === "string" ? label : ""}`).includes(wanted),
  );
};
