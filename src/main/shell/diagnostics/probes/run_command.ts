import { execFile } from "node:child_process";

export type RunCommand = typeof runCommand;

/** Runs a program, without a shell, and answers its standard output. */
export function runCommand(
  program: string,
  args: readonly string[],
  {
    isSuccess = (code) => code === 0,
    signal,
  }: { isSuccess?: (code: number) => boolean; signal?: AbortSignal } = {},
): Promise<string> {
  return new Promise((resolve, reject) => {
    execFile(program, args, { signal, windowsHide: true }, (error, stdout, stderr) => {
      const code = error ? error.code : 0;
      // A program that could not start, or was stopped, has no exit code.
      if (typeof code !== "number") reject(error);
      else if (isSuccess(code)) resolve(stdout);
      else reject(new Error(`command ${program} failed with code ${code}:\n${stderr}`));
    });
  });
}

export function splitLines(output: string): string[] {
  return output.trim().split(/\r\n|\r|\n/);
}
