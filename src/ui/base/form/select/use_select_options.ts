import { useMemo } from "react";
import { filterOptionsByLabel, type OptionFilter } from "../listbox/option_filters.ts";
import {
  flattenOptions,
  groupOptions,
  isOptionSelected,
  type OptionGroup,
  type OptionList,
  type Selection,
  type SelectionTest,
  type SelectOption,
} from "../listbox/options.ts";

export interface SelectOptionsInput<Value> {
  options: OptionList<Value>;
  /** A list allows several. Without it the select holds its own. */
  value?: Selection<Value>;
  isOptionSelected?: SelectionTest<Value>;
  /** For a caller that has these three forms already. They must hold the very objects of `options`. */
  flatOptions?: readonly SelectOption<Value>[];
  groups?: readonly OptionGroup<Value>[];
  selectedOptions?: readonly SelectOption<Value>[];
}

/** The options in the forms that a select needs: all, those selected, and those that the query leaves. */
export function useSelectOptions<Value>(
  { options, value, isOptionSelected: isSelected = isOptionSelected, ...known }: SelectOptionsInput<Value>,
  query: string,
  filter: OptionFilter<Value> = filterOptionsByLabel,
) {
  const { flatOptions, groups: allGroups, selectedOptions } = known;
  return useMemo(() => {
    const all = flatOptions ?? flattenOptions(options);
    const groups = (allGroups ?? groupOptions(options))
      .map((group) =>
        query === "" ? group : { ...group, options: filter(query, group.options, value, isSelected) },
      )
      .filter((group) => group.options.length > 0);
    return {
      count: all.length,
      groups,
      visible: flattenOptions(groups),
      selected: selectedOptions ?? all.filter((option) => isSelected(option, value)),
    };
  }, [options, flatOptions, allGroups, selectedOptions, value, isSelected, query, filter]);
}
