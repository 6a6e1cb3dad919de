import { promisify } from "node:util";
import { type Configuration, rspack } from "@rspack/core";

/** Answers with a line for each bundle, or fails with the errors and warnings. */
export async function runBuild(configs: Configuration[]): Promise<string> {
  const compiler = rspack(configs);
  const stats = await promisify(compiler.run.bind(compiler))();
  await promisify(compiler.close.bind(compiler))();

  const report =
    stats?.toString({ preset: "errors-warnings", timings: true, colors: process.stdout.isTTY }) ?? "";
  if (stats?.hasErrors() || stats?.hasWarnings()) throw new Error(report);
  return report;
}
