/*
 * Builds the template of the application menu and, where a routes controller is given, a submenu
 * for switching the account region. The preferences handler comes from the menu config, the rest
 * from the dependencies, and a new template is built on every call. Picking another region leaves
 * the running process as it is: after a confirmation the choice is handed to the controller for
 * the next launch, and the app is told to quit. With a controller present, its region has to be
 * loaded before a template is built.
 */
import type { App, BaseWindow } from "electron";
import { checkExists } from "#base/preconditions.ts";
import { type Dialog, yesOrNo } from "#main/foundation/dialog.ts";
import { Region } from "#main/foundation/routes/region.ts";
import type { RemoteRoutesController } from "#main/foundation/routes/remote_routes_controller.ts";
import { AppNameMenuMessages as Messages } from "#main/i18n/messages/menus.ts";
import { AppAction } from "#main/tabs/actions/app_action.ts";
import type { AppActionManager } from "#main/tabs/actions/app_action_manager.ts";
import type { SubMenu } from "../app_menu.ts";
import type { AppMenuConfig } from "../app_menu_config.ts";
import {
  buildAboutMenuItem,
  buildHideMenuItem,
  buildQuitMenuItem,
  MenuItemSeparator,
  type MenuItemTemplate,
} from "../menu_items.ts";

type Regions = Pick<RemoteRoutesController, "getLoadedRegion" | "setRegionForNextAppLaunch">;

/** The menu that macOS names after the application. */
export class AppSubMenu implements SubMenu {
  constructor(
    private readonly deps: {
      app: Pick<App, "quit">;
      appActionManager: Pick<AppActionManager, "getActionKey">;
      dialog: Pick<Dialog, "showModalMessageBoxSync">;
      enableDemoMode: boolean;
      menuTitle: string;
      /** Present where the user's region chooses the server. */
      remoteRoutesController: Regions | undefined;
    },
  ) {}

  /**
   * Preferences needs both a handler and demo mode off, and is otherwise greyed out. The region
   * submenu is left out entirely without a controller, but only disabled in demo mode.
   */
  buildTemplateWith({ preferencesActionHandler }: AppMenuConfig): MenuItemTemplate {
    const { appActionManager, enableDemoMode, menuTitle, remoteRoutesController } = this.deps;
    return {
      label: menuTitle,
      submenu: [
        buildAboutMenuItem(),
        MenuItemSeparator,
        {
          label: Messages.preferencesMenuItemLabel(),
          accelerator: appActionManager.getActionKey(AppAction.OPEN_SETTINGS),
          enabled: preferencesActionHandler !== undefined && !enableDemoMode,
          click: preferencesActionHandler,
        },
        ...(remoteRoutesController ? [this.buildRegionMenu(remoteRoutesController)] : []),
        MenuItemSeparator,
        { label: Messages.servicesMenuItemLabel(), role: "services" },
        MenuItemSeparator,
        buildHideMenuItem(),
        { label: Messages.hideOthersMenuItemLabel(), role: "hideOthers" },
        { label: Messages.unhideMenuItemLabel(), role: "unhide" },
        MenuItemSeparator,
        buildQuitMenuItem(),
      ],
    };
  }

  private buildRegionMenu(regions: Regions): MenuItemTemplate {
    // Read once for each template, so that the check marks and the click handlers compare with the
    // same region.
    const loadedRegion = checkExists(
      regions.getLoadedRegion(),
      "The region must be loaded before the menu is built.",
    );
    const buildItem = (label: string, region: Region): MenuItemTemplate => ({
      label,
      type: "checkbox",
      checked: region === loadedRegion,
      toolTip: Messages.accountRegionMenuItemTooltip(),
      // Electron has already flipped the check mark when this runs, so it is put back first,
      // whatever the user answers next. With CHINA loaded, a click on GLOBAL loses its new mark,
      // asks, and only after a yes passes GLOBAL on.
      click: (item, window) => {
        // The check mark shows the region in use, which only a relaunch changes.
        item.checked = region === loadedRegion;
        // The order of the two tests matters: a click on the loaded region returns before any
        // dialog opens.
        if (region === loadedRegion || !this.confirmRelaunch(window)) return;
        regions.setRegionForNextAppLaunch(region);
        this.deps.app.quit();
      },
    });
    return {
      label: Messages.accountRegionPreferenceLabel(),
      enabled: !this.deps.enableDemoMode,
      submenu: [
        buildItem(Messages.chinaRegionMenuItemLabel(), Region.CHINA),
        buildItem(Messages.globalRegionMenuItemLabel(), Region.GLOBAL),
      ],
    };
  }

  /**
   * Blocks until the user answers, so the click handler can act on the result at once.
   */
  private confirmRelaunch(window: BaseWindow | undefined): boolean {
    return this.deps.dialog.showModalMessageBoxSync(window, {
      type: "question",
      message: Messages.relaunchConfirmationDialogMessage(),
      detail: Messages.relaunchConfirmationDialogDetailMessage(),
      ...yesOrNo(
        Messages.relaunchConfirmationDialogContinueButtonLabel(),
        Messages.relaunchConfirmationDialogCancelButtonLabel(),
      ),
    });
  }
}
