import { useMemo } from "react";
import { filterOptionsByLabel, type OptionFilter } from "../listbox/option_filters.ts";
import {
  flattenOptions,
  groupOptions,
  isOptionSelected,
  type OptionList,
  type Selection,
  type SelectionTest,
} from "../listbox/options.ts";

export interface SelectOptionsInput<Value> {
  options: OptionList<Value>;
  /** A list allows several. Without it the select holds its own. */
  value?: Selection<Value>;
  isOptionSelected?: SelectionTest<Value>;
}

/** The options in the forms that a select needs: all, those selected, and those that the query leaves. */
export function useSelectOptions<Value>(
  { options, value, isOptionSelected: isSelected = isOptionSelected }: SelectOptionsInput<Value>,
  query: string,
  filter: OptionFilter<Value> = filterOptionsByLabel,
) {
  return useMemo(() => {
    const all = flattenOptions(options);
    const groups = groupOptions(options)
      .map((group) =>
        query === "" ? group : { ...group, options: filter(query, group.options, value, isSelected) },
      )
      .filter((group) => group.options.length > 0);
    return {
      count: all.length,
      groups,
      visible: flattenOptions(groups),
      selected: all.filter((option) => isSelected(option, value)),
    };
  }, [options, value, isSelected, query, filter]);
}
