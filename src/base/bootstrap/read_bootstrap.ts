import { type GlobalScope, globalScope, queryOf } from "../global_scope.ts";
import { isObject } from "../guards.ts";
import { checkState } from "../preconditions.ts";
import { applyOverride, collectOverrides } from "./overrides.ts";

export type BootstrapSection = "base" | "page" | "ui";

export interface ReadBootstrapOptions {
  /** Applies the `bootstrap.<section>.<path>` parameters of the page's address, for good. */
  applyOverrides?: boolean;
  /** Leaves the section on the global. Only a section's first read decides this. */
  retainOnWindow?: boolean;
}

export type BootstrapReader = <T>(
  section: BootstrapSection,
  deserialize: (json: unknown) => T,
  options?: ReadBootstrapOptions,
) => T;

export function createBootstrapReader(scope: GlobalScope): BootstrapReader {
  const query = queryOf(scope);
  const rawSections = new Map<BootstrapSection, Record<string, unknown>>();
  const results = new Map<BootstrapSection, unknown>();

  function takeFromGlobal(section: BootstrapSection, retain: boolean): Record<string, unknown> {
    const { bootstrap } = scope;
    checkState(isObject(bootstrap), "Could not find bootstrap");
    const json = bootstrap[section];
    const raw = isObject(json) ? { ...json } : {};
    rawSections.set(section, raw);
    if (!retain) delete bootstrap[section];
    return raw;
  }

  return <T>(
    section: BootstrapSection,
    deserialize: (json: unknown) => T,
    { applyOverrides = false, retainOnWindow = false }: ReadBootstrapOptions = {},
  ) => {
    const raw = rawSections.get(section) ?? takeFromGlobal(section, retainOnWindow);
    const overrides = applyOverrides ? [...collectOverrides(query, section)] : [];
    if (overrides.length > 0) {
      results.delete(section);
      for (const [path, text] of overrides) applyOverride(raw, path, text);
      return deserialize(raw);
    }
    if (!results.has(section)) results.set(section, deserialize(raw));
    // A section has one format, so every caller reads it as the same type.
    return results.get(section) as T;
  };
}

/** Takes a section out of the page's global `bootstrap` and reads it. Later reads give the same value. */
export const readBootstrap = /*#__PURE__*/ createBootstrapReader(globalScope);
