/*
 * Runs the real launcher as a child process and checks its whole life: it starts, seeds its flags,
 * serves the viewer, ends on a signal and explains a refusal. Each launcher gets a temporary home,
 * and its output gathers in one string that the tests poll for the viewer's address. The start
 * fixture keeps every launcher it hands out, so that all are ended and their homes removed after
 * the test.
 */
import { spawn } from "node:child_process";
import { once } from "node:events";
import { mkdtempSync, readFileSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { test as base, expect } from "@playwright/test";
import { foldersOf } from "#dev/shell/control/folders.ts";
import { IS_WINDOWS_HOST, livingProcesses } from "#e2e/processes.ts";

const VIEWER_URL = /http:\/\/127\.0\.0\.1:\d+\/\w+\//;

/** On Windows no program can send another a signal, so there the launcher raises the one that its input names. */
const RAISE_SIGNALS = 'data:text/javascript,process.stdin.on("data", (name) => process.emit(String(name)))';

/** Runs the launcher in a process group of its own, as a terminal would. */
function startLauncher(extraArgs: readonly string[] = [], env: Record<string, string> = {}) {
  const home = mkdtempSync(join(tmpdir(), "pelko-home-"));
  const args = ["scripts/start.ts", "--stand-in", "--no-build", "--no-open", `--home=${home}`, ...extraArgs];
  // Detaching makes the child the leader of a new process group on POSIX systems, so that signal
  // can address the group by the negative id without hitting the test runner.
  const child = spawn(process.execPath, [...(IS_WINDOWS_HOST ? ["--import", RAISE_SIGNALS] : []), ...args], {
    detached: !IS_WINDOWS_HOST,
    env: { ...process.env, ...env },
  });
  // The promise is made at once, so an early exit is not missed. "close" comes after the output
  // streams have ended, so the output is complete by then.
  const launcher = { home, child, pid: Number(child.pid), output: "", exited: once(child, "close") };
  for (const stream of [child.stdout, child.stderr]) {
    stream.on("data", (text) => {
      launcher.output += text;
    });
  }
  return launcher;
}

function signal({ child, pid }: ReturnType<typeof startLauncher>, name: "SIGINT" | "SIGTERM"): void {
  if (IS_WINDOWS_HOST) child.stdin.write(name);
  // A terminal sends Ctrl+C to the whole group.
  else process.kill(name === "SIGINT" ? -pid : pid, name);
}

const test = base.extend<{ start: typeof startLauncher }>({
  // biome-ignore lint/correctness/noEmptyPattern: Playwright reads a fixture's dependencies from this pattern.
  start: async ({}, use) => {
    const launchers: ReturnType<typeof startLauncher>[] = [];
    await use((...how) => {
      const launcher = startLauncher(...how);
      launchers.push(launcher);
      return launcher;
    });
    // What follows use also runs when the test has failed. Each process must have ended before its
    // home goes, since it could still be writing there.
    for (const { child, exited, home } of launchers) {
      child.kill();
      await exited;
      rmSync(home, { recursive: true, force: true, maxRetries: 10 });
    }
  },
});

/**
 * The recursion passes on one snapshot of the process list, so all levels are compared at the same
 * moment. If 10 started 11 and 11 started 12, the result for 10 is 11, then 12.
 */
function descendantsOf(pid: number, all = livingProcesses()): typeof all {
  return all
    .filter(({ parent }) => parent === pid)
    .flatMap((child) => [child, ...descendantsOf(child.pid, all)]);
}

test("two launchers run side by side with their flags seeded, and leave no process behind", async ({
  start,
  page,
}) => {
  const [first, second] = [start(), start()];
  for (const launcher of [first, second]) await expect.poll(() => launcher.output).toMatch(VIEWER_URL);

  // The second launcher is still running while the first is stopped, so its later checks also show
  // that it was left undisturbed.
  for (const [launcher, signalName] of [
    [first, "SIGINT"],
    [second, "SIGTERM"],
  ] as const) {
    const flags = JSON.parse(readFileSync(join(foldersOf(launcher.home).userData, "flags.json"), "utf8"));
    expect(flags.A, "recording, local export and multi-select").toMatchObject({
      j: "0.0.0",
      l: "0.0.0",
      6: "0.0.0",
    });
    await page.goto(String(launcher.output.match(VIEWER_URL)));
    await expect(page.getByRole("button", { name: "Pelko’s icon" })).toBeVisible();
    await expect(page.getByRole("application")).toBeVisible();
    // Taken before the signal, because a process whose parent has ended can no longer be found
    // through it.
    const started = descendantsOf(launcher.pid);
    // Without this, an empty list would let the check for leftovers pass without testing anything.
    expect(started).not.toEqual([]);

    signal(launcher, signalName);
    // The pair is the exit code and the signal: the launcher ends by itself with 0 instead of
    // being killed.
    expect(await launcher.exited).toEqual([0, null]);
    // An id alone may have gone to another process since.
    const wasStarted = (living: { pid: number; commandLine: string }) =>
      started.some(({ pid, commandLine }) => pid === living.pid && commandLine === living.commandLine);
    await expect.poll(() => livingProcesses().filter(wasStarted)).toEqual([]);
    await expect(page.getByText("Pelko has ended.")).toBeVisible();
  }
});

test("what cannot be started is answered with one line that says what to do", async ({ start }) => {
  const running = start();
  await expect.poll(() => running.output).toMatch(VIEWER_URL);
  // The first case repeats a home that is in use. Its option comes after the one from
  // startLauncher and takes its place.
  const refused = [
    { args: [`--home=${running.home}`], advice: /^Pelko already runs .* --home=FOLDER/ },
    { args: ["--channel=nosuch"], advice: /^--channel must be one of: .*\bweb\b/ },
    { args: ["--nosuch"], advice: /^Unknown option '--nosuch'\. .*--help/ },
    { chromium: "/nowhere/chromium", advice: /^Chromium was not found: run `npm run setup`/ },
  ];
  for (const { args, advice, chromium = process.env.PELKO_CHROMIUM ?? "" } of refused) {
    // Colour codes and Node's warnings would add to the output, which has to be exactly one line.
    const env = { FORCE_COLOR: "0", NODE_NO_WARNINGS: "1", PELKO_CHROMIUM: chromium };
    const launcher = start(args, env);
    expect(await launcher.exited).toEqual([1, null]);
    expect(launcher.output).toMatch(advice);
    // The dot matches no line break, so this allows one line that is not empty, and nothing after
    // it.
    expect(launcher.output).toMatch(/^.+\n$/);
  }
});
