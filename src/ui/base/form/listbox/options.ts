/*
 * Describes the entries of an option list and derives from them sections, a flat sequence, row
 * ids, the selected state and labels. An entry counts as a group exactly when it has an `options`
 * key, so the functions that walk a list need no separate tag.
 */
import type { ReactNode } from "react";
import type { Icon } from "#ui/base/icons/create_icon.tsx";

export interface SelectOption<Value> {
  value: Value;
  label?: ReactNode;
  description?: string;
  icon?: Icon;
  disabled?: boolean;
}

export interface OptionGroup<Value> {
  label?: string;
  options: readonly SelectOption<Value>[];
}

export type OptionList<Value> = readonly (SelectOption<Value> | OptionGroup<Value>)[];

/** A list means that several options can be selected. */
export type Selection<Value> = Value | readonly Value[] | undefined;

export type SelectionTest<Value> = (option: SelectOption<Value>, selection: Selection<Value>) => boolean;

/** Each run of loose options becomes a group without a label. */
export function groupOptions<Value>(entries: OptionList<Value>): OptionGroup<Value>[] {
  const groups: OptionGroup<Value>[] = [];
  // The group of loose options still open for more. It is already in `groups`, so pushing to it
  // extends that group: a, b, group G, c gives [a, b], G, [c].
  let run: SelectOption<Value>[] | undefined;
  for (const entry of entries) {
    if ("options" in entry) {
      groups.push(entry);
      run = undefined;
    } else if (run) {
      run.push(entry);
    } else {
      run = [entry];
      groups.push({ options: run });
    }
  }
  return groups;
}

export function flattenOptions<Value>(entries: OptionList<Value>): SelectOption<Value>[] {
  return entries.flatMap((entry) => ("options" in entry ? entry.options : entry));
}

/** `index` counts the visible options of all groups. */
export function getOptionId(listId: string, index: number): string {
  return `${listId}--${index}`;
}

export function isOptionSelected<Value>(
  { value }: SelectOption<Value>,
  selection: Selection<Value>,
): boolean {
  // An array is read as several selected values, whatever `Value` is. Objects match by identity in
  // both cases.
  return Array.isArray(selection) ? selection.includes(value) : selection === value;
}

export function getOptionLabel({ label, value }: SelectOption<unknown>): ReactNode {
  // Only a null or undefined label falls back to the value, so 0 reads "0" while a null value does
  // not read "null".
  return label ?? String(value ?? "");
}
