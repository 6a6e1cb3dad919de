/*
 * Lets a debug build be pointed at another server, channel or port from its command line. The argv
 * reader collects only the names it was given and throws a TypeError on a bad value; the resolver
 * lays that partial result over the package's values.
 */
import type { Logger } from "#base/logger.ts";
import { DISTRIBUTION_CHANNELS, type DistributionChannel, SERVERS, type Server } from "./build_target.ts";
import type { PackageInfo } from "./package_info.ts";

export interface CommandLineOverrides {
  SERVER?: Server;
  DISTRIBUTION_CHANNEL?: DistributionChannel;
  KIVO_SERVICES_PAGE_PORT?: number;
}

/** The package's values. Only a debug build lets its command line replace them. */
export function resolveBootstrapOverrides(deps: {
  packageInfo: PackageInfo;
  getAppProcessEnvOverrides: () => CommandLineOverrides;
}) {
  const { server, distributionChannel, fileAssociations, nativeModules } = deps.packageInfo;
  // Spread last, the given names replace the package's values and the others keep them. For other
  // channels, spreading false adds nothing and the callback is not called.
  return {
    SERVER: server,
    DISTRIBUTION_CHANNEL: distributionChannel,
    FILE_ASSOCIATIONS: fileAssociations,
    NATIVE_MODULES: nativeModules,
    ...(distributionChannel === "debug" && deps.getAppProcessEnvOverrides()),
  };
}

/** Reads arguments of the form `--NAME=value`. Of two with one name, the later counts. */
export function readBootstrapOverridesFromArgv(
  argv: readonly string[],
  logger?: Pick<Logger, "info">,
): CommandLineOverrides {
  logger?.info("Attempting to read bootstrap overrides from process argv...");
  const overrides: CommandLineOverrides = {};
  for (const argument of argv) {
    // Only the first two parts count: --SERVER=staging=x gives staging, and a bare --SERVER gives
    // an empty value, which is rejected.
    const [name, value = ""] = argument.split("=");
    switch (name) {
      case "--SERVER":
        overrides.SERVER = SERVERS.find((server) => server === value) ?? reject("server", value);
        break;
      case "--DISTRIBUTION_CHANNEL":
        overrides.DISTRIBUTION_CHANNEL =
          DISTRIBUTION_CHANNELS.find((channel) => channel === value) ??
          reject("build distribution channel", value);
        break;
      case "--KIVO_SERVICES_PAGE_PORT":
        overrides.KIVO_SERVICES_PAGE_PORT = parsePort(value) ?? reject("Kivo services page port", value);
        break;
    }
  }
  logger?.info(`Partial bootstrap overrides from argv: ${JSON.stringify(overrides)}`);
  return overrides;
}

function parsePort(text: string): number | undefined {
  // parseInt reads 8080a as 8080. For http it gives NaN, which fails both comparisons below.
  const port = Number.parseInt(text, 10);
  return port >= 1 && port <= 65_535 ? port : undefined;
}

/**
 * Returning never lets it stand after ?? without widening the type of the value.
 */
function reject(what: string, value: string): never {
  throw new TypeError(`Invalid ${what} [${value}]`);
}
