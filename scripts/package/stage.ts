import { cp, mkdir, rm, writeFile } from "node:fs/promises";
import { join } from "node:path";
import type { DistributionChannel, Server } from "#main/foundation/bootstrap/build_target.ts";
import { FileAssociations, NativeModules } from "#schemas/bootstrap/package_info.ts";
import project from "../../package.json" with { type: "json" };
import { ROOT } from "../build/common.ts";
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
  // The module is named after the machine that built it, but holds the code for both architectures.
  // A packaged build finds its native modules from the bundle's "Contents" folder.
  const modules =
    platform === "darwin"
      ? [
          {
            name: "memory_pressure",
            path: `./Resources/app.asar.unpacked/dist/native_modules/memory_pressure_${process.arch}.node`,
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
