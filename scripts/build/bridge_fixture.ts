import { join } from "node:path";
import { type Configuration, rspack } from "@rspack/core";
import { commonConfig, OUT } from "./common.ts";
import { withStandIn } from "./stand_in.ts";

/** A main process and a page that hold nothing but the bridge, for its tests. */
export function bridgeFixtureConfigs(): Configuration[] {
  return [
    withStandIn("bridge", "./e2e/bridge/fixture/main.ts"),
    {
      ...commonConfig("shell-bridge-page"),
      target: ["web", "es2024"],
      entry: "./e2e/bridge/fixture/page.ts",
      plugins: [new rspack.HtmlRspackPlugin()],
      output: { path: join(OUT, "bridge_page"), filename: "index.js" },
    },
  ];
}
