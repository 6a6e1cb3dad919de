export type ValidationResult = { state: "valid" } | { state: "invalid"; error?: string };

export type Validator<T> = (value: T) => ValidationResult | boolean;

type ValidatorWithMessage<T> = readonly [validator: Validator<T>, message: string];

/** A validator, a validator with the message to show when it fails, or rules that are tried in turn. */
export type ValidationRule<T> = Validator<T> | ValidatorWithMessage<T> | readonly ValidationRule<T>[];

export function validResult(): ValidationResult {
  return { state: "valid" };
}

export function invalidResult(error?: string): ValidationResult {
  return { state: "invalid", error };
}

export function runValidator<T>(validator: Validator<T>, value: T): ValidationResult {
  const result = validator(value);
  if (typeof result !== "boolean") return result;
  return result ? validResult() : invalidResult();
}

/** The message takes the place of the validator's own. */
export function withValidationMessage<T>(validator: Validator<T>, message: string): Validator<T> {
  return (value) =>
    runValidator(validator, value).state === "valid" ? validResult() : invalidResult(message);
}

/** Stops at the first rule that fails, so that later ones may rely on the earlier. */
export function combineValidators<T>(rules: readonly ValidationRule<T>[]): Validator<T> {
  const validators = rules.map(normalizeValidator);
  return (value) => {
    for (const validator of validators) {
      const result = runValidator(validator, value);
      if (result.state === "invalid") return result;
    }
    return validResult();
  };
}

export function normalizeValidator<T>(rule: ValidationRule<T>): Validator<T> {
  if (typeof rule === "function") return rule;
  return hasMessage(rule) ? withValidationMessage(...rule) : combineValidators(rule);
}

function hasMessage<T>(
  rule: ValidatorWithMessage<T> | readonly ValidationRule<T>[],
): rule is ValidatorWithMessage<T> {
  return rule.length === 2 && typeof rule[1] === "string";
}
