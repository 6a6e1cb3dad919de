import { type GlobalScope, globalScope } from "../global_scope.ts";
import { checkArgument } from "../preconditions.ts";
import { type FlagValue, globalFlagProvider, urlOverrideFlagProvider } from "./flag_providers.ts";

type Widened<T> = T extends boolean ? boolean : T extends number ? number : string;

export type FlagReader = <T extends FlagValue>(
  flagId: string,
  defaultValue: T,
  checkLength?: boolean,
) => Widened<T>;

const MAX_DEFAULT_LENGTH = 64;

export function createFlagReader(scope: GlobalScope): FlagReader {
  const pageFlags = globalFlagProvider(scope);
  const urlOverrides = urlOverrideFlagProvider(scope, pageFlags);

  return <T extends FlagValue>(flagId: string, defaultValue: T, checkLength = true) => {
    const isTooLong = typeof defaultValue === "string" && defaultValue.length > MAX_DEFAULT_LENGTH;
    checkArgument(!(checkLength && isTooLong), "default value exceeds {} chars", MAX_DEFAULT_LENGTH);
    // Whoever fills the page's table gives each flag the kind of its default.
    return (urlOverrides(flagId, defaultValue) ??
      pageFlags(flagId, defaultValue) ??
      defaultValue) as Widened<T>;
  };
}

/** The value of a page's feature flag. Outside a page there are no flags, so it is always the default. */
export const readFeatureFlag = /*#__PURE__*/ createFlagReader(globalScope);
