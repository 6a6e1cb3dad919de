/*
 * Takes the region from the first source that yields one and points the routes at the matching
 * server. `loadRegionAndInitializeRoutes` has to finish before anything asks the routes for an
 * address that needs a server. The loaded region belongs to this run and the stored one to the
 * next, so the two may differ after `setRegionForNextAppLaunch`.
 */
import type { Dialog } from "#main/foundation/dialog.ts";
import { RegionConfirmationMessages as Messages } from "#main/i18n/messages/startup.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import type { Server } from "../bootstrap/build_target.ts";
import { Region, type RoutesSettingsProp, serverForRegion } from "./region.ts";
import type { RegionSwitchableRemoteRoutes } from "./remote_routes.ts";

type Question = Pick<Dialog, "showMessageBox">;

/** Settles the user's region, once in a run, and with it the server of the routes. */
export class RemoteRoutesController {
  private loadedRegion: Region | undefined;

  constructor(
    private readonly deps: {
      errorService: Pick<ErrorService, "errorException">;
      logInfo: (message: string) => void;
      probeRegion: () => Promise<Region>;
      remoteRoutes: Pick<RegionSwitchableRemoteRoutes, "setServer">;
      routesSettings: RoutesSettingsProp;
      staticServer: Server;
    },
  ) {}

  /** Takes the stored region, else the servers' word, else the user's. */
  async loadRegionAndInitializeRoutes(dialog: Question): Promise<void> {
    const { errorService, logInfo, probeRegion, routesSettings } = this.deps;
    const stored = routesSettings.get().region;
    if (stored !== undefined) {
      logInfo(`Loaded '${stored}' region from local settings.`);
      this.setRegionAndLoadRoutes(stored);
      return;
    }

    // A failed probe is replaced by the user's answer. If the dialog fails as well, the error
    // reaches the caller and no server is set.
    const region = await probeRegion().catch((error) => {
      logInfo(`Failed to load region due to ${error}`);
      return this.askUser(dialog);
    });
    // The routes are set before the region is saved, so a failed write does not spoil this run.
    // The next launch then has to find the region again.
    this.setRegionAndLoadRoutes(region);
    try {
      routesSettings.set({ region });
    } catch (error) {
      logInfo("Failed to save loaded region to local settings.");
      errorService.errorException(error);
    }
  }

  getLoadedRegion(): Region | undefined {
    return this.loadedRegion;
  }

  /** The routes of this run stay as they are. */
  setRegionForNextAppLaunch(region: Region): void {
    // An error from this write goes to the caller, unlike one from the save at startup.
    this.deps.routesSettings.set({ region });
  }

  private setRegionAndLoadRoutes(region: Region): void {
    // The server goes first: if setting it throws, the loaded region stays undefined and does not
    // claim routes that were never made.
    this.deps.remoteRoutes.setServer(serverForRegion(region, this.deps.staticServer));
    this.loadedRegion = region;
  }

  private async askUser(dialog: Question): Promise<Region> {
    this.deps.logInfo("Asking for user's manual input...");
    // Both indexes below point at the second button, so the default choice and a dismissed dialog
    // each mean GLOBAL.
    const region = await dialog.showMessageBox({
      type: "question",
      message: Messages.regionConfirmationDialogMessage(),
      detail: Messages.regionConfirmationDialogDetailedMessage(),
      buttons: [
        { label: Messages.regionConfirmationDialogChinaRegionButtonLabel(), value: Region.CHINA },
        { label: Messages.regionConfirmationDialogGlobalRegionButtonLabel(), value: Region.GLOBAL },
      ],
      cancelButtonIndex: 1,
      defaultSelectedButtonIndex: 1,
    });
    this.deps.logInfo(`Loaded '${region}' region from user's input.`);
    return region;
  }
}
