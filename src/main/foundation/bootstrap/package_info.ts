/*
 * Establishes which server, channel, file types and native modules a build was made for. An
 * unpackaged run gets fixed values without reading a file. A packaged one parses the package.json
 * at the application's path and checks field by field, throwing at the first wrong one. The result
 * is what resolveBootstrapOverrides starts from.
 */
import { readFileSync } from "node:fs";
import { join } from "node:path";
import type { App } from "electron";
import { JsonFieldReader } from "#base/json/json_field_reader.ts";
import type { Logger } from "#base/logger.ts";
import {
  type FileAssociation,
  FileAssociations,
  type NativeModule,
  NativeModules,
} from "#schemas/bootstrap/package_info.ts";
import type { Platform } from "../platform.ts";
import {
  DISTRIBUTION_CHANNELS,
  type DistributionChannel,
  isProductionServer,
  SERVERS,
  type Server,
} from "./build_target.ts";

export interface PackageInfo {
  readonly server: Server;
  readonly distributionChannel: DistributionChannel;
  readonly fileAssociations: readonly FileAssociation[];
  /**
   * In a packaged build this is never true together with prod or prod-cn. An unpackaged run does
   * combine prod with true.
   */
  readonly isDevelopmentMode: boolean;
  readonly nativeModules: readonly NativeModule[];
}

/** What the build says about itself. A package file that is missing or wrong is an error. */
export function readPackageInfo(
  app: Pick<App, "isPackaged" | "getAppPath">,
  logger: Pick<Logger, "info">,
  { arch }: Pick<Platform, "arch">,
  readFile = (path: string) => readFileSync(path, "utf8"),
): PackageInfo {
  if (!app.isPackaged) {
    logger.info("App is not packaged, defaulting to 'prod' target.");
    // The debug channel allows command-line overrides, so prod is only the default server here.
    // The native module is taken from the build folder by processor architecture.
    return {
      server: "prod",
      distributionChannel: "debug",
      fileAssociations: [],
      isDevelopmentMode: true,
      nativeModules: [
        { name: "memory_pressure", path: `./dist/native_modules/memory_pressure_${arch}.node` },
      ],
    };
  }

  logger.info("Loading app build server from package.json...");
  const json = JsonFieldReader.checkObject(JSON.parse(readFile(join(app.getAppPath(), "package.json"))));
  const server = readChoice(json, "packageServer", SERVERS);
  const distributionChannel = readChoice(json, "packageDistributionChannel", DISTRIBUTION_CHANNELS);
  const { fileAssociations } = JsonFieldReader.requiredObject(
    FileAssociations.deserialize,
    "packageFileAssociations",
    json,
  );
  let isDevelopmentMode = JsonFieldReader.requiredBoolean("packageIsDevelopmentMode", json);
  // The server outweighs the flag: the contradiction is logged and corrected, not refused, so the
  // application still starts.
  if (isDevelopmentMode && isProductionServer(server)) {
    logger.info("WARNING: Misconfiguration of isDevelopmentMode on production build.");
    isDevelopmentMode = false;
  }
  const { modules } = JsonFieldReader.requiredObject(NativeModules.deserialize, "packageNativeModules", json);

  logger.info(`Package info server '${server}' and distribution channel '${distributionChannel}' loaded.`);
  return { server, distributionChannel, fileAssociations, isDevelopmentMode, nativeModules: modules };
}

/**
 * Returning the entry found in the list gives the value its narrow type without a cast. The match
 * is exact, so "Prod" would be refused.
 */
function readChoice<T extends string>(json: Record<string, unknown>, key: string, choices: readonly T[]): T {
  const value = JsonFieldReader.requiredString(key, json);
  const choice = choices.find((candidate) => candidate === value);
  if (choice === undefined) throw new TypeError(`Unrecognized value '${value}' for type '${key}'`);
  return choice;
}
