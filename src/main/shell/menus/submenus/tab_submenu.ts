/*
 * Builds the Tab menu: moving between tabs, closing the others, moving tabs to another window and
 * reloading. It decides nothing about which commands apply, but passes on the handlers and counts
 * in the config, where a missing handler means that the command is not available. The shortcuts
 * come from the action manager at each build.
 */
import { AppMenuMessages as Messages } from "#main/i18n/messages/menus.ts";
import { AppAction } from "#main/tabs/actions/app_action.ts";
import type { AppActionManager } from "#main/tabs/actions/app_action_manager.ts";
import type { SubMenu } from "../app_menu.ts";
import type { AppMenuConfig } from "../app_menu_config.ts";
import {
  buildCloseOtherTabsMenuItem,
  buildCloseTabsAfterMenuItem,
  buildCommandMenuItem,
  buildMoveTabsToWindowMenuItem,
  buildReloadTabsMenuItem,
  MenuItemSeparator,
  type MenuItemTemplate,
} from "../menu_items.ts";

export class TabSubMenu implements SubMenu {
  /**
   * `isRtl` selects the wording for closing the tabs that follow: when true, they are the ones to
   * the left.
   */
  constructor(
    private readonly deps: { appActionManager: Pick<AppActionManager, "getActionKey">; isRtl: boolean },
  ) {}

  buildTemplateWith(config: AppMenuConfig): MenuItemTemplate {
    const { appActionManager, isRtl } = this.deps;
    // Either may be undefined. The builders then get no click handler, a count of 0 and, for the
    // move, "new" as the target, so the items keep their places in the menu.
    const { moveTabToWindowMenuItemConfig: move, reloadTabMenuItemConfig: reload } = config;
    return {
      label: Messages.tabMenuTitle(),
      submenu: [
        buildCommandMenuItem(Messages.selectNextTabMenuItemLabel(), {
          accelerator: appActionManager.getActionKey(AppAction.FOCUS_NEXT_TAB),
          click: config.selectNextTabActionHandler,
        }),
        buildCommandMenuItem(Messages.selectPreviousTabMenuItemLabel(), {
          accelerator: appActionManager.getActionKey(AppAction.FOCUS_PREVIOUS_TAB),
          click: config.selectPreviousTabActionHandler,
        }),
        buildCloseOtherTabsMenuItem({ click: config.closeOtherTabsActionHandler }),
        buildCloseTabsAfterMenuItem({ click: config.closeTabsAfterActionHandler, isRtl }),
        buildMoveTabsToWindowMenuItem({
          click: move?.actionHandler,
          tabsToMove: move?.tabsToMove ?? 0,
          targetWindow: move?.targetWindow ?? "new",
        }),
        MenuItemSeparator,
        buildReloadTabsMenuItem({
          accelerator: appActionManager.getActionKey(AppAction.RELOAD_TAB),
          click: reload?.actionHandler,
          tabsToReload: reload?.tabsToReload ?? 0,
        }),
      ],
    };
  }
}
