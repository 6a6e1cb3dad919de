import { spawn } from "node:child_process";
import { startTimeout } from "#base/async/timers.ts";

export type RunProgram = typeof runProgram;

export interface ProgramResult {
  /** None when a signal ended the program. */
  code: number | null;
  stdout: string;
  stderr: string;
}

/** Runs a program to its end, with no shell in between. Which exit codes mean success is the caller's to say. */
export function runProgram(
  program: string,
  args: readonly string[],
  { signal, timeout }: { signal?: AbortSignal; timeout?: number } = {},
): Promise<ProgramResult> {
  return new Promise((resolve, reject) => {
    const child = spawn(program, args, { signal, stdio: ["ignore", "pipe", "pipe"], windowsHide: true });
    child.on("error", (error) =>
      reject(signal?.aborted ? error : new Error(`Spawn, failed to start subprocess, error: ${error}`)),
    );

    const output = { stdout: "", stderr: "" };
    for (const stream of ["stdout", "stderr"] as const) {
      child[stream].setEncoding("utf8").on("data", (text: string) => {
        output[stream] += text;
      });
    }
    child.on("close", (code) => resolve({ code, ...output }));

    if (timeout === undefined) return;
    const stopTimer = startTimeout(() => {
      child.kill("SIGKILL");
      reject(new Error("Timeout"));
    }, timeout);
    child.on("close", stopTimer);
  });
}
