/*
 * Builds the View menu: optional network modes, the interface scale and, where enabled, full
 * screen. The network items talk straight to the emulation controller, both for their marks and
 * for their clicks. The scale submenu depends on the config, which carries the current zoom factor
 * and the handlers for changing it, so a new factor shows only in a newly built template.
 */
import { AppMenuMessages, ViewMenuMessages as Messages } from "#main/i18n/messages/menus.ts";
import {
  NetworkCondition,
  type NetworkEmulationController,
} from "#main/shell/diagnostics/network_emulation_controller.ts";
import { AppAction } from "#main/tabs/actions/app_action.ts";
import type { AppActionManager } from "#main/tabs/actions/app_action_manager.ts";
import type { SubMenu } from "../app_menu.ts";
import type { AppMenuConfig, InterfaceScaleMenuItemsConfig } from "../app_menu_config.ts";
import { buildCommandMenuItem, MenuItemSeparator, type MenuItemTemplate } from "../menu_items.ts";

/**
 * The conditions offered, in menu order. The labels are functions, called at each build and not
 * when the module loads.
 */
const NETWORK_MODES = [
  { getLabel: Messages.noThrottlingMenuItemLabel, condition: NetworkCondition.NO_THROTTLING },
  { getLabel: Messages.offlineModeMenuItemLabel, condition: NetworkCondition.OFFLINE },
  { getLabel: Messages.fourGModeMenuItemLabel, condition: NetworkCondition.FOUR_G },
];

export class ViewSubMenu implements SubMenu {
  constructor(
    private readonly deps: {
      appActionManager: Pick<AppActionManager, "getActionKey">;
      enableToggleFullScreen: boolean;
      networkEmulationController: Pick<NetworkEmulationController, "enable" | "isEnabled"> | undefined;
    },
  ) {}

  buildTemplateWith({ interfaceScaleMenuItemsConfig }: AppMenuConfig): MenuItemTemplate {
    const fullScreen: MenuItemTemplate = {
      label: Messages.toggleFullScreenMenuItemLabel(),
      role: "togglefullscreen",
    };
    return {
      label: AppMenuMessages.viewMenuTitle(),
      submenu: [
        ...this.buildNetworkItems(),
        this.buildScaleMenu(interfaceScaleMenuItemsConfig),
        MenuItemSeparator,
        ...(this.deps.enableToggleFullScreen ? [fullScreen] : []),
      ],
    };
  }

  /**
   * Without a controller there are no items and no separator, so the menu starts with the
   * interface scale.
   */
  private buildNetworkItems(): MenuItemTemplate[] {
    const { networkEmulationController: emulation } = this.deps;
    if (!emulation) return [];
    const modes = NETWORK_MODES.map(
      ({ getLabel, condition }): MenuItemTemplate => ({
        label: getLabel(),
        type: "radio",
        checked: emulation.isEnabled(condition),
        // Electron moves the mark within a run of neighbouring radio items by itself, so the
        // handler only has to switch the condition.
        click: () => emulation.enable(condition),
      }),
    );
    // The separator also ends the radio group.
    return [...modes, MenuItemSeparator];
  }

  private buildScaleMenu(scale: InterfaceScaleMenuItemsConfig | undefined): MenuItemTemplate {
    const { appActionManager } = this.deps;
    const label = Messages.interfaceScaleLabel();
    // Keeps the entry in its place, greyed out and without a submenu, while the config has no
    // scale.
    if (!scale) return { label, enabled: false };
    // The first item only displays the factor and cannot be clicked. Rounding hides floating-point
    // remainders: 1.1 * 100 is 110.00000000000001 and shows as "110%".
    return {
      label,
      submenu: [
        { label: `${Math.round(scale.currentZoomFactor * 100)}%`, enabled: false },
        buildCommandMenuItem(Messages.resetToDefaultItemLabel(), {
          accelerator: appActionManager.getActionKey(AppAction.RESET_INTERFACE_SCALE),
          click: scale.resetToDefaultActionHandler,
        }),
        buildCommandMenuItem(Messages.makeLargerItemLabel(), {
          accelerator: appActionManager.getActionKey(AppAction.SCALE_INTERFACE_UP),
          click: scale.makeLargerActionHandler,
        }),
        buildCommandMenuItem(Messages.makeSmallerItemLabel(), {
          accelerator: appActionManager.getActionKey(AppAction.SCALE_INTERFACE_DOWN),
          click: scale.makeSmallerActionHandler,
        }),
      ],
    };
  }
}
