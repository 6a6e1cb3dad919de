import { createRequire } from "node:module";
import { dirname, join } from "node:path";
import type { App } from "electron";
import { checkExists } from "#base/preconditions.ts";
import type { AppBootstrap } from "#main/foundation/bootstrap/app_bootstrap.ts";

/** Loads one of the compiled modules that the package file lists. They ship outside the application's archive. */
export function loadNativeModule({
  app,
  bootstrap,
  moduleName,
}: {
  app: Pick<App, "getAppPath" | "getPath" | "isPackaged">;
  bootstrap: Pick<AppBootstrap, "nativeModules">;
  moduleName: string;
}): unknown {
  const { path } = checkExists(
    bootstrap.nativeModules.find(({ name }) => name === moduleName),
    "Native Module {} does not exist",
    moduleName,
  );
  const baseFolder = app.isPackaged ? dirname(dirname(app.getPath("exe"))) : app.getAppPath();
  const file = join(baseFolder, path);
  return createRequire(file)(file);
}
