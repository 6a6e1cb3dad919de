/*
 * Tests both ends of the lifeline with a made-up `electron` module and application, run by plain
 * Node in a temporary folder.
 */
import { execFile } from "node:child_process";
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { dirname, join } from "node:path";
import { promisify } from "node:util";
import { expect, it, onTestFinished } from "vitest";
import { LIFELINE_MAIN, openLifeline } from "./lifeline.ts";

it("starts the application, prints its pages' errors, and asks it to quit when the line is cut", async () => {
  const folder = mkdtempSync(join(tmpdir(), "pelko-lifeline-"));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  // `openLifeline` copies the main script into this folder, so its `require("electron")` finds the
  // fake in the node_modules beside it.
  for (const [name, script] of Object.entries({
    "dist/main/index.cjs": `
      const { app } = require("electron");
      const page = new (require("node:events"))();
      app.emit("web-contents-created", {}, page);
      for (const level of ["info", "error"]) page.emit("console-message", { level, message: level });
      console.log("started");`,
    "node_modules/electron/index.js": `
      exports.app = new (require("node:events"))();
      exports.app.quit = () => console.log("quit");`,
  })) {
    mkdirSync(dirname(join(folder, name)), { recursive: true });
    writeFileSync(join(folder, name), script);
  }

  const { cut, env } = await openLifeline(folder);
  const run = promisify(execFile)(process.execPath, [join(folder, LIFELINE_MAIN)], {
    env: { ...process.env, ...env },
  });
  // The first output shows that the application has been loaded. Should the script not be
  // connected yet, the server ends its connection as soon as it is made.
  run.child.stdout?.once("data", cut);
  // Of the two console messages, only the one of level "error" is passed on.
  expect(await run).toEqual({ stdout: "started\nquit\n", stderr: "error\n" });
});
