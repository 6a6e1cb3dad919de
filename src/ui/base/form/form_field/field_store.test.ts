/*
 * Checks how a field turns nested validation rules into one message, and how a form treats two
 * fields registered under the same name. The small validators below are the building blocks of the
 * rule table.
 */
import { expect, it } from "vitest";
import { FieldStore } from "./field_store.ts";
import { FormStore } from "./form_store.ts";
import { invalidResult, type ValidationRule } from "./validation.ts";

const passes = () => true;
const fails = () => false;
const explains = () => invalidResult("own");
/**
 * Throws when called, which proves that validation stops at the first failure.
 */
const mustNotRun = () => expect.unreachable();

// Each row holds a case name, a rule and the expected message. In the last row a failure without a
// message looks just like a pass, so `mustNotRun` is what shows that the rule stopped there.
it.each<[string, ValidationRule<string> | undefined, string | undefined]>([
  ["no rule", undefined, undefined],
  ["an empty list", [], undefined],
  ["a validator's own message", explains, "own"],
  ["a pair that passes", [passes, "given"], undefined],
  ["a pair, whose message wins", [explains, "given"], "given"],
  ["two validators, which are no pair", [passes, explains], "own"],
  ["nested lists", [passes, [passes, [fails, "inner"]], mustNotRun], "inner"],
  ["a first failure without a message", [fails, [mustNotRun, "later"]], undefined],
])("tells the error of %s only once it is touched", (_, validate, error) => {
  const field = new FieldStore({ value: "", validate });
  expect(field.error).toBeUndefined();
  field.markTouched();
  expect(field.error).toBe(error);
});

it("keeps the field that took over a name when the earlier one leaves the form", () => {
  const form = new FormStore();
  const removeEarlier = form.registerField("title", new FieldStore({ value: 1 }));
  const removeLater = form.registerField("title", new FieldStore({ value: 2 }));
  // The values 1 and 2 tell the stores apart. Removing by name alone would delete the later field
  // here.
  removeEarlier();
  expect(form.fields.get("title")?.value).toBe(2);
  removeLater();
  expect(form.fields.size).toBe(0);
});
