import { execFile } from "node:child_process";
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { dirname, join } from "node:path";
import { promisify } from "node:util";
import { expect, it, onTestFinished } from "vitest";
import { LIFELINE_MAIN, openLifeline } from "./lifeline.ts";

it("starts the application, and asks it to quit when the line is cut", async () => {
  const folder = mkdtempSync(join(tmpdir(), "pelko-lifeline-"));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  for (const [name, script] of Object.entries({
    "dist/main/index.cjs": 'console.log("started")',
    "node_modules/electron/index.js": 'exports.app = { quit: () => console.log("quit") }',
  })) {
    mkdirSync(dirname(join(folder, name)), { recursive: true });
    writeFileSync(join(folder, name), script);
  }

  const { cut, env } = await openLifeline(folder);
  const run = promisify(execFile)(process.execPath, [join(folder, LIFELINE_MAIN)], {
    env: { ...process.env, ...env },
  });
  run.child.stdout?.once("data", cut);
  expect((await run).stdout).toBe("started\nquit\n");
});
