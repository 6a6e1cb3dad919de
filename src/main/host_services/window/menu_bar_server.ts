/*
 * Hands the menu contents that a page sends to the application menu, and pops that menu up beside
 * the button that was clicked. The menu is fetched at the click, after any contents set before it.
 */
import type { AppMenu } from "#main/shell/menus/app_menu.ts";
import type { AppWindow } from "#main/tabs/window/app_window.ts";
import type { Server } from "#schemas/host_services/declaration.ts";
import type {
  MenuBarContents,
  MenuBarService,
  NotifyMenuBarButtonClickedRequest,
} from "#schemas/host_services/desktop/menu_bar.ts";

/** From the corner of the tab bar's menu button to the corner of the menu. */
const MENU_OFFSET = { x: -1, y: 5 };

export class MenuBarServiceServer implements Server<typeof MenuBarService> {
  constructor(
    private readonly deps: {
      appMenu: Pick<AppMenu, "getMenu" | "setMenuContents">;
      appWindow: Pick<AppWindow, "popupAppMenu">;
    },
  ) {}

  setMenuContents(contents: MenuBarContents): void {
    this.deps.appMenu.setMenuContents(contents);
  }

  /**
   * A button corner at (10, 30) opens the menu at (9, 35). The popup's promise is returned, so its
   * failure reaches the caller.
   */
  notifyMenuBarButtonClicked({ bottomStart: { x, y } }: NotifyMenuBarButtonClickedRequest): Promise<void> {
    const { appMenu, appWindow } = this.deps;
    return appWindow.popupAppMenu({ menu: appMenu.getMenu(), x: x + MENU_OFFSET.x, y: y + MENU_OFFSET.y });
  }
}
