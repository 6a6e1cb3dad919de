import { action, actionBound, observableRef } from "mobx";
import { makeObservable } from "#base/observable/make_observable.ts";
import { normalizeValidator, runValidator, type ValidationRule, type Validator } from "./validation.ts";

export interface FieldState<T> {
  value: T;
  validate?: ValidationRule<T>;
}

/** A field's value and rule, and whether the user has had a first go at it. */
export class FieldStore<T> {
  value: T;
  validator: Validator<T> | undefined;
  touched = false;

  constructor({ value, validate }: FieldState<T>) {
    this.value = value;
    this.validator = validate && normalizeValidator(validate);
    makeObservable(this, {
      value: observableRef,
      validator: observableRef,
      touched: observableRef,
      setValue: actionBound,
      update: action,
      markTouched: actionBound,
    });
  }

  /** The message to show. There is none before the field was first left, so that nobody is scolded while typing. */
  get error(): string | undefined {
    if (!this.touched || !this.validator) return undefined;
    const result = runValidator(this.validator, this.value);
    return result.state === "invalid" ? result.error : undefined;
  }

  setValue(value: T): void {
    this.value = value;
  }

  update({ value, validate }: FieldState<T>): void {
    this.value = value;
    this.validator = validate && normalizeValidator(validate);
  }

  markTouched(): void {
    this.touched = true;
  }
}
