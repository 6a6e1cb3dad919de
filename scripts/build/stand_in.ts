/*
 * Builds the programs that run the application's main code without Electron. `withStandIn` takes
 * an ordinary program configuration, runs a boot script ahead of the entry and redirects Electron,
 * its updater, the error SDK and one platform module to local replacements. `standInConfigs`
 * applies this to the real main entry and two others, and adds the scripts for the page side.
 */
import { join } from "node:path";
import type { Configuration } from "@rspack/core";
import { commonConfig, OUT, ROOT } from "./common.ts";
import { mainConfig, programConfig, withQuickStart } from "./programs.ts";

const SHELL = join(ROOT, "dev/shell");
const OUTPUT = join(OUT, "shell");

/** A main script with the stand-in in Electron's place. */
export function withStandIn(name: string, entry: string): Configuration {
  // This configuration leaves `electron` to be required at run time. The result below empties
  // `externals`, as an external request would never reach the aliases.
  const program = programConfig(`shell-${name}`, entry, join(OUTPUT, name));
  return {
    ...program,
    entry: [join(SHELL, "boot.ts"), entry],
    externals: {},
    resolve: {
      alias: {
        ...program.resolve?.alias,
        "electron/main$": join(SHELL, "electron.ts"),
        "electron-updater$": join(SHELL, "app/updater.ts"),
        "@sentry/electron/main$": join(SHELL, "app/error_sdk.ts"),
        electron$: join(SHELL, "electron.ts"),
        [join(ROOT, "src/main/foundation/platform.ts")]: join(SHELL, "platform.ts"),
      },
    },
  };
}

export function standInConfigs(): Configuration[] {
  const fixture = "./e2e/shell/fixture_app";
  return [
    withQuickStart(withStandIn("main", String(mainConfig().entry))),
    {
      ...commonConfig("shell-worlds"),
      target: ["web", "es2024"],
      devtool: false,
      entry: {
        main_world: join(SHELL, "worlds/main_world.ts"),
        isolated_world: join(SHELL, "worlds/isolated_world.ts"),
      },
      output: { path: join(OUTPUT, "worlds"), clean: true },
    },
    withStandIn("installed", join(SHELL, "installed.ts")),
    withStandIn("fixture", `${fixture}/main.ts`),
    {
      ...programConfig("shell-fixture-preload", `${fixture}/preload.ts`, join(OUTPUT, "fixture_preload")),
      target: ["web", "es2024"],
    },
  ];
}
