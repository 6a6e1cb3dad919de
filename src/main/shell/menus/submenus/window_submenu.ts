import { AppMenuMessages, WindowMenuMessages } from "#main/i18n/messages/menus.ts";
import type { SubMenu } from "../app_menu.ts";
import type { MenuItemTemplate } from "../menu_items.ts";

export class WindowSubMenu implements SubMenu {
  constructor(private readonly deps: { isWindows: boolean }) {}

  buildTemplateWith(): MenuItemTemplate {
    const label = AppMenuMessages.windowMenuTitle();
    // On Windows the standard menu would bring a "Close" that claims the shortcut for closing a tab.
    return this.deps.isWindows
      ? { label, submenu: [{ label: WindowMenuMessages.minimizeMenuItemLabel(), role: "minimize" }] }
      : { label, role: "windowMenu" };
  }
}
