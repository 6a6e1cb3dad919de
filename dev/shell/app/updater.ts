// What `import … from "electron-updater"` gives in the stand-in build: the library itself, which reads the real
// feed and downloads the real file. Only running the installer is replaced.
import { copyFileSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import type { InstallOptions } from "electron-updater/out/BaseUpdater.js";
import { ElectronAppAdapter } from "electron-updater/out/ElectronAppAdapter.js";
import { NsisUpdater as LibraryUpdater } from "electron-updater/out/NsisUpdater.js";
import { checkExists } from "#base/preconditions.ts";
import { INSTALLED_UPDATE } from "../control/folders.ts";
import { isMac, settings } from "../settings.ts";
import { relaunchAfterExit } from "./life_cycle.ts";

/** Keeps the downloads inside the run's own folder, and supplies the file that packaging would have written. */
class HomeFolderAdapter extends ElectronAppAdapter {
  override get baseCachePath(): string {
    return settings.home;
  }

  override get appUpdateConfigPath(): string {
    const path = join(settings.home, "app-update.yml");
    writeFileSync(path, "updaterCacheDirName: update_cache");
    return path;
  }
}

class CopyingUpdater extends LibraryUpdater {
  // An adapter handed to the constructor would make the library leave out its HTTP client.
  protected override readonly app = new HomeFolderAdapter();

  protected override doInstall({ isForceRunAfter }: InstallOptions): boolean {
    copyFileSync(checkExists(this.installerPath), join(settings.home, INSTALLED_UPDATE));
    // The installer ends whatever else was to take the application's place.
    relaunchAfterExit(isForceRunAfter ? settings.args : undefined);
    return true;
  }
}

export class NsisUpdater extends CopyingUpdater {}

export const autoUpdater = isMac ? new CopyingUpdater() : new NsisUpdater();
