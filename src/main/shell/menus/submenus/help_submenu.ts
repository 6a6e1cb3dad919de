/*
 * Builds the Help menu and opens the help page outside the app. The caller passes the help URL
 * along with the config, and the troubleshooting items come ready-made from their own menu. A
 * click on the help item keeps the path of that URL but sends it to the base URL in use, and
 * failures end in the error service.
 */
import type { RemoteRoutes } from "#main/foundation/routes/remote_routes.ts";
import { AppMenuMessages, HelpMenuMessages as Messages } from "#main/i18n/messages/menus.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import type { SubMenu } from "../app_menu.ts";
import type { AppMenuConfig } from "../app_menu_config.ts";
import {
  buildAboutMenuItem,
  buildCommandMenuItem,
  MenuItemSeparator,
  type MenuItemTemplate,
} from "../menu_items.ts";
import type { TroubleshootingMenu } from "../troubleshooting/troubleshooting_menu.ts";

export class HelpSubMenu implements SubMenu {
  constructor(
    private readonly deps: {
      enableAboutMenu: boolean;
      enableDemoMode: boolean;
      errorService: Pick<ErrorService, "errorException">;
      openUrlExternally: (url: string) => Promise<void>;
      remoteRoutes: Pick<RemoteRoutes, "baseUrl">;
      troubleshootingMenu: Pick<TroubleshootingMenu, "buildItems">;
    },
  ) {}

  /**
   * A missing or empty `helpUrl` leaves the help item without a click handler.
   */
  buildTemplateWith(_config: AppMenuConfig, helpUrl: string | undefined): MenuItemTemplate {
    const { enableAboutMenu, enableDemoMode, troubleshootingMenu } = this.deps;
    return {
      label: AppMenuMessages.helpMenuTitle(),
      role: "help",
      submenu: [
        buildCommandMenuItem(AppMenuMessages.pelkoHelpMenuItemLabel(), {
          click: helpUrl ? () => this.openHelp(helpUrl) : undefined,
        }),
        ...(enableAboutMenu ? [buildAboutMenuItem()] : []),
        MenuItemSeparator,
        {
          label: Messages.troubleshootingMenuItemLabel(),
          enabled: !enableDemoMode,
          submenu: troubleshootingMenu.buildItems(),
        },
        MenuItemSeparator,
      ],
    };
  }

  /** On the server in use, whichever origin the page has named. */
  private async openHelp(helpUrl: string): Promise<void> {
    const { errorService, openUrlExternally, remoteRoutes } = this.deps;
    try {
      // Throws on a URL that cannot be parsed, so it belongs inside the try.
      const { pathname, search, hash } = new URL(helpUrl);
      // The path starts with a slash, so the base URL is expected to end without one. Without the
      // await, a rejected promise would slip past the catch.
      await openUrlExternally(`${remoteRoutes.baseUrl}${pathname}${search}${hash}`);
    } catch (error) {
      errorService.errorException(error);
    }
  }
}
