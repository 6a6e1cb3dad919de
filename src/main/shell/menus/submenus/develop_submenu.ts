/*
 * Builds the menu of developer tools: one item for the focused page, one for each entry of a fixed
 * table, and one for the services page if the config has a handler for it. The table's items go
 * through the action manager, which supplies the shortcut when the template is built and carries
 * out the action on a click.
 */
import type { WebContents } from "electron";
import { AppMenuMessages, DevelopMenuMessages as Messages } from "#main/i18n/messages/menus.ts";
import { AppAction } from "#main/tabs/actions/app_action.ts";
import type { AppActionManager } from "#main/tabs/actions/app_action_manager.ts";
import type { SubMenu } from "../app_menu.ts";
import type { AppMenuConfig } from "../app_menu_config.ts";
import { MenuItemSeparator, type MenuItemTemplate } from "../menu_items.ts";

/**
 * Holds the label functions themselves, not their results, so the texts are looked up when a
 * template is built and not when the module loads. `as const` keeps each pair a tuple that can be
 * destructured with exact types.
 */
const TOOL_ACTIONS = [
  [Messages.toggleContentDeveloperToolsLabel, AppAction.TOGGLE_CONTENT_DEVELOPER_TOOLS],
  [Messages.toggleTitleBarDeveloperToolsLabel, AppAction.TOGGLE_TITLE_BAR_DEVELOPER_TOOLS],
  [
    Messages.toggleRecordingMissionControlDeveloperToolsLabel,
    AppAction.TOGGLE_RECORDING_MISSION_CONTROL_DEVELOPER_TOOLS,
  ],
  [Messages.toggleRecordingOverlayDeveloperToolsLabel, AppAction.TOGGLE_RECORDING_OVERLAY_DEVELOPER_TOOLS],
  [
    Messages.toggleRecordingPermissionsPromptDeveloperToolsLabel,
    AppAction.TOGGLE_RECORDING_PERMISSIONS_PROMPT_DEVELOPER_TOOLS,
  ],
  [
    Messages.toggleRecordingTalkingHeadDeveloperToolsLabel,
    AppAction.TOGGLE_RECORDING_TALKING_HEAD_DEVELOPER_TOOLS,
  ],
] as const;

export class DevelopSubMenu implements SubMenu {
  constructor(
    private readonly deps: {
      appActionManager: Pick<AppActionManager, "getActionKey" | "triggerAction">;
      getFocusedPage: () => Pick<WebContents, "toggleDevTools"> | null;
    },
  ) {}

  buildTemplateWith({
    openKivoServicesPageActionHandler: openServicesPage,
  }: AppMenuConfig): MenuItemTemplate {
    const { appActionManager, getFocusedPage } = this.deps;
    return {
      label: AppMenuMessages.developMenuTitle(),
      submenu: [
        {
          label: Messages.toggleFocusedPageDeveloperToolsLabel(),
          // The page is looked up at the click, not at the build, so focus may move in between.
          // With no focused page the click does nothing.
          click: () => getFocusedPage()?.toggleDevTools(),
        },
        ...TOOL_ACTIONS.map(
          ([getLabel, action]): MenuItemTemplate => ({
            label: getLabel(),
            accelerator: appActionManager.getActionKey(action),
            click: (_item, window) => appActionManager.triggerAction(window, action),
          }),
        ),
        ...(openServicesPage
          ? [MenuItemSeparator, { label: Messages.openKivoServicesPageLabel(), click: openServicesPage }]
          : []),
      ],
    };
  }
}
