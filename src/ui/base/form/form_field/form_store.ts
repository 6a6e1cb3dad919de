import { action, observable } from "mobx";
import { createContext, use, useEffect } from "react";
import type { Disposer } from "#base/disposables.ts";
import { makeObservable } from "#base/observable/make_observable.ts";
import type { FieldStore } from "./field_store.ts";

/** What a form can know of a field, whatever the type of its value. */
export type RegisteredField = Readonly<
  Pick<FieldStore<unknown>, "value" | "touched" | "error" | "markTouched">
>;

/** The fields of a form, by name. */
export class FormStore {
  readonly fields = observable.map<string, RegisteredField>(undefined, { deep: false });

  constructor() {
    makeObservable(this, { registerField: action });
  }

  /** Takes the place of an earlier field of that name. */
  registerField(name: string, field: RegisteredField): Disposer {
    this.fields.set(name, field);
    return action(() => {
      if (this.fields.get(name) === field) this.fields.delete(name);
    });
  }
}

export const FormContext = createContext<{ store: FormStore } | null>(null);

/** Lists the field in the enclosing form, if there is one. */
export function useRegisterField(name: string | undefined, field: RegisteredField | undefined): void {
  const form = use(FormContext)?.store;
  useEffect(
    () => (name !== undefined && field ? form?.registerField(name, field) : undefined),
    [form, name, field],
  );
}
