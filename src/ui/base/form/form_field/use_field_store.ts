import { useLayoutEffect, useState } from "react";
import { FieldStore } from "./field_store.ts";
import { useRegisterField } from "./form_store.ts";
import type { ValidationRule } from "./validation.ts";

export interface FieldStoreOptions<T> {
  /** A store that the caller holds, in place of `value` and `validate`. */
  store?: FieldStore<T>;
  /** The field's name in the enclosing form. */
  name?: string;
  value: T;
  validate?: ValidationRule<T>;
}

/** The caller's store, or else one that follows `value` and `validate`. A field without a rule needs none. */
export function useFieldStore<T>({
  store,
  name,
  value,
  validate,
}: FieldStoreOptions<T>): FieldStore<T> | undefined {
  const [ownStore, setOwnStore] = useState<FieldStore<T>>();
  if (!store && !ownStore && validate) setOwnStore(new FieldStore({ value, validate }));
  useLayoutEffect(() => ownStore?.update({ value, validate }), [ownStore, value, validate]);

  const field = store ?? ownStore;
  useRegisterField(name, field);
  return field;
}
