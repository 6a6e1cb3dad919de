import { spawn } from "node:child_process";
import { once } from "node:events";
import { createRequire } from "node:module";
import { appFolderIn, prepareHome } from "#dev/driver/home_folder.ts";
import type { Service } from "#dev/service/service.ts";
import { foldersOf } from "#dev/shell/control/folders.ts";
import type { Run, RunOptions } from "./run.ts";

export function runInElectron(service: Service, options: RunOptions): Run {
  prepareHome({ ...options, packageFields: { main: "dist/main/index.cjs" } });
  // In Node the package gives the path of Electron's binary, which it downloads the first time.
  const binary: string = createRequire(import.meta.url)("electron");
  const switches = [`--user-data-dir=${foldersOf(options.home).userData}`, ...service.chromiumSwitches];
  const child = spawn(binary, [appFolderIn(options.home), ...switches, ...(options.args ?? [])], {
    stdio: ["ignore", options.verbose ? "inherit" : "ignore", "inherit"],
    // The terminals of some editors set this, and Electron would then be a plain Node.
    env: { ...process.env, ELECTRON_RUN_AS_NODE: undefined },
  });
  const ended = once(child, "exit").then(([code]) => code);
  return {
    whereToLook: "Its window opens on your desktop.",
    ended,
    quit() {
      child.kill();
      return ended;
    },
    async dispose() {
      child.kill("SIGKILL");
      await ended;
    },
  };
}
