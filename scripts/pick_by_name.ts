/** Those of a script's things whose names begin with one of its arguments, or all of them. */
export function pickByName(kind: string, available: readonly string[]): readonly string[] {
  const wanted = process.argv.slice(2);
  const unknown = wanted.find((start) => !available.some((name) => name.startsWith(start)));
  if (unknown !== undefined) {
    console.error(`There is no ${kind} "${unknown}". There are: ${available.join(", ")}.`);
    process.exit(1);
  }
  return wanted.length === 0
    ? available
    : available.filter((name) => wanted.some((start) => name.startsWith(start)));
}
