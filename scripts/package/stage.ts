import { cp, glob, mkdir, rm, writeFile } from "node:fs/promises";
import { join } from "node:path";
import type { DistributionChannel, Server } from "#main/foundation/bootstrap/build_target.ts";
import { FileAssociations, NativeModules } from "#schemas/bootstrap/package_info.ts";
import project from "../../package.json" with { type: "json" };
import { DIST, ROOT } from "../build/common.ts";
import type { PackagePlatform } from "./channels.ts";
import { FILE_ASSOCIATIONS } from "./file_associations.ts";

const SHIPPED_FOLDERS = ["dist", "build_assets"];

export interface PackageTarget {
  server: Server;
  channel: DistributionChannel;
  platform: PackagePlatform;
}

/** Lays out the application folder as it goes into an installer: the built bundles, and what the build is. */
export async function stageApplication(
  folder: string,
  { server, channel, platform }: PackageTarget,
): Promise<void> {
  await rm(folder, { recursive: true, force: true });
  await mkdir(folder, { recursive: true });
  for (const name of SHIPPED_FOLDERS) {
    await cp(join(ROOT, name), join(folder, name), {
      recursive: true,
      filter: (path) => !path.endsWith(".map"),
    });
  }

  const { name, productName, version, description, author, main } = project;
  // Under either of its names, the module holds the code for both architectures.
  // A packaged build finds its native modules from the bundle's "Contents" folder.
  const modules =
    platform === "darwin"
      ? [
          {
            name: "memory_pressure",
            path: "./Resources/app.asar.unpacked/dist/native_modules/memory_pressure_arm64.node",
          },
        ]
      : [];
  // It names no dependencies: they are all inside the bundles.
  const manifest = {
    name,
    productName,
    version,
    description,
    author,
    main,
    packageServer: server,
    packageDistributionChannel: channel,
    packageFileAssociations: FileAssociations.serialize({ fileAssociations: FILE_ASSOCIATIONS }),
    packageNativeModules: NativeModules.serialize({ modules }),
  };
  await writeFile(join(folder, "package.json"), JSON.stringify(manifest, null, 2));
}

/** No installer holds them, and without them a stack trace cannot be followed back into the sources. */
export async function keepSourceMaps(folder: string): Promise<void> {
  await rm(folder, { recursive: true, force: true });
  for await (const map of glob("**/*.map", { cwd: DIST })) await cp(join(DIST, map), join(folder, map));
}
