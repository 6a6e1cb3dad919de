/*
 * Shows a tray icon, builds its menu at the click, and runs the new-tab and new-recording handlers
 * from the configuration. Either mouse button opens the same menu, and a chosen item of those two
 * calls back into the controller. The only state is the current tray, which `show` sets and
 * `destroy` clears, so a destroyed icon can be shown again.
 */
import type { App, BaseWindow, Menu, Tray } from "electron";
import { checkExists } from "#base/preconditions.ts";
import type { Platform } from "#main/foundation/platform.ts";
import { TrayMessages } from "#main/i18n/messages/menus.ts";
import type { AnalyticsClient } from "#services/analytics/analytics_client.ts";
import { DesktopAppTrayInteractedEvent } from "#services/analytics/events/shell_events.ts";
import {
  buildAboutMenuItem,
  buildHideMenuItem,
  buildNewRecordingMenuItem,
  buildNewTabMenuItem,
  buildQuitMenuItem,
  type ClickHandler,
  MenuItemSeparator,
  type MenuItemTemplate,
} from "../menus/menu_items.ts";
import type { TrayConfig } from "./tray_config.ts";

export interface TrayCollaborators {
  analyticsService: Pick<AnalyticsClient, "track">;
  app: Pick<App, "focus">;
  enableDemoMode: boolean;
  platform: Pick<Platform, "name">;
  tabHostManager: { getMainTabHost(): { window: { readonly id: number; focus(): void } } | undefined };
}

/** The icon in the menu bar or the notification area, and its menu. */
export class TrayController {
  private tray: Tray | undefined;

  constructor(
    private readonly deps: TrayCollaborators & {
      buildMenuFromTemplate: (template: MenuItemTemplate[]) => Menu;
      config: TrayConfig;
      createTray: () => Tray;
      getWindowById: (id: number) => BaseWindow | null;
    },
  ) {}

  show(): void {
    // A second call must not create another icon, because `destroy` knows only the tray held here.
    if (this.tray) return;
    const tray = this.deps.createTray();
    const openMenu = () => {
      // Building the template at the click lets it reflect the handlers configured at that moment.
      tray.popUpContextMenu(this.deps.buildMenuFromTemplate(this.buildTemplate()));
      this.deps.analyticsService.track(DesktopAppTrayInteractedEvent, { action: "open" });
    };
    tray.setToolTip(TrayMessages.tooltip());
    tray.on("click", openMenu).on("right-click", openMenu);
    this.tray = tray;
  }

  destroy(): void {
    if (this.tray && !this.tray.isDestroyed()) this.tray.destroy();
    this.tray = undefined;
  }

  private buildTemplate(): MenuItemTemplate[] {
    const { config, enableDemoMode, platform } = this.deps;
    // Taken now: on Windows the menu takes the focus from the window, and the handler goes with the focus.
    const newTab = config.newTabActionHandler;
    // On macOS with a recording handler this gives seven entries, separators included. On Windows
    // without one it gives five: about, separator, new tab, separator, quit.
    return [
      buildAboutMenuItem(),
      MenuItemSeparator,
      buildNewTabMenuItem({ click: newTab && ((...click) => this.openNewTab(newTab, click)) }),
      ...(config.newRecordingActionHandler
        ? [buildNewRecordingMenuItem({ click: this.startRecording, enabled: !enableDemoMode })]
        : []),
      MenuItemSeparator,
      // Only macOS can hide an application. Elsewhere the item would do nothing.
      ...(platform.name === "darwin" ? [buildHideMenuItem()] : []),
      buildQuitMenuItem(),
    ];
  }

  private openNewTab(handler: ClickHandler, [item, focusedWindow, event]: Parameters<ClickHandler>): void {
    const { analyticsService, app, getWindowById, tabHostManager } = this.deps;
    const mainWindow = tabHostManager.getMainTabHost()?.window;
    // Without a main window there is nothing to bring forward, so the handler must accept an
    // undefined window.
    if (focusedWindow || !mainWindow) {
      handler(item, focusedWindow, event);
      analyticsService.track(DesktopAppTrayInteractedEvent, { action: "new_design" });
      return;
    }
    // Another application is in front.
    app.focus({ steal: true });
    mainWindow.focus();
    // The tab host exposes only an id and `focus`, so the full window that the handler takes is
    // looked up by that id.
    handler(
      item,
      checkExists(getWindowById(mainWindow.id), "Expected main tab-host's base window, but it does not."),
      event,
    );
  }

  /**
   * An arrow property keeps `this` when the menu item calls it as a bare function. The handler is
   * read again at the click, since the configuration may have changed after the menu was built.
   */
  private readonly startRecording: ClickHandler = (...click) => {
    const { analyticsService, config } = this.deps;
    const handler = checkExists(
      config.newRecordingActionHandler,
      "Expected click handler to only be called when the `newRecordingActionHandler` configuration is set, but it is not.",
    );
    handler(...click);
    analyticsService.track(DesktopAppTrayInteractedEvent, { action: "new_recording" });
  };
}
