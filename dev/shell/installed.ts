// Runs the very script that is installed, with the stand-in under the name "electron".
import { readFileSync } from "node:fs";
import { createRequire } from "node:module";
import os from "node:os";
import { dirname, join } from "node:path";
import { compileFunction } from "node:vm";
import * as standIn from "./electron.ts";
import { settings } from "./settings.ts";

/** The error SDK, which other builds replace, asks for more. */
const electron = { ...standIn, crashReporter: { start() {} } };

// Here the platform module is the real one.
Object.defineProperty(process, "platform", { value: settings.platform });
Object.assign(os, { release: () => settings.osRelease });

const script = join(settings.appPath, "dist/main/index.cjs");
const requireFile = createRequire(script);
const run = compileFunction(readFileSync(script, "utf8"), ["module", "require", "__filename", "__dirname"], {
  filename: script,
});
run({}, (name: string) => (name === "electron" ? electron : requireFile(name)), script, dirname(script));
