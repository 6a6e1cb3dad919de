/*
 * Builds the File menu from three groups: items that open something, an optional downloads item,
 * and items that close something, followed by Quit where enabled. Flags fixed at construction
 * decide on downloads and Quit, while the config passed to each build supplies the click handlers
 * and counts. Shortcuts come from the action manager, except the one for reopening tabs, which the
 * config brings along.
 */
import { notNull } from "#base/guards.ts";
import { AppMenuMessages as Messages, WindowCloseMenuMessages } from "#main/i18n/messages/menus.ts";
import { AppAction } from "#main/tabs/actions/app_action.ts";
import type { AppActionManager } from "#main/tabs/actions/app_action_manager.ts";
import type { SubMenu } from "../app_menu.ts";
import type { AppMenuConfig } from "../app_menu_config.ts";
import {
  buildCommandMenuItem,
  buildNewRecordingMenuItem,
  buildNewTabMenuItem,
  buildQuitMenuItem,
  buildReopenClosedTabsMenuItem,
  MenuItemSeparator,
  type MenuItemTemplate,
} from "../menu_items.ts";

export class FileSubMenu implements SubMenu {
  constructor(
    private readonly deps: {
      appActionManager: Pick<AppActionManager, "getActionKey">;
      enableDemoMode: boolean;
      enableDownloadsMenuItem: boolean;
      enableQuitMenu: boolean;
    },
  ) {}

  buildTemplateWith(config: AppMenuConfig): MenuItemTemplate {
    // Each optional item comes together with the separator before it, so that leaving it out does
    // not put two separators side by side.
    const { enableDownloadsMenuItem, enableQuitMenu } = this.deps;
    return {
      label: Messages.fileMenuTitle(),
      submenu: [
        ...this.buildOpeningItems(config),
        ...(enableDownloadsMenuItem ? [MenuItemSeparator, this.buildDownloadsItem(config)] : []),
        MenuItemSeparator,
        ...this.buildClosingItems(config),
        ...(enableQuitMenu ? [MenuItemSeparator, buildQuitMenuItem()] : []),
      ],
    };
  }

  /**
   * Home and New Tab are listed even without a handler, whereas recording and reopening appear
   * only if the config has an entry for them. A missing entry leaves an undefined in the array,
   * which the filter at the end removes. Demo mode disables recording but keeps it visible.
   */
  private buildOpeningItems(config: AppMenuConfig): MenuItemTemplate[] {
    const { appActionManager, enableDemoMode } = this.deps;
    const { newRecordingActionHandler: record, reopenLastClosedTabsMenuItemConfig: reopen } = config;
    return [
      buildCommandMenuItem(Messages.homeMenuItemLabel(), {
        accelerator: appActionManager.getActionKey(AppAction.FOCUS_HOME_TAB),
        click: config.homeActionHandler,
      }),
      buildNewTabMenuItem({
        accelerator: appActionManager.getActionKey(AppAction.OPEN_CREATE_TAB_MENU),
        click: config.newTabActionHandler,
      }),
      record && buildNewRecordingMenuItem({ click: record, enabled: !enableDemoMode }),
      reopen &&
        buildReopenClosedTabsMenuItem({
          accelerator: reopen.accelerator,
          click: reopen.actionHandler,
          tabsToReopen: reopen.tabsToReopen,
        }),
    ].filter(notNull);
  }

  private buildDownloadsItem(config: AppMenuConfig): MenuItemTemplate {
    return buildCommandMenuItem(Messages.downloadsMenuItemLabel(), {
      accelerator: this.deps.appActionManager.getActionKey(AppAction.SHOW_DOWNLOADS),
      click: config.showDownloadsActionHandler,
    });
  }

  /**
   * The labels follow the counts, and a missing config counts as 0, which gives the singular. Two
   * windows to close give the label for all windows, one gives the label for a single window. The
   * tab count may be 0 even with a window focused, when no tabs are selected, and that also reads
   * as one tab.
   */
  private buildClosingItems(config: AppMenuConfig): MenuItemTemplate[] {
    const { appActionManager } = this.deps;
    const { closeTabMenuItemConfig: closeTab, closeWindowMenuItemConfig: closeWindow } = config;
    const { closeAllWindows, closeWindow: closeOneWindow } = WindowCloseMenuMessages;
    return [
      buildCommandMenuItem((closeWindow?.windowsToClose ?? 0) > 1 ? closeAllWindows() : closeOneWindow(), {
        accelerator: appActionManager.getActionKey(AppAction.CLOSE_WINDOW),
        click: closeWindow?.actionHandler,
      }),
      buildCommandMenuItem(Messages.closeTabMenuItemLabel((closeTab?.tabsToClose ?? 0) > 1), {
        accelerator: appActionManager.getActionKey(AppAction.CLOSE_TAB),
        click: closeTab?.actionHandler,
      }),
    ];
  }
}
