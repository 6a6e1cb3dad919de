import { execFileSync, spawn } from "node:child_process";
import { once } from "node:events";
import { mkdtempSync, readFileSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { test as base, expect } from "@playwright/test";
import { foldersOf } from "#dev/shell/control/folders.ts";

const VIEWER_URL = /http:\/\/127\.0\.0\.1:\d+\/\w+\//;

/** Runs the launcher in a process group of its own, as a terminal would. */
function startLauncher(env: Record<string, string> = {}) {
  const home = mkdtempSync(join(tmpdir(), "pelko-home-"));
  const args = ["scripts/start.ts", "--stand-in", "--no-build", "--no-open", `--home=${home}`];
  const child = spawn(process.execPath, args, { detached: true, env: { ...process.env, ...env } });
  const launcher = { home, child, pid: Number(child.pid), output: "", exited: once(child, "close") };
  for (const stream of [child.stdout, child.stderr]) {
    stream.on("data", (text) => {
      launcher.output += text;
    });
  }
  return launcher;
}

const test = base.extend<{ start: typeof startLauncher }>({
  // biome-ignore lint/correctness/noEmptyPattern: Playwright reads a fixture's dependencies from this pattern.
  start: async ({}, use) => {
    const launchers: ReturnType<typeof startLauncher>[] = [];
    await use((env) => {
      const launcher = startLauncher(env);
      launchers.push(launcher);
      return launcher;
    });
    for (const { child, exited, home } of launchers) {
      child.kill();
      await exited;
      rmSync(home, { recursive: true, force: true, maxRetries: 10 });
    }
  },
});

function livingProcesses() {
  const rows = execFileSync("ps", ["-A", "-o", "pid=,ppid=,stat=,comm="], { encoding: "utf8" }).matchAll(
    /(\d+) +(\d+) +(\S+) +(.*)/g,
  );
  return [...rows]
    .filter(([, , , state]) => !state?.startsWith("Z"))
    .map(([, pid, parent, , name]) => ({ pid: Number(pid), parent: Number(parent), name }));
}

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

  for (const [launcher, stop] of [
    [first, () => process.kill(-first.pid, "SIGINT")],
    [second, () => process.kill(second.pid, "SIGTERM")],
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
    const started = descendantsOf(launcher.pid).map(({ pid }) => pid);
    expect(started).not.toEqual([]);

    stop();
    expect(await launcher.exited).toEqual([0, null]);
    await expect.poll(() => livingProcesses().filter(({ pid }) => started.includes(pid))).toEqual([]);
    await expect(page.getByText("Pelko has ended.")).toBeVisible();
  }
});

test("without Chromium the launcher says in one line what to do", async ({ start }) => {
  const launcher = start({ PELKO_CHROMIUM: "/nowhere/chromium", FORCE_COLOR: "0", NODE_NO_WARNINGS: "1" });
  expect(await launcher.exited).toEqual([1, null]);
  expect(launcher.output).toMatch(/^Chromium was not found: run `npm run setup`.*\n$/);
});
