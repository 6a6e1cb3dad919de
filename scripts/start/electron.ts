import { spawn } from "node:child_process";
import { once } from "node:events";
import { createRequire } from "node:module";
import { appFolderIn, prepareHome } from "#dev/driver/home_folder.ts";
import { nameSources } from "#dev/driver/source_positions.ts";
import type { Service } from "#dev/service/service.ts";
import { foldersOf } from "#dev/shell/control/folders.ts";
import { LIFELINE_MAIN, openLifeline } from "./lifeline.ts";
import type { Run, RunOptions } from "./run.ts";

export async function runInElectron(service: Service, options: RunOptions): Promise<Run> {
  const isWindows = process.platform === "win32";
  prepareHome({ ...options, packageFields: { main: LIFELINE_MAIN } });
  const lifeline = await openLifeline(appFolderIn(options.home));
  // In Node the package gives the path of Electron's binary, which it downloads the first time.
  const binary: string = createRequire(import.meta.url)("electron");
  const switches = [`--user-data-dir=${foldersOf(options.home).userData}`, ...service.chromiumSwitches];
  const child = spawn(binary, [appFolderIn(options.home), ...switches, ...(options.args ?? [])], {
    stdio: ["ignore", options.verbose ? "pipe" : "ignore", "pipe"],
    env: {
      ...process.env,
      ...lifeline.env,
      // The terminals of some editors set this, and Electron would then be a plain Node.
      ELECTRON_RUN_AS_NODE: undefined,
      ELECTRON_NO_ATTACH_CONSOLE: "1",
    },
    // On Windows it is kept from the terminal, whose Ctrl+C would end it on the spot with its tabs unsaved.
    detached: isWindows,
  });
  child.stdout?.setEncoding("utf8").on("data", (text: string) => process.stdout.write(nameSources(text)));
  child.stderr?.setEncoding("utf8").on("data", (text: string) => process.stderr.write(nameSources(text)));
  const ended = once(child, "exit").then(([code]) => code);
  return {
    whereToLook: "Its window opens on your desktop.",
    ended,
    quit() {
      lifeline.cut();
      if (!isWindows) child.kill();
      return ended;
    },
    async dispose() {
      child.kill("SIGKILL");
      await ended;
    },
  };
}
