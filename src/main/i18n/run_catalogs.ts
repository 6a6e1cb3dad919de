import { readFileSync } from "node:fs";
import { createContext, runInContext } from "node:vm";
import { checkArgument } from "#base/preconditions.ts";
import type { BundlesContainer } from "#services/i18n/registry.ts";

/** Runs catalog scripts, in order, where they see the language's built-in objects and nothing of this process. */
export function runCatalogs(paths: readonly string[]): BundlesContainer {
  // Any object of ours, a plain `{}` included, would lead through its constructor to our `Function`.
  const context = createContext(Object.create(null), { codeGeneration: { strings: false } });
  for (const path of paths) {
    const script = readFileSync(path, "utf8");
    // So would the error with which `import()` fails. The build escapes the word where a text has it.
    checkArgument(!/\bimport\b/.test(script), "A catalog must not import anything: {}", path);
    runInContext(script, context, { filename: path, displayErrors: false });
  }
  // Only text comes back, so that no getter of a catalog is ever called from here.
  return JSON.parse(runInContext("JSON.stringify({ cmsg: globalThis.cmsg })", context));
}
