// Builds every bundle, or those whose names begin with one of the arguments.
import { promisify } from "node:util";
import { type Configuration, rspack } from "@rspack/core";
import { httpProbeConfigs } from "./build/http_probes.ts";
import { kitGalleryConfig } from "./build/kit_gallery.ts";
import { pagesConfig } from "./build/pages/pages_config.ts";
import { agentConfig, mainConfig, preloadConfig } from "./build/programs.ts";

const configs: Configuration[] = [
  // Shipped
  mainConfig(),
  preloadConfig(),
  agentConfig(),
  pagesConfig(),
  // For development and tests
  ...httpProbeConfigs(),
  kitGalleryConfig(),
];

const wanted = process.argv.slice(2);
const compiler = rspack(
  configs.filter(({ name }) => wanted.length === 0 || wanted.some((prefix) => name?.startsWith(prefix))),
);
const stats = await promisify(compiler.run.bind(compiler))();
await promisify(compiler.close.bind(compiler))();

console.log(stats?.toString({ preset: "errors-warnings", timings: true, colors: process.stdout.isTTY }));
if (stats?.hasErrors() || stats?.hasWarnings()) process.exit(1);
