// Makes the installers of one server and channel in release/. See docs/configuration.md.
import { join } from "node:path";
import { build, Platform } from "electron-builder";
import { DISTRIBUTION_CHANNELS, SERVERS } from "#main/foundation/bootstrap/build_target.ts";
import project from "../package.json" with { type: "json" };
import { OUT, ROOT } from "./build/common.ts";
import { buildNativeModules } from "./build/native_modules.ts";
import { buildBundles } from "./build_bundles.ts";
import { builderConfig } from "./package/builder_config.ts";
import { keepSourceMaps, type PackageTarget, stageApplication } from "./package/stage.ts";
import { parseOptions } from "./parse_options.ts";

const { values } = parseOptions(
  {
    options: {
      server: { type: "string", default: "prod" },
      channel: { type: "string", default: "web" },
      platform: { type: "string", default: process.platform },
      "allow-unsigned": { type: "boolean", default: false },
      "stage-only": { type: "boolean", default: false },
    },
  },
  "docs/configuration.md",
);

/**
 * Narrows an option's text to one of the allowed values. Anything else ends the process, so
 * callers never have to handle a missing choice.
 */
function choose<T extends string>(option: "server" | "channel" | "platform", choices: readonly T[]): T {
  const choice = choices.find((candidate) => candidate === values[option]);
  if (choice) return choice;
  console.error(`--${option} must be one of: ${choices.join(", ")}.`);
  process.exit(1);
}

/**
 * The platform defaults to the host's, so on Linux it has to be given: `linux` is not among the
 * choices and is refused.
 */
const target: PackageTarget = {
  server: choose("server", SERVERS),
  channel: choose("channel", DISTRIBUTION_CHANNELS),
  platform: choose("platform", ["darwin", "win32"]),
};
const appFolder = join(OUT, "package");
/**
 * Made before the bundles, so that a channel without installers for the platform, such as
 * `mac-app-store` on `win32`, fails at once and not after a long build.
 */
const config = builderConfig(appFolder, target, { allowUnsigned: values["allow-unsigned"] });

buildBundles("main", "preload", "agent", "renderer");
// That only warns when it lacks the module. An installer must not.
if (target.platform === "darwin" && (process.platform === "darwin" || !values["stage-only"]))
  buildNativeModules();
await stageApplication(appFolder, target);
console.log(`Staged in ${appFolder}`);
if (!values["stage-only"]) {
  const system = target.platform === "darwin" ? Platform.MAC : Platform.WINDOWS;
  // The configuration can name an update feed, but `never` keeps this step from publishing to it.
  await build({ config, targets: system.createTarget(), publish: "never" });
  // Reached only when the installers were made, since a failed build throws above. The folder is
  // named by version, so different versions stay apart.
  await keepSourceMaps(join(ROOT, "release/source_maps", project.version));
}
