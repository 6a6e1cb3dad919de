// Builds, and runs every `NAME.bench.ts`, or those whose names begin with one of the arguments.
// Each exports `measure`, which gives its figures.
import { readdirSync } from "node:fs";
import { buildBundles } from "../scripts/build_bundles.ts";
import { pickByName } from "../scripts/pick_by_name.ts";
import type { Figure } from "./figure.ts";

const SUFFIX = ".bench.ts";
/**
 * A file such as `codec.bench.ts` is offered under the name `codec`.
 */
const available = readdirSync(import.meta.dirname)
  .filter((file) => file.endsWith(SUFFIX))
  .map((file) => file.slice(0, -SUFFIX.length));
const benchmarks = pickByName("benchmark", available);

// The build comes before the imports, because some benchmarks read the built files.
buildBundles();

for (const benchmark of benchmarks) {
  // Each benchmark is loaded and finished before the next is imported, so they do not compete for
  // the processor.
  const { measure }: { measure(): Promise<Figure[]> } = await import(`./${benchmark}${SUFFIX}`);
  for (const figure of await measure()) report(figure);
}

function report({ name, unit, ours, floor, budget }: Figure): void {
  const amount = (value: number) => `${value.toFixed(2)} ${unit}`.padEnd(14);
  const ratio = ours / floor;
  const isWithinBudget = ratio <= budget;
  // Setting the exit code instead of exiting lets the remaining figures still be measured and
  // printed. A ratio equal to the budget passes.
  if (!isWithinBudget) process.exitCode = 1;
  console.log(
    `${name.padEnd(26)} ours ${amount(ours)} floor ${amount(floor)} ratio ${ratio.toFixed(2)}  budget ${budget.toFixed(2)}  ${isWithinBudget ? "ok" : "over"}`,
  );
}
