// Makes the installers of one server and channel in release/. See docs/configuration.md.
import { join } from "node:path";
import { parseArgs } from "node:util";
import { build, Platform } from "electron-builder";
import { DISTRIBUTION_CHANNELS, SERVERS } from "#main/foundation/bootstrap/build_target.ts";
import { OUT } from "./build/common.ts";
import { builderConfig } from "./package/builder_config.ts";
import { type PackageTarget, stageApplication } from "./package/stage.ts";

const { values } = parseArgs({
  options: {
    server: { type: "string", default: "prod" },
    channel: { type: "string", default: "web" },
    platform: { type: "string", default: process.platform },
    "stage-only": { type: "boolean", default: false },
  },
});

function choose<T extends string>(option: "server" | "channel" | "platform", choices: readonly T[]): T {
  const choice = choices.find((candidate) => candidate === values[option]);
  if (choice) return choice;
  console.error(`--${option} must be one of: ${choices.join(", ")}.`);
  process.exit(1);
}

const target: PackageTarget = {
  server: choose("server", SERVERS),
  channel: choose("channel", DISTRIBUTION_CHANNELS),
  platform: choose("platform", ["darwin", "win32"]),
};
const appFolder = join(OUT, "package");
const config = builderConfig(appFolder, target);

await stageApplication(appFolder, target);
console.log(`Staged in ${appFolder}`);
if (!values["stage-only"]) {
  const system = target.platform === "darwin" ? Platform.MAC : Platform.WINDOWS;
  await build({ config, targets: system.createTarget(), publish: "never" });
}
