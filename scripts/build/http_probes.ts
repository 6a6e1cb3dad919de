import { join } from "node:path";
import type { Configuration } from "@rspack/core";
import { commonConfig, OUT } from "./common.ts";
import { withStandIn } from "./stand_in.ts";

/** The HTTP client by itself, for tests that drive it directly. */
export function httpProbeConfigs(): Configuration[] {
  return [
    withStandIn("http_probe", "./e2e/startup/http_probes/main.ts"),
    {
      ...commonConfig("http_probe_page"),
      target: ["web", "es2024"],
      entry: "./e2e/startup/http_probes/page.ts",
      output: { path: join(OUT, "http_probe_page"), filename: "index.js" },
    },
  ];
}
