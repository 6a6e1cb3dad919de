/*
 * Lays out a home folder so that the application can start from it: a generated package file and
 * links to built folders under `app`, and seeded files in the user-data folder.
 * `Installation.start` calls `prepareHome` before each launch, relaunches included, so it has to
 * work on a home already in use. The package file is rewritten and the links are replaced, while
 * other user data stays.
 */
import { lstatSync, mkdirSync, symlinkSync, unlinkSync, writeFileSync } from "node:fs";
import { dirname, join } from "node:path";
import project from "../../package.json" with { type: "json" };
import { DIST, ROOT } from "../../scripts/build/common.ts";
import { FILE_ASSOCIATIONS } from "../../scripts/package/file_associations.ts";
import { foldersOf } from "../shell/control/folders.ts";
import type { LaunchOptions } from "./launch_options.ts";

function write(path: string, content: object | string): void {
  mkdirSync(dirname(path), { recursive: true });
  writeFileSync(path, typeof content === "string" ? content : JSON.stringify(content));
}

export const appFolderIn = (home: string) => join(home, "app");

/** Installs the application, which is the shipped build beside a package file of this run's own, and its data. */
export function prepareHome(options: LaunchOptions): void {
  const { home, version = project.version, channel = "web", server = "prod", files = {} } = options;
  const folder = appFolderIn(home);
  // `packageFields` is spread last, so a field given there replaces the generated one whole,
  // without merging.
  write(join(folder, "package.json"), {
    name: project.name,
    productName: project.productName,
    version,
    packageServer: server,
    packageDistributionChannel: channel,
    packageFileAssociations: { A: FILE_ASSOCIATIONS.map(({ ext, mimeType }) => ({ A: ext, B: mimeType })) },
    packageNativeModules: {
      modules: [
        {
          name: "memory_pressure",
          path: "./Resources/app.asar.unpacked/dist/native_modules/memory_pressure_arm64.node",
        },
      ],
    },
    ...options.packageFields,
  });
  const shipped = { dist: options.dist ?? DIST, build_assets: join(ROOT, "build_assets") };
  for (const [name, target] of Object.entries(shipped)) {
    const link = join(folder, name);
    // Some versions of Node do not let `rmSync` remove a link to a folder.
    if (lstatSync(link, { throwIfNoEntry: false })) unlinkSync(link);
    // The type matters only on Windows, where a junction needs no special privilege.
    symlinkSync(target, link, "junction");
  }
  for (const [name, content] of Object.entries(files)) write(join(foldersOf(home).userData, name), content);
}
