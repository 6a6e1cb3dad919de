import { type GlobalScope, queryOf } from "../global_scope.ts";
import { isObject } from "../guards.ts";
import { memoize } from "../memoize.ts";
import { UnhandledCaseError } from "../preconditions.ts";
import { flagIdOf } from "./flag_id.ts";

export type FlagValue = boolean | number | string;

/** Answers with the flag's value, or with nothing to let the next provider answer. */
export type FlagProvider = (flagId: string, defaultValue: FlagValue) => unknown;

const ALLOW_URL_OVERRIDES_FLAG = "fe634b10";

/** Answers from the global `flags` as they stood at the first look-up. */
export function globalFlagProvider(scope: GlobalScope): FlagProvider {
  const table = memoize(() => new Map(isObject(scope.flags) ? Object.entries(scope.flags) : []));
  return (flagId) => table().get(flagId);
}

/** Answers from `flag.<name>=<value>` in the page's address, where the page's own flags allow that. */
export function urlOverrideFlagProvider(scope: GlobalScope, pageFlags: FlagProvider): FlagProvider {
  const overrides = memoize(() => {
    const texts = new Map<string, string>();
    if (pageFlags(ALLOW_URL_OVERRIDES_FLAG, false) !== true) return texts;
    for (const [parameter, text] of queryOf(scope)) {
      const name = /^flags?\.(.+)$/i.exec(parameter)?.[1];
      if (name) texts.set(flagIdOf(name), text);
    }
    return texts;
  });

  return (flagId, defaultValue) => {
    const text = overrides().get(flagId);
    return text === undefined ? undefined : parseLike(defaultValue, text);
  };
}

function parseLike(defaultValue: FlagValue, text: string): FlagValue {
  switch (typeof defaultValue) {
    case "boolean":
      return text === "" || text === "true";
    case "number":
      return Number(text);
    case "string":
      return text;
    default:
      throw new UnhandledCaseError(defaultValue);
  }
}
