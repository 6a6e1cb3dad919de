import type { Menu } from "electron";
import { action, autorun, observableStruct } from "mobx";
import type { Disposer } from "#base/disposables.ts";
import { makeObservable } from "#base/observable/make_observable.ts";
import type { MenuBarContents } from "#schemas/host_services/desktop/menu_bar.ts";
import type { AppMenuConfig } from "./app_menu_config.ts";
import type { MenuItemTemplate } from "./menu_items.ts";

export interface SubMenu {
  /** `helpUrl` is known once a window's chrome has sent it. */
  buildTemplateWith(config: AppMenuConfig, helpUrl: string | undefined): MenuItemTemplate;
}

/** One menu, shown in two ways: as the menu bar of macOS, and on Windows under a button of the tab bar. */
export class AppMenu {
  private menuContents: MenuBarContents | undefined;
  private stopRebuilding: Disposer | undefined;

  constructor(
    private readonly deps: {
      buildMenuFromTemplate: (template: MenuItemTemplate[]) => Menu;
      config: AppMenuConfig;
      enableAppScopedAppMenu: boolean;
      setApplicationMenu: (menu: Menu) => void;
      subMenus: readonly SubMenu[];
    },
  ) {
    makeObservable<this, "menuContents">(this, { menuContents: observableStruct, setMenuContents: action });
  }

  /** Keeps the menu bar up to date, where there is one. */
  init(): void {
    const { enableAppScopedAppMenu, setApplicationMenu } = this.deps;
    if (enableAppScopedAppMenu) this.stopRebuilding ??= autorun(() => setApplicationMenu(this.getMenu()));
  }

  setMenuContents(contents: MenuBarContents): void {
    this.menuContents = contents;
  }

  getMenu(): Menu {
    const { buildMenuFromTemplate, config, subMenus } = this.deps;
    const helpUrl = this.menuContents?.pelkoHelpMenuItemUrl;
    return buildMenuFromTemplate(subMenus.map((subMenu) => subMenu.buildTemplateWith(config, helpUrl)));
  }

  destroy(): void {
    this.stopRebuilding?.();
    this.stopRebuilding = undefined;
  }
}
