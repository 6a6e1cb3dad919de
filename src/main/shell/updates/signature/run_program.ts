/*
 * Collects what a child process prints, and settles on whichever comes first: its end, a failed
 * start or the time limit.
 */
import { spawn } from "node:child_process";

/** Runs a program with no shell in between and answers what it printed. */
export function runProgram(
  program: string,
  args: readonly string[],
  { timeout }: { timeout: number },
): Promise<string> {
  return new Promise((resolve, reject) => {
    const child = spawn(program, args, { stdio: ["ignore", "pipe", "ignore"], windowsHide: true });
    const timer = setTimeout(() => {
      // The kill leads to a `close` event later, whose own rejection then changes nothing.
      child.kill("SIGKILL");
      reject(new Error("Timeout"));
    }, timeout);

    let stdout = "";
    // Decoding in the stream keeps a character whole when its bytes arrive in two chunks.
    child.stdout.setEncoding("utf8").on("data", (text: string) => {
      stdout += text;
    });
    child.on("error", (error) => reject(new Error(`Spawn, failed to start subprocess, error: ${error}`)));
    child.on("close", (code) => {
      clearTimeout(timer);
      if (code === 0) resolve(stdout);
      else reject(new Error(`Spawn closed with non zero exit code (${code})`));
    });
  });
}
