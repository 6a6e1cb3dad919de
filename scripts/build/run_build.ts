/*
 * Runs several bundler configurations as one build and gathers whatever they report into a single
 * error.
 */
import { promisify } from "node:util";
import { type Configuration, rspack } from "@rspack/core";

/** Fails with the errors and warnings in full. */
export async function runBuild(configs: Configuration[]): Promise<void> {
  const compiler = rspack(configs);
  const stats = await promisify(compiler.run.bind(compiler))();
  // Closing comes before the check for faults, so that the compiler is also released when the
  // check throws.
  await promisify(compiler.close.bind(compiler))();
  const faulty = stats?.stats.filter((bundle) => bundle.hasErrors() || bundle.hasWarnings()) ?? [];
  const describe = { preset: "errors-warnings", colors: process.stdout.isTTY } as const;
  if (faulty.length > 0) throw new Error(faulty.map((bundle) => bundle.toString(describe)).join("\n"));
}
