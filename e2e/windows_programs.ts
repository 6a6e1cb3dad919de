import type { AppOptions } from "./fixtures.ts";

/** A Windows host needs its own. Elsewhere it is not the usual one, which shows that the variable is read. */
const SystemRoot = process.env.SystemRoot ?? "D:\\Win";

/** A Windows whose own programs, named by their paths in System32, print the given texts. */
export function windowsWithPrograms(outputs: Record<string, string>): AppOptions {
  const programs = Object.entries(outputs).map(([path, text]) => [`${SystemRoot}\\System32\\${path}`, text]);
  return { platform: "win32", env: { SystemRoot }, programs: Object.fromEntries(programs) };
}
