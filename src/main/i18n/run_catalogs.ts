import { readFileSync } from "node:fs";
import { createContext, runInContext } from "node:vm";
import type { BundlesContainer } from "#services/i18n/registry.ts";

/** Runs catalog scripts, in order, where they see the language's built-in objects and nothing of this process. */
export function runCatalogs(paths: readonly string[]): BundlesContainer {
  // Any object of ours, a plain `{}` included, would lead through its constructor to our `Function`. So would
  // the error with which `import()` rejects, had the context not a queue of its own that stops with the script.
  const context = createContext(Object.create(null), { microtaskMode: "afterEvaluate" });
  for (const path of paths) runInContext(readFileSync(path, "utf8"), context, { filename: path });
  // Only text comes back, so that no code of a catalog runs later.
  return JSON.parse(runInContext("JSON.stringify({ cmsg: globalThis.cmsg })", context));
}
