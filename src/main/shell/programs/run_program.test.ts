/*
 * Checks runProgram against real child processes, using the running Node binary so that no other
 * program has to be installed.
 */
import { expect, it } from "vitest";
import { runProgram } from "./run_program.ts";

/**
 * The interval keeps the process alive, so only a kill can end it.
 */
const NEVER_ENDS = ["-e", "setInterval(() => {}, 1000)"];

it("runs a program without a shell, and answers how it ended", async () => {
  // With -e, the first extra argument is process.argv[1]. A shell would have expanded "$(id)" and
  // split at the semicolon.
  const script =
    "process.stdout.write(process.argv[1]); process.stderr.write('no route'); process.exitCode = 2";
  expect(await runProgram(process.execPath, ["-e", script, "$(id); a"])).toEqual({
    code: 2,
    stdout: "$(id); a",
    stderr: "no route",
  });
});

it("fails for a program that cannot start, outlasts its time or is called off", async () => {
  await expect(runProgram("no-such-program", [])).rejects.toThrow(
    /^Spawn, failed to start subprocess.*ENOENT/,
  );
  await expect(runProgram(process.execPath, NEVER_ENDS, { timeout: 50 })).rejects.toThrow("Timeout");
  // The anchor at the start shows that an abort error comes through without the "Spawn" wording.
  await expect(runProgram(process.execPath, NEVER_ENDS, { signal: AbortSignal.timeout(50) })).rejects.toThrow(
    /^The operation was aborted/,
  );
});
