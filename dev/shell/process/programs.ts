import childProcess from "node:child_process";
import { syncBuiltinESMExports } from "node:module";
import { settings } from "../settings.ts";

const PRINT_ARGUMENT = ["-e", "console.log(process.argv[1])", "--"];

/** Has Node play each of the launcher's programs, so that a host of any kind has them all. */
export function installPrograms(): void {
  const { spawn } = childProcess;
  const spawnOrPlay = (program: string, args: readonly string[], options: childProcess.SpawnOptions) => {
    const output = settings.programs[program];
    return output === undefined
      ? spawn(program, args, options)
      : spawn(process.execPath, [...PRINT_ARGUMENT, output], options);
  };
  Object.assign(childProcess, { spawn: spawnOrPlay });
  syncBuiltinESMExports();
}
