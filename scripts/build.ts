// Builds every bundle, or those whose names begin with one of the arguments.
import type { Configuration } from "@rspack/core";
import { messageOf } from "#base/guards.ts";
import { bridgeFixtureConfigs } from "./build/bridge_fixture.ts";
import { httpProbeConfigs } from "./build/http_probes.ts";
import { kitGalleryConfig } from "./build/kit_gallery.ts";
import { buildNativeModules } from "./build/native_modules.ts";
import { pagesConfig } from "./build/pages/pages_config.ts";
import { agentConfig, mainConfig, preloadConfig } from "./build/programs.ts";
import { runBuild } from "./build/run_build.ts";
import { servicePagesConfig } from "./build/service_pages.ts";
import { standInConfigs } from "./build/stand_in.ts";
import { trackingPageConfig } from "./build/tracking_page.ts";
import { pickByName } from "./pick_by_name.ts";

const configs: Configuration[] = [
  // Shipped
  mainConfig(),
  preloadConfig(),
  agentConfig(),
  pagesConfig(),
  // For development and tests
  ...standInConfigs(),
  servicePagesConfig(),
  ...bridgeFixtureConfigs(),
  ...httpProbeConfigs(),
  trackingPageConfig(),
  kitGalleryConfig(),
];

/**
 * A configuration without a name adds nothing here, since flatMap flattens the empty array away,
 * and the filter below drops it too.
 */
const names = pickByName(
  "bundle",
  configs.flatMap(({ name }) => name ?? []),
);
// Ends without a line break, so that the outcome lands on the same line.
process.stdout.write(`Building ${names.join(", ")}… `);
try {
  await runBuild(configs.filter(({ name }) => name && names.includes(name)));
  console.log("done.");
} catch (error) {
  console.error(`failed.\n${messageOf(error)}`);
  // Stops here, so that native modules are not built after bundles that failed.
  process.exit(1);
}

// They are a part of the main process.
if (names.includes("main") && process.platform === "darwin") {
  // A failure here is a warning and does not fail the build: the bundles are already written, and
  // what is lost is the notice of memory pressure.
  try {
    buildNativeModules();
  } catch (error) {
    console.warn(
      `Warning: ${messageOf(error)} Until then the application takes no notice of memory pressure.`,
    );
  }
}
