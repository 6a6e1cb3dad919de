import { spawnSync } from "node:child_process";
import { join } from "node:path";

/** Builds the bundles whose names begin with one of these, or all. A build that fails has said why, and ends the process. */
export function buildBundles(...names: string[]): void {
  const script = join(import.meta.dirname, "build.ts");
  if (spawnSync(process.execPath, [script, ...names], { stdio: "inherit" }).status !== 0) process.exit(1);
}
